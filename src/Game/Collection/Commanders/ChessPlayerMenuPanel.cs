/*
 * Extends the commander gallery with the countdown's change of mode on opening and closing, the
 * commander lesson, and an offer after each purchase to make the new commander the default.
 */
namespace Lampshore.Game;

/// <summary>Where the player buys commanders and levels them up.</summary>
public sealed class ChessPlayerMenuPanel : CommanderGallery<ChessPlayerMenuPanel>
{
    /// <param name="selectIndex">The seat that has the focus first, from 0.</param>
    public void ShowPanel(int selectIndex = -1)
    {
        ShowSeats(selectIndex);
        NormalCountdownPanel.Current?.ChangeType(NormalCountdownPanel.OverCommanders);
        if (!Lessons.Commander.IsOver) Guide04.Start();
    }

    protected override void Closed() => NormalCountdownPanel.Current?.ChangeType(NormalCountdownPanel.OverTeam);

    protected override void TellPiecesShort() => Ui.AddNoticePanel("碎片不足，无法升级！", showno: false, OpenDraw);

    protected override void Bought()
    {
        int owned = Save.GetChessPlayerCount();
        // The purchase is already saved when this runs, so the count before it is one less: a
        // third commander reports 2 and 3.
        GameManager.MasterTaskJustFinish(TaskType.HaveChessPlayer, owned - 1, owned);
        Ui.Inform("购买成功", high: true);
        Ui.AddNoticePanel($"是否将{curChessPlayerInfo.name}设置为默认棋手", showno: true, MakeDefault);
    }

    void MakeDefault()
    {
        Commanders.Use(Id);
        Ui.Inform("设置成功");
        Ui.RefreshAccount();
        RenderPieceCountProgress();
    }
}
