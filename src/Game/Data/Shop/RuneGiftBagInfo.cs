namespace Lampshore.Game;

/// <summary>A bag of random runes.</summary>
public sealed class RuneGiftBagInfo(DesignRow row)
{
    public readonly int id = row.Int("Id");
    public readonly string name = row.Text("Name");
    public readonly ColorRune runeType = (ColorRune)row.Int("RuneType");

    /// <summary>The lowest level first.</summary>
    public readonly List<RuneGiftBagLevelAndRate> runeLevelAndRateList =
    [
        .. row.Optional("LevelAndRate").Tuples('|', ',', 2, odds => new RuneGiftBagLevelAndRate(odds[0], odds[1]))
            .OrderBy(odds => odds.level),
    ];

    /// <summary>How many runes one opening gives, and how many different ones at most.</summary>
    public readonly int count = row.Int("Count"), typeCount = row.Int("TypeCount");

    /// <summary>How many of them may be of the top level.</summary>
    public readonly int highestLevelMaxCount = row.Int("HighestLevelMaxCount");

    /// <summary>An index outside the list gives the top level.</summary>
    public RuneGiftBagLevelAndRate? GetRuneGiftBagLevelAndRateByIndex(int index)
    {
        if (runeLevelAndRateList.Count == 0) Log.Error("符文等级和概率数据库配置错误,当前数量为0");
        return runeLevelAndRateList.ElementAtOrDefault(index) ?? runeLevelAndRateList.LastOrDefault();
    }

    public int GetRandomLevel()
    {
        if (runeLevelAndRateList is [var only]) return only.level;
        int index = runeLevelAndRateList.Select(odds => (float)odds.rate).IndexOfRoll(Rng.Range(0, 100));
        return index < 0 ? 1 : runeLevelAndRateList[index].level;
    }

    /// <summary>Draws one opening: new runes until there are enough different ones, then more of those.</summary>
    public List<RuneInfo> GetRewardRuneList()
    {
        if (runeLevelAndRateList.Count == 0) Log.Error("符文等级和概率列表的数据库配置错误,列表数量为0");
        List<RuneInfo> runes = [];
        while (runes.Count < count)
        {
            var kinds = runes.Distinct().ToList();
            int? barred = BarredLevel(runes);
            runes.Add(kinds.Count < Math.Max(typeCount, 1)
                ? DrawNewRune(barred)
                : kinds.FindAll(rune => rune.Level != barred).PickOrNone() ?? kinds[0]);
        }
        return runes;
    }

    /// <summary>The top level, once the opening has had its share of it and there is a lower one to turn to.</summary>
    int? BarredLevel(List<RuneInfo> drawn) =>
        runeLevelAndRateList is [_, .., var top] && drawn.Count > 0 && drawn.Count(rune => rune.Level == top.level) >= highestLevelMaxCount
            ? top.level
            : null;

    RuneInfo DrawNewRune(int? barredLevel)
    {
        int level = GetRandomLevel();
        if (level == barredLevel) level = runeLevelAndRateList[^2].level;

        // The nearest level stands in for one that has no rune of the colour.
        int nearest = Data.runelist.Where(rune => runeType == ColorRune.Null || rune.ColorType == runeType)
            .Select(rune => rune.Level).MinBy(other => Math.Abs(other - level));
        return Rng.Pick(Data.GetRuneInfoList(nearest, runeType));
    }
}

/// <param name="rate">The level's chance in percent.</param>
public sealed record RuneGiftBagLevelAndRate(int level, int rate);
