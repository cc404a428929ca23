namespace Lampshore.Game;

public sealed class MagicCardDetailPanel : UnbuiltScreen<MagicCardDetailPanel>
{
    public void Open(MagicCard magicCard, bool isBoss) => Unbuilt.Reached(this);
}
