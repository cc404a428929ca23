/*
 * Tests the lessons on awakening, team choice, commanders, quick build and advancing a hero by
 * driving the panels they point at. A test first sets the slots of its lesson to 0 with Unlearn,
 * then brings up the screen that starts it, follows the pages and compares the saved slot values
 * and the panel in front. The slots have to be cleared before that screen opens, because opening
 * it is what triggers the lesson. ClosePopup and RestartOn do the steps that the hero lessons have
 * in common.
 */
namespace Lampshore.Tests.Tutorial;

/// <summary>The lessons of cards, decks and commanders.</summary>
public sealed class CollectionLessonTests : FeatureLessonTest
{
    const int AwakeningHero = 102, PurpleHero = 221;

    /// <summary>
    /// The second value is the number of pages confirmed before the game is restarted, with 0 for
    /// no restart.
    /// </summary>
    [Theory, InlineData(false, 0), InlineData(true, 0), InlineData(false, 1), InlineData(false, 2), InlineData(false, 3)]
    public void The_awakening_lesson_lights_the_first_node(bool byMouse, int restartAfter)
    {
        Unlearn(stages: 5, Lessons.Awakening, Lessons.Treasure);
        Grant.Give(Data.GetLevelInfo(5, ishard: false)!.rewardfirstlist);
        MainMenu.GetInstance().Show(true);
        Assert.IsType<NoticeNpcPanel>(Front);
        Keys(Key.Return);
        ClosePopup();
        if (restartAfter > 0) RestartOn(AwakeningHero, restartAfter);

        // The count is 4 after a restart too, so an interrupted lesson must begin again at its
        // first line: with restartAfter 3, three pages are turned before the restart and four
        // after it.
        FollowToEnd(lines: 4, byMouse);
        Assert.IsType<AwakeItemDetailPanel>(Front);
        // One awakening level on the first node, and a slot at value 2 with its step back at 0.
        Assert.Equal((1, 2, 0), (Save.GetCardSave(AwakeningHero)!.awakenLvs[0], Lessons.Awakening.Value, Lessons.Awakening.Step));
    }

    [Theory, InlineData(false, 0), InlineData(true, 0), InlineData(false, 3)]
    public void The_awakening_lesson_waits_for_a_hero_who_can_awaken_but_does_not_hold_up_the_treasure(bool byMouse, int restartAfter)
    {
        Unlearn(stages: 8, Lessons.Awakening, Lessons.Treasure);
        OpenHub();
        CardMenuPanel.OpenOnHero(PurpleHero);
        ClosePopup();
        if (restartAfter > 0) RestartOn(PurpleHero, restartAfter);
        FollowToEnd(lines: 5, byMouse);
        // The treasure lesson ends although the awakening slot still stands at 0, which leaves
        // that lesson open for a later hero.
        Assert.Equal((true, 0), (Lessons.Treasure.IsOver, Lessons.Awakening.Value));
        Assert.Equal(CardDetailPanel.TreasurePage, Assert.IsType<CardDetailPanel>(Front).Page);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Each_opening_of_the_team_choice_teaches_one_entry(bool byMouse)
    {
        LessonSlot[] slots = [Lessons.TeamDeck, Lessons.TeamCommander, Lessons.TeamRunes];
        Unlearn(stages: 8, slots);
        OpenHub();
        foreach (var (index, _) in slots.Index())
        {
            TeamChoosePanel.GetInstance().Open(normal: true, onComplete: null);
            FollowToEnd(lines: 1, byMouse);
            // Compares the finished slots with a prefix of the list, so a lesson that ends too
            // early fails as well as one that does not come. On the second pass index is 1, and
            // exactly TeamDeck and TeamCommander must be over.
            Assert.Equal(slots[..(index + 1)], slots.Where(slot => slot.IsOver));
            // The panel has to be left before the next pass, which needs a new opening to bring
            // the next entry.
            BackTo(MainMenu.Current);
        }
    }

    [Theory, InlineData(.5f, false), InlineData(1.6f, true)]
    public void A_click_on_the_button_over_which_the_last_has_closed_the_line_counts_once_he_can_have_looked(float after, bool begins)
    {
        Unlearn(stages: 1, Lessons.TeamDeck);
        OpenHub();
        bool hasBegun = false;
        TeamChoosePanel.GetInstance().Open(normal: true, onComplete: () => hasBegun = true);
        NextPage();
        Host.Click(TeamChoosePanel.Current!.confirmBtn.RootCenter);
        // This is the time between the click that closes the line and the second click on the same
        // spot. After .5 the second click must not count, after 1.6 it must reach the button and
        // run onComplete.
        Host.Run(after);
        Host.Click(TeamChoosePanel.Current.confirmBtn.RootCenter);
        // Leaves time for onComplete to run, so that a false hasBegun means the click was ignored
        // and not merely that the check came early.
        Host.Run(2);
        Assert.Equal((true, begins), (Lessons.TeamDeck.IsOver, hasBegun));
    }

    [Fact]
    public void The_countdown_to_a_match_stands_under_the_commander_lesson()
    {
        Unlearn(stages: 4, Lessons.Commander);
        OpenHub();
        int ticks = 0;
        NormalCountdownPanel.GetInstance().Open(9, NormalCountdownPanel.OverCommanders, _ => ticks++);
        ChessPlayerMenuPanel.GetInstance().ShowPanel();
        NextPage();
        // The countdown was opened first and is already there, but must not tick while the page of
        // the lesson is up.
        Assert.Equal(0, ticks);

        FollowToEnd(lines: 1);
        Host.Step();
        Assert.Equal(1, Lessons.Commander.Value);
        Assert.NotEqual(0, ticks);
    }

    /// <summary>To players of older releases the first task of the master's road brought no pieces.</summary>
    [Theory]
    [InlineData(0, 0, "正好够一回")]
    [InlineData(1, 3, "正好够一回")]
    [InlineData(1, 0, "获取碎片")]
    public void The_commander_lesson_promises_only_what_there_is(int taken, int pieces, string words)
    {
        Unlearn(stages: 4, Lessons.Commander);
        OpenHub();
        // Both values are saved before the panel is shown, since its lesson chooses its words from
        // them. Only a taken task with no pieces (1, 0) gets the line about obtaining pieces; (0,
        // 0) and (1, 3) get the promise that there is just enough.
        Save.SetMasterTaskGetState(1, taken);
        Save.chessplayersave[0].piececount = pieces;
        ChessPlayerMenuPanel.GetInstance().ShowPanel();
        Assert.Contains(words, Assert.Single(FollowLesson()));
    }

    [Fact]
    public void The_quick_build_lesson_rebuilds_the_deck()
    {
        Unlearn(stages: 8, Lessons.QuickBuild);
        // Heroes the player lacks are added before the panel opens, at most 12 and fewer if fewer
        // are missing, so the rebuild has new cards to choose from.
        Grant.Give([.. Save.GetHeroInfoDontHave().Take(12).Select(hero => new Reward(RewardType.Hero, hero.id, 1))]);
        OpenHub();
        CardGroupPanel.GetInstance().Open(isPlayer: true, 1, CardGroupPanel.FromMenu);
        FollowToEnd(lines: 4, byMouse: true);
        Assert.IsType<QuickGroupPanel>(Front);
        // Compares the ids slot by slot, so the order of the saved deck counts as well as its
        // cards.
        Assert.Equal(DeckRules.Build(DeckRules.ByRating), Save.CardPageIndex(1).Select(slot => slot.ID));
        AssertNow(Lessons.QuickBuild.IsOver);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_advance_lesson_opens_a_hero_unless_it_follows_its_popup(bool followsPopup)
    {
        Unlearn(stages: 8, Lessons.Advance);
        OpenHub();
        if (followsPopup)
        {
            CardMenuPanel.OpenOnHero(AwakeningHero);
            CardUnLockPanel.GetInstance().Open(CardFeature.Advance);
            ClosePopup();
        }
        else
        {
            // Started from the hub, the lesson has to lead to a hero by itself, which costs one
            // line more: 5 instead of the 4 it takes when the hero is already open.
            AdvanceHeroGuide.Start();
        }
        FollowToEnd(lines: followsPopup ? 4 : 5);
        Assert.IsType<CardDetailPanel>(Front);
        AssertNow(Lessons.Advance.IsOver);
    }

    /// <summary>
    /// Checks the panel before pressing Return, so the key cannot quietly confirm something else.
    /// </summary>
    void ClosePopup()
    {
        Assert.IsType<CardUnLockPanel>(Front);
        Keys(Key.Return);
    }

    /// <summary>
    /// Interrupts a lesson after the given number of pages and goes back to the same hero, because
    /// the restart closes the screen that the lesson needs. FollowPages fails if the lesson has
    /// fewer pages than that.
    /// </summary>
    void RestartOn(int hero, int pages)
    {
        FollowPages(pages);
        Restart();
        OpenHub();
        CardMenuPanel.OpenOnHero(hero);
    }
}
