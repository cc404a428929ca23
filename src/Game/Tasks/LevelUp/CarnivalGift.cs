using static Lampshore.Game.Quality;

namespace Lampshore.Game;

/// <summary>
/// Chooses the four heroes of a carnival gift: rather good ones that lag behind. The count of a card is the hero's level at this
/// moment, which the carnival's page turns into copies.
/// </summary>
public sealed class CarnivalGift
{
    public const int Size = 4;

    const int FullDeck = 12, LevelOfMainPicks = 50, LevelOfLastPick = 60;

    readonly List<Reward> picks = [];

    /// <summary>Some hero above the blue quality can still grow.</summary>
    public static bool IsOfUse => Save.cardsaves.Exists(hero => Grows(hero, LevelOfLastPick) && QualityOf(hero) > Blue);

    IEnumerable<HeroSave> Unchosen => Save.cardsaves.Where(hero => !picks.Exists(pick => pick.id == hero.ID));

    IEnumerable<HeroSave> Owned => Unchosen.Where(hero => hero.IsHaveHero());

    IEnumerable<HeroSave> NeverHad => Unchosen.Where(hero => !hero.IsHavePiece());

    /// <summary>Fewer than <see cref="Size"/> when the collection has not enough to choose from.</summary>
    public static List<Reward> GetCarnivalActivityRewardList() => new CarnivalGift().Choose();

    static Quality QualityOf(HeroSave hero) => hero.GetInfo().GetBaseQuality();

    /// <summary>Copies would be of no use to a hero at the top level.</summary>
    static bool Grows(HeroSave hero, int belowLevel) => hero.Level < belowLevel && !hero.IsAtTopLevel;

    static List<HeroSave> CurrentPage() =>
        [.. Save.CardPageIndex(Save.account.DeckId).Select(slot => Save.GetCardSave(slot.ID)).OfType<HeroSave>()];

    /// <summary>The hero of the lowest level, of the first of the qualities that has one.</summary>
    static Reward? Lagging(IEnumerable<HeroSave> heroes, int belowLevel, params Quality[] qualities) => Copies(qualities
        .SelectMany(quality => heroes.Where(hero => QualityOf(hero) == quality && Grows(hero, belowLevel)).OrderBy(hero => hero.Level))
        .FirstOrDefault());

    static Reward? Copies(HeroSave? hero) => hero == null ? null : new(RewardType.Card, hero.ID, hero.Level);

    static Reward? AnyWhole(IEnumerable<HeroSave> heroes, int count) =>
        heroes.ToList().PickOrNone() is { } hero ? new(RewardType.Hero, hero.ID, count) : null;

    List<Reward> Choose()
    {
        var deck = CurrentPage();
        Add(GetHaveCardReward(deck.Count >= FullDeck ? deck : []));
        var second = Add(GetHaveCardReward([]));
        var third = Add(GetHaveCardReward([]));
        Add(IsModest(second) || IsModest(third) ? NewHero() : ModestHero());
        return picks;

        static bool IsModest(Reward? pick) => pick != null && QualityOf(Save.KnownCard(pick.id)) < Purple;
    }

    Reward? Add(Reward? pick)
    {
        if (pick != null) picks.Add(pick);
        return pick;
    }

    Reward? GetHaveCardReward(List<HeroSave> preferred) => Lagging(preferred, LevelOfMainPicks, Orange, Purple, Blue)
        ?? Lagging(Owned, LevelOfMainPicks, Orange, Purple, Blue, Green) ?? ChooseDontHaveCard();

    Reward? NewHero() => NewHero(Purple) ?? NewHero(Orange) ?? NewHero(Blue) ?? ChooseDontLvCard();

    Reward? NewHero(Quality quality) => AnyWhole(NeverHad.Where(hero => QualityOf(hero) == quality), count: 1);

    Reward? ModestHero() => Lagging(Owned, LevelOfLastPick, Blue, Green) ?? ChooseDontHaveCard() ?? ChooseDontLvCard();

    Reward? ChooseDontHaveCard() => AnyWhole(NeverHad, count: 0);

    Reward? ChooseDontLvCard() => Copies(Unchosen.Where(hero => Grows(hero, LevelOfMainPicks)).ToList().PickOrNone());
}
