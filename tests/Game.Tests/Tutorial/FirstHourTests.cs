namespace Lampshore.Game.Tests;

public sealed class FirstHourTests : NewPlayer
{
    static readonly string[] chain =
    [
        "Guide01", "Guide02", "SummonGuide", "MasterTestGuide", "Guide02Extra", "Guide03", "Guide03Extra", "Guide03Extra1",
        "GuideAutoTeam", "Guide01Trigger3", "Guide04Extra", "BattleAutoGuide", "BattleGuide",
    ];

    static bool IsThrough => Lessons.Chain.Value >= ChainState.Done && GuideBase.Running.Count == 0;

    [Fact]
    public void A_new_player_meets_every_lesson_once_and_in_order()
    {
        Curious.AddRange(["BagBtn", "ChessPlayerBtn", "RuneOnBtn", "ChallengeEntrance"]);
        PlayUntil(() => Lessons.Training.IsOver);
        Assert.Equal(
        [
            "Guide01", "SkillGuide", "ChallengeCoinGuide", "Guide02", "SummonGuide", "MasterTestGuide", "ChallengeTipGuide",
            "TeamChooseGuide1", "Guide02Extra", "Guide03", "Guide03Extra", "Guide03Extra1", "BagGuide", "GuideAutoTeam",
            "MagicCardGuide", "Guide01Trigger3", "Guide04Extra", "MagicCardDisposeGuide", "Guide04", "TeamChooseGuide2", "AwakeGuide",
            "BattleAutoGuide", "BattleGuide", "RankGuide01", "AchievementGuide", "RuneGuide", "TeamChooseGuide3",
            "SendGuide", "BCGuide", "TrainHeroGuide",
        ], TaughtNames);
        Assert.Empty(Defeats);
    }

    [Fact]
    public void One_who_buys_only_what_is_forced_wins_the_fights_of_those_purchases_and_misses_no_lesson()
    {
        Shops = false;
        PlayUntil(() => Lessons.Chain.Value == ChainState.Arranging);
        Assert.Equal(chain.TakeWhile(lesson => lesson != "BattleAutoGuide"), TaughtNames.Where(chain.Contains));
        Assert.Empty(Defeats.Intersect(["1-1", "2-1", "2-2", "3-1", "3-2", "4-1"]));
    }

    [Fact]
    public void Closing_the_program_at_every_saved_step_loses_no_lesson_and_brings_none_back()
    {
        while (!IsThrough)
        {
            string saved = Progress();
            PlayUntil(() => Progress() != saved);
            Relaunch();
        }
        AssertChainInOrder();

        static string Progress() => string.Join(' ', Account.guide.Concat(Account.guidestep));
    }

    [Theory, MemberData(nameof(Seeds))]
    public void Stray_keys_and_sudden_ends_never_close_the_road(int seed)
    {
        var chance = Fidgets = new(seed);
        for (int launches = 0; !IsThrough; launches++)
        {
            Assert.True(launches < 200, $"Stuck in state {Lessons.Chain.Value}");
            int moves = chance.Next(20, 200);
            PlayUntil(() => --moves == 0 || IsThrough);
            Relaunch();
        }
        AssertChainInOrder();
    }

    /// <summary>With LESSON_SEEDS set to a number, that many players try.</summary>
    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("LESSON_SEEDS"), out int count) ? count : 2)];

    /// <summary>A lesson that was cut short may come again, but not once a later one has ended.</summary>
    void AssertChainInOrder()
    {
        // These two are saved together, so the first comes again when the second is cut short.
        var seen = TaughtNames.Where(chain.Contains).Where(lesson => lesson != "Guide01Trigger3").ToList();
        var changes = seen.Where((lesson, i) => i == 0 || seen[i - 1] != lesson);
        Assert.Equal(string.Join(' ', chain.Except(["Guide01Trigger3"])), string.Join(' ', changes));
    }
}
