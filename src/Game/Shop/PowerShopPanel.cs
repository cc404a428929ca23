namespace Lampshore.Game;

public sealed class PowerShopPanel : UnbuiltScreen<PowerShopPanel>
{
    public void Open(int kind) => Unbuilt.Reached(this);
}
