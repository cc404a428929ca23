namespace Lampshore.Game;

/// <summary>A step of the ranked ladder. Five of them form a big rank.</summary>
public sealed class RankInfo(DesignRow row)
{
    public const int RanksPerBigRank = 5;

    public readonly int id = row.Int("ID");
    public readonly string name = row.Text("Name"), icon = row.Text("Icon");

    /// <summary>Groups of <see cref="MonsterRoundInfo"/> ids; a match goes through one group.</summary>
    public readonly List<List<int>> monsterroundlist = row["MonsterRound"].List('|', group => group.Ints());

    /// <summary>The change of score for each final place.</summary>
    public readonly List<int> addscore = row["AddScore"].Ints();

    /// <summary>The score at which the rank is left upwards.</summary>
    public readonly int upneedscore = row.Int("UpNeedScore");

    /// <summary>The chest kind of each box tier.</summary>
    public readonly List<int> rewardbox = row["Box"].Ints();

    /// <summary>The scores that earn the two boxes of a settlement.</summary>
    public readonly List<int> boxGainScore = row.Optional("BoxGainScore").Ints();

    /// <summary>The scores that raise the tier of those boxes.</summary>
    public readonly List<int> boxTypeScore = row.Optional("BoxTypeScore").Ints();

    public readonly List<int> equipPool = row.Optional("EquipPool").Ints(), rewardCheckPoint = row.Optional("RewardCheckPoint").Ints();
    public readonly List<Reward> rewardList = row.Optional("Reward").Rewards(), rewardInMiddle = row.Optional("RewardInMiddle").Rewards();

    public int GetBigRank() => BigRankOf(id);

    public bool IsSameBigDan(int rank) => BigRankOf(rank) == GetBigRank();

    public int GetRewardBox(int index) => index < 0 ? (int)BoxType.WoodBox : rewardbox.Nth(index + 1);

    static int BigRankOf(int rank) => (rank - 1) / RanksPerBigRank + 1;
}
