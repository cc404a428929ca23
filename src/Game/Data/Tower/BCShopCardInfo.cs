namespace Lampshore.Game;

/// <summary>Something for sale in the tower's shop.</summary>
public sealed class BCShopCardInfo(DesignRow row) : ShopCardInfo(row)
{
    /// <summary>Belongs to the offer of a player's first visit.</summary>
    public readonly bool isEasy = row.Flag("IsEasy");

    /// <summary>None when the row sells a hero card.</summary>
    public readonly Reward? reward = row.Optional("Goods").Reward();
}
