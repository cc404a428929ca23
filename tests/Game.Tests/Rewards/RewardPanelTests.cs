/*
 * Tests how a list of rewards is granted, shown and followed up. Refresh books the rewards at once
 * and picks one of three panels: RewardCardPanel, RewardPubPanel or RewardNoticePanel. After the
 * panel come the flight into the bar and the popups for new heroes, levels, surpluses and offers,
 * and the callback Complete is due only at the end. The tests therefore compare the account right
 * after Refresh, and Completions after the last popup has closed. Complete is left out where the
 * player follows an offer elsewhere or the reward comes from a summon.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Rewards;

public class RewardPanelTests : RewardTest
{
    /// <summary>
    /// Twelve coins and a card make thirteen entries, one more than RewardPubPanel is given in
    /// these tests, so the long list of RewardNoticePanel opens.
    /// </summary>
    static readonly string thirteen = string.Join(", ", Enumerable.Repeat("Coin 1", 12).Append($"Card:{Owned} 7"));

    [Theory]
    [InlineData("keys")]
    [InlineData("back")]
    [InlineData("pad")]
    [InlineData("mouse")]
    public void A_chest_of_mixed_rewards_is_granted_once_revealed_and_lands_in_the_bar(string device)
    {
        int coins = Account.coin;
        int diamonds = Account.diamond;
        int copies = Copies(Owned);
        var rewards = List($"Coin 500, Diamond 60, Coin 20, Hero:{Unowned} 1, Card:{Owned} 99999");
        Panel.Refresh(rewards, act: Complete, type: BoxType.GoldBox);
        // 500 + 20 coins are in the account before a single item has been revealed.
        Assert.Equal(coins + 520, Account.coin);

        var items = Panel.gcom.List("rewardlist").Items.Cast<UiComponent>().ToList();
        Host.Run(1);
        Assert.All(items, item => Assert.False(item.Child("di1").ActiveInScene));
        Settle();
        Assert.All(items, item => Assert.True(item.Child("di1").ActiveInScene));
        // Only the hero, fourth in the list, carries the mark of a new hero.
        Assert.Equal([false, false, false, true, false], items.Select(item => item.Controller("newHero").IsOn));

        if (device == "mouse") Click(Panel.gcom.Child("ok"));
        else Keys(device switch { "keys" => Key.Return, "back" => Key.Escape, _ => Key.Joystick0 });
        Assert.IsType<NewHeroPanel>(Front);
        Keys(Key.Return);
        Assert.Equal("卡牌超出所需上限,多余卡牌存入背包", Assert.Single(Ui.simplenoticeList).Title);
        var flightBar = Assert.Single(Ui.extralist);
        // The bar of the flight still shows the old amount although the account has the new one.
        // It counts up only when the icons arrive.
        Assert.Equal($"{coins}", TextOf(flightBar, "cointext"));
        Host.RunUntil(() => flightBar.aining);
        Host.RunUntil(() => TextOf(flightBar, "cointext") == $"{coins + 520}" && TextOf(flightBar, "diamondtext") == $"{diamonds + 60}");

        ConfirmAll();
        Assert.Equal((1, $"{coins + 520}", 1f), (Completions, TextOf(Bar, "cointext"), Bar.gcom.Alpha));
        // The caller's list is left as it was.
        Assert.Equal(1, rewards[3].count);
        // After a restart only what was saved counts. The surplus beyond the need is still there,
        // so all 99999 copies are found.
        Restart();
        Assert.Equal((coins + 520, diamonds + 60, copies + 99999), (Account.coin, Account.diamond, Copies(Owned)));
        Assert.Equal(1, Save.GetCardSave(Unowned)!.Level);
    }

    [Fact]
    public void Experience_lands_on_a_plate_that_is_on_the_screen_wherever_the_bar_begins()
    {
        // The bar now begins beyond the left edge of the screen. The plate for the flight must
        // begin at 40 and still end where the bar ends.
        Bar.gcom.X = -80;
        Panel.Refresh(List("Exp 5, Coin 20"));
        Keys(Key.Return);
        Host.RunUntil(() => Ui.extralist.Count > 0);

        var flightBar = Ui.extralist[0].gcom.RootBounds;
        Assert.Equal((40, Bar.gcom.RootBounds.Right), (flightBar.Left, flightBar.Right));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(12)]
    public void A_toast_about_a_purchase_leaves_the_goods_and_the_button_in_view(int count)
    {
        Panel.Refresh(List(string.Join(", ", Enumerable.Repeat("Coin 1", count))));
        Ui.Inform("购买成功");
        Host.Run(.5f);
        Picture($"bought-{count}");
        // Compares the band of the toast with the goods and both buttons, for a short list and for
        // one of twelve.
        var toast = Assert.Single(Ui.simplenoticeList).Child("band").RootBounds;
        UiObject[] others = [.. Panel.gcom.List("rewardlist").Items, Panel.gcom.Child("n49"), Panel.gcom.Child("CloseBtn")];
        Assert.DoesNotContain(others, other => other.RootBounds.IntersectsWith(toast));
    }

    [Fact]
    public void The_long_list_counts_a_hero_once_and_an_unknown_commander_costs_only_his_pieces()
    {
        int coins = Account.coin;
        // Thirteen entries again, for the long list. There is no commander 99, so his pieces cost
        // one line in the log, while the eleven coins after him are still granted.
        Panel.Refresh(List($"Hero:{Unowned} 1, ChessPlayerPiece:99 5, " + string.Join(", ", Enumerable.Repeat("Coin 1", 11))));

        Assert.EndsWith("x1", RewardNoticePanel.Current.gcom.List("RewardList")[0].Title);
        Assert.Equal(coins + 11, Account.coin);
        Assert.Single(TakeLog());
    }

    /// <summary>
    /// Heroes and cards alone go to RewardCardPanel if a hero is among them. Cards without a hero,
    /// or a coin in between, lead to RewardPubPanel, and thirteen entries to RewardNoticePanel. A
    /// null stands for that long list.
    /// </summary>
    [Theory]
    [InlineData("Hero:901 1, Card:101 7", typeof(RewardCardPanel))]
    [InlineData("Card:101 7, Hero:102 1, Hero:901 1, Hero:901 1, Card:902 1", typeof(RewardCardPanel))]
    [InlineData("Hero:901 1, Card:101 7, Coin 1", typeof(RewardPubPanel))]
    [InlineData("Card:101 7, Card:102 1", typeof(RewardPubPanel))]
    [InlineData(null, typeof(RewardNoticePanel))]
    public void Each_list_finds_its_panel_and_is_granted_once_whoever_grants_it(string? text, Type panel)
    {
        // Three ways to the same result: the panel grants, the caller has granted and hands over
        // the steps, or the caller has granted and hands over nothing. The seven copies must be
        // added once in each of them.
        foreach (var (granted, keepsSteps) in new[] { (false, false), (true, true), (true, false) })
        {
            var rewards = List(text ?? thirteen);
            int copies = Copies(Owned);
            int completions = Completions;
            var steps = granted ? GameManager.ToGetReward(rewards, true, true) : null;
            Panel.Refresh(rewards, dontsave: granted, keepsSteps ? steps : null, act: Complete);
            Assert.IsType(panel, OpenPanel);
            ConfirmAll(granted ? null : () => Host.Click(Focused!.RootCenter));
            Assert.Equal((copies + 7, completions + 1), (Copies(Owned), Completions));
        }
    }

    [Fact]
    public void Drawn_cards_stand_where_the_first_pack_stood_and_the_callers_list_stays()
    {
        var rewards = List("Coin 1, RandomCard:1 3, Diamond 1, RandomCard:2 4");
        Panel.Refresh(rewards);
        // Both packs are drawn into the place of the first, the four cards before the three, and
        // the diamond moves behind them.
        Assert.Equal([(RewardType.Coin, 1), (RewardType.Card, 4), (RewardType.Card, 3), (RewardType.Diamond, 1)],
            Panel.Shown.Rewards.Select(reward => (reward.type, reward.count)));
        Assert.Equal(RewardType.RandomCard, rewards[1].type);
    }

    [Fact]
    public void A_hero_that_the_player_has_falls_into_copies_which_fill_its_bar()
    {
        Panel.Refresh(List($"Hero:{Owned} 1"), act: Complete);
        var screen = RewardCardPanel.Current.gcom;
        var card = RewardCardPanel.Current.gcom.Component("card1");
        Assert.False(card.Child("HeroCard").Visible);
        Keys(Key.Return);
        Assert.True(card.Child("HeroCard").Visible && screen.Child("ChangeNotice").Visible);
        Host.RunUntil(() => card.Child("face").Visible);
        // Copies is read after the grant, so the card must show the number that already includes
        // the new ones.
        Assert.Equal($"x{Copies(Owned)}", card.Text("face.count").Text);
        Settle();
        Assert.Equal(($"{Copies(Owned)}", 0), (card.Text("HeroCard.n4.t").Text, Completions));
        // The filled bar stays in view for a while, and the callback waits for that.
        Host.Run(2.3f);
        Assert.Equal(1, Completions);
    }

    [Fact]
    public void A_new_level_is_announced_once_and_holds_the_caller_back_until_its_popup_has_closed()
    {
        // Three points more than the first level needs, so the player arrives at level 2 with 3
        // points in the new bar.
        Panel.Refresh(List($"Exp {Data.UpNeedExp(1) + 3}"), act: Complete);
        Keys(Key.Return);
        // Ten seconds without a key: the popup does not close by itself, and the caller keeps
        // waiting.
        Host.Run(10);
        Assert.Equal(0, Completions);
        Assert.IsType<LvUpPanel>(Front);
        Keys(Key.Return);
        Host.Run(2);
        Assert.Equal((1, "2", $"3/{Data.UpNeedExp(2)}"), (Completions, TextOf(Bar, "Level"), TextOf(Bar, "n52.t")));
    }

    [Fact]
    public void New_heroes_surpluses_and_offers_follow_in_order()
    {
        List<string> seen = [];
        Panel.Refresh(List($"Hero:{Unowned} 1, Card:902 5, Card:{Owned} 5, ChessPlayerPiece:2 99999"), act: () => seen.Add("done"));
        // Return closes the reward panel, Escape each popup after it, until the screen underneath
        // is in front again.
        for (Keys(Key.Return); Front != Screen; Keys(Key.Escape))
        {
            if (Front is NewHeroPanel) seen.Add($"new {Front.gcom.Child("HeroCard").Title}");
            if (Front is NoticePanel notice && notice.Content.Contains("可获取碎片已达上限")) seen.Add("surplus");
            if (Front is NewCardToUsePanel offer) seen.Add($"deck {string.Join(' ', offer.heroIds)}");
            if (Front is CardCanLvUpTipPanel tip) seen.Add($"level {tip.heroInfo.id}");
        }
        // The two new heroes share one offer for the deck. Offers come after the announcements,
        // and the callback after everything else.
        Assert.Equal(
            [$"new {Data.GetHeroInfo(Unowned)!.name}", "new 焰童", "surplus", $"deck {Unowned} 902", $"level {Owned}", "done"], seen);
    }

    [Theory]
    [InlineData("Hero:901 1, Coin 1", typeof(CardGroupPanel))]
    [InlineData("Card:101 5, Coin 1", typeof(CardMenuPanel))]
    public void Who_follows_an_offer_does_not_come_back_to_the_screen_that_gave_the_reward(string rewards, Type followed)
    {
        // Opens the mission screen first, as the place from which the reward was given.
        MissionPanel.GetInstance().Show(true);
        Panel.Refresh(List(rewards), act: Complete);
        while (Front is not (NewCardToUsePanel or CardCanLvUpTipPanel)) Keys(Key.Return);
        Keys(Key.Return);
        Settle();
        List<Type> seen = [];
        // Walks back from the followed offer by Escape and notes each screen on the way. The
        // mission screen must not be among them, and the callback must not have run.
        for (; Front != Screen; Keys(Key.Escape)) seen.Add(Front.GetType());
        Assert.Contains(followed, seen);
        Assert.DoesNotContain(typeof(MissionPanel), seen);
        Assert.Equal(0, Completions);
    }

    [Fact]
    public void A_summon_leaves_its_best_hero_to_the_menu_and_does_not_complete()
    {
        // Gives the hero beforehand, so the summon brings copies for two heroes that the player
        // already has.
        GameManager.ToGetReward(List($"Hero:{Unowned} 1"), false, false);
        Panel.Refresh(List($"Card:{Owned} 50, Card:{Unowned} 50"), act: Complete, iscallhero: true);
        ConfirmAll();
        Assert.Equal((Unowned, 0), (MainMenu.GetInstance().uplevelheroid, Completions));
    }

    /// <summary>
    /// False stands for the hall on its other summon, true for the one of type NORMALDIA, null for
    /// no hall. With both vouchers the diamond one wins. A diamond voucher alone or a voucher
    /// beside a card opens nothing, yet the callback comes in all four cases.
    /// </summary>
    [Theory]
    [InlineData("Coin 1, OneCoinVoucher 1", false)]
    [InlineData("OneCoinVoucher 1, OneDiamondVoucher 1", true)]
    [InlineData("OneDiamondVoucher 1", null)]
    [InlineData("Card:101 1, OneCoinVoucher 1", null)]
    public void Vouchers_offer_the_way_to_their_summon(string rewards, bool? ofHeroes)
    {
        Panel.Refresh(List(rewards), act: Complete);
        Keys(Key.Right, Key.Return);
        Host.RunUntil(() => RewardPubPanel.Current == null && Completions > 0);
        bool? opened = CallHeroPanel.Current is { } hall ? hall.nowtype == CallHeroSelType.NORMALDIA : null;
        Assert.Equal((ofHeroes, 1), (opened, Completions));
    }

    [Fact]
    public void The_item_with_the_focus_says_what_it_is_for_and_ok_there_closes_the_panel_as_a_click_does()
    {
        Panel.Refresh(List("MagicDrug 1"));
        // From the button up to the item, which then explains itself in the hint.
        Keys(Key.Up);
        Assert.Equal($"恢复{Config.powerMagicDrug}点体力", Panel.gcom.Text("hint").Text);
        Keys(Key.Return);
        Host.RunUntil(() => Screen.control.IsLive);
    }

    [Fact]
    public void A_purchase_is_shown_and_not_granted_again()
    {
        var product = Rivizide.GetInstance().getProp(PayProp.All.First(offer => offer.addDiamond > 0).id)!;
        int diamonds = Account.diamond;
        Rivizide.GetInstance().CallPay(product);
        Keys(Key.Return);
        Host.RunUntil(() => RewardPubPanel.Current != null);
        // Summed up from the panel, because the list shown is what the account must have gained.
        // If the panel granted again, the account would be ahead of it by the same amount.
        int shown = Panel.Shown.Rewards.Where(reward => reward.type == RewardType.Diamond).Sum(reward => reward.count);
        ConfirmAll();
        Assert.Equal((diamonds + shown, $"{Account.diamond}"), (Account.diamond, TextOf(Bar, "diamondtext")));
    }

    [Fact]
    public void Random_input_and_rewards_on_top_of_each_other_neither_hang_nor_grant_twice()
    {
        string[] lists = [$"Card:{Owned} 7, Hero:{Unowned} 1", $"Card:{Owned} 7, Exp 90, Crystal 3, ChessPlayerPiece:2 9999", thirteen];
        Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Return, Key.Escape, Key.Joystick0];
        Config.SkipQuickJumpLogic = true; // an offer that is accepted leads away from the rewards
        // A fixed seed, so a failure can be repeated step by step.
        var dice = new Random(7);
        int copies = Copies(Owned);
        int grants = 0;
        for (int step = 0; step < 4000; step++)
        {
            if (dice.Next(90) == 0)
            {
                // Opens a new list about once in ninety steps, whatever is still on the screen.
                // The three lists take turns, and each holds seven copies of the same card.
                Panel.Refresh(List(lists[grants++ % lists.Length]), act: Complete, type: (BoxType)dice.Next(2));
            }
            else if (dice.Next(400) == 0)
            {
                // Now and then the panel is closed by code in the middle of its show.
                OpenPanel?.Close();
            }
            // A quarter of the steps are clicks into the area from 700 to 1199 across and 400 to
            // 999 down; the rest are random keys.
            if (dice.Next(4) == 0) Host.Click(new(dice.Next(700, 1200), dice.Next(400, 1000)));
            else Host.Press(keys[dice.Next(keys.Length)]);
        }
        ConfirmAll();
        // Each list that was opened has completed once and given its seven copies, even if another
        // covered it or it was closed early. After 40 lists that is 280 copies and 40 completions.
        Assert.Equal((grants, copies + 7 * grants, null), (Completions, Copies(Owned), OpenPanel));
        // The bar must be fully visible again, however many flights were interrupted.
        Assert.Equal(1, Bar.gcom.Alpha);
    }
}
