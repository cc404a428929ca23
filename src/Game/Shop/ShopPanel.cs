/*
 * Answers both calls by reporting itself to Unbuilt.Reached, ignoring the arguments.
 */
namespace Lampshore.Game;

public sealed class ShopPanel : UnbuiltScreen<ShopPanel>
{
    public void Refresh(int page) => Unbuilt.Reached(this);

    public void ChangeMemberBoxBuyState(bool hasBuy) => Unbuilt.Reached(this);
}
