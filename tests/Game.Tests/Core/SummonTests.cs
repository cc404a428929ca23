/*
 * Checks the draws behind summons, card packs, the orange offer and the tower shop. Since they are
 * random, a rule is tested on a thousand draws by Many, and a likelihood by a range around the
 * expected count. A draw only returns rewards and does not grant them, so ownership stays as the
 * test has set it through card levels. The small helpers at the top translate a reward into its
 * hero, its form and whether the player has it.
 */
namespace Lampshore.Tests.Core;

public class SummonTests : GameTest
{
    const int Rounds = 1000;

    static BoxInfo Odds => Data.GetBoxInfo((int)BoxType.LegendBox)!;

    static HeroInfo HeroOf(Reward reward) => Data.GetHeroInfo(reward.id)!;

    static bool IsWhole(Reward reward) => reward.type == RewardType.Hero;

    static bool IsOwned(Reward reward) => Save.GetCardSave(reward.id)!.IsHaveHero();

    /// <summary>In one transaction, so that counting the summons does not wait for the disk each time.</summary>
    static List<T> Many<T>(Func<T> draw) => Save.Atomically(() => Enumerable.Range(0, Rounds).Select(_ => draw()).ToList());

    /// <summary>
    /// Level 1 is enough for IsHaveHero, so from here on no draw can bring a new hero.
    /// </summary>
    static void OwnEveryHero() => Save.cardsaves.ForEach(card => card.Level = 1);

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void TenSummonsAreTenDifferentHeroesWithAllThatIsPromised(bool rateUp, bool ownsAll)
    {
        if (ownsAll) OwnEveryHero();
        var featured = Data.GetQuailtyCardDontLimit(Quality.Purple)[..2];
        const int LowerOdds = 50; // so that luck alone does not keep the promise
        var summons = Many(() =>
            rateUp ? GameManager.GetRandUpReward(10, 3, true, featured) : GameManager.Dia450Reward(10, 3, true, true, LowerOdds));
        Assert.All(summons, rewards =>
        {
            Assert.Equal(10, rewards.DistinctBy(reward => HeroOf(reward).id).Count());
            // A reward is either one whole hero or a number of copies that the box table sets for
            // the quality rolled. The hero's own quality is looked up separately, as the two can
            // differ.
            Assert.All(rewards, reward => Assert.Equal(IsWhole(reward) ? 1 : Odds.Card[reward.quality], reward.count));
            Assert.True(rewards.Count(reward => reward.quality >= Quality.Purple) >= 3);
            Assert.Contains(rewards, reward => IsWhole(reward) && HeroOf(reward).quality >= Quality.Purple);
        });
    }

    [Fact]
    public void ANewPlayersWholeOrangeHeroesAreNewAndCheap()
    {
        var wholes = Many(() => GameManager.Dia450Reward(10, 0, true, true, 0)).SelectMany(rewards => rewards)
            .Where(reward => IsWhole(reward) && HeroOf(reward).quality == Quality.Orange).ToList();
        Assert.NotEmpty(wholes);
        Assert.All(wholes, reward => Assert.True(!IsOwned(reward) && HeroOf(reward).cost < 3));
    }

    [Fact]
    public void OrangeCopiesGoToAHeroThatCanStillUseThem()
    {
        // With the other cards at their highest level, one orange hero is left that can still
        // grow, so every orange result has to be that one.
        Save.cardsaves.ForEach(card => card.Level = Config.MaxCardLevel);
        var growing = Save.GetCardSave(Data.GetQuailtyCardDontLimit(Quality.Orange)[0].id)!;
        growing.Level = 1;
        var oranges = Many(() => GameManager.Dia450Reward(1, 0, false, true, 0)[0])
            .Where(reward => HeroOf(reward).quality == Quality.Orange);
        Assert.Equal([growing.ID], oranges.Select(reward => reward.id).Distinct());
    }

    [Fact]
    public void AVoucherSingleIsAWholeHeroUnlessItRolledPurpleAndIsNeverOrange()
    {
        OwnEveryHero();
        Assert.All(Many(() => Assert.Single(GameManager.Dia450Reward(1, 0, false, false, 10))), reward =>
            Assert.True((IsWhole(reward) || reward.quality == Quality.Purple) && HeroOf(reward).quality < Quality.Orange));
        // The table does give orange a chance in this box, so its absence above is the work of the
        // voucher rule and not of the odds.
        Assert.True(Odds.Probability[Quality.Orange].IsHaveInterval());
    }

    [Fact]
    public void EachWayOfPayingHasItsCounterAndTheRateUpNone()
    {
        // The number of calls differs for each way of paying, so that a mixed-up counter would
        // show. Counters 0 to 3 stand for a paid single, a paid ten, a voucher single and a
        // voucher ten; the rate-up draw after the loop leaves them and the next two as they were.
        foreach (var (count, paid, times) in ((int, bool, int)[])[(1, true, 1), (10, true, 2), (1, false, 3), (10, false, 4)])
        {
            for (int i = 0; i < times; i++) GameManager.Dia450Reward(count, 0, false, paid, 0);
        }
        GameManager.GetRandUpReward(10, 0, true, []);
        Assert.Equal([1, 2, 3, 4, 0, 0], Enumerable.Range(0, 6).Select(Account.GetCallHeroCount));
    }

    [Fact]
    public void OnlyTheFirstTenSummonsMakeAnOrangeHeroCertain()
    {
        bool HasOrange() =>
            GameManager.GetRandUpReward(10, 0, false, []).Any(reward => IsWhole(reward) && HeroOf(reward).quality == Quality.Orange);
        // Counter 3 belongs to another kind of summon and must not end the certainty. The draws do
        // not raise counter 5 themselves, which is why a thousand in a row can all be certain; one
        // count added by hand ends it.
        Save.AddCallHeroCount(3);
        Assert.DoesNotContain(false, Many(HasOrange));
        Save.AddCallHeroCount(5);
        Assert.Contains(false, Many(HasOrange));
    }

    [Fact]
    public void AFeaturedHeroComesOftenUntilItIsGrown()
    {
        var star = Data.GetQuailtyCardDontLimit(Quality.Orange)[0];
        int Hits() => Many(() => GameManager.GetRandUpReward(10, 0, false, [star]))
            .Count(rewards => rewards.Any(reward => reward.id == star.id));
        int young = Hits();
        Save.CardLevelToLevel(star.id, 30);
        // Counted are the rounds of ten that contain the star at least once. Growing it to level
        // 30 must cost between 200 and 500 of the 1000 rounds.
        Assert.InRange(young - Hits(), Rounds / 5, Rounds / 2);
    }

    [Fact]
    public void WhenAQualityRunsDryAnotherStandsIn()
    {
        // One more than there are heroes: the draw has to empty every quality and bring each hero,
        // and the one left over has nothing to take, which gives the warning.
        int heroes = Data.GetHeroInfoList(all: false).Count;
        Assert.Equal(heroes, GameManager.Dia450Reward(heroes + 1, 0, true, true, 0).Select(HeroOf).Distinct().Count());
        Assert.Contains("出现随机英雄异常", TakeLog(LogLevel.Warning));
    }

    [Fact]
    public void TheOrangeOfferGoesThroughItsHeroesOnceAndLeavesHeldOnesForLast()
    {
        var heroes = Data.GetOrangeActivityCard();
        Save.CardLevelToLevel(heroes[0], 9); // with all copies spent on that
        // The loop runs once more than there are heroes, yet the list must hold each of them a
        // single time. The sorted comparison ignores the order; the last line then looks at the
        // place of the hero already held.
        for (int i = 0; i <= heroes.Count; i++) GameManager.GetOrangeActivityCardID();
        Assert.Equal(heroes.Order(), Account.OrangeActIDList.Order());
        Assert.Equal(heroes[0], Account.OrangeActIDList[^1]);
    }

    [Fact]
    public void APackKeepsToItsShareOfNewHeroes()
    {
        const int OrangePack = 7;
        // Makes one orange hero an owned one, so that the pack has something to give when the roll
        // is not for a new hero.
        Save.CardLevelToLevel(Data.GetQuailtyCardDontLimit(Quality.Orange)[0].id, 1);
        // newper is a percentage: 30 would mean 300 new heroes in 1000 draws, and 200 to 400 would
        // pass.
        int share = Data.GetRandomByID(OrangePack)!.list[0].newper * Rounds / 100;
        int fresh = Many(() => GameManager.GetRandomCardReward(OrangePack, 0)).Count(reward => !IsOwned(reward));
        Assert.InRange(fresh, share - Rounds / 10, share + Rounds / 10);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void TheTowerShopFillsEveryPositionWithGoodsThatExist(int earlierVisits)
    {
        Save.UpdateBcHandle(earlierVisits);
        Assert.All(Many(GameManager.randomShopItem), stock =>
        {
            Assert.Equal(Data.GetBCShopItemMaxCount(), stock.Count);
            // An item is read by its keys and rebuilt as a reward, so an empty position fails here
            // just as goods unknown to the design data do.
            Assert.All(stock, item =>
                Assert.True(GameManager.CheckRewardIsCorrect(new((RewardType)(int)item!["type"]!, (int)item["id"]!, (int)item["count"]!))));
        });
    }
}
