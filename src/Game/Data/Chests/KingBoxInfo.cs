namespace Lampshore.Game;

/// <summary>The odds of the player's n-th king chest, all in percent.</summary>
public sealed class KingBoxInfo(DesignRow row)
{
    public readonly int id = row.Int("ID");

    /// <summary>The chance of a whole hero of that quality.</summary>
    public readonly int purple = row.Int("Purple"), orange = row.Int("Orange");

    /// <summary>The chance that a card drawn again becomes a whole hero, and that this hero is orange.</summary>
    public readonly int cardtohero = row.Int("CardToHero"), toheroorange = row.Int("ToHeroOrange");
}
