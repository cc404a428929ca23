namespace Lampshore.Game;

/// <summary>One of the first lessons that lies within a battle. Cut short, it writes nothing and comes again with that fight.</summary>
/// <param name="next">The <see cref="ChainState"/> that its end writes.</param>
public abstract class ChainLesson<T>(int block, int next) : Lesson<T>(Lessons.Chain, block) where T : ChainLesson<T>, new()
{
    protected override int? DoneValue => next;

    protected override bool BelongsToBattle => true;
}
