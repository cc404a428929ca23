namespace Lampshore.Game;

public sealed class PlayerDetailPanel : UnbuiltScreen<PlayerDetailPanel>
{
    /// <param name="number">For the player the way in which the decks are shown; otherwise the computer player's id.</param>
    public void Refresh(bool isPlayer, int number) => Unbuilt.Reached(this);
}
