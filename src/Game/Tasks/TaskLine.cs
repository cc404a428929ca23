namespace Lampshore.Game;

/// <summary>A daily, box or master task as it stands now: all that its row shows.</summary>
/// <param name="Extra">The further parameters of its type.</param>
public sealed record TaskLine(
    int Id, string Name, string Text, TaskType Type, List<int> Extra, List<Reward> Rewards, int Progress, int Target, bool IsClaimed)
{
    public ClaimState State => TaskPage.StateOf(IsClaimed, Progress >= Target);

    /// <summary>Today's tasks. Their points are among their rewards.</summary>
    public static List<TaskLine> Daily() => InOrder(
        from own in Save.dailytasksaves
        let info = own.GetInfo()
        where info != null
        select Of(info, [.. info.rewardlist, new(RewardType.DailyActive, 0, info.active)], (int)own.progress, own.state != 0));

    public static List<TaskLine> Box() => InOrder(
        from own in Save.boxtasksave
        let info = own.GetInfo()
        where info != null
        select Of(info, info.rewardlist, own.Progress, own.State != 0));

    public static List<TaskLine> Master(int stage) => InOrder(Data.GetTaskInfosByStage(stage).Select(Of));

    public static TaskLine Of(TaskInfo info)
    {
        bool claimed = Save.GetTaskStateByID(info.TaskID) is { state: not 0 };
        var line = new TaskLine(
            info.TaskID, info.Name, info.GetDes(), info.type, info.finishtype, info.reward, info.GetCondition(), info.finishcount, claimed);

        // The states of the first lessons mean nothing to the player.
        if (info.type == TaskType.MainGuide) line = line with { Progress = line.Progress >= line.Target ? 1 : 0, Target = 1 };
        return claimed ? line with { Progress = line.Target } : line;
    }

    static TaskLine Of(BaseDailyTaskInfo info, List<Reward> rewards, int progress, bool claimed) =>
        new(info.id, info.name, info.GetNote(), info.type, info.typeExtra, rewards, progress, info.GetCondition(), claimed);

    static List<TaskLine> InOrder(IEnumerable<TaskLine> lines) =>
        [.. lines.OrderBy(line => TaskPage.RankOf(line.State)).ThenBy(line => line.Id)];
}
