/*
 * Checks when the hostess moves and speaks, and that she stands in front and looks the right way.
 * The tests call her methods on Ui, let Host run for a time measured against Cycle, and read the
 * animation's name and the "speak" child, which is null while she is silent.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public sealed class HostessTests : GameTest
{
    const float Cycle = HostessModelController.CycleSeconds;

    static string Motion => Ui.RenderController.AnimationName;
    static UiObject? Bubble => Ui.com.Find("speak");

    [Fact]
    public void She_speaks_at_once_and_again_a_cycle_after_her_motion_has_ended()
    {
        Ui.HostessSpeak(SpeakType.BattleLose, new(-330, -100, 0));
        Host.Step(2);
        Assert.Equal(("wave", "提升战力,击败对手!", -330), (Motion, Bubble!.Title, Bubble.X));

        // The cycle counts from the end of the motion, not from the speech: half a second before
        // it is over she is still idle and silent, half a second after it she serves and speaks.
        Host.RunUntil(() => Motion == "idle");
        Host.Run(Cycle - .5f);
        Assert.Equal(("idle", null), (Motion, Bubble?.Title));
        Host.Run(1);
        Assert.Equal("serve", Motion);
        Assert.NotNull(Bubble?.Title);
    }

    [Fact]
    public void A_new_bubble_replaces_the_last_and_an_activity_line_comes_without_a_motion()
    {
        for (int i = 0; i < 2; i++)
        {
            Ui.HostessSpeak(SpeakType.Activity, default);
            Host.Step(2);
        }
        Assert.Equal("idle", Motion);
        Assert.Single(Ui.com.Items.Select(item => item.Name), "speak");
    }

    [Fact]
    public void Hidden_she_falls_silent_but_keeps_moving_even_if_her_motion_was_cut_short()
    {
        Ui.HostessIdle(0);
        Ui.HostessSpeak(SpeakType.Shop, default);
        Host.Step(2);
        Ui.HostessHide();
        Host.Step(2);
        Assert.Equal(("idle", null), (Motion, Bubble?.Title));

        Host.Run(Cycle + .5f);
        Assert.Equal(("serve", null), (Motion, Bubble?.Title));
    }

    [Fact]
    public void She_stands_in_front_of_each_screen_that_asks_for_her()
    {
        OpenHub();
        // The screens pile up, as none is closed in between. The last entry relies on this: the
        // task screen is still open from the entry before when another covers it and it is shown
        // again.
        Action[] screens =
        [
            () => WarnNoticePanel.GetInstance().Refresh(ExitWarning.None, null, defaultno: false),
            () => BCShopPanel.GetInstance().Show(true),
            () => TaskGatherPanel.GetInstance().Show(true),
            ReopenFromAbove,
        ];
        foreach (var open in screens)
        {
            open();
            Host.Run(1);
            Picture($"hostess-{FrontName}");
            var inFront = UiRoot.Instance.Children.Last(child => child == Front.gcom || child == Ui.com);
            Assert.True(Ui.com.ActiveInScene && (inFront == Ui.com || Ui.com.IsWithin(Front.gcom)), FrontName);
        }

        static void ReopenFromAbove()
        {
            CardMenuPanel.GetInstance().Show(true);
            TaskGatherPanel.GetInstance().Show(true);
        }
    }

    /// <summary>
    /// The dialog's focus lies between the two places, so she looks right from 100 and left from
    /// 1800. Multiplying by side lets one range serve both.
    /// </summary>
    [Theory]
    [InlineData(100, 1)]
    [InlineData(1800, -1)]
    public void She_looks_towards_the_focus_frame(float standsAt, int side)
    {
        Ui.HostessShow(new(standsAt, 1000, 0), UIManager.HostessScale);
        Ui.AddNoticePanel("?", showno: true, yesact: null);
        Host.Run(4);
        Assert.InRange(side * Ui.HostessModel.Get<HostessLookController>()!.LastPosition.X, .7f, 1);
    }
}
