namespace Lampshore.Game;

// Where the arrows lead, and where the focus goes by itself. The cards lie in two rows of four under a row of buttons.
public sealed partial class BattleChooseCardPanel
{
    /// <summary>The states of the first lessons, and the stages, from which the adventure's stall has more buttons.</summary>
    const int StateOfClosing = ChainState.SecondFight, StateOfAutoPlay = ChainState.Ranked;
    const int StageOfRefreshing = 3, StageOfAutoPlay = 6;

    /// <summary>The rows of the board that lie beside the upper cards, the nearest first.</summary>
    static readonly int[] rowsBeside = [4, 3, 5];

    /// <summary>The table of the row of buttons.</summary>
    public ControlUITVG controlcallbtn;

    /// <summary>The pages of "c3": which buttons there are.</summary>
    enum Buttons { WithAutoPlay, None, CloseAfterPurchase, WithRefresh, WithLock, CloseOnly }

    /// <summary>The pages of "LeftArrow", which says that the focus can go to the team.</summary>
    enum Arrow { None, Faint, Lit }

    Buttons Layout
    {
        get => (Buttons)GetControllerIndex("c3");
        set => SetControllerState("c3", (int)value);
    }

    bool HasFocus => control.IsLive || controlcallbtn.IsLive;

    /// <summary>Takes the focus back from bench or board, onto the first card of that row.</summary>
    public void TakeFocus(int row = 0) => TakeFocus(uilist[row * Columns].btng.canchoose ? uilist[row * Columns] : uilist[0]);

    /// <summary>The same, onto the card that had it last.</summary>
    public void TakeFocusBack() => TakeFocus(uilist.Find(card => card.btng == control.nowBtn) ?? uilist[0]);

    void TakeFocus(ChooseCardUI card)
    {
        Panel.controlreadyhero.showChooseBtn(false);
        Focus(card);
        Buyer.OpenOwnHalf();
        AutoBtnState();
        CheckRefreshTipArrow();
    }

    /// <summary>Takes the focus onto a button. The close button stands in for one that is not there.</summary>
    public void Focus(UiObject button)
    {
        if (!button.ActiveInScene) button = closebtn;
        if (button.ActiveInScene && button.Get<TVBtnG>() is { } goal) Focus(controlcallbtn, goal);
    }

    /// <summary>Hands the focus to a slot of the bench, from 1, and stays open.</summary>
    public void LeaveForBench(int slot)
    {
        UIControlG.GetInstance().closeUI(gcom);
        Panel.FocusBenchSlot(slot);
        ShowWayLeft(Arrow.Faint);
    }

    /// <summary>The focus has come onto a card.</summary>
    internal void ChooseListItem(ChooseCardUI card)
    {
        if (!IsOpen) return;
        ShowWayLeft(card.posid % Columns == 1 ? Arrow.Lit : Arrow.Faint);
        RefreshSameHeroMark(card.info?.id ?? 0);
    }

    Buttons ButtonsOfBattle()
    {
        if (!IsAdventure) return Buttons.WithLock;
        int state = Lessons.Chain.Value, stage = Save.levelplayerinfo.BigLevel;
        if (state < StateOfClosing) return IsBinding ? Buttons.None : Buttons.CloseOnly;
        if (state >= StateOfAutoPlay || stage >= StageOfAutoPlay) return Buttons.WithAutoPlay;
        return stage >= StageOfRefreshing ? Buttons.WithRefresh : Buttons.CloseOnly;
    }

    void BuildFocus()
    {
        SetFocusGrid(Columns, uilist.Select(card => card.gcom));
        control.leftAction = FromCards(Left);
        control.rightAction = FromCards(Right);
        control.upAction = FromCards(Up);
        control.downAction = FromCards(Down);

        UiObject[] buttons = [callbtn, lockbtn, autobtn, closebtn];
        controlcallbtn = ControlUITVG.On(gcom.Child("buttons"));
        controlcallbtn.Fill(buttons.Length, buttons.Where(button => button.ActiveInScene || button == closebtn));
        controlcallbtn.fromUI = control;
        controlcallbtn.downControl = control;
        controlcallbtn.leftAction = LeftAmongButtons;
        controlcallbtn.onPanelChange = LeaveCards;
        control.backAction = controlcallbtn.backAction = CloseBtn;
        control.backBtn = controlcallbtn.backBtn = closebtn;
        gcom.Add(new Hover(FollowPointer));
    }

    Action FromCards(Action move) => () =>
    {
        HideBenchFullNotice();
        move();
    };

    /// <summary>Slots 7 and 8 are not open yet, so the open ones form a step.</summary>
    bool EndsAtSlotSix => uilist[5].IsOpen && !uilist[6].IsOpen;

    void Left()
    {
        if (control.nowX > 0) Step(enterKey.Left);
        else if (!Match.IsTeamLocked) LeaveForTeam();
    }

    void Right()
    {
        if (control.nowY == 1 && control.nowX >= 1 && EndsAtSlotSix) control.ChangeChooseBtn(3, 1, enterKey.Right);
        else Step(enterKey.Right);
    }

    void Down()
    {
        if (control.nowY == 0 && control.nowX >= 2 && IsAdventure && EndsAtSlotSix) control.ChangeChooseBtn(2, 2, enterKey.Down);
        else Step(enterKey.Down);
    }

    void Up()
    {
        if (control.nowY > 0 || Layout == Buttons.None)
        {
            Step(enterKey.Up);
            return;
        }
        UiComponent[] above = [callbtn, callbtn, IsAdventure ? autobtn : lockbtn, closebtn];
        Focus(above[control.nowX]);
        ControlUITVG.OnMove();
    }

    void LeftAmongButtons()
    {
        if (controlcallbtn.nowX > 0) controlcallbtn.simulationKey(enterKey.Left);
        else Focus(uilist[0]);
        ControlUITVG.OnMove();
    }

    void Step(enterKey direction)
    {
        if (control.simulationKey(direction)) ControlUITVG.OnMove();
    }

    /// <summary>The upper row leads to the board and the lower to the bench; either leads to the other when nobody is there.</summary>
    void LeaveForTeam()
    {
        bool onBoard = Buyer.myherolist.Count > 0, onBench = Buyer.GetReadyHeroCount() > 0;
        if (onBoard && (control.nowY == 0 || !onBench))
        {
            var beside = Buyer.GetRightGridHasHeroByYOrder(rowsBeside);
            TeamPanel.GetInstance().OpenByTeam(grid: beside.IsEmpty() ? Buyer.ChooseDefaultHasHeroGrid() : beside);
            ShowWayLeft(Arrow.Faint);
        }
        else if (onBench)
        {
            LeaveForBench(Buyer.GetReadyFirstHeroGridIndex());
            Audio.PlaySound("battle/ui_collect_num1");
        }
    }

    void LeaveCards()
    {
        ShowWayLeft(Arrow.None);
        RefreshSameHeroMark(0);
    }

    void ShowWayLeft(Arrow arrow)
    {
        bool thereIsOne = Buyer.HasHeroOnField() && !Match.IsTeamLocked && !Match.AutoHandle && Layout != Buttons.None;
        SetControllerState("LeftArrow", (int)(thereIsOne ? arrow : Arrow.None));
    }

    /// <summary>Pointing at a card shows its copies, as the focus does.</summary>
    void FollowPointer(UiObject under)
    {
        bool listens = control.TakesPointer || controlcallbtn.TakesPointer;
        if (!listens || under.Get<TVBtnG>() is not { canchoose: true } button) return;
        if (uilist.Find(card => card.btng == button) is { } card) Focus(card);
        else if (controlcallbtn.buttons.Contains(button)) Focus(under);
        else return;
        UIControlG.NotePlayersChoice();
    }

    /// <summary>Once it is false, OK had better lead on to the fight.</summary>
    bool CanPayForAnything =>
        callbtn.ActiveInScene && Buyer.coin >= RefreshPrice
        || uilist.Exists(card => card.IsAvailable && card.info.cost <= Buyer.coin);

    /// <summary>Who has drawn anew stays on that button: on a card, the next OK would buy that unseen.</summary>
    void FocusAfterRedraw()
    {
        var first = uilist.Find(card => card.IsAvailable);
        bool hasDrawn = controlcallbtn.IsLive && controlcallbtn.nowBtn?.gobj == callbtn;
        if (first != null) Focus(first);
        if (!CanPayForAnything) Focus(closebtn);
        else if (hasDrawn || first == null) Focus(callbtn);
    }

    /// <summary>A neighbour of the same hero; or else the nearest card, in the same row if there is one.</summary>
    void FocusAfterPurchase(ChooseCardUI bought, HeroInfo hero)
    {
        int slot = bought.posid - 1;
        var before = uilist.Take(slot).Reverse();
        var after = uilist.Skip(slot + 1);
        var twins = after.Take(1).Concat(before.Take(1)).Where(card => card.info == hero);
        var restOfRow = slot < Columns ? after.Take(Columns - 1 - slot) : after;
        var next = twins.Concat(restOfRow).Concat(before).Concat(after).FirstOrDefault(card => card.IsAvailable);

        if (!CanPayForAnything) Focus(closebtn);
        else if (next != null) Focus(next);
        else Focus(Buyer.coin < RefreshPrice ? closebtn : callbtn);
        CheckRefreshTipArrow();
    }

    void Focus(ChooseCardUI card) => Focus(control, card.btng);

    void Focus(ControlUITVG table, TVBtnG button)
    {
        TeamPanel.Current?.Show(false);
        if (!HasFocus) UIControlG.GetInstance().addUI(this);
        table.ChangeChooseBtn(button);
        table.Focus();
        table.showChooseBtn(true);
    }
}
