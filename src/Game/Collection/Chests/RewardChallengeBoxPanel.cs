namespace Lampshore.Game;

public sealed class RewardChallengeBoxPanel : UnbuiltScreen<RewardChallengeBoxPanel>
{
    public void Refresh(BoxType boxType, List<Reward> rewardlist, int star, Action? act, Action? otheract) => Unbuilt.Reached(this);
}
