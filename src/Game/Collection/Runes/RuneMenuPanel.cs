namespace Lampshore.Game;

public sealed class RuneMenuPanel : UnbuiltScreen<RuneMenuPanel>
{
    public void Open(int page) => Unbuilt.Reached(this);
}
