namespace Lampshore.Game;

/// <summary>The chest for a number of the adventure's stars. It never enters the row.</summary>
public sealed class RewardChallengeBoxPanel : WonChestPanel<RewardChallengeBoxPanel>
{
    List<Reward> rewardlist;
    Action? other, act;

    /// <param name="rewardlist">An empty one is drawn as a chest of that kind.</param>
    /// <param name="act">Runs when the player has seen the rewards.</param>
    /// <param name="otheract">Marks the chest as taken; it runs in the transaction that grants them.</param>
    public void Refresh(BoxType boxType, List<Reward> rewardlist, int star, Action? act, Action? otheract)
    {
        this.rewardlist = [.. rewardlist];
        this.act = act;
        other = otheract;
        ShowChest(boxType, "星星宝箱", $"已集齐 [color=gold]{star}[/color] 颗星星");
    }

    protected override void Confirm()
    {
        RewardPubPanel.Claim(rewardlist.Count > 0 ? rewardlist : ChestDraw.Of(boxType), _ => other?.Invoke(), act);
        CloseAtOnce();
    }
}
