namespace Lampshore.Game;

/// <summary>Which parts of the team the player has come far enough to choose.</summary>
public readonly record struct TeamUnlocks(bool Commander, bool Runes, bool Deck)
{
    public static TeamUnlocks Now =>
        new(MainMenu.Entries.Commanders.IsUnlocked, MainMenu.Entries.Runes.IsUnlocked, Deck: !Lessons.Deck.IsUntouched);

    /// <summary>1 for the commander, 2 for runes and 4 for the deck.</summary>
    public int Mask => (Commander ? 1 : 0) + (Runes ? 2 : 0) + (Deck ? 4 : 0);
}

public partial class GameManager
{
    /// <summary>Is there anything to choose before a battle?</summary>
    public static bool TeamChooseUnlock() => TeamUnlocks.Now.Mask != 0;
}
