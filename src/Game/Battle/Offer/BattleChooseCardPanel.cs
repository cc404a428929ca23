namespace Lampshore.Game;

public sealed class BattleChooseCardPanel : UnbuiltScreen<BattleChooseCardPanel>
{
    public static bool IsOpen => false;

    /// <summary>Stops automatic summoning. False when none was running.</summary>
    public static bool StopAutoPlay() => false;

    /// <summary>Back was pressed while the offer is open, wherever the focus is.</summary>
    public void Back() => Unbuilt.Reached(this);

    /// <summary>Takes the focus back from bench or board, onto the first card of that row, and repaints the board.</summary>
    public void TakeFocus(int row = 0) => Unbuilt.Reached(this);

    public void RefreshSameHeroMark(int id) => Unbuilt.Reached(this);
}
