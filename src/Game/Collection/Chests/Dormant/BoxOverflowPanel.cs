/*
 * Offers the chests in a two-place array for diamonds. Open stores the pair before Show, because
 * Init reads it to host a figure and bind a priced button for each filled place. A paid opening
 * empties its place; the panel then redraws what is left, or closes when both are empty.
 */
namespace Lampshore.Game;

/// <summary>One or two chests that have found no slot: each is opened at once for diamonds, or lost. No screen opens it yet.</summary>
public sealed class BoxOverflowPanel() : ScreenPanel<BoxOverflowPanel>("main", "BoxOverflowPanel")
{
    const float ChestScale = 250;

    BoxType[] chests;

    public void Open(BoxType boxType0, BoxType boxType1)
    {
        chests = [boxType0, boxType1];
        if (chests.Any(chest => chest != BoxType.Null)) Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        Ui.AddAccountBar(gcom.Component("account"));
        // Index() runs before the filter, so each chest keeps its place: with only the second one
        // filled, the widgets are box1 and open1.
        foreach (var (index, chest) in chests.Index().Where(place => place.Item != BoxType.Null))
        {
            gcom.Graph($"body.box{index}").Host(GameManager.InitChest(chest).Owner, ChestScale);
            PriceButton.Show(Bind($"body.open{index}", () => OpenBox(index)), PriceOf(chest));
        }
        ShowChestsLeft();
        control.backBtn = Bind("body.CloseBtn", () => Ui.AddNoticePanel("是否放弃获得宝箱?", showno: true, Close, defaultno: true));
    }

    static MoneyVo PriceOf(BoxType chest) => new(MoneyVo.Diamond, GameManager.OpenNeedCost(chest));

    void ShowChestsLeft()
    {
        GetController("c1").Page = chests[1] == BoxType.Null ? "first" : chests[0] == BoxType.Null ? "second" : "both";
        SetFocusRow(chests.Index().Where(place => place.Item != BoxType.Null).Select(place => gcom.Child($"body.open{place.Index}")));
    }

    void OpenBox(int index)
    {
        var chest = chests[index];
        var price = PriceOf(chest);
        Wallet.Ask($"是否消耗钻石[img={price.Icon}]x{price.count}\n立即打开宝箱", price, () =>
        {
            // A payment that fails leaves the chest in its place and the panel open, and nothing
            // is counted as bought.
            if (!Wallet.Pay(price, () => OpenBoxPanel.GetInstance().Open(chest), "savebox")) return;
            StatisticsManager.Instance.BuyItem(StatisticsBuyItemType.BoxRescue, chest.Description() + "(拯救)");
            chests[index] = BoxType.Null;
            if (chests.All(left => left == BoxType.Null)) CloseAtOnce();
            else ShowChestsLeft();
        });
    }
}
