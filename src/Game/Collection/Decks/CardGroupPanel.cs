namespace Lampshore.Game;

public sealed class CardGroupPanel : UnbuiltScreen<CardGroupPanel>
{
    public void Open(bool isPlayer, int index, int showState, bool needRemovePackage = false, List<int>? newHeroIds = null,
        bool isguide = false) =>
        Unbuilt.Reached(this);

    public void RefreshCardShow(int id) => Unbuilt.Reached(this);
}
