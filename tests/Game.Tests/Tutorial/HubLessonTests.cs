/*
 * Tests the master, mission and ranked lessons, which start when the main menu is shown. A test
 * prepares the saved state first: the slots or the chain, then AwaitLesson, which marks the
 * feature as presented but not yet taught. Arrive then shows the menu and can restart the game in
 * mid-lesson, after which the menu must bring the lesson back. The checks cover both the lesson's
 * slot and the finish mark of its hub entry.
 */
namespace Lampshore.Tests.Tutorial;

/// <summary>The lessons that begin on the hub.</summary>
public sealed class HubLessonTests : FeatureLessonTest
{
    [Theory, InlineData(false, 0), InlineData(true, 0), InlineData(false, 1), InlineData(false, 2)]
    public void The_master_lesson_claims_the_first_task_and_the_tip_leads_on_to_the_adventure(bool byMouse, int restartAfter)
    {
        Lessons.Chain.Set(ChainState.MasterTasks);
        ClearStages(1);
        AwaitLesson(Entries.MasterTasks);
        Arrive<MasterTestGuide>(restartAfter);
        FollowToEnd(lines: 3, byMouse);
        Assert.IsType<RewardPubPanel>(Front);
        // The chain must have reached 5, with exactly one claimed task in the first master line.
        Assert.Equal((5, 1), (Lessons.Chain.Value, TaskLine.Master(1).Count(task => task.IsClaimed)));
        AssertNow(IsTaught(Entries.MasterTasks));

        while (NextPage() == null) Keys(Key.Escape);
        // The tip is a lesson of its own with a single line; the Escapes before it close what the
        // claim has left open.
        FollowToEnd(lines: 1, byMouse);
        AssertNow(Lessons.AdventureTip.IsOver);
        // With the keys the confirmation of the tip leads into the adventure map, with the mouse
        // it does not.
        Assert.Equal(!byMouse, Front is MapScenePanel);
        BackTo(MainMenu.Current);
        Assert.Same(MainMenu.Current.ButtonOf(Entries.Adventure), Focused);
    }

    [Theory, InlineData(false, 0), InlineData(true, 0), InlineData(false, 1)]
    public void The_mission_lesson_finishes_a_task_and_claims_it(bool byMouse, int restartAfter)
    {
        Unlearn(stages: 7, Lessons.Missions);
        AwaitLesson(Entries.Missions);
        Arrive<AchievementGuide>(restartAfter);
        // FollowToEnd would not fit here, because after two lines the lesson waits for the player
        // to leave the reward. The Return below does that, and the third line follows.
        Assert.Equal(2, FollowLesson(byMouse).Count);
        AssertNow(Lessons.Missions.IsOver && IsTaught(Entries.Missions));
        Assert.Equal(TaskType.OnlineTime, Assert.Single(TaskLine.Daily(), task => task.IsClaimed).Type);

        Keys(Key.Return);
        FollowToEnd(lines: 1, byMouse);
        Assert.IsType<MissionPanel>(Front);
    }

    [Fact]
    public void The_mission_lesson_does_not_come_again_once_its_task_is_claimed()
    {
        Unlearn(stages: 7, Lessons.Missions);
        AwaitLesson(Entries.Missions);
        Arrive<AchievementGuide>(restartAfter: 0);
        // Two pages are enough to claim the task. The third is never seen, and still the lesson
        // must not return after the restart.
        FollowPages(2);
        Restart();
        OpenHub();
        Assert.Empty(GuideBase.Running);
        Assert.Single(TaskLine.Daily(), task => task.IsClaimed);
    }

    [Fact]
    public void The_mission_lesson_goes_on_when_there_is_nothing_to_claim()
    {
        Unlearn(stages: 7, Lessons.Missions);
        AwaitLesson(Entries.Missions);
        // With the daily tasks finished beforehand no reward interrupts the lesson, so its three
        // lines come in one go instead of two and one.
        Save.dailytasksaves.ForEach(Save.FinishDailyTask);
        Arrive<AchievementGuide>(restartAfter: 0);
        FollowToEnd(lines: 3);
    }

    [Fact]
    public void What_a_new_day_gives_waits_for_the_lesson_on_the_hub()
    {
        Unlearn(stages: 7, Lessons.Missions);
        AwaitLesson(Entries.Missions);
        Arrive<AchievementGuide>(restartAfter: 0);
        // Brings up the first page, so that the new day below begins while the lesson is running.
        NextPage();
        Account.boxtaskactive = 2;
        Account.boxlist[0] = new() { rewards = [new(RewardType.Diamond, 0, 7)] };
        // One minute past the period makes the refresh due; the two lines that follow must come
        // undisturbed by it.
        Clock += SaveData.BoxTaskPeriod + TimeSpan.FromMinutes(1);
        Host.Step(2);
        Assert.Equal(2, FollowLesson().Count);
        Keys(Key.Return);
        FollowToEnd(lines: 1);
        // The notice that the tasks were refreshed may have others before it, so up to 9 Escapes
        // look for it.
        for (int left = 9; left > 0 && FrontName != "活跃豪礼任务已刷新"; left--) Keys(Key.Escape);
        Assert.IsType<NoticePanel>(Front);
    }

    [Theory, InlineData(false, 0), InlineData(true, 0), InlineData(false, 1), InlineData(false, 3)]
    public void The_ranked_lesson_opens_the_lobby_whose_own_lesson_follows(bool byMouse, int restartAfter)
    {
        Unlearn(stages: 6, Lessons.Ranked);
        Lessons.Chain.Set(ChainState.Ranked);
        AwaitLesson(Entries.Ranked);
        MainMenu.GetInstance().Show(true);
        if (restartAfter > 0)
        {
            FollowPages(restartAfter);
            Restart();
            OpenHub();
            Choose(MainMenu.Current.ButtonOf(Entries.Ranked));
        }
        // After a restart the test chooses the ranked entry itself, so the line on the hub is not
        // needed and 3 remain of 4, whether one page or three had been turned.
        FollowToEnd(lines: restartAfter > 0 ? 3 : 4, byMouse);
        Assert.IsType<BattleReadyPanel>(Front);
        Assert.Equal(ChainState.Done, Lessons.Chain.Value);
        AssertNow(Lessons.Ranked.IsOver && IsTaught(Entries.Ranked));
    }

    void Arrive<T>(int restartAfter) where T : Lesson<T>, new()
    {
        MainMenu.GetInstance().Show(true);
        // Without a restart the caller follows the lesson from its first page.
        if (restartAfter == 0) return;
        FollowPages(restartAfter);
        Restart();
        MainMenu.GetInstance().Show(true);
        // The lesson must be running again merely because the menu was shown, without being
        // started by hand.
        AssertNow(Lesson<T>.IsRunning);
    }
}
