/*
 * Checks the tables of tasks, daily chests, period milestones and achievements. Run sends the rows
 * of three task tables through CheckGoal, and CheckAchievements does the same for its own rows.
 * CheckGoal relies on ExtrasOf for the shape of a row and on MostOf for the highest target that
 * can be reached. The remaining methods compare what a whole table yields with what its prizes ask
 * for.
 */
using Lampshore.Game;
using static Lampshore.Game.TaskType;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Every task can be worded and finished, and together they reach the chests that they promise.</summary>
sealed class TaskCheck : Check
{
    const int MasterStages = 3, DailyChests = 5, PointsOfAChest = 20, Milestones = 8, TasksOfAMilestone = 2, StepsOfAnAchievement = 3;

    /// <summary>What the lesson on daily tasks credits.</summary>
    const int LessonMinutes = 20;

    public override void Run(Tables tables)
    {
        foreach (var task in tables["Task"]) CheckGoal(tables, task, "TaskType", "Desc", "FinishType", task.Int("FinishCount"));
        foreach (var task in tables["DailyTasks"]) CheckGoal(tables, task, "TaskType", "Note", "TypeExtra", task.Int("Condition"));
        // Condition is a list in this table, and its first number is the target.
        foreach (var task in tables["BoxTasks"]) CheckGoal(tables, task, "TaskType", "Des", "TypeExtra", task.Ints("Condition")[0]);
        // DistinctBy keeps the first row of each stage, so the stages are counted in the order in
        // which they first appear.
        tables.ExpectCounted(tables["Task"], tables["Task"].DistinctBy(task => task["Stage"]), "Stage", MasterStages);
        CheckDay(tables, tables["DailyTasks"]);
        CheckPeriod(tables, tables["BoxTasks"], tables["ActivityTopReward"]);
        CheckAchievements(tables, tables["Achievement"]);
    }

    static void CheckGoal(Tables tables, TableRow task, string typeColumn, string textColumn, string extraColumn, int target)
    {
        var type = (TaskType)task.Int(typeColumn);
        int[] extras = task.Ints(extraColumn);
        // This throws at once, since the checks below make sense only with the right number of
        // extras.
        if (extras.Length != ExtrasOf(type)) throw task.Error($"a task of type {type} needs {ExtrasOf(type)} numbers in {extraColumn}");
        // The text has one gap for the target and one for each extra, so a HeroAdvance task with
        // its two extras needs three. The two types without a gap have wording that names no
        // number.
        tables.ExpectGaps(task, textColumn, type is CompleteAll or TodayLogin ? 0 : 1 + extras.Length);

        // Without extras this passes 0, which has no effect: the types whose limit depends on the
        // extra have at least one.
        int most = MostOf(tables, type, extras.FirstOrDefault());
        tables.Expect(target <= most, task, $"it asks for {target}, the game has only {most}");
    }

    /// <summary>
    /// A new task type that carries numbers must be added here, or its rows are rejected for having
    /// more than 0 extras.
    /// </summary>
    static int ExtrasOf(TaskType type) => type switch
    {
        MatchFightWithCard or VocationSquad or HeroAdvance => 2,
        CardQualityOver or ClearLevel or RuneDecompose or OpenBox or RuneComposeLevelOver or HaveQualityCard or HaveVocationCard
            or HeroLevelUpStar or RuneTypeGain or RuneLevelCompose or GetMaterialBag => 1,
        _ => 0,
    };

    /// <summary>How far a goal can come that counts things of which there are only so many.</summary>
    static int MostOf(Tables tables, TaskType type, int extra)
    {
        // Only usable heroes that are their own base count, so several rows with one base add a
        // single hero.
        var heroes = tables["Hero"].Where(hero => hero["base"] == hero["ID"] && hero.Int("CanUse") == 1);
        return type switch
        {
            HeroGain or HaveQualityCard or AllAwakeHeroCount or PersonalEquipCompose => heroes.Count(), // every hero can advance to the top
            HeroAdvance => heroes.Count(hero => hero.Int("Quality") <= extra),
            HaveVocationCard => heroes.Count(hero => hero.Int("Vocation") == extra),
            HaveChessPlayer => tables["ChessPlayerInfo"].DistinctBy(commander => commander["Name"]).Count(),
            RuneTypeGain => tables["Rune"].Count(rune => rune.Int("Level") >= extra),
            LevelUp => tables["Rank"].Count,
            ChallengeChapter => tables["MapScene"].Count,
            ChanllgePoints => tables["ChallengeLevel"].Count(stage => stage.Int("IsHard") == 0),
            _ => int.MaxValue,
        };
    }

    static void CheckDay(Tables tables, Table tasks)
    {
        var dealt = tasks.Where(task => task.Int("OnRand") == 1).ToList();
        // The points of the dealt tasks must add up to at least 5 * 20 = 100.
        tables.Expect(dealt.Sum(task => task.Int("Active")) >= DailyChests * PointsOfAChest, tasks, "the last chest is out of reach");
        tables.Expect(dealt.Any(task => Is(task, TodayLogin)), tasks, $"the main menu offers a task of type {TodayLogin}");
        tables.Expect(dealt.Any(task => Is(task, OnlineTime) && task.Int("Condition") <= LessonMinutes), tasks,
            $"the lesson claims a task of type {OnlineTime} after {LessonMinutes} minutes");
        tables.ExpectCounted("DailyTaskBox", "Degree", DailyChests);
    }

    static void CheckPeriod(Tables tables, Table tasks, Table milestones)
    {
        // Eight milestones of two tasks each need at least 16 rows.
        tables.Expect(tasks.Count >= Milestones * TasksOfAMilestone, tasks, "the last milestone is out of reach");
        var degrees = milestones.GroupBy(milestone => milestone["Degree"]).ToList();
        tables.Expect(degrees.Count > 1, milestones, "a new period needs another Degree than the last");
        foreach (var degree in degrees) tables.ExpectCounted(milestones, degree, "Stage", Milestones);
    }

    static void CheckAchievements(Tables tables, Table achievements)
    {
        foreach (var achievement in achievements)
        {
            int[] steps = [.. achievement["FinishCount"].Split('*').Select(int.Parse)];
            // "5*10*20" passes. "10*10" fails because Distinct shortens it, and "20*10" because
            // Order turns it round.
            tables.Expect(steps.SequenceEqual(steps.Distinct().Order()), achievement, "every step must ask for more than the one before");
            // The last step is the largest once the order holds, so its target stands for all of
            // them.
            CheckGoal(tables, achievement, "Type", "Desc", "FinishType", steps[^1]);
        }
        // Each achievement counts for three cups, so 20 rows would allow prizes of up to 60.
        int cups = achievements.Count * StepsOfAnAchievement;
        foreach (var prize in tables["RewardCup"]) tables.Expect(prize.Int("RewardCup") <= cups, prize, $"there are only {cups} cups");
    }

    static bool Is(TableRow task, TaskType type) => (TaskType)task.Int("TaskType") == type;
}
