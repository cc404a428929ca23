/*
 * Follows open tasks from their lists and checks that each leads to a screen where it can be
 * worked on. The constructor opens the hub with twelve stages passed; FollowAll then enters a
 * list, walks to a row, presses Return and looks the arrival up in a table of screens and task
 * types. Each walk starts and ends at the main menu, so no way depends on the one before.
 */
using static Lampshore.Game.TaskType;

namespace Lampshore.Tests.Tasks;

public sealed class WayTests : TaskScreenTest
{
    /// <summary>
    /// Each screen is listed with the task types that may end there. A screen without an entry
    /// fails the lookup, so a new way has to be entered here.
    /// </summary>
    static readonly Dictionary<Type, TaskType[]> ways = new()
    {
        [typeof(CardMenuPanel)] = [UpCard, HeroAdvance, AdvanceEquipCompose, PersonalEquipCompose, AwakeCount],
        [typeof(CallHeroPanel)] = [HeroGain, CardQualityOver],
        [typeof(RuneMenuPanel)] = [ComposeRune, RuneComposeLevelOver, HaveRune],
        [typeof(ShopPanel)] = [MasterBuy, CoinCost],
        [typeof(ChessPlayerMenuPanel)] = [HaveChessPlayer],
        [typeof(MapScenePanel)] = [ChallengeLevelComplete, ChanllgePoints, CleanCount],
        [typeof(SendPanel)] = [StartSendCount, FinishSendCount],
        [typeof(BattleReadyPanel)] = [MatchFight, MatchVictory, MatchTopTwo, GetBox, MatchDrawCard, HeroLevelUpStar, LevelUp],
        [typeof(MissionPanel)] = [OnlineTime, CompleteAll],
    };

    public WayTests()
    {
        Staging.Veteran(stages: 12);
        Save.ResetRankWeeklyReward();
        OpenHub();
    }

    [Theory]
    [InlineData(MissionShowType.Daily)]
    [InlineData(MissionShowType.Box)]
    public void Every_open_mission_leads_to_its_screen(MissionShowType tab) => FollowAll(
        tab == MissionShowType.Daily ? TaskLine.Daily() : TaskLine.Box(), () => OpenMissions(tab));

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Every_open_master_task_leads_to_its_screen(int stage)
    {
        // A later stage opens only when the earlier ones are claimed: for stage 3 these are the
        // tasks of stages 1 and 2.
        foreach (var task in Data.tasklist.Where(task => task.stage < stage)) Save.SetMasterTaskGetState(task.TaskID, 1);
        FollowAll(TaskLine.Master(stage), () =>
        {
            Enter(MainMenu.Entries.MasterTasks);
            Keys(Key.Left);
        });
    }

    [Fact]
    public void A_task_about_levels_leads_to_a_hero_who_can_rise()
    {
        // The last hero in the list gets the copies and coins for a level, so that focus on the
        // first card would not pass by chance.
        var ready = Save.cardsaves.FindLast(card => card.IsHaveHero())!;
        Save.AddCoin(10_000);
        Save.SaveCardCount(ready.ID, ready.CopiesNeeded, needSave: true);
        TaskWay.GetTaskWayAction(UpCard, []);
        Assert.Same(Assert.IsType<CardMenuPanel>(Front).FindCardsItemSameID(ready.ID)!.gcom, Focused);
    }

    /// <param name="enterList">Leads from the hub to the first of the rows.</param>
    void FollowAll(List<TaskLine> rows, Action enterList)
    {
        // The position is taken before filtering, so it still counts the claimed rows that Down
        // has to pass. One row for each type is enough.
        var open = rows.Index().Where(row => row.Item.State == ClaimState.Open).DistinctBy(row => row.Item.Type).ToList();
        // With no open row the loop would check nothing and the test would pass.
        Assert.NotEmpty(open);
        foreach (var (row, task) in open)
        {
            enterList();
            for (int i = 0; i < row; i++) Keys(Key.Down);
            Keys(Key.Return);
            Assert.Contains(task.Type, ways[Front.GetType()]);
            Assert.Equal([Front, MainMenu.Current], UIControlG.OpenPanels());
            Host.Run(.5f);
            Picture($"way-{task.Type}");
            BackTo(MainMenu.Current);
        }
    }
}
