/*
 * Buys the membership from the hub, a rune page, the sign-in and the tower, and checks what it
 * changes at each place, from the queue of chests to its end. The tests walk through the panels by
 * key, and JoinAndReturnTo carries the purchase from the question back to the screen where it was
 * asked. Where a benefit depends on what was done before joining, that step has to come first in
 * the test.
 */
namespace Lampshore.Tests.Shop;

public sealed class MembershipTests : ShopTest
{
    [Fact]
    public void Buying_it_queues_the_chests_and_shows_its_end()
    {
        Save.GetBox(BoxType.WoodBox);
        Save.GetBox(BoxType.GoldBox);
        Choose(Hub.ButtonOf(MainMenu.Entries.Membership));
        var panel = Assert.IsType<MonthCardPanel>(Front);
        Keys(Key.Return);
        Assert.Equal("是否花费20￥购买会员", FrontName);
        Pay();
        Assert.Contains("已获得会员所有权益", Toasts);
        // With both chests there before the purchase, the first starts to unlock and the second
        // waits behind it.
        Assert.Equal((true, 1, 200), (Save.boxsave[0].IsUnlocking, Save.boxsave[1].iswaiting, Account.diamond));

        BackTo(panel);
        Host.Run(3);
        Picture("member");
        Assert.EndsWith("2030/06/15 00:00", panel.gcom.Text("body.maturityTimeText").FilledText);
        BackTo(Hub);
        Assert.False(Hub.ButtonOf(MainMenu.Entries.Membership).Visible);
    }

    [Fact]
    public void The_chest_that_is_being_looked_at_unlocks_first()
    {
        Save.GetBox(BoxType.WoodBox);
        Save.GetBox(BoxType.GoldBox);
        // Looking at the second chest before joining turns the order round: slot 1 unlocks and
        // slot 0 waits.
        BoxDetailPanel.GetInstance().Open(Save.boxsave[1]);
        BecomeMember();
        Assert.Equal((1, true), (Save.boxsave[0].iswaiting, Save.boxsave[1].IsUnlocking));
    }

    [Fact]
    public void Its_end_is_told_in_the_open_shop_and_dissolves_the_queue_of_chests()
    {
        BecomeMember();
        OpenShop();
        // Set 41 seconds before the end, the counter has to read 40 after the short run. The
        // minute added later then carries the clock past the end.
        Clock = MonthCardPanel.End.AddSeconds(-41);
        Host.Run(.2f);
        Assert.EndsWith("40秒", Shop.shopList[0].Text("MonthCardRemainTimeText").FilledText);
        // Two chests are needed, as the second can only wait while the first unlocks.
        for (int chest = 0; chest < 2; chest++) Save.GetBox(BoxType.GoldBox);
        Assert.True(Save.IsWaiting());
        Clock += TimeSpan.FromMinutes(1);
        Host.Run(.2f);
        Assert.Equal(("您的会员已经到期！", false), (FrontName, Save.IsWaiting()));
        Assert.False(Shop.shopList[0].Controller("MonthCardState").IsOn);
    }

    [Theory]
    [InlineData(PushPanel.Summons, "CallHeroPanel")]
    [InlineData(PushPanel.Membership, "MonthCardPanel")]
    public void An_offer_comes_once_and_leads_to_its_screen(int offer, string screen)
    {
        // Each offer has its own trigger, and leaving the shop brings it up. The Escape at the end
        // of the test must reach the hub, which shows that the offer does not come twice.
        if (offer == PushPanel.Summons) Save.UpdatePushTrigger(true);
        else Save.GetBox(BoxType.WoodBox);
        OpenShop();
        Keys(Key.Escape);
        Assert.Equal(offer, Assert.IsType<PushPanel>(Front).type);
        Host.Run(1);
        Picture($"push{offer}");
        Choose(Front.gcom.Child(offer == PushPanel.Summons ? "gocall" : "MemberBtn"));
        Assert.Equal(screen, FrontName);
        Keys(Key.Escape);
        Assert.Same(Hub, Front);
    }

    [Fact]
    public void Bought_at_a_members_rune_page_it_opens_that_page()
    {
        Choose(Hub.ButtonOf(MainMenu.Entries.Runes));
        var page = Front.gcom.Button("group2");
        Choose(page);
        JoinAndReturnTo(RuneMenuPanel.Current);
        Assert.False(page.Controller("c2").IsOn);
        Choose(page);
        Assert.Equal(2, Assert.IsType<RuneGroupPanel>(Front).index);
    }

    [Fact]
    public void Bought_after_the_sign_in_it_gives_that_days_extra()
    {
        // A new day makes a new sign-in available. It is taken before joining, so that the
        // member's extra is still owed afterwards.
        Clock += TimeSpan.FromDays(1);
        Host.Step();
        BackTo(Hub);
        var signIn = SignInPanel.GetInstance();
        signIn.Show(true);
        Keys(Key.Return);
        BackTo(signIn);
        Choose(signIn.gcom.Child("signInCom.signInBtn"));
        JoinAndReturnTo(signIn);
        // Joining does not hand over the ticket by itself; the next OK on the sign-in does.
        Assert.False(Account.signInGainTicket);
        Keys(Key.Return);
        Assert.Equal(("RewardPubPanel", true), (FrontName, Account.signInGainTicket));
    }

    [Fact]
    public void Bought_in_the_tower_it_gives_the_second_try()
    {
        Choose(Hub.ButtonOf(MainMenu.Entries.Challenges));
        var entrance = Assert.IsType<ChallengeEntrancePanel>(Front);
        // The run is started and its team fixed before the button is chosen, which then leads to
        // the tip about a lost try.
        TowerRun.Start(0);
        TowerRun.FixTeam();
        Choose(entrance.bossChallengeBtn);
        var tip = Assert.IsType<BCDeadTipPanel>(Front);
        Keys(Key.Right, Key.Return);
        JoinAndReturnTo(tip);
        Keys(Key.Return);
        Assert.StartsWith("是否使用会员特权立即重置挑战", FrontName);
        BackTo(entrance);
        Assert.Contains("1/2", entrance.bossChallengeBtn.Text("count").FilledText);
    }

    /// <summary>From the question whether the player wants to become a member.</summary>
    void JoinAndReturnTo(GPanelBase screen)
    {
        // Agree leads to the membership's screen, OK there asks for the payment, and Pay settles
        // it. BackTo then closes what lies above the given screen, which must still be open
        // underneath.
        Agree();
        Assert.IsType<MonthCardPanel>(Front);
        Keys(Key.Return);
        Pay();
        BackTo(screen);
    }
}
