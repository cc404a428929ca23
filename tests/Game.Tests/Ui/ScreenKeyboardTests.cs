/*
 * Drives the on-screen keyboard by remote, mouse, gamepad and real typing, and checks the text
 * that reaches the gift code or the nickname. A test opens the screen with the field, enters signs
 * through KeyOf, which finds a key by its title, and then confirms or leaves. Keyboard looks up
 * the current keyboard at every use, so it and KeyOf work only while one is open.
 */
using System.Numerics;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public class ScreenKeyboardTests : GameTest
{
    static UiComponent Keyboard => ScreenKeyboard.Current!.gcom;

    [Fact]
    public void A_remote_writes_a_gift_code_and_redeems_it()
    {
        Staging.Veteran();
        OpenHub();
        GiftPanel.GetInstance().Show(true);
        int coins = Account.coin;
        Keys(Key.Up, Key.RemoteCenter);
        Assert.Empty(Unreachable(Front));
        foreach (char sign in "W59WSRMDE5X") Choose(KeyOf(sign));
        Choose(Keyboard.Child("erase"));
        Picture("keyboard-code");
        Choose(Keyboard.Child("done"));
        Keys(Key.RemoteCenter);
        Assert.Equal(coins + 100_000, Account.coin);
    }

    [Fact]
    public void The_mouse_writes_a_name_no_longer_than_the_field_allows()
    {
        OpenGuestBook();
        Tap("input");
        Settle();
        Picture("keyboard-name");
        Tap("clear");
        Click(KeyOf('A'));
        Tap("space", "shift");
        // Six of the nine fit: "A", the space and six times "b" fill the field with eight signs.
        for (int i = 0; i < 9; i++) Click(KeyOf('b'));
        // The same point is clicked twice. The first click meets "done"; the second, .3 seconds
        // later, must not confirm the name, so the panel is still there and the nickname empty.
        Vector2 overSure = new(1398, 862);
        Settle();
        Host.Click(overSure); // "done"
        Host.Run(.3f);
        Host.Click(overSure);
        Assert.Equal(("NamePanel", ""), (FrontName, Account.nickname));
        Tap("SureBtn");
        Assert.Equal("A bbbbbb", Account.nickname);
    }

    [Fact]
    public void A_pad_passes_over_the_field_and_leaves_the_keyboard_with_Back()
    {
        OpenGuestBook();
        Push(Axis.Axis1, -1);
        Push(Axis.Axis1, 1);
        Assert.Equal(("RandomBtn", null), (Focused!.Name, Input.TextTarget));

        Push(Axis.Axis1, -1);
        Keys(Key.Joystick0);
        Tap("clear");
        Push(Axis.Axis2, 1);
        // Writes the focused sign, leaves the keyboard with the text kept, then confirms the name.
        Keys(Key.Joystick0, Key.Joystick1, Key.Joystick0);
        Assert.Equal("X", Account.nickname);
    }

    [Fact]
    public void Real_typing_puts_it_away_and_loses_nothing()
    {
        OpenGuestBook();
        Keys(Key.Left, Key.Return);
        Tap("clear");
        Click(KeyOf('7'));
        // Typing closes the keyboard, and its text goes behind the "7" already written.
        Host.Type("号灯");
        Assert.IsType<NamePanel>(Front);
        Keys(Key.Return, Key.Return);
        Assert.Equal("7号灯", Account.nickname);
    }

    [Fact]
    public void The_right_mouse_button_ends_real_typing()
    {
        OpenGuestBook();
        Tap("input", "clear");
        Host.Type("号灯");
        Host.Press(Key.MouseBack);
        Assert.Equal((null, "NamePanel"), (Input.TextTarget, FrontName));
        Tap("SureBtn");
        Assert.Equal("号灯", Account.nickname);
    }

    static UiObject KeyOf(char sign) => Keyboard.List("keys").Items.First(key => key.Title == $"{sign}");

    void OpenGuestBook()
    {
        Lessons.Chain.Set(ChainState.FirstFight);
        MainMenu.GetInstance().Show(true);
        Assert.IsType<NamePanel>(Front);
    }

    void Push(Axis axis, float way)
    {
        // The axis is held for two steps and released for two, so that the next push starts from
        // rest.
        Settle();
        Input.Feed.SetAxis(axis, way);
        Host.Step(2);
        Input.Feed.SetAxis(axis, 0);
        Host.Step(2);
    }
}
