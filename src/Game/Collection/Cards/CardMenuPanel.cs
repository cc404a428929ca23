namespace Lampshore.Game;

/// <summary>The collection: the player's decks on the table, and every hero's card by vocation. It only reads the save.</summary>
public sealed partial class CardMenuPanel() : ScreenPanel<CardMenuPanel>("Card", "CardMenuPanel")
{
    const int SummonLessonState = ChainState.ThreeOfAKind, SummonLessonStep = 15;
    const float CommanderZoom = 112;

    static readonly string[] tabNames = ["all", "zhan", "ci", "she", "fa", "zhi"];

    Tabs tabs;

    /// <summary>The show state that the deck editor is opened with.</summary>
    int index;

    /// <summary>The vocation shown; 0 for all.</summary>
    public int PagIndex => tabs.Index;

    public UiObject closeBtn => control.backBtn;

    /// <summary>The collection with that hero's detail over it; 0 is its first card.</summary>
    public static void OpenOnHero(int id, bool awakening = false, bool levelUp = false)
    {
        if (Current is { } open)
        {
            foreach (var above in UIControlG.OpenPanels().TakeWhile(panel => panel != open)) above.CloseAtOnce();
        }
        var collection = GetInstance();
        collection.Open(selectId: id);
        CardDetailPanel.GetInstance().Open(id > 0 ? id : collection.cards[0].id, isAwakeSkip: awakening, isLevelUpSkip: levelUp);
    }

    /// <param name="selectId">The hero whose card gets the focus.</param>
    public void Open(int index = 0, int selectId = 0)
    {
        this.index = index;
        Show(true);
        if (selectId > 0) ChooseCardItem(selectId);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));
        var commander = GameManager.InitChessPlayer(GameManager.GetChessPlayerId(Save.account.ChessPlayerId));
        gcom.Graph("commander").Host(commander.Owner, CommanderZoom);

        tabs = new Tabs([.. tabNames.Select(name => gcom.Button(name))], lit: "c3", SelectPag).Bind(followsFocus: true, again: toListUi);
        SetFocusRow(tabs.Buttons).backBtn = Bind("CloseBtn", Close);
        control.downAction = () =>
        {
            if (listcontrol.ChangeChooseBtn(1, 1, enterKey.Down)) toListUi();
        };
        BindCards();
        BindDecks();
        control.leftControl = listcontrol.leftControl = leftcontrol;
        Tables().ForEach(table => table.onPanelBack = WelcomeBack);
        leftcontrol.onPanelBack = () => RefreshAllItemHasUpState(leftcontrol.nowY + 1);
        tabs.Choose(0);
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (!show) return;
        toListUi();
        if (Lessons.Chain is { Value: SummonLessonState, Step: >= SummonLessonStep }) SummonGuide.Resume();
    }

    public void toListUi() => listcontrol.Focus();

    protected override void Closed()
    {
        cards.ForEach(place => place.PutAway());
        MapScenePanel.Current?.CheckBox(false);
    }

    void SelectPag(int pag)
    {
        listcontrol.nowX = listcontrol.nowY = 0;
        updataList(sort: true);
        area.Scroll.SetY(0);
    }

    /// <summary>An area of the screen from which Back closes it.</summary>
    ControlUITVG AreaOn(string host)
    {
        var table = ControlUITVG.On(gcom.Child(host));
        table.fromUI = control;
        table.backBtn = closeBtn;
        return table;
    }
}
