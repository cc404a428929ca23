/*
 * Holds the tables of runes, ready-made rune pages and materials, with the lookups on them.
 * ReadMaterials fills them once from the database. A page keeps only rune ids and finds the runes
 * in runelist when its bonuses are asked for, not while it is loaded.
 */
namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<RuneInfo> runelist = new(rune => rune.ID);
    public readonly DesignTable<BaseRunePage> runepagelist = new(page => page.ID);
    public readonly DesignTable<MaterialInfo> materiallist = new(material => material.id);

    void ReadMaterials(DesignReader db)
    {
        runelist.Fill(db.Read("Rune", row => new RuneInfo(row)));
        runepagelist.Fill(db.Read("RunePage", row => new BaseRunePage(row)));
        // GetMaterialWay finds the stages for this ID while the row is read, and the record keeps
        // that result.
        materiallist.Fill(db.Read("Material", row => new MaterialInfo(row, GetMaterialWay(row.Int("ID")))));
    }

    public RuneInfo? GetRuneInfo(int id) => runelist.ById(id);

    public List<RuneInfo> GetLevelRune(int qt) => GetRuneInfoList(qt, ColorRune.Null);

    /// <summary>
    /// Compares the colour exactly: unlike in GetRuneInfoList, Null is no wildcard here.
    /// </summary>
    public List<RuneInfo> GetColorRune(ColorRune qt) => runelist.FindAll(rune => rune.ColorType == qt);

    public List<RuneInfo> GetRuneInfoList(int level, ColorRune qt) =>
        runelist.FindAll(rune => rune.Level == level && (qt == ColorRune.Null || rune.ColorType == qt));

    public BaseRunePage? GetBaseRunePage(int id) => runepagelist.ById(id);

    public MaterialInfo? GetMaterialInfoById(int id) => materiallist.ById(id);

    public List<MaterialInfo> GetMaterialInfoList(Predicate<MaterialInfo> check) => materiallist.FindAll(check);
}
