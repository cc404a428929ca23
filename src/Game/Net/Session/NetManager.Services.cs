namespace Lampshore.Game;

// What has been paid, and the records of what the player does.
public static partial class NetManager
{
    /// <summary>Game time in whole seconds of the last payment's result; its goods are about to come by mail.</summary>
    public static int? lastPayResultTime;

    /// <summary>The record that the server's rule counts.</summary>
    static PayTotals? Paid => gameruledata?.AddictionCategory == GameAddictionCategory.Account ? accountdata : userdata;

    public static int GetPayMoneyOfMonth() => Paid?.PayMoneyOfMonth ?? 0;

    public static int GetPayMoneyOfDay() => Paid?.PayMoneyOfDay ?? 0;

    /// <summary>The answer comes to <see cref="ClientCommand.TotalPayRespAct"/>.</summary>
    public static void GetTotalPay(DateTime startTime) => Session?.GetTotalPay(new() { StartTime = TimeUtil.ToText(startTime) });

    /// <summary>Offline it does nothing.</summary>
    public static void BehaviorRecord(string action, string value, string endValue) =>
        Session?.BehaviorRecord(new() { ActionType = action, ActionValue = value, ActionValue_end = endValue });

    static void ListenToGame()
    {
        App.DiamondsSpent += spent => BehaviorRecord(spent.Use, $"{spent.Price}", $"{spent.Left}");
        SaveData.Hooks.MaterialRecorded += record =>
        {
            if (PlatformConfig.IsChannel(PlatformConfig.Developers)) BehaviorRecord(record.Action, record.Value, record.EndValue);
        };
        ClientCommand.TotalPayRespAct = response => GameManager.netdata.GetTotalTotalPayRsp(response.TotalPay);
        Rivizide.GetInstance().CurrentPayer = DescribePayer;
        Rivizide.GetInstance().Ended += (product, result) =>
        {
            lastPayResultTime = (int)Time.Game;
            if (result.Status == EPayResultStatus.Succeed) StatisticsManager.Instance.PaySuccess(product);
        };
        Tavik.Instance.AgeReported += TakeReportedAge;
        Runtime.FocusRegained += SynTimeInSession;
        UIControlG.GetInstance().ReturnedAfterLongPause += SynTimeInSession;
    }

    static Payer? DescribePayer()
    {
        if (!IsLogin()) return null;
        var visitors = Enum.IsDefined((VisitorPayments)visitoryType) ? (VisitorPayments)visitoryType : VisitorPayments.Unlimited;
        return new(GetCharacterId(), Account, GetLoginAge(), GetPayMoneyOfMonth(), logintype == LoginType.Vistor, visitors);
    }
}
