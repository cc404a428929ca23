namespace Lampshore.Game;

/// <summary>The rolls that all draws of chests and summons are made of.</summary>
static class Luck
{
    public const int Percent = 100, PerMille = 1000;

    /// <summary>The chance per mille that a whole hero out of a great chest is one that the player lacks.</summary>
    public const int NewWholeInChest = 500;

    /// <summary>The first orange heroes cost less than this, so that they can be fielded early in a match.</summary>
    public const int DearCost = 3;

    /// <summary>Those that can be drawn, lowest first.</summary>
    public static readonly Quality[] Qualities = [Quality.Green, Quality.Blue, Quality.Purple, Quality.Orange];

    public static bool Happens(int chance, int outOf) => Rng.Range(0, outOf) < chance;

    public static bool IsOwned(HeroInfo hero) => Save.GetCardSave(hero.id)?.IsHaveHero() == true;

    public static bool IsGrowingOrange(HeroInfo hero) =>
        hero.quality == Quality.Orange && Save.GetCardSave(hero.id) is { } card && card.IsHaveHero() && !card.IsCanFullLv();

    /// <summary>A roll that no band holds has no quality.</summary>
    public static Quality RollQuality(BoxInfo odds)
    {
        int roll = Rng.Range(1, PerMille + 1);
        return odds.Probability.FirstOrDefault(band => band.Value.IsInside(roll)).Key;
    }

    /// <summary>Rolls whether copies go to a hero that the player lacks.</summary>
    public static bool WantsNew(BoxInfo odds, Quality quality) => Happens(odds.NewCardProbability.GetValueOrDefault(quality), PerMille);

    /// <summary>One that the player lacks or one that the player owns, as wanted; the other sort when there is none.</summary>
    public static HeroInfo? PickFrom(List<HeroInfo> heroes, bool wantsNew) =>
        heroes.FindAll(hero => IsOwned(hero) != wantsNew).PickOrNone() ?? heroes.PickOrNone();

    /// <summary>A hero whom none of these rewards names. Only when all of the quality have come, one comes again.</summary>
    public static HeroInfo PickAnother(Quality quality, bool wantsNew, List<Reward> drawn)
    {
        var heroes = Data.GetQuailtyCardDontLimit(quality);
        return PickFrom(heroes.FindAll(hero => !drawn.Exists(reward => reward.id == hero.id)), wantsNew)
            ?? PickFrom(heroes, wantsNew)
            ?? throw new InvalidOperationException($"There is no {quality} hero");
    }

    public static int Between(int least, int most) => Rng.Range(least, most + 1);
}
