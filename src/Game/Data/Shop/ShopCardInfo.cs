namespace Lampshore.Game;

/// <summary>Copies of a random hero of one quality.</summary>
public class ShopCardInfo : ShopGoodsInfo
{
    public readonly int quality = (int)Quality.Green;

    /// <summary>The chance in percent of a hero that is new to the player.</summary>
    public readonly int newCardProbability;

    public ShopCardInfo() : base(count: 5) { }

    internal ShopCardInfo(DesignRow row) : base(row)
    {
        quality = row.Int("Quality");
        newCardProbability = row.Int("NewCardProbability");
    }
}
