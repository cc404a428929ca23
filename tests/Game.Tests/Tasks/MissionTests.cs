/*
 * Plays the mission screen by keys, mouse and clock, and checks that daily tasks, chests, levels,
 * box tasks and achievements pay what they owe and no more. A test usually prepares progress
 * through Save or Account, opens a tab with OpenMissions, claims with Take, and compares balances
 * after a restart, so that a payment which was not kept shows up. Badges and focus are checked
 * along the way, since both must follow each claim. Progress prepared before the screen opens is
 * seen at once, while later changes need Host.Run before the screen has caught up.
 */
namespace Lampshore.Tests.Tasks;

public sealed class MissionTests : TaskScreenTest
{
    public MissionTests() => Staging.Veteran();

    static bool TabIsLit(string tab) => IsLit(Missions.gcom.Button(tab));

    /// <summary>
    /// Brings each box task to exactly its own condition, which makes it ready to claim but does
    /// not claim it.
    /// </summary>
    static void FinishBoxTasks() => Save.Atomically(() =>
        Data.boxtasklist.ToList().ForEach(task => Save.SetSaveBoxTaskByType(task.type, task.GetCondition())));

    [Fact]
    public void A_daily_task_is_earned_and_pays_once_whatever_is_pressed_restarted_or_set_back()
    {
        int diamonds = Account.diamond;
        OpenMissions(MissionShowType.Daily);
        Assert.True(TabIsLit("dailyButton"));
        // The row is held from before the claim, so that its handler can be called again
        // afterwards, wherever the focus and the list have gone.
        var row = Missions.dailyTaskPanel.tasklist[0];
        Take();
        row.Onclick();
        // The key and the direct call together pay once: 5 diamonds and 10 points. The badge goes
        // out because 10 points do not reach the first chest, which needs 20.
        Assert.Equal((diamonds + 5, 10, false), (Account.diamond, Save.dailytaskprogress.Activecount, TabIsLit("dailyButton")));
        // Claiming a daily task also counts as progress for a box task.
        Assert.Equal(1, Save.GetBoxTaskSave(1)!.Progress);

        Keys(Key.Return); // one OK too many meets a chest, and leads to no match
        Assert.Equal("活跃度达到20开启", FrontName);

        Save.CheckTaskByType(TaskType.OnlineTime, 20);
        // Progress changed behind an open screen lights the badge only after some time has run,
        // here a little over a second.
        Host.Run(1.1f);
        Assert.True(TabIsLit("dailyButton"));
        Keys(Key.Return, Key.Down);
        Take();
        Save.CheckTaskByType(TaskType.MatchFight, 1);
        Host.Run(1.1f);
        Picture("daily");

        Restart();
        Assert.Equal(20, Save.dailytaskprogress.Activecount);
        // Neither going back a day nor returning to the day already played may start a new day, or
        // the two claimed tasks could be earned again.
        Restart(() => Clock -= TimeSpan.FromDays(1));
        Assert.Equal(2, Save.dailytasksaves.Count(task => task.state == 1));
        Restart(() => Clock += TimeSpan.FromDays(1));
        Assert.Equal(2, Save.dailytasksaves.Count(task => task.state == 1));
    }

    [Fact]
    public void A_chest_opens_at_its_points_and_only_once()
    {
        // One point below the third chest's 60, so the first two chests are ready and the third
        // must refuse.
        Save.dailytaskprogress.Activecount = 59;
        OpenMissions(MissionShowType.Daily);
        Choose(Missions.gcom.Button("dailyCom.ActivBtn2"));
        Assert.Equal("活跃度达到60开启", FrontName);
        // Return closes the refusal, and Left moves from the third chest to the second.
        Keys(Key.Return, Key.Left);
        int coins = Account.coin;
        WatchTransactions();
        Take();
        Picture("daily-chests");
        Assert.Equal(("ActivBtn0", coins + 800), (Focused!.Name, Account.coin)); // the other one that is ready
        Take();
        coins = Account.coin;
        Keys(Key.Return);
        Assert.Equal(("奖励已领取", coins), (FrontName, Account.coin));
        Restart();
        // A 2 marks a chest that was opened. Both survive the restart, and the refused third stays
        // at 0.
        Assert.Equal([2, 2, 0, 0, 0], Save.dailytaskprogress.rewardGainState);
    }

    [Fact]
    public void Chests_that_were_earned_and_not_opened_are_handed_over_the_next_day()
    {
        (Save.dailytaskprogress.Activecount, Save.dailytaskprogress.rewardGainState) = (79, [2, 0, 0, 0, 0]);
        Save.SaveDailyTaskProgress();
        var (coins, diamonds, potions) = (Account.coin, Account.diamond, Account.MagicDrug);
        Restart(() => Clock += TimeSpan.FromDays(1));
        // The restart itself credits the rewards, before a screen has been opened.
        Assert.Equal((coins + 800, diamonds + 10, potions + 1), (Account.coin, Account.diamond, Account.MagicDrug));
        Assert.Equal([0, 0, 0, 0, 0], Save.dailytaskprogress.rewardGainState);

        MainMenu.GetInstance().Show(true);
        while (Front is not NoticePanel) Keys(Key.Escape);
        Assert.Contains("到期了还没领", FrontName);
        Picture("daily-chests-kept");
        Keys(Key.Return);
        Assert.IsType<RewardPubPanel>(Front);
        BackTo(MainMenu.Current);
        // The reward panel only reports what the restart has already credited; closing it must not
        // add the coins again.
        Assert.Equal(coins + 800, Account.coin);
    }

    [Fact]
    public void At_four_the_open_screen_shows_the_new_day()
    {
        OpenMissions(MissionShowType.Daily);
        Take();
        // One and a half seconds before four. The countdown drops the fraction and shows 00:00:01;
        // two seconds later half a second of the new day has gone, which gives 23:59:59.
        Clock = FirstStart.Date + new TimeSpan(1, 3, 59, 58) + TimeSpan.FromSeconds(.5);
        Host.Step();
        Assert.Equal(("00:00:01", false), (Missions.gcom.Text("dailyCom.time").Text, TabIsLit("dailyButton")));
        Host.Run(2);
        Assert.Equal(("23:59:59", "0"), (Missions.gcom.Text("dailyCom.time").Text, Missions.gcom.Text("dailyCom.activ").Text));
        // The new day has a task ready to claim again, although the same screen paid one a moment
        // ago.
        Assert.True(TabIsLit("dailyButton"));
        Assert.False(MainMenu.TodayLogin);
        Take();
    }

    [Fact]
    public void Time_alone_lights_the_hubs_badges()
    {
        // Thirty seconds before midnight, so that the 61 seconds run below cross both the date and
        // a full minute of online time.
        Clock = Clock.Date.AddHours(24).AddSeconds(-30);
        Save.UpdateSignInInfo(true);
        Save.FinishDailyTask(Save.GetDailyTaskSave(2)!);
        // One minute short of the 20 that complete the task.
        Save.SetSaveDailyTaskByType(TaskType.OnlineTime, 19);
        // Achievements with all tiers claimed cannot light the missions badge, so that only the
        // passing time can.
        Save.achievementsaves.ForEach(own => own.progress = AchievementSave.Tiers);
        OpenHub();
        HubEntry[] entries = [MainMenu.Entries.Missions, MainMenu.Entries.Activities];
        Assert.Equal([false, false], entries.Select(entry => IsLit(MainMenu.Current.ButtonOf(entry))));
        Host.Run(61);
        Assert.Equal([true, true], entries.Select(entry => IsLit(MainMenu.Current.ButtonOf(entry))));
    }

    [Fact]
    public void A_reached_level_pays_once_and_the_focus_moves_on()
    {
        Account.accountlv = 12;
        int coins = Account.coin;
        OpenMissions(MissionShowType.Level);
        Take();
        Picture("level");
        // Level 12 has two rewards waiting. After the first claim the focus is on the second row,
        // and after the second claim the badge is out.
        Assert.Equal(("Button", 1), (Focused!.Name, UIControlG.NowShowControlUITV.nowY));
        Take();
        Assert.False(TabIsLit("levelButton"));

        Restart();
        Assert.Equal((coins + 6000, 2), (Account.coin, Save.GetLevelRewardCurrent()));
    }

    [Fact]
    public void Two_box_tasks_reach_a_milestone_which_pays_once()
    {
        OpenMissions(MissionShowType.Box);
        var milestone = Missions.gcom.Button("boxCom.normalReward0");
        Choose(milestone);
        Assert.Equal(["请前往完成任务"], Toasts);

        FinishBoxTasks();
        MoveTo(Missions.gcom.Child("boxCom.list.list#0.button"));
        Assert.True(TabIsLit("boxButton"));
        // Five claims pass the first two milestones, which stand at two and four tasks, so one is
        // still waiting when the first has been taken.
        for (int i = 0; i < 5; i++) Take();
        Host.Run(3);
        Assert.Equal(100, Missions.gcom.Progress("boxCom.progress4").Value);
        Choose(milestone);
        BackTo(Missions);
        Host.Run(3);
        Picture("box");
        Assert.Equal("normalReward1", Focused!.Name); // the next that is reached
        Choose(milestone);
        // The list holds this toast alone; the one from the first attempt has gone in the seconds
        // run since.
        Assert.Equal(["您已领取"], Toasts);
        Restart();
        // The second milestone was reached but not taken, so its state is still 0.
        Assert.Equal((5, 1, 0), (Account.boxtaskactive, Account.boxlist[0].state, Account.boxlist[1].state));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_ended_period_gives_what_was_reached_and_starts_anew(bool focusInList)
    {
        OpenMissions(MissionShowType.Box);
        Host.Step();
        // Escape moves the focus from the list back to the tabs, the case in which the hand-over
        // has to wait.
        if (!focusInList) Keys(Key.Escape);
        // Four finished tasks reach the first two milestones, and neither has been claimed: their
        // rewards are what is owed.
        Save.UpdateActivityBoxActiveAndTime(4, Account.activityboxtime);
        var owed = Account.boxlist.Take(2).Select(milestone => milestone.rewards[0].ToSaveStr()).ToList();
        int degree = Account.boxtype;
        Clock += SaveData.BoxTaskPeriod;
        Host.Run(.3f);
        if (!focusInList)
        {
            // While the focus is on the tab the page stays at zero with dontchecktime at 1.
            // Leaving the tab and coming back starts the hand-over, which clears the flag.
            Assert.Equal(("0小时0分0秒", 1), (Missions.gcom.Text("boxCom.n322").Text, Account.dontchecktime));
            Keys(Key.Up, Key.Down);
            Host.Run(.3f);
        }

        Assert.Equal(owed, RewardPubPanel.Current.Shown.Rewards.Select(reward => reward.ToSaveStr()));
        BackTo(Missions);
        Assert.Equal((0, 0, false), (Account.boxtaskactive, Account.dontchecktime, TabIsLit("boxButton")));
        // A new period must not repeat the degree of the one that ended.
        Assert.NotEqual(degree, Account.boxtype);
    }

    [Fact]
    public void Achievement_tiers_pay_one_by_one_and_their_trophies_reach_a_milestone()
    {
        // Eight trophies lie below the milestone at ten; one for each claimed tier lifts them to
        // eleven.
        Save.AddRewardCup(8);
        Save.CheckTaskByType(TaskType.MatchFight, 9999, isPlay: false);
        OpenMissions(MissionShowType.AchievementBattle);
        Picture("achievements-due");
        Assert.False(TabIsLit("achvCupButton"));
        for (int tier = 0; tier < AchievementSave.Tiers; tier++) Take();
        // The first Return meets the achievement whose tiers are used up, the second the one below
        // it, which is not reached. Each refuses with its own toast.
        Keys(Key.Return, Key.Down, Key.Return);
        Assert.Equal(["当前成就已全部领取", "当前成就未达成"], Toasts);
        Assert.Equal((11, false, true), (Account.rewardcup, TabIsLit("achvBattleButton"), TabIsLit("achvCupButton")));
        Host.Run(3);
        Picture("achievements");

        int diamonds = Account.diamond;
        Keys(Key.Escape, Key.Down, Key.Left);
        // Ten of the eleven trophies belong to the milestone just reached, and the one left over
        // counts towards the next.
        Assert.Equal("1/10", Missions.gcom.Text("achvCupCom.n21.n2").Text);
        Picture("cups");
        Take();
        Keys(Key.Return);
        Assert.False(TabIsLit("achvCupButton"));
        Restart();
        // Taking the milestone pays diamonds once and uses up no trophies.
        Assert.Equal((diamonds + 20, 11), (Account.diamond, Account.rewardcup));
    }

    [Fact]
    public void The_mouse_alone_claims_a_task_a_chest_and_a_member_reward()
    {
        // Ten points and the ten of the task claimed first make the 20 that open the first chest.
        Save.dailytaskprogress.Activecount = 10;
        Save.AddMonthlyPassExpirationTime(1);
        Enter(MainMenu.Entries.Missions);
        Save.UpdateActivityBoxActiveAndTime(2, Account.activityboxtime);
        ClickAndConfirm(Missions.dailyTaskPanel.tasklist[0].button);
        ClickAndConfirm(Missions.gcom.Button("dailyCom.ActivBtn0"));
        Click(Missions.gcom.Button("boxButton"));
        ClickAndConfirm(Missions.gcom.Button("boxCom.vipReward0"));
        // The badge stays lit because only the member reward was taken, and the ordinary one of
        // the same milestone is still waiting.
        Assert.Equal((2, 1, true), (Save.dailytaskprogress.rewardGainState[0], Account.boxviplist[0].state, TabIsLit("boxButton")));

        void ClickAndConfirm(Engine.Ui.UiObject button)
        {
            Click(button);
            Click(Assert.IsType<RewardPubPanel>(Front).control.backBtn);
            Assert.Same(Missions, Front);
        }
    }

    [Theory]
    [InlineData(4)]
    [InlineData(6)]
    public void Random_keys_and_clicks_while_days_and_periods_end_count_nothing_twice_and_keep_the_focus(int seed)
    {
        // A key listed more often is pressed more often: Return has three chances in ten, Right
        // only one.
        Key[] keys = [Key.Up, Key.Down, Key.Down, Key.Left, Key.Left, Key.Right, Key.Return, Key.Return, Key.Return, Key.Escape];
        var hand = new Random(seed);
        // The game's own random numbers are seeded as well as the test's, so that a failing seed
        // can be played again.
        Rng.Seed(seed);
        OpenHub();
        for (int step = 0; step < 2000; step++)
        {
            // Eight jumps of 30 hours, at steps 100, 350 and so on, make ten days in all. Each is
            // longer than a day, so none can miss a day's end.
            if (step % 250 == 100) Clock += TimeSpan.FromHours(30);
            if (step % 250 == 0) FinishEverything();
            // Random input can close the screens. When neither is open and no level popup is due
            // or showing, one is opened again, the master tasks one time in four.
            if (Missions == null && TaskHub == null && !LvUpPanel.IsDue && LvUpPanel.Current == null)
                TaskWay.LeaveFor((hand.Next(4) == 0 ? MainMenu.Entries.MasterTasks : MainMenu.Entries.Missions).Open!);
            // The other tabs of the hub are left at once, so that the random input is spent on
            // claiming.
            if (TaskHub != null && TaskHub.GetController("c1").Index != 0) Click(TaskHub.GetButtonCom(TaskGatherPanelType.Master));
            if (hand.Next(3) == 0) Host.Click(new(hand.Next(450, 1920), hand.Next(130, 1080)));
            else Host.Press(keys[hand.Next(keys.Length)]);
            Host.Step(hand.Next(8));

            // The three totals are stored apart from the tasks they sum up. Comparing them at each
            // step catches a claim that counted twice, or a reset that cleared only one side.
            Assert.Equal(Save.achievementsaves.Sum(own => own.progress), Account.rewardcup);
            Assert.Equal(Save.boxtasksave.Count(task => task.State == 1), Account.boxtaskactive);
            Assert.Equal(10 * Save.dailytasksaves.Count(task => task.state == 1), Save.dailytaskprogress.Activecount);
            // The two types form one pattern, so the step condition applies to both, and the focus
            // is looked at on every twentieth step.
            if (step % 20 == 0 && Front is MissionPanel or TaskGatherPanel)
                Assert.True(Focused!.ActiveInScene, $"At step {step} the focus is on the hidden '{Focused.Name}'");
        }
        // Without a single claimed achievement the equalities above would hold trivially.
        Assert.NotEqual(0, Account.rewardcup);
        BackTo(MainMenu.Current);

        static void FinishEverything()
        {
            foreach (var type in Enum.GetValues<TaskType>()) Save.CheckTaskByType(type, 100, isPlay: false);
        }
    }

    [Fact]
    public void Every_page_can_be_entered_walked_and_left()
    {
        Enter(MainMenu.Entries.Missions);
        // The tabs are visited in the order of the enum, because the last key of each round moves
        // the focus one tab down.
        foreach (var tab in Enum.GetValues<MissionShowType>())
        {
            Assert.Equal(tab, Missions.missionShowType);
            Keys(Key.Return);
            var page = UIControlG.NowShowControlUITV;
            Assert.NotSame(Missions.control, page);
            // The last button of the page may lie outside the visible part, so reaching it walks
            // the whole page.
            MoveTo(page.buttons[^1].gobj);
            Settle();
            // Right leads from the page back to its tab, and Down to the next tab for the
            // following round.
            Keys(Key.Right, Key.Down);
        }
        Click(Missions.gcom.Button("levelButton"));
        Assert.Equal(MissionShowType.Level, Missions.missionShowType);
        Click(Missions.gcom.Button("CloseBtn"));
        Assert.Same(MainMenu.Current, Front);
    }
}
