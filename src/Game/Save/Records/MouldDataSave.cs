namespace Lampshore.Game;

/// <summary>A saved tier of a spending activity; the rebate and the activity sign-in keep all their rewards in one.</summary>
public sealed class MouldDataSave
{
    [Column("Id")] public int id;
    [Column("Reward")] public List<Reward> rewards = [];

    /// <summary>What has to be spent.</summary>
    [Column("CostNum")] public int costNum;

    /// <summary>1 once claimed.</summary>
    [Column("State")] public int state;

    public MouldDataSave() { }

    public MouldDataSave(MouldData tier)
    {
        id = tier.id;
        rewards = tier.rewards.ConvertAll(GameManager.Drawn);
        costNum = tier.costNum;
    }
}
