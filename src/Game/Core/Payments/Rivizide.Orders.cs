namespace Lampshore.Game;

// The save notes an order until it is paid for, so that one whose result never came is found at the next start.
public sealed partial class Rivizide
{
    /// <summary>The latest payment that has been started.</summary>
    PayInfo? payinfo;

    /// <summary>
    /// At the start, once the save is open. What is still pending has brought no goods: the platform hears of it, and it is forgotten,
    /// unless the disk has not taken the money that came back: then the next start asks for that again. From now on an order stays
    /// among the pending ones until its payment has succeeded.
    /// </summary>
    public void CheckOrders()
    {
        var unpaid = Save.paystrList.ConvertAll(order => order.orderid);
        Tavik.Instance.SetReturnCheckOrder(returnCheckOrder, unpaid);
        if (Settings.Flush()) Save.Atomically(() => unpaid.ForEach(Save.DeletePayStr));
    }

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
