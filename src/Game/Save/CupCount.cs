namespace Lampshore.Game;

/// <summary>The cups won in one kind of achievement: copper for a first tier, silver for a second, gold for a third.</summary>
public sealed class CupCount
{
    public int copper, silver, gold;
}
