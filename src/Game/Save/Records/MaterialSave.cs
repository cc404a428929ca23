/*
 * Pairs a material id with the amount HeroSave checks for composing.
 */
namespace Lampshore.Game;

public sealed class MaterialSave
{
    [Column("Id")] public int id;
    [Column("Count")] public int count;
}
