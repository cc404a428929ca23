namespace Lampshore.Game;

public sealed class CardMenuPanel : UnbuiltScreen<CardMenuPanel>
{
    public void Open(int index = 0, int selectId = 0) => Unbuilt.Reached(this);
    public void updataList(bool sort) => Unbuilt.Reached(this);
    public void RefreshCard(int id) => Unbuilt.Reached(this);
    public void RefreshAllCanUpState() => Unbuilt.Reached(this);
    public void RefreshAllItemHasUpState(int cardGroupId = -1) => Unbuilt.Reached(this);
    public void RefreshCardUseing() => Unbuilt.Reached(this);
    public void RefreshCardName() => Unbuilt.Reached(this);
    public void RefreshCardMneu(int cardnum = 0) => Unbuilt.Reached(this);
}
