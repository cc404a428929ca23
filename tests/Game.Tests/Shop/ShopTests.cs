/*
 * Plays the shop by keys, mouse and touchpad from the hub that the base class opens, and checks
 * purses, sold marks, pages and the panel in front. A purchase runs from a chosen ware through its
 * dialog, and for real money through Pay as well, then back to the shop. Several tests call
 * Restart before they read a balance, so that only what was saved can satisfy them. Goods that
 * renew with time are tested by moving Clock and then letting the host run, because the open shop
 * has to notice the change by itself.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Shop;

public sealed class ShopTests : ShopTest
{
    /// <summary>
    /// Read from the current panel at each use, so after a restart it gives the stock of the newly
    /// opened shop.
    /// </summary>
    static List<ShopMaterialVo> Materials => Shop.Stock.shopMaterialVos;

    /// <summary>
    /// The page enum doubles as the index into shopList, so its numbers have to follow the order of
    /// the pages.
    /// </summary>
    static UiComponent Pack(int place) => Shop.shopList[(int)ShopJumpType.Money].List("ShopItemList")[place];

    static bool ShowsSold(UiComponent ware) => ware.Controller("sold").IsOn;

    [Fact]
    public void Arrows_walk_through_all_pages_in_their_column_and_back_leads_out_by_the_signs()
    {
        OpenShop();
        Host.Run(.6f);
        Picture("shop-member");
        Keys(Key.Right, Key.Up);
        Assert.Equal("MonthCardBtn", Focused!.Name);
        Keys(Key.Down, Key.Right, Key.Down, Key.Down);
        Assert.Equal((ShopJumpType.Money, Pack(1)), (Shop.Page, Focused));
        Host.Run(.6f);
        Picture("shop-money");
        Keys(Key.Down, Key.Down, Key.Down);
        Assert.Same(Shop.materialList[1], Focused);
        Host.Run(.6f);
        Picture("shop-materials");
        // Having the focus is not enough: after the scroll has run, the focused ware must also lie
        // within the visible bounds of the list.
        Assert.True(Shop.shopList.RootBounds.Contains(Focused!.RootBounds));

        Keys(Key.Up, Key.Escape);
        Assert.Same(Shop.shopButtonList[1], Focused);
        Assert.Equal(["above", "below"], Unreachable(Shop)); // they stand for the arrow keys
        BackTo(Hub);
        Assert.Equal("ShopPanelBtn", Focused!.Name);
    }

    [Fact]
    public void An_OK_right_after_the_arrow_into_a_page_counts()
    {
        OpenShop();
        Keys(Key.Down);
        // A bare press, with the next one directly after it, catches the page while it is still
        // being entered. The OK must not be lost, and the surplus one must not get past the
        // question.
        Host.Press(Key.Right);
        PressOnceTooOften();
        Host.Run(1);
        Assert.StartsWith("是否花费20￥购买", FrontName);
    }

    [Fact]
    public void The_adventures_map_gets_its_music_back()
    {
        MapScenePanel.GetInstance().Show(true);
        // Noted while the map is in front, because opening the shop replaces it. The NotEqual
        // check makes sure that there was a change to undo.
        string music = AudioManager.GetInstance().CurrentBGM;
        ShopPanel.GetInstance().Refresh(ShopJumpType.Number);
        Assert.NotEqual(music, AudioManager.GetInstance().CurrentBGM);
        BackTo(MapScenePanel.Current);
        Assert.Equal(music, AudioManager.GetInstance().CurrentBGM);
    }

    [Fact]
    public void The_mouse_alone_turns_pages_and_buys()
    {
        Click(Hub.ButtonOf(MainMenu.Entries.Shop));
        Settle();
        Click(Shop.shopButtonList[2]);
        Click(Shop.shopButtonList[1]);
        Host.Run(.6f);
        Click(Pack(6));
        Assert.EndsWith("x50000", FrontName);
        BackTo(Shop);
        // Pulling down by 600 within 20 frames turns back one page, from Money to Number, whose
        // scroll position is 0.
        Host.Drag(new(1700, 300), new(1700, 900), frames: 20);
        Host.Run(1);
        Assert.Equal((ShopJumpType.Number, 0), (Shop.Page, Shop.shopList.Scroll.Y));

        for (int part = 0; part < 30; part++) // a touchpad's stroke
        {
            // Thirty small strokes of .3, one in each frame, add up to 9 but must turn just one
            // page, so a continuous gesture may not count stroke by stroke.
            Input.Feed.Point(new(PointerAction.Wheel, new(1700, 300), Wheel: .3f));
            Host.Step();
        }
        Host.Run(1);
        Assert.Equal((ShopJumpType.Money, Shop.shopList.Height), (Shop.Page, Shop.shopList.Scroll.Y));
        // A slow pull of 200 over 60 frames is too little to turn the page, so the list has to
        // return to exactly one page height.
        Host.Drag(new(1700, 900), new(1700, 700), frames: 60);
        Host.Run(1);
        Assert.Equal((ShopJumpType.Money, Shop.shopList.Height), (Shop.Page, Shop.shopList.Scroll.Y));

        Input.Feed.Point(new(PointerAction.Move, Pack(0).RootCenter));
        (string, ShopJumpType)[] turns = [("below", ShopJumpType.Material), ("above", ShopJumpType.Money), ("above", ShopJumpType.Number)];
        foreach (var (arrow, page) in turns)
        {
            Click(Shop.gcom.Child(arrow));
            Host.Run(1);
            // A page rests at its enum number times the list's height, so Money rests at one
            // height and Number at 0.
            Assert.Equal((page, (int)page * Shop.shopList.Height), (Shop.Page, Shop.shopList.Scroll.Y));
        }
        Click(Shop.gcom.Child("CloseBtn"));
        Assert.Same(Hub, Front);
    }

    [Theory]
    [InlineData(EPayResultStatus.Succeed, Key.Return, 250)]
    [InlineData(EPayResultStatus.Succeed, Key.Escape, 0)]
    [InlineData(EPayResultStatus.Failed, Key.Return, 0)]
    public void Only_a_payment_that_succeeds_brings_the_pack(EPayResultStatus result, Key answer, int diamonds)
    {
        Tavik.Instance.PayResult = result;
        Choose(Hub.ButtonOf(MainMenu.Entries.TopUp));
        // The label's 200 and its 50 extra make up the 250 diamonds that the successful case
        // expects. The second pack has no extra, so its group stays hidden.
        Assert.Equal(("200", "多送50"), (Pack(0).Text("numberText").FilledText, Pack(0).Text("extraNumberText").FilledText));
        Assert.False(Pack(1).Child("ExtraNumberGroup").Visible);
        Keys(Key.Return);
        Assert.StartsWith("是否花费20￥购买", FrontName);
        Pay(answer);
        Assert.Equal(diamonds > 0 ? "RewardPubPanel" : "ShopPanel", FrontName);
        // The balance is read after a restart, so a reward that was shown but not saved fails
        // here, and so does one granted after a refusal.
        Restart();
        Assert.Equal(diamonds, Account.diamond);
    }

    [Theory]
    [InlineData("desktop", MoneyVo.Coin, "金币不足", 250_000)]
    [InlineData("desktop", MoneyVo.Diamond, "钻石不足", 250)]
    [InlineData("GrivenGameTV", MoneyVo.Coin, "金币不足", 100_000)]
    [InlineData("murboTV", MoneyVo.Diamond, "钻石不足", 250)]
    public void A_shortage_offers_the_largest_pack(string channel, int money, string words, int amount)
    {
        Tavik.Instance.TavikChannelName = channel;
        Rivizide.GetInstance().Init();
        // The purses are empty, so a price of 10 cannot be paid: Pay returns false, must not run
        // the callback, and puts the offer in front.
        Assert.False(Wallet.Pay(new(money, 10), () => Assert.Fail("bought without money")));
        Assert.StartsWith(words, FrontName);
        Pay();
        // The purse started at 0 and the refused price is not taken from it, so the balance equals
        // the pack alone. For coins its size depends on the channel, 250,000 or 100,000.
        Assert.Equal(amount, money == MoneyVo.Coin ? Account.coin : Account.diamond);
    }

    [Fact]
    public void The_free_goods_are_for_all_once_a_day_however_often_ok_is_pressed()
    {
        int tickets = Account.Sticket;
        OpenShop();
        WatchTransactions();
        MoveTo(Shop.fixedItemList[0]);
        HammerOk();
        BackTo(Shop);
        // Sixty presses bring 5 tickets once. The later ones must end in the sold-out toast
        // instead of another grant.
        Assert.Equal(tickets + 5, Account.Sticket);
        Assert.True(ShowsSold(Shop.fixedItemList[0]));
        Assert.False(Shop.shopButtonList[0].Controller("redPoint").IsOn);
        Assert.Contains(ShopPanel.SoldOut, Toasts);

        // Four in the morning of the next day. The shop stays open, so the short run has to renew
        // the goods and light the red point without a new visit.
        Clock = Clock.Date.AddDays(1).AddHours(4);
        Host.Run(.2f);
        Assert.False(ShowsSold(Shop.fixedItemList[0]));
        Assert.True(Shop.shopButtonList[0].Controller("redPoint").IsOn);
    }

    [Fact]
    public void Priced_goods_and_the_chest_wait_for_the_membership_and_are_then_sold_once()
    {
        SetPurses(coins: 10_000, diamonds: 0);
        int potions = Account.MagicDrug;
        OpenShop();
        WatchTransactions();
        Choose(Shop.fixedItemList[1]);
        // Without a membership the choice leads to the membership panel, and the coins stay
        // untouched.
        Assert.Equal(("MonthCardPanel", 10_000), (FrontName, Account.coin));
        Host.Run(.8f);
        Picture("member-tip");
        Keys(Key.Return);
        Pay();
        BackTo(Shop);
        // Joining must lead back to the very ware that was wanted, so that the next Return can buy
        // it without any search.
        Assert.Same(Shop.fixedItemList[1], Focused);
        Assert.True(Shop.memberBoxBtn.Controller("redPoint").IsOn);

        Keys(Key.Return);
        BackTo(Shop);
        // The ware costs 3000, which takes the purse from 10,000 to 7000.
        Assert.Equal((7000, potions + 1), (Account.coin, Account.MagicDrug));
        Choose(Shop.memberBoxBtn);
        Keys(Key.Return);
        BackTo(Shop);
        Assert.True(Shop.memberBoxBtn.Controller("State").IsOn);
        Host.Run(3);
        Picture("shop-sold");
        // The focus is still on the emptied chest, so this press tries it again: no dialog may
        // open, only a toast appears.
        Keys(Key.Return);
        Assert.Same(Shop, Front);
        Assert.Contains(ShopPanel.SoldOut, Toasts);
    }

    [Fact]
    public void A_material_is_paid_granted_and_marked_before_anything_is_shown()
    {
        SetPurses(coins: 10_000, diamonds: 0);
        OpenShop();
        // Keep the goods and the held count from before the purchase, since the restart replaces
        // the stock that Materials reads.
        var goods = Materials[1];
        int held = DailyMaterialDetailPanel.HeldCount(goods.reward);
        Choose(Shop.materialList[1]);
        PressOnceTooOften();
        // The surplus press on the way into the dialog must not confirm it. Only the Return below
        // pays.
        Assert.Equal(10_000, Account.coin);
        Keys(Key.Return);
        // Restarting straight after the confirming press leaves no time to dismiss a reward
        // screen, so payment, grant and sold mark must already be saved together.
        Restart();

        OpenHub();
        OpenShop();
        Assert.Equal((10_000 - goods.price, held + 5), (Account.coin, DailyMaterialDetailPanel.HeldCount(goods.reward)));
        Assert.Equal((goods.reward.id, true), (Materials[1].reward.id, ShowsSold(Shop.materialList[1])));
        Choose(Shop.materialList[0]);
        HammerOk();
        // Sixty presses charge the second material once, on top of the first one's price.
        Assert.Equal(10_000 - goods.price - Materials[0].price, Account.coin);
    }

    [Theory]
    [InlineData(12)]
    [InlineData(24)]
    public void Materials_are_rolled_at_noon_and_at_midnight_but_not_under_the_dialog(int hour)
    {
        // With 12 this is tomorrow's noon, with 24 the midnight that ends tomorrow.
        var boundary = Clock.Date.AddDays(1).AddHours(hour);
        Clock = boundary.AddMinutes(-1);
        Host.Step();
        BackTo(Hub);
        OpenShop();
        // The mark tells the two rolls apart: it lasts as long as the old goods do and is gone
        // once new ones are rolled.
        Shop.Stock.MarkSold(Materials[0]);
        Choose(Shop.materialList[1]);
        Clock = boundary.AddSeconds(2);
        Host.Run(.5f);
        // The boundary has passed, yet the dialog still offers goods of the old roll, so the stock
        // must not change beneath it.
        Assert.True(Materials[0].IsSold);

        BackTo(Shop);
        // The stored time is the boundary itself, not the later moment at which the dialog closed,
        // so a late roll does not shift the next one.
        Assert.Equal((boundary, false), (Account.newMysLUTime, ShowsSold(Shop.materialList[0])));
    }

    [Fact]
    public void Saved_materials_outlast_a_clock_set_back_but_not_their_time_or_a_damaged_text()
    {
        var stock = new MaterialStock();
        stock.MarkSold(stock.shopMaterialVos[0]);
        Clock -= TimeSpan.FromDays(2);
        Assert.True(new MaterialStock().shopMaterialVos[0].IsSold);
        // The clock is now a day and a half behind its start, but twelve hours past the setback.
        // The goods must run out by that, or a clock set back would keep them for days.
        Clock += TimeSpan.FromHours(12);
        Assert.False(new MaterialStock().shopMaterialVos[0].IsSold);

        // The x stands where the other fields hold numbers. Such a text must yield four fresh
        // goods, not an exception or a partly read list.
        Account.newMysMat = "64|1|11,x,1|1";
        Assert.Equal([false, false, false, false], new MaterialStock().shopMaterialVos.Select(goods => goods.IsSold));
    }

    [Theory]
    [InlineData(80, true)]
    [InlineData(79, false)]
    public void The_towers_goods_cost_challenge_coins(int purse, bool isSold)
    {
        Save.AddSilverCoin(purse - Account.silvercoin);
        int marks = 0;
        DailyMaterialDetailPanel.GetInstance().Refresh(new(RewardType.Crystal, 0, 200), 80, () => marks++);
        Keys(Key.Return);
        // At a price of 80 a purse of 80 ends at 0 with 200 crystals and one callback. With 79
        // nothing moves and the callback stays silent.
        Assert.Equal(isSold ? (1, 0, 200) : (0, 79, 0), (marks, Account.silvercoin, Account.crystal));
        Assert.Contains(isSold ? "购买成功" : "挑战币不足", Toasts);
    }

    [Fact]
    public void Copies_that_complete_a_hero_present_him_and_are_sold_once()
    {
        // Takes a hero who has a save but is not owned yet, so that the copies sold here are what
        // completes him.
        var card = Data.GetQuailtyCardDontLimit(Quality.Orange).Select(hero => Save.GetCardSave(hero.id)!).First(one => !one.IsHaveHero());
        Save.AddSilverCoin(500 - Account.silvercoin);
        int marks = 0;
        var dialog = DailyCardDetailPanel.GetInstance();
        dialog.Refresh(card.ID, card.CopiesNeeded + 1, price: 200, () => marks++);
        Keys(Key.Return);
        // One copy more than needed is sold, so completing the hero uses up the rest and leaves 1.
        // The price of 200 takes the purse from 500 to 300.
        Assert.Equal((true, 1, 300), (card.IsHaveHero(), card.Count, Account.silvercoin));
        Assert.Equal("NewHeroPanel", FrontName);
        Keys(Key.Escape);
        Assert.Equal("NewCardToUsePanel", FrontName);

        BackTo(dialog);
        Keys(Key.Return);
        Picture("card-sold");
        Assert.True(dialog.gcom.Child("body.buyBtn").Grayed);
        // The second Return on the sold dialog changed nothing: still one callback and 300 coins.
        Assert.Equal((1, 300, "1"), (marks, Account.silvercoin, dialog.gcom.Text("body.heroProgress.t").Text));
    }

    [Fact]
    public void A_slot_above_the_players_level_sells_nothing()
    {
        OpenShop();
        // Only the second slot is raised out of reach, by one level, so the first remains open for
        // comparison.
        Shop.materialUnlockLv[1] = Account.accountlv + 1;
        Choose(Shop.materialList[1]);
        Assert.Equal($"商品未解锁！\n帐号等级达到{Account.accountlv + 1}级即可购买", FrontName);
        BackTo(Shop);
        Assert.Equal([false, true], Enumerable.Range(0, 2).Select(slot => Shop.materialList[slot].Controller("lock").IsOn));
    }
}
