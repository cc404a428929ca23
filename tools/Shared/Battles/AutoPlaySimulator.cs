/*
 * Answers the card offer in place of a screen. OpenCardOffer stores the offered ids and Shop hands
 * them as Slots to the field's automatic play, whose purchases, refreshes and sales the Auto
 * methods carry out. AutoFinish closes the offer, places the team and only then declares the field
 * ready. The game can read the current state back through OfferedCards and IsOfferOpen.
 */
using Lampshore.Game;

namespace Lampshore.Tools;

/// <summary>
/// Plays adventure rounds like a player who leaves it all to the game: automatic play buys, and the first formation takes the best
/// heroes. It stands in for the card offer's screen.
/// </summary>
public class AutoPlaySimulator(HeadlessHost host) : MatchSimulator(host)
{
    List<int> offer = [];
    bool isOpen;

    public override bool IsOfferOpen => isOpen;

    public override IReadOnlyList<int> OfferedCards => offer;

    /// <summary>The one in which the team stands.</summary>
    public int FormationId { get; init; } = 1;

    static BattleField Mine => BattleManager.Mine;

    static CurrentLevelPlayerInfo Run => GameManager.savedata.levelplayerinfo;

    /// <summary>
    /// Taken from the offer held at the time of reading, so a new offer has to be stored before
    /// Slots is passed on.
    /// </summary>
    protected IEnumerable<OfferSlot> Slots => offer.Select((id, slot) => new OfferSlot(
        GameManager.localdata.GetHeroInfo(id), GameManager.localdata.ThisCardRoundIsCanUse(slot + 1, Run.BigLevel, Run.IsHard)));

    public override void OpenCardOffer(List<int> heroIds, bool? locked)
    {
        var kept = Run.cardlist;
        // KeptCard stands for the card saved at the same slot of the run: at slot 2 it becomes
        // kept[2].
        offer = [.. heroIds.Select((id, slot) => id == CardOffers.KeptCard ? kept[slot] : id)];
        isOpen = true;
        Shop();
    }

    public override void OpenScriptedOffer(int index, bool? locked) => OpenCardOffer(NewOffer(), locked);

    public override bool AutoBuy(HeroInfo hero)
    {
        // The slot is set to 0, not removed, so that the others keep their places. The hero must
        // be on offer, or IndexOf gives -1 and this throws.
        offer[offer.IndexOf(hero.id)] = 0;
        Mine.UseCoin(hero.cost, true);
        Mine.AddCard(new(Mine.player.GetCardByID(hero.id)!), checkupstar: true);
        return BattleManager.GetInstance().cannext = true;
    }

    public override void AutoRefresh()
    {
        Mine.UseCoin(BattleField.RefreshCost, true);
        offer = NewOffer();
        Mine.AutoRefreshLList(Slots);
        base.AutoRefresh();
    }

    public override void AutoSell(Hero hero)
    {
        Mine.SellCard(hero);
        base.AutoSell(hero);
    }

    public override void AutoFinish()
    {
        base.AutoFinish();
        isOpen = false;
        Mine.EndAllEnergy();
        Mine.AutoSetOnSelf(FormationId, Formation.ByRating, inside: false);
        Mine.Ready();
    }

    protected virtual void Shop() => Mine.MineAutoHandle(Slots);

    static List<int> NewOffer() => Mine.ChallengeRandomChooseCardList([], rookie: false);
}
