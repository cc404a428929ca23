namespace Lampshore.Game;

public enum TipType { Global = 1, Guide, Challenge, Rank, AccountLevel, Vocation, LoadingType }

/// <summary>A hint for the loading screen.</summary>
public sealed class Tip(DesignRow row)
{
    public readonly int id = row.Int("Id");
    public readonly string content = row.Text("Content");
    public readonly TipType type = (TipType)row.Int("Type");

    /// <summary>The tutorial step, stage, rank, level, vocation or kind of loading at which it applies.</summary>
    public readonly int target = row.Int("Target");
}
