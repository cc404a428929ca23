/*
 * Sells one shop chest, showing its contents, its price and a countdown. Open stores type and
 * price before Show, since Init reads both. The buy button goes through ShopChest.Sell to
 * PayAndOpen, which pays and hands over to OpenBoxPanel; closing returns the hostess to the shop
 * if that is still open.
 */
namespace Lampshore.Game;

/// <summary>The hostess sells a chest, which opens on a screen of its own. Dormant: the shop uses <see cref="BoxDetailPanel"/>.</summary>
public sealed class ShopBoxDetailPanel() : ScreenPanel<ShopBoxDetailPanel>("shopbox", "ShopBoxDetailPanel")
{
    const float ChestScale = 220;

    BoxType type;
    MoneyVo price;
    UiComponent body;

    public void Open(BoxSave save, int price)
    {
        type = save.type;
        // Only the currency comes from ShopChest; the amount is the caller's.
        this.price = new(ShopChest.PriceOf(type).type, price);
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        body = gcom.Component("body");
        Ui.AddAccountBar(gcom.Component("account"));
        // Types up to MemberBox share page 0, and the next one above it gets page 1.
        SetControllerState("c1", Math.Max(0, type - BoxType.MemberBox));
        body.Text("n2.title").Text = type.Description();
        body.Graph("n1").Host(GameManager.InitChest(type, "idle2").Owner, ChestScale);
        ShowContents(Data.GetBoxInfo((int)type));

        var buy = Bind("body.n69", () => ShopChest.Sell(type, this, PayAndOpen));
        PriceButton.Show(buy, price);
        SetFocusRow(buy).backBtn = Bind("body.CloseBtn", Close);
        Ui.HostessShow(gcom, gcom.Child("npc"));
        Ui.HostessSpeak(SpeakType.Push, HostessModelController.OverHead);
        mono.OnUpdate = CountToMidnight;
        CountToMidnight();
    }

    protected override void Closed()
    {
        Ui.HostessHide();
        ShopPanel.Current?.ShowHostess();
    }

    void ShowContents(BoxInfo info)
    {
        // Example: 10 cards with 3 blue and 1 purple certain leave 6 free. The panel then shows
        // "9+" cards (blue ones are included), "3" blue, "1" purple and "1-6" orange.
        int free = info.CardCount - info.Card.Values.Sum();
        int Certain(Quality quality) => info.Card.GetValueOrDefault(quality);
        string Rare(Quality quality) => Certain(quality) > 0 ? $"{Certain(quality)}" : $"1-{free}";

        body.Text("coin.value").Text = $"{info.MinCoin}-{info.MaxCoin}";
        body.Child("coin").Visible = info.MaxCoin > 0;
        body.Text("card.value").Text = $"{info.CardCount - Certain(Quality.Purple) - Certain(Quality.Orange)}+";
        body.Text("blue.value").Text = $"{Certain(Quality.Blue)}";
        body.Child("blue").Visible = Certain(Quality.Blue) > 0;
        body.Text("purple.value").Text = Rare(Quality.Purple);
        body.Text("orange.value").Text = Rare(Quality.Orange);
    }

    void CountToMidnight()
    {
        var left = TimeUtil.GetToday().AddDays(1) - TimeUtil.GetNowTime();
        body.Text("needTimeText").Text = $"{left.Hours}小时{left.Minutes}分{left.Seconds}秒";
    }

    /// <summary>
    /// The chest is marked as bought inside the grant's transaction, so the mark and the rewards
    /// are saved together.
    /// </summary>
    bool PayAndOpen() =>
        Wallet.Pay(price, () => OpenBoxPanel.GetInstance().Open(type, Other: () => ShopChest.MarkBought(type), isshop: true),
            ShopChest.Useway);
}
