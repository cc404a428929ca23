namespace Lampshore.Game;

/// <summary>Something that may fill one slot of a shop, for players within a band of account levels.</summary>
public abstract class ShopGoodsInfo
{
    public readonly int id, count, price;

    /// <summary>1 coins, 2 diamonds, 3 crystals.</summary>
    public readonly int priceType;

    /// <summary>The slot, from 1.</summary>
    public readonly int position;

    public readonly int levelLimitMin, levelLimitMax;

    private protected ShopGoodsInfo(int count) => this.count = count;

    private protected ShopGoodsInfo(DesignRow row)
    {
        id = row.Int("Id");
        count = row.Int("Count");
        price = row.Int("Price");
        priceType = row.Int("PriceType");
        position = row.Int("Position");
        levelLimitMin = row.Int("LevelLimitMin");
        levelLimitMax = row.Int("LevelLimitMax");
    }

    public bool IsOfferedAt(int accountLevel) => levelLimitMin <= accountLevel && accountLevel <= levelLimitMax;
}
