namespace Lampshore.Game;

/// <summary>Redeems a gift code: from the save's own table on channels that have one, otherwise through the server.</summary>
public sealed class GiftPanel() : ScreenPanel<GiftPanel>("gift", "GiftPanel")
{
    const int TestProduct = 10;

    /// <summary>By a local code's type: what it gives, and the yuan that it counts as.</summary>
    static readonly Dictionary<int, (RewardType Kind, int Count, int Yuan)> localGifts = new()
    {
        [1] = (RewardType.Coin, 100_000, 10),
        [2] = (RewardType.Diamond, 100, 10),
        [3] = (RewardType.Coin, 5_000_000, 500),
        [4] = (RewardType.Diamond, 5_000, 500),
        [5] = (RewardType.Diamond, 1_000, 100),
        [6] = (RewardType.VIP, 1, 20),
    };

    public UiTextInput textField { get; private set; }

    /// <summary>Tells the server's answer to a code. The rewards of a good one come by mail.</summary>
    public static void ShowAnswer(GiftStatus status) => Tell(status switch
    {
        GiftStatus.SUCCESS => "兑换成功\n请前往邮箱领取",
        GiftStatus.NULLSTR => "礼包码格式错误",
        GiftStatus.USED or GiftStatus.AUSED => "礼包码已被使用",
        GiftStatus.OVERDUE => "礼包码已过期",
        GiftStatus.FAIL => "请输入正确的礼包码",
        GiftStatus.NETERROR => "礼包码服务波动\n请稍后再试",
        GiftStatus.NOTGAME or GiftStatus.COFERROR => "礼包码服务异常\n请稍后再试",
        _ => "礼包码未知错误\n请稍后再试",
    });

    public override void Init(UiComponent component)
    {
        base.Init(component);
        Ui.AddAccountBar(gcom.Component("account"));
        textField = gcom.Input("scaler.input.title");
        var box = Bind("scaler.input", textField.Focus);
        UIManager.AddTvBtnG(box).btntype = btnType.INPUT;
        var submit = Bind("scaler.Button", Onclick);
        var close = Bind("scaler.CloseBtn", Close);
        control = ControlUITVG.On(gcom).Fill(columns: 2, [box, box, submit, close], startY: 1);
        control.backBtn = close;
        control.isGetOldBut = false;
        textField.Submitted += () => control.ChangeChooseBtn(UIManager.AddTvBtnG(submit));
    }

    static void Tell(string text) => Ui.AddNoticePanel(text, showno: false, yesact: null);

    /// <summary>In a player's build these are codes like any other.</summary>
    static bool SwitchesTestPayments(string code) =>
        GameConfig.GetInstance() is { testType: not TestType.NormalPlay } config && config.payTestCodes.Contains(code);

    void Onclick()
    {
        string code = textField.Text.ReplaceLineEndings("");
        if (code == "") Tell("礼包码不能为空");
        else if (SwitchesTestPayments(code)) Rivizide.openTestPay = TestProduct;
        else if (PlatformConfig.isLocalGiftCode()) RedeemLocally(code);
        else if (GameManager.IsInternetVersion()) NetManager.Session.CheckGift(new() { Gift = code });
    }

    void RedeemLocally(string code)
    {
        if (!localGifts.TryGetValue(Save.GetLocalCodeType(code), out var gift))
        {
            Tell("礼包码不正确");
            return;
        }
        textField.Text = "";
        RewardPubPanel.Claim([new(gift.Kind, 0, gift.Count)], _ =>
        {
            Save.UseLocalCode(code);
            Save.AddPayCount(gift.Yuan);
        });
    }
}
