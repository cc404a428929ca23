/*
 * Checks that a screen which throws while it is built or filled gives way to a message, writes one
 * log entry and leaves the hub usable. Throwing fails in Init, before it is shown; HalfFilled
 * fails in Open, after Show has succeeded. The last test sets the limit: an exception from
 * elsewhere must not close a screen that has just opened.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public sealed class BrokenScreenTests : GameTest
{
    [Theory, InlineData("NoSuchPanel"), InlineData("NoticePanel")]
    public void A_screen_that_cannot_be_built_says_so_and_leaves_the_keys_to_the_one_below(string layout)
    {
        Veteran();
        OpenHub();
        var broken = new Throwing(layout);

        broken.Show(true);

        Assert.StartsWith("这个界面无法打开", FrontName);
        BackTo(MainMenu.Current);
        Assert.False(broken.IsShow());
        Assert.StartsWith("Throwing cannot be opened", Assert.Single(TakeLog()));
    }

    [Fact]
    public void A_screen_that_fails_while_it_is_filled_closes_and_says_so()
    {
        Veteran();
        OpenHub();
        var broken = new HalfFilled();
        // Counts the calls of closeAct: a screen closed because of a fault must still tell its
        // opener, and only once.
        int closed = 0;
        broken.closeAct = () => closed++;

        // Guard.Run catches the exception and logs it under the method's name, as the last check
        // expects. The short run after it gives the screen time to close.
        Guard.Run(broken.Open);
        Host.Run(.2f);

        Assert.StartsWith("这个界面无法打开", FrontName);
        BackTo(MainMenu.Current);
        Assert.Equal((false, 1), (broken.IsShow(), closed));
        Assert.StartsWith("HalfFilled.Open", Assert.Single(TakeLog()));
    }

    [Fact]
    public void A_fault_elsewhere_leaves_a_new_screen_open()
    {
        Veteran();
        OpenHub();

        // The exception comes from this lambda and not from a method of BagPanel, so the fault is
        // not the screen's own and it stays open.
        Guard.Run(() =>
        {
            BagPanel.GetInstance().Show(true);
            throw new InvalidOperationException();
        });
        Settle();

        Assert.Same(BagPanel.Current, Front);
        Assert.Single(TakeLog());
    }

    sealed class HalfFilled() : ScreenPanel("Lib", "NoticePanel")
    {
        public override void Init(UiComponent component)
        {
            base.Init(component);
            SetFocusRow();
        }

        public void Open()
        {
            Show(true);
            throw new InvalidOperationException();
        }
    }

    sealed class Throwing(string layout) : ScreenPanel("Lib", layout)
    {
        public override void Init(UiComponent component) => throw new InvalidOperationException();
    }
}
