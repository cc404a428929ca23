namespace Lampshore.Game;

// The remote between the bar, the bench and the board; and the finger that points at what to do next.
public sealed partial class BattlePanel
{
    /// <summary>Up to this state of the first lessons, bench and board are closed to the remote.</summary>
    const int LastStateWithoutTeam = ChainState.Deploying;

    const float RoomBelowUpperRow = 76;

    /// <summary>The two areas: the bar and the bench. The screen's own table has no buttons.</summary>
    public ControlUITVG controlright, controlreadyhero;

    /// <summary>The focus has been back on the bar since a panel lay beside it, so the next return may bring the finger.</summary>
    public bool refreshTipArrowState;

    public bool IsOnBench => UIControlG.NowShowControlUITV == controlreadyhero;

    bool IsTeamUnlocked => teambtn.Visible && (Lessons.Chain.Value > LastStateWithoutTeam || Match.HasFixedTeam);

    /// <summary>Takes the focus to the bar, from the bench or from a panel beside it.</summary>
    /// <param name="button">None for the one that had it last.</param>
    public void FocusBar(TVBtnG? button = null)
    {
        controlright.ChangeChooseBtn(button);
        Enter(controlright);
    }

    public void ChooseReadyBtn() => FocusBar(readybtng);

    /// <param name="slot">From 1.</param>
    public void FocusBenchSlot(int slot)
    {
        controlreadyhero.nowX = Math.Clamp(slot, 1, readyherolist.Count) - 1;
        if (IsOnBench) controlreadyhero.refresh(ani: true);
        else Enter(controlreadyhero);
    }

    public void UpTeamBtn()
    {
        if (!CanArrange) return;
        if (controlright.nowY > 0) controlright.ChangeChooseBtn(controlright.nowX + 1, 1, enterKey.Up);
        else if (Viewed.myherolist.Count > 0 && IsTeamUnlocked) OpenTeam();
        else if (!Preparation.RefusesToMove()) Ui.mainchoose.CantMoveUp();
    }

    public void DownTeamBtn()
    {
        int column = controlright.nowX + 1;
        if (controlright.nowY == 0 && controlright.GetBtnBayXY(column, 2) != null) controlright.ChangeChooseBtn(column, 2, enterKey.Down);
    }

    /// <summary>From the bar's left end the focus goes on to the bench, or to the board when nobody sits there.</summary>
    public void LeftTeamBtn()
    {
        bool isAtEnd = controlright.nowX == 0 && controlright.nowY == controlright.YCount - 1;
        if (!isAtEnd || !CanArrange)
        {
            if (controlright.simulationKey(enterKey.Left)) ControlUITVG.OnMove();
            return;
        }
        if (!IsTeamUnlocked || !Viewed.HasHeroOnField())
        {
            if (!Preparation.RefusesToMove()) Ui.mainchoose.CantMoveLeft();
            return;
        }
        ControlUITVG.OnMove();
        if (Viewed.GetReadyHeroCount() > 0) StepTo(readyherolist[Viewed.GetReadyFirstHeroGridIndex() - 1]);
        else OpenTeam();
    }

    public void LeftHeroBtn()
    {
        var cells = readyherolist[..controlreadyhero.nowX];
        if ((cells.FindLast(cell => cell.hero != null) ?? cells.LastOrDefault()) is { } next) StepTo(next);
    }

    public void RightHeroBtn()
    {
        var cells = readyherolist[(controlreadyhero.nowX + 1)..];
        if (cells.Find(cell => cell.hero != null) is { } taken) StepTo(taken);
        else if (IsOfferOpen) BattleChooseCardPanel.Existing.TakeFocus(row: 1);
        else if (cells.Count > 0) StepTo(cells[0]);
        else FocusBar(controlright.buttons.ElementAtOrDefault(controlright.XCount * (controlright.YCount - 1)));
    }

    public void UpHeroBtn()
    {
        if (!CanArrange) return;
        FocusBar();
        TeamPanel.GetInstance().OpenByTeam(up: true, controlreadyhero.nowX);
    }

    public void RefreshTipArrowState()
    {
        bool isTaught = !Guide01.IsRunning && !Guide02Extra.IsRunning;
        bool hasFinger = !Match.HasFixedTeam && Match.battletype != BattleType.BattleTest;
        if (isTaught && hasFinger && CanArrange && !Match.AutoHandle && !IsOfferOpen && HasTheFocus) ShowTipArrow(NextUsefulButton());
    }

    /// <summary>The upper row leaves less room over the last two buttons of the lower one.</summary>
    public void ShowTipArrow(UiObject component)
    {
        if (component == readybtn || component == autoteambtn) Ui.fingerChoose.Show(component, RoomBelowUpperRow);
        else Ui.fingerChoose.Show(component);
    }

    /// <summary>A finger that another screen has put up stays.</summary>
    public void HideTipArrow()
    {
        var target = Ui.fingerChoose.previousCom;
        if (!target.Exists() || target.IsWithin(gcom)) Ui.fingerChoose.Hide();
    }

    bool HasTheFocus => UIControlG.NowShowControlUITV is not { } table || table == control || table == controlright || IsOnBench;

    UiObject NextUsefulButton()
    {
        if (Mine.NeedCallHero(1)) return callbtn;
        if (Mine.NeedTeamHero() && autoteambtn.Visible) return autoteambtn;
        if (Mine.NeedStartFight(1) || Mine.NeedStartFight(2)) return readybtn;
        if (Mine.NeedCallHero(2) || TipBeforeFight() == BattleTip.RoomOnBoard) return callbtn;
        return Mine.teamHasChanged && autoteambtn.Visible ? autoteambtn : readybtn;
    }

    /// <summary>The rules rebuild the bar at any moment. A dialog that is open then keeps the keys until it closes.</summary>
    void OfferFocusToBar()
    {
        if (HasTheFocus) FocusBar();
        else control.LastSelcetUITV = controlright;
    }

    /// <summary>An area that is entered from a panel above goes onto the stack, where only one of the two may ever lie.</summary>
    void Enter(ControlUITVG area)
    {
        if (UIControlG.NowShowControlUITV == area) return;
        UIControlG.controlList.RemoveAll(table => table == controlright || table == controlreadyhero);
        area.Focus();
    }

    void StepTo(ReadyHeroGrid cell)
    {
        FocusBenchSlot(cell.id);
        if (cell.hero != null) Audio.PlaySound("battle/ui_collect_num1");
    }

    /// <summary>While a hero of the bench has the focus, all others are grey and the cells are open.</summary>
    static void ShowTeamAsUsual() => Viewed.CloseOwnHalf();

    void InitTables()
    {
        SetFocusRow();
        controlright = ControlUITVG.On(self).Fill(1, []);
        controlreadyhero = ControlUITVG.On(gcom.List("readyhero"));
        control.backBtn = controlright.backBtn = controlreadyhero.backBtn = closebtn;
        controlright.fromUI = controlreadyhero.fromUI = control;
        control.rightControl = controlright;
        controlright.CostsNothing = true;

        controlright.leftAction = LeftTeamBtn;
        controlright.upAction = UpTeamBtn;
        controlright.downAction = DownTeamBtn;
        controlright.onPanelChange = EnterBar;
        controlright.onPanelBack = ReturnToBar;
        controlright.onAddOtherUI = CoverBar;

        controlreadyhero.leftAction = LeftHeroBtn;
        controlreadyhero.rightAction = RightHeroBtn;
        controlreadyhero.upAction = UpHeroBtn;
        controlreadyhero.onPanelChange = EnterBench;
    }

    /// <summary>By a key, or by a click on one of its buttons.</summary>
    void EnterBar()
    {
        if (IsOnBench) ShowTeamAsUsual();
        if (IsHeroDetialShown) ShowHeroDetial(null, needHide: false);
    }

    static void EnterBench()
    {
        if (IsOfferOpen) BattleChooseCardPanel.GetInstance().RefreshSameHeroMark(0);
    }

    void ReturnToBar()
    {
        if (UIControlG.IsOnGuideControl) return;
        if (refreshTipArrowState) RefreshTipArrowState();
        refreshTipArrowState = true;
    }

    /// <summary>In the last round of the first stage a lesson leaves the finger over the offer.</summary>
    void CoverBar()
    {
        bool isBeginner = Match.IsAdventure && Lessons.Chain.Value <= ChainState.MasterTasks;
        bool isLessonMoment = isBeginner && Save.levelplayerinfo.BigLevel == 1 && Match.round == 4;
        if (!isLessonMoment || !IsOfferOpen) HideTipArrow();
    }
}
