/*
 * Checks the small screens that ask or tell something: the hostess, the announcement, the quit
 * prompt, the channel help and the marquee. Most tests hand a screen callbacks made by Note, send
 * keys or clicks, and then read from the shared list which callbacks ran and how often. The others
 * look at which panel is open and what has the focus.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public sealed class SmallScreenTests : GameTest
{
    /// <summary>
    /// xUnit makes a new instance for each case, so the list starts empty and a second call of a
    /// callback would show as a second entry.
    /// </summary>
    readonly List<string> ran = [];

    Action Note(string what) => () => ran.Add(what);

    /// <summary>
    /// Leaving means "no" where there is one, as Escape shows. Without it leaving counts as "yes",
    /// as in the last case with Joystick1.
    /// </summary>
    [Theory]
    [InlineData(true, "yes", Key.Return)]
    [InlineData(true, "no", Key.Right, Key.Return)]
    [InlineData(true, "no", Key.Escape)]
    [InlineData(false, "yes", Key.Right, Key.Joystick1)]
    public void The_hostess_takes_one_answer_and_leaves(bool showno, string expected, params Key[] keys)
    {
        Settings.Set(StartPanel.ReleaseNotesSetting, StartPanel.StartsWithReleaseNotes);
        Startup.ShowFirstScreen();
        NoticeNpcPanel.GetInstance().Refresh("?", showno, Note("yes"), Note("no"));
        NoticeNpcPanel.Current.ChangeToAwakeType();
        Assert.True(Ui.com.Visible);
        Keys(keys);
        Settle();
        Assert.Equal([expected], ran);
        Assert.Equal((false, true, "StartBtn"), (Ui.com.Visible, StartPanel.Current.IsShow(), Focused!.Name));
    }

    [Fact]
    public void Her_answer_may_ask_again_or_open_a_screen_that_keeps_her()
    {
        Settings.Set(StartPanel.ReleaseNotesSetting, StartPanel.StartsWithReleaseNotes);
        // The first answer fills the same panel again and the second opens another screen with the
        // hostess on it. Closing after an answer must therefore neither take away question "2" nor
        // hide her at the end.
        NoticeNpcPanel.GetInstance().Refresh("1", showno: true, () => NoticeNpcPanel.GetInstance().Refresh("2", showno: false, () =>
        {
            StartPanel.GetInstance().Show(true);
            Ui.HostessShow(default, UIManager.HostessScale);
        }));
        Keys(Key.Return);
        Assert.Equal("2", NoticeNpcPanel.Current.gcom.Text("content").Text);
        Keys(Key.Return);
        Settle();
        Assert.Equal((true, false, "StartBtn"), (Ui.com.Visible, NoticeNpcPanel.Current != null, Focused!.Name));
    }

    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.Escape)]
    public void The_announcement_scrolls_in_quarters_down_to_its_button(Key leave)
    {
        // The part behind the comma becomes the title, so "金币,500" shows as "500" on the coin.
        NoticeHeroLevelPanel.GetInstance().Open(["等级", "金币,500", "钻石,20"], Note("closed"));
        var des = NoticeHeroLevelPanel.Current.gcom.Component("des");
        Assert.Equal((0, "500", "20"), (des.Controller("state").Index, des.Child("coin").Title, des.Child("diamond").Title));

        // Four times down and once up leave three quarters: 3 × .25 = .75.
        Keys(Key.Down, Key.Down, Key.Up, Key.Down, Key.Down);
        Assert.Equal(("des", .75), (Focused!.Name, Math.Round(des.Scroll.Share, 2)));
        // After this the text has the focus and still stands at its end, so a single further Down
        // reaches the button.
        Keys(Key.Down, Key.Up);
        Assert.Equal(("des", true), (Focused.Name, des.Scroll.IsAtEnd));
        Keys(Key.Down);
        Assert.Equal("ok", Focused.Name);
        Keys(leave);
        Host.Run(1);
        Assert.Equal(["closed"], ran);

        // With no lines the panel takes state 1 instead of 0.
        NoticeHeroLevelPanel.GetInstance().Open([], act: null);
        Assert.Equal(1, NoticeHeroLevelPanel.Current!.gcom.Component("des").Controller("state").Index);
    }

    [Fact]
    public void The_mouse_closes_the_announcement_without_scrolling()
    {
        NoticeHeroLevelPanel.GetInstance().Open([], Note("closed"));
        Click(NoticeHeroLevelPanel.Current.gcom.Child("ok"));
        Host.Run(1);
        Assert.Equal(["closed"], ran);
    }

    [Theory]
    [InlineData(1, Key.Down, Key.Return)]
    [InlineData(0, Key.Right, Key.Return)]
    [InlineData(0, Key.Escape)]
    public void Offline_the_quit_prompt_only_asks(int leaves, params Key[] keys)
    {
        NoticeQuitPanel.GetInstance().Refresh("?", Note("quit"));
        Keys(keys);
        Host.Run(1);
        // Whatever the answer, the panel is gone; the callback ran once only where Down led to the
        // confirming button.
        Assert.Equal((leaves, false), (ran.Count, NoticeQuitPanel.Current != null));
    }

    [Theory]
    [InlineData("murboTV", 3)]
    [InlineData("tamsiTV", 0)]
    public void One_channel_gets_help_before_the_title_at_its_first_launches(string channel, int launchesWithHelp)
    {
        // Runs one launch more than those with help. For 3, launches 0 to 2 show it and launch 3
        // does not; for 0, the single launch goes straight to the title.
        for (int launch = 0; launch <= launchesWithHelp; launch++)
        {
            Restart(() => Tavik.Instance.TavikChannelName = channel);
            Settings.Set(StartPanel.ReleaseNotesSetting, StartPanel.StartsWithReleaseNotes);
            Startup.ShowFirstScreen();
            Assert.Equal(launch < launchesWithHelp, ChannelHelpPanel.Current != null);
            if (launch < launchesWithHelp) Keys(launch == 0 ? Key.Escape : Key.Return);
            Host.Run(.5f);
            Assert.Equal(("StartBtn", false), (Focused!.Name, Ui.ContainNoticePanel()));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_marquee_line_waits_crosses_and_reports_unless_it_is_replaced(bool leftToRight)
    {
        var tip = new MarqueeTip(UiRoot.Instance);
        tip.Show("早", leftToRight, Note("replaced"));
        Host.Run(1.6f);
        tip.Show("灯给你留着", leftToRight, Note("passed"));
        // Single also proves that the replaced line has left the root, as two lines would make it
        // throw.
        var line = UiRoot.Instance.Items.OfType<UiComponent>().Select(item => item.Find("marqueeTipText.title")).OfType<UiText>().Single();
        float start = line.X;
        Host.Run(1.4f);
        Assert.Equal(start, line.X);
        Host.Run(line.Width / 80);
        Assert.Equal((true, leftToRight, 0), (tip.IsRunning(), line.X > start, ran.Count));
        Host.Run(.3f);
        // One entry, "passed", means that the replaced line never reported.
        Assert.Equal((false, "passed"), (tip.IsRunning(), Assert.Single(ran)));
    }
}
