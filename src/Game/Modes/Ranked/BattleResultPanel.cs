namespace Lampshore.Game;

public sealed class BattleResultPanel : UnbuiltScreen<BattleResultPanel>
{
    /// <summary>Stores the place before it returns.</summary>
    /// <param name="index">The player's place; 0 to take it from the order of the fields.</param>
    public void Refresh(int index, bool isEnd) => Unbuilt.Reached(this);
}
