/*
 * Brings a battle's preparation into the states in which a lesson comes up, stays away or is
 * broken off, and checks the progress that is kept. Single lessons such as Selling and Deployment
 * are set back with Set(0), while Lessons.Chain moves from one ChainState to another. Values that
 * must hold as the battle opens are set in StartAdventure's prepare callback; tests that set the
 * chain later start the lesson themselves or open an offer. FillTeam fills the board and as many
 * bench places as asked, which decides where the next purchase goes.
 */
using Lampshore.Tests.Battle;

namespace Lampshore.Tests.Tutorial;

/// <summary>What the new player's road does not come by.</summary>
public sealed class BattleLessonTests : PreparationTest
{
    [Fact]
    public void A_full_bench_brings_the_lesson_on_selling_which_sells_nobody()
    {
        StartAdventure(stage: 7, prepare: () => Lessons.Selling.Set(0));
        FillTeam(bench: Mine.readyherolist.Count);
        // Room depends on the hero, so even with board and bench full the test has to look for a
        // card that does not fit.
        Choose(Offer.uilist.First(card => card.IsAvailable && !Mine.HasRoomFor(card.info!.id)).gcom);
        Assert.Equal("备战区已满", FrontName);
        Keys(Key.Return);
        Assert.Equal(2, FollowLesson().Count);

        // The bench must be as full as before: the lesson shows how selling is done without
        // carrying it out.
        Assert.Equal((true, Mine.readyherolist.Count), (Lessons.Selling.IsOver, Mine.GetReadyHeroCount()));
        Assert.IsType<BattlePanel>(Front);
    }

    [Fact]
    public void Before_heroes_can_be_sold_a_full_bench_brings_neither_the_lesson_nor_the_hint()
    {
        StartAdventure(stage: 3, prepare: () =>
        {
            // The selling lesson is still to come, as in the test above, but the stage is 3 and
            // not 7. The full bench must then be reported by a toast alone, with the offer still
            // in front.
            Lessons.Selling.Set(0);
            Lessons.Chain.Set(ChainState.Formations);
        });
        FillTeam(bench: Mine.readyherolist.Count);
        Choose(Offer.uilist.First(card => card.IsAvailable && !Mine.HasRoomFor(card.info!.id)).gcom);
        Assert.Contains("备战区已满", Toasts);
        Assert.Equal((false, false), (Lessons.Selling.IsOver, Offer.GetController("c2").IsOn));
        Assert.Same(Offer, Front);
    }

    [Fact]
    public void While_the_bench_is_out_of_reach_its_heroes_come_up_as_soon_as_there_is_room()
    {
        StartAdventure(stage: 3, fight: 2, prepare: () =>
        {
            Lessons.Chain.Set(ChainState.Formations);
            Run.handlist = [new() { id = Fox, lv = 1, star = 1 }, new() { id = Monk, lv = 1, star = 2 }];
        });
        Assert.Equal((2, 0), (Mine.myherolist.Count, Mine.GetReadyHeroCount()));
        Picture("came-up-from-the-bench");

        // Heroes who come up by themselves must be counted in the team's rating just like those
        // placed by hand.
        Assert.Equal(Mine.myherolist.Sum(hero => hero.rating), Mine.selfCurrentRating);

        // Puts a third hero on the bench while the offer is open; closing the offer must bring him
        // up as well.
        Mine.AddCard(new HandCard(Gunner, 1, 1, 0, 0), index: 0);
        Keys(Key.Escape);
        Assert.Equal((3, 0), (Mine.myherolist.Count, Mine.GetReadyHeroCount()));
        Assert.Equal(Mine.myherolist.Sum(hero => hero.rating), Mine.selfCurrentRating);
    }

    [Fact]
    public void Once_the_bench_is_in_reach_its_heroes_take_the_places_that_purchases_have_left()
    {
        StartAdventure(stage: 4, fight: 2, prepare: () => Run.handlist = [new() { id = Fox, lv = 1, star = 1 }]);
        // Unlike in the test above, the fox waits on the bench while the offer is open and takes a
        // place on the board only when it closes.
        Mine.formationInfoVo = new(0, Formation.NoPriority);
        Assert.Equal((0, 1), (Mine.myherolist.Count, Mine.GetReadyHeroCount()));
        Keys(Key.Escape);
        Assert.Equal((1, 0), (Mine.myherolist.Count, Mine.GetReadyHeroCount()));
    }

    [Fact]
    public void Nobody_is_recommended_who_would_only_sit_on_a_bench_that_is_out_of_reach()
    {
        StartAdventure(stage: 2, fight: 2, prepare: () => Lessons.Chain.Set(ChainState.Refreshing));
        Assert.Contains(Offer.uilist, IsRecommended);
        // Fills the board to its limit; RefreshPurse then makes the offer judge its cards anew.
        GiveHeroes(Match.GetHeroCountMax(Mine));
        Offer.RefreshPurse();
        // Only cards whose c2 page is "none" must lose their recommendation; the others may keep
        // it with a full board.
        Assert.DoesNotContain(Offer.uilist, card => IsRecommended(card) && card.GetController("c2").Page == "none");

        static bool IsRecommended(ChooseCardUI card) => card.IsAvailable && card.GetController("recommendation").IsOn;
    }

    [Fact]
    public void The_refresh_lesson_pays_for_its_new_offer()
    {
        StartAdventure(stage: 3);
        Lessons.Chain.Set(ChainState.SecondMerge);
        Offer.Open(6);
        Assert.Equal(3, FollowLesson().Count);
        // The new offer has been paid for, which leaves 10 coins, and its first three cards are
        // one and the same hero.
        Assert.Equal((ChainState.Deploying, 10, 1), (Lessons.Chain.Value, Mine.coin, Offer.cardlist[..3].Distinct().Count()));
    }

    [Theory, InlineData(12, VocationType.WARRIOR), InlineData(13, VocationType.ASSASSIN)]
    public void A_lesson_that_names_a_vocation_offers_it_whatever_is_in_the_deck(int offer, VocationType named)
    {
        var player = GameManager.SelfPlayer();
        // With nobody of that vocation left in the deck, the scripted offer has to find its hero
        // elsewhere.
        player.cardlist.RemoveAll(card => card.heroinfo.vocation == named);
        Assert.Equal(named, Data.GetHeroInfo(ScriptedOffer.Of(offer, player)!.Heroes[0])!.vocation);
    }

    [Fact]
    public void The_offer_that_a_lesson_has_refreshed_holds_no_three_alike()
    {
        var offer = ScriptedOffer.Of(16, GameManager.SelfPlayer())!.Heroes;
        // A pair is allowed, a third of the same hero is not.
        Assert.True(offer.CountBy(hero => hero).All(same => same.Value < 3));
    }

    [Fact]
    public void An_early_return_to_the_third_stage_shows_deck_and_rules()
    {
        StartAdventure(stage: 3, prepare: () => Lessons.Chain.Set(ChainState.Arranging));
        Keys(Key.Escape);
        Assert.Equal(2, FollowLesson().Count);
        Assert.Equal(ChainState.Ranked, Lessons.Chain.Value);
    }

    [Theory, InlineData(false, 3), InlineData(true, 0)]
    public void Deploying_and_moving_work_by_the_arrows_or_the_mouse_and_never_set_the_chain_back(bool byMouse, int column)
    {
        StartAdventure(stage: 4, fight: 1, prepare: () => Lessons.Deployment.Set(0));
        FillTeam(bench: 0);
        // The case for column 0 needs a hero with an attrange above 1, the one for column 3 a hero
        // without. No hero of the same kind may be on the board, so that Single finds just the
        // newcomer below.
        var card = Offer.uilist.First(card => card.IsAvailable && Mine.myherolist.TrueForAll(hero => hero.heroinfo != card.info)
            && card.info!.attrange > 1 == (column == 0));
        int newcomer = card.info!.id;
        Choose(card.gcom);
        while (NextPage() is { } page)
        {
            // Keys need a different press at each step: Return on a page, but an arrow while the
            // direction panel is open, Left during Guide04Extra and Up otherwise. The mouse gets
            // by with the page's continue button.
            if (byMouse) Host.Click(page.gcom.Child("ContinueBtn").RootCenter);
            else Host.Press(DirChoosePanel.Current == null ? Key.Return : Guide04Extra.IsRunning ? Key.Left : Key.Up);
        }

        var cell = Mine.myherolist.Single(hero => hero.heroinfo.id == newcomer).currentgrid;
        Assert.Equal((2, column), (cell.yindex, cell.xindex));
        // The chain was already over and must stay so, although the deployment lesson was played
        // after it.
        Assert.Equal((true, GameManager.GuideChainOver), (Lessons.Deployment.IsOver, Lessons.Chain.Value));
        Assert.Same(Offer.closebtn, Focused);
    }

    [Theory]
    [InlineData(2, 0, ChainState.ThreeOfAKind, 1, 1.1f, true)]
    [InlineData(2, 1, ChainState.Rows, 1, 1.1f, true)]
    [InlineData(3, 0, ChainState.Arranging, 2, 1.1f, true)]
    [InlineData(2, 0, ChainState.ThreeOfAKind, 1, .6f, false)]
    public void After_a_lessons_last_line_OK_begins_the_fight_but_not_one_too_many(
        int stage, int fight, int state, int lines, float secondsAfter, bool begins)
    {
        StartAdventure(stage, fight, prepare: () => Lessons.Chain.Set(state), atOffer: () => FollowLesson());
        FillTeam(bench: 0);
        Mine.AddCoin(-Mine.coin, true);
        Keys(Key.Escape);
        for (int line = 0; line < lines; line++)
        {
            Assert.NotNull(NextPage());
            Host.Press(Key.Return);
        }
        // The same OK begins the fight 1.1 seconds after the last line, but at 0.6 seconds it is
        // taken for one press too many and has no effect.
        Host.Run(secondsAfter);
        Host.Press(Key.Return);
        Host.Run(.1f);
        Assert.Equal(begins, Mine.progress != RoundProgress.PREPARE);
    }

    [Fact]
    public void After_the_lesson_on_moving_the_bar_leads_to_the_team()
    {
        StartUntaught(4, ChainState.Deploying);
        Keys(Key.Return);
        FollowLesson();
        Assert.Equal(ChainState.Arranging, Lessons.Chain.Value);
        Keys(Key.Return);
        MoveTo(Panel.teambtn);
        Picture("bar-after-moving");
        Keys(Key.Return);
        Assert.IsType<TeamPanel>(Front);
    }

    [Fact]
    public void The_lesson_on_moving_never_points_at_the_cell_on_which_the_hero_stands()
    {
        StartUntaught(5, ChainState.Arranging);
        var corner = Mine.GetGrid(2, 0);
        // Puts the hero on the corner before the lesson starts. A lesson that pointed there would
        // leave him standing; the corner being empty at the end shows that it sent him elsewhere.
        Mine.MoveHero(Mine.myherolist[0], corner);
        // A card that would raise a hero's star would not go to the bench, and it is a hero on the
        // bench who brings on the lesson.
        Choose(Offer.uilist.First(card => card.IsAvailable && !Mine.CanUpStar(card.info!.id)).gcom);
        FollowLesson();
        AssertNow(Lessons.Deployment.IsOver);
        Assert.True(corner.IsEmpty());
    }

    [Theory]
    [InlineData(4, GameManager.GuideChainOver, true)]
    [InlineData(5, ChainState.Arranging, true)]
    [InlineData(5, GameManager.GuideChainOver, false)]
    public void A_beginner_who_has_missed_the_lesson_on_deploying_gets_it_in_the_next_stage(int stage, int state, bool comes)
    {
        StartUntaught(stage, state);
        Choose(Offer.uilist.First(card => card.IsAvailable && !Mine.CanUpStar(card.info!.id)).gcom);
        // In each case the hero bought lands on the bench. In stage 4 that brings the lesson even
        // with the chain over; in stage 5 it does so only while the chain still stands at
        // Arranging.
        Assert.Equal((1, comes), (Mine.GetReadyHeroCount(), Guide01Trigger3.IsRunning));
    }

    [Theory, InlineData(0, true), InlineData(1, false)]
    public void A_click_on_the_card_that_the_next_step_asks_for_ends_the_line_and_buys_it(int clicked, bool buys)
    {
        StartAdventure(stage: 3);
        Lessons.Chain.Set(ChainState.Refreshing);
        Guide03Extra.Start();
        NextPage();
        Host.Press(Key.Return);
        NextPage();
        // Card 0 is the one that the next step asks for, so the click both ends the line and buys
        // it. A click on card 1 must buy neither.
        Host.Click(Offer.uilist[clicked].gcom.RootCenter);
        NextPage();
        Assert.Equal((!buys, true), (Offer.uilist[0].IsAvailable, Offer.uilist[1].IsAvailable));
    }

    [Fact]
    public void Leaving_the_battle_by_the_pause_menu_drops_a_hidden_lesson_unwritten()
    {
        StartAdventure(stage: 3);
        Lessons.Chain.Set(ChainState.Refreshing);
        Guide03Extra.Start();
        FollowLesson();
        // The lesson has no page left to follow but still runs hidden, waiting for the player.
        // Leaving the battle must end it with the chain still at Refreshing, as nothing was
        // completed.
        AssertNow(Guide03Extra.IsRunning);
        BackTo(BattlePanel.Current);
        Keys(Key.Escape);
        Choose(PausePanel.Current.gcom.Child("pauseScaler.exitBtn"));
        Assert.Equal((false, ChainState.Refreshing), (Guide03Extra.IsRunning, Lessons.Chain.Value));
    }

    [Theory]
    [InlineData(ChainState.SecondFight, 1, ChainState.Summoning)]
    [InlineData(ChainState.MasterTasks, 4, ChainState.MasterTasks)]
    [InlineData(ChainState.ThreeOfAKind, 2, ChainState.Refreshing)]
    [InlineData(ChainState.Rows, 5, ChainState.Arranging)]
    [InlineData(ChainState.Deploying, 9, ChainState.Ranked)]
    [InlineData(ChainState.Done, 6, ChainState.Done)]
    public void The_chain_catches_up_with_the_cleared_stages(int state, int stages, int expected)
    {
        Restart(newGame: true);
        Lessons.Chain.Set(state);
        Staging.ClearStages(stages);
        // Moves the chain on where the cleared stages call for it, as from SecondFight to
        // Summoning after one stage, and leaves it where they do not: MasterTasks stays with four
        // stages cleared, Done with six.
        GameManager.CatchUpChain();
        Assert.Equal(expected, Lessons.Chain.Value);
    }

    /// <summary>With a full board, an empty bench, and the lesson on deploying still to come.</summary>
    void StartUntaught(int stage, int state)
    {
        // Both values are set in prepare, so they hold before the battle opens. The team is filled
        // afterwards with the bench left empty, so the next hero bought who does not merge has to
        // go there.
        StartAdventure(stage, fight: 1, prepare: () =>
        {
            Lessons.Deployment.Set(0);
            Lessons.Chain.Set(state);
        });
        FillTeam(bench: 0);
    }
}
