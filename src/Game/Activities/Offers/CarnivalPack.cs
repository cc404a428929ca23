namespace Lampshore.Game;

/// <summary>
/// The carnival's pack, which <see cref="CarnivalGift"/> has chosen. The save holds each hero's level at that moment in the place of
/// a count; copies, price and rating follow from it. Its day begins with its notice.
/// </summary>
public static class CarnivalPack
{
    public const int WorthInPrices = 8;

    const int ManyLevels = 5, FewLevels = 2, FewCopiesFromLevel = 30, LittleRatingFromLevel = 6, TwoCostsUpToLevel = 4;

    static readonly TimeSpan lasts = TimeSpan.FromDays(1);

    /// <summary>In diamonds, by the quality that a hero is born with.</summary>
    static readonly Dictionary<Quality, (decimal Whole, decimal Copy)> prices = new()
    {
        [Quality.Green] = (1, .01m),
        [Quality.Blue] = (50, .02m),
        [Quality.Purple] = (200, 1),
        [Quality.Orange] = (300, 1),
    };

    public static bool Runs => Entries.Count > 0 && Account.CarnivalActTime.IsSet();

    public static bool IsBought => Account.CarnivalActState == 1;

    public static TimeSpan TimeLeft
    {
        get
        {
            Save.UpdateRelateTimeCarnivalActivity();
            return Account.CarnivalActTime + lasts - TimeUtil.GetNowTime();
        }
    }

    public static List<Reward> Entries => Account.CarnivalActRewardList.FindAll(entry => Data.GetHeroInfo(entry.id) != null);

    /// <summary>What is sold.</summary>
    public static List<Reward> Goods => Entries.ConvertAll(entry => WithCopies(entry, LevelsOf(entry)));

    /// <summary>What the notice shows of it.</summary>
    public static List<Reward> Preview => Entries.ConvertAll(entry => WithCopies(entry, entry.count > TwoCostsUpToLevel ? 1 : 2));

    static Account Account => Save.account;

    public static int GetPrice(List<Reward> goods) => (int)Math.Ceiling(goods.Sum(reward =>
    {
        var (whole, copy) = prices.GetValueOrDefault(Data.herolist.Known(reward.id).GetBaseQuality());
        return reward.type == RewardType.Hero ? whole : copy * reward.count;
    }));

    /// <summary>The rating that the pack is said to add.</summary>
    public static int GetUpRat() => Entries.Sum(entry =>
    {
        int Rating(int level) => GameManager.GetRating(Data.herolist.Known(entry.id), level, star: 1, 0);
        if (entry.type == RewardType.Hero) return Rating(1);
        return Rating(entry.count + (entry.count >= LittleRatingFromLevel ? FewLevels : ManyLevels)) - Rating(entry.count);
    });

    /// <summary>The levels that the entry's copies would still add; 0 for none.</summary>
    public static int LevelsToGain(Reward entry) =>
        entry.type == RewardType.Card && Save.GetCardSave(entry.id) is { IsAtTopLevel: false } card
            ? Math.Max(0, entry.count + LevelsOf(entry) - card.Level)
            : 0;

    public static void EndIfOver()
    {
        if (!Account.CarnivalActTime.IsSet() || TimeLeft > TimeSpan.Zero) return;
        Save.Atomically(() =>
        {
            Save.ResetCarnivalRewardList([]);
            Save.UpdateCarnivalActivityState(0);
            Save.UpdateCarnivalActivityTime(default);
        });
    }

    /// <summary>In digit pictures.</summary>
    public static string Countdown()
    {
        var left = TimeLeft;
        return $"{GameManager.Digits((int)left.TotalHours)}:{GameManager.Digits(left.Minutes)}:{GameManager.Digits(left.Seconds)}";
    }

    static int LevelsOf(Reward entry) => entry.count >= FewCopiesFromLevel ? FewLevels : ManyLevels;

    static Reward WithCopies(Reward entry, int levels) =>
        new(entry.type, entry.id, Data.UpCostAllCardCount(entry.count, entry.count + levels, Data.herolist.Known(entry.id).GetQuality()));
}
