namespace Lampshore.Game;

/// <summary>The lotto's rules. A prize's extra value is the number of draws that must have passed since its tier last won.</summary>
public static class LottoDraw
{
    public const int Slots = 14, Boxes = 5, Batch = 5, SinglePrice = 10, PriceInBatch = 9;

    const int FillerCoins = 100, FillerDraws = 1000, SlotOfEmptyPool = 7;

    /// <summary>The prizes are not saved: without the server's list there is no lotto.</summary>
    public static bool Runs => Save.account.lottoTime.IsSet() && GameManager.netdata.baseLottoActivityLeft != null;

    public static bool IsOver => !Runs || Save.account.lottoTime <= TimeUtil.GetNowTime();

    public static List<Reward> Ring => Filled(GameManager.netdata.baseLottoActivityLeft?.rewardList ?? [], Slots, Filler);

    /// <summary>The rewards for so many draws.</summary>
    public static List<ActivityDataItem> CountBoxes =>
        Filled(GameManager.netdata.lottoActivityRightList, Boxes, new() { target = FillerDraws, rewardList = [Filler] });

    static Reward Filler => new(RewardType.Coin, 0, FillerCoins);
    static List<ActivityDataItem> Tiers => GameManager.netdata.lottoActivityLeftList;

    public static int PriceOf(int count) => count * (count == 1 ? SinglePrice : PriceInBatch);

    /// <summary>0 for the common prizes, 2 for the rarest.</summary>
    public static int RarityOf(Reward prize)
    {
        int tier = TierOf(prize);
        if (Tiers.Count <= 2) return tier;
        return tier < 2 ? 0 : tier == Tiers.Count - 1 ? 2 : 1;
    }

    /// <summary>Draws, counts and grants. It belongs in the transaction that pays.</summary>
    public static (List<int> Slots, Grant Grant) Draw(int count)
    {
        var ring = Ring;
        var won = new List<int>();
        while (won.Count < count)
        {
            List<int> pool = [.. Enumerable.Range(0, Slots).Where(slot => Save.GetLottoDraw(TierOf(ring[slot])) >= ring[slot].extravalue)];
            int winner = pool.Count > 0 ? Rng.Pick(pool) : SlotOfEmptyPool;
            Save.UpdateLottoDraws(TierOf(ring[winner]), 0);
            won.Add(winner);
        }
        Save.AddNetLottoCount(count);
        return (won, Grant.Give(won.ConvertAll(slot => ring[slot])));
    }

    static int TierOf(Reward prize) => Math.Max(0, Tiers.FindIndex(tier => tier.target == prize.extravalue));

    static List<T> Filled<T>(List<T> given, int count, T filler) => [.. given.Concat(Enumerable.Repeat(filler, count)).Take(count)];
}
