namespace Lampshore.Game;

/// <summary>One step of the legend summon: the chances in percent of a whole hero in a summon of ten or of one.</summary>
public sealed class LegendBoxInfo(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly int tenpurple = row.Int("TenPurple"), tenorange = row.Int("TenOrange");
    public readonly int onepurple = row.Int("OnePurple"), oneorange = row.Int("OneOrange");

    /// <summary>The chance of one whole hero more.</summary>
    public readonly int extra = row.Int("Extra");
}
