namespace Lampshore.Game;

// Which buttons the bottom bar has, for every field, type of battle and phase.
public sealed partial class BattlePanel
{
    /// <summary>Pages of the layout's "c1".</summary>
    const int NoButtons = 10, StoryPage = 15;

    public UiComponent callbtn, teambtn, autoteambtn, readybtn, cardGroupBtn, cardGroupBtn1, ruleBtn, equipbtn, lookbtn, closebtn;

    public TVBtnG callbtng, teambtng, autoteambtng, rulebtng, readybtng, readycanclebtng, recordbtng, lookbtng, leavebtng, equipbtng,
        cardGroupBtnG, cardGroupBtnG1, speedbtnG;

    /// <param name="Page">Of "c1", which shows these buttons.</param>
    /// <param name="Start">Has the focus at first; none for the first.</param>
    /// <param name="Upper">A second row, as long as the main one. A button fills several of its cells to be reached from all below.</param>
    sealed record BarLayout(int Page, TVBtnG[] Main, TVBtnG? Start = null, TVBtnG[]? Upper = null);

    TVBtnG[] PreparingRow => [teambtng, equipbtng, callbtng, autoteambtng, readybtng];

    /// <summary>Before there is anybody to arrange, the formation is greyed.</summary>
    TVBtnG PreparingStart => autoteambtn.Grayed ? callbtng : autoteambtng;

    public void ChangeFieldBtns(BattleField field)
    {
        LookOtherPanel.Current?.CloseAtOnce();
        var layout = LayoutFor(field);
        GetController("isMine").Page = field == Mine ? "own" : "other";
        RefreshCorner();
        SetControllerState("c1", layout.Page);
        speedbtnG.gobj.Visible = IsForDevelopers && layout.Page == NoButtons;

        List<TVBtnG> cells = [.. layout.Upper ?? [], .. layout.Main];
        int columns = Math.Max(layout.Main.Length, 1), start = layout.Start == null ? 0 : cells.IndexOf(layout.Start);
        controlright.refreshButtonsTable(cells, cells.Count, columns, 0, start % columns, start / columns);

        if (field is { progress: RoundProgress.PREPARE, hp: > 0 }) RefreshHeroCount(field);
        else herocountText.Text = "";
        if (!CanArrange)
        {
            HideTipArrow();
            if (!UIControlG.IsPlayersDoing) controlright.Sleep(); // the time may have run out under an OK that was meant for the stall
        }
        OfferFocusToBar();
    }

    /// <summary>The upper and the lower row of buttons.</summary>
    public void ShowBtnsVisible(bool show) => gcom.Child("n235").Visible = gcom.Child("n236").Visible = show;

    /// <summary>While a panel lies beside the bar, the buttons sink so far that their names are gone.</summary>
    public void ChangeUnderBtnsState(bool state, Action? act)
    {
        var hide = gcom.Transition("btnNameHide");
        var show = gcom.Transition("btnNameShow");
        hide.Stop(toEnd: true, complete: true);
        show.Stop(toEnd: true, complete: true);
        controlright.StopReceivingTouch = controlreadyhero.StopReceivingTouch = true;
        gcom.Child("n235").Touchable = gcom.Child("n236").Touchable = false; // as for keys: a lesson goes on only when they are back
        gcom.Child("n236").Roams = true;
        (state ? hide : show).Play(() =>
        {
            controlright.StopReceivingTouch = controlreadyhero.StopReceivingTouch = control.StopReceivingTouch;
            gcom.Child("n235").Touchable = gcom.Child("n236").Touchable = !state;
            gcom.Child("n236").Roams = state;
            if (!state && (Match.IsRanked || Match.IsAdventure)) RefreshTipArrowState();
            act?.Invoke();
            if (state) refreshTipArrowState = false;
        });
    }

    /// <summary>There is a hero to arrange.</summary>
    public void EnableTeamButtons() => teambtn.Grayed = autoteambtn.Grayed = false;

    public void RefreshEquipButtonState(BattleField battleField, bool forceNotGrayed) =>
        equipbtn.Grayed = !forceNotGrayed && battleField.player.equipBagList.Count == 0;

    BarLayout LayoutFor(BattleField field)
    {
        bool isOwn = field == Mine;
        if (isOwn ? field.hp <= 0 : Match.battletype != BattleType.BattleTest)
        {
            var last = Mine.hp > 0 ? leavebtng : recordbtng;
            return new(Mine.hp > 0 ? 3 : 1, [cardGroupBtnG, equipbtng, lookbtng, last], isOwn ? last : equipbtng);
        }
        if (Match.IsSingleFight) return field.progress == RoundProgress.PREPARE ? SingleFightLayout() : SpeedOnly();
        if (Match.battletype == BattleType.GUIDE00) return new(StoryPage, []);

        var away = isOwn ? lookbtng : leavebtng;
        return field.progress switch
        {
            RoundProgress.PREPARE when field.hp > 0 => new(isOwn ? 0 : 4, PreparingRow, isOwn ? PreparingStart : away,
                Upper: [cardGroupBtnG, cardGroupBtnG, cardGroupBtnG, rulebtng, away]),
            RoundProgress.READY when field.hp > 0 => new(isOwn ? 2 : 5, [readycanclebtng, away]),
            _ => new(isOwn ? 6 : 8, [away]),
        };
    }

    BarLayout SpeedOnly() => new(NoButtons, IsForDevelopers ? [speedbtnG] : []);

    /// <summary>The adventure's bar grows with the first lessons.</summary>
    BarLayout SingleFightLayout() => (Match.battletype, Lessons.Chain.Value) switch
    {
        (BattleType.BOSSCHALLENGE, _) => new(14, [teambtng, autoteambtng, readybtng], autoteambtng),
        (BattleType.BattleTeamTrain, _) => new(19, [teambtng, readybtng]),
        (_, <= ChainState.Summoning) => new(11, [callbtng, readybtng]),
        (_, <= ChainState.Rows) => new(16, [cardGroupBtnG1, callbtng, readybtng]),
        (_, <= ChainState.SecondMerge) => new(17, [equipbtng, cardGroupBtnG1, callbtng, readybtng]),
        (_, <= ChainState.Deploying) => new(18, PreparingRow[1..], readybtng, Upper: [cardGroupBtnG, cardGroupBtnG, rulebtng, rulebtng]),
        _ => new(9, PreparingRow, PreparingStart, Upper: [cardGroupBtnG, cardGroupBtnG, cardGroupBtnG, cardGroupBtnG, rulebtng]),
    };

    void InitButtons()
    {
        closebtn = Bind("CloseBtn", Pause);
        callbtng = Focusable(callbtn = Bind("CallBtn", CallBtn));
        teambtng = Focusable(teambtn = Bind("TeamBtn", TeamBtn));
        autoteambtng = Focusable(autoteambtn = Bind("AutoTeamBtn", AutoTeamBtn));
        readybtng = Focusable(readybtn = Bind("ReadyBtn", ReadyBtn));
        rulebtng = Focusable(ruleBtn = Bind("RuleBtn", () => BattleRulePanel.GetInstance().Open(Match.IsAdventure ? 1 : 0)));
        equipbtng = Focusable(equipbtn = Bind("EquipBtn", EquipBtn));
        lookbtng = Focusable(lookbtn = Bind("LookBtn", LookBtn));
        cardGroupBtnG = Focusable(cardGroupBtn = Bind("CardGroupBtn", CardGroupBtn));
        cardGroupBtnG1 = Focusable(cardGroupBtn1 = Bind("CardGroupBtn1", CardGroupBtn));
        readycanclebtng = Focusable(Bind("readycancle", ReadyCancelBtn));
        recordbtng = Focusable(Bind("record", Settle));
        leavebtng = Focusable(Bind("LeaveBtn", LeaveBtn));
        speedbtnG = Focusable(Bind("SpeedBtn", SpeedBtn));
        teambtn.Grayed = autoteambtn.Grayed = true;
        SetControllerState("c1", Match.battletype == BattleType.GUIDE00 ? StoryPage : NoButtons);

        static TVBtnG Focusable(UiObject button) => UIManager.AddTvBtnG(button);
    }
}
