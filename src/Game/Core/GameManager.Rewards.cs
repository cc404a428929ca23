namespace Lampshore.Game;

// The one way by which rewards enter the save.
public partial class GameManager
{
    const int CoinsPerSurplusPiece = 4000;

    /// <summary>The kinds that are simply added.</summary>
    static readonly Dictionary<RewardType, Action<SaveData, Reward>> plainGrants = new()
    {
        [RewardType.Coin] = (save, reward) => save.AddCoin(reward.count),
        [RewardType.Diamond] = (save, reward) => save.AddDiamond(reward.count),
        [RewardType.Exp] = (save, reward) => save.AddExperience(reward.count),
        [RewardType.RunePiece] = (save, reward) => save.AddRunePiece(reward.count),
        [RewardType.ChessPlayerPiece] = (save, reward) => save.AddChessPlayerPiece(GetChessPlayerId(reward.id), reward.count),
        [RewardType.Crystal] = (save, reward) => save.AddCrystal(reward.count),
        [RewardType.DailyActive] = GrantActivityPoints,
        [RewardType.RuneGiftBag] = (save, reward) => save.AddRuneGiftBag(reward.id, reward.count),
        [RewardType.Rune] = (save, reward) => save.UpdateRuneSaveCount(reward.id, reward.count),
        [RewardType.SilverCoin] = (save, reward) => save.AddSilverCoin(reward.count),
        [RewardType.VIP] = GrantMembership,
        [RewardType.ChallengeTicket] = (save, reward) => save.AddChallengeTicket(reward.count),
        [RewardType.MagicDrug] = (save, reward) => save.AddMagicDrugCount(reward.count),
        [RewardType.RageDrug] = (save, reward) => save.AddRageDrugCount(reward.count),
        [RewardType.Material] = (save, reward) => save.UpdateMaterialSaveCount(reward.id, reward.count),
        [RewardType.Sticket] = (save, reward) => save.AddSticket(reward.count),
        [RewardType.Power] = (save, reward) => save.AddPower(reward.count),
        [RewardType.MaterialGift] = (save, reward) => save.AddMaterialGiftBag(reward.id, reward.count),
        [RewardType.OneCoinVoucher] = (save, reward) => save.AddOneCoinVoucher(reward.count),
        [RewardType.TenCoinVoucher] = (save, reward) => save.AddTenCoinVoucher(reward.count),
        [RewardType.OneDiamondVoucher] = (save, reward) => save.AddOneDiamondVoucher(reward.count),
        [RewardType.TenDiamondVoucher] = (save, reward) => save.AddTenDiamondVoucher(reward.count),
    };

    /// <summary>
    /// Grants the rewards in one transaction. Random cards must have been <see cref="Drawn"/>. A whole hero's reward takes the number
    /// of copies as its count, so pass copies of a static table's rewards.
    /// </summary>
    /// <param name="GetProcess">Asks for the steps that the panels show; without it the answer is empty.</param>
    /// <param name="checktask">New heroes count for achievements and master tasks.</param>
    public static List<RewardProcess> ToGetReward(List<Reward> rewardlist, bool GetProcess, bool checktask) => savedata.Atomically(() =>
    {
        var steps = new List<RewardProcess>();
        foreach (var reward in rewardlist.Where(reward => reward.count > 0 && reward.type != RewardType.Active).ToList())
        {
            if (reward.type is RewardType.Card or RewardType.Hero)
            {
                GrantCopies(reward, steps, checktask);
            }
            else if (reward.type == RewardType.ChessPlayerPiece && !CheckRewardIsCorrect(reward))
            {
                Log.Error($"There is no commander for the reward {reward.ToSaveStr()}");
            }
            else if (plainGrants.TryGetValue(reward.type, out var grant))
            {
                grant(savedata, reward);
                steps.Add(new(reward, RewardActionType.Get));
                if (GetProcess && reward.type == RewardType.ChessPlayerPiece) PayOutSurplusPieces(reward.id, steps);
            }
            else
            {
                Log.Warning($"未解析的奖励类型：{reward.type}");
            }
        }
        return GetProcess ? steps : [];
    });

    /// <summary>For rewards from outside: is the kind known, and does the row that it names exist?</summary>
    public static bool CheckRewardIsCorrect(Reward? reward) => reward?.type switch
    {
        null => false,
        _ when reward.count < 0 => false,
        RewardType.Card or RewardType.Hero => localdata.GetHeroInfo(reward.id) != null,
        RewardType.ChessPlayerPiece => localdata.GetChessPlayerById(reward.id) != null,
        RewardType.RandomCard => localdata.GetRandomByID(reward.id) != null,
        RewardType.RuneGiftBag => localdata.GetRuneGiftBagInfoByID(reward.id) != null,
        RewardType.Rune => localdata.GetRuneInfo(reward.id) != null,
        RewardType.Material => localdata.GetMaterialInfoById(reward.id) != null,
        RewardType.MaterialGift => localdata.GetMaterialGiftById(reward.id) != null,
        _ => Enum.IsDefined(reward.type),
    };

    /// <summary>A copy of the reward; for a random card, a card from its pack.</summary>
    public static Reward Drawn(Reward reward)
    {
        if (reward.type != RewardType.RandomCard) return new(reward);
        var card = GetRandomCardReward(reward.id, 0);
        card.extravalue = reward.extravalue;
        card.state = reward.state;
        return card;
    }

    /// <summary>Draws copies of one hero from a pack: <paramref name="count"/> of them, or with 0 the pack's number.</summary>
    public static Reward GetRandomCardReward(int index, int count)
    {
        var pack = localdata.randomcardlist.Known(index);
        int roll = Rng.Range(0, pack.list.Sum(entry => entry.countper));
        var entry = pack.list[pack.list.Select(entry => (float)entry.countper).IndexOfRoll(roll)];

        var byNovelty = localdata.GetQuailtyCardDontLimit(entry.quality)
            .ToLookup(hero => savedata.GetCardSave(hero.id)?.IsHavePiece() != true);
        bool wantsNew = Rng.Range(0, 100) < entry.newper;
        var hero = Rng.Pick([.. byNovelty[byNovelty.Contains(wantsNew) ? wantsNew : !wantsNew]]);
        return new(RewardType.Card, hero.id, count >= 1 ? count : pack.count) { quality = entry.quality };
    }

    /// <summary>The copies that a whole hero is worth: to a player who lacks it, those that make it.</summary>
    public static int GetWholeHeroToPieceNum(int id)
    {
        var card = savedata.KnownCard(id);
        return card.IsHaveHero()
            ? GameConfig.GetInstance().wholeToPiece.Nth((int)card.GetInfo().quality)
            : (int)(localdata.carduplist.Known(LocalData.StepId(0, card.PriceKey)).Rate * localdata.UpCostCardCount(0, card.PriceKey));
    }

    static void GrantActivityPoints(SaveData save, Reward reward)
    {
        save.dailytaskprogress.Activecount = SaveData.Sum(save.dailytaskprogress.Activecount, reward.count);
        save.SaveDailyTaskProgress();
    }

    static void GrantMembership(SaveData save, Reward reward)
    {
        save.AddMonthlyPassExpirationTime(reward.count);
        save.Tell(SaveData.Hooks.MembershipGranted);
    }

    static void GrantCopies(Reward reward, List<RewardProcess> steps, bool checktask)
    {
        if (savedata.GetCardSave(reward.id) is not { } card)
        {
            Log.Error($"The save has no card for the reward {reward.ToSaveStr()}");
            return;
        }
        bool isWhole = reward.type == RewardType.Hero;
        if (isWhole) reward.count = GetWholeHeroToPieceNum(reward.id);
        var before = new HeroSave(card);
        bool isNew = card.IsEnoughToHero(reward.count);
        int excess = savedata.SaveCardCount(card.ID, reward.count, true);

        void Step(Reward about, RewardActionType action) => steps.Add(new(about, action) { herosave = new(before) });
        if (isNew) Step(reward, isWhole ? RewardActionType.WholeCard : RewardActionType.CompoundHero);
        else if (isWhole) Step(new(RewardType.Card, reward.id, reward.count), RewardActionType.HeroToPiece);
        Step(reward, RewardActionType.Card);
        if (excess > 0) Step(new(RewardType.Card, reward.id, excess), RewardActionType.CardMaxLv);
        if (isNew && checktask) CountNewHeroes([card.GetInfo()]);
    }

    /// <summary>Reports heroes that have just become the player's to achievements and master tasks.</summary>
    internal static void CountNewHeroes(List<HeroInfo> heroes)
    {
        if (heroes.Count == 0) return;
        foreach (var row in localdata.achievementlist)
        {
            var counted = heroes.FindAll(hero => TaskGoal.IsWanted(hero, row.type, row.FinishType));
            if (counted.Count > 0) AnnounceCollected(row, counted);
        }
        savedata.SetSaveAchievementByType(TaskType.HeroGain, heroes.Count);
        MasterTaskJustFinish(TaskType.HeroGain, savedata.GetCardNum() - heroes.Count, savedata.GetCardNum());
    }

    /// <summary>
    /// Achievements for owning heroes of one sort keep no count, so only their notice is due. Where only better heroes than asked for
    /// have come, it waits for the tier that they complete.
    /// </summary>
    static void AnnounceCollected(AchievementInfo row, List<HeroInfo> heroes)
    {
        if (savedata.GetAchievementSave(row.ID) is not { progress: < AchievementSave.Tiers } own) return;
        int owned = row.GetCondition();
        int before = owned - heroes.Count;
        if (before >= row.Count[^1]) return;
        int target = row.Count[own.progress];
        bool completesTier = before < target && target <= owned;
        bool areAllBetter = row.type == TaskType.HaveQualityCard && heroes.TrueForAll(hero => (int)hero.quality > row.FinishType[0]);
        if (completesTier || !areAllBetter) savedata.AnnounceAchievement(own, before, owned, show: false);
    }

    static void PayOutSurplusPieces(int commanderId, List<RewardProcess> steps)
    {
        var commander = savedata.GetChessPlayerSave(commanderId)!; // who has just received pieces
        int surplus = commander.piececount - localdata.GetChessPlayerLvFullPieceCount(commander.id);
        if (surplus <= 0) return;
        savedata.AddChessPlayerPiece(commander.id, -surplus);
        int coins = (int)Math.Min((long)CoinsPerSurplusPiece * surplus, int.MaxValue);
        savedata.AddCoin(coins);
        steps.Add(new(new(RewardType.ChessToCoin, commander.id, coins), RewardActionType.ChessToCoin));
    }
}
