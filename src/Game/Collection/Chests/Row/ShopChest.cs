namespace Lampshore.Game;

/// <summary>The sale of a chest in the shop. The members' costs coins, any other diamonds.</summary>
static class ShopChest
{
    public const string Useway = "shopbox";

    public static MoneyVo PriceOf(BoxType type) =>
        new(type == BoxType.MemberBox ? MoneyVo.Coin : MoneyVo.Diamond, GameManager.OpenNeedCost(type));

    /// <param name="payAndOpen">Answers whether it was paid; it runs <see cref="MarkBought"/> in the paying transaction.</param>
    public static void Sell(BoxType type, GPanelBase dialog, Func<bool> payAndOpen)
    {
        bool isForMembers = type == BoxType.MemberBox;
        if (isForMembers && !Save.IsVip())
        {
            MonthCardPanel.GetInstance().Open(showTip: true);
            return;
        }
        if (!payAndOpen()) return;
        dialog.CloseAtOnce();
        if (isForMembers) ShopPanel.Current?.ChangeMemberBoxBuyState(true);
        else StatisticsManager.Instance.BuyItem(StatisticsBuyItemType.ShopBox, type.Description());
    }

    public static void MarkBought(BoxType type)
    {
        Save.CheckTaskByType(TaskType.MasterBuy, 1);
        Save.CheckTaskByType(TaskType.BoxOpenShop, 1);
        if (type == BoxType.MemberBox) Save.UpdateMemberBoxBuyTime(now: true);
    }
}
