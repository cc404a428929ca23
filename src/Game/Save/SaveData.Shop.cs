namespace Lampshore.Game;

// The shop, the membership, unconfirmed orders and gift codes.
public sealed partial class SaveData
{
    /// <summary>The gift codes that ship with the game, one a line.</summary>
    public const string GiftCodeFile = "code.txt";

    const int ExtraGiftCodeType = 2;

    /// <summary>How many lines of the file have type 1, type 2 and so on.</summary>
    static readonly int[] giftCodesOfType = [100, 100, 30, 30, 30, 30];

    public static int GiftCodeLines => giftCodesOfType.Sum();

    /// <summary>The membership counts to the end of its last day.</summary>
    public bool IsVip() => account.monPassExpTime >= Today;

    /// <summary>Extends the membership by so many periods.</summary>
    public void AddMonthlyPassExpirationTime(int n) => ChangeAccount(() =>
        account.monPassExpTime = (IsVip() ? account.monPassExpTime : Now).AfterDays((double)n * Rivizide.GetMonthCardDayCount()));

    public void UpdateMonthlyPassExpirationTime(bool reset) => ChangeAccount(() =>
    {
        if (reset) account.monPassExpTime = default;
    });

    public bool HaventBuyMemberBox()
    {
        UpdateRelateTimeShopeMmberBoxBuy();
        return !account.memberBoxBuyTime.IsSet();
    }

    /// <summary>The member chest has been bought now, or with false can be bought again.</summary>
    public void UpdateMemberBoxBuyTime(bool now) => ChangeAccount(() => account.memberBoxBuyTime = now ? Now : default);

    public void ChangeFixedBuyState(int index, int state) => ChangeAccount(() => account.newMysFix[index] = state);

    public void ResetFixedBuyState() => ChangeAccount(() => Array.Clear(account.newMysFix));

    public void UpdateNewMysteryMatInfo() => StoreAccount();

    public void SetUpdateRankShop(bool add) => ChangeAccount(() => CountOrReset(ref account.rankShopUpdate, add));

    public void SetUpdateMysteryShop(bool add) => ChangeAccount(() => CountOrReset(ref account.mysteryShopUpdate, add));

    public void InsertPayStr(paystrInfo order)
    {
        if (PayOrder(order.orderid) == null) Change(SaveTables.PayOrders, () => paystrList.Add(order));
    }

    public void DeletePayStr(string order) => Change(SaveTables.PayOrders, PayOrder(order), pending => paystrList.Remove(pending));

    /// <summary>Fills the table of gift codes, once.</summary>
    public void LoadCodeToSaveData()
    {
        if (giftCodes.Count > 0) return;
        var types = giftCodesOfType.SelectMany((lines, index) => Enumerable.Repeat(index + 1, lines));
        IEnumerable<(string Line, int Type)> codes = (Resources.Folder.ReadText(GiftCodeFile) ?? "").Split('\n').Zip(types)
            .Append((PlatformConfig.GetInstance().extraGiftCode, ExtraGiftCodeType));
        Change(SaveTables.Code, () => giftCodes.AddRange(
            from entry in codes
            let code = string.Concat(entry.Line.Where(letter => !char.IsWhiteSpace(letter)))
            where code.Length > 0
            select new LocalGiftCode { Code = code, Type = entry.Type }));
    }

    /// <summary>Uses a gift code up and answers its type; 0 for one that is unknown or used.</summary>
    public int UseLocalCode(string code)
    {
        var unused = giftCodes.FindAll(entry => entry.Code == code && !entry.Used);
        if (unused.Count == 0) return 0;
        Change(SaveTables.Code, () => unused.ForEach(entry => entry.Used = true));
        return unused[0].Type;
    }

    /// <summary>Leaves the code unused. 0 for one that is unknown or used.</summary>
    public int GetLocalCodeType(string code) => giftCodes.Find(entry => entry.Code == code && !entry.Used)?.Type ?? 0;

    paystrInfo? PayOrder(string id) => paystrList.Find(order => order.orderid == id);
}
