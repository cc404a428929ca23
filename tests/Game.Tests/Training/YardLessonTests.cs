/*
 * Takes the player through the lessons of the dispatch board and the training yard, whole or cut
 * short, and checks that each pays once and is then marked as over. BeginDispatch and
 * BeginTraining set him back to before the lesson and bring it up; FollowLesson, FollowToEnd or
 * PressOk then lead through its pages. The tests that cut a lesson short restart the game after a
 * given number of presses and go on from what was saved. Those numbers come from the two
 * constants, which must change along with the length of a lesson.
 */
namespace Lampshore.Tests.Training;

public sealed class YardLessonTests : YardTest
{
    /// <summary>OK is pressed so often from a lesson's first page to its end.</summary>
    const int DispatchPresses = 10, TrainingPresses = 7;

    /// <summary>
    /// One case for each press from 1 to 10, so the lesson is broken off at every step, the last
    /// included.
    /// </summary>
    public static TheoryData<int> DispatchCuts => [.. Enumerable.Range(1, DispatchPresses)];

    public static TheoryData<int> TrainingCuts => [.. Enumerable.Range(1, TrainingPresses)];

    [Fact]
    public void The_dispatch_lesson_sends_one_hero_and_ends_with_his_pay()
    {
        BeginDispatch();
        Assert.Equal(3, FollowLesson().Count);
        // The lesson now waits for a hero to be picked. Escape must bring up the prompt to choose
        // one and not lead out of the lesson.
        Keys(Key.Escape);
        Assert.Equal("请选择英雄", FrontName);
        Keys(Key.Return, Key.Return);
        FollowToEnd(lines: 5);
        Assert.Equal("酱油到了，面正好熟。", Front.gcom.Text("des").Text);
        AssertNow(Lessons.Dispatch.IsOver);
    }

    [Theory, InlineData("CloseBtn"), InlineData("SureBtn")]
    public void The_mouse_cannot_slip_past_the_dispatch_lessons_choice_of_a_hero(string button)
    {
        BeginDispatch();
        FollowLesson(byMouse: true);
        var detail = MissionDetailPanel.Current;
        // Clicks the spot on the screen where the button lies, so that whatever covers it gets the
        // click, as it would from a real mouse.
        Host.Click(detail.gcom.Child(button).RootCenter);
        Host.Run(1);
        Assert.Same(detail, MissionDetailPanel.Current);
        Assert.NotNull(SendCardChoosePanel.Current);

        Keys(Key.Return);
        Host.Click(detail.gcom.Child(button).RootCenter); // while the list is closing
        Host.Run(1);
        Assert.Same(detail, MissionDetailPanel.Current);
    }

    [Fact]
    public void The_errand_stays_lit_while_the_lesson_waits_for_it()
    {
        BeginDispatch();
        // One press before the end the lesson shows no page, so current is null, yet it still runs
        // and keeps its light on the errand.
        PressOk(DispatchPresses - 1);
        Host.Run(1);
        Picture("SendGuide-waiting");
        Assert.Equal(SendMissionSave.UnderWay, SendPanel.Current.iconlist[0].save.state);
        Assert.True(SendGuide.Current is { current: null, Light: not null });
    }

    [Fact]
    public void The_achievement_for_the_errand_hides_neither_the_lesson_nor_what_it_points_at()
    {
        BeginDispatch();
        PressOk(DispatchPresses - 2);
        NextPage();
        var notice = AchievementNoticePanel.Current.gcom.Child("slip").RootBounds;
        Assert.DoesNotContain(GuideBase.InView, part => part.IntersectsWith(notice));
    }

    [Theory, MemberData(nameof(DispatchCuts))]
    public void The_dispatch_lesson_cut_short_pays_its_errand_once(int presses)
    {
        BeginDispatch();
        PressOk(presses);
        // The minute passes while the game is closed, so an errand that was already under way can
        // end before the lesson is taken up again.
        Restart(() => Clock += TimeSpan.FromMinutes(1));
        Enter("SendBtn");
        NextPage();
        while (SendGuide.IsRunning) PressOk(1);
        BackTo(SendPanel.Current);
        // Where the cut fell decides whether the lesson has already collected the pay. If it has
        // not, the player does so here, and either way the errand must count once and be gone.
        if (SendPanel.Current.iconlist[0].save.state == SendMissionSave.Finished) Keys(Key.Return);

        Assert.Equal(1, Account.SendTask);
        Assert.Null(Save.GetSendMissionSaveById(SendMissionDeal.GuideMission));
    }

    [Fact]
    public void The_dispatch_lesson_gives_way_when_its_errand_is_gone()
    {
        Unlearn(stages: 20, Lessons.Dispatch);
        SendMissionDeal.RefreshData();
        // Puts another errand in the place of the one that the lesson is about. Opening the board
        // must then mark the lesson as over, without starting it.
        Errands.Redraw(Save.GetSendMissionSaveByIndex(1)!);
        OpenBoard();
        Assert.Empty(GuideBase.Running);
        AssertNow(Lessons.Dispatch.IsOver);
    }

    [Fact]
    public void Both_lessons_follow_from_the_hub_presenting_their_features()
    {
        Veteran(presented: false);
        Lessons.Dispatch.Set(0);
        Lessons.Training.Set(0);
        foreach (int id in LockedButtonController.GetInstance().CurrentUnLockButton())
        {
            // Every other unlocked feature is marked as presented, which leaves the hub only these
            // two to present.
            if (id == Entries.Training.Feature!.id || id == Entries.Dispatch.Feature!.id) continue;
            Save.UpdateGuideSaveState(id);
            Save.UpdateGuideSaveFinish(id);
        }
        MainMenu.GetInstance().Show(true);
        // Stops as soon as the training lesson is over; the limit of 20 keeps a lesson that is
        // stuck from looping for ever.
        for (int left = 20; left > 0 && !Lessons.Training.IsOver; left--) PressOk(1);
        FollowToEnd(lines: 1);
        AssertNow(IsTaught(Entries.Training));

        BackTo(MainMenu.Current);
        Enter("SendBtn");
        Assert.NotNull(NextPage());
    }

    [Fact]
    public void The_training_lesson_starts_from_the_hub_and_costs_nothing()
    {
        BeginTraining();
        var purse = (Account.diamond, Account.crystal);
        FollowToEnd(lines: 6, byMouse: true);
        Assert.IsType<RewardPubPanel>(Front);
        BackTo(MainMenu.Current);
        Assert.Equal(purse, (Account.diamond, Account.crystal));
    }

    [Fact]
    public void Who_finds_the_yard_before_the_hub_sends_him_learns_there_and_keeps_what_he_trains()
    {
        Unlearn(stages: 20, Lessons.Training);
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(Entries.Challenges));
        // Called only after the hub has been left. In BeginTraining it is showing the hub that
        // starts the lesson; here the yard has to do so.
        AwaitLesson(Entries.Training);
        Choose(Front.gcom.Child("TrainHeroBtn"));
        FollowToEnd(lines: 5);
        BackTo(Yard);
        // A training begun after the lesson must survive the return to the hub, where a lesson
        // that came again could replace the hero.
        Yard.posList[0].Train(101);
        BackTo(MainMenu.Current);
        Assert.Equal(101, Save.GetTrainSave(1)!.heroid);
    }

    [Theory, MemberData(nameof(TrainingCuts))]
    public void The_training_lesson_cut_short_gives_its_copies_once_and_drops_no_training(int presses)
    {
        BeginTraining();
        var before = Save.cardsaves.ToDictionary(card => card.ID, card => card.Count);
        PressOk(presses);
        // Is 0 when the cut came before the slot or its hero was saved; there is then no
        // particular hero to expect below.
        int atWork = Save.GetTrainSave(1)?.heroid ?? 0;
        // Cuts after an odd number of presses let an hour pass, the even ones no time, so the
        // lesson resumes both with finished and with unfinished trainings.
        Restart(() => Clock += TimeSpan.FromHours(presses % 2)); // in an hour he is done
        MainMenu.TodayLogin = false;
        MainMenu.GetInstance().Show(true);
        FollowLesson();

        // Exactly one hero may have gained copies, and just one reward's worth; a lesson that paid
        // twice or changed heroes would fail here.
        var trained = Assert.Single(Save.cardsaves, card => card.Count != before[card.ID]);
        Assert.Equal(before[trained.ID] + GameManager.TrainCardRewardCount(trained.ID), trained.Count);
        if (atWork > 0) Assert.Equal(atWork, trained.ID);
        AssertNow(Lessons.Training is { IsOver: true, Step: 0 } && IsTaught(Entries.Training));
        Assert.Equal(0, Save.GetTrainSave(1)!.heroid);
    }

    void BeginDispatch()
    {
        Unlearn(stages: 20, Lessons.Dispatch);
        // The errands are drawn after the player has been set back and before the board opens, so
        // that the board shows those of his new state.
        SendMissionDeal.RefreshData();
        Enter("SendBtn");
    }

    static void BeginTraining()
    {
        Unlearn(stages: 20, Lessons.Training);
        AwaitLesson(Entries.Training);
        MainMenu.GetInstance().Show(true);
    }

    /// <summary>On a lesson's page, or on the screen to which it has handed the keys.</summary>
    void PressOk(int times)
    {
        for (int press = 0; press < times; press++)
        {
            // Asked for before each press, so that OK meets a page or a waiting screen and does
            // not fall between two pages.
            NextPage();
            Host.Press(Key.Return);
        }
    }
}
