/*
 * Plays the limited-time box and the holiday bags through the running hub, with keys and a clock
 * that the tests move. A test first sets the save or the network data, then opens the hub, and
 * compares the screens met on the way back, the focus and the account. BackToHub and ReturnToHub
 * give those screens in the order in which they came. Diamonds are set to the exact edge of a
 * price, so what is left tells what was bought.
 */
namespace Lampshore.Tests.Menu;

public class GiftTests : HubTest
{
    const string Popup = "HolidayAndBoxGiftPanel", List = "AllGiftPanel";

    static NewComerGift FirstBox => Data.comergiftlist[0];

    /// <summary>
    /// The bag begins at midnight, some days back, and ends hoursLeft after the present moment.
    /// With 0 it has run out by the time the hub opens.
    /// </summary>
    ActivityData Bag(int daysAgo, int price, int hoursLeft) => new()
    {
        startTime = Clock.Date.AddDays(-daysAgo), endTime = Clock.AddHours(hoursLeft),
        itemlist = [new() { target = price, rewardList = [new(RewardType.Coin, 0, 5)] }],
    };

    /// <summary>
    /// Adds only the difference: with 30 held and 100 wanted it adds 70, and with 100 held and 30
    /// wanted it adds -70.
    /// </summary>
    static void SetDiamonds(int count) => Save.AddDiamond(count - Account.diamond);

    [Fact]
    public void The_first_box_comes_after_stage_six_flies_to_its_button_and_is_shown_once_a_run()
    {
        ClearStages(5);
        Open();
        Assert.Equal(0, Account.ncid);
        ClearStages(6);
        // Six stages also bring new features, whose presentations are left out here.
        Assert.Equal(["SignInPanel", Popup], ReturnToHub().Where(screen => screen != "UnLockShowPanel"));
        Assert.Empty(ReturnToHub());
        Choose(Hub.ButtonOf(Entries.Gifts));
        Assert.Equal([List], BackToHub());
        Assert.Equal(Hub.ButtonOf(Entries.Gifts), Focused);

        Restart();
        MainMenu.SetSign();
        Open();
        Assert.Equal(["SignInPanel", Popup], BackToHub());
        Assert.Equal(Hub.ButtonOf(Entries.Adventure), Focused); // whoever was on his way there is still
    }

    [Fact]
    public void A_box_is_bought_once_and_only_with_enough_diamonds()
    {
        ClearStages(6);
        SetDiamonds(FirstBox.price - 1);
        // Level and count are compared together, so a purchase shows in whichever of them it
        // changes.
        int hero = FirstBox.cardlist[1].id;
        (int, int) Card() => (Save.GetCardSave(hero)!.Level, Save.GetCardSave(hero)!.Count);
        var before = Card();
        Open();
        while (FrontName != Popup) Keys(Key.Escape);
        Assert.Equal("CloseBtn", Focused!.Name); // nobody has asked for it
        Keys(Key.Left, Key.Return);
        Assert.StartsWith("钻石不足", FrontName);
        Assert.Equal(before, Card());
        Keys(Key.Escape);

        // Twice the price leaves enough for a second box, so the later refusal cannot come from a
        // lack of diamonds.
        SetDiamonds(2 * FirstBox.price);
        Keys(Key.Return);
        Agree(); // he has not aimed at it since the refusal
        Settle();
        var bought = Card();
        Assert.NotEqual(before, bought);
        while (FrontName != Popup) Keys(Key.Escape);
        Assert.Equal("CloseBtn", Focused!.Name); // nothing is left to buy
        Keys(Key.Left, Key.Return);
        Assert.Contains("不可重复购买限时宝箱", Toasts);
        Assert.Equal([Popup], BackToHub());
        Assert.False(Hub.ShowsGift);

        Restart();
        Assert.Equal((FirstBox.price, bought, 0, 1), (Account.diamond, Card(), Account.ncid, Account.nccount));
        Assert.DoesNotContain(FirstBox, Data.GetNewComerGiftCanuse());
    }

    [Fact]
    public void A_box_that_runs_out_is_marked_then_refused_and_its_button_hands_the_focus_on()
    {
        ClearStages(6);
        SetDiamonds(FirstBox.price);
        Save.UpdateNewComerGiftNextCheckDay(99);
        Open();
        BackToHub();
        // These 10.5 hours and the 1.5 below make 12: the box is first marked as ending, then
        // refused while its page is still open.
        Clock += TimeSpan.FromHours(10.5);
        Host.Run(.1f);
        Assert.Equal(1, Hub.GetControllerIndex("c3"));

        Choose(Hub.ButtonOf(Entries.Gifts));
        Clock += TimeSpan.FromHours(1.5);
        Choose(Front.gcom.Child("gift.buybutton"));
        Assert.Equal([List], BackToHub());
        // The gift button has gone with the box, so the focus must be on a button that is still
        // there.
        Assert.Equal((FirstBox.price, 0, true), (Account.diamond, Account.ncid, Focused!.ActiveInScene));
    }

    [Fact]
    public void A_box_whose_row_is_gone_ends_and_uses_up_the_day()
    {
        Account.ncid = 999;
        Account.ncgift = Clock;
        Open();
        Assert.Equal((0, 1, false), (Account.ncid, Account.nccount, Hub.ShowsGift));
        Assert.False(MainMenu.StartNewComerGift(null, MainMenu.RandomGift));

        // The count of 1 blocks another box today; a day later and one frame on, the same call
        // succeeds.
        Clock += TimeSpan.FromDays(1);
        Host.Step();
        Assert.True(MainMenu.StartNewComerGift(null, MainMenu.RandomGift));
    }

    [Fact]
    public void A_box_that_begins_while_another_screen_comes_first_can_be_found_at_its_button()
    {
        Veteran();
        Account.nccount = 0;
        // The marker opens the battle screen first, so the box starts without its popup and only
        // its button tells of it.
        Manager.backtype = BackMainType.Rank;
        Open();
        Assert.Equal(["BattleReadyPanel"], BackToHub());
        Picture("hub-with-gift");
        Assert.Equal((FirstBox.id, true), (Account.ncid, Hub.ButtonOf(Entries.Gifts).ActiveInScene));
    }

    [Fact]
    public void Holiday_bags_are_shown_latest_first_and_can_be_leafed_through_and_bought()
    {
        Veteran();
        // The bag for 30 began last but has no time left, so the one for 20 is the latest that can
        // be shown.
        GameManager.netdata.NetHolidayGiftBagList.AddRange([Bag(3, 10, 30), Bag(2, 20, 30), Bag(1, 30, 0)]);
        SetDiamonds(100);
        Open();
        Settle();
        Assert.Equal("20", Front.gcom.Text("gift.buybutton.price").Text);
        Assert.Equal([Popup, Popup], BackToHub());

        int coins = Account.coin;
        Choose(Hub.ButtonOf(Entries.Gifts));
        Assert.Equal("CloseBtn", Focused!.Name); // an OK too many buys nothing
        Keys(Key.Right);
        Choose(Front.gcom.Child("gift.buybutton"));
        BackToHub();
        // 100 less 20 leaves 80. The bag for 10 is still on offer, which keeps the gift button.
        Assert.Equal((80, coins + 5, true), (Account.diamond, Account.coin, Hub.ShowsGift));
    }

    [Fact]
    public void A_gift_that_comes_and_ends_while_the_chests_have_the_focus_lights_no_second_button()
    {
        Veteran();
        Open();
        BackToHub();
        var chest = FocusAfter(Hub.gcom.Child("BattleBtn"), Key.Left);
        GameManager.netdata.NetHolidayGiftBagList.Add(Bag(1, 10, 2));
        Assert.Equal([Popup], ReturnToHub());
        Assert.Equal((chest, true), (Focused, Hub.ShowsGift));
        Assert.Empty(Lit());

        Clock += TimeSpan.FromHours(2);
        Host.Run(.1f);
        Assert.Equal((chest, false), (Focused, Hub.ShowsGift));
        Assert.Empty(Lit());

        // While a chest has the focus, no hub button may be on the chosen page of its "tvchoose"
        // controller.
        string[] Lit() => [.. Entries.All.Where(entry => Page(entry, "tvchoose") == 1).Select(entry => entry.Name)];
    }
}
