namespace Lampshore.Game;

/// <summary>Deals each day's tasks, whether or not their screen is open.</summary>
public static class DailyTaskDeal
{
    public static void onNextDay() => Save.Atomically(() =>
    {
        Save.HandOver([.. Enumerable.Range(0, DailyTaskProgress.Chests)
            .Where(chest => Save.dailytaskprogress.StateOf(chest) == ClaimState.Claimable).SelectMany(DrawChest)]);
        Save.ResetDailyTaskProgress();
        Save.ClearAllDailyTask();
        foreach (var task in Dealt().OrderBy(task => task.id))
            Save.AddDailyTaskSave(new() { id = task.id, begintime = TimeUtil.GetNowTime() });
        Save.Tell(SaveData.Hooks.DailyTasksDealt);
        Save.CheckTaskByType(TaskType.TodayLogin, 1);
    });

    /// <summary>Deals anew when the saved tasks no longer fit the table, and says whether it did.</summary>
    public static bool CheckResetData()
    {
        if (Save.IsOfLaterRelease) return false;
        if (Save.dailytasksaves.Select(task => task.id).Order().SequenceEqual(Dealt().Select(task => task.id).Order())) return false;
        onNextDay();
        return true;
    }

    /// <summary>What is in one of the day's chests, from 0.</summary>
    public static List<Reward> DrawChest(int chest) => Data.GetDailyTaskBoxInfo(chest + 1)?.GetRewardList() ?? [new(RewardType.Coin, 0, 1)];

    /// <summary>Until the next deal.</summary>
    public static TimeSpan TimeLeft()
    {
        var left = SaveData.DayStart - TimeUtil.GetNowTime().TimeOfDay;
        return left > TimeSpan.Zero ? left : left + TimeSpan.FromDays(1);
    }

    static List<DailyTaskInfo> Dealt() => Data.GetDailyTaskInfoList(task => task.onRand);
}
