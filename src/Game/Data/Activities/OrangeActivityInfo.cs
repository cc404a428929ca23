namespace Lampshore.Game;

/// <summary>A hero of the limited orange-card offer.</summary>
public sealed class OrangeActivityInfo(DesignRow row)
{
    public readonly int heroid = row.Int("HeroID"), count = row.Int("Count"), type = row.Int("Type");

    /// <summary>2 for players who have paid much, else 1.</summary>
    public readonly int difficulty = row.Int("Difficulty");

    /// <summary>The price that is shown struck out and the price that is paid, in diamonds.</summary>
    public readonly int price = row.Int("Price"), discountprice = row.Int("DiscountPrice");
}
