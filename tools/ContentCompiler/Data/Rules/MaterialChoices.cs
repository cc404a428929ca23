namespace Lampshore.ContentCompiler.Data;

/// <summary>Spells out the materials that a pack or a place of the shop chooses from.</summary>
sealed class MaterialChoices : Rule
{
    public override string[] Makes => ["MaterialGift", "ShopMaterialInfo"];

    public override void Apply(Tables tables)
    {
        foreach (var place in tables["ShopMaterialInfo"]) place.Set("ItemId", place.Ids("materials"));
        foreach (var pack in tables["MaterialGift"])
        {
            int[] materials = pack.Ids("materials");
            pack.Set("MaterialId", materials).Set("MaterialRate", materials.Select(_ => 1));
        }
    }
}
