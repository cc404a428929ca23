/*
 * Works the settings screen by keys, clicks and typing. The constructor logs a visitor in and
 * opens the screen from the hub, so tests begin with the focus on the button that submits a code;
 * Submit fills in the code and presses it.
 */
namespace Lampshore.Tests.Account;

public class SettingTests : AccountTest
{
    public SettingTests()
    {
        Settings.Set(GameManager.MusicSetting, 95);
        EnterHub(LoginType.Vistor);
        OpenFromHub(MainMenu.Entries.Settings);
    }

    void Submit(string code)
    {
        SettingPanel.Current.textField.Text = code;
        Choose("Button");
    }

    [Fact]
    public void Volumes_and_quality_take_effect_and_are_kept()
    {
        Assert.Equal(("Button", "账号 游客"), (Focused!.Name, TextOf(Front, "account")));
        Keys(Key.Down, Key.Left, Key.Left, Key.Return, Key.Down, Key.Right, Key.Down, Key.Left, Key.Left);
        Host.Run(.4f);
        Picture("settings");
        var audio = AudioManager.GetInstance();
        Assert.Equal((1, .5f, 540), (audio.MusicVolume, audio.EffectsVolume, Screen.Resolution?.Height));

        Click(Front.gcom.Child("bg"));
        Keys(Key.Left);
        BackTo(Hub);
        RestartOnline();
        // From full volume, the click and one step to the left lead to about .4; where a click
        // lands is not exact, hence the range.
        Assert.InRange(AudioManager.GetInstance().MusicVolume, .38f, .41f);
        Assert.Equal(540, Screen.Resolution?.Height);
    }

    [Fact]
    public void A_gift_code_is_typed_and_comes_by_mail_once()
    {
        // A lone line break counts as no code at all.
        Submit("\n");
        Assert.Equal("礼包码不能为空", FrontName);
        Keys(Key.Return, Key.Left);
        SettingPanel.Current.textField.Text = "";
        Host.Type("WELCOME");
        Host.Press(Key.Return);
        Keys(Key.Return);
        AwaitDialog("兑换成功\n请前往邮箱领取");
        // The same code is sent again; it is refused, and the unread count stays at 1.
        Keys(Key.Return, Key.Return);
        AwaitDialog("礼包码已被使用");
        Assert.Equal(1, Manager.notReadMailCount);
    }

    /// <summary>
    /// A normal build treats the code as any unknown one: a notice appears and no test product is
    /// set. The other build sets 11 or 10, depending on the code, without a notice.
    /// </summary>
    [Theory]
    [InlineData(TestType.NormalPlay, 0, 0)]
    [InlineData(TestType.Kaldor, 0, 11)]
    [InlineData(TestType.Kaldor, 1, 10)]
    public void Only_test_builds_know_the_test_pay_codes(TestType build, int code, int product)
    {
        Config.testType = build;
        Submit(Config.payTestCodes[code]);
        AwaitServer();
        Assert.Equal((product, product == 0), (Rivizide.openTestPay, Front is NoticePanel));
    }
}
