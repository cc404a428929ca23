/*
 * Checks the stages, sign-in plans and enemy stars that the content rules derive. Most tests load
 * the compiled database in the constructor and read it through the game's own lookups, where the
 * flag after the stage number selects hard mode. The last calls EnemyTeam.Spread directly, without
 * a table.
 */
using Lampshore.ContentCompiler.Data;

namespace Lampshore.Tests.Content;

/// <summary>What the rules derived for the adventure, the tower and the activities, as the game reads it.</summary>
public sealed class ShippedWorldDataTests : EngineTest
{
    public ShippedWorldDataTests() => Data.Init("telmdata.db");

    static LocalData Data => GameManager.localdata;

    /// <summary>
    /// The first number is the opening purse, and each later one pays for the round before it. In
    /// stage 10 the route begins with a Reward, so the second number is 0, and the three fights
    /// after it bring 5, 6 and 7. The trader in stage 25 leaves a 0 in the same way.
    /// </summary>
    [Theory]
    [InlineData(3, "Monster Monster Monster", new[] { 6, 5, 5 })]
    [InlineData(10, "Reward Monster Monster Monster Monster", new[] { 6, 0, 5, 6, 7 })]
    [InlineData(25, "Reward Monster Monster MysteriousTrader Monster Monster", new[] { 8, 0, 6, 7, 0, 8 })]
    public void CoinsFollowFightsAndTheLastStarCountsEveryRound(int stage, string route, int[] coins)
    {
        var info = Data.GetLevelInfo(stage, false)!;
        Assert.Equal(route, string.Join(' ', Data.GetCurrentRoundInfoList(stage, false).Select(round => round.type)));
        Assert.Equal(coins, info.RoundcoinList);
        Assert.Contains(new StarCondition(StarType.WINROUND, coins.Length), info.starconditions);
    }

    [Fact]
    public void ABigStageShowsTheBossThatEndsItAndIsHarderInHardMode()
    {
        for (int stage = 5; stage <= Data.GetLastLevel(); stage += 5)
        {
            List<ChallengeRoundInfo> normal = Data.GetCurrentRoundInfoList(stage, false), hard = Data.GetCurrentRoundInfoList(stage, true);
            // Exactly one round has the boss, and it must be the last.
            Assert.Same(normal[^1], Assert.Single(normal, round => round.IsBoss));
            // The first round already leads with the same monster, so the player meets the boss
            // before the final fight.
            Assert.Equal(normal[^1].herolist[0].id, normal[0].herolist[0].id);
            Assert.True(Data.GetMonsterInfo(normal[0].herolist[0].id)!.boss);
            Assert.True(hard[^1].herolvlist[0] > normal[^1].herolvlist[0] && hard[^1].herostarlist.Sum() > normal[^1].herostarlist.Sum());
            // Only the count is doubled in the copy, so hard mode must drop the same things in the
            // same order.
            Assert.Equal(
                Data.GetLevelInfo(stage, false)!.Drops.Select(drop => drop with { count = 2 * drop.count }),
                Data.GetLevelInfo(stage, true)!.Drops);
        }
    }

    [Fact]
    public void TheFirstClearOfStageFivePaysForTheLessonOnAwakening()
    {
        var wicks = Assert.Single(Data.GetLevelInfo(5, false)!.rewardfirstlist, reward => reward.type == RewardType.Material);
        var node = Data.getHeroAwakenInfo(Data.GetHeroInfo(102)!.awakenlist[0])!;
        // The reward and the cost must match exactly: the material from this one clear pays for
        // the first awakening of hero 102, with nothing missing or left over.
        Assert.Equal([new costMat(wicks.id, wicks.count)], node.cost);
    }

    [Fact]
    public void SignInPlansKeepTheirPrizesForTheGoodDays() => Assert.All(Data.signInInfoList, plan =>
    {
        Assert.Equal(Enumerable.Range(1, 30), plan.rewardList.Select(day => day.position));
        // Positions count from 1, so the last entry, which must be orange, is day 30.
        Assert.Equal([7, 14, 21, 30], plan.rewardList.Where(day => day.isGood).Select(day => day.position));
        Assert.Equal(Quality.Orange, plan.rewardList[^1].reward.GetQuality());
    });

    /// <summary>
    /// The total is size times average, rounded, with the extra stars given to the front. 4 x 1.3 =
    /// 5.2 makes five stars: 2, 1, 1, 1. 3 x 3.4 would make ten, but three apiece is the limit.
    /// </summary>
    [Theory]
    [InlineData(4, 1.3, new[] { 2, 1, 1, 1 })]
    [InlineData(7, 1.9, new[] { 2, 2, 2, 2, 2, 2, 1 })]
    [InlineData(3, 3.4, new[] { 3, 3, 3 })]
    public void StarsComeCloseToTheirAverageAndStopAtThree(int size, double average, int[] stars) =>
        Assert.Equal(stars, EnemyTeam.Spread(size, average));
}
