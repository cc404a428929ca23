namespace Lampshore.Game;

/// <summary>Redeems gift codes: from the save's own table on channels that have one, otherwise through the server.</summary>
public static partial class GiftCodes
{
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

    /// <param name="testProducts">For each test-pay code, the product that every purchase becomes. In test builds only.</param>
    public static void Submit(UiTextInput box, int[] testProducts)
    {
        string code = box.Text.ReplaceLineEndings("").Trim();
        var config = GameConfig.GetInstance();
        int testCode = config.testType == TestType.NormalPlay ? -1 : config.payTestCodes.IndexOf(code);
        if (code == "") Ui.Tell("礼包码不能为空");
        else if (testCode >= 0) Rivizide.openTestPay = testProducts.ElementAtOrDefault(testCode);
        else if (PlatformConfig.isLocalGiftCode()) RedeemLocally(code, box);
        else if (GameManager.IsInternetVersion()) AskServer(code);
    }

    /// <summary>Tells the server's answer to a code. The rewards of a good one come by mail.</summary>
    public static void ShowAnswer(GiftStatus status) => Ui.Tell(status switch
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

    static string Refusal(int? code) => code switch
    {
        500 => "参数错误",
        501 => "礼包码不正确",
        502 => "礼包码已使用",
        400 => "账号不存在",
        _ => "未知错误",
    };

    static void AskServer(string code)
    {
        if (NetManager.Session is { } server) server.CheckGift(new() { Gift = code });
        else Ui.Tell(Refusal(null));
    }

    static void RedeemLocally(string code, UiTextInput box)
    {
        if (!localGifts.TryGetValue(Save.GetLocalCodeType(code), out var gift))
        {
            Ui.Tell("礼包码不正确");
            return;
        }
        box.Text = "";
        RewardPubPanel.Claim([new(gift.Kind, 0, gift.Count)], _ =>
        {
            Save.UseLocalCode(code);
            Save.AddPayCount(gift.Yuan);
        });
    }
}
