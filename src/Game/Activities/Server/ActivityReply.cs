/*
 * Turns the server's reply into ActivityData and hands it to GameManager.netdata. Apply has
 * ServerJson.TryRead run Read, which yields either a list of activities or the code of a refusal.
 * A list goes to ActivityDataHanle, refusal code 100 clears the activities, and another refusal
 * leaves netdata as it is. ReadActivity builds one of two forms by acttype: items with their own
 * targets, or one reward list with one target.
 */
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>Reads the activity server's JSON. The whole reply is read before anything is applied.</summary>
public static class ActivityReply
{
    const int AllWithdrawn = 100;

    /// <summary>
    /// ReadSingleReward gives these the id 0 when "targetid" is missing; a reward of another kind
    /// is then dropped.
    /// </summary>
    static readonly RewardType[] kindsWithoutId =
        [RewardType.Coin, RewardType.Diamond, RewardType.Exp, RewardType.RunePiece, RewardType.Crystal, RewardType.SilverCoin];

    /// <summary>False for a refusal, and for a reply that cannot be read, which changes nothing.</summary>
    public static bool Apply(string json)
    {
        if (!ServerJson.TryRead(json, "The list of activities", Read, out var reply)) return false;
        // An empty list is not null, so it is applied like a full one and counts as success.
        if (reply.Activities != null) GameManager.netdata.ActivityDataHanle(reply.Activities);
        else if (reply.Code == AllWithdrawn) GameManager.netdata.ClearActivityInfo();
        return reply.Activities != null;
    }

    static (List<ActivityData>? Activities, int Code) Read(JsonNode? reply)
    {
        if (reply.Member("status") is not JsonValue status) throw new FormatException("\"status\" has no value");
        if (!status.GetValue<bool>()) return (null, reply.Number("code"));
        return ([.. reply.Elements("data").Select(ReadActivity).OfType<ActivityData>()], 0);
    }

    /// <summary>None for an activity without a reward that this version knows.</summary>
    static ActivityData? ReadActivity(JsonNode? node)
    {
        var activity = new ActivityData
        {
            type = (NetActivityType)node.Number("type_id"),
            desnote = node.Text("note"),
            startTime = NetManager.ConvertLongToDateTime(node.Number("start_time")),
            endTime = NetManager.ConvertLongToDateTime(node.Number("end_time")),
            ismulti = node.Number("acttype"),
        };
        if (activity.ismulti != 0)
        {
            if (node.Has("asws")) activity.itemlist = [.. node.Elements("asws").Select(ReadItem).OfType<ActivityDataItem>()];
            return activity.itemlist.Count > 0 ? activity : null;
        }
        activity.rewardList = ReadRewards(node, ReadSingleReward);
        if (activity.rewardList.Count == 0) return null;
        activity.target = node.Number("MissionTarget");
        return activity;
    }

    static ActivityDataItem? ReadItem(JsonNode? node)
    {
        var rewards = ReadRewards(node, ReadItemReward);
        return rewards.Count > 0 ? new() { rewardList = rewards, target = node.Number("MissionTarget") } : null;
    }

    /// <summary>
    /// Bad entries are dropped one by one: of three with one incorrect, two remain. Only when none
    /// remain do the callers drop the whole item or activity.
    /// </summary>
    static List<Reward> ReadRewards(JsonNode? owner, Func<JsonNode?, Reward?> read) =>
        [.. owner.Elements("asw").Select(read).OfType<Reward>().Where(GameManager.CheckRewardIsCorrect)];

    /// <summary>
    /// The lotto groups its prizes by extravalue, so prizes without one share the tier of 0.
    /// </summary>
    static Reward ReadItemReward(JsonNode? node) => new((RewardType)node.Number("type_id"), node.Number("targetid"), node.Number("num"),
        node.Has("extravalue") ? node.Number("extravalue") : 0);

    static Reward? ReadSingleReward(JsonNode? node)
    {
        var kind = (RewardType)node.Number("type_id");
        int? id = node.ValueOrNone<int>("targetid");
        return id != null || kindsWithoutId.Contains(kind) ? new(kind, id ?? 0, node.Number("num")) : null;
    }
}
