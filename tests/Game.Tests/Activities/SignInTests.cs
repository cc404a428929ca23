/*
 * Plays the daily sign-in through simulated keys and clicks, in the hub popup and on the market
 * page. Most tests prepare the popup with SetSign, show the hub or the market, then move Clock and
 * let the host run frames so that the game meets the new date. What was granted is read back from
 * Account.signInIndex, the coins and Extras. The last test covers the newcomers' activity, which
 * has its own popup and market tab.
 */
using static Lampshore.Game.ActivityPanelType;

namespace Lampshore.Tests.Activities;

public class SignInTests : ActivityTest
{
    /// <summary>
    /// No save entry yet counts as zero, so a test may compare before any extra was granted. A
    /// member's sign-in adds 10.
    /// </summary>
    static int Extras => Save.GetMaterialSaveById(62)?.count ?? 0;

    [Fact]
    public void The_hub_offers_the_day_once_and_neither_a_restart_nor_a_clock_set_back_brings_another()
    {
        MainMenu.SetSign();
        MainMenu.GetInstance().Show(true);
        var popup = Assert.IsType<SignInPanel>(Front);
        Picture("sign-in-popup");
        int coins = Account.coin;
        var day = Data.GetSignInInfo(Account.signInRewardsId)!.rewardList[0].reward;
        Press(Focused!);
        Assert.Equal((RewardType.Coin, coins + day.count), (day.type, Account.coin));
        Assert.Equal((popup, "close"), (Front, Focused!.Name)); // the button now sells the membership
        Choose(popup.gcom.Child("signInCom.signInBtn"));
        Assert.StartsWith("只有会员", FrontName);
        BackTo(popup);

        // The clock now stands before the day that was signed. The press below must therefore
        // leave the index at 1 and the coins unchanged, and without a membership Extras stays 0.
        Restart(() => Clock -= TimeSpan.FromDays(2));
        MainMenu.SetSign();
        OpenMarket(signIn);
        Assert.False(Badge(signIn));
        Press(Page.Button("signInBtn"));
        Assert.Equal((1, coins + day.count, 0), (Account.signInIndex, Account.coin, Extras));
    }

    [Fact]
    public void A_program_that_is_left_open_offers_each_new_day_in_the_hub()
    {
        MainMenu.SetSign();
        MainMenu.GetInstance().Show(true);
        BackTo(MainMenu.Current);
        ShopPanel.GetInstance().Show(true);
        BackTo(MainMenu.Current);
        // One in the morning of the next day. The popup comes when Escape uncovers the hub again.
        Clock = Clock.Date.AddDays(1).AddHours(1);
        ShopPanel.GetInstance().Show(true);
        Keys(Key.Escape);
        Assert.Equal("SignInPanel", FrontName);
        BackTo(MainMenu.Current);

        // This time the hub is already in front, so a second of frames alone must bring the popup.
        Clock = Clock.Date.AddDays(1).AddHours(9);
        Host.Run(1);
        Assert.Equal("SignInPanel", FrontName);
    }

    [Fact]
    public void A_screen_that_comes_up_before_the_popup_is_not_covered_by_it()
    {
        MainMenu.SetSign();
        MainMenu.GetInstance().Show(true);
        Host.RunUntil(() => SignInPanel.Current != null); // built, but not yet shown
        ShopPanel.GetInstance().Show(true);
        Host.Run(2);
        Assert.Equal("ShopPanel", FrontName);
        Keys(Key.Escape);
        Assert.Equal("SignInPanel", FrontName);
    }

    [Fact]
    public void By_mouse_a_member_signs_in_and_the_popup_closes_after_the_rewards()
    {
        Save.AddMonthlyPassExpirationTime(1);
        MainMenu.SetSign();
        MainMenu.GetInstance().Show(true);
        Click(Front.gcom.Child("signInCom.signInBtn"));
        Click(Front.gcom.Child("CloseBtn"));
        Host.Run(2);
        Assert.Equal((null, 10), (SignInPanel.Current, Extras));
    }

    [Fact]
    public void Midnight_opens_the_next_day_under_the_open_screen_and_four_o_clock_brings_no_second_extra()
    {
        Save.AddMonthlyPassExpirationTime(1);
        // 23.9 hours is 23:54. Ten minutes more make 00:04 of the next day, and five hours after
        // that it is 05:04, still the same day, so the third attempt is refused at index 2 and 20
        // extras.
        Clock = Clock.Date.AddHours(23.9);
        OpenMarket(signIn);
        Assert.True(Badge(signIn));
        Press(Page.Button("signInBtn"));
        Assert.Equal((1, 10, false), (Account.signInIndex, Extras, Badge(signIn)));

        Clock += TimeSpan.FromMinutes(10);
        Host.Step();
        Assert.True(Badge(signIn));
        Picture("sign-in-second-day");
        Press(Page.Button("signInBtn"));
        Clock += TimeSpan.FromHours(5);
        Host.Run(2);
        Choose(Page.Button("signInBtn"));
        Assert.Equal(("今天已签到，请明天再来吧！", 2, 20), (FrontName, Account.signInIndex, Extras));
    }

    [Fact]
    public void The_last_day_of_a_plan_keeps_its_extra_for_a_new_member_and_the_next_day_begins_a_new_plan()
    {
        Save.ResetSignInSave(resetSignInTime: true);
        // With 29 days signed, the next press takes day 30.
        Account.signInIndex = 29;
        OpenMarket(signIn);
        Press(Page.Button("signInBtn"));
        Picture("sign-in-plan-done");
        // Read after the day's own reward, so that the membership's 10 can be told apart from it.
        int extras = Extras;
        Save.AddMonthlyPassExpirationTime(1);
        Host.Step();
        Assert.True(Badge(signIn));
        Press(Page.Button("signInBtn"));
        Assert.Equal((30, extras + 10), (Account.signInIndex, Extras));

        // The index starts over at 1 instead of going on to 31.
        Clock += TimeSpan.FromDays(7);
        Host.Run(2);
        Press(Page.Button("signInBtn"));
        Assert.Equal(1, Account.signInIndex);
    }

    [Fact]
    public void The_newcomers_popup_grants_one_day_a_day_before_its_lantern_is_lit()
    {
        // The first day pays 100 and the second 20, so the totals below are 100 and then 120.
        Serve(Activity(NetActivityType.ActivitySign, Item(0, Coins(100), Coins(20))));
        int coins = Account.coin;
        MainMenu.GetInstance().Show(true);
        Host.RunUntil(() => ActivitySignPanel.Current != null);
        Assert.Equal(coins + 100, Account.coin);
        BackTo(MainMenu.Current);
        OpenMarket(ActivitysignIn);
        Keys(Key.Left);
        Assert.Same(Market.GetButtonCom(ActivitysignIn), Focused);

        Clock += TimeSpan.FromDays(1);
        Host.Run(2);
        BackTo(MainMenu.Current);
        OpenMarket(signIn);
        // Opening the market adds nothing to the popup's grant, and with both days paid the tab is
        // gone.
        Assert.Equal(coins + 120, Account.coin);
        Assert.DoesNotContain(ActivitysignIn, Market.ShownTabs);
    }
}
