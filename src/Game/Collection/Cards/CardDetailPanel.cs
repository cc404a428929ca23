namespace Lampshore.Game;

public sealed class CardDetailPanel : UnbuiltScreen<CardDetailPanel>
{
    public void Open(int id, bool isguide = false, bool isguideright = false, bool isAwakeSkip = false) => Unbuilt.Reached(this);
    public void RefreshAwakeItem(int index = -1) => Unbuilt.Reached(this);
    public void RefreshEquipItems(bool clear = false) => Unbuilt.Reached(this);
    public void RefreshPersonEquipMaterialShow() => Unbuilt.Reached(this);
}
