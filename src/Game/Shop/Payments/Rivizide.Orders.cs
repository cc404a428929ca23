namespace Lampshore.Game;

// Noting an order in the save while it is being paid, so that it can be checked if no result ever comes. No channel asks for it at present.
public sealed partial class Rivizide
{
    /// <summary>The latest payment that has been started.</summary>
    PayInfo? payinfo;

    /// <summary>From now on an order stays among the pending ones until its payment has succeeded.</summary>
    public void CheckOrders() => Tavik.Instance.SetReturnCheckOrder(returnCheckOrder);

    void returnCheckOrder(string checkorder)
    {
        Log.Info($"rivizide returnCheckOrder:{checkorder}");
        if (payinfo != null) RecordPayStr(payinfo, checkorder);
    }

    static void RecordPayStr(PayInfo info, string order)
    {
        if (string.IsNullOrEmpty(order)) return;
        Log.Info($"记录订单号{order}订单字符串长度{order.Length}");
        Save.InsertPayStr(new() { orderid = order, propid = info.PropID });
    }
}
