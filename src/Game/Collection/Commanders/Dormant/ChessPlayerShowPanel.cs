/*
 * Runs the gallery in one of two modes, held in a single flag. Managing keeps the base's buttons,
 * while picking offers one button that puts the commander in use and closes the panel. ShowPanel
 * sets the flag before showing, because Init and the focus rules read it.
 */
namespace Lampshore.Game;

/// <summary>The gallery with one price for all, which can also serve to pick a commander. Nothing opens it at present.</summary>
public sealed class ChessPlayerShowPanel : CommanderGallery<ChessPlayerShowPanel>
{
    bool mainPanelEnter;

    protected override MoneyVo CoinPrice => new(MoneyVo.Coin, 25000);
    protected override MoneyVo DiamondPrice => new(MoneyVo.Diamond, 250);
    protected override string[] ActionNames => mainPanelEnter ? base.ActionNames : ["useCurChessPlayerBtn"];
    protected override bool SeatLeadsOn => !mainPanelEnter || base.SeatLeadsOn;

    bool IsInUse => Id == Save.account.ChessPlayerId;

    /// <param name="mainPanelEnter">For buying and levelling; off, for picking.</param>
    public void ShowPanel(bool mainPanelEnter, int selectIndex = -1)
    {
        this.mainPanelEnter = mainPanelEnter;
        // Picking without a given seat starts at the commander in use, whose id counts from 1: id
        // 3 is row 2. When managing, -1 passes through and ShowSeats turns it into 0.
        ShowSeats(selectIndex >= 0 || mainPanelEnter ? selectIndex : Save.account.ChessPlayerId - 1);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        GetController("portal").Page = mainPanelEnter ? "manage" : "choose";
        Bind("useCurChessPlayerBtn", UseCurChessPlayer);
        // Replaces the closing action that the base has just set, so it must follow base.Init.
        // Back now returns from the buttons to the seats.
        actions.backAction = control.TakeFocusBack;
    }

    protected override void TellPiecesShort() => Ui.AddNoticePanel("碎片不足，无法升级！", showno: false, yesact: null);

    protected override void RefreshChessPlayerDetail()
    {
        base.RefreshChessPlayerDetail();
        var use = gcom.Button("useCurChessPlayerBtn");
        use.Title = Commanders.IsOwned(Id) ? "使用此棋手" : "未获得";
        use.Grayed = IsInUse || !Commanders.IsOwned(Id);
    }

    void UseCurChessPlayer()
    {
        // Graying alone is not relied on to stop a click, so both cases are checked again here.
        if (IsInUse) return;
        if (!Commanders.IsOwned(Id))
        {
            Ui.AddNoticePanel("你还未获得此棋手！", showno: false, yesact: null);
            return;
        }
        Commanders.Use(Id);
        RoundDetailPanel.Current?.InitChess();
        Close();
    }
}
