namespace Lampshore.Game;

/// <summary>A product that has been paid for.</summary>
/// <param name="Goods">Granted already, and to be shown. None online, where the server mails them.</param>
/// <param name="Steps">What came of granting them.</param>
public sealed record Purchase(PayProp Product, List<Reward> Goods, List<RewardProcess> Steps);

// One payment, from the spending rules to the goods.
public sealed partial class Rivizide
{
    const string ServerId = "11001";

    /// <summary>The short membership, which counts as a single yuan for the rewards of paying.</summary>
    const int TokenMembership = 15;

    /// <summary>For the reward panel and the top-up page.</summary>
    public event Action<Purchase>? Purchased;

    /// <summary>A visitor wants to pay, and needs an account first.</summary>
    public event Action? AccountNeeded;

    /// <summary>A payment has ended, one way or the other, and what it has bought is the player's.</summary>
    public event Action<PayProp, PayResultInfo>? Ended;

    /// <summary>Online: the logged-in player. Nobody can pay before there is one.</summary>
    public Func<Payer?> CurrentPayer { get; set; } = () => null;

    /// <summary>False while a payment awaits its result.</summary>
    public bool cancontrol { get; private set; } = true;

    /// <summary>On these channels a payment may begin while another is waiting.</summary>
    static bool PaymentsOverlap => Channel is "zomek" or "rudol";

    /// <summary>Why the product may not be bought; empty when it may.</summary>
    public string CanPay(PayProp payprop) =>
        !GameManager.IsInternetVersion() ? "" : CurrentPayer()?.Refusal(payprop.price) ?? "请先登录";

    /// <summary>Starts a payment, unless the rules refuse it or another is under way.</summary>
    /// <param name="callback">Runs only after a success, when the goods are the player's.</param>
    public void CallPay(PayProp payprop, Action<PayInfo, PayResultInfo>? callback = null)
    {
        if (CanPay(payprop) is { Length: > 0 } refusal) Refuse(refusal);
        else if (cancontrol || PaymentsOverlap) onpay(getProp(openTestPay) ?? payprop, callback);
    }

    void Refuse(string reason) => GameManager.Ask(CurrentPayer() is { IsVisitor: true }
        ? new(reason, () => Guard.Run(AccountNeeded), No: () => { })
        : new(reason));

    void onpay(PayProp product, Action<PayInfo, PayResultInfo>? callback)
    {
        string prefix = PlatformConfig.IsChannel(PlatformConfig.Prendaq) ? "青砂幻境_" : "";
        var info = new PayInfo($"{product.id}", product.price, prefix + product.Name, product.Name);
        if (GameManager.IsInternetVersion() && CurrentPayer() is { } payer)
            info = info with { UserID = $"{payer.CharacterId}", UserAccount = payer.Account, ServerID = ServerId };

        payinfo = info;
        cancontrol = false;
        Tavik.Instance.StartPayAsync(info, result =>
        {
            cancontrol = true;
            if (result.Status == EPayResultStatus.Succeed)
            {
                Log.Info("支付成功~~");
                BuySuccess(product, result.OrderIDStr);
                Guard.Run(callback, info, result);
            }
            else
            {
                Log.Info(result.Status == EPayResultStatus.Cancelled ? "支付取消~~" : "支付失败~~");
            }
            Guard.Run(Ended, product, result);
        });
    }

    /// <summary>The goods and all that counts the payment reach the save together, before anything is shown.</summary>
    void BuySuccess(PayProp product, string order)
    {
        Log.Info($"充值成功 PropID = {product.id} rmb(分)= {product.price} getDiamond:{product.addDiamond} getCoin:{product.addCoin}");
        bool byMail = GameManager.IsInternetVersion();
        var purchase = Save.Atomically(() =>
        {
            Save.CheckTaskByType(TaskType.MasterBuy, 1);
            Save.DeletePayStr(order);
            return byMail ? new(product, [], []) : Grant(product);
        });
        if (byMail) GameManager.Ask(new("购买成功\n请前往邮箱领取奖励"));
        Guard.Run(Purchased, purchase);
    }

    static Purchase Grant(PayProp product)
    {
        var goods = product.DrawGoods();
        var steps = GameManager.ToGetReward(goods, GetProcess: true, checktask: true);
        CountTopUp(product.id == TokenMembership ? 1 : product.price / PayProp.FenPerYuan);
        return new(product, goods, steps);
    }

    /// <summary>A payment after the top-up period has run out is the first of a new one.</summary>
    static void CountTopUp(int yuan)
    {
        Save.AddPayCount(yuan);
        Save.RenewTopUpIfOver();
        Save.UpdateActivityTotlePay(Save.account.ActTotlePay + yuan);
    }
}
