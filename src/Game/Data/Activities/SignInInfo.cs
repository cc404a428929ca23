using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>A plan of sign-in rewards, one a day.</summary>
public sealed class SignInInfo(DesignRow row)
{
    public readonly int id = row.Int("Id");

    /// <summary>It may be drawn as the player's next plan.</summary>
    public readonly bool onRand = row.Flag("OnRand");

    public readonly List<SignInReward> rewardList =
        row.Optional("Rewards").Text is { } json && JsonNode.Parse(json) is JsonArray days ? [.. days.Select(ReadDay)] : [];

    static SignInReward ReadDay(JsonNode? day)
    {
        var reward = new Reward((RewardType)Member("rewardType"), Member("rewardId"), Member("rewardCount"));
        return new(Member("position"), reward, Member("isGood") == 1);

        int Member(string name) => (day as JsonObject)?[name] is JsonValue value && value.TryGetValue(out int number)
            ? number
            : throw new FormatException($"every day needs the integer \"{name}\"");
    }
}

/// <param name="isGood">It shines until it is claimed.</param>
public sealed record SignInReward(int position, Reward reward, bool isGood);
