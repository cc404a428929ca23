/*
 * Turns each way of strengthening a hero into button presses. Growth picks the first candidate
 * that passes CanGrow, walks from the card menu to his detail and the right page, and presses what
 * OnPage returns. Subclasses supply the test and the button; those whose button leads to a dialog
 * handle that in Next and leave other screens to the base. Decks stands apart and goes through the
 * quick build instead.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>One way in which a hero grows, all of which begin on a page of the hero's detail.</summary>
abstract class Growth(Hands hands, int page, string pageButton) : Errand(hands)
{
    protected override HubEntry Door => Doors.Cards;

    protected override bool IsWanted => Hero != null;

    protected virtual IEnumerable<HeroSave> Candidates => Deck;

    /// <summary>
    /// Looked up again at each use, so as soon as one hero can grow no further the choice falls on
    /// the next, and the errand ends when there is none.
    /// </summary>
    HeroSave? Hero => Candidates.FirstOrDefault(CanGrow);

    protected abstract bool CanGrow(HeroSave card);

    protected abstract UiObject OnPage(CardDetailPanel detail);

    /// <summary>
    /// A detail that shows another hero than the current choice gets no button here and is left to
    /// the habits.
    /// </summary>
    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        CardMenuPanel { PagIndex: not 0 } => screen.gcom.Child("all"),
        CardMenuPanel heroes => heroes.FindCardsItemSameID(Hero!.ID)?.gcom,
        CardDetailPanel detail when detail.cardsave == Hero => detail.Page == page ? OnPage(detail) : detail.gcom.Child(pageButton),
        _ => null,
    };
}

/// <summary>The deck first, its lowest hero first; the others only with coins to spare.</summary>
sealed class Levels(Hands hands) : Growth(hands, CardDetailPanel.AttributePage, "AttributePageBtn")
{
    const int CoinsToSpare = 30_000;

    /// <summary>
    /// At exactly 30,000 coins still only the deck counts. Above that the others are appended, so
    /// they get their turn only when nobody in the deck can grow.
    /// </summary>
    protected override IEnumerable<HeroSave> Candidates =>
        Deck.OrderBy(card => card.Level).Concat(Account.coin > CoinsToSpare ? Save.GetMyHerolist().OrderBy(card => card.Level) : []);

    protected override bool CanGrow(HeroSave card) => card.IsHaveHero() && RedPointState.GetCardState(card.ID);

    protected override UiObject OnPage(CardDetailPanel detail) => detail.levelUpButton;

    // All levels at once, if he can pay for that. Where it stays open after a level, he may have run short.
    protected override UiObject? Next(GPanelBase screen) => screen is CardLevelUpPanel
        ? CanGrow(CardDetailPanel.Existing.cardsave) ? AffordableOffer(screen) : null
        : base.Next(screen);

    /// <summary>
    /// The button for all levels is taken only while it is visible and its cost is not marked as
    /// short; otherwise a single level is bought.
    /// </summary>
    static UiObject AffordableOffer(GPanelBase dialog)
    {
        var all = dialog.gcom.Child("levelUpAuto");
        bool paysForAll = all.ActiveInScene && !dialog.gcom.Component("costCoinAuto").Controller("short").IsOn;
        return paysForAll ? all : dialog.gcom.Child("levelUp1");
    }
}

sealed class Equipment(Hands hands) : Growth(hands, CardDetailPanel.AttributePage, "AttributePageBtn")
{
    protected override bool CanGrow(HeroSave card) => PieceFor(card) != null;

    /// <summary>
    /// Positions count from one and the buttons from zero, so the piece at pos 1 belongs to
    /// UpItem0.
    /// </summary>
    protected override UiObject OnPage(CardDetailPanel detail) => detail.gcom.Child($"UpItem{PieceFor(detail.cardsave)!.pos - 1}");

    /// <summary>
    /// Each piece is tested in a list of its own, so one that can be composed is enough, even if
    /// the materials would not do for all that are missing.
    /// </summary>
    static HeroEquip? PieceFor(HeroSave card) => CardGrowth.MissingPieces(card).Find(piece => CardGrowth.CanCompose([piece]));
}

sealed class Advances(Hands hands) : Growth(hands, CardDetailPanel.AttributePage, "AttributePageBtn")
{
    /// <summary>
    /// No piece may be missing, so Equipment has to finish with a hero first. Without a plan or a
    /// price the pattern fails and he does not count; holding exactly the price is enough.
    /// </summary>
    protected override bool CanGrow(HeroSave card) =>
        CardGrowth.MissingPieces(card).Count == 0 && AdvancePlan.Of(card)?.Price is { } price
        && price.count <= (price.type == MoneyVo.Coin ? Account.coin : Account.diamond);

    protected override UiObject OnPage(CardDetailPanel detail) => detail.gcom.Child("UpBtn");

    protected override UiObject? Next(GPanelBase screen) =>
        screen is CardAdvancedPanel ? screen.gcom.Child("ConfirmBtn") : base.Next(screen);
}

sealed class Awakenings(Hands hands) : Growth(hands, CardDetailPanel.AwakePage, "AwakePageBtn")
{
    protected override bool CanGrow(HeroSave card) => CardGrowth.StateOf(card, card.GetAwakeIndex()) == AwakeState.Ready;

    protected override UiObject OnPage(CardDetailPanel detail) => detail.Awakelist[detail.cardsave.GetAwakeIndex()].gcom;

    /// <summary>
    /// While the button is hidden or grayed, the base has no answer for this dialog either, and the
    /// habits deal with it.
    /// </summary>
    protected override UiObject? Next(GPanelBase screen) =>
        screen is AwakeItemDetailPanel && screen.gcom.Child("lock") is { ActiveInScene: true, Grayed: false } awaken
            ? awaken
            : base.Next(screen);
}

sealed class Treasures(Hands hands) : Growth(hands, CardDetailPanel.TreasurePage, "TreasurePageBtn")
{
    /// <summary>
    /// Only an unlocked treasure at level 0 counts, so a hero drops out once his has gained a
    /// level.
    /// </summary>
    protected override bool CanGrow(HeroSave card) =>
        Lessons.Treasure.IsOver && card.GetInfo().quality >= CardGrowth.TreasureQuality
        && Data.GetPersonalEquipById(card.GetInfo().personal) is { } treasure
        && treasure.GetSave() is { unlockstate: true, level: 0 } && CardGrowth.HoldsMaterials(treasure);

    protected override UiObject OnPage(CardDetailPanel detail) => detail.gcom.Child("ComposeBtn");
}

/// <summary>Lets the quick build put his twelve strongest into the deck.</summary>
sealed class Decks(Hands hands) : Errand(hands)
{
    protected override HubEntry Door => Doors.Cards;

    /// <summary>
    /// Compares members, not order: a build of 1, 2, 3 against a deck of 3, 2, 1 changes nothing,
    /// while a build of 1, 2, 4 brings in 4.
    /// </summary>
    protected override bool IsWanted => DeckRules.Build(DeckRules.ByRating).Except(Deck.Select(card => card.ID)).Any();

    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        CardMenuPanel heroes => heroes.CardGroupBtn1,
        CardGroupPanel => screen.gcom.Child("quickbtn"),
        QuickGroupPanel builds => builds.listQuick[DeckRules.ByRating].gcom,
        NoticePanel when QuickGroupPanel.Current != null => screen.gcom.Child("notice.YesBtn"), // the lessons' deck, or an outgrown one
        _ => null,
    };
}
