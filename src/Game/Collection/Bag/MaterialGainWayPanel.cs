namespace Lampshore.Game;

public sealed class MaterialGainWayPanel : UnbuiltScreen<MaterialGainWayPanel>
{
    public void RefreshSticket() => Unbuilt.Reached(this);
}
