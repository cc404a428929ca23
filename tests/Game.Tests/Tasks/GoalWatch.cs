namespace Lampshore.Tests.Tasks;

/// <summary>Notes how far the shipped goals of some types have come, to tell later which of them have not moved.</summary>
sealed class GoalWatch(TaskType[] types)
{
    readonly Dictionary<string, int> before = Sums(types);

    /// <summary>Every task and achievement of the tables.</summary>
    public static IEnumerable<(string List, TaskType Type, int Progress)> Goals =>
    [
        .. TaskLine.Daily().Select(task => ("daily", task.Type, task.Progress)),
        .. TaskLine.Box().Select(task => ("box", task.Type, task.Progress)),
        .. GameManager.localdata.tasklist.Select(task => ("master", task.type, task.GetCondition())),
        .. GameManager.localdata.achievementlist.Select(row => ("achievement", row.type, row.GetCondition())),
    ];

    public IEnumerable<string> Unmoved => Sums(types).Where(now => now.Value <= before[now.Key]).Select(now => now.Key);

    /// <summary>Goals of one type may ask for different things, such as vocations, so one of each list has to move.</summary>
    static Dictionary<string, int> Sums(TaskType[] types) => Goals.Where(goal => types.Contains(goal.Type))
        .GroupBy(goal => $"{goal.List} {goal.Type}").ToDictionary(goals => goals.Key, goals => goals.Sum(goal => goal.Progress));
}
