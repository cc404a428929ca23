using Lampshore.Engine.Ui;

namespace Lampshore.Game.Tests;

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

    sealed class Throwing(string layout) : ScreenPanel("Lib", layout)
    {
        public override void Init(UiComponent component) => throw new InvalidOperationException();
    }
}
