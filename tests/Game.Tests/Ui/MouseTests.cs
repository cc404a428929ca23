/*
 * Plays a mouse user on the real screens: clicks, double clicks, the wheel and the back button.
 * The constructor opens the hub, and xUnit builds a new instance for each test, so each starts
 * from the main menu. Pointer events go through Input.Feed and need a Host step to take effect;
 * the tests then look at Front, Focused or the list's scroll position.
 */
using System.Numerics;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

/// <summary>What a player with a mouse expects of every screen.</summary>
public sealed class MouseTests : GameTest
{
    static readonly Vector2 corner = new(1910, 1070);

    public MouseTests()
    {
        Veteran();
        OpenHub();
    }

    static UiList Tasks => MissionPanel.Current.gcom.Shown.OfType<UiList>().First(list => list.Scroll.Range.Y > 0);

    /// <summary>
    /// Each click in the corner may close one layer at most. A notice without a No button goes away
    /// and leaves the dialog below open; one with a No button is a question and stays until the
    /// back button declines it.
    /// </summary>
    [Fact]
    public void A_click_beside_a_dialog_closes_it_but_answers_no_question()
    {
        Click(MainMenu.Current.gcom.Child("MemberBtn"));
        var dialog = Assert.IsType<MonthCardPanel>(Front);
        Host.Click(dialog.gcom.Child("body").RootCenter);
        Assert.Same(dialog, Front);

        Ui.AddNoticePanel("碎片不足", showno: false, yesact: null);
        Settle();
        Host.Click(corner);
        Assert.Same(dialog, Front);

        GameManager.Ask(new("荷包空了"));
        Settle();
        Assert.IsType<NoticePanel>(Front);
        Host.Click(corner);
        Assert.Same(dialog, Front);

        Ui.AddNoticePanel("是否开通?", showno: true, yesact: null);
        Settle();
        Host.Click(corner);
        Assert.IsType<NoticePanel>(Front);

        Keys(Key.MouseBack);
        Assert.Same(dialog, Front);
        Host.Click(corner);
        Assert.IsType<MainMenu>(Front);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_sheet_over_the_deck_editor_lets_no_click_through_and_a_click_beside_closes_it(bool cards)
    {
        var editor = CardGroupPanel.GetInstance();
        editor.Open(isPlayer: true, 1, CardGroupPanel.FromMenu);
        Settle();
        var slot = Focused!;
        if (cards) slot.Click();
        else QuickGroupPanel.GetInstance().Show(true);
        Assert.True(slot.RootBounds.Left < 190, "the slot must lie in the strip that the sheet slides over");
        // Asked before the screen settles, so the sheet must already stop clicks in the strip that
        // it has yet to slide over.
        Assert.Null(UiRoot.Instance.Pointer.TargetAt(new(190, slot.RootCenter.Y)));

        Settle();
        Host.Click(new(60, 1000));
        Assert.Same(editor, Front);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_click_opens_one_screen_and_closes_one(bool inOneFrame)
    {
        DoubleClick(MainMenu.Current.gcom.Child("HeroBtn"));
        var heroes = Assert.IsType<CardMenuPanel>(Front);
        Host.Run(1);
        CardDetailPanel.GetInstance().Open(101);
        Settle();
        DoubleClick(Front.control.backBtn);
        Assert.Same(heroes, Front);

        void DoubleClick(UiObject button)
        {
            // The place is read once, because the first click may change the screen, and the
            // second has to land on the same spot whatever lies there by then.
            var at = button.RootCenter;
            if (inOneFrame)
            {
                PointerAction[] both = [PointerAction.Down, PointerAction.Up, PointerAction.Down, PointerAction.Up];
                foreach (var action in both) Input.Feed.Point(new(action, at));
            }
            else
            {
                Host.Click(at);
                Host.Run(.15f);
                Host.Click(at);
            }
            Host.Run(.5f);
        }
    }

    [Fact]
    public void A_click_anywhere_takes_a_reward()
    {
        RewardPubPanel.GetInstance().Refresh([new(RewardType.Material, 62, 1)]);
        Settle();
        Host.Click(corner);
        Assert.IsType<MainMenu>(Front);
    }

    [Fact]
    public void The_right_button_leaves_the_screen_from_within_its_list()
    {
        OpenTasks();
        Assert.True(Focused!.IsWithin(Tasks));
        Keys(Key.MouseBack);
        Assert.IsType<MainMenu>(Front);
    }

    [Fact]
    public void A_list_stands_still_under_the_pointer_and_the_wheel_brings_the_focus_what_comes_there()
    {
        OpenTasks();
        // A list may reach below the screen, so the pointer stops 2 above whichever edge comes
        // first.
        float foot = Math.Min(Tasks.RootBounds.Bottom, Screen.Height) - 2;
        var first = Focused!;
        for (float y = first.RootCenter.Y; y < foot; y += 10) Point(new(PointerAction.Move, new(first.RootCenter.X, y)));
        Host.Run(1);
        Assert.NotSame(first, Focused);
        Assert.Equal(0, Tasks.Scroll.Y);

        Point(new(PointerAction.Move, first.RootCenter));
        Assert.True(UIControlG.GetInstance().CanShowChoose());
        // Kept from before the wheel turns, as the first item moves away with the list while the
        // pointer stays.
        var at = first.RootCenter;
        Point(new(PointerAction.Wheel, at, Wheel: 3));
        Host.Run(1);
        Assert.NotEqual(0, Tasks.Scroll.Y);
        Assert.True(Focused!.RootBounds.Contains(at.X, at.Y), "the focus must go to what has come to lie under the pointer");
        Assert.True(UIControlG.GetInstance().CanShowChoose());
    }

    /// <summary>
    /// After the wheel the focus goes to what lies under the pointer, but here the arrows come
    /// before the list has come to rest. The second of waiting shows that the late change does not
    /// pull the focus back.
    /// </summary>
    [Fact]
    public void Arrows_that_follow_the_wheel_at_once_keep_the_focus_they_have_led_on()
    {
        OpenTasks();
        var second = Tasks.Items[1].RootCenter with { X = Focused!.RootCenter.X };
        Point(new(PointerAction.Move, second));
        Point(new(PointerAction.Wheel, second, Wheel: 1));
        Host.Press(Key.Down, Key.Down);
        var led = Focused;
        Host.Run(1);
        Assert.Same(led, Focused);
    }

    [Fact]
    public void OK_first_shows_a_button_again_that_was_scrolled_out_of_sight()
    {
        OpenTasks();
        var screen = Front;
        var first = Focused!;
        // Scrolls to the end without moving the focus, so the focused button is out of sight. The
        // first OK only brings the list back to 0; the second one acts.
        Tasks.Scroll.SetShare(1);
        Keys(Key.Return);
        Host.Run(1);
        Assert.Equal((screen, first, 0), (Front, Focused, Tasks.Scroll.Y));
        Keys(Key.Return);
        Assert.NotSame(screen, Front);
    }

    [Fact]
    public void Pointing_previews_and_the_hint_speaks_to_the_device_that_was_used_last()
    {
        CardDetailPanel.GetInstance().Open(101);
        var slot = Front.gcom.Child("UpItem0");
        // Pointing alone does not count as using the mouse: the hint still names the OK key and
        // changes only with the click.
        Point(new(PointerAction.Move, slot.RootCenter));
        Assert.Contains("按确定键", Hint());
        Host.Click(corner);
        Assert.Contains("点击", Hint());

        string Hint() => Front.gcom.Shown.OfType<UiText>().Single(text => text.Text.StartsWith("材料")).Text;
    }

    [Fact]
    public void A_click_on_the_picture_counts_for_its_button()
    {
        Click(MainMenu.Current.gcom.Child("inn"));
        Assert.IsType<MissionPanel>(Front);
        BackTo(MainMenu.Current);

        BattleReadyPanel.GetInstance().Show(true);
        Click(Front.gcom.Child("rewardBanner"));
        Assert.IsType<BigRankRewardPanel>(Front);
        BackTo(MainMenu.Current);

        foreach (string picture in (string[])["signInList#0", "stage.prize"])
        {
            // Both pictures lead to the same reward, so the save is reset before each for the
            // second to find it untaken.
            Save.ResetSignInSave(resetSignInTime: true);
            SignInPanel.GetInstance().Show(true);
            Click(Front.gcom.Child($"signInCom.{picture}"));
            Assert.IsType<RewardPubPanel>(Front);
            BackTo(MainMenu.Current);
        }

        ChallengeEntrancePanel.GetInstance().Show(true);
        var door = Front.gcom.Child("BossChallengeBtn");
        // A point 500 above the door's centre must still hit the door, since its picture reaches
        // that far up.
        Assert.Same(door, UiRoot.Instance.Pointer.TargetAt(door.RootCenter - new Vector2(0, 500)));
    }

    void OpenTasks()
    {
        MissionPanel.GetInstance().Open(MissionShowType.Daily);
        Settle();
    }

    void Point(PointerEvent pointer)
    {
        Input.Feed.Point(pointer);
        Host.Step();
    }
}
