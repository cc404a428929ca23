namespace Lampshore.Game;

public sealed class ShopPanel : UnbuiltScreen<ShopPanel>
{
    public void Refresh(int page) => Unbuilt.Reached(this);
}
