/*
 * Checks how computer players and the automatic play of the own side spend their coins. Arrange
 * builds a team and a bench from text, the test sets coins and offer, and after the play the same
 * kind of text is compared with Team and Bench. Computer players act through AIPass or the field's
 * own updates. Automatic play turns to the current BattleScreen to buy, sell and renew the offer,
 * which Shop does at once.
 */
namespace Lampshore.Tests.Battle;

public sealed class ComputerPlayTests : TradeTest
{
    /// <summary>
    /// An id stands for a hero with one star and "*3" for three stars; a "-" in the results below
    /// holds the place of an empty slot.
    /// </summary>
    const string SixComplete = "101*3 102*3 301*3 302*3 501*3 801*3", GoodBench = "121 122 131 132 221 222";

    /// <summary>
    /// In the last row the 3 coins buy both copies of 101, which merge with the one on the team to
    /// 101*2, and then 331. Three copies make the next star.
    /// </summary>
    [Theory]
    [InlineData(AIDegree.Easy, "", "", 1, new[] { 202, 101 }, "101", "", 0)] // the cheap one first
    [InlineData(AIDegree.Easy, "101", "", 4, new int[0], "101", "", 2)] // it pays for an offer and does not look at it
    [InlineData(AIDegree.Easy, "102 301*2", "101 101 302 302 501 501", 3, new int[0], "301*2", "101 101 302 302 501 501", 4)]
    [InlineData(AIDegree.Medium, "", "", 1, new[] { 101, 331, 111 }, "331", "", 0)] // the best quality
    [InlineData(AIDegree.Medium, "101", "101", 1, new[] { 331, 101 }, "101*2", "", 0)] // but a merge before that
    [InlineData(AIDegree.Medium, "331 102*2", FullBench, 3, new int[0], "331 102*2", "- 811 821 831 611 612", 4)]
    [InlineData(AIDegree.Difficulty, "101*3 102*2", "602 301", 0, new int[0], "301", "", 15)] // it sells all that is good
    [InlineData(AIDegree.Fourth, "101", "", 3, new[] { 331, 101, 102, 101 }, "331 101*2", "", 0)] // its copies, then the best
    public void One_pass(AIDegree degree, string team, string bench, int coins, int[] offer, string teamAfter, string benchAfter, int left)
    {
        // A watched field and an unwatched one must come to the same result. Everything is
        // arranged anew, since a pass changes it.
        foreach (bool shown in (bool[])[true, false])
        {
            Arrange(team, bench, shown);
            Field.player.degree = degree;
            Field.coin = coins;
            Field.list = [.. offer.Select(Card)];
            Field.computer.AIPass();
            Field.EndAllEnergy();
            Assert.Equal((teamAfter, benchAfter, left), (Team, Bench, Field.coin));
            // After a merge the star that the numbers are based on must have risen with the hero's
            // own.
            Assert.All(Field.GetTeamAndReadyHeroes(), hero => Assert.Equal(hero.star, hero.attribute.star));
        }
    }

    [Theory]
    [InlineData(AIDegree.Easy)]
    [InlineData(AIDegree.Medium)]
    [InlineData(AIDegree.Fourth)]
    public void With_six_complete_heroes_it_buys_nothing(AIDegree degree)
    {
        Arrange(SixComplete, shown: false, round: 5);
        Field.player.degree = degree;
        Field.coin = 20;
        Field.list = [Card(331)];
        Field.computer.AIPass();
        // All 20 coins are left, so it does not pay for a new offer either.
        Assert.Equal((20, ""), (Field.coin, Bench));
    }

    [Theory]
    [InlineData(AIDegree.Easy)]
    [InlineData(AIDegree.Medium)]
    [InlineData(AIDegree.Difficulty)]
    [InlineData(AIDegree.Fourth)]
    public void Left_alone_it_thinks_first_then_spends_its_coins_and_gets_ready(AIDegree degree)
    {
        Arrange("", shown: false, round: 5);
        Field.player.degree = degree;
        Field.coin = 12;
        Field.rival = null!;
        Match.isAI = true;
        // Both switches must be on for the player to act by itself. After two seconds it must
        // still have bought nothing, and it has to be ready within RankHandleTime.
        Match.aiCanHandle = Match.preparetimeCountingSwitch = true;
        Host.Run(2);
        Assert.Equal("", Team);

        Host.RunUntil(() => Field.progress == RoundProgress.READY, Config.RankHandleTime);
        Assert.NotEqual("", Team);
        Assert.InRange(Field.coin, 0, 4);
        Assert.Empty(Field.AIIDs);
    }

    [Fact]
    public void A_pass_that_fails_holds_nobody_up()
    {
        Arrange("", shown: false);
        Field.player.degree = AIDegree.Easy;
        // A card without a hero makes the pass throw. The exception comes through, but the pass
        // must still count as over and the match as no longer busy.
        Field.list = [new() { heroinfo = null! }];
        Field.nextwaittime = 0;
        Field.coin = 1;
        Match.preparetimeCountingSwitch = true;
        Assert.ThrowsAny<Exception>(Field.AIUpdate);
        Assert.True(Field.IsAIOnceHandleOver && !Match.aiHandling);
    }

    /// <summary>
    /// In the last row 331 costs 1, a new offer 2 and 532 another 1, which makes 4. The player has
    /// 2, and the two copies of 102 that are sold bring the rest.
    /// </summary>
    [Theory]
    [InlineData("", "", 1, new int[0], "", "", 1)] // too little for a new offer
    [InlineData("101", "101", 1, new[] { 331, 101 }, "101*2", "", 0)] // what is being collected
    [InlineData("101", "", 1, new[] { 331, 101 }, "101 331", "", 0)] // or else the best
    [InlineData("", "", 3, new int[0], "532", "", 0)] // from a new offer
    [InlineData("101 101", FullBench, 1, new[] { 331, 101 }, "101*2", FullBench, 0)] // a merge needs no room
    [InlineData("102 102", GoodBench, 2, new[] { 331 }, "331 532", GoodBench, 0)] // all copies of the weakest make room
    public void Automatic_play(string team, string bench, int coins, int[] offer, string teamAfter, string benchAfter, int left)
    {
        Arrange(team, bench);
        // Makes 532 the hero that a new offer brings, so that the rows with a renewed offer have a
        // fixed result.
        Deck(532);
        var shop = new Shop(Field, offer);
        BattleScreen.Current = shop;
        Match.battletype = BattleType.BattleChallenge;
        Field.coin = coins;
        Field.MineAutoHandle(shop.Slots);
        Host.RunUntil(() => !Match.AutoHandle);
        Assert.Equal((teamAfter, benchAfter, left), (Team, Bench, Field.coin));
    }

    [Fact]
    public void Automatic_play_stops_when_the_offer_is_closed()
    {
        Arrange("");
        Match.battletype = BattleType.BattleChallenge;
        Field.coin = 5;
        // The hero could be paid for, but no Shop with an open offer is set up, so the play has to
        // end with the coins untouched.
        Field.MineAutoHandle([new(Data.GetHeroInfo(101), 0)]);
        Host.Run(1.2f);
        Assert.Equal((false, 5), (Match.AutoHandle, Field.coin));
    }

    /// <summary>An open offer that does at once what it is asked.</summary>
    sealed class Shop(BattleField field, int[] offer) : BattleScreen
    {
        public override bool IsOfferOpen => true;

        /// <summary>
        /// Worked out from offer at each reading, so after a refresh it yields the new cards.
        /// </summary>
        public IEnumerable<OfferSlot> Slots => offer.Select(id => new OfferSlot(Data.GetHeroInfo(id), 0));

        /// <summary>
        /// Pays before the card is added and lets copies merge. Setting cannext tells the waiting
        /// play that it may go on.
        /// </summary>
        public override bool AutoBuy(HeroInfo hero)
        {
            Assert.True(field.UseCoin(hero.cost, true));
            field.AddCard(new(Card(hero.id)), checkupstar: true);
            return Match.cannext = true;
        }

        public override void AutoRefresh()
        {
            Assert.True(field.UseCoin(BattleField.RefreshCost, true));
            // The offer has to be replaced before Slots is handed on, or the play would get the
            // old cards again.
            offer = [.. field.ChallengeRandomChooseCardList([], rookie: false)];
            field.AutoRefreshLList(Slots);
            base.AutoRefresh();
        }

        public override void AutoSell(Hero hero)
        {
            field.SellCard(hero);
            base.AutoSell(hero);
        }
    }
}
