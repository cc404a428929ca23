namespace Lampshore.Game;

/// <summary>Something for sale in the shop.</summary>
public class ShopItemVo
{
    /// <summary>0 on sale, 1 sold.</summary>
    public int state;

    public int price = 99999;

    /// <summary>1 coins, 2 diamonds, 3 crystals.</summary>
    public int priceType = 1;

    public Reward reward = new(RewardType.MagicDrug, 0, 1);
}
