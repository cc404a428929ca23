/*
 * Walks each stage of a scene in order, and the big ones a second time in hard mode, then checks
 * the lines read, the stars and the progress. Walk takes one stage from the map back to the map.
 * Walkover stands in for the battle: it tells the round's story, passes the node as won and
 * reopens the road.
 */
using Lampshore.ContentCompiler;

namespace Lampshore.Tests.Adventure;

/// <summary>Every stage, from its detail to its win screen. No battle is loaded: the save is told who has won.</summary>
public sealed class WholeRoadTests : AdventureTest
{
    /// <summary>Each has a file of dialogue.</summary>
    public static TheoryData<int> Scenes =>
        [.. Enumerable.Range(1, Directory.GetFiles(Path.Join(Build.FindRepository(), "content/data/rules/story")).Length)];

    [Theory, MemberData(nameof(Scenes))]
    public void Every_stage_of_a_scene_and_its_hard_form_can_be_walked_to_the_goal_with_all_its_lines(int scene)
    {
        var stages = Data.GetMapSceneInfo(scene)!.LevelIds;
        // Clears all that comes before the scene: one that begins with stage 21 gets 20 stages.
        Veteran(stages[0] - 1);
        Config.skipguide = true;
        BattleScreen.Current = new Walkover();
        MapScenePanel.GetInstance().Open();
        foreach (int stage in stages)
        {
            // LinesRead runs on over the stages, so the difference counts one stage. It is
            // compared before the hard walk, whose lines are not part of the sum.
            int read = LinesRead;
            Walk(stage, hard: false);
            Assert.Equal(Data.challengeDialogInfoList.Count(line => line.dialogStepExtra.FirstOrDefault() == stage), LinesRead - read);
            if (GameManager.IsBigLevel(stage)) Walk(stage, hard: true);
        }
        Assert.All(stages, stage => Assert.Equal(GameManager.IsBigLevel(stage), Save.GetNewLevelSave(stage)!.finishdifficulty));
        Assert.Equal(3 * stages.Count(GameManager.IsBigLevel), Data.GetMapSceneInfo(scene)!.GetStarTotalCount());
        Assert.Equal(stages[^1], Save.GetLastedClearLevelId());
    }

    void Walk(int stage, bool hard)
    {
        // Adds the cost of this very walk, so a long scene does not run out of stamina.
        Save.AddPower(Data.GetLevelInfo(stage, hard)!.powercost);
        Map.ChooseItem(stage);
        PressOnUntil<MapScenePanel>();
        if (!hard && stage % 20 == 19) Picture($"map-{stage}");
        Map.OnClickItemByID(stage, hard);
        StartFromDetail();
        PlayNode();
        if (!hard && stage % 20 == 0) Picture($"road-{stage}");
        // The bound of 200 keeps a stuck road from looping for ever; the check after the loop
        // turns it into a failure.
        for (int left = 200; left > 0 && Front != Map; left--)
        {
            if (Front is BattleWinSmallPanel bill)
            {
                Assert.Empty(Unreachable(bill));
                MoveTo(bill.gcom.Child("BackBtn"));
            }
            if (Front is NewCardToUsePanel) Keys(Key.Escape);
            else PressOn();
        }
        Assert.Same(Map, Front);
    }

    sealed class Walkover : BattleScreen
    {
        public override void LoadScene(IReadOnlyList<AIInfo> opponents, Action loaded)
        {
            // The node is read before the road closes and passed on after the story. The loaded
            // callback is not called, since no scene is loaded.
            int node = Run.RoundLevel;
            Road.Close();
            new LiveBattleScreen().TellRoundStory(Run.BigLevel, node / ChallengeRoundInfo.CodesPerRound, () =>
            {
                AdventureRun.Pass(node);
                RoundDetailPanel.GetInstance().Open(Run.BigLevel);
            });
        }
    }
}
