namespace Lampshore.Game;

/// <summary>Over the second offer: unbought cards stay.</summary>
public sealed class Guide02() : ChainLesson<Guide02>(block: 2100, ChainState.Summoning)
{
    protected override LessonStep[] Steps => [new Spot(() => BattleSights.Cards(4)), new Say(0)];
}
