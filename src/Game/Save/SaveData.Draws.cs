namespace Lampshore.Game;

// The draws that only a server runs: the lotto, the rate-up summon and the vocation offer.
public sealed partial class SaveData
{
    /// <summary>Spending so much stamina in a day earns so many free lotto draws.</summary>
    const int LottoPowerNeed = 250, LottoFreeDraws = 5;

    const int LottoCountRewards = 5, FeaturedPerQuality = 2;

    internal const string RandUpSetting = "RandUp";

    public void ResetNetLotto(DateTime end) => ChangeAccount(() =>
    {
        account.lottoTime = end;
        account.lottoRemain = 0;
        account.lottoCount = 0;
        account.lottoPower = 0;
        account.lottoGains = [.. new bool[LottoCountRewards]];
    });

    public void ClearNetLotto() => ChangeAccount(() =>
    {
        ResetNetLotto(default);
        account.lottoGains = [];
        account.lottoDraws = [];
    });

    /// <summary>Entry 0 keeps the first group's target; each further entry counts the draws since its group was hit.</summary>
    public void ResetLottoDraws(List<ActivityDataItem> groups) =>
        ChangeAccount(() => account.lottoDraws = [.. groups.Select((group, index) => index == 0 ? group.target : 0)]);

    public void UpdateNetLottoPower(int n)
    {
        if (account.lottoPower >= LottoPowerNeed) return;
        ChangeAccount(() =>
        {
            account.lottoPower += n;
            if (account.lottoPower >= LottoPowerNeed) account.lottoRemain += LottoFreeDraws;
        });
    }

    public int GetNextNeedPower() => account.lottoPower is >= 0 and < LottoPowerNeed ? LottoPowerNeed - account.lottoPower : 0;

    public void ResetLottoPower() => ChangeAccount(() => account.lottoPower = 0);

    public void UpdateNetLottoRemain(int n) => ChangeAccount(() => account.lottoRemain += n);

    public void AddNetLottoCount(int n) => ChangeAccount(() =>
    {
        account.lottoCount += n;
        for (int i = 1; i < account.lottoDraws.Count; i++) account.lottoDraws[i] += n;
    });

    public int GetLottoDraw(int index) => account.lottoDraws.ElementAtOrDefault(index);

    public void UpdateLottoDraws(int index, int value)
    {
        if (index >= 1 && index < account.lottoDraws.Count) ChangeAccount(() => account.lottoDraws[index] = value);
    }

    public void UpdateLottoGainsState(int index)
    {
        if (account.lottoGains.HasIndex(index)) ChangeAccount(() => account.lottoGains[index] = true);
    }

    /// <summary>Starts a rate-up period with newly featured heroes, or with none ends it. True when one is running afterwards.</summary>
    public bool UpdateNetRandUp(ActivityData? activity)
    {
        bool runs = activity != null;
        if (runs || account.randUpTime.IsSet())
        {
            ChangeAccount(() =>
            {
                account.randUpHero = runs ? [.. FeatureHeroes(Quality.Orange), .. FeatureHeroes(Quality.Purple)] : [];
                account.randUpTime = activity?.endTime ?? default;
                account.randUpCount = 0;
                account.randUpIndex = runs ? Rng.Range(0, 2) : 0;
            });
        }
        Settings.Set(RandUpSetting, runs ? 1 : 0); // the device's other characters share it, so one may find a mark that it never set
        Settings.Flush();
        return runs;
    }

    public void AddNetRandUpCount(int n) => ChangeAccount(() => account.randUpCount = Math.Max(0, account.randUpCount + n));

    /// <summary>The other featured hero's turn.</summary>
    public void RandomNetRandUpIndex() => ChangeAccount(() => account.randUpIndex = account.randUpIndex == 0 ? 1 : 0);

    /// <summary>Starts a vocation offer; false for none.</summary>
    public bool UpdateNetVocationLTD(ActivityData? activity)
    {
        Change(SaveTables.Account, activity, offer =>
        {
            account.vocLtdTime = offer.endTime;
            account.vocLtdState = false;
        });
        return activity != null;
    }

    public void UpdateNetVocationLTDState(bool used) => ChangeAccount(() => account.vocLtdState = used);

    /// <summary>In turn a hero that the player lacks and one that the player owns, as far as there are any.</summary>
    List<int> FeatureHeroes(Quality quality)
    {
        var heroes = Data.GetQuailtyCardDontLimit(quality).ToLookup(Luck.IsOwned);
        bool cheapOnly = quality == Quality.Orange && heroes[true].Count() <= 1;
        List<HeroInfo>[] pools = [[.. heroes[false].Where(hero => !cheapOnly || hero.cost < Luck.DearCost)], [.. heroes[true]]];
        var featured = new List<int>();
        for (int turn = 0; featured.Count < FeaturedPerQuality && pools.Any(pool => pool.Count > 0); turn = 1 - turn)
        {
            if (pools[turn].Count > 0) featured.Add(pools[turn].TakeRandom().id);
        }
        return featured;
    }
}
