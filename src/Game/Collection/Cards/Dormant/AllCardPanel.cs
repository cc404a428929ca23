/*
 * Lists the heroes of one vocation at a time as cards in rows. Choosing a tab runs updataList,
 * which rebuilds the cards for PagIndex and hands their rows to listcontrol for focus. Focus
 * passes from the tabs to the list on the right, and returning from the list refreshes the tabs'
 * red points.
 */
namespace Lampshore.Game;

/// <summary>A plain browser of the heroes, a vocation at a time. Nothing opens it.</summary>
public sealed class AllCardPanel() : ScreenPanel<AllCardPanel>("Card", "AllCardPanel")
{
    const int Columns = 4;

    static readonly string[] TabNames = ["zhan", "ci", "she", "fa", "zhi"];

    public readonly List<CardItem> cards = [];

    Tabs tabs;
    UiList list;
    ControlUITVG listcontrol;

    /// <summary>The number of the vocation that is shown.</summary>
    public int PagIndex => tabs.Index + 1;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        App.backtype = BackMainType.Card;
        list = gcom.List("n117.n2");
        // Created before the tabs, since they take its Focus as a callback and updataList fills
        // its rows.
        listcontrol = ControlUITVG.On(list);
        listcontrol.onPanelBack = RefreshRedPoints;
        tabs = new Tabs([.. TabNames.Select(gcom.Button)], lit: "button", _ => updataList()).Bind(followsFocus: true, listcontrol.Focus);
        SetFocusGrid(columns: 1, tabs.Buttons).backBtn = Bind("CloseBtn", Close);
        control.Adjoin(enterKey.Right, listcontrol);
        RefreshRedPoints();
    }

    public void pagonclick(int pag)
    {
        control.Focus();
        control.ChangeChooseBtn(pag);
    }

    void RefreshRedPoints()
    {
        // Tab indexes start at 0 and vocations at 1, so the tab "zhan" at index 0 asks for
        // vocation 1.
        foreach (var (index, tab) in tabs.Buttons.Index())
            tab.Controller("redPoint").IsOn = RedPointState.GetAllCardStateByVocation((VocationType)(index + 1));
    }

    void updataList()
    {
        cards.Clear();
        list.DestroyChildren();
        foreach (var hero in Data.GetCurrentHeroInfoList(hero => (int)hero.vocation == PagIndex))
        {
            var card = CardItem.On(list.AddChild(UiPackages.Create("Lib", "HeroCard")));
            // Taken before the card is added, so it equals the card's position in the list,
            // starting at 0.
            card.Index = cards.Count;
            card.Refush(hero);
            card.onclick = () => OpenDetail(card, hero);
            cards.Add(card);
        }
        list.ScrollTo(0);
        // Focus rows follow the layout of four columns: ten cards give rows of 4, 4 and 2.
        listcontrol.FillRows([.. cards.Select(card => card.gcom).Chunk(Columns)]);
    }

    static void OpenDetail(CardItem card, HeroInfo hero)
    {
        // A click on a card that is not held does nothing, not even the notice that CardPlace
        // would give for a locked hero.
        if (card.havecard) CardPlace.OpenDetail(hero);
    }
}
