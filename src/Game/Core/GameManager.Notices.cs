namespace Lampshore.Game;

// Achievement notices wait here and are shown one at a time.
public partial class GameManager
{
    /// <summary>It is time to show an achievement notice.</summary>
    public event Action<CardNotice>? NoticeDue;

    /// <summary>Oldest first.</summary>
    public readonly List<CardNotice> notice = [];

    /// <summary>An achievement notice is on the screen. Its popup sets this, and clears it before it asks for the next.</summary>
    public bool isnotice;

    /// <summary>A reveal keeps the notices in their queue, because they would give its cards away.</summary>
    public bool HoldsNotices;

    /// <summary>A notice of the same achievement that still waits takes the step in: ten summons would bring ten of them.</summary>
    /// <param name="show">False only queues it.</param>
    public void AddAchievementNotice(int id, int progress, int count, int finishcount, bool show)
    {
        if (!IsOpenByStage("AchievementBtn") || localdata.GetAchievenmentInfo(id)?.Count[^1] <= count) return; // long since reached
        int waiting = notice.FindIndex(queued => queued.id == id);
        if (waiting >= 0) notice[waiting] = notice[waiting] with { finishcount = finishcount };
        else notice.Add(new(id, progress, count, finishcount));
        if (show) ShowAchievementNotice();
    }

    public void ShowAchievementNotice()
    {
        if (isnotice || HoldsNotices || notice is not [var first, ..]) return;
        notice.RemoveAt(0);
        Guard.Run(NoticeDue, first);
    }

    internal void ListenToSave() => SaveData.Hooks.AchievementAdvanced += news =>
        AddAchievementNotice(news.Notice.id, news.Notice.progress, news.Notice.count, news.Notice.finishcount, news.Show);
}
