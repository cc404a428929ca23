/*
 * Checks the hub's buttons: which are present, where the arrows lead, what a click opens, and how
 * locks, marks and sky follow the save and the clock. Progress, membership and mode are set before
 * the hub opens, because they decide which buttons it has. Most walks go through FocusAfter, which
 * gives the button that has the focus after a key. The chests beside the rows have a control of
 * their own, so some tests look at both controls to see who has the keys.
 */
using System.Numerics;
using Lampshore.Engine.Figures;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Menu;

public class HubButtonTests : HubTest
{
    /// <summary>
    /// Y grows downwards on the screen, so up is the negative direction.
    /// </summary>
    static readonly (Key Key, Vector2 Way)[] arrows =
        [(Key.Up, -Vector2.UnitY), (Key.Down, Vector2.UnitY), (Key.Left, -Vector2.UnitX), (Key.Right, Vector2.UnitX)];

    /// <summary>
    /// Worked out anew at each use. The exit button is no entry, so tests that need it append
    /// "CloseBtn".
    /// </summary>
    static string[] Shown => [.. Entries.All.Where(entry => Hub.ButtonOf(entry).ActiveInScene).Select(entry => entry.Name)];

    [Fact]
    public void Back_and_the_door_ask_before_leaving()
    {
        Veteran();
        OpenHub();
        Keys(Key.Escape);
        Assert.Equal("WarnNoticePanel", FrontName);
        Keys(Key.Escape);
        Assert.Equal(("MainMenu", false), (FrontName, Runtime.QuitRequested));
        Click(Hub.gcom.Child("CloseBtn"));
        Settle();
        // The focus starts on "no", so a hasty OK does not leave the game.
        Assert.Equal("NoBtn", Focused!.Name);
        Click(WarnNoticePanel.Current.gcom.Child("notice.YesBtn"));
        Host.RunUntil(() => Runtime.QuitRequested, seconds: 1);
    }

    [Fact]
    public void Whichever_buttons_are_present_the_arrows_reach_them_all_and_go_their_own_way()
    {
        foreach (var (stages, isMember) in new[] { (1, false), (20, false), (20, true) })
        {
            Veteran(stages);
            if (isMember) Account.monPassExpTime = Clock.AddDays(3);
            OpenHub();
            // The list grows while the loop runs over it: each new button is appended and later
            // tried with all four arrows. An index is needed, as a foreach would throw once the
            // list changed.
            var reached = new List<UiObject> { Focused! };
            for (int i = 0; i < reached.Count; i++)
            {
                foreach (var (key, way) in arrows)
                {
                    var next = FocusAfter(reached[i], key);
                    // The chests are no hub buttons and have their own test, so a step onto them
                    // is not followed.
                    if (next.IsWithin(Hub.Chests.gcom)) continue;
                    // The dot product is the distance travelled in the direction of the key. Right
                    // from x 500 to x 650 gives 150 and passes; 80 to the right, or any step to
                    // the left, fails. Staying on the same button is allowed.
                    Assert.True(next == reached[i] || Vector2.Dot(next.RootCenter - reached[i].RootCenter, way) > 100,
                        $"{reached[i].Name} {key}");
                    if (!reached.Contains(next)) reached.Add(next);
                }
            }
            // Sorted on both sides, as the order of discovery does not matter. It fails for a
            // button that no arrow reaches and for one reached though it is not shown.
            Assert.Equal(Shown.Append("CloseBtn").Order(), reached.Select(button => button.Name).Order());
            Hub.Close();
        }
    }

    [Fact]
    public void Up_and_down_take_the_button_most_in_line()
    {
        Veteran();
        Open();
        Assert.Equal("challenge", Focused!.Name);
        (Key, string)[] walk =
        [
            (Key.Down, "HeroBtn"), (Key.Left, "BattleBtn"), (Key.Up, "ShopPanelBtn"), (Key.Right, "challenge"), (Key.Right, "CallBtn"),
            (Key.Right, "ChallengeEntrance"), (Key.Down, "ChessPlayerBtn"), (Key.Up, "RuneOnBtn"), (Key.Down, "ChessPlayerBtn"),
            (Key.Down, "CloseBtn"), (Key.Left, "GiftBtn"),
        ];
        // Each step starts where the last one ended, so a row put in or taken out changes the
        // start of all that follow.
        foreach (var (key, expected) in walk) Assert.Equal(expected, FocusAfter(Focused!, key).Name);
    }

    [Fact]
    public void Every_button_opens_its_screen_to_a_click_and_has_the_focus_afterwards()
    {
        Veteran();
        Open();
        foreach (string name in Shown)
        {
            Click(Hub.gcom.Child(name));
            // The same screen may be met more than once on the way back, but no second one may
            // come along.
            Assert.Single(BackToHub().Distinct());
            Assert.Equal(name == Entries.TopUp.Name ? Entries.Shop.Name : name, Focused!.Name); // it opens a page of the shop
        }
    }

    [Fact]
    public void A_click_counts_down_to_the_lower_edge_of_each_button_and_on_its_letters()
    {
        Veteran();
        Open();
        Settle();
        foreach (string name in Shown.Append("CloseBtn"))
        {
            var button = Hub.gcom.Component(name);
            // Some buttons carry their title on a plate; the others are measured by the title
            // itself.
            var sign = button.Find("plate") ?? button.Child("title");
            var letters = sign.RootBounds;
            foreach (float y in (float[])[letters.MidY, letters.Bottom - 5])
                Assert.True(UiRoot.Instance.Pointer.TargetAt(new(letters.MidX, y)) == button, $"{name} at {letters.MidX}, {y}");
        }
    }

    [Fact]
    public void The_pointer_finds_the_leaderboard_before_any_feature_is_unlocked()
    {
        Veteran(stages: 1);
        Open();
        Assert.DoesNotContain(Entries.Ladder.Name, Shown);
        // The click turns the game to the pointer, and with it the leaderboard's button appears,
        // although its entry was not shown before.
        Host.Click(new(1700, 60));
        Click(Hub.ButtonOf(Entries.Ladder));
        Assert.Equal("TopRankPanel", FrontName);
    }

    [Theory]
    [InlineData("RuneOnBtn", 0, "MainMenu", "通过冒险模式1-8后解锁")]
    [InlineData("CallBtn", 0, "CallHeroPanel", null)]
    [InlineData("challenge", 0, "请完成新手引导解锁！", null)]
    [InlineData("MasterBtn", 0, "请完成新手引导解锁！", null)]
    [InlineData("ShopPanelBtn", ChainState.MasterTasks, "请前往大师之路", null)]
    public void A_locked_button_says_what_it_takes(string name, int lesson, string front, string? toast)
    {
        Save.SetGuide(0, lesson);
        Lessons.AdventureTip.Set(1);
        Save.UpdateGuideFinish();
        OpenHub();
        Click(Hub.gcom.Child(name));
        // FrontName gives a dialog's text, so a refusal by dialog stands in the front column,
        // while a toast leaves the screen's name there. The summon button opens its screen even
        // though its lock is on. A second toast would make SingleOrDefault throw.
        Assert.Equal((front, toast, true), (FrontName, Toasts.SingleOrDefault(), Hub.gcom.Button(name).Controller("lock").IsOn));
    }

    [Theory]
    [InlineData(1, false, false, "GiftBtn")]
    [InlineData(2, false, false, "MemberBtn RechargeBtn GiftBtn")]
    [InlineData(2, true, false, "RechargeBtn GiftBtn")]
    [InlineData(2, false, true, "RechargeBtn SettingBtn email bindBtn")]
    public void The_dock_depends_on_progress_membership_and_mode(int stages, bool member, bool visitor, string expected)
    {
        HubEntry[] depending = [Entries.Membership, Entries.TopUp, Entries.GiftCode, Entries.Settings, Entries.Mail, Entries.Binding];
        Veteran(stages);
        if (member) Account.monPassExpTime = Clock.AddDays(3);
        if (visitor)
        {
            GameManager.gamenettype = GameNetType.INTERNET;
            Tavik.Instance.InternalNetwork = false;
        }
        PlatformConfig.GetInstance().localgiftcodeList.Clear();
        // The payer is a visitor in all rows, but the binding button is expected only where the
        // network type is changed too.
        Rivizide.GetInstance().CurrentPayer = () => new(1, "guest", 30, 0, IsVisitor: true, VisitorPayments.Unlimited);
        Open();
        // Intersect keeps the order of Shown, which is that of Entries.All, so the expected names
        // must be written in that order.
        Assert.Equal(expected, string.Join(' ', Shown.Intersect(depending.Select(entry => entry.Name))));
    }

    [Fact]
    public void Buildings_are_dark_and_still_while_locked_and_come_alive_with_the_focus()
    {
        Veteran(stages: 1);
        Open();
        List<Figure> On(HubEntry entry) => [.. Hub.ButtonOf(entry).Get<HubIsle>()!.Building.Owner.GetAllWithin<Figure>()];

        Keys(Key.Right);
        // One frame passes before the figures are read, so that the new focus can reach their
        // animation.
        Host.Step();
        Assert.Equal(["idle1", "idle2", "victory"],
            On(Entries.Adventure).Concat(On(Entries.Summon)).Select(figure => figure.AnimationName));
        // The focus goes on to the challenges, which one stage leaves locked: no figure there
        // celebrates, and a fill of .3 darkens the building.
        Keys(Key.Right);
        Host.Step();
        Assert.Equal([("idle1", .3f), ("idle1", 0), ("idle", 0)],
            On(Entries.Challenges).Concat(On(Entries.Summon)).Select(figure => (figure.AnimationName, figure.Tint.FillPhase)));
        Assert.Equal("通过冒险1-10后解锁", Hub.ButtonOf(Entries.Challenges).Text("notice").Text);
    }

    [Fact]
    public void Marks_follow_the_save()
    {
        Veteran();
        Save.activitySignSave.rewards = [new(RewardType.Coin, 0, 5)];
        Account.ActivitySign = 1; // all its days are taken
        Open();
        Assert.Equal((1, 0, 2), (Page(Entries.Ranked, "redPoint"), Page(Entries.Bag, "c1"), Page(Entries.Activities, "c1")));

        Account.bigReward[0] = true;
        Account.CurrentOrangeActID = 901;
        GameManager.AddBagItemNew(BagItemKind.Material, 85);
        // The three changes above turn all three marks, which are read again after a return to the
        // hub.
        ReturnToHub();
        Assert.Equal((0, 3, 1), (Page(Entries.Ranked, "redPoint"), Page(Entries.Bag, "c1"), Page(Entries.Activities, "c1")));
    }

    [Theory]
    [InlineData("challenge", 2, 0)]
    [InlineData("BattleBtn", 1, 2)]
    [InlineData("MemberBtn", 1, 3)]
    public void Left_of_each_row_lies_a_chest(string start, int presses, int slot)
    {
        Veteran();
        Open();
        // This is already the first press to the left; only the row that needs two presses once
        // more.
        FocusAfter(Hub.gcom.Child(start), Key.Left);
        if (presses > 1) Keys(Key.Left);
        Assert.Equal((Hub.Chests.control, slot), (UIControlG.NowShowControlUITV, Hub.Chests.control.nowY));
        // The hub's control remembers its last button while the chests have the keys. After two
        // presses from "challenge" that is the button next to the chests, not the start, and Right
        // must lead back to it.
        var row = Hub.control.nowBtn;
        Keys(Key.Right);
        Assert.Same(row.gobj, Focused);
    }

    [Fact]
    public void A_screen_opened_from_the_chests_leads_back_to_them_and_has_no_say_in_the_next_return()
    {
        Veteran();
        Open();
        var chest = FocusAfter(Hub.gcom.Child("BattleBtn"), Key.Left);
        Entries.Shop.Open();
        BackToHub();
        Assert.Same(chest, Focused);

        // From here on the hub itself has the keys. The chest remembered from the first return
        // must not draw the focus away from the button that opens the missions.
        Hub.control.Focus();
        Hub.control.ChangeChooseBtn(Hub.ButtonOf(Entries.Missions).Get<TVBtnG>()!);
        Keys(Key.Return);
        Assert.Equal("MissionPanel", FrontName);
        BackToHub();
        Assert.Equal("AchievementBtn", Focused!.Name);
    }

    [Fact]
    public void On_the_open_hub_a_badge_lights_as_its_time_comes()
    {
        Veteran();
        Account.freeCallHero = Clock.AddSeconds(30);
        Open();
        var badge = Hub.ButtonOf(Entries.Summon).Controller("redPoint");
        Assert.False(badge.IsOn);
        // The free summon is due after 30 seconds, so the badge may be about half a minute late
        // and still pass.
        Host.Run(61);
        Assert.True(badge.IsOn);
    }

    [Theory]
    [InlineData(6, 59, "night")]
    [InlineData(7, 0, "day")]
    [InlineData(17, 59, "day")]
    [InlineData(18, 0, "night")]
    public void The_sky_follows_the_clock(int hour, int minute, string sky)
    {
        // One second past the given minute: 6:59:01 is still night and 7:00:01 is day. It is set
        // on the next day, so that the early hours do not turn the clock back.
        Clock = Clock.Date.AddDays(1).AddHours(hour).AddMinutes(minute).AddSeconds(1);
        Open();
        Assert.Equal(sky, Hub.GetControllerNowName("c4"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Ten_thousand_random_keys_leave_no_error_and_no_screen_without_focus(bool withEverything)
    {
        ClearStages(withEverything ? 20 : 0);
        Save.AddDiamond(1000);
        MainMenu.SetSign();
        Open();
        // The fixed seed gives the same keys in each run, so a failure can be repeated.
        var random = new Random(3);
        Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Return, Key.Escape];
        for (int press = 1; press <= 10_000; press++)
        {
            Host.Press(keys[random.Next(keys.Length)]);
            BattleMatchPanel.Current?.CloseEvent(); // a match would hold the keys for minutes
            // Ten such jumps make 110 hours, so the keys meet several changes of day.
            if (press % 1000 == 0) Clock += TimeSpan.FromHours(11);
            if (press % 50 == 0)
                Host.RunUntil(() => UIControlG.Listening is { TakesKeys: true, nowBtn.gobj.ActiveInScene: true }, seconds: 8);
        }
        FollowLesson();
        BackToHub();
        // A screen that failed to sign off would still have its control in this list.
        Assert.Equal([Hub.control], UIControlG.controlList);
    }
}
