namespace Lampshore.Game;

public sealed class ChessPlayerDrawPanel : UnbuiltScreen<ChessPlayerDrawPanel>
{
    public void Open(int from) => Unbuilt.Reached(this);
}
