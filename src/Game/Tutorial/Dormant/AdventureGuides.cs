namespace Lampshore.Game;

/// <summary>On the road: its third stone, and the way on.</summary>
public sealed class Guide01Extra() : DormantChainLesson<Guide01Extra>(block: 500, ChainState.Summoning)
{
    protected override LessonStep[] Steps =>
    [
        new Spot(() => RoundDetailPanel.Current?.roundlists.ElementAtOrDefault(2)?.gcom, grow: 2) { Round = true },
        new Say(0),
        new Spot(() => RoundDetailPanel.Current?.forwardBtn),
        new Say(1),
    ];

    protected override void Finished() => RoundDetailPanel.Current?.PointForward();
}

/// <summary>On the road: the stage's name and what its stars ask for.</summary>
public sealed class RoundDesGuide() : DormantChainLesson<RoundDesGuide>(block: 600, ChainState.SecondMerge)
{
    protected override LessonStep[] Steps =>
        [new Spot(() => Spot.Over(RoundDetailPanel.Current, "level", "starInfo0", "starInfo2")), new Say(0)];

    protected override void Finished() => RoundDetailPanel.Current?.PointForward();
}

/// <summary>On the road: the pouches for the magic cards of a run.</summary>
public sealed class RandomEquipGuide() : Lesson<RandomEquipGuide>(Lessons.Pouches, block: 3900)
{
    protected override bool Pauses => true;

    protected override LessonStep[] Steps =>
        [new Spot(() => Spot.Over(RoundDetailPanel.Current?.magicCardButtons)), new Say(0), new Say(1)];

    protected override void Finished() => RoundDetailPanel.Current?.PointForward();
}

/// <summary>On a stage's detail: the sweep.</summary>
public sealed class CleanGuide() : Lesson<CleanGuide>(Lessons.Sweep, block: 5100)
{
    protected override LessonStep[] Steps =>
        [new Spot(() => ChallengeLevelDetailPanel.Current?.AgainChallengeBtn, grow: 1), new Say(0), new Say(1)];
}
