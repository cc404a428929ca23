namespace Lampshore.Game;

/// <summary>The shop's random materials. They are rolled anew at 00:00 and at 12:00; the save keeps them as one text.</summary>
public sealed class MaterialStock
{
    static readonly TimeSpan period = TimeSpan.FromHours(12);

    readonly int shopMaterialCount = Data.GetShopMaterialItemMaxCount();

    /// <summary>Reads the saved offers. If their time is over, or a level has brought more slots, new ones are rolled.</summary>
    public MaterialStock()
    {
        shopMaterialVos = [.. Save.account.newMysMat.Split(',').Take(shopMaterialCount).Select(ReadCell).OfType<ShopMaterialVo>()];
        if (CheckRefresh() || shopMaterialVos.Count < shopMaterialCount) RefreshRandomMaterialItemInfo();
    }

    public List<ShopMaterialVo> shopMaterialVos { get; private set; }

    /// <summary>When the countdown ends: a second after the next boundary.</summary>
    public static DateTime refreshCarDateTime => Save.account.newMysLUTime + period + TimeSpan.FromSeconds(1);

    /// <summary>New offers are due.</summary>
    public static bool CheckRefresh()
    {
        Save.UpdateRelateTimeShopMysteryLaste();
        return TimeUtil.GetNowTime() - Save.account.newMysLUTime >= period;
    }

    public void RefreshRandomMaterialItemInfo()
    {
        shopMaterialVos = [.. Enumerable.Range(1, shopMaterialCount).Select(Roll)];
        var now = TimeUtil.GetNowTime();
        Save.account.newMysLUTime = now.TimeOfDay < period ? now.Date : now.Date + period;
        RefreshRandomMatString();
    }

    public void MarkSold(ShopMaterialVo goods)
    {
        goods.state = ShopItemVo.Sold;
        RefreshRandomMatString();
    }

    static ShopMaterialVo Roll(int slot) =>
        new ShopMaterialVo().Refresh(Data.GetShopMaterialInfoList(slot).PickOrNone(), ShopItemVo.OnSale, rewardId: 0);

    /// <summary>"material|state|row"; none for anything else.</summary>
    static ShopMaterialVo? ReadCell(string cell) =>
        cell.Split('|') is [var first, var second, var third]
        && int.TryParse(first, out int material) && int.TryParse(second, out int state) && int.TryParse(third, out int row)
            ? new ShopMaterialVo().Refresh(Data.GetShopMaterialInfo(row), state, material)
            : null;

    void RefreshRandomMatString()
    {
        var cells = shopMaterialVos.Select(goods => $"{goods.reward.id}|{goods.state}|{goods.shopMaterialId}");
        Save.account.newMysMat = string.Join(',', cells);
        Save.UpdateNewMysteryMatInfo();
    }
}
