namespace Lampshore.Game;

public sealed class EquipListPanel : UnbuiltScreen<EquipListPanel>
{
    public void Open(bool open, bool isChallenge, bool compel) => Show(open);
}
