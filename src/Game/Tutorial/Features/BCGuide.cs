namespace Lampshore.Game;

/// <summary>Leads from the hub to the challenges, and shows the tower and its shop there.</summary>
public sealed class BCGuide() : Lesson<BCGuide>(Lessons.Tower, block: 4900)
{
    const float Margin = 1.1f;

    protected override int? Feature => MainMenu.Entries.Tower.Lock.id;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Challenges), Margin),
        new Say(0) { HandOver = HandOver.ToScreen, Then = () => ChallengeEntrancePanel.GetInstance().OpenOnTower() },
        new Spot(() => ChallengeEntrancePanel.Current?.bossChallengeBtn, Margin),
        new Say(1),
        new Spot(() => ChallengeEntrancePanel.Current?.shopBtn, Margin),
        new Say(2),
        new Say(3),
    ];
}
