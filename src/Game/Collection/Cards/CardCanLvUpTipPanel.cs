namespace Lampshore.Game;

public sealed class CardCanLvUpTipPanel : UnbuiltScreen<CardCanLvUpTipPanel>
{
    public void Refresh(int id, Action? yesAction = null, Action? noAction = null) => Unbuilt.Reached(this);
    public void Refresh(List<Reward> rewardList, Action? yesAction, Action? noAction) => Unbuilt.Reached(this);
}
