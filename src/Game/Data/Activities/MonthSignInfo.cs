namespace Lampshore.Game;

/// <summary>A day of the monthly sign-in.</summary>
public sealed class MonthSignInfo(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly Reward? item = row.OptionalOrZero("Reward").Reward();
}
