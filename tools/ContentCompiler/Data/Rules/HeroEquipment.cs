/*
 * Adds a HeroEquip row for each material whose HeroEquip is above 0, using that number as the id
 * and GainWays.Of for the stages that drop the material.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>A piece of hero equipment for every material that makes one.</summary>
sealed class HeroEquipment : Rule
{
    public override string[] Makes => ["HeroEquip"];

    public override void Apply(Tables tables)
    {
        foreach (var material in tables["Material"].Where(material => material.Int("HeroEquip") > 0))
        {
            tables["HeroEquip"].Add(material,
                ("ID", material["HeroEquip"]), ("Name", material["item"]), ("Pos", material["slot"]), ("Quality", material["Quality"]),
                ("Vocation", material["vocation"]), ("GainWay", GainWays.Of(tables, [material.Int("ID")])));
        }
    }
}
