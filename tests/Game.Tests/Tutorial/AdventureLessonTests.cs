/*
 * Follows the lessons on the map, on a stage's road and in its fights, and checks the pause, the
 * card handed out and the mark that a lesson leaves. Most tests set a lesson back, then call
 * OpenRoadAtSecondFight for the place where it comes up; EnterFight leads on from that road into
 * the battle. The pages are followed to the end, or only so far as a test needs to break in.
 */
using System.Numerics;

namespace Lampshore.Tests.Tutorial;

/// <summary>The lessons of the maps, and those that hold up the end of a fight.</summary>
public sealed class AdventureLessonTests : FeatureLessonTest
{
    const int LessonCard = 10000;

    public AdventureLessonTests()
    {
        Config.skiploading = true;
        Save.SetNickName("阿灯");
    }

    static RoundDetailPanel Road => RoundDetailPanel.Current;

    [Theory, InlineData(false), InlineData(true)]
    public void The_road_stands_still_while_its_energy_is_explained(bool byMouse)
    {
        Lessons.Chain.Set(2);
        OpenRoadAtSecondFight(stage: 1);
        NextPage();
        Assert.True(TimeScale.IsPaused);
        FollowToEnd(lines: 2, byMouse);
        Assert.False(TimeScale.IsPaused);
        AssertNow(Lessons.Coins.IsOver);
    }

    /// <summary>
    /// Each of the three presses closes the line. Return and a click on the forward button also
    /// start the fight; a click 300 above the button closes the line and does no more.
    /// </summary>
    [Theory, InlineData(Key.Return, 0, true), InlineData(null, 0, true), InlineData(null, 300, false)]
    public void The_press_that_a_line_asks_for_is_made_as_it_closes(Key? key, int above, bool goesOn)
    {
        Lessons.Chain.Set(2);
        OpenRoadAtSecondFight(stage: 1);
        FollowPages(1);
        NextPage();
        if (key is { } ok) Host.Press(ok);
        else Host.Click(Road.forwardBtn.RootCenter - new Vector2(0, above));
        Host.Run(5);
        AssertNow(Lessons.Coins.IsOver);
        Assert.Equal(goesOn, BattlePanel.Current != null);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_first_magic_card_is_taken_and_a_lost_fight_explains_health_and_then_its_going(bool byMouse)
    {
        Unlearn(stages: 3, Lessons.MagicCard, Lessons.Health);
        OpenRoadAtSecondFight(stage: 4);
        FollowToEnd(lines: 2, byMouse);
        Assert.Equal(LessonCard, Assert.Single(Save.levelplayerinfo.equipList).id);
        // The pick brings the lesson only to 1. Its other part, MagicCardDisposeGuide, comes after
        // the fight, and only then is it checked to be over.
        Assert.Equal(1, Lessons.MagicCard.Value);
        Assert.Same(Road.forwardBtn, Ui.fingerChoose.previousCom);

        EnterFight();
        Keys(Key.Return);
        BackTo(BattlePanel.Current);
        Choose(BattlePanel.Current.readybtn);
        Host.RunUntil(() => BattleField.mine.progress == RoundProgress.FIGHTING2);
        // With a hundredth of their health left the heroes soon lose, which brings on the lesson
        // about health.
        BattleField.mine.myherolist.ForEach(hero => hero.SetHpPercent(.01f));
        Host.RunUntil(() => ChallengeHpGuide.IsRunning);
        NextPage();
        Assert.True(TimeScale.IsPaused);
        FollowPages(1);
        AssertNow(Lessons.Health.IsOver);

        Host.RunUntil(() => MagicCardDisposeGuide.IsRunning);
        FollowPages(1);
        Host.RunUntil(() => RoundOverPanel.Current != null);
        AssertNow(Lessons.MagicCard.IsOver);
    }

    [Theory, InlineData(0), InlineData(1)]
    public void Closing_the_game_in_the_first_pick_leaves_one_card(int pages)
    {
        Unlearn(stages: 3, Lessons.MagicCard);
        OpenRoadAtSecondFight(stage: 4);
        FollowPages(pages);
        NextPage();
        Restart();
        // Opens the saved run again and does not call OpenRoadAtSecondFight, which would start a
        // new one and hide a card given twice.
        RoundDetailPanel.GetInstance().Open(4);
        FollowLesson();
        Assert.Same(Road, Front);
        Assert.Equal(LessonCard, Assert.Single(Save.levelplayerinfo.equipList).id);
        Assert.Equal(1, Lessons.MagicCard.Value);
    }

    [Fact]
    public void The_spoils_lesson_leaves_the_choice_to_the_player_and_comes_once()
    {
        Unlearn(stages: 1, Lessons.Spoils);
        OpenRoadAtSecondFight(stage: 2);
        EnterFight();
        // Shows the spoils without a fight being won. The lesson must end with this panel still in
        // front, the choice not yet made.
        SupplySelectPanel.GetInstance().Refresh(BattleSupplyType.Challenge, round: 2, null, null);
        FollowToEnd(lines: 2);
        Assert.True(Assert.IsType<SupplySelectPanel>(Front).gcom.Child("npcGraph").Visible);
        AssertNow(Lessons.Spoils.IsOver);
    }

    [Fact]
    public void The_difficulty_lesson_leads_from_the_map_to_a_hard_stage()
    {
        Veteran(stages: 5, stars: 3);
        Lessons.Difficulty.Set(0);
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(Entries.Adventure));
        // The test asks the map for the lesson itself, after clearing five stages with three stars
        // each.
        Assert.IsType<MapScenePanel>(Front).NeedChallengeDifficultyGuide();
        FollowToEnd(lines: 3);
        Assert.Equal("hard", Front.GetController("c1").Page);
        AssertNow(Lessons.Difficulty.IsOver);
    }

    static void OpenRoadAtSecondFight(int stage)
    {
        AdventureRun.Start(stage, hard: false);
        // Passes the whole first round and unlocks the second before the panel opens, so that the
        // road is drawn with the second fight ahead.
        AdventureRun.Pass(ChallengeRoundInfo.CodesPerRound);
        Save.UnLockRound(2);
        RoundDetailPanel.GetInstance().Open(stage);
    }

    void EnterFight()
    {
        Choose(Road.forwardBtn);
        // Dialogues may come up on the way and would hold up the fight, so they are pressed away
        // during the wait.
        Host.RunUntil(() =>
        {
            if (DialogPanel.Current != null) Host.Press(Key.Return);
            return BattleManager.GetInstance().battleprogress == BattleProgress.FIGHTING;
        });
        Host.Run(3);
    }
}
