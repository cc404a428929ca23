namespace Lampshore.Game;

public sealed class RuneDrawPanel : UnbuiltScreen<RuneDrawPanel>
{
    public void Open(int from) => Unbuilt.Reached(this);
}
