using System.Collections;

namespace Lampshore.Game;

// The cards. Every hero has a place in the lists, but only the places in view hold a card.
public sealed partial class CardMenuPanel
{
    const int Columns = 4, MostRowsInView = 4;

    /// <summary>How far a card's crest and shadow reach beyond its place.</summary>
    const float Overhang = 30;

    ControlUITVG listcontrol;
    UiComponent area;
    UiList list, listdonthave;
    int rowsDealt;

    /// <summary>The heroes of the page as they hang, the owned ones first.</summary>
    public List<CardPlace> cards { get; } = [];

    /// <summary>In the deck, of higher quality, ready for a level, not at the top, higher, with more copies: in that order.</summary>
    public static IEnumerable<HeroSave> InOwnedOrder(IEnumerable<HeroSave> owned, int deck)
    {
        var inDeck = Save.GetCardGroupHeroIdList(deck);
        return owned.OrderByDescending(card => inDeck.Contains(card.ID))
            .ThenByDescending(card => card.GetInfo().quality)
            .ThenByDescending(card => card.CopiesNeeded != 0 && card.Count >= card.CopiesNeeded)
            .ThenBy(card => card.IsAtTopLevel)
            .ThenByDescending(card => card.Level)
            .ThenByDescending(card => card.Count)
            .ThenBy(card => card.ID);
    }

    /// <summary>The first hero of the collection whom it suits; 0 when it suits nobody.</summary>
    public static int FirstWho(Func<HeroSave, bool> suits) =>
        InOwnedOrder(Save.cardsaves.Where(card => card.IsHaveHero() && suits(card)), Save.account.DeckId).FirstOrDefault()?.ID ?? 0;

    static IEnumerable<HeroSave> InMissingOrder(IEnumerable<HeroSave> missing) => missing
        .OrderByDescending(card => card.GetInfo().quality)
        .ThenByDescending(card => card.Count)
        .ThenByDescending(card => card.GetInfo().cost)
        .ThenBy(card => card.GetInfo().vocation);

    /// <param name="sort">Off, the same heroes stay where they hang.</param>
    public void updataList(bool sort)
    {
        if (sort) Hang(PagIndex == 0 ? Save.cardsaves : Save.GetCardsByVocationType((VocationType)PagIndex));
        else RefreshShownCards();
    }

    /// <summary>The place of that hero, in whichever form.</summary>
    public CardPlace? FindCardsItemSameID(int id) => cards.Find(place => place.Card == Save.GetCardSave(id));

    public void ChooseCardItem(int id)
    {
        if (FindCardsItemSameID(id) is { } place) listcontrol.SetInitChooseBtn(place.tvbtnG);
    }

    /// <summary>Marks the cards of that deck and hangs them first; without a number, those of the deck in use.</summary>
    public void RefreshAllItemHasUpState(int cardGroupId = -1)
    {
        chooseCardDeckIndex = cardGroupId < 0 ? Save.account.DeckId : cardGroupId;
        updataList(sort: true);
    }

    void BindCards()
    {
        area = gcom.Component("n732");
        list = area.List("n2");
        listdonthave = area.List("n3");
        area.Scroll.Scrolled += FillView;
        listcontrol = AreaOn("n791");
        listcontrol.upControl = control;
        mono.StartSequence(Deal());
    }

    /// <summary>At the opening the cards come a row a frame, so that no frame has to build them all.</summary>
    IEnumerator Deal()
    {
        while (rowsDealt < MostRowsInView)
        {
            yield return Wait.NextFrame;
            rowsDealt++;
            FillView();
        }
    }

    void Hang(List<HeroSave> heroes)
    {
        List<HeroSave> owned = [.. InOwnedOrder(heroes.Where(card => card.IsHaveHero()), chooseCardDeckIndex)];
        List<HeroSave> missing = [.. InMissingOrder(heroes.Except(owned))];
        gcom.Text("countText").Text = $"{owned.Count}/{heroes.Count}";
        area.Child("missing").Visible = missing.Count > 0;

        cards.ForEach(place => place.PutAway());
        cards.Clear();
        listcontrol.FillRows([.. Rows(list, owned), .. Rows(listdonthave, missing)], listcontrol.nowX, listcontrol.nowY);
        FillView();
    }

    /// <summary>Gives each hero a place in the list, and answers those row by row.</summary>
    List<UiObject[]> Rows(UiList shelf, List<HeroSave> heroes)
    {
        shelf.ItemCount = heroes.Count;
        List<CardPlace> places = [.. heroes.Select((card, i) => new CardPlace(shelf[i], card))];
        places.ForEach(place => place.tvbtnG.RevealBy(() => ScrollTo(place)));
        cards.AddRange(places);
        return [.. places.Select(UiObject (place) => place.gcom).Chunk(Columns)];
    }

    /// <summary>The focused row stands clear of both edges, so that the next one peeps in.</summary>
    void ScrollTo(CardPlace place)
    {
        const float Above = 50, Below = 110;
        float top = area.FromRoot(place.gcom.ToRoot(default)).Y - area.FromRoot(area.Child("top").ToRoot(default)).Y;
        float lowest = top + place.gcom.Height + Below - area.Height;
        area.Scroll.SetY(Math.Clamp(area.Scroll.Y, lowest, top - Above), animated: true);
    }

    void FillView()
    {
        var view = area.RootBounds;
        var inView = cards.ToLookup(place =>
            place.gcom.RootBounds is var bounds && bounds.Bottom + Overhang > view.Top && bounds.Top - Overhang < view.Bottom);
        foreach (var place in inView[false]) place.PutAway();
        foreach (var place in inView[true].Take(rowsDealt * Columns)) place.Fill(chooseCardDeckIndex);
        gcom.Child("n125").Title = inView[true].Any(place => place.Card.IsHaveHero()) || list.ItemCount == 0 ? "已拥有" : "未拥有";
    }

    /// <summary>Who has joined meanwhile hangs among the owned heroes, and the focus stays on the hero that had it.</summary>
    void WelcomeBack()
    {
        bool hasGrown = cards.Count(place => place.Card.IsHaveHero()) != list.ItemCount;
        int focused = cards.Find(place => place.tvbtnG == listcontrol.nowBtn)?.id ?? 0;
        updataList(sort: hasGrown);
        if (hasGrown && listcontrol.IsLive) ChooseCardItem(focused);
    }

    void RefreshShownCards() => cards.ForEach(place => place.Refresh(chooseCardDeckIndex));
}
