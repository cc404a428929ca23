namespace Lampshore.Game;

/// <summary>
/// The purse from which the payment kit's stand-in pays, so that what costs money elsewhere is a choice here, too. It lies with the
/// settings and not in the save: whoever begins anew does not find it full again. Sums are in fen.
/// </summary>
static class PocketMoney
{
    const string Held = "PocketMoney", Week = "PocketMoneyWeek", LastOrder = "PocketMoneyOrder", LastPrice = "PocketMoneyPrice";

    public static int Weekly => PlatformConfig.GetInstance().weeklyPocketMoney * PayProp.FenPerYuan;

    static int Most => PlatformConfig.GetInstance().mostPocketMoney * PayProp.FenPerYuan;

    /// <summary>At the first look it holds one week's money. Each later week brings its own, once, wherever the clock goes.</summary>
    public static int Count()
    {
        int week = SaveData.WeekOf(TimeUtil.GetNowTime()), lastWeek = Settings.Get(Week, week);
        long held = Settings.Get(Held, Weekly) + Math.Max(0, (long)week - lastWeek) * Weekly;
        Settings.Set(Week, Math.Max(week, lastWeek));
        return Hold((int)Math.Clamp(held, 0, Most));
    }

    /// <summary>Takes the price out, if there is enough.</summary>
    public static bool Pay(int order, int price)
    {
        int held = Count();
        if (held < price) return false;
        Settings.Set(LastOrder, order);
        Settings.Set(LastPrice, price);
        Hold(held - price);
        return true;
    }

    /// <summary>Puts the price back in, if this is what was paid for last.</summary>
    public static void Refund(string order)
    {
        if ($"{Settings.Get(LastOrder)}" != order) return;
        Settings.Set(LastOrder, 0);
        Hold(Settings.Get(Held) + Settings.Get(LastPrice));
    }

    static int Hold(int money)
    {
        Settings.Set(Held, money);
        Settings.Flush();
        return money;
    }
}
