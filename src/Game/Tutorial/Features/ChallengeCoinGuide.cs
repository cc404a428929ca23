namespace Lampshore.Game;

/// <summary>On the road after the first fight: the energy that a run saves up, and the way on.</summary>
public sealed class ChallengeCoinGuide() : Lesson<ChallengeCoinGuide>(Lessons.Coins, block: 3800)
{
    protected override bool Pauses => true;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => RoundDetailPanel.Current?.gcom.Child("n815")),
        new Say(0),
        new Spot(() => RoundDetailPanel.Current?.forwardBtn),
        new Say(1) { InvitesPress = true, OkPresses = true },
    ];
}
