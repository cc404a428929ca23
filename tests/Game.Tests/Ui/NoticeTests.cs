/*
 * Checks dialogs, toasts, the marquee, the wait for the server and the countdown. Each test starts
 * with a one-button screen opened by the constructor, which shows whether input leaks through to
 * what lies below. Ask opens a dialog whose answer is written to answers, so a test can tell a
 * missing answer from a double one.
 */
using System.Numerics;
using Lampshore.Engine.Audio;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public class NoticeTests : GameTest
{
    readonly List<string> answers = [];
    readonly GridPanel screen;

    public NoticeTests() => screen = GridPanel.Open("a");

    NoticePanel Ask(bool showNo = true, bool defaultNo = false) =>
        Ui.AddNoticePanel("?", showNo, () => answers.Add("yes"), defaultNo, noact: () => answers.Add("no"));

    /// <summary>
    /// The default button answers OK. Escape declines, but where there is no No button it answers
    /// yes, whatever the default says.
    /// </summary>
    [Theory]
    [InlineData(true, false, Key.Return, "yes")]
    [InlineData(true, true, Key.Joystick0, "no")]
    [InlineData(true, false, Key.Escape, "no")]
    [InlineData(false, true, Key.Escape, "yes")]
    public void A_dialog_answers_once_even_in_a_pause_and_under_a_hail_of_presses(bool showNo, bool defaultNo, Key key, string answer)
    {
        TimeScale.Pause("menu");
        Ask(showNo, defaultNo);
        // The loops stop as soon as the dialog is gone, so no press of the test's own can fall on
        // the screen below. If the hail alone does not get through, a second of rest has to help.
        for (int left = 40; left > 0 && Ui.noticelist.Count > 0; left--) Host.Press(key);
        if (Ui.noticelist.Count > 0) Host.Run(1); // it takes no OK from a player who hurries
        for (int left = 40; left > 0 && Ui.noticelist.Count > 0; left--) Host.Press(key);

        Assert.Equal([answer], answers);
        Assert.Empty(screen.Clicked);
        Assert.Equal("a", Focused!.Name);
    }

    /// <summary>Every screen that listens is looked over for text that lies on its buttons.</summary>
    [Theory]
    [InlineData("服务器维护中，请稍后再来。")]
    [InlineData("Object reference not set to an instance of an object. ")]
    public void The_longest_sentence_that_a_server_or_a_fault_may_say_fits_the_board(string words)
    {
        string longest = ServerText.Shown(string.Concat(Enumerable.Repeat(words, 20)));
        Ui.Tell(longest + "\n程序异常");
        Settle();
        Picture($"longest-{words[0]}");
    }

    [Fact]
    public void A_refusal_good_news_and_a_way_back_without_a_button_are_heard()
    {
        List<string> heard = [];
        // Lets the opening pass first, so that only sounds from the steps below are gathered.
        Settle();
        Sound.Played += heard.Add;
        screen.control.backAction = () => Ui.Notice("不行");
        Keys(Key.Escape);
        Ui.Inform("成了");

        Assert.Equal(["Lib/btn1", "ui/cant", "ui/done"], heard);
    }

    [Fact]
    public void A_question_keeps_the_keys_when_a_screen_opens_behind_it()
    {
        GridPanel.Open("a");
        Ui.AddNoticePanel("还在吗", showno: false, yesact: null);
        Settle();
        var late = GridPanel.Open("b");

        Assert.Equal("还在吗", FrontName);
        Keys(Key.Return);
        Assert.Same(late, Front);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_click_answers_a_question_even_as_something_comes_by_itself_on_the_screen_behind_it(bool isFinal)
    {
        var behind = GridPanel.Open("a");
        var no = Ui.AddNoticePanel("?", showno: true, yesact: null).gcom.Child("notice.NoBtn");
        Settle();
        Input.Feed.Point(new(PointerAction.Move, no.RootCenter));
        Host.Run(1);
        // Falls between the pointing and the click, when a change on the screen behind could take
        // the target away.
        behind.control.Sleep(isFinal);
        Host.Click(no.RootCenter);
        Host.Run(.5f);
        Assert.Empty(Ui.noticelist);
    }

    [Fact]
    public void The_second_half_of_a_double_click_does_not_reach_through_an_opening_dialog()
    {
        screen['a'].OnClick(() => Ask());
        Click(screen['a']);
        // If this click reached the button below, a second dialog would open and Assert.Single
        // would fail; if it reached the dialog, there might be an answer too many.
        Host.Click(screen['a'].RootCenter);
        Click(Assert.Single(Ui.noticelist).gcom.Child("notice.NoBtn"));
        Host.Run(.5f);
        Assert.Equal(["no"], answers);
    }

    [Fact]
    public void Dialogs_that_are_closed_from_outside_decline_even_while_they_open()
    {
        Ask();
        Host.Run(1);
        Ask();
        // The first dialog has been open for a second, the other has only begun to open. The
        // repeated call must not make either answer again.
        Ui.CloseAllNoticePanel();
        Ui.CloseAllNoticePanel();
        Host.Run(1);
        Assert.Equal(["no", "no"], answers);
        Assert.Equal(screen.control, UIControlG.controlList[^1]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_dialog_over_a_lesson_takes_the_keys_and_hands_them_back_if_the_lesson_is_still_on(bool goesOn)
    {
        UIControlG.NowShowGuideControlUITV = screen.control;
        UIControlG.IsOnGuideControl = true;
        Ask();
        // The lesson ends while the dialog is open, so closing the dialog must not switch it on
        // again.
        if (!goesOn) UIControlG.IsOnGuideControl = false;
        Keys(Key.Return);
        Host.Run(.5f);
        Assert.Equal(("yes", goesOn), (Assert.Single(answers), UIControlG.IsOnGuideControl));
    }

    [Fact]
    public void The_same_toast_restarts_others_make_room_and_all_go_by_themselves()
    {
        foreach (string text in new[] { "一", "二", "三", "一" }) Ui.Notice(text);
        Host.Run(.5f);
        // The first toast is shown again and moves behind the third, giving two, three, one from
        // top to bottom. Toasts at the same height count once.
        Assert.Equal(["二", "三", "一"],
            Ui.simplenoticeList.OrderBy(toast => toast.Y).DistinctBy(toast => toast.Y).Select(toast => toast.Title));
        Host.Run(3);
        Assert.Empty(Ui.simplenoticeList);
    }

    [Fact]
    public void What_lies_over_all_screens_makes_room_for_a_toast()
    {
        Vector2[] places = [new(800, 120), new(800, 900)];
        var slip = UiRoot.Open("Lib", "choose");
        var place = new OverlayPlace(slip, places);
        place.Reset();
        place.Keep();
        Assert.Equal(places[0], slip.XY);
        Ui.Inform("成了", high: true);
        Host.Run(.2f);
        // The place is chosen when Keep is called, so it has to be called again once the toast is
        // there.
        place.Keep();
        Assert.Equal(places[1], slip.XY);
    }

    [Fact]
    public void The_marquee_shows_one_line_after_the_other_and_gets_over_an_empty_one()
    {
        foreach (string text in new[] { "", "灯亮了" }) Manager.RollMessageQue.Enqueue(text);
        Host.Run(5);
        Assert.Single(Manager.RollMessageQue);
        Host.Run(15);
        Assert.Empty(Manager.RollMessageQue);
        Assert.False(RollMessagePanel.Current.IsShow());
    }

    [Fact]
    public void Waiting_for_the_server_stops_keys_and_time_until_it_times_out()
    {
        TcpLoadingPanel.GetInstance().Show(true);
        Host.Run(4);
        Host.Press(Key.Return);
        Assert.Equal((0, 0), (TimeScale.Value, screen.Clicked.Count));
        // Eleven seconds in all bring the time-out, which must run on although the time scale is
        // 0.
        Host.Run(7);
        Assert.Equal((false, NetManager.ConnectionLost), (TcpLoadingPanel.Current.IsShow(), FrontName));
    }

    /// <summary>
    /// From 12.5 seconds the owner hears nothing of 12 and 11, then each second from 10 to 0. Type
    /// 5 tells nothing at all.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 10, 9, 8, 7, 6, 5, 4, 3, 2, 1, 0 })]
    [InlineData(5, new int[0])]
    public void The_countdown_tells_its_owner_of_the_last_seconds(int type, int[] told)
    {
        var seconds = new List<int>();
        NormalCountdownPanel.GetInstance().Open(12.5f, type, left =>
        {
            seconds.Add(left.Seconds);
            // The owner closes the panel from within the callback, and no further call may follow
            // the 0.
            if (left.Seconds == 0) NormalCountdownPanel.Current.Close();
        });
        Host.Run(14);
        Assert.Equal(told, seconds);
    }
}
