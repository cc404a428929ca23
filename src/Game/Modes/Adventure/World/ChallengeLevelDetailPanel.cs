namespace Lampshore.Game;

public sealed class ChallengeLevelDetailPanel : UnbuiltScreen<ChallengeLevelDetailPanel>
{
    public void PowerShow() => Unbuilt.Reached(this);
    public void SticketShow() => Unbuilt.Reached(this);
}
