/*
 * Builds the settings screen on a grid of three columns and writes each change to Settings. Init
 * puts the stored quality and volumes into the controls before it fills the grid. Left and right
 * go through Sideways, which moves either a slider or the focus. A newly chosen quality is flushed
 * at once, the volumes when the panel closes.
 */
namespace Lampshore.Game;

/// <summary>The online game's settings, in the attic: a gift code, the picture's quality and the two volumes.</summary>
public sealed class SettingPanel() : ScreenPanel<SettingPanel>("setting", "SettingPanel")
{
    const int VolumeStep = 10, Columns = 3, MegabytesForHigh = 1536, MegabytesForMedium = 921;

    /// <summary>What the test-pay codes make every purchase, in their order.</summary>
    static readonly int[] testProducts = [11, 10];

    UiComponent textCom;
    UiComponent[] qualityButtons;
    UiSlider bgSlider, effectSlider;

    public UiTextInput textField { get; private set; }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        string account = NetManager.logintype == LoginType.Vistor ? "游客" : GameManager.WithoutMarkup(NetManager.Account);
        gcom.Text("account").SetVar("account", account);
        gcom.Text("cid").SetVar("cid", $"{NetManager.GetCharacterId()}");

        bool namesWeChat = PlatformConfig.isShowWeixinCode() && !Tavik.Instance.IsInternalNetworkPlatform();
        GetController("c1").Page = namesWeChat ? "wechat" : "plain";

        var submit = Bind("Button", () => GiftCodes.Submit(textField, testProducts));
        BindCodeBox(submit);
        qualityButtons =
        [
            BindQuality("lqBtn", ResolutionType.LOW),
            BindQuality("nqBtn", ResolutionType.MEDIUM),
            BindQuality("hqBtn", ResolutionType.HIGH),
        ];
        ShowQuality(ReadQuality());
        bgSlider = BindVolume("bg", GameManager.MusicSetting);
        effectSlider = BindVolume("effect", GameManager.EffectsSetting);

        // Three cells make a row. A control named more than once spans those columns: the code box
        // two, each slider all three. Focus starts at column 2 of the first row, the submit
        // button.
        UiObject[] cells =
        [
            textCom, textCom, submit,
            .. qualityButtons,
            bgSlider, bgSlider, bgSlider,
            effectSlider, effectSlider, effectSlider,
        ];
        control = ControlUITVG.On(gcom).Fill(Columns, cells, startX: Columns - 1);
        control.backBtn = Bind("CloseBtn", Close);
        control.leftAction = () => Sideways(enterKey.Left, -VolumeStep);
        control.rightAction = () => Sideways(enterKey.Right, VolumeStep);
    }

    protected override void Closed() => Settings.Flush();

    /// <summary>Until the player has chosen, the device's memory decides.</summary>
    static ResolutionType ReadQuality()
    {
        // A stored 0 counts as no choice yet.
        if (Settings.Get(GameManager.QualitySetting) is not 0 and var chosen) return (ResolutionType)chosen;
        // The bounds are exclusive: 2048 MB gives HIGH, 1536 and 1024 give MEDIUM, 921 and 512
        // give LOW. A reading of 0 gets MEDIUM, though it is below both bounds.
        var suited = Runtime.MemoryMegabytes switch
        {
            > MegabytesForHigh => ResolutionType.HIGH,
            > MegabytesForMedium or 0 => ResolutionType.MEDIUM,
            _ => ResolutionType.LOW,
        };
        Settings.Set(GameManager.QualitySetting, (int)suited);
        return suited;
    }

    void BindCodeBox(UiObject submit)
    {
        textField = gcom.Input("input.title");
        textCom = Bind("input", () => ScreenKeyboard.Open(textField));
        UIManager.AddTvBtnG(textCom).btntype = btnType.INPUT;
        textField.FocusGained += RefreshBox;
        textField.FocusLost += RefreshBox;
        textField.Submitted += () => control.ChangeChooseBtn(submit.Get<TVBtnG>());
        RefreshBox();
    }

    /// <summary>
    /// "empty" needs both no text and no focus, so the page changes as soon as the box is entered,
    /// before anything is typed.
    /// </summary>
    void RefreshBox() => textCom.Controller("c1").Page = textField is { Text: "", HasFocus: false } ? "empty" : "typing";

    UiComponent BindQuality(string button, ResolutionType quality) => Bind(button, () =>
    {
        ShowQuality(quality);
        GameManager.ChangeResolution(quality);
        Settings.Set(GameManager.QualitySetting, (int)quality);
        Settings.Flush();
    });

    void ShowQuality(ResolutionType quality)
    {
        // Any value other than LOW and MEDIUM lights the third button.
        int lit = quality switch { ResolutionType.LOW => 0, ResolutionType.MEDIUM => 1, _ => 2 };
        for (int i = 0; i < qualityButtons.Length; i++) qualityButtons[i].Controller("c1").IsOn = i == lit;
    }

    UiSlider BindVolume(string name, string setting)
    {
        var slider = gcom.Slider(name);
        // Clamped, since the stored number may lie outside the slider's range. The handler is
        // added only afterwards, so this first value is not written back.
        slider.Value = Math.Clamp(Settings.Get(setting, GameManager.DefaultVolume), 0, slider.Max);
        slider.Changed += () =>
        {
            // Stored first: ReadVolumeSettings gets no argument, so the new volume has to be in
            // Settings by then.
            Settings.Set(setting, (int)slider.Value);
            GameManager.ReadVolumeSettings();
        };
        return slider;
    }

    /// <summary>The effects' slider clicks, so that the player hears what has been set.</summary>
    void Sideways(enterKey direction, int step)
    {
        // On a slider the key changes the value by 10 and the focus stays; elsewhere it moves the
        // focus, and the click follows only if simulationKey returns true.
        if (control.nowBtn?.gobj is UiSlider slider)
        {
            slider.Slide(slider.Value + step);
            if (slider == effectSlider) ControlUITVG.OnMove();
        }
        else if (control.simulationKey(direction))
        {
            ControlUITVG.OnMove();
        }
    }
}
