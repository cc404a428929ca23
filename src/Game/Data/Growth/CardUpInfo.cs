namespace Lampshore.Game;

/// <summary>The price of a card's step up from one level. The step from level 0 makes the hero the player's.</summary>
public sealed class CardUpInfo(DesignRow row)
{
    public readonly int Level = row.Int("CurrentLevel");

    /// <summary>The key of <see cref="HeroInfo.GetQuality"/>.</summary>
    public readonly int Quality = row.Int("Quality");

    public readonly int NeedCount = row.Int("CostCard"), NeedCoin = row.Int("CostCoin");

    /// <summary>The account experience that the step gives.</summary>
    public readonly int GetExp = row.Int("GetExp");

    /// <summary>The share of <see cref="NeedCount"/> that a whole card is worth.</summary>
    public readonly float Rate = row["Rate"].Real();
}
