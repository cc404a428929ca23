/*
 * Feeds clicks, drags and keys through the host and checks who receives them. Handlers append to
 * heard, which starts empty because xUnit makes a new instance for each test, so its contents show
 * both the order and the absence of calls. Where nothing may happen, the test compares heard after
 * several attempts.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public class PointerTests : UiTest
{
    readonly List<string> heard = [];

    [Fact]
    public void AClickPassesDecorationButNotAScreenAbove()
    {
        UiRoot.PlaySound = heard.Add;
        var button = Show("""<Cell name="a" x="100" scale="2" sound="tick"/><box name="veil" look="shade"/>""").Button("a");
        button.OnClick(() => heard.Add("a"));
        // The Cell begins at x 100 but scales around its middle to span 50 to 250, so this point
        // hits it. The veil above has no handler and lets the click through, and the sound comes
        // before the handler.
        Host.Click(new(60, 60));
        Assert.Equal(["tick", "a"], heard);

        var dialog = Show("");
        Host.Click(new(60, 60));
        // The next attempts fail one by one for another reason: an untouchable button, a pointer
        // released elsewhere, and a filter that admits nothing outside the dialog.
        dialog.Opaque = false;
        button.Touchable = false;
        Host.Click(new(60, 60));
        button.Touchable = true;
        Host.Drag(new(60, 60), new(600, 60));
        UiRoot.Instance.Pointer.Allows = target => target.IsWithin(dialog);
        Host.Click(new(60, 60));
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void AFingerNeedNotHitASmallButtonExactly()
    {
        var view = Show("""
            <box name="small" x="100" y="100" size="200 40"/><box name="large" x="100" y="300" size="200 90"/>
            <box name="rimmed" x="100" y="500" size="200 90" touchAround="12"/>
            """);
        foreach (var button in view.Items) button.OnClick(() => heard.Add(button.Name));
        // The box 40 high accepts a click 10 away but not one 30 away. The box 90 high gets no
        // such margin, unless touchAround grants it: 12 covers 490 and 600, while 605 is 15 off.
        foreach (float y in (float[])[90, 150, 170, 290, 395, 490, 600, 605]) Host.Click(new(200, y));
        Assert.Equal(["small", "small", "rimmed", "rimmed"], heard);
    }

    [Fact]
    public void ADragThatBeganOnNothingPointsAtNothing()
    {
        var view = Show("""<box name="button" x="100" y="100" size="100 100"/>""");
        view.Child("button").OnClick(() => { });
        UiRoot.Instance.Pointer.Entered += thing => heard.Add(thing.Name);
        // This drag crosses the button but began beside it, so nothing is entered. The next one
        // begins on the button and reports it.
        Host.Drag(new(10, 10), new(290, 290));
        Assert.Empty(heard);
        Host.Drag(new(150, 150), new(10, 10));
        Assert.Equal(["button"], heard);
    }

    [Fact]
    public void WhatIsParkedBesideTheScreenTakesNoClick()
    {
        Show("""<Cell name="a" x="-300"/>""").Child("a").OnClick(() => heard.Add("a"));
        // The point lies inside the Cell, which spans -300 to -200, but outside the screen.
        Host.Click(new(-290, 10));
        Assert.Empty(heard);
    }

    [Fact]
    public void TheSortingOrderSaysWhoGetsTheClickAndAFailingHandlerStopsNoOther()
    {
        var view = Show("""<Cell name="a" z="1"/><Cell name="b"/>""");
        view.Child("a").OnClick(() => throw new InvalidOperationException());
        // These handlers are added after the failing one, so hearing a proves that the exception
        // was logged and passed over. With z 1, a lies above b, which gets nothing.
        foreach (var cell in view.Items) cell.OnClick(() => heard.Add(cell.Name));
        Host.Click(new(10, 10));
        Assert.Equal(["a"], heard);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void ASliderFollowsThePointerWithinItsRange()
    {
        var slider = Show("""<slider name="s" x="100" y="100" size="200 20" edge="0"/>""").Slider("s");
        slider.Changed += () => heard.Add($"{slider.Value:0}");
        // A value set by code raises no event. The drag then begins at (150 - 100) / 200 = 25
        // percent and ends far outside, which is held at 100.
        slider.Value = 5;
        Host.Drag(new(150, 110), new(900, 500), frames: 2);
        Assert.Equal(["25", "100"], heard);
    }

    [Fact]
    public void AnInputTakesTheKeysUntilOkEndsTheEntry()
    {
        var input = Show("""<input name="i" size="30" w="300" max="4"/>""").Input("i");
        input.FocusLost += () => heard.Add(input.Text);
        Host.Click(new(10, 10));
        Input.Feed.Compose("deng");
        Host.Press(Key.Backspace);
        // None of the composed letters enter the text. Four characters fit, so the closing bracket
        // is dropped; the surrogate pair counts as one, and the Backspace after two steps left
        // removes it whole. One more character fits then, and the line break and the star are
        // refused.
        Host.Type("灯𠮷[b]");
        Host.Press(Key.Left, Key.Left, Key.Backspace);
        Host.Type("洲\n星");
        ColorsAt();
        Input.Feed.Press(Key.Return);
        Host.Step();
        Assert.Equal(["灯洲[b"], heard);
        // Return is used up by the input, so the game does not see the key as pressed.
        Assert.False(Input.Pressed(Key.Return) || input.HasFocus);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnInputThatIsGoneOrHiddenGivesTheKeysBack(bool destroyed)
    {
        var view = Show("""<input name="i"/>""");
        view.Input("i").Focus();
        if (destroyed) view.Destroy();
        else view.Visible = false;
        // The keys are given back by the next step, not necessarily at the moment of destroying or
        // hiding.
        Host.Step();
        Assert.Null(Input.TextTarget);
    }
}
