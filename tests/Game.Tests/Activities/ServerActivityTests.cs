/*
 * Feeds the game activity replies and checks what becomes of them on the screens, in the save and
 * in the red points. Most tests build a reply with the inherited helpers and pass it to Serve;
 * those about odd or refused replies give raw JSON to ActivityReply.Apply. A reply with the same
 * start and end continues the running period, while another end begins a new one, which is why
 * several tests serve twice with different days. Tests that need pay rewards or online behaviour
 * call GoOnline before they serve.
 */
using Lampshore.Engine.Ui;
using static Lampshore.Game.NetActivityType;
using Tab = Lampshore.Game.ActivityPanelType;

namespace Lampshore.Tests.Activities;

public class ServerActivityTests : ActivityTest
{
    /// <summary>
    /// An amount no other prize has, so a rare win can be told by its count alone.
    /// </summary>
    const int RareCoins = 77_777;

    static object Hero => Gift(RewardType.Hero, 1, extra: 20, id: 901);

    /// <summary>
    /// The item with target 1 holds the prizes of the ring, the one with target 2 the boxes that
    /// open after a number of draws.
    /// </summary>
    static object Lottery => Activity(Lotto,
        Item(1, Coins(500), Gift(RewardType.Crystal, 20), Gift(RewardType.Sticket, 3, extra: 2), Coins(RareCoins, extra: 20),
            Gift(RewardType.Card, 5, extra: 5, id: 121), Gift(RewardType.Material, 10, id: 62), Hero),
        Item(2, Gift(RewardType.Crystal, 7, extra: 5), Coins(9, extra: 5), Coins(1, extra: 50)));

    /// <summary>
    /// Counts the ring's slots whose light is on: one after a finished draw, none once the player
    /// is back on the page.
    /// </summary>
    static int LitSlots() =>
        Enumerable.Range(0, LottoDraw.Slots).Count(slot => Page.Component($"lottoItem{slot}").Controller("state").IsOn);

    /// <summary>
    /// Nine tiers: tier n pays 1000 × n coins once 72 × n has been paid, so the last needs 648.
    /// </summary>
    static object Rebate => Activity(BackReward, Item(0, [.. Enumerable.Range(1, 9).Select(tier => Coins(1000 * tier, extra: 72 * tier))]));

    [Fact]
    public void All_nine_kinds_reach_their_screens_and_the_arrows_reach_all_of_each_page()
    {
        GoOnline();
        // The orange card and the carnival are not part of the reply below. They are set in the
        // save, or their two tabs would be missing from the full list.
        Save.UpdateCurrentOrangeID(901);
        Save.ResetCarnivalRewardList([new(RewardType.Card, 102, 1)]);
        Save.UpdateCarnivalActivityTime(Clock);
        object[] tiers = [Item(6, Coins(1), Hero), Item(150_000, Coins(2), Coins(3), Coins(4), Coins(5))];
        object[] days = [Coins(2000), Gift(RewardType.Sticket, 10), Gift(RewardType.Crystal, 80), Gift(RewardType.Diamond, 100),
            Gift(RewardType.Card, 20, id: 521), Gift(RewardType.Material, 5, id: 62), Hero, Coins(1)];
        Serve(Lottery, Rebate, Activity(PayReward, tiers), Activity(CoinCost, tiers), Activity(DiamondCost, tiers),
            Activity(ActivitySign, Item(0, days)), Activity(HolidayGiftBag, Item(30, Coins(5))),
            Activity(VocationLTD, Item(0, Coins(1))), Activity(RandUp, Item(0, Coins(1))));
        Save.UpdateActBackRewardPay(150);
        Assert.True(Net.CheckVocationLTD() && Net.CheckRandUp());

        OpenMarket(Tab.Lotto);
        // The tabs must stand in the order of the enum's values, so a new value or another order
        // shows up here.
        Assert.Equal(Enum.GetValues<Tab>(), Market.ShownTabs);
        Assert.True(Market.gcom.Child("tip").Visible);
        foreach (var tab in Enum.GetValues<Tab>())
        {
            Click(Market.GetButtonCom(tab)!);
            Assert.Equal(tab, Market.PagIndex);
            Host.Run(.4f);
            Assert.Empty(Flaws.Of(Page));
            // The list is copied first, because moving the focus may change what is shown while it
            // is being walked.
            foreach (var button in Page.Shown.Where(thing => thing.HasClickHandler).ToList()) MoveTo(button);
            Picture($"served-{tab}");
            if (!Market.control.IsLive) Keys(Key.Escape);
            Keys(Key.Down);
            Host.Run(.4f);
        }
        // Eight days were served, but the sign-in keeps seven.
        Assert.Equal((7, 1), (Save.activitySignSave.rewards.Count, Account.HolidayGiftBagState.Count));
    }

    [Fact]
    public void Random_keys_while_activities_come_and_end_never_leave_the_player_without_a_focus()
    {
        // Down, Left and Return stand twice and so come up twice as often as the other keys.
        Key[] keys = [Key.Up, Key.Down, Key.Down, Key.Left, Key.Left, Key.Right, Key.Return, Key.Return, Key.Escape];
        // The fixed seed gives the same keys in each run, so the press number in a failure message
        // can be reached again.
        var random = new Random(1);
        SetDiamonds(3000);
        Save.UpdateCurrentOrangeID(901);
        Serve(Lottery, Rebate, Activity(CoinCost, Item(0, Coins(1)), Item(0, Hero)));
        Save.UpdateActBackRewardPay(300);
        OpenHub();
        for (int press = 1; press <= 400; press++)
        {
            if (Front is MainMenu) ActivityPanel.GetInstance().Open();
            // A day passes at presses 80, 160, 240 and so on, so the three-day periods run out at
            // press 240. Before that, at press 200, a reply with the rebate alone withdraws the
            // others.
            if (press % 80 == 0) Clock += TimeSpan.FromDays(1);
            if (press == 200) Serve(Rebate);
            Keys(keys[random.Next(keys.Length)]);
            Settle();
            // The panel that reveals cards is the one screen allowed to have no focus.
            Assert.True(Focused is { ActiveInScene: true } || Front is RewardCardPanel, $"No focus in {FrontName} after press {press}");
        }
    }

    /// <summary>
    /// The cases are no JSON, a wrong root, a status given as text, missing fields, a refusal, and
    /// a tier whose only reward has an empty target. Each must leave the tier of 40 served before.
    /// A refusal with code 100 is different: it empties the pay rewards, as a later test shows.
    /// </summary>
    [Theory]
    [InlineData("Error")]
    [InlineData("[]")]
    [InlineData("""{"status":"true","data":[]}""")]
    [InlineData("""{"status":true,"data":[{"type_id":6}]}""")]
    [InlineData("""{"status":false,"code":7}""")]
    [InlineData("""
        {"status":true,"data":[{"type_id":6,"note":"","start_time":0,"end_time":2100000000,"acttype":1,
         "asws":[{"MissionTarget":1,"asw":[{"type_id":1,"targetid":"","num":1}]}]}]}
        """)]
    public void A_reply_that_is_unreadable_or_refused_changes_nothing(string reply)
    {
        Serve(Activity(CoinCost, Item(40, Coins(1))));
        ActivityReply.Apply(reply);
        Assert.Equal(40, Save.coinCostSaves.Single().costNum);
    }

    [Fact]
    public void The_single_form_is_one_tier_without_the_rewards_that_are_unknown()
    {
        // With acttype 0 the target and the rewards stand in the activity itself instead of in
        // asws. Numbers may come as text. The two rewards of kind 4 have an empty and a negative
        // target and are left out, so "2,0,3" remains. The first activity has no tiers and leaves
        // the diamond list empty.
        ActivityReply.Apply("""
            {"status":true,"data":[{"type_id":7,"note":"","start_time":0,"end_time":2100000000,"acttype":1},
             {"type_id":"6","note":"","start_time":0,"end_time":"2100000000","acttype":0,"MissionTarget":"5","asw":[
              {"type_id":2,"targetid":"","num":"3"},{"type_id":4,"targetid":"","num":1},{"type_id":4,"targetid":-1,"num":1}]}]}
            """);
        var tier = Save.coinCostSaves.Single();
        // A start_time of 0 is 08:00 on 1 January 1970, as times are kept at UTC+8.
        Assert.Equal((5, "2,0,3", new DateTime(1970, 1, 1, 8, 0, 0)), (tier.costNum, tier.rewards.Single().ToSaveStr(), Account.coinTimeS));
        Assert.Empty(Save.diamondCostSaves);
    }

    [Fact]
    public void A_running_period_keeps_what_was_claimed_and_a_new_or_withdrawn_one_nothing()
    {
        GoOnline();
        // Serves the same tiers for spending and for paying, so the two can be compared: a tier is
        // claimed only in the first.
        object[] Both(int days, params object[] tiers) => [Activity(CoinCost, days, tiers), Activity(PayReward, days, tiers)];
        Serve(Both(3, Item(10, Coins(1)), Item(20, Coins(2)), Item(30, Coins(3))));
        Save.AddCoinCost(15);
        Save.SetCoinState(Save.coinCostSaves[0], 1);

        // Same period, other tiers: 10 stays because it was claimed, 20 goes, 30 takes its new
        // reward and 40 is added. On the paying side nothing was claimed, so only 30 and 40 are
        // left.
        Serve(Both(3, Item(30, Coins(33)), Item(40, Coins(4))));
        Assert.Equal([(10, 1), (30, 33), (40, 4)], Save.coinCostSaves.Select(tier => (tier.costNum, tier.rewards[0].count)));
        Assert.Equal([(30, 33), (40, 4)], Save.payrewardsaves.Select(tier => (tier.target, tier.rewards[0].count)));
        Assert.Equal(15, Account.coinCost);

        // Four days instead of three make it a new period, so the 15 spent and the claim on tier
        // 10 are forgotten.
        Serve(Both(4, Item(10, Coins(1))));
        Assert.Equal((0, 0, FirstStart.AddDays(4)), (Account.coinCost, Save.coinCostSaves.Single().state, Account.payrewardendtime));
        ActivityReply.Apply("""{"status":false,"code":100}""");
        Assert.Empty(Save.payrewardsaves);
        // With 0 days the period is over as it begins, and no tier may remain.
        Serve(Both(0, Item(10, Coins(1))));
        Assert.Empty(Save.coinCostSaves);
    }

    [Fact]
    public void The_paid_totals_are_asked_for_one_after_the_other()
    {
        GoOnline();
        Net.MarkTotalsDue();
        Serve(Rebate, Activity(PayReward, Item(6, Coins(1))));
        // Both totals arrive through the same method and are told apart only by their order: first
        // the pay reward's, then the rebate's, although the rebate was served first. Hundredths
        // are dropped, so 699 counts as 6 and 3000 as 30.
        Net.GetTotalTotalPayRsp(699);
        Net.GetTotalTotalPayRsp(3000);
        Assert.Equal((6, 30), (Account.ActTotlePay, Account.brewardpay));
    }

    [Theory]
    [InlineData(PayReward, Tab.Pay, "累计充值活动已结束")]
    [InlineData(CoinCost, Tab.CoinCost, "金币累计消耗活动已结束")]
    [InlineData(BackReward, Tab.BackReward, "充值返利活动已结束")]
    [InlineData(Lotto, Tab.Lotto, "夺宝奇兵活动已结束")]
    public void A_period_that_ends_under_its_page_takes_its_tab_along(NetActivityType type, Tab tab, string told)
    {
        GoOnline();
        Serve(Activity(type, Item(1, Coins(1))));
        OpenMarket(tab);
        Keys(Key.Left);
        // Three days is the length Activity uses by default, so the period ends exactly now.
        Clock += TimeSpan.FromDays(3);
        AssertEnds(tab, told);
        Assert.Equal([Tab.signIn], ActivityTab.All.Where(one => one.Runs()).Select(one => one.Type));
    }

    [Theory]
    [InlineData(PayReward)]
    [InlineData(CoinCost)]
    [InlineData(DiamondCost)]
    [InlineData(BackReward)]
    [InlineData(Lotto)]
    public void The_hubs_badge_goes_out_with_a_period_that_ends_unclaimed(NetActivityType type)
    {
        GoOnline();
        // A target of 0 is reached without paying or spending, so the badge is lit at once. The
        // lotto needs 1, which marks its ring's prizes, and a free draw besides.
        Serve(Activity(type, Item(type == Lotto ? 1 : 0, Coins(1))));
        if (type == Lotto) Save.UpdateNetLottoRemain(1);
        // Signing in takes away the daily sign-in as a reason for the badge, leaving only the
        // activity. It is done again after three days, when a new sign-in would be due.
        SignIn();
        Assert.True(RedPointState.GetTaskState());
        Clock += TimeSpan.FromDays(3);
        SignIn();
        Assert.False(RedPointState.GetTaskState());

        static void SignIn() => Save.UpdateSignInInfo(true);
    }

    [Fact]
    public void The_rebate_pays_tier_by_tier_or_all_at_once_also_beyond_its_lanterns()
    {
        Serve(Rebate);
        Save.UpdateActBackRewardPay(72);
        OpenMarket(Tab.BackReward);
        int coins = Account.coin;
        // 72 paid reaches tier 1 only. The first press pays 1000 coins without a toast; the other
        // three give the toasts below: already taken, not reached, nothing to take.
        foreach (string button in (string[])["n1", "n1", "n2", "allbtn"]) Press(Page.Button(button));
        Assert.Equal(["已领取", "未完成", "没有可以领取的奖励"], Toasts);
        Assert.Equal((coins + 1000, false), (Account.coin, Badge(Tab.BackReward)));

        // 576 paid reaches tiers 1 to 8. These pay 1000 × (1 + … + 8) = 36,000 in all, with the
        // 1000 already taken included.
        Save.UpdateActBackRewardPay(72 * 8);
        Press(Page.Button("allbtn"));
        // Serving the same period again must not make the claimed tiers payable once more.
        Serve(Rebate);
        Assert.Equal((coins + 36_000, false), (Account.coin, RedPointState.GetBackRewardState()));
    }

    [Fact]
    public void The_lotto_takes_free_draws_or_diamonds_and_has_granted_before_the_light_runs()
    {
        Serve(Lottery);
        SetDiamonds(50);
        Save.AddPower(250);
        // Using 250 power brings the free draws: five, as the four left after one draw show.
        Save.UsePower(250);
        OpenMarket(Tab.Lotto);
        Assert.True(Badge(Tab.Lotto));
        Choose(Page.Button("lottoBtn1"));
        Host.Press(Key.Return, Key.Escape);
        Assert.Equal((4, 1), (Account.lottoRemain, Account.lottoCount));
        Assert.IsType<RewardPubPanel>(Front);
        Assert.Equal(1, LitSlots());
        BackTo(Market);
        Assert.Equal(0, LitSlots());

        Choose(Page.Button("lottoBtn5"));
        Agree();
        // Stops in the middle of the run, with three of five prizes listed. The accounts must
        // already be final then: five draws took 45 of the 50 diamonds and left the four free
        // draws alone.
        Host.RunUntil(() => Page.List("rewardList").ItemCount == 3);
        Picture("lotto-drawing");
        Assert.Equal((4, 6, 5), (Account.lottoRemain, Account.lottoCount, Account.diamond));
        BackTo(Market);

        // Counted after the draws, as these may win crystals too. Box 0 then gives its 7 once, its
        // second press is told so, and box 1 is not reached with six draws.
        int crystals = Account.crystal;
        foreach (int box in (int[])[0, 0, 1]) Press(Page.Button($"lottoRewardItem{box}"));
        Assert.Equal(["奖励已领取", "累计次数未达到当前目标,无法领取"], Toasts);
        Assert.Equal(crystals + 7, Account.crystal);

        LuckNotePanel.GetInstance().Show(true);
        Keys(Key.Return);
        Assert.Same(Market, Front);
    }

    [Fact]
    public void A_prize_that_leads_to_its_heros_page_leaves_no_light_on_and_the_next_list_shows_at_once()
    {
        int hero = Save.cardsaves.Find(card => card.IsHaveHero())!.ID;
        // The same prize fills all slots, so the draw leads to this hero whatever chance decides.
        object[] copies = [.. Enumerable.Repeat(Gift(RewardType.Card, 200, id: hero), LottoDraw.Slots)];
        Serve(Activity(Lotto, Item(1, copies)));
        Save.UpdateNetLottoRemain(1);
        OpenMarket(Tab.Lotto);
        Choose(Page.Button("lottoBtn1"));
        // The limit of nine presses makes the test fail at the next check, instead of looping
        // forever, if the hero's page does not come.
        for (int press = 0; press < 9 && Front is not CardDetailPanel; press++) Keys(Key.Return);
        Assert.IsType<CardDetailPanel>(Front);
        BackTo(Market);
        Host.Step(2);
        Assert.Equal((0, "tip"), (LitSlots(), Page.Controller("counter").Page));

        // Five days make this a new lotto. Its prize is read without a step between, so the page
        // must change within Serve itself.
        Serve(Activity(Lotto, days: 5, Item(1, Coins(3))));
        Assert.Equal("x3", Page.Text("lottoItem0.rewardItem.count").Text);
    }

    [Fact]
    public void A_rare_tier_waits_its_draws_and_the_next_lotto_has_its_own_prizes()
    {
        Serve(Activity(Lotto, Item(1, [Coins(1), .. Enumerable.Repeat(Coins(RareCoins, extra: 20), 13)])));
        // Keeps the numbers, counted from 1, of those draws out of 200 that won the rare amount.
        List<int> wins = [.. Enumerable.Range(1, 200).Where(_ => LottoDraw.Draw(1).Grant.Rewards[0].count == RareCoins)];
        Assert.InRange(wins[0], 21, 23);
        // Subtracts each win from the next: wins at 22, 42 and 63 would give 20 and 21. The
        // smallest gap must be exactly 20, so the wait begins anew after a win.
        Assert.Equal(20, wins.Zip(wins.Skip(1), (before, next) => next - before).Min());

        Serve(Activity(Lotto, days: 5, Item(1, Coins(3))));
        // The draw count starts at 0 again. Only one prize was served, so the ring fills the next
        // slot itself, with a count of 100, and nothing of the old lotto stays.
        Assert.Equal((0, 3, 100), (Account.lottoCount, LottoDraw.Ring[0].count, LottoDraw.Ring[1].count));
    }

    [Fact]
    public void A_mixed_holiday_gift_is_shown_whole_then_reveals_its_cards_and_is_granted_once()
    {
        Serve(Activity(HolidayGiftBag, Item(30, Coins(5), Gift(RewardType.Card, 3, id: 102))));
        // Just the price of one gift, so the 0 diamonds at the end show that it was paid once.
        SetDiamonds(30);
        int coins = Account.coin;
        // The coins and the cards appear on two panels in turn, but the copies may rise only by
        // the 3 served.
        int copies = Save.GetCardSave(102)!.Count;
        MainMenu.GetInstance().Show(true);
        Keys(Key.Left, Key.Return);
        Assert.IsType<RewardPubPanel>(Front);
        Keys(Key.Return);
        Assert.IsType<RewardCardPanel>(Front);
        BackTo(MainMenu.Current);
        Assert.Equal((0, coins + 5, copies + 3), (Account.diamond, Account.coin, Save.GetCardSave(102)!.Count));
    }

    [Fact]
    public void The_notice_of_a_holiday_lists_its_gift_leads_to_its_stall_and_begins_no_carnival()
    {
        OpenHub();
        Serve(Activity(HolidayGiftBag, Item(30, Coins(5), Coins(6))));
        SetDiamonds(60);
        CarnivalNoticePanel.GetInstance().Open(iscarnival: false, FirstStart);
        Assert.Equal((2, false), (Front.gcom.List("list").ItemCount, Account.CarnivalActTime.IsSet()));
        Picture("holiday-notice");
        Host.Press(Key.Return);
        Host.RunUntil(() => HolidayAndBoxGiftPanel.Current != null);
        Host.Run(.6f);
        // A further Return on arriving at the stall must not buy, so all 60 diamonds are still
        // there.
        Host.Press(Key.Return);
        Assert.Equal(60, Account.diamond);
        var buy = Assert.IsType<HolidayAndBoxGiftPanel>(Front).gcom.Child("gift.buybutton");
        // The money would do for two gifts at 30, but the second press must buy nothing.
        Press(buy);
        Press(buy);
        Assert.Equal(30, Account.diamond);
    }

    [Fact]
    public void A_gift_code_that_cannot_be_sent_gets_an_answer()
    {
        OpenHub();
        GiftPanel.GetInstance().Show(true);
        GiftPanel.Current.textField.Text = "lantern";
        // With no local codes left and the game set to online, the code would have to go to a
        // server. The player must get a message all the same.
        PlatformConfig.GetInstance().localgiftcodeList.Clear();
        GoOnline();
        Keys(Key.Return);
        Assert.Equal("未知错误", FrontName);
    }

    [Fact]
    public void The_gift_list_forgets_a_holiday_that_has_ended_and_a_bought_one_is_not_served_again()
    {
        var holiday = Activity(HolidayGiftBag, Item(30, Coins(5)));
        Serve(holiday);
        OpenHub();
        Clock += TimeSpan.FromDays(3);
        AllGiftPanel.GetInstance().Open();
        Assert.Equal(("活动已结束", 0), (FrontName, Account.HolidayGiftBagState.Count));

        // Goes back to the start, so the holiday is running again and only the state added next
        // can keep it out.
        Clock = FirstStart;
        // State 1 under the same start time marks this holiday's gift as bought.
        Account.HolidayGiftBagState.Add(new(FirstStart, state: 1));
        Serve(holiday);
        Assert.Empty(Net.NetHolidayGiftBagList);
    }
}
