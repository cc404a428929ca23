namespace Lampshore.Game;

/// <summary>
/// All that a ranked match's place changes: score, tier, chests, rewards, history and counters. It is one transaction, made before
/// anything is shown, so the program may end at any moment of the show.
/// </summary>
public sealed class RankSettlement
{
    const int LastGoodPlace = 3, MostFeats = 12, BadPlacingPush = 2;

    /// <summary>Percent by which a chest is of the better kind, when the total lies between two marks.</summary>
    const int LowUpgradeChance = 25, HighUpgradeChance = 30;

    /// <summary>A mark on the score bar, with its chest or its reward.</summary>
    public sealed record Prize(int Score, BoxType Chest, Reward? Reward)
    {
        public bool IsReached { get; set; }

        /// <summary>The chest found no room in the row.</summary>
        public bool NeedsRescue { get; set; }
    }

    RankSettlement() { }

    public static bool IsPending =>
        Save.GetMidQuitPositionInfo(0) is >= 1 and <= BattleManager.RankedPlayers && Save.GetMidQuitPositionInfo(1) == 0;

    public int Place { get; } = Save.GetMidQuitPositionInfo(0);
    public RankInfo TierBefore { get; } = Data.getRankInfoByID(Save.account.rank);
    public int ScoreBefore { get; } = Save.account.score;
    public List<BattleAchievementInfo> Feats { get; } = CountedFeats();
    public RankInfo Tier { get; private set; } = Data.getRankInfoByID(Save.account.rank);
    public int Score { get; private set; }
    public List<Prize> Prizes { get; private set; } = [];

    /// <summary>The slots of the chest row that have been filled.</summary>
    public List<int> ChestSlots { get; } = [];

    /// <summary>The tiers reached for the first time, and what they gave.</summary>
    public List<(RankInfo Tier, Grant Grant)> FirstReached { get; } = [];

    public int PlaceScore => TierBefore.addscore[Place - 1];
    public int Total => PlaceScore + Feats.Sum(feat => feat.score);
    public bool IsBadPlace => Place > LastGoodPlace;

    /// <summary>The loss would have cost the tier.</summary>
    public bool WasProtected => ScoreBefore + Total < 0 && Tier == TierBefore && Tier.id > 1;

    /// <summary>What leaving the match now costs beside the place: nothing for a player who is out.</summary>
    public static int LeavingFine => HasLeftMidway ? -Data.GetBattleAchievementInfo(BattleAchievementType.MidClose)?.score ?? 0 : 0;

    static bool HasLeftMidway => Save.account.settleinfo?.Achievement.Contains(BattleAchievementType.MidClose) == true;

    /// <summary>None when no place is waiting.</summary>
    public static RankSettlement? Settle()
    {
        if (!IsPending) return null;
        var settlement = new RankSettlement();
        Save.Atomically(settlement.Apply);
        return settlement;
    }

    /// <summary>Leaving midway first, then the rarest.</summary>
    static List<BattleAchievementInfo> CountedFeats() =>
    [
        .. (Save.account.settleinfo?.Achievement ?? []).Select(type => Data.GetBattleAchievementInfo(type)).OfType<BattleAchievementInfo>()
            .OrderByDescending(feat => feat.type == BattleAchievementType.MidClose).ThenByDescending(feat => feat.grade).Take(MostFeats),
    ];

    void Apply()
    {
        int highestBefore = Save.account.highestRank;
        if (Total > 0) Save.AddRankScore(Total);
        else Save.SubRankScore(Total);
        Tier = Data.getRankInfoByID(Save.account.rank);
        Score = Save.account.score;

        Prizes = DrawPrizes();
        foreach (var prize in Prizes.TakeWhile(prize => Total >= prize.Score)) Give(prize);
        foreach (var tier in Data.ranklist.Where(tier => tier.id > highestBefore && tier.id <= Tier.id && tier.rewardList.Count > 0))
            FirstReached.Add((tier, Grant.Give(tier.rewardList)));

        if (!HasLeftMidway) Save.IncRankWeeklyRewardCount();
        NoteStreak();
        Save.SetRankHistoryAddScore(Total);
        Save.UpdateMidQuitPositionInfo(1, 1);
        MatchRecords.ForgetFeats();
    }

    List<Prize> DrawPrizes()
    {
        List<BoxType> chests = [DrawChest(), DrawChest()];
        chests.Sort();
        return
        [
            new(Tier.boxGainScore[0], chests[0], null),
            new(Tier.rewardCheckPoint[0], BoxType.Null, Tier.rewardInMiddle[0]),
            new(Tier.rewardCheckPoint[1], BoxType.Null, Tier.rewardInMiddle[1]),
            new(Tier.boxGainScore[1], chests[1], null),
        ];
    }

    BoxType DrawChest()
    {
        int roll = Rng.Range(0, 100);
        int quality = Tier.boxTypeScore.Count(mark => Total >= mark) switch
        {
            0 => 0,
            1 => roll < LowUpgradeChance ? 1 : 0,
            2 => roll < HighUpgradeChance ? 2 : 1,
            _ => 2,
        };
        return (BoxType)Tier.GetRewardBox(quality);
    }

    void Give(Prize prize)
    {
        prize.IsReached = true;
        if (prize.Reward != null)
        {
            Grant.Give([prize.Reward]);
            return;
        }
        int slot = Save.GetBox(prize.Chest);
        prize.NeedsRescue = slot < 0;
        if (slot >= 0) ChestSlots.Add(slot);
    }

    /// <summary>From the third bad place in a row on, a gift is offered.</summary>
    void NoteStreak()
    {
        if (IsBadPlace && Save.account is { pushType: BadPlacingPush, pushLoseTwice: true })
            MainMenu.StartNewComerGift(success: null, MainMenu.RandomGift);
        Save.UpdatePushState(IsBadPlace ? BadPlacingPush : 0, trigger: IsBadPlace);
    }
}
