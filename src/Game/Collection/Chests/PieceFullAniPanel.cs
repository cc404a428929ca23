namespace Lampshore.Game;

public sealed class PieceFullAniPanel : UnbuiltScreen<PieceFullAniPanel>
{
    public void Refresh(HeroInfo heroInfo, Action? onClose) => Unbuilt.Reached(this);

    public void RefreshRune(Action? onClose) => Unbuilt.Reached(this);
}
