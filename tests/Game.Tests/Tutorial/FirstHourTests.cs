/*
 * Plays the game as a new player and compares the lessons met with a fixed order. FirstHour holds
 * the expected lists and the test for the end; the simulated player from NewPlayer acts until a
 * condition holds and records what was taught, repeated and lost. FirstHourTests varies the device
 * and how the player buys and places cards. InterruptedFirstHourTests relaunches the game along
 * the way and finishes with AssertWholeRoad, which forgives only the repeats that an interruption
 * can cause.
 */
using Lampshore.Tools.Players;

namespace Lampshore.Tests.Tutorial;

public abstract class FirstHour : NewPlayer
{
    /// <summary>
    /// The lessons of the main chain, in the order in which they must come. They stand in the same
    /// order within road, so a lesson that is moved or renamed has to be changed in both lists.
    /// </summary>
    protected static readonly string[] chain =
    [
        "Guide01", "Guide02", "SummonGuide", "MasterTestGuide", "Guide02Extra", "Guide03", "Guide03Extra", "Guide03Extra1",
        "GuideAutoTeam", "Guide01Trigger3", "Guide04Extra", "BattleAutoGuide", "BattleGuide",
    ];

    protected static readonly string[] road =
    [
        "Guide01", "SkillGuide", "ChallengeCoinGuide", "Guide02", "SummonGuide", "MasterTestGuide", "ChallengeTipGuide",
        "TeamChooseGuide1", "Guide02Extra", "Guide03", "Guide03Extra", "Guide03Extra1", "BagGuide", "GuideAutoTeam",
        "MagicCardGuide", "Guide01Trigger3", "Guide04Extra", "MagicCardDisposeGuide", "Guide04", "TeamChooseGuide2", "AwakeGuide",
        "BattleAutoGuide", "BattleGuide", "RankGuide01", "AchievementGuide", "RuneGuide", "PersonalEquipGuide", "TeamChooseGuide3",
        "SendGuide", "BCGuide", "TrainHeroGuide",
    ];

    /// <summary>These come with the first lost fight and the first full bench, whenever that is.</summary>
    protected static readonly string[] byChance = ["ChallengeHpGuide", "SellCardGuide"];

    /// <summary>
    /// The saved slot alone is not enough, as a lesson may still be on screen when its slot is
    /// already over.
    /// </summary>
    protected static bool IsThrough => Lessons.Training.IsOver && GuideBase.Running.Count == 0;
}

public sealed class FirstHourTests : FirstHour
{
    [Theory, InlineData(Device.Remote), InlineData(Device.Pad), InlineData(Device.Mouse)]
    public void A_new_player_meets_every_lesson_once_and_in_order(Device device)
    {
        Holds = device;
        // Played in two stretches because defeats are ruled out only up to the ranked state; after
        // that a fight may be lost.
        PlayUntil(() => Lessons.Chain.Value == ChainState.Ranked);
        Assert.Empty(Defeats);
        PlayUntil(() => IsThrough);
        // Joined into one text, so that the order is compared too. The lessons of byChance are
        // left out because their place varies, but they still may not repeat.
        Assert.Equal(string.Join(' ', road), string.Join(' ', Taught.Where(lesson => !byChance.Contains(lesson))));
        Assert.Empty(Repeated);
    }

    [Fact]
    public void One_who_buys_only_what_is_forced_wins_the_fights_of_those_purchases_and_misses_no_lesson()
    {
        Shops = false;
        PlayUntil(() => Lessons.Chain.Value == ChainState.Arranging);
        // The wait ends at the arranging state, so only the part of the chain before
        // BattleAutoGuide can be due: Guide01 up to Guide04Extra.
        Assert.Equal(chain.TakeWhile(lesson => lesson != "BattleAutoGuide"), Taught.Where(chain.Contains));
        // Only the listed fights must be won; a defeat in another one is accepted.
        Assert.Empty(Defeats.Intersect(["1-1", "2-1", "2-2", "3-1", "3-2", "4-1"]));
    }

    [Fact]
    public void One_who_fills_the_board_with_the_first_cards_loses_fights_but_no_stage()
    {
        Chooses = false;
        // Stops at whichever comes first, so the next check fails if a lost stage ended the play
        // before stage 6.
        PlayUntil(() => Waiting is BattleLosePanel || AdventureRun.NewestStage == 6);
        Assert.Equal(6, AdventureRun.NewestStage);
        Assert.True(Defeats.Contains("4-3"), $"They were to lose 4-3, and lost [{string.Join(", ", Defeats)}]");
    }

    [Fact]
    public void One_who_saves_their_energy_is_warned_and_after_a_lost_stage_finds_the_road_again()
    {
        Shops = false;
        PlayUntil(() => Waiting is BattleTipPanel);
        // The warning must come before the first defeat, not as a result of it.
        Assert.Empty(Defeats);
        PlayUntil(() => Waiting is BattleLosePanel);
        Assert.Contains("ChallengeHpGuide", Learnt);

        // Buying is allowed again, which lets the same player recover from the lost stage and
        // finish the chain.
        Shops = true;
        PlayUntil(() => Lessons.Chain.Value == ChainState.Done);
        Assert.Equal(chain, Taught.Where(chain.Contains));
    }
}

public sealed class InterruptedFirstHourTests : FirstHour
{
    [Fact]
    public void Closing_the_program_at_every_saved_step_loses_no_lesson_and_brings_none_back()
    {
        while (!IsThrough)
        {
            string saved = Progress();
            // Plays until a saved value differs, then relaunches at once. IsThrough is needed as a
            // second way out, since after the last lesson nothing more might change.
            PlayUntil(() => Progress() != saved || IsThrough);
            Relaunch();
        }
        AssertWholeRoad();

        // Puts the slot values and their steps into one text, so a change in either counts as a
        // new saved step.
        static string Progress() => string.Join(' ', Account.guide.Concat(Account.guidestep));
    }

    [Theory, MemberData(nameof(Seeds))]
    public void Stray_keys_and_sudden_ends_never_close_the_road(int seed)
    {
        // Seeds start at 1, so seed 1 takes the first device, seed 2 the second, and so on round
        // again.
        Holds = (Device)((seed - 1) % Enum.GetValues<Device>().Length);
        // The same generator drives the stray keys and the moments of relaunch, so a failing seed
        // can be played again.
        var chance = Fidgets = new(seed);
        for (int launches = 0; !IsThrough; launches++)
        {
            Assert.True(launches < 400, $"Stuck in state {Lessons.Chain.Value}");
            int moves = chance.Next(20, 200);
            // The counter goes down whenever the condition is checked, so a launch ends after 20
            // to 199 checks, the upper bound of Next being exclusive.
            PlayUntil(() => --moves == 0 || IsThrough);
            Relaunch();
        }
        AssertWholeRoad();
    }

    /// <summary>With LESSON_SEEDS set to a number, that many players try, with the devices in turn.</summary>
    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("LESSON_SEEDS"), out int count) ? count : 2)];

    /// <summary>A lesson that was cut short may come again, but not once it has ended, or a later one of the chain has begun.</summary>
    void AssertWholeRoad()
    {
        // It is saved together with the one that follows, so it comes again when that is cut short.
        string[] firstHalf = ["Guide01Trigger3"];
        // Who goes back to the third stage is taught the rules there, and that takes the other's place.
        string[] replaced = Taught.Contains(nameof(BattleCardRulerGuide)) ? [nameof(BattleAutoGuide)] : [];
        Assert.Empty(Repeated.Except(firstHalf));
        // A lesson that is missing from what was taught fails here, unless another took its place.
        Assert.Empty(road.Except(Taught).Except(replaced));
        var due = chain.Except(firstHalf).Except(replaced);
        var seen = Taught.Where(due.Contains).ToList();
        // Drops a lesson that directly follows itself, as one cut short does. Guide01, Guide01,
        // Guide02 becomes Guide01, Guide02, but Guide01, Guide02, Guide01 stays as it is and fails
        // the comparison.
        var changes = seen.Where((lesson, i) => i == 0 || seen[i - 1] != lesson);
        Assert.Equal(string.Join(' ', due), string.Join(' ', changes));
    }
}
