namespace Lampshore.Game;

/// <summary>Where a hero hangs in the collection. It takes the focus and the clicks, and borrows a card while it is in view.</summary>
public sealed class CardPlace
{
    public CardPlace(UiComponent component, HeroSave card)
    {
        gcom = component;
        Card = card;
        tvbtnG = UIManager.AddTvBtnG(gcom);
        gcom.SetClick(onClick);
    }

    public UiComponent gcom { get; }
    public TVBtnG tvbtnG { get; }
    public HeroSave Card { get; }
    public int id => Card.ID;

    /// <summary>None while it is out of view.</summary>
    public CardItem? Item { get; private set; }

    public void onClick() => OpenDetail(Card.GetInfo());

    public static void OpenDetail(HeroInfo hero)
    {
        if (CardItem.IsLocked(hero)) Ui.AddNoticePanel("未解锁快去通关挑战解锁卡牌吧", showno: false, yesact: null);
        else CardDetailPanel.GetInstance().Open(hero.id);
    }

    internal void Fill(int deck)
    {
        if (Item != null) return;
        Item = CardItem.On(gcom.AddChild(UiPool.Shared.Take("ui://Card/HungCard")).Component("card"));
        Item.gcom.Touchable = false;
        Refresh(deck);
    }

    internal void Refresh(int deck)
    {
        if (Item == null) return;
        Item.GetController("c1").IsOn = false;
        Item.Refush(Card.GetInfo());
        Item.GetController("canUp").IsOn = Card.CanUp();
        Item.RefreshHasUpState(deck);
    }

    internal void PutAway()
    {
        if (Item != null) UiPool.Shared.Return(gcom.ChildAt(0));
        Item = null;
    }
}
