namespace Lampshore.Game;

/// <summary>
/// A lesson that once had a place among the first lessons. Its end moves them on only when they stand just before
/// <paramref name="next"/>, so that it neither repeats nor skips any of them.
/// </summary>
public abstract class DormantChainLesson<T>(int block, int next) : Lesson<T>(Lessons.Chain, block) where T : DormantChainLesson<T>, new()
{
    protected override int? DoneValue => Lessons.Chain.Value == next - 1 ? next : null;
}
