/*
 * Checks what a participant can do with coins and cards: buying, merging, selling, paying and
 * getting cards recommended. Arrange sets up the board and the bench from a short text, and Team
 * and Bench read them back in the same form, so a case is a picture before and a picture after. In
 * that text a number is a hero's id and "*2" or "*3" its stars; without it the hero has one star.
 * Between the two pictures a test acts on Field and, where orbs are on their way, lets time pass
 * with Host.Run or ends them with EndAllEnergy.
 */
namespace Lampshore.Tests.Battle;

public sealed class EconomyTests : TradeTest
{
    /// <summary>
    /// Each case buys one 101 with one star. Three equal heroes become one with a star more, and
    /// that can go on: in "101 101*2" with "101*2 101" the bought card is the third one-star hero,
    /// their merge gives the third two-star hero, and a single "101*3" is left on the board.
    /// </summary>
    [Theory]
    [InlineData("102", "", "102 101", "")] // the board first
    [InlineData("102 301", "101", "102 301", "101 101")]
    [InlineData("102 301", "101 302 101", "102 301", "101*2 302")] // the lowest slot stays
    [InlineData("102 101", "101", "102 101*2", "")] // the board's copy stays
    [InlineData("101 101*2", "101*2 101", "101*3", "")] // from one star to three
    [InlineData("101*3 101*3", "101*3 101", "101*3 101*3", "101*3 101 101")] // never four stars
    [InlineData("101 101", FullBench, "101*2", FullBench)] // a merge needs no room
    [InlineData("102 301", FullBench, "102 301", FullBench)] // anything else does
    public void Buying_a_hero(string team, string bench, string teamAfter, string benchAfter)
    {
        // The outcome may not depend on whether the board is being shown, so each case is arranged
        // anew and played both ways.
        foreach (bool shown in (bool[])[true, false])
        {
            Arrange(team, bench, shown);
            Field.AddCard(new(Card(101)), checkupstar: true);
            // Three seconds are enough for the orbs to arrive. Before that a hero's attributes may
            // still have the old star, and the checks below would come too early.
            Host.Run(3);
            Assert.Equal((teamAfter, benchAfter), (Team, Bench));
            // A hero holds its star twice. The attribute's copy decides its strength and can lag
            // behind hero.star until the orb has landed.
            Assert.All(Field.GetTeamAndReadyHeroes(), hero => Assert.Equal(hero.star, hero.attribute.star));
            // A hero merged away must leave its cell as well as the list, otherwise the cells
            // would hold more heroes than the team has.
            Assert.Equal(Field.myherolist.Count, Field.UpHeroGrids.Sum(cell => cell.currentlist.Count));
            Assert.Empty(Field.heroenergylist);
        }
    }

    /// <summary>
    /// With effects switched off there is no orb to wait for, so the attributes must have the new
    /// star as soon as AddCard returns; no time is run here.
    /// </summary>
    [Fact]
    public void A_merged_hero_is_stronger_even_without_orbs()
    {
        Arrange("101 101");
        Config.isHaveEffects = false;
        Field.AddCard(new(Card(101)), checkupstar: true);
        Assert.Equal(2, Field.myherolist[0].attribute.star);
    }

    /// <summary>
    /// The first purchase makes a pair and the second completes the three. The merge is booked at
    /// once, so Team already reads "101*2", but the attributes stay at one star while both orbs are
    /// in flight. EndAllEnergy ends the flights and must apply what they were carrying.
    /// </summary>
    [Fact]
    public void A_bought_hero_appears_when_its_orb_arrives_and_that_turns_for_a_merge()
    {
        Arrange("101");
        Field.AddCard(new(Card(101)), checkupstar: true, from: new(900, 900));
        Field.AddCard(new(Card(101)), checkupstar: true, from: new(900, 900));
        Assert.Equal(("101*2", 1, 2), (Team, Field.myherolist[0].attribute.star, Field.heroenergylist.Count));
        Field.EndAllEnergy();
        Assert.Equal((2, 0), (Field.myherolist[0].attribute.star, Field.heroenergylist.Count));
    }

    /// <summary>
    /// In both cases board and bench together hold four two-star heroes. Three become the "101*3";
    /// the fourth and two one-star heroes are sold, for five coins in all. The second case has
    /// three one-star heroes too, but they do not merge: one stays on the board.
    /// </summary>
    [Theory]
    [InlineData("101 101*2 101*2", "101*3")]
    [InlineData("101 101 101*2 101*2", "101 101*3")] // the one behind a sold hero is overlooked
    public void A_restored_team_merges_its_two_stars_and_sells_the_rest(string team, string teamAfter)
    {
        Arrange(team, "101*2 101*2 101", round: 5);
        Field.GetHeroNumByStar(101);
        Assert.Equal((teamAfter, "", 5), (Team, Bench, Field.coin));
    }

    /// <summary>
    /// A sale needs a lesson step of at least five here and a hero on the board. If it is refused,
    /// the hero stays on the bench and no coins are paid.
    /// </summary>
    [Theory]
    [InlineData("102", "602*2", 100, 9, "")]
    [InlineData("102", "202*3", 5, 18, "")]
    [InlineData("102", "202", 4, 0, "202")] // not yet taught
    [InlineData("", "202", 100, 0, "202")] // the last hero
    public void Selling_from_the_bench(string team, string bench, int lessonStep, int coins, string benchAfter)
    {
        Arrange(team, bench);
        Account.guide[0] = lessonStep;
        var hero = Field.readyherolist[0];
        // Sell is handed the price and does not get it from the hero here, so the expected coins
        // cover GetSellheroCoin too: nine for the two-star 602, eighteen for the three-star 202.
        Field.Sell(Match.GetSellheroCoin(hero.heroinfo.cost, hero.star), hero);
        Assert.Equal((coins, benchAfter), (Field.coin, Bench));
    }

    [Fact]
    public void A_hero_that_a_computer_player_sells_takes_its_bonds_along_and_who_watches_sees_what_is_left()
    {
        Arrange("102 101", "101", shown: false);
        var shooter = Field.myherolist[1];
        var spare = Field.readyherolist[0];
        // The smaller of the two bonuses is above zero only if both the hero on the board and the
        // one on the bench had the bond before the sale.
        float bonded = Math.Min(shooter.attribute.hpAddPer, spare.attribute.hpAddPer);
        var watcher = new Watcher();
        BattleScreen.Current = watcher;
        // The watcher has to be in place and the view turned to this board before the sale,
        // because only then is there a screen to be told of it.
        Field.ChangeTo(false);
        Field.SellCard(Field.myherolist[0]);
        Assert.Equal((true, 0, 0), (bonded > 0, shooter.attribute.hpAddPer, spare.attribute.hpAddPer));
        // Two heroes stood on the board before, so a count of one can only have been reported
        // after the sale. The rating must be that of the shooter alone.
        Assert.Equal((1, 1, shooter.rating), (watcher.Coins, watcher.Heroes, watcher.Rating));
    }

    /// <summary>
    /// The parts of a tuple are worked out from left to right, so the coins are read after the
    /// calls before them. Four of three coins is refused, three without cost is only a question and
    /// leaves the three, and three with cost empties the purse and switches canauto off.
    /// </summary>
    [Fact]
    public void Coins_are_spent_only_when_there_are_enough_and_it_is_meant()
    {
        Arrange("");
        Field.coin = 3;
        Assert.Equal((false, true, 3), (Field.UseCoin(4, cost: true), Field.UseCoin(3, cost: false), Field.coin));
        Assert.Equal((true, 0, false), (Field.UseCoin(3, cost: true), Field.coin, Match.canauto));
    }

    /// <summary>
    /// The order of the result counts as well as its content. Entries of 0 and -1 are empty places:
    /// with them at the end, 102 is still the last card. A card offered twice is recommended once.
    /// </summary>
    [Theory]
    [InlineData("", new[] { 101, 202, 602, 131, 331, 102 }, new[] { 102, 131 })] // the last, and the best of the dearest
    [InlineData("202", new[] { 101, 202, 102, 0, -1 }, new[] { 202, 102 })] // what is held, and the last
    [InlineData("101 101 202*2", new[] { 101, 102, 202 }, new[] { 202, 102, 101 })] // and what would merge
    [InlineData("101 101", new[] { 101, 101 }, new[] { 101 })]
    public void The_recommended_cards(string held, int[] offer, int[] recommended)
    {
        Arrange("", held);
        Save.levelplayerinfo.BigLevel = 2;
        Assert.Equal(recommended, Field.GetRecommendationHeroId([.. offer]));
        // In the first level of the first scene there is no recommendation, which is null and not
        // an empty list.
        Save.levelplayerinfo.SceneID = 1;
        Save.levelplayerinfo.BigLevel = 1;
        Assert.Null(Field.GetRecommendationHeroId([.. offer]));
    }

    /// <summary>Remembers what it was last told to show.</summary>
    sealed class Watcher : BattleScreen
    {
        public int Coins, Heroes, Rating;

        public override void RefreshCoin(BattleField field, int change) => Coins = field.coin;
        public override void RefreshHeroCount(BattleField field) => Heroes = field.myherolist.Count;

        public override void RefreshRatingText(bool isSelf, int rating, float seconds)
        {
            // Ratings are reported for both sides through the same call; without this test the
            // rival's would overwrite the player's.
            if (isSelf) Rating = rating;
        }
    }
}
