namespace Lampshore.Game;

// Offered, but called by nothing at present.
public sealed partial class LocalData
{
    const int FirstRankLoseLine = 10000, LastRankLoseLine = 10099, FallbackHeroId = 101;

    public ActivityReward? GetActivityReward(int id) => activityrewardlist.ById(id);

    public ActivityTopReward? GetActivityTopReward(Predicate<ActivityTopReward>? filter) =>
        filter == null ? null : activityTopRewardList.Find(filter);

    /// <summary>Whether the stage lies in the first half of its scene.</summary>
    public bool GetCurrentSceneOverHalf(int level) => SceneOf(level)?.LevelIds is { } stages && stages.IndexOf(level) < stages.Count / 2;

    /// <summary>The heroes and the purple or better monsters of a round of the running adventure; -1 stands for where it is now.</summary>
    public List<MonsterIdStarInfo> GetRoundMonsterInfos(int level, int round)
    {
        var run = Save.levelplayerinfo;
        return
        [
            .. GetCurrentRoundInfoList(level == -1 ? run.BigLevel : level, run.IsHard)
                .Where(node => node.roundid == (round == -1 ? run.RoundLevel : round))
                .SelectMany(Team)
                .Where(unit => unit.isHero || GetMonsterInfo(unit.monsterId)?.quality >= Quality.Purple),
        ];

        static IEnumerable<MonsterIdStarInfo> Team(ChallengeRoundInfo node) =>
            node.herolist.Select((unit, i) => new MonsterIdStarInfo(unit.id, node.herostarlist.Nth(i + 1), unit.ishero));
    }

    public LuckDrawInfo? GetLuckDrawInfo(int id) => luckdrawlist.ById(id);

    public List<LuckDrawInfo> GetLuckDrawInfoByLv(int lv) => luckdrawlist.FindAll(draw => draw.lv == lv);

    public Question? GetQuestionByID(int id) => questions.ById(id);

    public ChallengeDialogInfo? GetChallengeDialogInfoById(int id)
    {
        var line = challengeDialogInfoList.ById(id);
        if (line == null) Log.Info($"未找到id为{id}的挑战剧情对话！");
        return line;
    }

    public ChallengeDialogInfo? RandomOneRankLoseDialogInfo() =>
        challengeDialogInfoList.FindAll(line => line.id is >= FirstRankLoseLine and <= LastRankLoseLine).PickOrNone()
        ?? challengeDialogInfoList.FirstOrDefault();

    /// <summary>Draws another base hero of the same quality and cost that is not among <paramref name="cards"/>.</summary>
    public HeroInfo? GetHeroInfoQualityAndCost(int id, IReadOnlyCollection<int> cards) => GetHeroInfo(id) is { } like
        ? GetBaseHeroInfoList(cards).FindAll(hero => hero.id != id && hero.quality == like.quality && hero.cost == like.cost).PickOrNone()
        : null;

    /// <summary>Draws a usable base hero.</summary>
    /// <param name="probabilitys">The chance in percent of each quality, from green up.</param>
    public int GetHeroIdByQualityProbability(float[] probabilitys)
    {
        int index = probabilitys.IndexOfRoll(Rng.Range(0, 100));
        return index < 0 ? FallbackHeroId : GetQuailtyCardDontLimit(Quality.Green + index).PickOrNone()?.id ?? FallbackHeroId;
    }

    /// <summary>Draws a usable base hero of that quality or a better one.</summary>
    public HeroInfo? RandHeroByQuality(int qua) => GetHeroInfoList(all: false, hero => (int)hero.quality >= qua).PickOrNone();

    /// <summary>Draws another rune of the same level and colour.</summary>
    public RuneInfo? GetRuneInfoLevel(int id) => GetRuneInfo(id) is { } like
        ? runelist.FindAll(rune => rune.ID != id && rune.Level == like.Level && rune.ColorType == like.ColorType).PickOrNone()
        : null;

    public List<DailyTaskInfo> GetDailyTaskInfoListForType(int type) => dailytasklist.FindAll(task => (int)task.type == type);

    public List<DailyTaskInfo> GetDailyTaskInfoListForLv(int lv) => dailytasklist.FindAll(task => task.lv == lv);

    /// <summary>The first weekly reward that <paramref name="curCount"/> matches earn and <paramref name="gainCount"/> did not.</summary>
    public RankReward? GetRankReward(int rank, int curCount, int gainCount) =>
        GetRankRewardList(rank).Find(row => gainCount < row.value && row.value <= curCount);

    public AIInfo? getAiInfoByRankNumber(int rankNumber) => ailist.Find(ai => ai.ranknumber == rankNumber);

    public ShopCardInfo GetShopCardInfo(int id) => shopCardInfoList.ById(id) ?? new();

    public List<ShopCardInfo> GetShopCardInfoList(int position) => GoodsAt(position, shopCardInfoList);

    public int GetShopCardItemMaxCount() => SlotCount(shopCardInfoList);

    public List<NewComerGift> GetNewComerGiftByDifficulty(int diff) => comergiftlist.FindAll(gift => gift.difficulty == diff);

    public IReadOnlyDictionary<int, BuffInfo> buffDic => buffs;

    public BattleAchievementInfo? GetBattleAchievementInfo(int id) => battleachievementlist.ById(id);

    public int UpCardGetExpCount(int level, int quality) => CardUpInfoCount(level, quality)?.GetExp ?? 0;
}
