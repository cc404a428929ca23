namespace Lampshore.Game;

/// <summary>The rules of the rune draw. Each draw is one transaction: the price, the counter of the guarantee and the runes.</summary>
public static class RuneMachine
{
    /// <summary>So many rolls after the last high rune of a currency, the next high one is sure.</summary>
    public const int RollsPerGuarantee = 5;

    const int SureCoinLevel = 3, SureCrystalLevel = 5, SureCrystalLevelInFive = 4;

    static readonly TimeSpan freeDrawWait = TimeSpan.FromHours(12);

    /// <summary>For each level from 1, the percent of rolls that give it or a lower one.</summary>
    static readonly int[] commonProbability = [80, 99, 100], betterProbability = [0, 0, 80, 99, 100];

    public static bool IsFree => RedPointState.GetRuneCanDrawState();

    public static MoneyVo CoinPrice(int count) => new(MoneyVo.Coin, count == 1 ? Config.CoinOne : Config.CoinFive);

    public static MoneyVo CrystalPrice(int count) => new(MoneyVo.Crystal, count == 1 ? Config.NewCoinOne : Config.NewCoinFive);

    static GameConfig Config => GameConfig.GetInstance();

    /// <summary>None when the player cannot pay.</summary>
    public static List<RuneInfo>? DrawForCoins(int count) => Save.Atomically(() =>
    {
        if (count == 1 && IsFree) UseFreeDraw();
        else if (!Pay(CoinPrice(count))) return null;
        return Roll(count, RollForCoins);
    });

    /// <summary>None when the player cannot pay.</summary>
    public static List<RuneInfo>? DrawForCrystals(int count) => Save.Atomically(() =>
    {
        if (!Pay(CrystalPrice(count))) return null;
        Save.CheckTaskByType(TaskType.RuneDrawCrystal, count);
        return Roll(count, () => RollForCrystals(count == 1 ? SureCrystalLevel : SureCrystalLevelInFive));
    });

    /// <summary>A red rune for the lesson's first slot. It takes the day's free draw, but never coins.</summary>
    public static List<RuneInfo> LessonDrawForCoins() => Save.Atomically(() =>
    {
        UseFreeDraw();
        Save.AddBuyTimesCoin(1);
        return Roll(1, () => Give(Data.GetLevelRune(1).FirstOrDefault()));
    });

    /// <summary>A blue rune for its second. From here on a lesson that is cut short keeps both.</summary>
    public static List<RuneInfo> LessonDrawForCrystals() => Save.Atomically(() =>
    {
        Save.AddBuyTimesNewCoin(1);
        RuneGuide.MarkDrawsDone();
        return Roll(1, () => Give(Data.GetLevelRune(3).ElementAtOrDefault(3)));
    });

    /// <summary>Never more than the whole wait, however far the clock is set back. A draw that has come due stays free.</summary>
    public static TimeSpan TimeToFreeDraw()
    {
        Save.UpdateRelateTimeDrawRune();
        if (!IsFree) return Save.account.buytimefreecoin - TimeUtil.GetNowTime();
        if (Save.account.buytimefreecoin != DateTime.MinValue) Save.UpdateBuyFreeCoin(DateTime.MinValue);
        return TimeSpan.Zero;
    }

    public static int ProbabilityDraw(int[] odds)
    {
        int roll = Rng.Range(0, 100);
        return 1 + odds.TakeWhile(share => share <= roll).Count();
    }

    static bool Pay(MoneyVo price) => GameManager.IsMoneyEnough(price.type, price.count, act: true, tip: true);

    static void UseFreeDraw() => Save.UpdateBuyFreeCoin(TimeUtil.GetNowTime() + freeDrawWait);

    static List<RuneInfo> Roll(int count, Func<RuneInfo?> roll) => [.. Enumerable.Range(0, count).Select(_ => roll()).OfType<RuneInfo>()];

    static RuneInfo? RollForCoins()
    {
        int level = Save.AddBuyTimesCoin(1) ? SureCoinLevel : ProbabilityDraw(commonProbability);
        var rune = Give(Data.GetLevelRune(level).PickOrNone());
        if (rune?.Level >= SureCoinLevel) Save.ClearBuyTimesCoin();
        return rune;
    }

    static RuneInfo? RollForCrystals(int sureLevel)
    {
        int level = Save.AddBuyTimesNewCoin(1) ? sureLevel : ProbabilityDraw(betterProbability);
        var rune = Give(Data.GetLevelRune(level).PickOrNone());
        if (rune?.Level >= SureCrystalLevel) Save.ClearBuyTimesNewCoin();
        return rune;
    }

    static RuneInfo? Give(RuneInfo? rune)
    {
        if (rune != null) Save.UpdateRuneSaveCount(rune.ID, 1);
        return rune;
    }
}
