namespace Lampshore.Game;

/// <summary>Sums a deck up on a "Card/Deck" or "Lib/TeamDeck": heads, vocations, rating, name and whether it is in use.</summary>
public sealed class CardListButton : GPanelBase
{
    /// <summary>Which of the player's decks, from 0.</summary>
    public int cardnum;

    int Page => cardnum + 1;
    UiComponent Summary => gcom.Component("n865");

    /// <param name="CardList">Hero ids in the order of the slots, 0 for an empty one. None shows the saved deck.</param>
    /// <param name="isbc">The heads show what is left of the heroes in the tower.</param>
    public void Refresh(List<int>? CardList = null, bool isbc = false)
    {
        var cards = (CardList ?? Save.CardPageIndex(Page).ConvertAll(slot => slot.ID)).ConvertAll(id => CardInfoVo.Own(id));
        var heads = Summary.List("n901");
        heads.ItemCount = DeckRules.Slots;
        for (int i = 0; i < DeckRules.Slots; i++) RenderHeroHeadLabel(heads[i], cards.ElementAtOrDefault(i) ?? new(), isbc);
        foreach (var vocation in DeckRules.Vocations)
            Summary.Component($"text{(int)vocation}").Title = $"x{CardInfoVo.CountOf(vocation, cards)}";
        Summary.Text("n887").SetVar("rating", cards.Sum(card => card.Rating));
    }

    /// <summary>All of the saved deck, or nothing of one that is for members.</summary>
    public void ShowPage(int pageInUse)
    {
        Refresh(TeamPages.IsAvailable(Page) ? null : []);
        RefreshName();
        RefreshUsing(pageInUse);
    }

    public void RefreshName() => gcom.Title = TeamPages.DeckTitle(Page);

    public void RefreshUsing() => RefreshUsing(Save.account.DeckId);

    void RefreshUsing(int pageInUse)
    {
        bool available = TeamPages.IsAvailable(Page);
        Summary.Controller("c1").IsOn = !available;
        GetController("c1").Page = available && Page == pageInUse ? "used" : "spare";
    }

    static void RenderHeroHeadLabel(UiComponent head, CardInfoVo card, bool isbc)
    {
        var hero = card.heroInfo;
        HeroIcon.ShowHead(head, hero);
        head.Text("lv").Text = $"Lv{card.level}";
        head.Controller("c5").IsOn = hero != null && !isbc;
        head.Controller("c1").IsOn = false;
        head.Controller("star").Index = 0;
        head.Loader("icon").Grayed = false;
        if (hero != null && isbc) HeroIcon.ShowInTower(head, hero, Save.bosschallengeJson.HealthOf(hero.id, isHero: true));
    }
}
