/*
 * Drives the focus, its frame and the stack of open screens with simulated input and checks where
 * they end up. A test opens GridPanels, feeds keys, axes or pointer events, lets Host advance the
 * frames and then reads Focused, Clicked or IsShow. A drawing sets only the table that arrows
 * follow; on the screen the buttons stand in one column, 120 apart by letter. A screen that has
 * just opened does not hear presses yet, which is why many tests settle first.
 */
using System.Numerics;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public class FocusTests : GameTest
{
    void Walk(string arrows) =>
        Keys([.. arrows.Select(arrow => arrow switch { '^' => Key.Up, 'v' => Key.Down, '<' => Key.Left, _ => Key.Right })]);

    /// <summary>
    /// The first row sets the width. In "a.c ... d.e" right skips the empty cell to c, and down
    /// skips the empty row to e. In "abc de" down from c finds no cell and falls back to e. Down
    /// from f to the short row of g works only in an irregular table, where right from the end of
    /// "ab." also runs on to c.
    /// </summary>
    [Theory]
    [InlineData("abc def", false, ">v>", "f")]
    [InlineData("abc def", false, "<^", "a")]
    [InlineData("a.c ... d.e", false, ">v", "e")]
    [InlineData("aab cde", false, ">", "b")]
    [InlineData("abc de", false, ">>v", "e")]
    [InlineData("abc def g", false, ">>vv", "f")]
    [InlineData("abc def g", true, ">>vv", "g")]
    [InlineData("ab. .cd", true, ">>", "c")]
    [InlineData("ab. .cd", true, "v<", "b")]
    public void Arrows_lead_where_the_eye_expects(string grid, bool irregular, string arrows, string focused)
    {
        GridPanel.Open(grid).control.IrregularArray = irregular;
        Walk(arrows);
        Assert.Equal(focused, Focused!.Name);
    }

    /// <summary>
    /// Appointed cells count from 1: in "abcd e" 5 is e, and 2 is the hidden b, so the ordinary
    /// search takes over, passes b and the barred c and stops at d. Blocked has no such fallback
    /// and keeps the focus on a.
    /// </summary>
    [Theory]
    [InlineData(TVBtnG.NoAppointment, "d")]
    [InlineData(TVBtnG.Blocked, "a")]
    [InlineData(5, "e")]
    [InlineData(2, "d")]
    public void An_appointed_neighbour_comes_first_and_what_is_hidden_or_barred_is_passed_over(int appointed, string focused)
    {
        var panel = GridPanel.Open("abcd e");
        panel['b'].Visible = false;
        panel['c'].Get<TVBtnG>()!.canchoose = false;
        panel['a'].Get<TVBtnG>()!.AppointRightBtn = appointed;
        Walk(">");
        Assert.Equal(focused, Focused!.Name);
    }

    [Fact]
    public void The_frame_glides_to_the_focus_and_leaves_while_keys_are_off()
    {
        var panel = GridPanel.Open("a b");
        var frame = Ui.mainchoose.btn;
        Walk("v");
        // The centres lie 120 apart; a frame that jumped would already be at b here.
        Assert.InRange(frame.RootCenter.Y, panel['a'].RootCenter.Y + 1, panel['b'].RootCenter.Y - 1);
        Host.Run(.3f);
        Assert.True(frame.Visible && Vector2.Distance(frame.Child("pic").RootCenter, panel['b'].RootCenter) < .1f);
        Assert.InRange(frame.Child("pic").Width - panel['b'].Width, 30, 50);

        UIControlG.HoldKeys("test");
        Host.Press(Key.Up);
        Assert.Equal(("b", false), (Focused!.Name, frame.Visible));
    }

    /// <summary>
    /// Distance on the screen decides, not the table: b stands 120 below a and turns c1 on, c
    /// stands 240 below and does not, though each is the next cell.
    /// </summary>
    [Theory]
    [InlineData("a", false)]
    [InlineData("ac", false)]
    [InlineData("ab", true)]
    public void The_frame_keeps_closer_where_another_button_is_near(string grid, bool close)
    {
        GridPanel.Open(grid);
        Settle();
        Assert.Equal(close, Ui.mainchoose.btn.Controller("c1").IsOn);
    }

    [Fact]
    public void The_frame_stays_whole_where_a_button_touches_the_screens_corner()
    {
        const int CutByTelevisions = 24;
        var panel = GridPanel.Open("a b");
        panel['b'].XY = new Vector2(Screen.Width, Screen.Height) - panel['b'].Size;
        Walk("v");
        Host.Run(.5f);
        var (frame, button) = (Ui.mainchoose.btn.Child("pic").RootBounds, panel['b'].RootBounds);
        // The frame is wider than its button, so in the corner it has to give way: right and
        // bottom stop 24 short of the screen's edge but still pass the button's middle, while left
        // and top stay outside the button.
        Assert.InRange(frame.Right, button.MidX, Screen.Width - CutByTelevisions);
        Assert.InRange(frame.Bottom, button.MidY, Screen.Height - CutByTelevisions);
        Assert.True(frame.Left < button.Left && frame.Top < button.Top);
    }

    [Fact]
    public void A_held_pad_repeats_and_quick_pushes_all_count()
    {
        GridPanel.Open("a b c d e f g");
        Settle();
        for (int push = 0; push < 2; push++) Host.Push(Axis.Axis6, 1);
        Assert.Equal("c", Focused!.Name);

        // The axis keeps its value until it is set again, so this is one long hold. One second of
        // it must give exactly three steps, c to f, which ties the test to the delay and rate of
        // repeating.
        Input.Feed.SetAxis(Axis.Axis2, -1);
        Host.Run(1);
        Assert.Equal("f", Focused.Name);
    }

    [Fact]
    public void A_stick_that_wavers_near_a_diagonal_is_one_push()
    {
        GridPanel.Open("a b c d e f g");
        Settle();
        Input.Feed.SetAxis(Axis.Axis1, .8f);
        // The second axis swings between -.15 and -.05 while the first rests at .8. If a swing
        // counted as a new push, the focus would run past b.
        for (int frame = 0; frame < 9; frame++)
        {
            Input.Feed.SetAxis(Axis.Axis2, frame % 2 == 0 ? -.15f : -.05f);
            Host.Step();
        }
        Assert.Equal("b", Focused!.Name);
    }

    [Fact]
    public void Some_remotes_act_when_a_key_is_let_go()
    {
        var panel = GridPanel.Open("a");
        ControlUITVG.isquorl = true;
        Settle();
        Input.Feed.Press(Key.RemoteCenter);
        Host.Step(5);
        Assert.Empty(panel.Clicked);
        Input.Feed.Release(Key.RemoteCenter);
        Host.Step();
        Assert.Equal(['a'], panel.Clicked);
    }

    /// <summary>
    /// The first Escape clicks b and the second adds nothing, as b is hidden. In the last press
    /// Return must do nothing, or a would be in the list, while Joystick1 still runs the action.
    /// </summary>
    [Fact]
    public void Back_prefers_the_action_skips_a_hidden_button_and_alone_gets_through_automatic_play()
    {
        var panel = GridPanel.Open("ab");
        panel.control.backBtn = panel['b'];
        Keys(Key.Escape);
        panel['b'].Visible = false;
        Keys(Key.Escape);
        panel.control.backAction = () => panel.Clicked.Add('!');
        UIControlG.CanResponseKeyControlUITVNoBack = false;
        Host.Press(Key.Return, Key.Joystick1);
        Assert.Equal(['b', '!'], panel.Clicked);
    }

    [Fact]
    public void A_dialog_gives_the_focus_back_to_the_area_it_was_opened_from()
    {
        var panel = GridPanel.Open("a");
        var area = panel.control.rightControl = panel.AddArea("bc");
        area.leftControl = panel.control;
        Walk(">>");
        // An area entered by arrows is not added to controlList, yet after the first Return has
        // answered the dialog, the second must reach c in that area.
        Assert.Equal([panel.control], UIControlG.controlList);

        Ui.AddNoticePanel("?", showno: false, yesact: null);
        Keys(Key.Return, Key.Return);
        Assert.Equal(['c'], panel.Clicked);
        Walk("<<");
        Assert.Equal("a", Focused!.Name);
    }

    [Fact]
    public void A_full_screen_hides_what_is_below_and_closing_shows_it_down_to_the_next_full_screen()
    {
        GridPanel[] stack = [GridPanel.Open("a", full: true), GridPanel.Open("b", full: true), GridPanel.Open("cd")];
        Walk(">");
        var top = GridPanel.Open("e", full: true);
        Assert.DoesNotContain(stack, panel => panel.IsShow());

        top.Close();
        // The second screen is full, so it goes on hiding the first, while the third is not and
        // leaves the second visible.
        Assert.Equal([false, true, true], stack.Select(panel => panel.IsShow()));
        // This closes a screen from the middle of the stack: the first is uncovered, but the top
        // one keeps its focus on d.
        stack[1].Close();
        Assert.Equal((true, "d"), (stack[0].IsShow(), Focused!.Name));
    }

    [Fact]
    public void A_screen_that_is_opened_again_from_above_comes_to_the_front()
    {
        var lower = GridPanel.Open("ab");
        var upper = GridPanel.Open("cd");
        lower.Show(true);
        Host.Step();
        // Later children lie in front. The list also proves that showing the screen again moves it
        // and does not add it twice.
        Assert.Equal([upper.gcom, lower.gcom], UiRoot.Instance.Children.Where(child => child == lower.gcom || child == upper.gcom));
        Keys(Key.Return);
        Assert.Equal("a", string.Concat(lower.Clicked));
    }

    [Fact]
    public void A_lesson_takes_the_keys_and_gives_them_back()
    {
        var lesson = GridPanel.Open("a");
        var screen = GridPanel.Open("b");
        Settle();
        UIControlG.NowShowGuideControlUITV = lesson.control;
        UIControlG.IsOnGuideControl = true;
        Host.Press(Key.Return);
        Assert.False(Ui.mainchoose.btn.Visible);

        UIControlG.IsOnGuideControl = false;
        Keys(Key.Return);
        Assert.Equal(['a', 'b'], lesson.Clicked.Concat(screen.Clicked));
    }

    [Fact]
    public void The_press_that_ends_a_lesson_does_not_reach_the_screen()
    {
        var lesson = GridPanel.Open("a");
        var screen = GridPanel.Open("b");
        // This handler joins the one from GridPanel, so a is still recorded. If the press were
        // offered to the screens again once the flag is off, b would follow.
        lesson['a'].OnClick(() => UIControlG.IsOnGuideControl = false);
        Settle();
        UIControlG.NowShowGuideControlUITV = lesson.control;
        UIControlG.IsOnGuideControl = true;
        Host.Press(Key.Return);
        Assert.Equal(['a'], lesson.Clicked.Concat(screen.Clicked));
    }

    /// <summary>The next frame brings what was pressed meanwhile.</summary>
    [Fact]
    public void A_screen_whose_first_picture_takes_long_does_not_hear_what_is_pressed_until_then()
    {
        var screen = GridPanel.Open("ab");
        Settle();
        screen.control.setOnOpenClickTime(0); // that picture has taken longer
        Host.Press(Key.Right);
        Assert.Equal("a", Focused!.Name);
    }

    [Fact]
    public void A_screen_that_has_exchanged_its_table_is_still_covered_and_gives_the_focus_back()
    {
        var below = GridPanel.Open("a");
        var screen = GridPanel.Open("b", full: true);
        // The table is replaced while the screen is open, so covering and uncovering must not
        // depend on the table it was opened with.
        UIControlG.GetInstance().changeTopUI(screen.AddArea("c").Owner);
        var above = GridPanel.Open("d", full: true);
        Assert.False(screen.IsShow());
        above.Close();
        Assert.Equal((true, false), (screen.IsShow(), below.IsShow()));
        screen.Close();
        Assert.Equal((true, "a"), (below.IsShow(), Focused?.Name));
    }

    [Fact]
    public void A_closing_screen_takes_no_keys_in_any_of_its_areas()
    {
        var panel = GridPanel.Open("a");
        panel.CloseAlphaAnim = true;
        var area = panel.AddArea("b");
        UIControlG.GetInstance().changeUIInPanel(area.Owner);
        panel.Dispose();
        Assert.True(area.StopReceivingTouch);
    }

    [Fact]
    public void What_runs_on_closing_may_close_the_screen_again_or_show_it_again()
    {
        var panel = GridPanel.Open("a");
        int closings = 0;
        // The inner Close must not run this action again, or closings would reach 2; the guard
        // merely keeps such a failure from recursing. Show then wins over the closing under way.
        panel.closeAct = () =>
        {
            if (++closings > 1) return;
            panel.Close();
            panel.Show(true);
        };
        panel.Close();
        Keys(Key.Return);
        Assert.Equal((1, 'a'), (closings, Assert.Single(panel.Clicked)));
    }

    [Fact]
    public void A_screen_that_moves_its_focus_under_another_leaves_the_frame_there()
    {
        var below = GridPanel.Open("ab");
        var above = GridPanel.Open("c");
        below.control.ChangeChooseBtn(2);
        Settle();
        Assert.Equal((true, above['c']), (Ui.mainchoose.btn.Visible, UIControlG.GetInstance().targetobj));
    }

    [Fact]
    public void A_tap_within_one_frame_takes_the_focus_to_a_tab()
    {
        var panel = GridPanel.Open("ab");
        panel['b'].Get<TVBtnG>()!.tvonchoose = () => { };
        Settle();
        // Both events arrive before the step, so no frame sees the button held, and the press must
        // count all the same.
        Input.Feed.Point(new(PointerAction.Down, panel['b'].RootCenter));
        Input.Feed.Point(new(PointerAction.Up, panel['b'].RootCenter));
        Host.Step();
        Assert.Equal("b", Focused!.Name);
    }

    [Fact]
    public void The_focus_follows_the_mouse_but_a_tab_waits_for_the_press()
    {
        var panel = GridPanel.Open("abc");
        panel['c'].Get<TVBtnG>()!.tvonchoose = () => { };
        Settle();
        // Pointing moves the focus to b but not to c, because a button with tvonchoose is a tab.
        foreach (char name in "bc")
        {
            Input.Feed.Point(new(PointerAction.Move, panel[name].RootCenter));
            Host.Step();
        }
        Assert.Equal("b", Focused!.Name);
        Click(panel['c']);
        Assert.Equal(("c", 'c'), (Focused.Name, Assert.Single(panel.Clicked)));
    }
}
