namespace Lampshore.Game;

/// <summary>A ready-made rune page, as computer players have them.</summary>
public sealed class BaseRunePage(DesignRow row)
{
    public readonly int ID = row.Int("ID");
    public readonly List<int> RuneID = row.Optional("RuneID").Unless("null").Ints();

    /// <summary>The runes' own bonuses, not copies.</summary>
    public List<AttributeAdd> GetRuneAttribute() => [.. RuneID.SelectMany(rune => GameManager.localdata.runelist.Known(rune).Proprety)];
}
