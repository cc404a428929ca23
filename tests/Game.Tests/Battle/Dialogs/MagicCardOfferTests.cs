/*
 * Checks which magic cards are worth offering, first by asking a MagicCardTaker about a given deck
 * and given held cards, then by drawing many offers for the tower and the adventure. The direct
 * questions have one fixed answer. The draws are random, so they are repeated and judged as a
 * whole: a forbidden card may appear in none of them, an allowed one has to appear in at least
 * one.
 */
using Lampshore.Tests.Tower;
using static Lampshore.Game.AttributeAddValueType;

namespace Lampshore.Tests.Battle;

public sealed class MagicCardOfferTests : TowerTest
{
    const int Whetstone = 10101, Gong = 10131, LargeGong = 10331, Ginger = 10132, Lid = 10124, Chopsticks = 10129, LargeCopies = 10333;
    const int Warrior = 102, Shooter = 101, BurningMage = 431, PoisonMage = 611, StrikingMage = 122, Firework = 902;
    /// <summary>
    /// The number of draws has to be large enough that an allowed card practically cannot stay
    /// away, since its absence fails a test.
    /// </summary>
    const int LargePurse = 10341, ExtraStar = 10517, Offers = 200;

    [Theory]
    [InlineData(Ginger, true, StrikingMage, BurningMage)]
    [InlineData(Ginger, false, BurningMage, PoisonMage, Warrior)]
    [InlineData(LargeCopies, true, PoisonMage)]
    [InlineData(LargeCopies, false, Firework)]
    [InlineData(Lid, true, Shooter)]
    [InlineData(Lid, false, Warrior)]
    [InlineData(Chopsticks, false, Warrior, Shooter)]
    public void A_card_is_of_use_to_a_deck_with_somebody_whom_it_helps(int card, bool isOfUse, params int[] deck) =>
        Assert.Equal(isOfUse, new MagicCardTaker([.. deck.Select(Data.GetHeroInfo)], [], []).CanUse(Data.GetMagicCard(card)));

    [Theory]
    [InlineData(LargeGong, Gong, true)]
    [InlineData(Gong, LargeGong, false)]
    [InlineData(Whetstone, 10301, true)]
    public void Beside_a_better_one_a_card_is_only_of_use_if_they_add_up(int card, int held, bool isOfUse) =>
        Assert.Equal(isOfUse, new MagicCardTaker([Data.GetHeroInfo(Warrior)], [held], []).CanUse(Data.GetMagicCard(card)));

    [Theory]
    [InlineData(0, true)]
    [InlineData(5, false)]
    public void The_tower_offers_no_two_of_a_family_and_nothing_against_lower_stars_where_there_are_none(int degree, bool hasLowStars)
    {
        StageRun(degree);
        var offers = Enumerable.Range(0, Offers).Select(_ => MagicCardDraw.ForTower()).ToList();
        // Cards of one family share an icon, so an offer without a repeated icon has no two of a
        // family.
        Assert.All(offers, offer => Assert.Equal(offer.Count, offer.Select(card => card.icon).Distinct().Count()));
        Assert.Equal(hasLowStars, offers.Exists(offer => offer.Exists(card => card.addType == (int)LOWSTARCAUSEEXTRADAMAGE)));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void A_star_is_only_offered_when_somebody_lacks_one(int stars, bool isOffered)
    {
        AdventureRun.Start(25, hard: false);
        // Two used cards raise the quality of the draws, as the pick tests show for their counts
        // of 0, 1 and 2. The single hero then decides whether the star appears: at 2 stars it can,
        // at 3 it cannot.
        AdventureRun.Run.usedEquipList = [Whetstone, Gong];
        AdventureRun.Run.teamlist = [new() { id = Warrior, star = stars }];
        var offered = Enumerable.Range(0, Offers).SelectMany(_ => MagicCardDraw.ForAdventure(isBoss: false));
        Assert.Equal(isOffered, offered.Any(card => card.id == ExtraStar));
    }

    [Fact]
    public void A_purse_has_to_bring_more_than_it_costs()
    {
        AdventureRun.Start(65, hard: false);
        var purse = Data.GetMagicCard(LargePurse);
        Assert.True(MagicCardTaker.InAdventure().CanUse(purse, price: 3));
        AdventureRun.Pass(30);
        // Further on in the run the same purse no longer earns its price of 3, though it is still
        // of use when it costs nothing.
        Assert.False(MagicCardTaker.InAdventure().CanUse(purse, price: 3));
        Assert.True(MagicCardTaker.InAdventure().CanUse(purse));
    }
}
