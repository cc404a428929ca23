namespace Lampshore.Game;

/// <summary>An offer of fixed heroes, so that a new player meets those of whom a lesson talks.</summary>
/// <param name="ReplacesLock">Otherwise it only fills the slots that the last round has emptied.</param>
/// <param name="Binds">The stall does not close before a card has been bought.</param>
public sealed record ScriptedOffer(List<int> Heroes, bool ReplacesLock = true, bool Binds = false)
{
    /// <summary>The hero of the summoning lesson.</summary>
    public const int SummonedHero = 501;

    /// <summary>They stand in for a vocation that the deck has no cheap hero of.</summary>
    const int AnyShooter = 101, AnyWarrior = 102, AnyAssassin = 301;

    const int Vocations = 5;

    /// <summary>None for a number that has no script.</summary>
    public static ScriptedOffer? Of(int index, Player player)
    {
        var deck = player.cardlist.ConvertAll(card => card.heroinfo);
        return index switch
        {
            0 => new([302, 302, 302, 502, 701, 202, 221, 221], Binds: true),
            2 => new(ThreeOf(301, fourth: 502)),
            3 or 4 or 7 => new(ThreeOf(SummonedHero, fourth: 502)),
            5 => new(ThreeOf(BestCheapHero(player), fourth: 211), ReplacesLock: false),
            8 => new([312, 301, 301, 312, 502, 202, 221, 622], ReplacesLock: false),
            9 => new(ThreeOf(302), Binds: true),
            10 => new([302, 102, 312, 312, 502, 202, 221, 622], ReplacesLock: false),
            11 when deck.Exists(hero => hero.id == SummonedHero) => new(ThreeOf(SummonedHero)),
            11 => new(ThreeOf(GetRefreshCard(deck, VocationType.SHOOTER) ?? AnyShooter)),
            12 => new(ThreeOf(Cheap(deck, VocationType.WARRIOR) ?? AnyWarrior)),
            13 => new(ThreeOf(Cheap(deck, VocationType.ASSASSIN) ?? AnyAssassin)),
            14 or 15 => new(ThreeOf(GetRefreshCard(deck, VocationType.WARRIOR) ?? AnyWarrior), Binds: index == 14),
            16 => new([.. Weakest(deck), AnyWarrior, AnyWarrior, 202, 221, 622], ReplacesLock: false),
            _ => null,
        };
    }

    static List<int> ThreeOf(int hero, int fourth = 312) => [hero, hero, hero, fourth, 502, 202, 221, 622];

    /// <summary>For a lesson that names the vocation.</summary>
    static int? Cheap(List<HeroInfo> deck, VocationType type) => deck.Find(hero => hero.cost == 1 && hero.vocation == type)?.id;

    /// <summary>The deck's first cheap hero of that vocation, or else of the next vocation that has one.</summary>
    static int? GetRefreshCard(List<HeroInfo> deck, VocationType type) =>
        deck.Where(hero => hero.cost == 1).MinBy(hero => (hero.vocation - type + Vocations) % Vocations)?.id;

    static int BestCheapHero(Player player) => player.cardlist.Where(card => card.heroinfo.cost == 1)
        .MaxBy(CardAdvice.RatingOf)?.heroinfo.id ?? ChooseCardUI.Bought;

    /// <summary>Three cards that are worth refreshing away: no three of the offer may be the same hero.</summary>
    static int[] Weakest(List<HeroInfo> deck) =>
        deck.Where(hero => hero.id != AnyWarrior).OrderBy(hero => (hero.cost, hero.quality)).ToList() is [var first, var second, ..]
            ? [first.id, second.id, first.id]
            : [312, 302, 101];
}
