/*
 * Checks what each kind of draw promises and how often it holds its rare rewards. A table gives
 * each draw a function, a promise that must hold each time, and an expected average, and one test
 * runs them all with a fixed seed. The further tests cover what depends on the player: the first
 * chest of a kind, the preview, and what is drawn for someone whose heroes are at their highest
 * level or have advanced.
 */
using static Lampshore.Game.Quality;

namespace Lampshore.Tests.Chests;

/// <summary>What each draw promises, and its shares as they follow from the shipped tables.</summary>
public sealed class NineDrawsTests : GameTest
{
    const int Rounds = 1500;

    /// <param name="Share">How many of what is <paramref name="Counted"/> one draw holds on average.</param>
    sealed record Case(Func<List<Reward>> Draw, Func<List<Reward>, bool> Promise, Func<Reward, bool> Counted, double Share);

    /// <summary>
    /// To add a draw, give it a promise and a share worked out from the tables. Rate-up shows how:
    /// .1 * (.2 * .92 + .05) is .0234 orange heroes a draw. A share may exceed 1, as it counts
    /// rewards and not draws: vocation expects 9 * .2, or 1.8 purple cards.
    /// </summary>
    static readonly Dictionary<string, Case> cases = new()
    {
        ["ordinary"] = new(() => ChestDraw.Of(BoxType.SilverBox),
            draw => draw is [{ quality: Green, count: 14 }, { quality: Blue }, .., { type: RewardType.Coin, count: >= 1200 and <= 1600 }],
            reward => reward.quality == Purple, .5),
        ["lucky"] = new(() => ChestDraw.Of(BoxType.LuckyBox),
            draw => Heroes(draw).Sum(card => card.count) == 37 && draw is [_, _, _, _, { type: RewardType.Crystal, count: >= 4 and <= 8 }],
            reward => reward.type == RewardType.Hero, .01),

        // From the tenth on, an orange hero in 12 of 100.
        ["king"] = new(() => ChestDraw.Of(BoxType.KingBox),
            draw => draw is [_, _, _, _, { type: RewardType.Crystal }] && draw.Count(reward => reward.quality >= Purple) >= 2,
            IsWhole(Orange), .12),

        // An orange hero in 60 of 100, and half of the further ones that come in 40 of 100.
        ["legend"] = new(() => ChestDraw.Of(BoxType.LegendBox),
            draw => IsTen(draw) && draw.Count(reward => reward.quality >= Purple) >= 5 && draw.Any(IsWhole(Purple)), IsWhole(Orange), .8),
        ["diamond"] = new(() => GameManager.Dia450Reward(10, 0, extra: true, settotal: true, 0),
            draw => IsTen(draw) && draw.Any(IsWhole(Purple)), IsWhole(Orange), .8),

        // Only the quarter that rolls purple or orange is still free for it, and of the purple ones 8 in 100 are taken.
        ["rate-up"] = new(() => GameManager.GetRandUpReward(1, 0, extra: false, Data.GetQuailtyCardDontLimit(Orange)[..2]),
            draw => draw.Count == 1, IsWhole(Orange), .1 * (.2 * .92 + .05)),
        ["coin"] = new(() => NormalCoinPanel.GetReward(10),
            draw => draw.Count == 10 && draw.TrueForAll(reward => reward.type == RewardType.Card), reward => reward.quality == Purple, .37),
        ["newcomer"] = new(FirstLTDPanel.GetReward,
            draw => IsTen(draw) && Wholes(draw) is [{ quality: Purple, cost: 1 }], reward => reward.quality == Orange, .5),
        ["vocation"] = new(() => VocationLTDPanel.GetReward(VocationType.ASSASSIN),
            draw => IsTen(draw) && Wholes(draw) is [{ quality: Orange, vocation: VocationType.ASSASSIN, cost: < 3 }],
            reward => reward is { type: RewardType.Card, quality: Purple }, 9 * .2),
    };

    /// <summary>
    /// The tests are handed names and look the case up themselves, as delegates would not make
    /// readable test data.
    /// </summary>
    public static TheoryData<string> Names => [.. cases.Keys];

    /// <summary>
    /// Counts both copies and whole heroes; coins and crystals are left out.
    /// </summary>
    static List<Reward> Heroes(List<Reward> draw) => draw.FindAll(reward => reward.type is RewardType.Card or RewardType.Hero);

    static List<HeroInfo> Wholes(List<Reward> draw) =>
        [.. draw.Where(reward => reward.type == RewardType.Hero).Select(reward => Data.GetHeroInfo(reward.id)!)];

    static bool IsTen(List<Reward> draw) => Heroes(draw).Count == 10;

    /// <summary>
    /// The quality is taken from the hero's own data and not from the reward, and copies never
    /// count, whatever their quality.
    /// </summary>
    static Func<Reward, bool> IsWhole(Quality quality) =>
        reward => reward.type == RewardType.Hero && Data.GetHeroInfo(reward.id)!.quality == quality;

    [Theory]
    [MemberData(nameof(Names))]
    public void Promises_hold_and_shares_follow_the_tables(string name)
    {
        var (draw, promise, counted, share) = cases[name];
        Rng.Seed(7);
        // ToList makes the draws happen here, inside the call. Left lazy they would run later, and
        // again each time the asserts went through them.
        var draws = Save.Atomically(() => Enumerable.Range(0, Rounds).Select(_ => draw()).ToList());
        Assert.All(draws, rewards =>
        {
            Assert.True(promise(rewards), string.Join(" / ", rewards.Select(reward => reward.ToSaveStr())));
            Assert.All(rewards, reward => Assert.True(reward.count > 0 && GameManager.CheckRewardIsCorrect(reward)));
            // No hero may come twice in one draw, except in the coin draw, which promises only ten
            // cards.
            if (name != "coin") Assert.Distinct(Heroes(rewards).Select(card => card.id));
        });
        // The spread of a count with a small average is about its square root, so this allows 3.5
        // standard deviations of the mean. For king, .12 over 1500 rounds gives about .031, so
        // averages from .089 to .151 pass. Changing the seed or the order of draws can shift the
        // result within that range.
        double margin = 3.5 * Math.Sqrt(share / Rounds);
        Assert.InRange(draws.Average(rewards => rewards.Count(counted)), share - margin, share + margin);
    }

    [Theory]
    [InlineData(BoxType.LuckyBox, Purple)]
    [InlineData(BoxType.KingBox, Purple)]
    [InlineData(BoxType.LegendBox, Orange)]
    public void The_first_chest_of_its_kind_holds_a_whole_hero_and_is_counted(BoxType type, Quality quality) => Save.Atomically(() =>
    {
        Rng.Seed(7);
        for (int round = 0; round < 50; round++)
        {
            // Clearing the counters makes each round the first chest of its kind again, so the
            // guarantee is tested fifty times. The counter sits at the type's number less one.
            Account.box.Clear();
            Assert.Contains(Wholes(ChestDraw.Of(type)), hero => hero.quality == quality);
            Assert.Equal(1, Account.box[(int)type - 1]);
        }
    });

    [Fact]
    public void A_preview_shows_all_that_may_come_at_its_most()
    {
        var preview = ChestDraw.Of(BoxType.SilverBox, isPreview: true);
        // Amounts are the highest possible: 1600 is the upper end of the coins a silver chest
        // gives. The ids are 0 because no particular hero has been drawn.
        Assert.Equal([14, 10, 5, 2, 1600], preview.Select(reward => reward.count));
        Assert.All(preview, reward => Assert.Equal(0, reward.id));
    }

    [Fact]
    public void A_player_with_every_hero_gets_the_orange_one_that_can_still_grow()
    {
        // All cards are at the highest level but one, so the draw has a single candidate that can
        // still use the reward and must find it in each round.
        Save.cardsaves.ForEach(card => card.Level = Config.MaxCardLevel);
        var growing = Save.cardsaves.Last(card => card.GetInfo() is { quality: Orange, vocation: VocationType.MAGE });
        growing.Level = 1;
        for (int round = 0; round < 20; round++)
            Assert.Equal(growing.ID, Wholes(VocationLTDPanel.GetReward(VocationType.MAGE)).Single().id);
    }

    [Fact]
    public void Heroes_who_have_only_advanced_to_orange_do_not_open_the_dear_ones()
    {
        foreach (var card in Save.cardsaves.Where(card => card.IsHaveHero()))
        {
            while (card.GetInfo().GetAdvancedHeroInfo() is { } next) Save.UpdateHeroSaveId(card, next.id, 1);
        }
        // Makes sure there are enough orange heroes for the rule to be put to the test. Even so,
        // the hero from each vocation's draw must cost 1 or 2.
        Assert.True(Save.GetCardNumByQuality(Orange) >= 2);
        VocationType[] vocations = [VocationType.WARRIOR, VocationType.ASSASSIN, VocationType.SHOOTER, VocationType.MAGE, VocationType.CURE];
        for (int round = 0; round < 10; round++)
            Assert.All(vocations, vocation => Assert.InRange(Wholes(VocationLTDPanel.GetReward(vocation)).Single().cost, 1, 2));
    }
}
