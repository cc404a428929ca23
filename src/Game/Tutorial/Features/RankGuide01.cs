namespace Lampshore.Game;

/// <summary>On the first visit to the ranked lobby: what a match is, and the player's rank.</summary>
public sealed class RankGuide01() : Lesson<RankGuide01>(Lessons.Ranked, block: 1000)
{
    protected override LessonStep[] Steps =>
    [
        new Say(0),
        new Say(1),
        new Spot(() => BattleReadyPanel.Current?.gcom.Child("rankInfo"), grow: 1.1f),
        new Say(3),
    ];
}
