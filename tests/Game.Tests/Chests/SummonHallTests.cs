/*
 * Plays the summon hall through keys and mouse, then checks what the save holds: money, vouchers,
 * counters and the owned collection. The constructor gives every test the same purse, so expected
 * balances are written as that purse minus a price. Most tests go through Open, which adds a
 * rate-up window and shows the hall at one type, and Press, which enters the page and chooses a
 * button there. Agree then accepts the question, and BackTo or Restart leaves the reveal, so that
 * what was granted is read after the animation or from the reloaded save.
 */
using Lampshore.Engine.Ui;
using static Lampshore.Game.CallHeroSelType;

namespace Lampshore.Tests.Chests;

public sealed class SummonHallTests : LuckTest
{
    const int Diamonds = 5000, Coins = 100_000;

    public SummonHallTests()
    {
        Veteran();
        // AddDiamond takes a difference, so adding the target minus the present balance ends at
        // exactly 5000, whatever Veteran left in the account. The coins are set in the same way.
        Save.AddDiamond(Diamonds - Account.diamond);
        Save.AddCoin(Coins - Account.coin);
    }

    /// <summary>
    /// Read anew at each use: it is null once the hall has closed, and after a Restart it is the
    /// newly opened panel.
    /// </summary>
    static CallHeroPanel Hall => CallHeroPanel.Current;

    /// <summary>
    /// The name is looked up on the page of the selected type, so "tenbtn" means another button
    /// after the selection moves. That type must have a page.
    /// </summary>
    static UiObject Button(string name) => Hall.PageOf(Hall.nowtype)!.gcom.Child(name);

    /// <summary>
    /// The start lies a day before FirstStart, so the window is already running and only its end
    /// depends on the argument.
    /// </summary>
    static ActivityData Window(TimeSpan left) => new() { startTime = FirstStart.AddDays(-1), endTime = TimeUtil.GetNowTime() + left };

    static void Open(CallHeroSelType kind)
    {
        // The window has to be in the list before the hall opens, or RANDUP would not be among the
        // types it offers.
        GameManager.netdata.netRandUpList.Add(Window(TimeSpan.FromHours(49)));
        CallHeroPanel.GetInstance().Open(kind);
    }

    void Press(string button)
    {
        // Left hands the keys from the list of types to the page; only then can Choose reach a
        // button on it.
        Keys(Key.Left);
        Choose(Button(button));
    }

    [Fact]
    public void The_hub_leads_to_the_hall_whose_every_page_and_rule_the_arrows_reach()
    {
        GameManager.netdata.netRandUpList.Add(Window(TimeSpan.FromHours(49)));
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Summon));
        // All types are listed only because this account still has its one-time offers and a
        // rate-up window was added above.
        Assert.Equal(Enum.GetValues<CallHeroSelType>(), Hall.seltypelist);
        Assert.True(RedPointState.GetRandUpState());
        foreach (var kind in Hall.seltypelist)
        {
            // The Down that ends each pass selects the next type, so this line also proves that
            // the arrows follow the order of the list.
            Assert.Equal(kind, Hall.nowtype);
            Keys(Key.Return);
            Settle();
            Assert.True(Hall.control.leftControl.IsLive);
            Pass(.8);
            Picture($"hall-{kind}");
            if (Hall.PageOf(kind) is StandingSummonPage)
            {
                Choose(Button("rulebtn"));
                Assert.IsType<CallRulePanel>(Front);
                Keys(Key.Down, Key.Escape);
            }
            while (!Hall.control.IsLive) Keys(Key.Right);
            Keys(Key.Down);
        }
        // The badge was lit before the walk and must be out now that the rate-up page has been
        // seen.
        Assert.False(RedPointState.GetRandUpState());
        // Left goes into the page first, so a single Escape from there has to close the whole
        // hall.
        Keys(Key.Left, Key.Escape);
        Assert.Null(Hall);
    }

    [Fact]
    public void A_rate_up_that_another_character_has_not_looked_at_leaves_no_badge_once_it_is_over()
    {
        // The setting says 1 but no rate-up window is added, so a badge that trusted the setting
        // alone would be lit here.
        Settings.Set(SaveData.RandUpSetting, 1);
        CallHeroPanel.GetInstance().Show(true);
        Assert.False(RedPointState.GetRandUpState());
    }

    [Theory]
    [InlineData(FIRSTLTD, "tenbtn", 0, 250)]
    [InlineData(VOCATIONLTD, "ssbtn", 0, 450)]
    [InlineData(RANDUP, "onebtn", 0, 50)]
    [InlineData(RANDUP, "tenbtn", 0, 450)]
    [InlineData(NORMALDIA, "onebtn", 0, 50)]
    [InlineData(NORMALDIA, "tenbtn", 0, 450)]
    [InlineData(NORMALCOIN, "onebtn", 4000, 0)]
    [InlineData(NORMALCOIN, "tenbtn", 36000, 0)]
    public void Hammering_OK_buys_once_and_closing_in_the_reveal_loses_nothing(CallHeroSelType kind, string button, int coins, int diamonds)
    {
        // Uses up the free summon, without which the single coin summon would cost 0 instead of
        // 4000.
        Save.UpdateFreeCallDate();
        string before = Collection;
        Open(kind);
        WatchTransactions();
        Press(button);
        Assert.Contains("立即进行召唤?", FrontName);
        // Host.Press does not wait for the screen to settle, so after the first press has agreed,
        // the other eleven fall into the purchase and the reveal. A second purchase would show up
        // in the balance below.
        for (int press = 0; press < 12; press++) Host.Press(Key.Return);
        // Taken while the reveal may still be running. The restart then has to bring back the same
        // collection, which shows that the goods were saved before the animation ended.
        string granted = Collection;

        Restart();
        Assert.Equal((Coins - coins, Diamonds - diamonds), (Account.coin, Account.diamond));
        // Without this line a purchase that granted nothing would pass, since the collection would
        // be equal before and after the restart.
        Assert.NotEqual(before, granted);
        Assert.Equal(granted, Collection);
        Assert.Equal((kind == FIRSTLTD ? 1 : 0, kind == VOCATIONLTD ? 1 : 0), (Account.buyfirst, Account.vocLTD));
    }

    [Fact]
    public void Of_the_vocations_only_the_one_with_the_focus_is_lit()
    {
        Open(VOCATIONLTD);
        // The first Left enters the page and the other two walk along the vocations, so the focus
        // has moved off the one it started on.
        Keys(Key.Left, Key.Left, Key.Left);
        string[] buttons = ["zybtn", "ckbtn", "ssbtn", "zsbtn", "fsbtn"];
        // Comparing with a list of one name fails when a second button is lit as well as when none
        // is.
        Assert.Equal([Focused!.Name], buttons.Where(name => Hall.vocltdpanel.gcom.Component(name).Controller("on").IsOn));
    }

    [Fact]
    public void A_draw_that_was_walked_to_takes_two_OKs_and_all_further_ones_spend_no_diamonds()
    {
        Open(NORMALDIA);
        Press("tenbtn");
        Keys(Key.Return);
        Settle();
        Assert.Equal(Diamonds - 450, Account.diamond);
        // Enough presses to run through the reveal and on to its offer of another draw; the
        // balance must stay at 4550.
        for (int press = 0; press < 30; press++) Keys(Key.Return);
        Assert.Equal(Diamonds - 450, Account.diamond);
    }

    [Fact]
    public void Saying_no_or_being_short_changes_nothing()
    {
        string before = Collection;
        Open(NORMALDIA);
        Press("tenbtn");
        // Escape refuses the question and Return, with the focus back on the button, asks it
        // again.
        Keys(Key.Escape, Key.Return);
        // Adds 449 - 5000 = -4551, which leaves one diamond less than the price of 450. The
        // question is already open, so the balance has to be tested when the player agrees.
        Save.AddDiamond(449 - Diamonds);
        Keys(Key.Return);
        BackTo(Hall);
        Assert.Equal((449, before, 0), (Account.diamond, Collection, Account.callhero.Sum()));
    }

    [Fact]
    public void The_free_summon_comes_first_then_vouchers_then_coins()
    {
        Save.AddOneCoinVoucher(12);
        Save.AddTenCoinVoucher(1);
        Open(NORMALCOIN);
        Keys(Key.Left);
        Assert.Same(Button("onebtn"), Focused);
        Picture("hall-vouchers");
        WatchTransactions();
        (string Button, bool Asks, int Singles, int Tens, int Spent)[] steps =
        [
            ("onebtn", false, 12, 1, 0), ("onebtn", false, 11, 1, 0), ("tenbtn", true, 11, 0, 0), ("tenbtn", true, 1, 0, 0),
            ("tenbtn", true, 1, 0, 36000),
        ];
        // The free summon leaves all vouchers, and the next single takes one of 12. The first ten
        // takes the ten-voucher, the second takes ten singles, 11 - 10 = 1. One single cannot pay
        // for a ten, so the last step costs 36000 coins and leaves that voucher alone.
        foreach (var step in steps)
        {
            Choose(Button(step.Button));
            if (step.Asks) Agree();
            Assert.IsType<RewardPubPanel>(Front);
            BackTo(Hall);
            Assert.Equal((step.Singles, step.Tens, step.Spent), (Account.coinCall1, Account.coinCall10, Coins - Account.coin));
        }
        // Midnight of the first day plus 28 hours is four in the morning of the next day, when the
        // free summon returns.
        Assert.Equal(FirstStart.Date.AddHours(28), Account.freeCallHero);
    }

    [Fact]
    public void Pressing_on_after_the_last_voucher_pays_no_coins()
    {
        Save.AddOneCoinVoucher(1);
        Open(NORMALCOIN);
        for (int gift = 0; gift < 2; gift++) // the free one, and the voucher's
        {
            Choose(Button("onebtn"));
            BackTo(Hall);
        }
        // A player who keeps pressing OK after two summons that cost nothing must not slide into
        // one for 4000 coins.
        Keys(Key.Return, Key.Return);
        Assert.Equal((Coins, 0), (Account.coin, Account.coinCall1));
        // Choosing the button on purpose and agreeing does pay, so the protection above does not
        // block the sale.
        Choose(Button("onebtn"));
        Agree();
        BackTo(Hall);
        Assert.Equal(Coins - 4000, Account.coin);
    }

    /// <summary>
    /// A ten prefers its own voucher to ten singles, as the second row shows, and falls back on the
    /// singles in the third. A single never breaks up a ten-voucher.
    /// </summary>
    [Theory]
    [InlineData("onebtn", 1, 1, 0, 1)]
    [InlineData("tenbtn", 10, 1, 10, 0)]
    [InlineData("tenbtn", 10, 0, 0, 0)]
    public void Vouchers_pay_for_a_diamond_summon(string button, int singles, int tens, int singlesLeft, int tensLeft)
    {
        Save.AddOneDiamondVoucher(singles);
        Save.AddTenDiamondVoucher(tens);
        string before = Collection;
        Open(NORMALDIA);
        WatchTransactions();
        Press(button);
        // Only the ten asks first; a single with a voucher is drawn as soon as the button is
        // pressed.
        if (button == "tenbtn") Keys(Key.Return);
        Settle();
        Assert.Equal((singlesLeft, tensLeft, Diamonds), (Account.diaCall1, Account.diaCall10, Account.diamond));
        Assert.NotEqual(before, Collection);
        Assert.Equal(button == "tenbtn" ? 10 : 1, NormalDiaPanel.TowardsGift);
        // Summons by voucher move the count towards the gift, but neither of the two paid
        // counters.
        Assert.Equal(0, Account.GetCallHeroCount(Summon.PaidCounter) + Account.GetCallHeroCount(Summon.PaidCounter + 1));
    }

    [Fact]
    public void A_ten_summon_repeats_in_place_and_every_fifteen_earn_one_gift()
    {
        Open(NORMALDIA);
        Press("tenbtn");
        Agree();
        // The hero promised as the next gift, kept so that the end of the test can see a new one
        // chosen after the gift is handed out.
        int hero = Account.CallRewID;
        foreach (string moment in (string[])["swell", "swell2", "gold", "boom", "deal", "turn"])
        {
            // Both swells take 1.3 seconds and the other four moments .62, so each picture falls
            // into its own stage of the reveal.
            Pass(moment.StartsWith("swell") ? 1.3 : .62);
            Picture("reveal-" + moment);
        }
        var reveal = Assert.IsType<CallEffectPanel>(Front);
        Assert.True(reveal.HasOrangeCard);
        Assert.All(reveal.rewarditemlist.Where(card => card.re.type == RewardType.Hero), card => Assert.True(card.isopen));
        Picture("reveal-seen");
        Keys(Key.Return);
        Settle();
        Picture("reveal-again");
        Keys(Key.Return);
        Agree();
        // The same panel object must still be in front: a repeat refills the reveal and does not
        // stack another on it.
        Assert.Same(reveal, Front);
        // Twenty cards have been drawn, past the fifteen for a gift, yet the gift is not counted
        // while the reveal is in front.
        Assert.Equal((Diamonds - 900, 0), (Account.diamond, Account.TCallRew));

        int crystals = Account.crystal;
        Keys(Key.Return, Key.Escape);
        Assert.True(Assert.IsType<RewardPubPanel>(Front).Shown.IsCumulative);
        // Restarting with the gift still on show proves that it was saved before its panel closed.
        // Of the 20 summons 15 are used up, which leaves 5/15.
        Restart();
        Open(NORMALDIA);
        Assert.Equal("5/15", Front.gcom.Text("type2.total.totalcount").Text);
        Assert.Equal((1, crystals + Data.GetCallRewardInfo(1).crystalcount), (Account.TCallRew, Account.crystal));
        Assert.NotEqual(hero, Account.CallRewID);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(60)]
    public void OK_cuts_the_opening_short_and_heroes_owned_already_become_pieces(int level)
    {
        Save.cardsaves.ForEach(card => card.Level = level);
        // Fills the reveal directly without a purchase, so the result depends on the owned cards
        // and not on money.
        CallEffectPanel.GetInstance().Refresh(VocationLTDPanel.GetReward(VocationType.MAGE), VOCATIONLTD);
        var reveal = CallEffectPanel.Current;
        // One second is still within the opening, so the next press has to jump straight to the
        // step with the cards.
        Pass(1);
        Host.Press(Key.Return);
        Assert.Equal("cards", reveal.GetControllerNowName("step"));
        Keys(Key.Return);
        Settle();
        var whole = Assert.Single(reveal.rewarditemlist, card => card.IsPaidInPieces);
        Assert.Equal((true, Config.wholeToPiece[^1]), (reveal.gcom.Child("ChangeNotice").Visible, Save.GetCardSave(whole.re.id)!.Count));
        Picture($"reveal-converted{level}");
    }

    [Fact]
    public void The_rate_up_gift_goes_to_the_two_orange_heroes_in_turn()
    {
        Open(RANDUP);
        // One short of the fifteen that earn the gift: the single summon makes 14 + 1, and the
        // count returns to 0.
        Save.AddNetRandUpCount(14);
        int turn = Account.randUpIndex;
        Press("onebtn");
        Agree();
        BackTo(Hall);
        // The index is 0 or 1, so 1 - turn is the other hero, whichever was due first.
        Assert.Equal((0, 1 - turn, Data.GetCallRewardInfo(3).crystalcount), (Account.randUpCount, Account.randUpIndex, Account.crystal));
    }

    [Fact]
    public void What_is_sold_once_cannot_be_bought_again_and_leaves_the_list()
    {
        Open(FIRSTLTD);
        foreach (var (button, reason) in new[] { ("tenbtn", "召唤完成,无法再次召唤"), ("fsbtn", "本期已召唤，下期开放时再来") })
        {
            Press(button);
            Agree();
            Keys(Key.Return);
            // The focus must rest on "back", because an offer that is sold once has no repeat to
            // stand on.
            Assert.Equal(("CallEffectPanel", "back"), (FrontName, Focused!.Name));
            Keys(Key.Return, Key.Left, Key.Return);
            Assert.Equal((true, reason), (Hall.control.IsLive, Toasts[^1]));
            Picture($"hall-spent-{button}");
            Keys(Key.Down);
        }
        // Calls the page directly, past its buttons, so the refusal must also sit in the purchase
        // itself. The balance stays at 5000 - 250 - 450.
        Hall.vocltdpanel.Call(VocationType.MAGE);
        Assert.Equal(("CallHeroPanel", Diamonds - 700), (FrontName, Account.diamond));

        Restart();
        CallHeroPanel.GetInstance().Show(true);
        // The first offer is gone for good, while the vocation offer is still shown but stands
        // last.
        Assert.Equal([NORMALDIA, NORMALCOIN, PIECESHOP, VOCATIONLTD], Hall.seltypelist);

        Hall.CloseAtOnce();
        // A new window begins a new period, in which the vocation offer can be bought once more.
        GameManager.netdata.netVocationLTDList.Add(Window(TimeSpan.FromHours(3)));
        Open(VOCATIONLTD);
        Press("zybtn");
        Agree();
        BackTo(Hall);
        Assert.Equal((true, null), (Account.vocLtdState, Hall.control.leftControl));
    }

    [Fact]
    public void The_newcomers_offer_lasts_two_days_from_the_first_visit()
    {
        Restart(() => Clock += TimeSpan.FromDays(5));
        // The clock adds up over the passes: 0, 47 and then 49 hours after the first visit, on
        // either side of the limit of two days. The five days before that visit must not count.
        foreach (var (hours, isListed) in new[] { (0, true), (47, true), (2, false) })
        {
            Restart(() => Clock += TimeSpan.FromHours(hours));
            CallHeroPanel.GetInstance().Show(true);
            Assert.Equal(isListed, Hall.seltypelist.Contains(FIRSTLTD));
        }
    }

    [Fact]
    public void Random_keys_never_strand_the_player()
    {
        Save.AddDiamond(50_000);
        Save.AddCrystal(50_000);
        Save.AddOneDiamondVoucher(15);
        OpenHub();
        // A fixed seed makes a failing walk repeat itself key for key.
        var random = new Random(2);
        Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Left, Key.Right, Key.Return, Key.Return, Key.Return, Key.Escape];
        foreach (var kind in Enum.GetValues<CallHeroSelType>())
        {
            Open(kind);
            for (int press = 0; press < 300 && Hall != null; press++)
            {
                var key = keys[random.Next(keys.Length)];
                // Escape is skipped while the hall itself is in front, as it would end the walk
                // early; inside other panels it is pressed.
                if (key != Key.Escape || UIControlG.OpenPanels()[0] != Hall) Host.Press(key);
            }
            BackTo(MainMenu.Current);
        }
        // Only the menu may still hold the keys. A control left behind by a closed panel would
        // show up here.
        Assert.Equal([MainMenu.Current.control], UIControlG.controlList);
        // The counter above zero proves that the random keys really summoned and did not just
        // wander about.
        Assert.Equal((false, true), (Manager.HoldsNotices, Account.callhero.Sum() > 0));
    }

    [Fact]
    public void The_mouse_alone_summons_and_leaves()
    {
        Open(FIRSTLTD);
        Click(Hall.EntryOf(NORMALDIA));
        Click(Button("tenbtn"));
        Click(Front.gcom.Child("notice.YesBtn"));
        Click(Front.gcom.Child("okbtn"));
        Click(Front.gcom.Child("back"));
        Click(Front.gcom.Child("CloseBtn"));
        Assert.Equal((null, Diamonds - 450), (Hall, Account.diamond));
    }

    [Fact]
    public void Pieces_for_crystals_make_a_hero_and_end_when_it_has_enough()
    {
        Save.AddCrystal(10_000);
        Open(PIECESHOP);
        Keys(Key.Left);
        var item = (UiComponent)Focused!;
        var card = Save.cardsaves.Single(card => card.GetInfo().name + "碎片" == item.Text("nameText").Text);
        var offer = new HeroPieceVo(card);
        // Leaves the card short by exactly the pieces of the smallest offer, so one purchase
        // completes the hero and its count falls to 0.
        Save.SaveCardCountToCount(card.ID, card.CopiesNeeded - offer.Goods(1).count);
        Keys(Key.Return, Key.Down, Key.Return);
        Host.RunUntil(() => PieceFullAniPanel.Current != null);
        foreach (int moment in (int[])[1, 2])
        {
            Pass(.7);
            Picture($"pieces-complete{moment}");
        }
        Assert.IsType<NewHeroPanel>(Front);
        BackTo(BuyPiecePanel.Current);
        Assert.Equal((1, 0, 10_000 - offer.Price(1).count), (card.Level, card.Count, Account.crystal));

        // One piece below what the full level needs: the next purchase is still allowed, and the
        // one after it must be refused.
        Save.SaveCardCountToCount(card.ID, Data.NeedCardCountFullLv(card.Level, (int)offer.heroInfo.quality) - 1);
        Keys(Key.Right, Key.Return, Key.Return);
        Assert.Contains("碎片数已满,无法继续购买", Toasts);
        Assert.True(Front.gcom.Child("body.buyBtn0").Grayed);
        // The two purchases together cost the price of six pieces, so the refused press took
        // nothing.
        Assert.Equal(10_000 - offer.Price(6).count, Account.crystal);
        Keys(Key.Escape, Key.Return);
        Assert.Equal(("CallHeroPanel", 1), (FrontName, item.Controller("State").Index));
        Keys(Key.Right);
        Assert.Equal(card.GetInfo().name + "碎片", Hall.gcom.List("piecelist")[Save.cardsaves.Count - 1].Text("nameText").Text);
    }

    [Fact]
    public void A_clock_set_back_neither_gives_a_free_summon_nor_holds_the_next_one_up()
    {
        Save.UpdateFreeCallDate();
        var next = Account.freeCallHero;
        // The stored time now lies some 300 days ahead. It must stay as it is, yet the free summon
        // has to return within 17 hours of the new clock.
        Restart(() => Clock -= TimeSpan.FromDays(300));
        Open(NORMALCOIN);
        Settle();
        Assert.Equal((next, false), (Account.freeCallHero, RedPointState.GetNormalCoinFreeState()));
        Clock += TimeSpan.FromHours(17);
        Assert.True(RedPointState.GetNormalCoinFreeState());
    }
}
