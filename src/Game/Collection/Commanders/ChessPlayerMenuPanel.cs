namespace Lampshore.Game;

public sealed class ChessPlayerMenuPanel : UnbuiltScreen<ChessPlayerMenuPanel>
{
    public void ShowPanel(int id) => Unbuilt.Reached(this);
}
