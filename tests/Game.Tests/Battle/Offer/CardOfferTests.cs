/*
 * Checks the offer of hero cards during the preparation: buying, merging, refreshing, locking,
 * automatic summoning and the way the focus moves. The tests press keys and click on the real
 * panels, mostly after OpenMatch or StartAdventure, and then read coins, team and toasts.
 * Offer.Reset lays out known cards where the outcome depends on them. Many of the later tests are
 * about timing: StartAdventure runs their atOffer action when the offer has come after a dialogue,
 * and the seconds passed in it decide whether a press was meant for the offer.
 */
using System.Numerics;

namespace Lampshore.Tests.Battle;

public sealed class CardOfferTests : PreparationTest
{
    [Fact]
    public void Three_presses_buy_three_copies_and_merge_them()
    {
        OpenMatch();
        Offer.Reset([Guard, Guard, Guard, Fox, Gunner]);
        Keys(Key.Return, Key.Return);
        // With two copies bought, the third card announces the merge and shows the 2 already
        // there.
        Assert.Equal(("merge", "2"), (Offer.uilist[2].GetController("c2").Page, Offer.uilist[2].gcom.Text("count").Text));
        Pass(1.5f);
        Picture("offer-merge");

        Keys(Key.Return);
        // The pattern is there to give the single hero a name within the expression; it matches
        // whatever Assert.Single returns, so default is not reached.
        Assert.Equal((Guard, 2), Assert.Single(Mine.myherolist) is var hero ? (hero.heroinfo.id, hero.star) : default);
        Assert.Equal(9, Mine.coin);
        // A bought card leaves 0 in its slot and the others keep their places. The focus moves on
        // to the first slot that still has a card.
        Assert.Equal([0, 0, 0, Fox, Gunner], Offer.cardlist);
        Assert.Same(Offer.uilist[3].gcom, Focused);

        // Left goes back to a slot that is sold out; OK there brings a hint and costs nothing.
        Keys(Key.Left, Key.Return);
        Assert.Contains("请刷新后继续购买", Toasts);
        // Slot 6 lies beyond the five cards laid out, so a click on it must not buy either.
        Click(Offer.uilist[6].gcom);
        Assert.Equal(9, Mine.coin);
    }

    [Fact]
    public void Nothing_is_bought_or_refreshed_without_the_coins()
    {
        OpenMatch(coins: 1);
        Offer.Reset([221, Guard]);
        Click(Offer.uilist[0].gcom);
        Click(Offer.callbtn);
        // One coin pays neither for card 221 nor for a refresh, which costs two. The two refusals
        // leave a single toast.
        Assert.Equal(["能量不足"], Toasts);
        Assert.Equal([221, Guard], Offer.cardlist);

        Click(Offer.uilist[1].gcom);
        Assert.Equal(0, Mine.coin);
        // After the last coin no card can be bought, so the focus goes to the way out.
        Assert.Same(Offer.closebtn, Focused);
    }

    [Fact]
    public void The_focus_leads_on_when_the_coins_left_buy_nothing()
    {
        OpenMatch(coins: 2);
        Offer.Reset([221, Guard]);
        Keys(Key.Right, Key.Return);
        Assert.Equal(1, Mine.coin);
        Assert.Same(Offer.closebtn, Focused);
        // The focus has just jumped to the close button. One press too many, meant for the card,
        // must not close the panel.
        PressOnceTooOften();
        Assert.True(BattleChooseCardPanel.IsOpen);
    }

    [Fact]
    public void A_guest_who_is_not_owned_yet_fights_on_the_first_level()
    {
        OpenMatch();
        Offer.Reset([Save.cardsaves.First(card => !card.IsHaveHero()).ID]);
        Keys(Key.Return);
        Assert.Equal(1, Assert.Single(Mine.myherolist).lv);
    }

    [Fact]
    public void A_full_bench_only_takes_a_card_that_merges()
    {
        OpenMatch();
        FillTeam(bench: 5);
        int twin = Mine.myherolist[0].heroinfo.id;
        // Puts a second copy on the bench without merging it. This fills the sixth and last place,
        // and the next copy bought is the third one.
        Mine.AddCard(new HandCard(Mine.myherolist[0]), checkupstar: false);
        Offer.Reset([Mine.myherolist[1].heroinfo.id, twin]);

        Keys(Key.Return);
        Pass(3);
        // The first card has no pair to merge with, so it is refused and the 12 coins stay.
        Assert.Equal(12, Mine.coin);
        Assert.Contains("备战区已满", Toasts);
        Picture("offer-full");

        Keys(Key.Right, Key.Return);
        Pass(1);
        Assert.DoesNotContain("备战区已满", Toasts);
        Assert.Equal(2, Mine.myherolist[0].star);
        // The merge takes the copy off the bench and leaves five there, which is why the purchase
        // was possible at all.
        Assert.Equal(5, Mine.GetReadyHeroCount());
    }

    [Fact]
    public void OK_alone_goes_on_drawing_anew_and_never_buys_what_has_only_just_come()
    {
        OpenMatch(coins: 5);
        Choose(Offer.callbtn);
        Host.Press(Key.Return); // a double press pays once
        Assert.Equal((1, 3), (Match.cardRefreshCount, Mine.coin));
        Assert.Same(Offer.callbtn, Focused);

        // The presses are far enough apart to count singly. The first takes the coins from 3 to 1;
        // the other two find too few and must not fall on a new card instead.
        for (int press = 0; press < 3; press++)
        {
            Host.Run(.6f);
            Host.Press(Key.Return);
        }
        Assert.Equal((2, 1, 0), (Match.cardRefreshCount, Mine.coin, Mine.GetTeamAndReadyHeroes().Count));
        Assert.Contains("能量不足", Toasts);
        Keys(Key.Down);
        Assert.Same(Offer.uilist[0].gcom, Focused);
    }

    [Fact]
    public void A_lock_forbids_refreshing_and_keeps_the_offer_for_one_round()
    {
        OpenMatch();
        Choose(Offer.callbtn);
        Assert.Equal((10, 1), (Mine.coin, Match.cardRefreshCount));
        // Buys a card before locking, so that the offer to be kept has a sold slot in it.
        Keys(Key.Down, Key.Return);
        Choose(Offer.lockbtn);
        // A copy, since the offer's own list is what may change by the next round.
        List<int> locked = [.. Offer.cardlist];
        Choose(Offer.callbtn);
        Assert.Contains("已锁定", Toasts);
        Picture("offer-locked");

        // Ends the preparation at once; the round is then fought and the next offer awaited.
        Match.timeCounting = 0;
        Until(() => BattleScreen.Current.IsCoinIncomeShown);
        Pass(.6f);
        Picture("income");
        AwaitOffer();
        Assert.Equal(2, Match.round);
        Assert.Equal(locked, Offer.cardlist);
        // The lock has been used up by carrying the offer over once.
        Assert.False(Offer.cardlock);
        // The slots after the locked cards tell what opens them: the first a refresh, the second
        // the third round.
        Assert.Equal(["刷新后解锁", "第3回合解锁"], Offer.uilist.Skip(locked.Count).Take(2).Select(card => card.gcom.Text("opens").Text));
        Choose(Offer.uilist[locked.Count + 1].gcom);
        Assert.Contains("第3回合解锁", Toasts);
    }

    [Fact]
    public void Left_leads_to_board_and_bench_and_right_leads_back()
    {
        OpenMatch();
        Keys(Key.Left);
        // With nobody on the board or bench, Left has nowhere to go and the focus stays.
        Assert.Same(Offer.uilist[0].gcom, Focused);

        FillTeam(bench: 2);
        Keys(Key.Left);
        Assert.NotNull(Team.currentbtn!.Hero);
        Picture("offer-board");
        while (Team != null) Keys(Key.Right);
        Assert.Same(Offer.uilist[0].gcom, Focused);

        // From the upper row Left leads to the board, from the lower row to the bench, and Right
        // returns to the row from which he came.
        Keys(Key.Down, Key.Left);
        Assert.Same(Panel.readyherolist[1].gcom, Focused);
        Keys(Key.Right);
        Assert.Same(Offer.uilist[4].gcom, Focused);

        Keys(Key.Left, Key.Escape);
        Settle();
        Assert.False(BattleChooseCardPanel.IsOpen);
        Assert.Same(Panel.readybtn, Focused);
    }

    [Fact]
    public void The_button_in_the_corner_shows_that_it_leads_back_from_the_offer_before_it_pauses()
    {
        OpenMatch();
        Assert.Equal("back", Panel.GetController("corner").Page);
        Click(Panel.closebtn);
        Settle();
        Assert.Equal((false, "pause"), (BattleChooseCardPanel.IsOpen, Panel.GetController("corner").Page));
        Click(Panel.closebtn);
        Assert.NotNull(PausePanel.Current);
    }

    [Fact]
    public void Nothing_is_bought_while_another_field_is_shown()
    {
        OpenMatch();
        Match.fieldlist[1].ChangeTo(false);
        // Calls the handlers directly instead of clicking, so that they themselves have to refuse
        // while another field is shown.
        Offer.ClickListItem(Offer.uilist[0]);
        Offer.CallBtn();
        Offer.Show(true);
        Assert.False(BattleChooseCardPanel.IsOpen);
        Assert.Equal(12, Mine.coin);
    }

    [Fact]
    public void The_adventure_keeps_unbought_cards_but_not_those_of_a_complete_hero()
    {
        StartAdventure(stage: 8, fight: 1, prepare: () =>
        {
            // Only Fox, 502 and 221 can stay in their slots 0, 4 and 6. The empty slots are
            // filled, and Guard is replaced because the team already has him with three stars.
            Run.cardlist = [Fox, 0, Guard, -1, 502, 0, 221, 0];
            Run.teamlist = [new() { id = Guard, star = 3, lv = 1 }];
            Run.teamlist[0].setpos(3, 3);
        });
        Picture("offer-adventure");
        Assert.Equal((Fox, 502, 221), (Offer.cardlist[0], Offer.cardlist[4], Offer.cardlist[6]));
        Assert.DoesNotContain(Guard, Offer.cardlist);
        Assert.DoesNotContain(0, Offer.cardlist);

        Keys(Key.Return);
        // A purchase empties the slot in the running battle at once, while the saved list still
        // holds the card.
        Assert.Equal(0, BattleScreen.Current.OfferedCards[0]);
        Assert.Equal(Fox, Run.cardlist[0]); // the save has the purchase only with its price, at the round's end
    }

    [Theory]
    [InlineData(8, 0, "50% 50% 0%")]
    [InlineData(8, 2, "38% 37% 25%")]
    [InlineData(25, 0, "43% 43% 14%")]
    public void On_the_road_the_chances_are_those_of_the_places_that_are_open(int stage, int fight, string chances)
    {
        StartAdventure(stage, fight);
        // Splitting at the brackets leaves the text between the first pair of tags at index 2: a
        // text like [b]50%[/b] falls into an empty part, b, 50%, /b and an empty part.
        Assert.Equal(chances, string.Join(' ', Enumerable.Range(1, 3).Select(cost => Offer.gcom.Text($"cost{cost}").Text.Split('[', ']')[2])));
    }

    [Fact]
    public void Free_refreshes_come_first()
    {
        StartAdventure(stage: 8);
        Mine.player.refreshCardFreeCount = 1;
        Click(Offer.callbtn);
        // The free refresh leaves the 12 coins alone; the second click costs the usual two.
        Assert.Equal(12, Mine.coin);
        Click(Offer.callbtn);
        Assert.Equal(10, Mine.coin);
    }

    [Fact]
    public void Magic_cards_of_the_road_bring_energy_refreshes_and_room()
    {
        const int PiggyBank = 10441, Menu = 10342, Chair = 10443;
        // The cards have to be in the run's equipment before the fight starts, since their coins
        // are part of the first balance.
        StartAdventure(stage: 12, prepare: () =>
            Run.equipList = [.. new[] { PiggyBank, Menu, Chair }.Select(id => new EquipInfoVo { id = id, lv = 1 })]);
        Assert.Equal(12 + 2, Mine.coin);
        // Two refreshes are free and the coins stay at 14; the third brings them down to 12.
        for (int free = 0; free < 2; free++) Click(Offer.callbtn);
        Assert.Equal(14, Mine.coin);
        Click(Offer.callbtn);
        Assert.Equal(12, Mine.coin);

        // The board holds one hero more than the round allows by itself. One hero beyond that is
        // handed out and has to land on the bench.
        int room = Match.rounddetail.heroUpCount + 1;
        GiveHeroes(room + 1);
        Assert.Equal((room, 1), (Mine.myherolist.Count, Mine.readyherolist.Count(hero => hero != null)));
    }

    [Fact]
    public void A_magic_card_of_ranked_matches_puts_the_best_hero_into_each_offer()
    {
        const int OldFriend = 10510;
        OpenMatch();
        // Set before the card is taken, so that the card is taken under the rules of a ranked
        // match.
        Match.battletype = BattleType.BattleRank;
        Mine.player.TakeMagicCard(OldFriend);
        for (int refresh = 0; refresh < 3; refresh++)
        {
            // Three refreshes cost 6 of the 12 coins, so none of them fails for lack of money.
            Click(Offer.callbtn);
            Assert.Equal(Mine.GetHighestRatingHero()!.id, Offer.cardlist[0]);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    public void Automatic_summoning_spends_the_coins_and_closes(int bench)
    {
        StartAdventure(stage: 12, coins: 30);
        if (bench > 0) FillTeam(bench);
        Choose(Offer.autobtn);
        // Escape declines the question, so choosing the button again has to bring it up once more.
        Keys(Key.Escape);
        Choose(Offer.autobtn);
        Assert.IsType<BattleTipPanel>(Front); // until he has agreed once
        Keys(Key.Return);
        Pass(2);
        Picture("offer-auto");
        // Escape during the automatic summoning stops it but leaves the offer open.
        Host.Press(Key.Escape);
        Assert.False(Match.AutoHandle);
        Assert.True(BattleChooseCardPanel.IsOpen);

        // He has agreed before, so this click starts without a question and runs until the panel
        // closes.
        Click(Offer.autobtn);
        Until(() => !BattleChooseCardPanel.IsOpen);
        Assert.Contains("自动召唤已完成", Toasts);
        // A single coin may be left over, as it does not pay for a refresh.
        Assert.InRange(Mine.coin, 0, 1);
        Assert.Same(Panel, Front);
    }

    [Fact]
    public void The_first_offer_binds_until_a_card_is_bought()
    {
        // The guide's state is set before the adventure starts, because it decides what the first
        // offer holds.
        StartAdventure(stage: 1, coins: 3, prepare: () => Account.guide[0] = 3);
        Assert.Equal([Monk, Monk, Monk], Offer.cardlist[..3]);
        // Escape is refused while nothing has been bought; after the purchase below the same key
        // closes the panel.
        Keys(Key.Escape);
        Assert.Contains("请任意召唤一位英雄", Toasts);
        Picture("offer-first");
        Keys(Key.Return, Key.Escape);
        Assert.False(BattleChooseCardPanel.IsOpen);
    }

    /// <summary>
    /// The pace is the pause before each surplus press. Five at .25 seconds end after 1.25 seconds,
    /// six at .9 after 5.4, and throughout they must count as a continuation of the presses in the
    /// dialogue.
    /// </summary>
    [Theory]
    [InlineData(false, 5, .25f)]
    [InlineData(false, 2, .5f)]
    [InlineData(false, 2, .75f)]
    [InlineData(true, 6, .25f)]
    [InlineData(true, 6, .5f)]
    [InlineData(true, 6, .9f)]
    public void Whoever_hurries_through_the_dialogue_buys_nothing_by_that(bool byMouse, int pressesTooMany, float pace)
    {
        StartAdventure(stage: 12, inDialogue: Press, atOffer: () =>
        {
            for (int press = 0; press < pressesTooMany; press++)
            {
                Pass(pace);
                Press();
            }
        });
        Assert.Empty(Mine.GetTeamAndReadyHeroes());
        // Once the hurrying has ended, one deliberate OK must buy, and exactly one card.
        Keys(Key.Return);
        Assert.Single(Mine.GetTeamAndReadyHeroes());

        void Press()
        {
            if (byMouse) Host.Click(new(1100, 400));
            else Host.Press(Key.Return);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.5f)]
    [InlineData(2)]
    [InlineData(2.5f)]
    [InlineData(3)]
    [InlineData(4.5f)]
    public void The_next_OK_of_a_player_who_reads_the_dialogue_buys_nothing(float pace)
    {
        // No key is pressed between the offer's arrival and this OK, so it may still be meant for
        // the dialogue, even 4.5 seconds later.
        StartAdventure(stage: 12, atOffer: () =>
        {
            Pass(pace);
            Host.Press(Key.Return);
        });
        Assert.Empty(Mine.GetTeamAndReadyHeroes());
    }

    [Fact]
    public void An_OK_that_wakes_the_offer_late_is_seen_to_bring_the_focus_and_soon_after_it_the_next_one_buys()
    {
        StartAdventure(stage: 12, atOffer: () =>
        {
            Pass(2.5f);
            Host.Press(Key.Return);
            // Measured right after the press, when the frame is still wide. Half a second later it
            // must have shrunk by at least 50, which makes it visible where the focus has landed.
            float atFirst = FrameWidth();
            Pass(.5f);
            Assert.InRange(FrameWidth(), 0, atFirst - 50);
            Host.Press(Key.Return);
        });
        // One hero, not two: the first OK only woke the offer.
        Assert.Single(Mine.GetTeamAndReadyHeroes());

        static float FrameWidth() => Ui.mainchoose.btn.Child("pic").Width;
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(false, 2.5f)]
    [InlineData(true, 1.5f)]
    [InlineData(true, 2.5f)]
    public void A_press_that_comes_too_late_for_a_dialogue_that_has_gone_on_by_itself_buys_nothing(bool byMouse, float late)
    {
        var restsAt = new Vector2(1050, 365); // where the first card will lie
        if (byMouse) Host.Click(new(10, 10));
        // Moves the pointer before the offer exists, so that it lies over a card without the
        // player having gone there.
        if (byMouse) Input.Feed.Point(new(PointerAction.Move, restsAt));
        // The empty action presses nothing, so the dialogue goes on by itself.
        StartAdventure(stage: 12, inDialogue: () => { }, atOffer: () =>
        {
            Pass(late);
            Press();
        });
        // The late press is used up by showing the focus; the same press repeated then buys.
        Assert.Equal((0, true), (Mine.GetTeamAndReadyHeroes().Count, Ui.mainchoose.btn.Visible));
        Press();
        Assert.Single(Mine.GetTeamAndReadyHeroes());

        void Press()
        {
            if (byMouse) Host.Click(restsAt);
            else Host.Press(Key.Return);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_offer_that_comes_after_a_dialogue_shows_its_focus_before_an_OK_buys(bool pressesOn)
    {
        // Whether he presses on or just waits, the focus has to become visible while nothing is
        // bought yet; the OK half a second later counts.
        StartAdventure(stage: 12, atOffer: () =>
        {
            if (pressesOn) Host.Press(Key.Return);
            Until(() => Ui.mainchoose.btn.Visible);
            Assert.Empty(Mine.GetTeamAndReadyHeroes());
            Pass(.5f);
            Host.Press(Key.Return);
        });
        Assert.Single(Mine.GetTeamAndReadyHeroes());
    }

    [Fact]
    public void Pointing_at_a_card_of_an_offer_that_has_just_come_shows_the_focus_there()
    {
        StartAdventure(stage: 12, atOffer: () =>
        {
            Until(() => !Offer.control.StopReceivingTouch);
            Pass(1);
            // A movement after the offer has come shows intent, so the focus must appear on the
            // card pointed at without any press.
            Input.Feed.Point(new(PointerAction.Move, Offer.uilist[1].gcom.RootCenter));
            Pass(.2f);
            Assert.Equal((true, Offer.uilist[1].gcom), (Ui.mainchoose.btn.Visible, Focused));
        });
    }

    [Fact]
    public void An_offer_waits_for_the_pause_menu_that_came_just_before_it()
    {
        OpenMatch();
        LiveBattleScreen.ClosePreparation();
        Match.CheckPlayerDeadAddCoin(null);
        // The menu opens immediately after the step that leads to the offer. For three seconds the
        // offer must not cover it, and it comes once Escape has closed the menu.
        PausePanel.GetInstance().Show(true);
        Host.Run(3);
        Assert.IsType<PausePanel>(Front);
        Keys(Key.Escape);
        AwaitOffer();
        Assert.IsType<BattleChooseCardPanel>(Front);
    }

    [Fact]
    public void Who_walks_from_a_new_offers_way_out_to_its_cards_sees_the_focus()
    {
        // Without coins the focus starts on the way out. Down leads from there to the cards, where
        // the focus must be visible.
        StartAdventure(stage: 12, coins: 0, atOffer: () =>
        {
            Until(() => !Offer.control.StopReceivingTouch);
            Pass(.2f);
            Host.Press(Key.Down);
            Pass(.4f);
            Assert.True(Ui.mainchoose.btn.Visible);
        });
    }

    /// <summary>He was still moving the mouse when the offer came, and has rested on the card since.</summary>
    [Fact]
    public void A_click_on_a_card_to_which_the_player_has_gone_buys_it()
    {
        StartAdventure(stage: 12, atOffer: () =>
        {
            // One movement per frame from a corner to the card; at step 13 the fraction is 1 and
            // the pointer lies exactly on its centre.
            for (int step = 1; step <= 13; step++)
            {
                Input.Feed.Point(new(PointerAction.Move, Vector2.Lerp(new(100, 1000), Offer.uilist[1].gcom.RootCenter, step / 13f)));
                Host.Step();
            }
            Pass(1);
            Host.Click(Offer.uilist[1].gcom.RootCenter);
        });
        Assert.Single(Mine.GetTeamAndReadyHeroes());
    }

    [Fact]
    public void A_player_who_has_walked_to_a_card_buys_it_without_waiting_on()
    {
        // Only 1.2 seconds pass before OK, less than in cases where an OK buys nothing. The
        // difference is the step to the right, which shows that he has seen the offer.
        StartAdventure(stage: 12, atOffer: () =>
        {
            Pass(.8f);
            Host.Press(Key.Right);
            Pass(.4f);
            Host.Press(Key.Return);
        });
        Assert.Single(Mine.GetTeamAndReadyHeroes());
    }

    [Fact]
    public void Back_on_the_board_leads_to_an_offer_that_binds()
    {
        StartAdventure(stage: 4, fight: 1);
        // Puts heroes on the board but none on the bench, so that Left has somewhere to lead.
        FillTeam(bench: 0);
        Keys(Key.Left);
        Assert.IsType<TeamPanel>(Front);
        // The first Escape brings a notice instead of leaving the preparation; the second closes
        // it and returns to the offer that still binds.
        Keys(Key.Escape);
        Assert.IsType<NoticePanel>(Front);
        Keys(Key.Escape);
        Assert.Same(Offer, Front);
    }

    [Fact]
    public void A_binding_offer_lets_go_of_a_player_without_coins()
    {
        StartAdventure(stage: 4, fight: 1, coins: 0);
        // Makes sure that this offer does bind; otherwise the successful Escape would prove
        // nothing.
        Assert.True(Offer.isguide);
        Keys(Key.Escape);
        Assert.False(BattleChooseCardPanel.IsOpen);
    }

    [Fact]
    public void A_binding_offer_lets_go_of_a_player_whose_bench_is_full()
    {
        StartAdventure(stage: 4, fight: 1);
        // Six fill the bench, so the purchase the offer insists on is impossible and Escape has to
        // work without it.
        FillTeam(bench: 6);
        Keys(Key.Return);
        Assert.Contains("备战区已满", Toasts);
        Keys(Key.Escape);
        Assert.False(BattleChooseCardPanel.IsOpen);
    }
}
