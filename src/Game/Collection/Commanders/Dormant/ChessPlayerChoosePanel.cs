namespace Lampshore.Game;

/// <summary>An entrance with a way to the commanders and one to their pieces. Nothing opens it at present.</summary>
public sealed class ChessPlayerChoosePanel() : ScreenPanel<ChessPlayerChoosePanel>("Chessplayer", "ChessPlayerChoosePanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        Ui.AddAccountBar(gcom.Component("account"));
        SetFocusRow(
            Bind("showPanelBtn", () => ChessPlayerMenuPanel.GetInstance().ShowPanel()),
            Bind("drawPanelBtn", () => ChessPlayerDrawPanel.GetInstance().Open(0)));
        control.backBtn = Bind("closeBtn", Close);
        control.onPanelBack = OnPanelBack;
        OnPanelBack();
    }

    void OnPanelBack() => GameManager.SetRedPointState(gcom.Button("showPanelBtn"), RedPointState.GetChessPlayerState());
}
