/*
 * Checks by simulated clicks, keys and pointer moves whether a press that comes too early spends
 * anything. Each test stages a player, opens a screen, lets Host.Run pass a set number of seconds,
 * presses, and compares what he owns with a snapshot taken beforehand. Grants and free draws have
 * to come before that snapshot, since they change the holdings themselves. Several tests end with
 * a press that does pay, because an unchanged purse alone could also mean that the button was
 * missed.
 */
using System.Numerics;

namespace Lampshore.Tests.Shop;

/// <summary>
/// The delays are the subject of these tests. Moving one by a few tenths can put a press on the
/// other side of a limit, so that the test still runs but proves something else.
/// </summary>
public sealed class HurryTests : GameTest
{
    /// <summary>After one and a half seconds even a player who hammers is heard.</summary>
    const int Presses = 5;

    /// <summary>
    /// The theory passes only the key, and the action is looked up after the player has been
    /// staged. The lambdas read Data and Save when they are called, so building this table touches
    /// no game state. The entry for levels needs the hero's card to have been granted first.
    /// </summary>
    static readonly Dictionary<string, Action> sellers = new()
    {
        ["commanders"] = () => ChessPlayerDrawPanel.GetInstance().Open(defaultIndex: 0),
        ["runes"] = () =>
        {
            // Used up before the panel opens, so that the presses under test meet a draw with a
            // price.
            RuneMachine.DrawForCoins(1); // the free one
            RuneDrawPanel.GetInstance().Show(true);
        },
        ["vouchers"] = () => CallHeroPanel.GetInstance().Open(CallHeroSelType.NORMALCOIN),
        ["sweeps"] = () => ChallengeCleanDetailPanel.GetInstance().Open(Data.challengelevellist[0], ischallengeopen: false),
        ["potions"] = () => PowerShopPanel.GetInstance().Show(true),
        ["levels"] = () => CardLevelUpPanel.GetInstance().Open(Save.KnownCard(SummonGuide.heroid)),
    };

    /// <summary>
    /// Spread from the keys, so a seller added above is tested without a further line.
    /// </summary>
    public static TheoryData<string> Sellers => [.. sellers.Keys];

    /// <summary>
    /// Read anew at each access, while a copy kept in a local stays as it was and compares by
    /// value. It covers three currencies; where vouchers, stamina or cards are at stake the tests
    /// compare Holdings.Now() instead.
    /// </summary>
    static (int Coin, int Crystal, int Diamond) Purse => (Account.coin, Account.crystal, Account.diamond);

    /// <summary>Five times a second: faster than anybody reads what a screen sells.</summary>
    [Fact]
    public void Hammering_ok_from_the_hub_on_buys_nothing()
    {
        Staging.Veteran(30, stars: 3);
        // Plenty of each currency, because a purchase that fails for want of money would leave the
        // purse alone too.
        Grant.Give([new(RewardType.Coin, 0, 200_000), new(RewardType.Crystal, 0, 5000), new(RewardType.Diamond, 0, 5000)]);
        // Gives the chest slot that is hammered below something to open.
        Save.GetBox(BoxType.GoldBox);
        OpenHub();
        var before = Purse;
        var hub = MainMenu.Current;
        HubEntry[] entries = [MainMenu.Entries.Summon, MainMenu.Entries.Commanders, MainMenu.Entries.Shop, MainMenu.Entries.Runes];
        // Four hub entries and the first chest slot make five starts with five presses each. The
        // snapshot is not renewed between them, so a loss at one start cannot be hidden by the
        // next.
        foreach (var button in entries.Select(hub.ButtonOf).Append(hub.Chests.gcom.Button("slots.box0")))
        {
            MoveTo(button);
            for (int press = 0; press < Presses; press++) PressOnceTooOften();
            Assert.Equal(before, Purse);
            BackTo(MainMenu.Current);
        }
    }

    /// <summary>
    /// The first click opens the draw panel and the later ones land on its crystal button, where
    /// they must do nothing. The second half opens the panel again and clicks the coin button,
    /// which is away from the first spot, and that pays 50,000 at once.
    /// </summary>
    [Fact]
    public void A_click_too_many_at_one_spot_buys_nothing_but_one_that_was_aimed_does()
    {
        Staging.Veteran(30, stars: 3);
        Grant.Give([new(RewardType.Coin, 0, 100_000), new(RewardType.Crystal, 0, 500)]);
        var before = Purse;
        ChessPlayerMenuPanel.GetInstance().ShowPanel();
        Settle();
        // Kept as a point in root coordinates, so the clicks stay in place whichever panel comes
        // to the front.
        var spot = Front.gcom.Child("GainPiece").RootCenter;
        for (int click = 0; click < Presses; click++) ClickHurriedly(spot);
        var sale = Assert.IsType<ChessPlayerDrawPanel>(Front);
        Assert.Equal(before, Purse);
        // Guards the test itself: without this overlap the extra clicks would have missed the sale
        // and the unchanged purse would prove nothing.
        Assert.True(sale.gcom.Child("drawWithCrystalBtn").RootBounds.Contains(spot.X, spot.Y), "the sale must lie under the pointer");

        BackTo(ChessPlayerMenuPanel.Current!);
        Host.Click(spot);
        // The hurried click's 0.2 seconds have to count from the moment the panel takes touches; a
        // click before that would be lost for another reason.
        Host.RunUntil(() => ChessPlayerDrawPanel.Current?.control.StopReceivingTouch == false);
        ClickHurriedly(ChessPlayerDrawPanel.Current!.gcom.Child("drawWithCoinBtn").RootCenter);
        Assert.Equal(before.Coin - 50_000, Purse.Coin);
    }

    /// <summary>
    /// At both delays the second click on the same spot gets through, but it only brings up the
    /// question, with the focus on No. Of the 500 crystals 250 go once Yes is tapped.
    /// </summary>
    [Theory, InlineData(1.1f), InlineData(2.5f)]
    public void A_slow_click_too_many_where_a_sale_for_crystals_was_opened_only_asks(float after)
    {
        Staging.Veteran(30, stars: 3);
        Grant.Give([new(RewardType.Crystal, 0, 500)]);
        var before = Purse;
        ChessPlayerMenuPanel.GetInstance().ShowPanel();
        Settle();
        var spot = Front.gcom.Child("GainPiece").RootCenter;
        Host.Click(spot);
        Host.Run(after);
        Host.Click(spot);
        // For a question FrontName gives its text, here "whether to spend", and for a screen such
        // as CardUpPanel its name.
        Assert.StartsWith("是否花费", FrontName);
        Assert.Equal((before, "NoBtn"), (Purse, Focused!.Name));
        Tap("notice.YesBtn");
        Settle();
        Assert.Equal(before.Crystal - 250, Purse.Crystal);
    }

    /// <summary>
    /// Buys once, then presses OK every 0.7 seconds until the seller is in front again. The press
    /// that falls on the seller right after its return must change nothing, while one more press
    /// must buy again.
    /// </summary>
    [Theory, MemberData(nameof(Sellers))]
    public void Who_closes_with_two_presses_what_he_has_got_does_not_pay_for_it_again(string seller)
    {
        Staging.Veteran(30, stars: 3);
        Grant.Give(
        [
            new(RewardType.Coin, 0, 500_000), new(RewardType.OneCoinVoucher, 0, 5), new(RewardType.Sticket, 0, 50),
            new(RewardType.Power, 0, 50), new(RewardType.MagicDrug, 0, 5), new(RewardType.Card, SummonGuide.heroid, 20),
        ]);
        Save.UpdateFreeCallDate();
        OpenHub();
        sellers[seller]();
        // On these two screens the purchase under test lies one step to the left of where the
        // focus begins.
        if (seller is "levels" or "vouchers") Keys(Key.Left);
        if (seller == "commanders") Keys(Key.Down, Key.Up); // who has walked to the draw is not asked
        var screen = Front;
        // Some of these sellers take vouchers, tickets or stamina, which Purse would not show.
        var before = Holdings.Now();
        Keys(Key.Return);
        // Waits until something covers the seller; otherwise the loop would take the screen that
        // has not yet left for one that has returned.
        Host.RunUntil(() => UIControlG.Front != screen);
        bool hasReturned = false;
        // The front is read before the press, so hasReturned tells where the press is going to
        // land. While a result is shown the press helps to close it; in the round that finds the
        // seller back, the same press is the one too many, and the loop ends after it.
        while (!hasReturned)
        {
            Host.Run(.7f);
            hasReturned = UIControlG.Front == screen;
            var got = Holdings.Now();
            Host.Press(Key.Return);
            Host.Run(.1f);
            if (hasReturned) Assert.Equal(got, Holdings.Now());
        }
        // Shows that the first OK did buy, without which there would have been nothing to close.
        Assert.NotEqual(before, Holdings.Now());
        before = Holdings.Now();
        Keys(Key.Return);
        Host.Run(.1f);
        Assert.NotEqual(before, Holdings.Now()); // which shows that the press too many was on the button
    }

    /// <summary>A touchpad that is tapped presses and lets go within one frame.</summary>
    [Fact]
    public void Who_taps_twice_to_close_the_level_that_he_has_bought_buys_no_other()
    {
        Staging.Veteran(30, stars: 3);
        Grant.Give([new(RewardType.Coin, 0, 500_000), new(RewardType.Card, SummonGuide.heroid, 200)]);
        OpenHub();
        var hero = Save.KnownCard(SummonGuide.heroid);
        CardLevelUpPanel.GetInstance().Open(hero);
        Settle();
        // Copied as a number, because hero is the live entry of the save and its Level rises with
        // the purchase.
        int level = hero.Level;
        var spot = CardLevelUpPanel.Current!.gcom.Child("levelUp1").RootCenter;
        Touch();
        Host.Run(3);
        Assert.Equal((level + 1, "CardUpPanel"), (hero.Level, FrontName));
        // The first touch bought the level and its result is now in front. This one closes the
        // result, and the next, 0.45 seconds later, falls where the level button is again and must
        // not buy a second level.
        Touch();
        Host.Run(.45f);
        Touch();
        Host.Run(1);
        Assert.Equal((level + 1, "CardLevelUpPanel"), (hero.Level, FrontName));

        void Touch()
        {
            // Both events are fed before the single Host.Step, which is what puts them into one
            // frame; a step between them would make an ordinary click of it.
            Input.Feed.Point(new(PointerAction.Down, spot));
            Input.Feed.Point(new(PointerAction.Up, spot));
            Host.Step();
        }
    }

    /// <summary>
    /// An arrow key before OK, or a click on the coin button, pays without a question as early as
    /// 0.6 seconds after the sale was opened. OK alone, without any sign that the player has looked
    /// around, still gets the question at 1.1 seconds.
    /// </summary>
    [Theory]
    [InlineData("OK", 1.1f)]
    [InlineData("arrow", .6f)]
    [InlineData("finger", .6f)]
    [InlineData("finger", 1.1f)]
    public void Who_has_looked_at_what_he_opened_is_heard_at_once(string means, float after)
    {
        Staging.Veteran(30, stars: 3);
        Grant.Give([new(RewardType.Coin, 0, 100_000), new(RewardType.Crystal, 0, 500)]);
        ChessPlayerMenuPanel.GetInstance().ShowPanel();
        Choose(Front.gcom.Child("GainPiece"));
        var before = Purse;
        Host.Run(after);
        if (means == "arrow") Host.Press(Key.Down);
        if (means == "finger") Host.Click(ChessPlayerDrawPanel.Current!.gcom.Child("drawWithCoinBtn").RootCenter);
        else Host.Press(Key.Return);
        if (means == "OK")
        {
            Assert.StartsWith("是否花费", FrontName);
            // This OK falls on No and leaves the purse alone. The next one asks again, and Agree
            // then answers that second question.
            Keys(Key.Return);
            Assert.Equal(before, Purse);
            Keys(Key.Return);
            Agree();
            Settle();
        }
        Assert.NotEqual(before, Purse);
    }

    /// <summary>It opens for longer than a third of a second, and can be seen from the first.</summary>
    [Fact]
    public void Who_knows_a_dialog_that_he_opens_is_heard_after_half_a_second()
    {
        Staging.Veteran();
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Compendium));
        Host.Run(.5f);
        Host.Press(Key.Return);
        Settle();
        // The OK has to lead on from the dialog into this panel; a swallowed press would have left
        // the dialog in front.
        Assert.Equal("MonsterDicPanel", FrontName);
    }

    /// <summary>
    /// After a click at the button's own spot, a second click there buys nothing at 1.7 seconds but
    /// does at 3.8. If the first click was made in the corner at (10, 10), 1.7 seconds are enough,
    /// because the pointer has been led to the button since.
    /// </summary>
    [Theory]
    [InlineData(false, 1.7f, false)]
    [InlineData(false, 3.8f, true)]
    [InlineData(true, 1.7f, true)]
    public void Where_a_talk_was_clicked_away_another_click_buys_nothing_that_came_after_it(bool hasMoved, float after, bool buys)
    {
        Staging.Veteran(30, stars: 3);
        Grant.Give([new(RewardType.Coin, 0, 100_000)]);
        var before = Purse;
        ChessPlayerDrawPanel.GetInstance().Open(defaultIndex: 0);
        Settle();
        var sale = ChessPlayerDrawPanel.Current!;
        var spot = sale.gcom.Child("drawWithCoinBtn").RootCenter;
        sale.control.Sleep();
        Host.Click(hasMoved ? new(10, 10) : spot);
        sale.control.Sleep();
        Host.Run(after);
        Host.Click(spot);
        // Compares whether the purse changed with whether it should, so one line serves the rows
        // that buy and the rows that do not.
        Assert.Equal(buys, Purse != before);
    }

    /// <summary>
    /// The gift opens while the pointer is in the corner. In each row the first click on its button
    /// pays nothing and only moves the focus there: 0.9 seconds after a gift that came while the
    /// mouse had just moved, or 0.7 after five seconds of rest or after a screen that the player
    /// closed. Half a second later the same click leads to the purchase.
    /// </summary>
    [Theory]
    [InlineData(false, 0, .9f)]
    [InlineData(false, 5, .7f)]
    [InlineData(true, 0, .7f)]
    public void A_click_that_was_meant_for_the_hub_only_shows_the_gift_that_has_come_over_it(
        bool hasClosedAScreen, float secondsAtRest, float secondsAfter)
    {
        var box = AwaitGift();
        var before = Purse;
        // Puts the pointer at a known place away from the button, so that secondsAtRest counts
        // from a real movement.
        Input.Feed.Point(new(PointerAction.Move, new(10, 10)));
        Host.Step();
        Host.Run(secondsAtRest);
        UIControlG.RunLate(forPlayer: hasClosedAScreen, () => HolidayAndBoxGiftPanel.GetInstance().Open(new ComerOffer(box)));
        Host.Run(secondsAfter);
        var buy = HolidayAndBoxGiftPanel.Current!.gcom.Child("gift.buybutton");
        Host.Click(buy.RootCenter);
        Assert.Equal((before, buy, true), (Purse, Focused, Ui.mainchoose.btn.Visible));
        Host.Run(.5f);
        Host.Click(buy.RootCenter);
        Agree();
        Settle();
        Assert.Equal(before.Diamond - box.price, Purse.Diamond);
    }

    /// <summary>
    /// However long the gift has been open, up to five seconds here, neither a click nor OK pays
    /// straight away while the mouse has merely been lying on the button. Either one brings up the
    /// question.
    /// </summary>
    [Theory]
    [InlineData("click", 1.2f)]
    [InlineData("click", 4)]
    [InlineData("OK", 5)]
    public void Where_a_gift_has_come_under_a_mouse_that_rests_it_asks_before_it_is_bought(string press, float after)
    {
        var box = AwaitGift();
        var before = Purse;
        // The gift is opened once just to learn where its button lies, then closed, so that the
        // mouse can be waiting there before the gift comes again.
        var spot = Offer().gcom.Child("gift.buybutton").RootCenter;
        BackTo(MainMenu.Current);
        // The click in the corner leaves the last click away from the button. The pointer then
        // moves onto the spot and rests for a second before the gift appears under it.
        Host.Click(new(10, 10));
        Input.Feed.Point(new(PointerAction.Move, spot));
        Host.Run(1);

        Offer();
        Host.Run(after);
        if (press == "click") Host.Click(spot);
        else Host.Press(Key.Return);
        Assert.Equal(before, Purse);
        Assert.StartsWith("是否花费", FrontName);

        HolidayAndBoxGiftPanel Offer()
        {
            HolidayAndBoxGiftPanel.GetInstance().Open(new ComerOffer(box));
            Settle();
            return HolidayAndBoxGiftPanel.Current!;
        }
    }

    /// <summary>
    /// The door is chosen properly, and an OK 0.7 seconds later must change nothing. The OK after
    /// that does buy.
    /// </summary>
    [Theory, InlineData("runes"), InlineData("badges"), InlineData("levels")]
    public void Who_presses_OK_once_more_after_opening_a_sale_buys_nothing(string sale)
    {
        Staging.Veteran(30, stars: 3);
        Grant.Give(
        [
            new(RewardType.Coin, 0, 500_000), new(RewardType.SilverCoin, 0, 5000), new(RewardType.Card, SummonGuide.heroid, 20),
        ]);
        RuneMachine.DrawForCoins(1); // the free one
        OpenHub();
        if (sale == "runes") RuneMenuPanel.GetInstance().Show(true);
        if (sale == "badges") BCShopPanel.GetInstance().Show(true);
        if (sale == "levels") CardDetailPanel.GetInstance().Open(SummonGuide.heroid);
        Settle();
        // Picks the control that leads to the sale. For badges it is the first item with a price
        // above zero and state 0; First throws if the shop holds none, so the test cannot pass
        // without a sale.
        var door = sale switch
        {
            "runes" => Front.gcom.Child("RuneDrawBtn"),
            "badges" => BCShopPanel.Current!.itemlist.First(item => item.Goods is { price: > 0, state: 0 }).gcom,
            _ => Front.gcom.Child("n186"),
        };
        var before = Holdings.Now();
        Choose(door);
        Host.Run(.7f);
        Host.Press(Key.Return);
        Host.Run(.1f);
        Assert.Equal(before, Holdings.Now());
        Keys(Key.Return);
        Host.Run(.1f);
        Assert.NotEqual(before, Holdings.Now()); // which shows that the press too many was on the sale
    }

    /// <summary>His mouse rests where he has clicked until now, and where the choice now has a button.</summary>
    [Theory, InlineData("pedlar", "shop0"), InlineData("pedlar", "CloseBtn"), InlineData("cards", "magicCard1")]
    public void Clicking_on_at_one_spot_makes_no_choice_that_is_final(string choice, string button)
    {
        Staging.Veteran();
        BeginRunOf(12);
        OpenHub();
        Save.levelplayerinfo.Coin = 20;
        Save.UnLockRound(1);
        // Opened once to measure the button and closed again; the screen under test is the second
        // one, which comes up under the resting mouse.
        var screen = Offer();
        Settle();
        var spot = screen.gcom.Child(button).RootCenter;
        screen.CloseAtOnce();
        Settle();
        Input.Feed.Point(new(PointerAction.Move, spot));
        Host.Step();

        screen = Offer();
        // Eight clicks 0.8 seconds apart go on for 6.4 seconds without a choice being made. The
        // limit is therefore on the pause between clicks, not on the time the screen has been
        // open: the click after a pause of 1.5 seconds is accepted.
        for (int click = 0; click < 8; click++)
        {
            Host.Run(.8f);
            Host.Click(spot);
        }
        Assert.Same(screen, Front);
        Host.Run(1.5f);
        Host.Click(spot);
        Host.Run(3);
        Assert.False(screen.IsShow(), "who has stopped to look means what he clicks");

        // Refreshes the chosen screen on each call and returns the panel that is current
        // afterwards. The card callback does nothing, since the test only looks at whether the
        // screen has closed.
        GPanelBase Offer()
        {
            if (choice == "cards")
            {
                MagicCardSelectPanel.GetInstance().Refresh(show: true, MagicCardSelectType.Challenge, _ => { });
                return MagicCardSelectPanel.Current!;
            }
            var pedlar = Data.touchevents.First(happening => happening.type == ChallengeEventType.MysteriousTrader);
            MysteriousTraderPanel.GetInstance().Refresh(pedlar, Save.GetCurrentUnLockRound()!.id, npcSkin: null);
            return MysteriousTraderPanel.Current!;
        }
    }

    [Theory, InlineData("CoinBtn1"), InlineData("NewCoinBtn1")]
    public void Clicking_on_at_one_spot_draws_one_rune_and_then_asks_for_the_price(string button)
    {
        Staging.Veteran(30, stars: 3);
        Grant.Give([new(RewardType.Coin, 0, 100_000), new(RewardType.Crystal, 0, 5000)]);
        OpenHub();
        RuneDrawPanel.GetInstance().Show(true);
        Settle();
        var spot = RuneDrawPanel.Current!.gcom.Child(button).RootCenter;
        var before = Purse;
        // Ten clicks a second apart make one draw, get past its result and end on the question for
        // the next, which they must not answer.
        for (int click = 0; click < 10; click++)
        {
            Host.Click(spot);
            Host.Run(1);
        }
        int price = button == "NewCoinBtn1" ? RuneMachine.CrystalPrice(1).count : 0; // the first one for coins is free
        // The with expression replaces the crystals alone, so coins and diamonds have to be
        // untouched as well.
        Assert.Equal(before with { Crystal = before.Crystal - price }, Purse);
        Assert.StartsWith("是否花费", FrontName);
    }

    /// <summary>
    /// Yes already has the focus here, so the focus gives no protection: it is the 0.7 seconds
    /// alone that make the second OK count for nothing.
    /// </summary>
    [Fact]
    public void Nobody_answers_a_question_about_diamonds_that_he_cannot_have_read()
    {
        Grant.Give([new(RewardType.Diamond, 0, 5000)]);
        OpenHub();
        PowerShopPanel.GetInstance().Show(true);
        var before = Purse;
        Keys(Key.Up, Key.Down, Key.Return); // who has walked there finds the question on Yes
        Host.Run(.7f);
        Host.Press(Key.Return);
        Host.Run(.5f); // an answer takes effect once the question has closed
        Assert.Equal((before, "YesBtn"), (Purse, Focused!.Name));
        Keys(Key.Return);
        Settle();
        Assert.True(Purse.Diamond < before.Diamond);
    }

    /// <summary>Such as a player who awaits his turn in the draft, with a card in mind.</summary>
    [Fact]
    public void Who_has_waited_and_leads_the_mouse_to_what_has_come_needs_no_second_click()
    {
        Staging.Veteran();
        OpenHub();
        Host.Click(new(10, 10));
        Host.Run(5);
        var yes = Ui.AddNoticePanel("?", showno: true, yesact: null).gcom.Child("notice.YesBtn");
        Host.Run(.3f);
        // Ten frames take the pointer from 72 units right of the centre to the centre, 8 at a
        // time. It is thus seen travelling to the button instead of lying there when the question
        // came.
        for (int left = 9; left >= 0; left--)
        {
            Input.Feed.Point(new(PointerAction.Move, yes.RootCenter + new Vector2(8 * left, 0)));
            Host.Step();
        }
        Host.Click(yes.RootCenter);
        Host.Run(.5f);
        // An empty list means that the question has closed, so the single click was taken.
        Assert.Empty(Ui.noticelist);
    }

    [Fact]
    public void A_message_that_has_come_by_itself_needs_no_second_OK()
    {
        Staging.Veteran();
        OpenHub();
        // Gives the player a recent key press that has nothing to do with the message that
        // follows.
        Host.Press(Key.Up);
        Ui.Tell("训练结束");
        Host.Run(.6f);
        Assert.True(Ui.mainchoose.btn.Visible);
        Host.Press(Key.Return);
        Host.Run(.5f);
        Assert.Empty(Ui.noticelist);
    }

    /// <summary>
    /// The wait comes before the click, so the first of a series is also 0.2 seconds behind
    /// whatever preceded it.
    /// </summary>
    void ClickHurriedly(Vector2 at)
    {
        Host.Run(.2f);
        Host.Click(at);
    }

    /// <summary>In the hub, with the diamonds for it.</summary>
    NewComerGift AwaitGift()
    {
        Staging.Veteran();
        Grant.Give([new(RewardType.Diamond, 0, 5000)]);
        OpenHub();
        // Makes the first gift of the data the account's own from this moment on, and returns it
        // so that the callers open the same one and know its price.
        var box = Data.comergiftlist[0];
        (Account.ncid, Account.ncgift) = (box.id, TimeUtil.GetNowTime());
        return box;
    }
}
