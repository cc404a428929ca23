using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>Reads the activity server's JSON. The whole reply is read before anything is applied.</summary>
public static class ActivityReply
{
    const int AllWithdrawn = 100;

    static readonly RewardType[] kindsWithoutId =
        [RewardType.Coin, RewardType.Diamond, RewardType.Exp, RewardType.RunePiece, RewardType.Crystal, RewardType.SilverCoin];

    /// <summary>False for a reply that cannot be read, which changes nothing.</summary>
    public static bool Apply(string json)
    {
        List<ActivityData>? activities = null;
        int code = 0;
        try
        {
            var reply = JsonNode.Parse(json);
            if (Member(reply, "status") is not JsonValue status) throw new FormatException("\"status\" has no value");
            if (status.GetValue<bool>()) activities = [.. Elements(reply, "data").Select(ReadActivity).OfType<ActivityData>()];
            else code = Number(reply, "code");
        }
        catch (Exception fault) when (fault is JsonException or FormatException or InvalidOperationException or ArgumentException)
        {
            Log.Warning("The list of activities cannot be read: " + fault.Message);
            return false;
        }

        if (activities != null) GameManager.netdata.ActivityDataHanle(activities);
        else if (code == AllWithdrawn) GameManager.netdata.ClearActivityInfo();
        return true;
    }

    /// <summary>None for an activity without a reward that this version knows.</summary>
    static ActivityData? ReadActivity(JsonNode? node)
    {
        var activity = new ActivityData
        {
            type = (NetActivityType)Number(node, "type_id"),
            desnote = Member(node, "note")?.ToString() ?? "",
            startTime = NetManager.ConvertLongToDateTime(Number(node, "start_time")),
            endTime = NetManager.ConvertLongToDateTime(Number(node, "end_time")),
            ismulti = Number(node, "acttype"),
        };
        if (activity.ismulti != 0)
        {
            if (Has(node, "asws")) activity.itemlist = [.. Elements(node, "asws").Select(ReadItem).OfType<ActivityDataItem>()];
            return activity.itemlist.Count > 0 ? activity : null;
        }
        activity.rewardList = ReadRewards(node, ReadSingleReward);
        activity.target = Number(node, "MissionTarget");
        return activity.rewardList.Count > 0 ? activity : null;
    }

    static ActivityDataItem? ReadItem(JsonNode? node)
    {
        var rewards = ReadRewards(node, ReadItemReward);
        return rewards.Count > 0 ? new() { rewardList = rewards, target = Number(node, "MissionTarget") } : null;
    }

    static List<Reward> ReadRewards(JsonNode? owner, Func<JsonNode?, Reward?> read) =>
        [.. Elements(owner, "asw").Select(read).OfType<Reward>().Where(GameManager.CheckRewardIsCorrect)];

    static Reward ReadItemReward(JsonNode? node) => new((RewardType)Number(node, "type_id"), Number(node, "targetid"), Number(node, "num"),
        Has(node, "extravalue") ? Number(node, "extravalue") : 0);

    static Reward? ReadSingleReward(JsonNode? node)
    {
        var kind = (RewardType)Number(node, "type_id");
        int? id = NumberOrNone(node, "targetid");
        return id != null || kindsWithoutId.Contains(kind) ? new(kind, id ?? 0, Number(node, "num")) : null;
    }

    static bool Has(JsonNode? owner, string key) => owner is JsonObject members && members.ContainsKey(key);

    static JsonNode? Member(JsonNode? owner, string key) =>
        Has(owner, key) ? owner[key] : throw new FormatException($"\"{key}\" is missing");

    static JsonArray Elements(JsonNode? owner, string key) => Member(owner, key) as JsonArray ?? [];

    /// <summary>5 and "5" read alike.</summary>
    static int? NumberOrNone(JsonNode? owner, string key) =>
        int.TryParse(Member(owner, key)?.ToString(), CultureInfo.InvariantCulture, out int number) ? number : null;

    static int Number(JsonNode? owner, string key) => NumberOrNone(owner, key) ?? throw new FormatException($"\"{key}\" is no integer");
}
