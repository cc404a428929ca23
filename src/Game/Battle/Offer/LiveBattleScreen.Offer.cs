namespace Lampshore.Game;

public sealed partial class LiveBattleScreen
{
    /// <summary>Closes the offer, the board's cursor, the formations and a hero's menu at once, without calling back.</summary>
    public static void ClosePreparation() { }

    /// <summary>The same at the end of the battle; the offer is forgotten too.</summary>
    public static void DisposePreparation() { }
}
