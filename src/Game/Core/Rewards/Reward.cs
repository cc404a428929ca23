namespace Lampshore.Game;

/// <summary>
/// Anything that the player receives. It is shared by reference and has no value equality, so that a table may be keyed by it.
/// Saves hold its fields as JSON: their names and order are a file format.
/// </summary>
public sealed partial class Reward
{
    public RewardType type;

    /// <summary>The hero, rune, material or bag; 0 where the kind needs none.</summary>
    public int id;

    public int count;

    /// <summary>The band that a draw produced it from. How good it is to look at is <see cref="GetQuality"/>.</summary>
    public Quality quality;

    // Filled by GetDescribe.
    public string desSmall = "", desBig = "", name = "";
    public string? icon = "";

    /// <summary>A bonus for members.</summary>
    public bool vipReward;

    /// <summary>A number and a claim state that features attach for their own use.</summary>
    public int extravalue, state;

    public Reward() { }

    public Reward(RewardType rt, int itemid, int itemcount, int extravalue = 0)
    {
        type = rt;
        id = itemid;
        count = itemcount;
        this.extravalue = extravalue;
    }

    /// <summary>Reads "kind,id,count"; further parts are ignored.</summary>
    /// <exception cref="FormatException">The text does not begin with three integers.</exception>
    public Reward(string text)
    {
        var parts = new DesignCell(text).Split(',', atLeast: 3);
        type = (RewardType)parts[0].Int();
        id = parts[1].Int();
        count = parts[2].Int();
    }

    /// <summary>Copies what it is and what a feature attached, but not how it was drawn or shown.</summary>
    public Reward(Reward other) : this(other.type, other.id, other.count, other.extravalue) => state = other.state;

    /// <summary>Copies, in which those of the same kind and id are added up.</summary>
    public static List<Reward> Merged(IEnumerable<Reward> rewards) =>
        [.. rewards.GroupBy(reward => (reward.type, reward.id), (key, same) => new Reward(key.type, key.id, same.Sum(one => one.count)))];

    /// <summary>As <see cref="Merged"/>, but random cards stay apart, because each is a draw of its own.</summary>
    public static List<Reward> MergedForGrant(IEnumerable<Reward> rewards)
    {
        List<Reward> merged = [];
        foreach (var reward in rewards)
        {
            var same = merged.Find(held => held.type == reward.type && held.id == reward.id);
            if (same == null || reward.type == RewardType.RandomCard) merged.Add(new(reward));
            else same.count += reward.count;
        }
        return merged;
    }

    public bool IsCurrency() => type is RewardType.Coin or RewardType.Diamond or RewardType.Exp or RewardType.Crystal;

    public string ToSaveStr() => $"{(int)type},{id},{count}";
}
