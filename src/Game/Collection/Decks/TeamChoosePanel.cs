namespace Lampshore.Game;

/// <summary>
/// Stands before a battle: the player picks deck, commander and rune page. The choice reaches the battle through the save. The stamina
/// is only shown being spent; the caller takes it.
/// </summary>
public sealed partial class TeamChoosePanel() : ScreenPanel<TeamChoosePanel>("Lib", "TeamChoosePanel")
{
    /// <summary>What is in view: the three entries, or the list behind one of them.</summary>
    enum View { Entries, Commanders, Runes, Decks }

    public UiComponent useDeckBtn, useChessPlayerBtn, useRunePageBtn, confirmBtn;

    bool normal, needeffect;
    int power;
    Action? onComplete, backAction;
    TeamUnlocks unlocked;

    /// <summary>What is marked as in use, each from 1; the commander by its place in the list.</summary>
    int useDeckId, useChessPlayerId, useRunePageId;

    /// <summary>The areas of the entries, the commanders and the pages.</summary>
    ControlUITVG defaultUpControl, loopUpControl, fixedUpControl;

    View State => (View)GetControllerIndex("state");

    bool selectCardGroupFull => Save.CardGroupIsFull(useDeckId);

    /// <summary>A member's deck stays in use after the membership, but can no longer be edited.</summary>
    bool CanEditDeck => TeamPages.IsAvailable(useDeckId);

    /// <summary>The first commander has the id 0 online, and the first place in the list either way.</summary>
    static int GetSaveChessPlayerId() => Math.Max(Save.account.ChessPlayerId, 1);

    /// <summary>While there is nothing to choose, it only completes.</summary>
    /// <param name="normal">Off while a ranked match is being made: no battle follows, and Back confirms.</param>
    /// <param name="needeffect">It fades out on Back, too.</param>
    public void Open(bool normal, Action? onComplete, Action? backAction = null, int chessPlayerId = -1, int runeGroupId = -1,
        bool needeffect = false, int power = 0)
    {
        unlocked = TeamUnlocks.Now;
        if (unlocked.Mask == 0)
        {
            Guard.Run(onComplete);
            return;
        }
        this.normal = normal;
        this.onComplete = onComplete;
        this.backAction = backAction;
        this.needeffect = needeffect;
        this.power = power;
        useDeckId = Save.account.DeckId;
        useChessPlayerId = chessPlayerId >= 1 ? chessPlayerId : GetSaveChessPlayerId();
        useRunePageId = runeGroupId >= 1 && TeamPages.IsAvailable(runeGroupId) ? runeGroupId : Save.account.RuneId;
        Show(true);
        StartLesson();
        if (!normal) NormalCountdownPanel.Current?.ChangeType(NormalCountdownPanel.OverTeam);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        GetController("where").Page = normal ? "normal" : "ranked";
        GetController("cost").IsOn = power != 0;
        SetControllerState("show", unlocked.Mask - 1);
        gcom.Text("needpower").Text = $"x{power}";
        if (normal) Ui.AddAccountBar(gcom.Component("account"));

        confirmBtn = Bind("confirmBtn", ConfirmAction);
        SetFocusRow(confirmBtn).backBtn = Bind("BackBtn", Back);
        control.onPanelBack = Refresh;
        BindEntries();
        BindCommanders();
        BindPages();
        Refresh();
    }

    /// <summary>The battle has to wait. Whoever has asked for the team hears of it as if the player had gone back.</summary>
    public void CallOff()
    {
        CloseAtOnce();
        Guard.Run(backAction);
    }

    protected override void Closed()
    {
        if (!normal) NormalCountdownPanel.Current?.ChangeType(NormalCountdownPanel.OverMatch);
    }

    void StartLesson()
    {
        if (unlocked.Deck && !Lessons.TeamDeck.IsOver) TeamChooseGuide1.Start();
        else if (unlocked.Commander && !Lessons.TeamCommander.IsOver) TeamChooseGuide2.Start();
        else if (unlocked.Runes && !Lessons.TeamRunes.IsOver) TeamChooseGuide3.Start();
    }

    void BindEntries()
    {
        useDeckBtn = Bind("cardSelectBtn", () => ChangeState(View.Decks));
        useChessPlayerBtn = Bind("chessPlayerSelectBtn", () => ChangeState(View.Commanders));
        useRunePageBtn = Bind("runeSelectBtn", () => ChangeState(View.Runes));
        UiObject[] all = [useDeckBtn, useChessPlayerBtn, useRunePageBtn];
        var entries = Array.FindAll(all, entry => entry.Visible);
        defaultUpControl = AddArea("n1", ReturnedTo).Fill(entries.Length, entries, startX: entries.Length == all.Length ? 1 : 0);
        defaultUpControl.downControl = control;
        control.upControl = defaultUpControl;
    }

    void ChangeState(View view)
    {
        SetControllerState("state", (int)view);
        if (view == View.Commanders) selectChessPlayerIndex = useChessPlayerId;
        Refresh();
        if (view == View.Entries) defaultUpControl.Focus();
        else if (view == View.Commanders) EnterCommanders();
        else EnterPages();
    }

    /// <summary>The screens behind a list can change what is in use.</summary>
    void ReturnedTo()
    {
        if (State == View.Decks) useDeckId = Save.account.DeckId;
        else if (State == View.Runes) useRunePageId = Save.account.RuneId;
        else if (State == View.Commanders) useChessPlayerId = GetSaveChessPlayerId();
        Refresh();
    }

    void Refresh()
    {
        if (State == View.Entries) RefreshEntries();
        else if (State == View.Commanders) RefreshCommanders();
        else RefreshPages();
    }

    void RefreshEntries()
    {
        if (unlocked.Deck) RenderDeckBtn(useDeckId - 1, useDeckBtn);
        if (unlocked.Commander) new ChessBtn(useChessPlayerBtn).Refresh(useChessPlayerId - 1);
        if (unlocked.Runes) RenderRunePageBrn(useRunePageId - 1, useRunePageBtn);
    }

    static void RefreshOperationBtnShow(UiComponent button, bool inUse, bool usable)
    {
        button.Controller("c1").Page = inUse || usable ? "usable" : "locked";
        button.Title = inUse ? "确 认" : usable ? "更 换" : "解 锁";
    }

    void ConfirmAction()
    {
        if (!selectCardGroupFull) RefuseGap();
        else if (!normal || MapScenePanel.Current == null) Leave(onComplete);
        else if (power == 0) FadeOut(onComplete);
        else if (StageCosts.CheckPower(power)) ShowCost(); // the deck's screens lead as far as a sweep, which spends it too
    }

    /// <summary>OK then leads on into the deck; who cannot fill the gap is shown the other decks.</summary>
    void RefuseGap()
    {
        Ui.Notice(normal ? "卡组未填满，无法开战" : "卡组未填满，无法返回");
        if (!unlocked.Deck) return;
        if (!CanEditDeck)
        {
            ChangeState(View.Decks);
            return;
        }
        if (State != View.Entries) return;
        defaultUpControl.SetInitChooseBtn(useDeckBtn.Get<TVBtnG>());
        defaultUpControl.Focus();
    }

    void Back()
    {
        if (State == View.Decks && !selectCardGroupFull && CanEditDeck) OfferEditing(useDeckId, declined: () => ChangeState(View.Entries));
        else if (State != View.Entries) ChangeState(View.Entries);
        else if (normal && needeffect) FadeOut(backAction);
        else if (normal) Leave(backAction);
        else if (unlocked.Deck && MainMenu.Entries.Cards.IsUnlocked) ConfirmAction();
        else Leave(onComplete); // a player who cannot mend the deck must not be held here
    }

    void ShowCost()
    {
        Lock(true);
        gcom.Text("account.powertext").Text = $"{Save.account.power - power}/{Data.CurrentMaxPower()}";
        var cost = gcom.Transition("cost");
        cost.OnLabel("effect", () => gcom.Graph("costEffect").Host(UIManager.InitFx("2D_PickItem_01", new(100))));
        cost.Play(() => FadeOut(onComplete));
    }

    void FadeOut(Action? then)
    {
        Lock(true);
        gcom.Transition("t2").Play(() => Leave(then));
    }

    void Leave(Action? then)
    {
        Close();
        Guard.Run(then);
    }
}
