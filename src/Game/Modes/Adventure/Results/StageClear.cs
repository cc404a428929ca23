namespace Lampshore.Game;

/// <summary>What one clear of a stage has brought. It is all in the save before any screen shows it.</summary>
public sealed class StageClear
{
    readonly BigLevelSave save;

    StageClear()
    {
        var run = AdventureRun.Run;
        Stage = Data.KnownLevel(run.BigLevel, run.IsHard);
        save = Save.ReachedStage(run.BigLevel);
        Team = [.. run.teamlist.OrderByDescending(hero => hero.star).DistinctBy(hero => hero.id)];
        Commander = run.chessplayer;
        IsFirst = Stage.IsHard ? !save.finishdifficulty : save.star < 1;
        OldLevel = Save.account.accountlv;
        OldExperience = (int)Save.account.Experience();
    }

    public ChallengeLevelInfo Stage { get; }

    /// <summary>The heroes of the last fight, those with the most stars first.</summary>
    public List<RoundHeroInfo> Team { get; }

    public int Commander { get; }
    public bool IsFirst { get; }
    public int OldLevel { get; }
    public int OldExperience { get; }

    /// <summary>What any clear pays, with this one's drops; and what the first one pays besides.</summary>
    public List<Reward> Usual { get; private set; } = [];

    /// <inheritdoc cref="Usual"/>
    public List<Reward> FirstOnly { get; private set; } = [];

    public Grant Grant { get; private set; }

    /// <summary>One for each condition, where the stage <see cref="HasStars"/>.</summary>
    public List<StarResult> Results { get; private set; } = [];

    public int NewStars { get; private set; }

    public int Stars => Results.Count(result => result.IsReached);

    public bool HasStars => GameManager.IsBigLevel(Stage.id) && !Stage.IsHard;

    public bool FinishesScene => IsFirst && !Stage.IsHard && Data.mapscenes.Known(Scene).LevelIds[^1] == Stage.id;

    int Scene => Data.GetCurrentUnlockScene(Stage.id);

    /// <summary>For the run as it stands at its goal, inside the transaction that ends it.</summary>
    internal static StageClear Settle()
    {
        var clear = new StageClear();
        clear.Pay();
        clear.Record();
        Save.CheckTaskByType(TaskType.ClearLevel, 1, [clear.Stage.id]);
        Save.CheckTaskByType(TaskType.ChallengeLevelComplete, 1);
        return clear;
    }

    /// <summary>All experience is granted as one sum, so that the level that it raises is announced.</summary>
    void Pay()
    {
        if (HasStars || Stage.IsHard)
        {
            Usual = [.. Stage.rewardlist, .. StageRewards.GetDrop(Stage)];
            FirstOnly = IsFirst ? Stage.rewardfirstlist : [];
        }
        else
        {
            Usual = Stage.rewardfirstlist;
        }
        Grant = Grant.Give(Reward.MergedForGrant([.. Usual, .. FirstOnly, new(RewardType.Exp, 0, Stage.exp)]));
    }

    void Record()
    {
        if (Stage.IsHard)
        {
            Save.UpdateLevelDifficultyState(Stage.id);
            return;
        }
        if (FinishesScene) ReportChapter();
        if (HasStars)
        {
            Results = [.. Stage.starconditions.Select(Measure)];
            NewStars = Math.Max(0, Stars - save.star);
            Save.UpdateNewLevelSaveInfos(Stage.id, Results.ConvertAll(result => result.Best));
        }
        Save.UpdateNewLevelSave(Stage.id, HasStars ? Stars : 1);
    }

    StarResult Measure(StarCondition condition, int index)
    {
        int before = save.finishinfos.ElementAtOrDefault(index);
        int now = AdventureRun.Reached(condition.id);
        return new(condition, Math.Max(before, now), IsNew: condition.id == StarType.PASSBOSS ? IsFirst : now > before);
    }

    void ReportChapter()
    {
        int scene = Scene;
        foreach (var achievement in Data.achievementlist.Where(row => row.type == TaskType.ChallengeChapter))
        {
            int progress = Save.GetAchievementSave(achievement.ID)?.progress ?? 0;
            GameManager.MasterTaskJustFinish(TaskType.ChallengeChapter, scene - 1, scene);
            Save.Tell(() => App.AddAchievementNotice(achievement.ID, progress, scene - 1, scene, show: true));
        }
    }
}

/// <param name="Best">The best value of all clears so far.</param>
/// <param name="IsNew">This clear has set it.</param>
public sealed record StarResult(StarCondition Condition, int Best, bool IsNew)
{
    public bool IsReached => Best >= Condition.condition;
}
