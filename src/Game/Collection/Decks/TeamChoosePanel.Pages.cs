/*
 * Serves the deck list and the rune list with one set of code: the view in State decides which
 * list, which id in use and which action apply. BindPages runs once from Init; ChangeState
 * refreshes first and then calls EnterPages for either list. Taking a page into use writes the
 * save and returns to the entries, while a click on the page itself leads to its editor.
 */
namespace Lampshore.Game;

// The three decks or the three rune pages: a page opens its editor, the button below it takes it into battle.
public sealed partial class TeamChoosePanel
{
    static readonly string[] feltColours = ["#2FA088", "#4A68C8", "#B84868"];

    readonly List<UiComponent> operationBtnList = [];

    UiList PageList => gcom.List(State == View.Decks ? "cardList" : "runeList");
    int PageInUse => State == View.Decks ? useDeckId : useRunePageId;

    void BindPages()
    {
        fixedUpControl = AddArea("n300", ReturnedTo);
        // Pages count from 1 but the buttons are named from 0, so page 1 gets operation0Btn. The
        // loop variable is new in each round, so each handler keeps its own page.
        foreach (int page in Enumerable.Range(1, TeamPages.Count))
            operationBtnList.Add(Bind($"operation{page - 1}Btn", () => OperationBtnListEvent(page)));
        gcom.List("cardList").ItemRenderer = RenderDeckBtn;
        gcom.List("runeList").ItemRenderer = RenderRunePageBrn;
    }

    /// <summary>
    /// Needs RefreshPages to have run, as it does in ChangeState: that sets ItemCount, without
    /// which the three items could not be indexed.
    /// </summary>
    void EnterPages()
    {
        var pages = Enumerable.Range(0, TeamPages.Count).Select(i => PageList[i]).ToList();
        foreach (var (i, page) in pages.Index()) page.SetClick(() => SelectBtnListEvent(i + 1));
        // Pages form the upper row and their buttons the lower. Focus starts on the button of the
        // page in use: page 2 gives column 1, row 1.
        fixedUpControl.Fill(TeamPages.Count, [.. pages, .. operationBtnList], startX: PageInUse - 1, startY: 1);
        fixedUpControl.Focus();
    }

    void RefreshPages()
    {
        PageList.ItemCount = TeamPages.Count;
        foreach (var (i, button) in operationBtnList.Index())
            RefreshOperationBtnShow(button, i + 1 == PageInUse, TeamPages.IsAvailable(i + 1));
    }

    /// <summary>
    /// Takes an index from 0, so RefreshEntries passes useDeckId - 1 to draw the deck in use on its
    /// entry button.
    /// </summary>
    void RenderDeckBtn(int index, UiComponent entry)
    {
        var deck = new CardListButton { cardnum = index };
        deck.Init(entry);
        deck.ShowPage(useDeckId);
        entry.Set("tint", feltColours[index]);
    }

    static void RenderRunePageBrn(int index, UiComponent entry) =>
        new RuneListButton(entry.Component("n0"), index + 1).Refresh(needOther: true);

    void SelectBtnListEvent(int page)
    {
        if (State == View.Decks) DeckShow(page);
        else RunePageShow(page);
    }

    void OperationBtnListEvent(int page)
    {
        if (State == View.Decks) TeamPages.WithDeck(page, () => UseDeck(page));
        else TeamPages.WithRunePage(page, () => UseRunePage(page));
    }

    void UseDeck(int page)
    {
        // An unfinished deck is not taken into use: the previous one stays, and declining the
        // offer changes nothing.
        if (!Save.CardGroupIsFull(page))
        {
            OfferEditing(page, declined: null);
            return;
        }
        useDeckId = Save.account.DeckId = page;
        Save.UpdateDeckId();
        ChangeState(View.Entries);
    }

    void UseRunePage(int page)
    {
        useRunePageId = Save.account.RuneId = page;
        Save.UpdateRuneId();
        ChangeState(View.Entries);
    }

    static void OfferEditing(int page, Action? declined) =>
        Ui.AddNoticePanel("当前卡组未完成，无法直接更换，是否需要立即编辑卡组", showno: true, () => DeckShow(page), noact: declined);

    /// <summary>
    /// The deck list goes by the deck lesson and the editor by the menu entry's own lock, so the
    /// list can be in view while the editor is locked. That lock is told before any membership is
    /// offered.
    /// </summary>
    static void DeckShow(int page)
    {
        if (!MainMenu.Entries.Cards.IsUnlocked) TellLock(MainMenu.Entries.Cards);
        else TeamPages.WithDeck(page, () => CardGroupPanel.GetInstance().Open(isPlayer: true, page, CardGroupPanel.BeforeBattle));
    }

    static void RunePageShow(int page) =>
        TeamPages.WithRunePage(page, () => RuneGroupPanel.GetInstance().Open(page, ismainopen: false));

    static void TellLock(HubEntry entry) =>
        Ui.AddNoticePanel($"通过冒险模式{GameManager.GetChallengTitle(entry.Lock.unlockcondition)}后解锁", showno: false, yesact: null);
}
