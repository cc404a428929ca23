/*
 * Draws cards from small decks and checks which ones come out and how often. Tests of chance
 * repeat a draw and compare its share with the expected one. The others lay out board, bench and
 * deck first and compare the whole offer, in which -1 stands in a slot that gets no card.
 */
namespace Lampshore.Tests.Battle;

public sealed class OfferTests : TradeTest
{
    /// <summary>
    /// With 4000 draws a share strays by less than 0.8 points (one standard deviation), so the
    /// tolerance of 3 points rarely fails by chance.
    /// </summary>
    const int Draws = 4000;

    [Theory]
    [InlineData(new[] { 30, 60, 100 }, 0, new[] { 30, 30, 40 })]
    [InlineData(new[] { 30, 60, 100 }, 1, new[] { 0, 90, 10 })]
    [InlineData(new[] { 30, 60, 100 }, 2, new[] { 90, 0, 10 })]
    [InlineData(new[] { 30, 60, 100 }, 3, new[] { 30, 70, 0 })]
    [InlineData(new[] { 10, 20, 20 }, 0, new[] { 50, 50, 0 })] // odds that leave a gap
    [InlineData(new[] { 0, 0, 0 }, 0, new[] { 0, 0, 0 })]
    public void The_odds_of_a_cost_that_has_run_out_go_to_its_neighbour(int[] limits, int exhausted, int[] percents)
    {
        // The bands count from 0 and the costs from 1. The limits add up: 30, 60, 100 means 30, 30
        // and 40 percent. A draw above the last limit does not count, so 10, 20, 20 gives half and
        // half.
        var odds = new CostOdds(limits.Index().ToDictionary(band => band.Index + 1, band => band.Item));
        if (exhausted > 0) odds.Exhaust(exhausted);
        var costs = Enumerable.Range(0, Draws).Select(_ => odds.Draw()).ToList();
        Assert.All(percents.Index(), cost => Assert.Equal(cost.Item, 100.0 * costs.Count(drawn => drawn == cost.Index + 1) / Draws, 3.0));
    }

    [Fact]
    public void Nobody_is_offered_more_of_a_hero_than_three_stars_need()
    {
        Arrange("101*3", "102*2 102*2 202*2 202*2 202", round: 8);
        Deck(202, 101, 102);
        // Three stars take nine copies and two stars three. The bench holds six copies of 102 and
        // seven of 202, so three and two are still offered, and 101 with its three stars is not.
        Assert.Equal([102, 102, 102, 202, 202, -1, -1, -1], Field.RandomChooseCardList(rookie: false));
        Assert.Equal(5, Field.AIRandomChooseCardList().Count);
    }

    [Fact]
    public void A_beginner_is_offered_the_best_of_a_cost_most_often_and_only_the_best_three()
    {
        Arrange("");
        Deck(101, 111, 321, 331);
        var drawn = Enumerable.Range(0, Draws).Select(_ => Field.RandomOneCardByCost(1, [], limitQuality: true)).ToList();
        Assert.Equal(2.0 / 3, drawn.Count(id => id == 331) / (double)Draws, .03);
        // 101 is in the deck as well, but the limit on quality drops it.
        Assert.Equal([111, 321, 331], drawn.Distinct().Order());
    }

    [Fact]
    public void The_adventures_offer_fills_its_empty_slots_by_their_costs_and_leaves_the_saved_one_alone()
    {
        Arrange("");
        Deck(101, 202);
        Assert.Equal([101, 101, 101, 202, 202, 202, -1, -1], Field.ChallengeRandomChooseCardList([], rookie: false));

        var saved = Save.levelplayerinfo.cardlist = [101, 0, 101, 0, 202, 0, -1, 602];
        // Only slots saved as 0 are drawn for; a slot that already holds a card comes back as 0,
        // and -1 stays -1.
        Assert.Equal([0, 101, 0, 202, 0, 202, -1, 0], Field.ChallengeRandomChooseCardList(saved, rookie: false));
        Assert.Equal([101, 0, 101, 0, 202, 0, -1, 602], saved);
    }

    [Fact]
    public void Three_in_ten_of_the_adventures_cards_are_exchanged_for_a_better_one()
    {
        Arrange("");
        Deck(101, 111);
        double better = Enumerable.Range(0, Draws).Average(_ => Field.ChallengeRandomChooseCardList([], rookie: false)[0] == 111 ? 1 : 0);
        // Half the draws give 111 at once. Of the other half, three in ten are exchanged: .5 + .15
        // = .65.
        Assert.Equal(.5 + .5 * .3, better, .03);
    }
}
