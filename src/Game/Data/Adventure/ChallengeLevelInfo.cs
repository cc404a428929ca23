using System.ComponentModel;

namespace Lampshore.Game;

/// <summary>An adventure stage in one difficulty. Its normal and its hard row share the id.</summary>
public sealed class ChallengeLevelInfo(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly bool IsHard = row.Flag("IsHard");
    public readonly string name = row.Text("Name"), storyText = row.Text("StoryText");
    public readonly List<StarCondition> starconditions = [Condition(row["Star1"]), Condition(row["Star2"]), Condition(row["Star3"])];
    public readonly List<Reward> rewardlist = row["Reward"].Rewards(), rewardfirstlist = row["RewardFirst"].Rewards();
    public readonly int exp = row.Int("Exp"), powercost = row.Int("PowerCost");

    /// <summary>The tickets that a sweep costs.</summary>
    public readonly int sticket = row.Int("Sticket");

    /// <summary>The commander's HP at the start of a run.</summary>
    public readonly int initHp = row.Int("InitHp");

    public readonly List<int> RoundcoinList = row["InitCoin"].Ints();

    public readonly List<ChallengeDrop> Drops =
        row.OptionalOrZero("Drops").Tuples('/', ',', 3, drop => new ChallengeDrop(drop[0], drop[1], drop[2]));

    public string Title => $"{GameManager.GetChallengTitle(id)} {name}{(IsHard ? "(困难)" : "")}";

    /// <summary>The coins that a run receives for a round; those of round 1 are what it starts with.</summary>
    public int GetRoundCoin(int round) => RoundcoinList.Nth(round);

    static StarCondition Condition(DesignCell cell)
    {
        var pair = cell.Ints(atLeast: 2);
        return new((StarType)pair[0], pair[1]);
    }
}

public enum StarType
{
    [Description("棋手剩余体力大于或等于{0}")] HP = 1,
    [Description("总计胜利{0}回合")] WINROUND,
    [Description("成功通过关卡")] PASSBOSS,
}

/// <param name="condition">The amount that the star needs.</param>
public sealed record StarCondition(StarType id, int condition)
{
    public string Describe() => string.Format(id.Description(), condition);
}

/// <param name="id">A material.</param>
/// <param name="probability">Per mille.</param>
public sealed record ChallengeDrop(int id, int probability, int count);
