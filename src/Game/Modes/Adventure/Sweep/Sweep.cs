namespace Lampshore.Game;

/// <summary>So many clears of a stage, paid for and granted.</summary>
/// <param name="Rows">What each clear brought.</param>
/// <param name="Grant">All of it, added up.</param>
public sealed record Sweep(int Scene, List<List<Reward>> Rows, Grant Grant, bool RaisesLevel)
{
    /// <summary>The caller has seen to it that stamina and tickets suffice.</summary>
    public static Sweep Pay(ChallengeLevelInfo stage, int count) => Save.Atomically(() =>
    {
        int level = Save.account.accountlv;
        Save.UsePower(count * stage.powercost);
        Save.UseSticket(count * stage.sticket);
        var rows = Enumerable.Range(0, count)
            .Select(_ => StageRewards.Sorted([.. stage.rewardlist, .. StageRewards.GetDrop(stage)])).ToList();
        var grant = Grant.Give(StageRewards.Sorted(Reward.MergedForGrant(rows.SelectMany(row => row))));
        return new Sweep(Data.GetCurrentUnlockScene(stage.id), rows, grant, Save.account.accountlv > level);
    });
}
