/*
 * Lets the player step through the commanders and put the middle one to use. BindCommanders wires
 * keys and buttons to the same steps, EnterCommanders gives the area its buttons and the focus,
 * and RefreshCommanders has to fill the row before a step is taken. The operation button depends
 * on whether selectChessPlayerIndex equals useChessPlayerId and whether that commander is owned.
 */
namespace Lampshore.Game;

// The endless row of commanders, which turns under a cursor that stays in the middle.
public sealed partial class TeamChoosePanel
{
    /// <summary>The place of the commander in the middle, from 1.</summary>
    int selectChessPlayerIndex;

    UiList CommanderList => gcom.List("chessPlayerList");
    float CommanderPitch => useChessPlayerBtn.Width + CommanderList.ColumnGap;
    bool OwnsSelectedCommander => Commanders.IsOwned(selectChessPlayerIndex);

    void BindCommanders()
    {
        loopUpControl = AddArea("n299", ReturnedTo);
        loopUpControl.leftAction = () => LoopListMoveAction(-1);
        loopUpControl.rightAction = () => LoopListMoveAction(1);
        // Bind is handed the delegate held at this moment, so both actions must be assigned first.
        gcom.Child("previousCard").StandsFor = Bind("n262", loopUpControl.leftAction);
        gcom.Child("nextCard").StandsFor = Bind("n263", loopUpControl.rightAction);
        Bind("selectBtn", SelectBtnEvent);
        Bind("operationBtn", OperationBtnEvent);
        CommanderList.MakeVirtual(endless: true);
        CommanderList.ItemRenderer = (index, card) => new ChessBtn(card).Refresh(index, greyUntilBought: true);
    }

    void EnterCommanders()
    {
        loopUpControl.Fill(1, [gcom.Child("selectBtn"), gcom.Child("operationBtn")], startY: 1);
        loopUpControl.Focus();
    }

    void RefreshCommanders()
    {
        CommanderList.ItemCount = Data.chessPlayerList.Count;
        // Half the width left over is subtracted to centre the card: with a list of 1000, cards of
        // 200 and a pitch of 220, place 3 scrolls to 440 - 400 = 40.
        CommanderList.Scroll.SetX((selectChessPlayerIndex - 1) * CommanderPitch - (CommanderList.Width - useChessPlayerBtn.Width) / 2);
        RefreshCommanderButton();
    }

    void RefreshCommanderButton() =>
        RefreshOperationBtnShow(gcom.Button("operationBtn"), selectChessPlayerIndex == useChessPlayerId, OwnsSelectedCommander);

    /// <summary>The choice changes at once and the row glides after it, so no key is lost on the way.</summary>
    void LoopListMoveAction(int step)
    {
        int count = CommanderList.ItemCount;
        // Adding count keeps the remainder from going negative: of 5, a step of -1 from place 1
        // gives (0 - 1 + 5) % 5 + 1 = 5. An empty list would divide by zero.
        selectChessPlayerIndex = (selectChessPlayerIndex - 1 + step + count) % count + 1;
        CommanderList.Scroll.ScrollAlong(step * CommanderPitch);
        ControlUITVG.OnMove();
        RefreshCommanderButton();
        gcom.Transition("ShowSelect").Play();
    }

    void SelectBtnEvent() => ChessPlayerMenuPanel.GetInstance().ShowPanel(selectChessPlayerIndex - 1);

    void OperationBtnEvent()
    {
        // A commander not yet owned leads to its menu page and leaves the one in use unchanged.
        if (!OwnsSelectedCommander)
        {
            SelectBtnEvent();
            return;
        }
        Commanders.Use(selectChessPlayerIndex);
        useChessPlayerId = GetSaveChessPlayerId();
        ChangeState(View.Entries);
    }
}
