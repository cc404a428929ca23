/*
 * Tests the row of four chests and the panels that open them. Chests are won into free places,
 * unlock by the clock, wait in a queue for members, or are opened at once for diamonds. Most tests
 * win chests, open the hub, act on a slot and compare the row as a short string with the diamonds
 * left. The clock is moved by hand and the game restarted to show that unlocking goes on while the
 * program is closed.
 */
using Lampshore.Engine.Ui;
using static Lampshore.Game.BoxType;

namespace Lampshore.Tests.Chests;

public sealed class ChestTests : LuckTest
{
    public ChestTests()
    {
        Veteran();
        // Brings the diamonds to exactly 1000, from which the prices in the asserts are
        // subtracted.
        Save.AddDiamond(1000 - Account.diamond);
    }

    /// <summary>
    /// One word for each slot, so "unlocking 2 3 1" is a running chest and three queued ones with
    /// their places. Ready is tested before unlocking, and a number appears only when none of the
    /// other states applies.
    /// </summary>
    static string Row => string.Join(' ', Save.boxsave.Select(slot =>
        slot.IsEmpty ? "-" : slot.State == 1 ? "ready" : slot.IsUnlocking ? "unlocking" : slot.IsLocked ? "locked" : $"{slot.iswaiting}"));

    static UiComponent Slot(int index) => BoxListPanel.Current!.gcom.Button($"slots.box{index}");

    static void Win(params BoxType[] chests) => Array.ForEach(chests, chest => Save.GetBox(chest));

    [Fact]
    public void A_chest_unlocks_while_the_program_is_closed_and_pays_once()
    {
        Win(WoodBox, SuperBox);
        OpenHub();
        Choose(Slot(0));
        Keys(Key.Return);
        Assert.Equal("unlocking locked - -", Row);
        // While the first chest is unlocking a second cannot be started, so its dialog puts the
        // focus on the close button and the row stays as it is.
        Choose(Slot(1));
        Assert.Equal(("BoxDetailPanel", "CloseBtn"), (FrontName, Focused!.Name));

        Restart(() => Clock += TimeSpan.FromMinutes(31));
        OpenHub();
        Assert.Equal("ready locked - -", Row);
        // Turning the clock back leaves only 11 minutes since the start. The chest has already
        // been seen as ready and must still open.
        Clock -= TimeSpan.FromMinutes(20);
        int coins = Account.coin;
        MoveTo(Slot(0));
        WatchTransactions();
        Pass(.3);
        Picture("row-ready");
        // Five quick presses, but the coins may rise by one payment only, which lies between 400
        // and 600.
        for (int press = 0; press < 5; press++) Host.Press(Key.Return);

        Restart();
        Assert.Equal(("- locked - -", 1000), (Row, Account.diamond));
        Assert.InRange(Account.coin - coins, 400, 600);
        // A new chest takes the first free place, here the one just emptied, and not the place
        // after the last chest.
        Win(GoldBox);
        Assert.Equal("locked locked - -", Row);
    }

    [Fact]
    public void From_an_opened_chest_the_focus_goes_on_to_the_next_that_can_be_started()
    {
        Win(WoodBox, SuperBox);
        // A start an hour ago makes the first chest ready, so choosing it opens it without a
        // question.
        Save.UpdateBoxStartTime(Clock.AddHours(-1), 0);
        OpenHub();
        Choose(Slot(0));
        Assert.IsType<RewardPubPanel>(Front);
        BackTo(MainMenu.Current);
        Assert.Same(Slot(1), Focused);
    }

    /// <summary>
    /// The price does not move the same way for both kinds: from 350 to 400 seconds the DiamondBox
    /// falls from 80 to 79, while the SuperBox goes from 96 to 119.
    /// </summary>
    [Theory]
    [InlineData(DiamondBox, 350, 80)]
    [InlineData(DiamondBox, 400, 79)]
    [InlineData(SuperBox, 350, 96)]
    [InlineData(SuperBox, 400, 119)]
    public void Opening_at_once_costs_by_the_time_left(BoxType type, int elapsed, int price)
    {
        Win(type);
        Save.UpdateBoxStartTime(Clock.AddSeconds(-elapsed), 0);
        OpenHub();
        string before = Collection;
        WatchTransactions();
        Click(Slot(0));
        Choose(Front.gcom.Child("body.n23"));
        Assert.Equal(type, Assert.IsType<RewardPubPanel>(Front).Shown.Chest);
        Assert.Equal((1000 - price, "- - - -"), (Account.diamond, Row));
        // Paying and emptying the slot is not enough; some hero or copy must have been granted
        // too.
        Assert.NotEqual(before, Collection);
    }

    [Fact]
    public void A_members_queue_can_be_jumped_and_runs_on_while_the_program_is_closed()
    {
        Account.monPassExpTime = Clock.AddDays(3);
        Win(WoodBox, GoldBox, DiamondBox, SilverBox);
        OpenHub();
        Choose(Slot(3));
        Keys(Key.Return);
        // The silver chest was third in the queue and jumps to first, which moves gold to 2 and
        // diamond to 3. The chest that is already unlocking is not displaced.
        Assert.Equal("unlocking 2 3 1", Row);
        Settle();
        Picture("row-queue");

        Restart(() => Clock += TimeSpan.FromHours(3));
        OpenHub();
        Assert.Equal("ready unlocking 1 ready", Row);
        Assert.Equal(0, Save.boxsave[0].OpenNowPrice);
        // The gold chest counts from the moment the silver one was done, not from the reopening:
        // of the 10,800 seconds the two before it took 9000, which leaves 1800. The 30 seconds
        // above that allow for the time the test itself takes.
        Assert.InRange(Save.boxsave[1].Elapsed, 1800, 1830);
    }

    [Fact]
    public void When_a_new_member_starts_a_chest_the_others_queue_behind_it()
    {
        Win(WoodBox, GoldBox, SilverBox);
        OpenHub();
        // Membership begins after the chests were won, so none is queued yet. Starting the middle
        // one has to number the others in the order of their slots.
        Account.monPassExpTime = Clock.AddDays(3);
        Choose(Slot(1));
        Keys(Key.Return);
        Assert.Equal("1 unlocking 2 -", Row);
    }

    [Fact]
    public void Behind_a_queued_chest_that_is_opened_at_once_the_others_move_up()
    {
        Account.monPassExpTime = Clock.AddDays(3);
        Win(WoodBox, GoldBox, SilverBox);
        OpenHub();
        Choose(Slot(1));
        Choose(Front.gcom.Child("body.n23"));
        // Slot 1 was first in the queue. With it gone the silver chest moves from 2 to 1, but
        // stays in its own slot.
        Assert.Equal("unlocking - 1 -", Row);
    }

    [Fact]
    public void The_shop_sells_its_chest_without_touching_the_row()
    {
        Account.monPassExpTime = Clock.AddDays(3);
        Save.AddCoin(3500);
        BoxDetailPanel.GetInstance().OpenInShop(MemberBox);
        // A slot of -1 marks a chest that belongs to no place in the row, so buying it must
        // neither fill nor clear one.
        Assert.Equal(-1, BoxDetailPanel.Current.Slot);
        Keys(Key.Return);
        Assert.Equal((true, "- - - -"), (Account.memberBoxBuyTime.IsSet(), Row));
    }

    [Fact]
    public void Won_chests_arrive_over_any_screen_and_none_of_their_actions_is_dropped()
    {
        Win(WoodBox);
        OpenHub();
        CallHeroPanel.GetInstance().Show(true);
        List<string> told = [];
        RewardBoxPanel.GetInstance().Refresh(GoldBox, () => told.Add("taken"), () => told.Add("landed"),
            hideComplete: () => told.Add("gone"));
        Keys(Key.Return);
        // The second chest is added right after the first is accepted. Its callback must wait its
        // turn and still be called, so the test runs until all four have reported and then checks
        // their order.
        BoxListPanel.BattleAddBox([Save.GetBox(SilverBox)], () => told.Add("beamed"));
        Pass(1.2);
        Picture("row-flight");
        Host.RunUntil(() => told.Count == 4);
        Assert.Equal(["taken", "landed", "gone", "beamed"], told);
        // Another panel covers the hub, so the row must not remain visible after the flight. Slot
        // 1 is looked at later to see that the gold chest landed there.
        Assert.False(Slot(0).ActiveInScene);
        BackTo(MainMenu.Current);
        Click(Slot(1));
        Assert.Equal("黄金宝箱", Front.gcom.Text("body.n2.title").Text);
    }

    [Fact]
    public void A_chest_without_room_is_opened_for_diamonds_unless_it_is_given_up()
    {
        Win(WoodBox, WoodBox, WoodBox, WoodBox);
        int taken = 0;
        OpenHub();
        RewardBoxPanel.GetInstance().Refresh(SuperBox, () => taken++);
        // Escape asks whether to give the chest up, and the test backs out of that before paying.
        // The detour must not call the callback a second time, and the four chests in the row stay
        // untouched.
        Keys(Key.Return, Key.Escape);
        Assert.Equal("要放弃这个宝箱吗", FrontName);
        Keys(Key.Return, Key.Return);
        Agree();
        Assert.Equal(8, Assert.IsType<OpenBoxPanel>(Front).rewarditemlist.Count);
        Assert.Equal((1, 1000 - 96, 4), (taken, Account.diamond, Save.GetBoxCount()));
        Picture("open-super");
    }

    [Fact]
    public void Of_two_chests_without_room_one_can_be_saved_and_the_other_given_up()
    {
        Config.SkipQuickJumpLogic = true;
        OpenHub();
        BoxOverflowPanel.GetInstance().Open(WoodBox, GoldBox);
        var overflow = Front;
        Keys(Key.Return);
        Agree();
        Assert.IsType<OpenBoxPanel>(Front);
        BackTo(overflow);
        // After the wood chest is opened for 5 diamonds the focus passes to the one that is left.
        // Giving that up costs nothing and closes the panel.
        Assert.Equal("open1", Focused!.Name);
        Keys(Key.Escape, Key.Left, Key.Return);
        Settle();
        Assert.Equal((null, 1000 - 5), (BoxOverflowPanel.Current, Account.diamond));
    }

    [Fact]
    public void A_star_chest_is_granted_with_its_mark()
    {
        int marks = 0, coins = Account.coin;
        RewardChallengeBoxPanel.GetInstance().Refresh(LuckyBox, [new(RewardType.Coin, 0, 70)], 15, act: null, () => marks++);
        Keys(Key.Return);
        // The second press comes at once and must not grant the 70 coins or the mark again.
        Host.Press(Key.Return);
        Assert.Equal((1, coins + 70, null), (marks, Account.coin, RewardChallengeBoxPanel.Current));
    }

    [Fact]
    public void An_exchange_in_the_king_chest_takes_back_exactly_what_the_card_gave()
    {
        Config.SkipQuickJumpLogic = true;
        // Level and copies of each card before the chest, to find afterwards which cards it
        // changed.
        var before = Save.cardsaves.ToDictionary(card => card.ID, card => (card.Level, card.Count));
        int ended = 0;
        OpenHub();
        OpenBoxPanel.GetInstance().Open(KingBox, () => ended++);
        Pass(.5);
        Picture("open-drop");
        var chest = Assert.IsType<OpenBoxPanel>(Front);
        var whole = chest.rewarditemlist.First(card => card.re.type == RewardType.Hero);
        // The chest allows two exchanges. Each must give a different whole hero and lower the
        // remaining count to 1 and then to 0, after which the focus goes to the way out.
        for (int left = 1; left >= 0; left--)
        {
            int given = whole.re.id;
            Choose(whole.ChangeButton);
            Settle();
            Assert.Equal((RewardType.Hero, left), (whole.re.type, chest.changecout));
            Assert.NotEqual(given, whole.re.id);
        }
        Assert.Same(chest.control.backBtn, Focused);
        int[] kept = [.. chest.rewarditemlist.Where(card => card.IsOfHero).Select(card => card.re.id).Order()];
        Keys(Key.Return);
        BackTo(MainMenu.Current);

        Restart();
        // The changed cards must be exactly those the chest ended with. A hero that was exchanged
        // away but left a level or a copy behind would show up as an extra id.
        Assert.Equal(kept, Save.cardsaves.Where(card => before[card.ID] != (card.Level, card.Count)).Select(card => card.ID).Order());
        Assert.Equal(1, ended);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_the_program_in_a_king_chest_leaves_its_heroes_counted(bool exchanges)
    {
        int before = Save.GetCardNum();
        Rng.Seed(3);
        OpenBoxPanel.GetInstance().Open(KingBox);
        // The count rises as soon as the chest opens, before anything is confirmed, which is why
        // closing the program here must not lose a hero.
        Assert.True(Save.GetCardNum() > before);
        if (exchanges) Choose(OpenBoxPanel.Current.rewarditemlist.First(card => card.re.type == RewardType.Hero).ChangeButton);

        Restart();
        var collector = Data.achievementlist.First(row => row.type == TaskType.HeroGain);
        // The achievement keeps its own count of heroes, and an exchange both takes and gives one,
        // so the two numbers are compared after the restart.
        Assert.Equal(Save.GetCardNum(), Save.GetAchievementSave(collector.ID)!.finishcount);
    }

    [Fact]
    public void The_hostess_sells_a_great_chest_and_the_marquee_tells_of_its_heroes()
    {
        ShopBoxDetailPanel.GetInstance().Open(new() { type = LegendBox }, price: 300);
        Keys(Key.Return);
        Assert.IsType<OpenBoxPanel>(Front);
        Assert.Equal((700, null), (Account.diamond, ShopBoxDetailPanel.Current));
        Keys(Key.Return);
        Assert.Contains(Manager.RollMessageQue, line => line.Contains("中开出了"));
    }
}
