using static Lampshore.Game.TaskType;

namespace Lampshore.Game;

/// <summary>What tasks and achievements of every sort share: how a goal is worded, and how far the player has come with it.</summary>
static class TaskGoal
{
    const int SmallDigitScale = 50, SmallestShortened = 10_000;

    /// <summary>Fills a template's numbered gaps with what the task type puts there.</summary>
    /// <param name="extra">The goal's further parameters: a quality, a stage, a vocation.</param>
    public static string Describe(TaskType type, string template, int target, List<int> extra)
    {
        if (!Enum.IsDefined(type)) return "";
        if (type is CompleteAll or TodayLogin) return template;

        int first = extra.ElementAtOrDefault(0), second = extra.ElementAtOrDefault(1);
        string count = GameManager.Digits(target);
        return string.Format(template, type switch
        {
            CardQualityOver or HaveQualityCard or GetMaterialBag => (object[])[count, QualityName(first)],
            ClearLevel => [count, Stage(first)],
            RuneDecompose or RuneComposeLevelOver or HeroLevelUpStar or RuneTypeGain or RuneLevelCompose =>
                [count, GameManager.Digits(first)],
            OpenBox => [count, ((BoxType)first).Description()],
            MatchFightWithCard => [count, GameManager.Digits(first), VocationName(second)],
            LevelUp => [GameManager.localdata.getRankInfoByID(target).name],
            HaveVocationCard => [count, VocationName(first)],
            VocationSquad => [Small(target), Small(first), VocationName(second)],
            ChanllgePoints => [Stage(target)],
            HeroAdvance => [Small(target), QualityName(first), QualityName(second)],
            _ => [count],
        });
    }

    /// <summary>The progress of a goal that is a state of the player's collection; none for a goal that counts events.</summary>
    public static int? Measure(TaskType type, List<int> extra)
    {
        var save = GameManager.savedata;
        return type switch
        {
            LevelUp => save.account.highestRank,
            HaveQualityCard => save.cardsaves.Count(card => card.IsHaveHero() && IsWanted(card.GetInfo(), type, extra)),
            HaveVocationCard => save.GetCardNumByVocationType((VocationType)extra[0]),
            HaveRune => save.GetRuneNumber(),
            HaveChessPlayer => save.GetChessPlayerCount(),
            HeroGain => save.cardsaves.Count(card => card.IsHaveHero()),
            ChallengeChapter => GameManager.localdata.GetCurrentUnlockScene(save.BigLevelSaves[^1].id) - Unfinished(),
            MainGuide => save.account.guide[0],
            ChanllgePoints => save.BigLevelSaves[^1].id - Unfinished(),
            AllAwakeHeroCount => save.GetAllAwakeHeroCount(),
            _ => null,
        };

        int Unfinished() => save.BigLevelSaves[^1].star == 0 ? 1 : 0;
    }

    /// <summary>
    /// Does this hero, once owned, count towards a goal of heroes of one sort? Better ones count towards a quality too, or every hero
    /// that advances would set the player back.
    /// </summary>
    public static bool IsWanted(HeroInfo hero, TaskType type, List<int> extra) => type switch
    {
        HaveQualityCard => hero.quality >= (Quality)extra[0],
        HaveVocationCard => hero.vocation == (VocationType)extra[0],
        _ => false,
    };

    /// <summary>White digits are lost on paper, so there they are written in red.</summary>
    public static string OnPaper(string text) => text.Replace("Numbers/number_", "Numbers/ink_");

    /// <summary>"4/6", and never more than the target.</summary>
    public static string Fraction(int progress, int target) => $"{Short(Math.Min(progress, target))}/{Short(target)}";

    /// <summary>Thousands lose their remainder, so they come only where it hardly counts: 2,200 of 2,500 would read "2k/2k".</summary>
    public static string Short(int count) => count < SmallestShortened ? $"{count}" : GameManager.ConvertNumberToLegalUnit(count, bottom: true);

    public static float Percent(float progress, int target) => target > 0 ? Math.Min(progress / target, 1) * 100 : 100;

    static string Small(int number) => GameManager.ConvertNumberToImageHtmlString(number, isWhite: true, SmallDigitScale, convert: true);

    static string Stage(int stage) => GameManager.Digits(GameManager.GetChallengTitle(stage));

    static string QualityName(int quality) => ((Quality)quality).Description();

    static string VocationName(int vocation) => ((VocationType)vocation).Description();
}
