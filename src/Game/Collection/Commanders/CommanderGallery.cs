/*
 * Lets the player browse commanders, buy them and spend pieces on their levels. Choosing a seat
 * sets the current row, from which the commander, the prices and the standing are all derived.
 * RenderPieceCountProgress then draws everything from the save and refills the buttons; buying and
 * levelling change the save first and come back to the same method. The focus moves between two
 * controls, one for the seats and one for the buttons. Subclasses say what happens when pieces
 * fall short and may replace prices, buttons and the way a seat leads on.
 */
namespace Lampshore.Game;

/// <summary>
/// The gallery of commanders: their seats in a column, and left of it the one that has the focus, with what can be done for it.
/// </summary>
public abstract class CommanderGallery<T>() : ScreenPanel<T>("Chessplayer", "ChessPlayerMenuPanel") where T : CommanderGallery<T>, new()
{
    const float FigureScale = 186;

    /// <summary>The buttons below the commander's sheet. The seats are <see cref="GPanelBase.control"/>.</summary>
    protected ControlUITVG actions;

    /// <summary>
    /// The row in the commander list. It is -1 until a seat is chosen, so that row 0 also counts as
    /// a change; until then nothing may read the current commander.
    /// </summary>
    int currentChooseListIndex = -1;

    protected ChessPlayerInfo curChessPlayerInfo => Data.chessPlayerList[currentChooseListIndex];
    protected int Id => curChessPlayerInfo.id;

    protected virtual MoneyVo CoinPrice => new(MoneyVo.Coin, curChessPlayerInfo.price);
    protected virtual MoneyVo DiamondPrice => new(MoneyVo.Diamond, curChessPlayerInfo.diamondprice);

    /// <summary>Those that the layout shows take the focus.</summary>
    protected virtual string[] ActionNames => ["buyWithCoinBtn", "buyWithDiamondBtn", "chessPlayerLvUpBtn", "GainPiece", "FullLevel"];

    /// <summary>OK on the commander's seat leads on to its buttons.</summary>
    protected virtual bool SeatLeadsOn => Standing != "full";

    /// <summary>The page of "c1".</summary>
    string Standing
    {
        get
        {
            // A price of 0 means that the commander is not sold for that currency: 0 coins gives
            // "diamonds", 500 coins and 0 diamonds gives "coins".
            if (!Commanders.IsOwned(Id)) return CoinPrice.count == 0 ? "diamonds" : DiamondPrice.count == 0 ? "coins" : "both";
            return Commanders.IsAtTopLevel(Id) ? "full" : Commanders.CanLevelUp(Id) ? "ready" : "short";
        }
    }

    UiList Seats => gcom.List("chessPlayerList");

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));
        // The price is read at the click, not here, so it is that of the commander chosen by then.
        Bind("buyWithCoinBtn", () => Buy(CoinPrice, RewardType.Coin));
        Bind("buyWithDiamondBtn", () => Buy(DiamondPrice, RewardType.Diamond));
        Bind("chessPlayerLvUpBtn", LevelUp);
        Bind("GainPiece", OpenDraw);
        Bind("FullLevel", () => Ui.Notice("当前棋手已满级"));

        Seats.ItemCount = Data.chessPlayerList.Count;
        foreach (var (row, seat) in Seats.Items.Index())
        {
            var focusable = UIManager.AddTvBtnG(seat);
            focusable.ShowV = false;
            // Moving the focus onto a seat is enough to choose it; OK is left for going on to the
            // buttons.
            focusable.tvonchoose = () => Choose(row);
            seat.SetClick(() => ClickSeat(row));
        }
        control = ControlUITVG.On(gcom);
        control.backBtn = Bind("closeBtn", Close);
        actions = ControlUITVG.On(gcom.Child("n0"));
        control.Adjoin(enterKey.Left, actions);
        // Back on the buttons closes the whole panel instead of returning to the seats. A subclass
        // can replace this after Init.
        actions.backAction = Close;
    }

    /// <summary>Draws all that follows the commanders' levels and pieces.</summary>
    /// <param name="draw">Pieces have just been drawn, so the focus is for the level-up even if they fall short.</param>
    public void RenderPieceCountProgress(bool draw = false)
    {
        // Comes before the buttons are gathered below, since the page settles which of them the
        // layout shows.
        GetController("c1").Page = Standing;
        ShowSheet();
        ShowPieces();
        foreach (var (row, commander) in Data.chessPlayerList.Index()) ShowSeat(Seats[row], commander);

        var buttons = ActionNames.Select(gcom.Child).Where(button => button.Visible).ToList();
        // The focus starts on the last visible button. If level-up and "GainPiece" both show, that
        // is index 1, the latter; after a draw it is index 0, the level-up.
        actions.Fill(buttons.Count, buttons, startX: draw ? 0 : buttons.Count - 1);
    }

    protected static void OpenDraw() => ChessPlayerDrawPanel.GetInstance().Open(0);

    protected void ShowSeats(int firstRow)
    {
        Show(true);
        // Init creates the control, so the panel is shown first. The default of -1 becomes row 0.
        control.Fill(1, Seats.Items, startY: Math.Max(firstRow, 0));
        App.backtype = BackMainType.ChessPlayer;
    }

    /// <summary>The commander is the player's, and the screen shows that.</summary>
    protected virtual void Bought() { }

    protected abstract void TellPiecesShort();

    /// <summary>
    /// The figure is changed here and not in RenderPieceCountProgress, so a purchase or level-up
    /// redraws the rest without replacing it.
    /// </summary>
    protected virtual void RefreshChessPlayerDetail()
    {
        Commanders.ShowFigure(gcom, Id, FigureScale);
        RenderPieceCountProgress();
    }

    void Choose(int row)
    {
        if (row == currentChooseListIndex) return;
        // Set before drawing, because Id and all that is drawn follow from it.
        currentChooseListIndex = row;
        RefreshChessPlayerDetail();
    }

    void ClickSeat(int row)
    {
        // A first click chooses the seat, and a second one goes on to its buttons if there is
        // something to do there. ChangeChooseBtn is given the row counted from 1, so row 2 is
        // passed as 3.
        if (row != currentChooseListIndex) control.ChangeChooseBtn(row + 1);
        else if (SeatLeadsOn) actions.Focus();
    }

    void ShowSeat(UiComponent seat, ChessPlayerInfo commander)
    {
        seat.Title = commander.name;
        seat.Component("n135").Icon = GameManager.GetHeadIcon($"{commander.id}");
        seat.Text("chessPlayerLevelText").Text = $"Lv.{Commanders.LevelOf(commander.id)}";
        seat.Controller("quality").Index = (int)commander.quality;
        seat.Controller("c1").Page = Commanders.IsOwned(commander.id) ? "owned" : "missing";
        // Depends on the current choice, so all seats are drawn again when it moves; otherwise the
        // seat just left would stay marked.
        seat.Controller("hasChoose").IsOn = commander.id == Id;
        GameManager.SetRedPointState(seat, Commanders.CanLevelUp(commander.id));

        var talents = ChessPlayerTalentVo.AllOf(commander);
        var list = seat.List("TalentList");
        list.ItemCount = talents.Count;
        foreach (var (i, talent) in talents.Index()) talent.ShowBadge(list[i], commander.id);
    }

    void ShowSheet()
    {
        var commander = curChessPlayerInfo;
        SetControllerState("quality", (int)commander.quality);
        gcom.Text("chessNameText").Text = commander.name;
        gcom.Text("chessPlayerDesText").Text = commander.des;
        gcom.Text("chessPlayerLevelText").Text = $"Lv.{Commanders.LevelOf(Id)}";
        gcom.Child("inUse").Visible = Id == Save.account.ChessPlayerId;
        Commanders.ShowSkillAt(gcom.Component("skill"), commander, Commanders.LevelOf(Id), showLevel: true, nextTitle: "下一级: ");
        PriceButton.Show(gcom.Button("buyWithCoinBtn"), CoinPrice);
        PriceButton.Show(gcom.Button("buyWithDiamondBtn"), DiamondPrice);

        var talents = ChessPlayerTalentVo.AllOf(commander);
        var list = gcom.List("talentList");
        list.ItemCount = talents.Count;
        foreach (var (i, talent) in talents.Index()) talent.Show(list[i], Id);
    }

    void ShowPieces()
    {
        int pieces = Commanders.PiecesOf(Id), need = Commanders.PiecesNeeded(Id);
        var bar = gcom.Progress("pieceCountProgress");
        // At the top level the need is 0, and the comparison then fills the bar before any
        // division. Below it, 30 of 40 pieces fill three quarters.
        bar.Value = pieces >= need ? bar.Max : bar.Max * pieces / need;
        bar.Text("t").Text = $"{pieces}/{need}";
        bar.Controller("levelUp").IsOn = Commanders.CanLevelUp(Id);
        GameManager.SetRedPointState(gcom.Button("chessPlayerLvUpBtn"), Commanders.CanLevelUp(Id));
    }

    void Buy(MoneyVo price, RewardType currency)
    {
        const int IconScale = 90;
        Wallet.Ask($"是否花费{GameManager.GetIconUbb(currency, IconScale)}x{price.count}\n购买当前棋手", price, () =>
        {
            // The commander is added as part of the payment, and if that fails nothing below runs.
            // State 1 makes it owned, as IsOwned accepts any state but 0.
            if (!Wallet.Pay(price, () => Save.AddChessPlayer(Id, state: 1, pieceCount: 0), useway: "buycp")) return;
            if (currency == RewardType.Diamond)
                StatisticsManager.Instance.BuyItem(StatisticsBuyItemType.BuyChessPlayer, Data.KnownCommander(Id).name);
            // Refills the buttons for an owned commander before they take the focus on the next
            // line.
            RenderPieceCountProgress();
            actions.Focus();
            NoticeAchievements();
            Bought();
        });
    }

    static void NoticeAchievements()
    {
        // Counted after the purchase was saved, so each achievement is told of a step from owned -
        // 1 to owned.
        int owned = Save.GetChessPlayerCount();
        foreach (var achievement in Data.achievementlist.FindAll(row => row.type == TaskType.HaveChessPlayer))
        {
            int progress = Save.GetAchievementSave(achievement.ID)?.progress ?? 0;
            App.AddAchievementNotice(achievement.ID, progress, owned - 1, owned, show: true);
        }
    }

    void LevelUp()
    {
        // The button can be pressed even when pieces are short, so the rule is checked here before
        // any are spent.
        if (!Commanders.CanLevelUp(Id))
        {
            TellPiecesShort();
            return;
        }
        Commanders.LevelUp(Id);
        RenderPieceCountProgress();
        // At the top there is no further level to buy, so the focus goes back to the seats.
        if (Commanders.IsAtTopLevel(Id)) control.Focus();
        // Opened last, because the cheering panel reads the new level from the save.
        ChessPlayerUpPanel.GetInstance().Open(Id);
    }
}
