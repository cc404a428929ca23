/*
 * Checks the hub of the master tasks and what surrounds it: locked tabs, stages, announcements,
 * the one-line view of the tasks, practice fights, and the ways that lead from a task to another
 * screen. Most tests call NewToTheTasks first, which fixes how many stages are passed and takes
 * back the claims, and then act through keys, clicks or TaskWay. Results are read from the toasts,
 * the front panel and Account. The number of passed stages decides what is open, so the expected
 * texts depend on it.
 */
namespace Lampshore.Tests.Tasks;

public sealed class TaskHubTests : TaskScreenTest
{
    static bool TabIsLit(TaskGatherPanelType tab) => IsLit(TaskHub.GetButtonCom(tab));

    static void NewToTheTasks(int stages = 20)
    {
        Staging.Veteran(stages);
        // Claim state 0 means not yet claimed and 1 claimed. The stages stay passed, so tasks that
        // depend on them can be ready at once.
        Save.tasklist.ForEach(task => Save.SetMasterTaskGetState(task.ID, 0));
    }

    /// <summary>
    /// With 1 stage two tabs are locked and the toast names the nearer condition, 1-4. With 4 only
    /// the boss tab is left, and with 10 there is nothing to say.
    /// </summary>
    [Theory]
    [InlineData(1, "大师之路 如何变强 战斗规则 战斗进阶 魔王训练", "通过冒险模式1-4后解锁")]
    [InlineData(4, "大师之路 战斗进阶 如何变强 战斗规则 魔王训练", "通过冒险模式1-10后解锁")]
    [InlineData(10, "大师之路 战斗进阶 魔王训练 如何变强 战斗规则", null)]
    public void Locked_tabs_hang_last_and_say_what_opens_them(int stages, string tabs, string? toast)
    {
        NewToTheTasks(stages);
        Enter(MainMenu.Entries.MasterTasks);
        Picture($"hub-{stages}");
        Assert.Equal(tabs, string.Join(' ', TaskHub.gcom.List("listbutton").Items.Select(tab => tab.Title)));
        Keys(Key.Down, Key.Down, Key.Down, Key.Down, Key.Down);
        // SingleOrDefault throws on a second toast, so pressing Down again at the locked tab must
        // not pile up messages.
        Assert.Equal(toast, Toasts.SingleOrDefault());
        Assert.Equal("战斗规则", Focused!.Title);
        if (toast != null)
        {
            Click(TaskHub.GetButtonCom(TaskGatherPanelType.Boss));
            // A click on a locked tab gives its own reason and leaves the focus on the open tab.
            Assert.Equal(("通过冒险模式1-10后解锁", "战斗规则"), (Toasts[^1], Focused!.Title));
        }

        Keys(Key.Left, Key.Down);
        // Left moves into the text of the rules, where one press of Down scrolls a quarter of the
        // way.
        Assert.Equal(.25f, TaskHub.gcom.Component("rule").Scroll.Share, 2);
        Keys(Key.Escape, Key.Escape);
        Assert.Same(MainMenu.Current, Front);
    }

    [Fact]
    public void The_last_claim_of_a_stage_opens_the_next()
    {
        NewToTheTasks(10);
        // Leaves three claims in the first stage: two are made with Take, and the last with bare
        // keys to watch the change of stage.
        foreach (int id in (int[])[2, 3, 4, 6, 7, 8, 9]) Save.SetMasterTaskGetState(id, 1);
        int diamonds = Account.diamond;
        Enter(MainMenu.Entries.MasterTasks);
        Click(TaskHub.gcom.Child("mastercom.btn2"));
        Assert.Equal(["下一阶段未解锁"], Toasts);
        Ui.simplenoticeList.Clear();
        Keys(Key.Left, Key.Up, Key.Right);
        Assert.Equal(["下一阶段未解锁"], Toasts);
        Keys(Key.Down);
        var row = TaskHub.mastercom.taskinfoitems[0];
        Take();
        // Clicking the row again after its claim must add nothing; the diamonds compared at the
        // end would show it.
        row.Onclick();
        Take();
        Picture("master-nearly");
        Assert.True(TabIsLit(TaskGatherPanelType.Master));
        Keys(Key.Return, Key.Return);
        // The last claim is followed by something in front of the hub, so the test waits until the
        // hub is back before it presses on.
        Host.RunUntil(() => UIControlG.Front == TaskHub);
        PressOnceTooOften();
        Assert.False(TabIsLit(TaskGatherPanelType.Master));
        Assert.Equal("工具箱", TaskHub.mastercom.taskinfoitems[0].gcom.Text("name").Text);
        Assert.Equal("btn2", Focused!.Name);
        Keys(Key.Return); // one OK too many leads to no match, but to the tasks
        Assert.Equal((TaskHub, "button"), (Front, Focused.Name));
        Host.Run(3);
        Picture("master-second");

        Keys(Key.Up, Key.Left);
        // The first stage can still be looked at after the second has opened.
        Assert.Equal("先出门", TaskHub.mastercom.taskinfoitems[0].gcom.Text("name").Text);
        Restart();
        Assert.Equal((diamonds + 50, 2), (Account.diamond, Save.CurrentLockStage()));
    }

    [Fact]
    public void Each_finished_task_is_announced_but_not_to_a_player_who_has_just_left_the_tasks()
    {
        NewToTheTasks(1);
        MainMenu.GetInstance().Show(true);
        Assert.IsType<MasterNoticePanel>(Front);
        Host.Run(1);
        Picture("master-notice");
        Keys(Key.Return);
        // The announcement leads to the hub and closes itself, leaving just the hub above the main
        // menu.
        Assert.Equal([TaskHub, MainMenu.Current], UIControlG.OpenPanels());

        // This task is finished while the hub is open. Leaving the hub stays quiet, and the
        // announcement comes only when another notice has been closed over the main menu.
        Save.CheckTaskByType(TaskType.UpCard, 8);
        Keys(Key.Escape);
        Assert.Same(MainMenu.Current, Front);
        Ui.AddNoticePanel("别处", showno: false, yesact: null);
        Keys(Key.Return);
        Assert.IsType<MasterNoticePanel>(Front);
        Keys(Key.Escape);
        Assert.Same(MainMenu.Current, Front);
    }

    [Fact]
    public void In_one_line_a_running_task_the_shop_and_the_lobby_can_be_gone_to()
    {
        NewToTheTasks(stages: 60);
        Save.SetMasterTaskGetState(1, 1);
        OpenHub();
        Assert.IsType<CardMenuPanel>(Follow(line => Choose(line.taskbtn)));
        Assert.IsType<ShopPanel>(Follow(line => line.ToShop()));
        Assert.IsType<BattleReadyPanel>(Follow(line => line.ToRank()));

        // Goes back to the main menu and opens the line anew, so that each way starts from the
        // same place and not from the screen the last one reached.
        GPanelBase Follow(Action<TaskTestPanel> way)
        {
            BackTo(MainMenu.Current);
            TaskTestPanel.GetInstance().Show(true);
            Settle();
            way(TaskTestPanel.Current);
            return Front;
        }
    }

    [Fact]
    public void In_one_line_only_the_current_task_can_be_claimed()
    {
        NewToTheTasks(5);
        Save.SetMasterTaskGetState(1, 1);
        // The first task is already claimed, so this completes the second, the current one.
        // Claiming it makes the third current.
        Save.CheckTaskByType(TaskType.UpCard, 8, isPlay: false);
        int coins = Account.coin;
        TaskTestPanel.GetInstance().Show(true);
        Take();
        Host.Run(3);
        Picture("master-line");
        Assert.Equal((3, coins + 2000), (Save.GetCurrentTask(), Account.coin));

        Keys(Key.Down, Key.Right, Key.Right, Key.Up, Key.Return);
        Assert.Equal("未解锁", FrontName);
        // The first Return closes the notice about the locked task. Three steps to the left then
        // reach a claimed one, which pays no coins a second time.
        Keys(Key.Return, Key.Down, Key.Left, Key.Left, Key.Left, Key.Return, Key.Return);
        Assert.Equal(("已领取", coins + 2000), (FrontName, Account.coin));
    }

    [Fact]
    public void A_won_practice_comes_first_pays_once_and_goes_last()
    {
        NewToTheTasks();
        Save.AddPracticeSave(3);
        int coins = Account.coin;
        // The menu reads where the player comes from and opens the hub on the matching tab, as
        // after a practice fight.
        Manager.backtype = BackMainType.BattleTrain;
        MainMenu.GetInstance().Show(true);
        Keys(Key.Left);
        Host.Run(.5f);
        Picture("practice");
        Assert.True(TabIsLit(TaskGatherPanelType.Battle));
        Take();
        var names = TaskHub.gcom.List("battlecom.list");
        Assert.Equal(("有人顶着", "箭比腿快"), (names[0].Text("name").Text, names[5].Text("name").Text));
        Assert.Equal((coins + 1000, 1, false), (Account.coin, Save.GetPracticeSave(3)!.state, TabIsLit(TaskGatherPanelType.Battle)));

        Keys(Key.Down, Key.Left); // the focus was back on the tab, not on the next fight
        Host.Run(3);
        Picture("bosses");
        Keys(Key.Return);
        Assert.Null(TaskHub);
        // Starting the fight closes the hub and notes the boss tab as the place to come back to.
        Assert.Equal(BackMainType.BossTrain, Manager.backtype);
    }

    [Theory]
    [InlineData(TaskType.MatchFight, "通过冒险模式1-6后解锁")]
    [InlineData(TaskType.GetMaterialBag, "通过冒险模式1-6后开放材料箱获取")]
    [InlineData(TaskType.OpenBoxDiamondSpeedUp, "通过冒险模式1-6后开放宝箱获取")]
    [InlineData(TaskType.ComposeRune, "通过冒险模式1-8后解锁")]
    [InlineData(TaskType.CoinCost, "通过冒险模式1-2后解锁")]
    [InlineData(TaskType.HaveChessPlayer, "通过冒险模式1-4后解锁")]
    [InlineData(TaskType.StartSendCount, "通过冒险模式1-10后解锁")]
    [InlineData(TaskType.CleanCount, "通关1-5后开通扫荡功能")]
    [InlineData(TaskType.OnlineTime, "请继续等待")]
    public void A_way_that_is_shut_says_why_and_leaves_the_screen_open(TaskType type, string said)
    {
        NewToTheTasks(1);
        TaskGatherPanel.GetInstance().Show(true);
        TaskWay.GetTaskWayAction(type, []);
        // Some ways refuse with a toast and others with a notice panel, so the panel's text is
        // read when there is no toast.
        Assert.Equal(said, Toasts.SingleOrDefault() ?? FrontName);
        Assert.NotNull(TaskHub);
    }

    [Fact]
    public void The_way_to_the_box_tasks_opens_their_tab_in_place_of_the_task_hub()
    {
        NewToTheTasks();
        Enter(MainMenu.Entries.MasterTasks);
        TaskWay.GetTaskWayAction(TaskType.CompleteAll, []);
        // The hub is replaced and not covered, so closing the missions leads straight to the main
        // menu.
        Assert.Equal([Missions, MainMenu.Current], UIControlG.OpenPanels());
        Assert.Equal(MissionShowType.Box, Missions.missionShowType);
        TaskWay.GetTaskWayAction(TaskType.CompleteAll, []);
        // Taken from the box tab itself, the same way leads to the daily tasks instead of staying
        // where it is.
        Assert.Equal(MissionShowType.Daily, Missions.missionShowType);
    }

    [Fact]
    public void The_way_to_a_chest_ends_on_the_first_slot_that_holds_one()
    {
        Staging.Veteran();
        Save.GetBox(BoxType.WoodBox);
        Save.GetBox(BoxType.GoldBox);
        Save.FinishBox(Save.boxsave[0].ID);
        Enter(MainMenu.Entries.MasterTasks);
        TaskWay.GetTaskWayAction(TaskType.OpenBoxDiamondSpeedUp, []);
        Settle();
        // Finishing the first chest empties its slot, so the first slot that still holds one is at
        // index 1.
        Assert.Same(MainMenu.Current.Chests.control.buttons[1].gobj, Focused);
    }
}
