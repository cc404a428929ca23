namespace Lampshore.Game;

/// <summary>Units of a random material.</summary>
public sealed class ShopMaterialInfo(DesignRow row) : ShopGoodsInfo(row)
{
    /// <summary>The materials to draw from.</summary>
    public readonly List<int> itemId = row.Optional("ItemId").Ints();
}
