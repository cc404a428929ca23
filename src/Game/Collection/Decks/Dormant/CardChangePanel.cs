namespace Lampshore.Game;

/// <summary>The three decks side by side, each leading to its editor. Nothing opens it at present.</summary>
public sealed class CardChangePanel() : ScreenPanel<CardChangePanel>("Card", "CardChangePanel")
{
    readonly List<CardListButton> CardBtnList = [];

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));
        foreach (int page in Enumerable.Range(1, TeamPages.Count))
        {
            var deck = new CardListButton { cardnum = page - 1 };
            deck.Init(Bind($"group{page}", () => TeamPages.WithDeck(page, () => Edit(page))));
            CardBtnList.Add(deck);
        }
        SetFocusRow(CardBtnList.Select(deck => deck.gcom)).backBtn = Bind("CloseBtn", Close);
        control.onPanelBack = Refresh; // the player may have become a member
        Refresh();
    }

    public void Refresh() => CardBtnList.ForEach(deck => deck.ShowPage(Save.account.DeckId));

    static void Edit(int page) => CardGroupPanel.GetInstance().Open(isPlayer: true, page, CardGroupPanel.BeforeBattle);
}
