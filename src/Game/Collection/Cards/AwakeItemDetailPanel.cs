namespace Lampshore.Game;

public sealed class AwakeItemDetailPanel : UnbuiltScreen<AwakeItemDetailPanel>
{
    public void RefreshMaterialShow() => Unbuilt.Reached(this);
}
