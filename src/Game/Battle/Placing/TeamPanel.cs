using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// The cursor on the own half of the board. The player either browses among the heroes, or carries one: from the bench, or from
/// another cell. It opens alone, or beside the card offer, which has then brought the camera close already.
/// </summary>
public sealed partial class TeamPanel() : ScreenPanel<TeamPanel>("battle", "TeamPanel")
{
    const int Columns = BoardLayout.FirstRivalColumn;

    /// <summary>Row by row, the hidden cells too.</summary>
    public readonly List<TeamBtn> teambtnlist = [];

    /// <summary>Under the cursor.</summary>
    public TeamBtn currentbtn;

    BattleField field;

    static BattlePanel Panel => BattlePanel.Existing;
    static BattleChooseCardPanel? Offer => BattleChooseCardPanel.IsOpen ? BattleChooseCardPanel.Current : null;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        field = BattleManager.Viewed;
        foreach (var cell in field.UpHeroGrids.Where(cell => cell.xindex < Columns))
            teambtnlist.Add(new(gcom.Component("cells").AddChild(UiPackages.Create("battle", "teambtn")), cell, this));
        currentbtn = teambtnlist[0];
        graph = gcom.Graph("graph");
        SetFocusGrid(Columns, teambtnlist.Select(button => button.gcom));
        control.backBtn = Bind("CloseBtn", Close);
        control.upAction = ControlUp;
        control.downAction = ControlDown;
        control.leftAction = ControlLeft;
        control.rightAction = ControlRight;
        mono.OnLateUpdate = UpdatePos;

        Panel.controlreadyhero.showChooseBtn(false);
        Ui.fingerChoose.Hide();
        field.RefreshArea(GridType.CANTUSE, Enemy: true);
        Offer?.RefreshSameHeroMark(0);
        if (Offer == null && !isOnlyForDrag)
        {
            field.EnterChooseCard(refreshgrid: true);
            Panel.MakeRoom(true);
        }
        UpdatePos();
    }

    /// <summary>Opens it for browsing: on that cell, or above a slot of the bench, or on the foremost hero.</summary>
    /// <param name="index">The slot from which the focus comes <paramref name="up"/>.</param>
    public void OpenByTeam(bool up = false, int index = -1, Grid? grid = null)
    {
        if (!BattlePanel.CanArrange) return;
        Show(true);
        ClearGraph();
        MoveTo(grid ?? (up ? field.GetReadyUpToTeamDefaultGrid(index) : field.ChooseDefaultHasHeroGrid()));
    }

    /// <summary>Opens it on the front cell of the last row. Nothing uses this way in at present.</summary>
    public void OpenByHandCardUp() => OpenByTeam(grid: BattleManager.Viewed.grids[BoardLayout.Rows - 1, Columns - 1]);

    public void Focus(Grid cell) => control.ChangeChooseBtn(ButtonOf(cell).btng);

    /// <summary>Back: puts down a carried hero, or else leaves the board.</summary>
    public override void Close()
    {
        if (BattleChooseCardPanel.StopAutoPlay()) return;
        if (current != null) PutBack();
        else if (Offer is { IsBinding: true })
            Ui.AddNoticePanel(BattleChooseCardPanel.BuyFirst, showno: false, LeaveToTheRight, noact: LeaveToTheRight);
        else if (Offer is { } offer) offer.Show(false);
        else LeaveForBar();
    }

    /// <summary>The mouse has gone on to something else, which gets the click.</summary>
    internal void ClickBeside(Vector2 point)
    {
        if (current != null)
        {
            PutBack();
            return;
        }
        LeaveToTheRight();
        UIControlG.NotePlayersChoice(); // the click is meant for what lies there
        UiRoot.Instance.Pointer.TargetAt(point)?.Click();
    }

    internal void OnChoose(TeamBtn button)
    {
        currentbtn = button;
        GetController("c1").Page = current != null ? "placing" : button.Hero != null ? "hero" : "empty";
    }

    /// <summary>Tidies the board first, because whatever gets the focus paints it anew.</summary>
    protected override void Hidden()
    {
        ClearGraph();
        control.showChooseBtn(false);
        BattleScreen.Current.ShowHeroDetial(null);
        if (Offer != null)
        {
            field.OpenOwnHalf();
        }
        else
        {
            Preparation.LeaveCloseView(field, cameraCame: !isOnlyForDrag);
            Panel.MakeRoom(false);
        }
        base.Hidden();
    }

    TeamBtn ButtonOf(Grid cell) => teambtnlist[cell.yindex * Columns + cell.xindex];

    void UpdatePos()
    {
        teambtnlist.ForEach(button => button.RefreshPos());
        FollowCursor();
    }
}
