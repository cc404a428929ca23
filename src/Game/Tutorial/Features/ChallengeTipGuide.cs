namespace Lampshore.Game;

/// <summary>Sends the player from the first free hub back to the adventure.</summary>
public sealed class ChallengeTipGuide() : Lesson<ChallengeTipGuide>(Lessons.AdventureTip, block: 6200)
{
    protected override LessonStep[] Steps =>
        [new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Adventure)), new Say(0) { InvitesPress = true, OkPresses = true }];

    protected override void Finished()
    {
        App.backtype = BackMainType.Challenge;
        MainMenu.Current?.OnPanelBack(changeChooseBtn: true, refreshRedPoint: true, doEthor: false);
    }
}
