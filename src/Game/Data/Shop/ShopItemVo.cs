namespace Lampshore.Game;

/// <summary>Something for sale in the shop.</summary>
public class ShopItemVo
{
    public const int OnSale = 0, Sold = 1;

    public int state = OnSale;
    public int price = 99999;

    /// <summary>See <see cref="MoneyVo"/>.</summary>
    public int priceType = MoneyVo.Coin;

    public Reward reward = new(RewardType.MagicDrug, 0, 1);

    public bool IsSold => state == Sold;
    public bool IsFree => price <= 0;
    public MoneyVo Price => new(priceType, Math.Max(0, price));
}

/// <summary>A material on offer, and the row of the table that it was rolled from.</summary>
public sealed class ShopMaterialVo : ShopItemVo
{
    public int shopMaterialId;

    /// <param name="row">None stands for the table's first.</param>
    /// <param name="rewardId">Below 1, one of the row's materials is drawn.</param>
    public ShopMaterialVo Refresh(ShopMaterialInfo? row, int state, int rewardId)
    {
        row ??= Data.shopMaterialInfoList.First();
        if (rewardId < 1) rewardId = row.itemId.Count > 0 ? Rng.Pick(row.itemId) : Data.GetMaterialInfoList(_ => true)[0].id;
        shopMaterialId = row.id;
        price = row.price;
        priceType = row.priceType;
        reward = new(RewardType.Material, rewardId, row.count);
        this.state = state;
        return this;
    }
}
