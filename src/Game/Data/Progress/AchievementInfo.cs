namespace Lampshore.Game;

/// <summary>An achievement. It has a title, a target and rewards for each of its tiers, which count from 0.</summary>
public sealed class AchievementInfo(DesignRow row)
{
    public readonly int ID = row.Int("ID");
    public readonly string Icon = row.Text("Icon"), des = row.Text("Desc"), versionreset = row.Text("VersionReset");
    public readonly TaskType type = (TaskType)row.Int("Type");

    /// <summary>The further parameters of its type.</summary>
    public readonly List<int> FinishType = row.Optional("FinishType").Ints();

    /// <summary>Its tab: 0 general, 1 battle.</summary>
    public readonly int Kind = row.Int("Kind");

    public readonly List<string> titles = row["Title"].Texts('*');
    public readonly List<int> Count = row["FinishCount"].Ints('*');
    public readonly List<List<Reward>> Rewardlist = row["RewardCount"].List('*', tier => tier.Rewards());

    public string GetTitle(int tier) => titles.Nth(tier + 1)!;

    public string GetDes(int tier) => TaskGoal.Describe(type, des, Count.Nth(tier + 1), FinishType);

    /// <summary>The player's progress. It also brings the saved record up to date, in memory.</summary>
    public int GetCondition() => GameManager.savedata.GetAchievementSave(ID) is { } saved
        ? saved.finishcount = TaskGoal.Measure(type, FinishType) ?? saved.finishcount
        : 0;
}
