namespace Lampshore.Game;

/// <summary>Leads from the world map to the hard form of a stage. Nothing starts it at present.</summary>
public sealed class ChallengeDifficultyGuide() : Lesson<ChallengeDifficultyGuide>(Lessons.Difficulty, block: 5200)
{
    /// <summary>The stage to show it on: one on the open map whose hard form is open.</summary>
    public static NewLevelItem? Example =>
        MapScenePanel.Current?.items.FindLast(item => item.isbig && Save.GetNewLevelSave(item.LevelID)?.star == BigLevelSave.AllStars);

    protected override LessonStep[] Steps =>
    [
        new Say(0),
        new Do { Then = () => Example!.onclickopoen(ishard: false) },
        new Spot(() => Detail?.switchBtn),
        new Say(1) { Then = () => ChallengeLevelDetailPanel.Existing.SwitchHandle() },
        new Spot(() => Spot.Over(Detail?.gcom.List("difficultylistfirst").Children.OfType<UiObject>())),
        new Say(2),
    ];

    static ChallengeLevelDetailPanel? Detail => ChallengeLevelDetailPanel.Current;
}
