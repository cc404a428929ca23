/*
 * Shows a collected mission's outcome, its pay and its team, cheering or stunned. Open stores the
 * result before Show because Init reads everything from it. Either button closes the panel, and
 * Closed then passes the same grant on to RewardPubPanel.
 */
namespace Lampshore.Game;

/// <summary>Tells how a mission has ended. Its pay is in the save before this opens.</summary>
public sealed class MissionOverPanel() : ScreenPanel<MissionOverPanel>("send", "MissionOverPanel")
{
    const float FigureScale = 100;

    ErrandResult result;

    public void Open(ErrandResult collected)
    {
        result = collected;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var info = result.Mission.GetInfo();
        GetController("c1").Page = result.IsWin ? "success" : "failure";
        gcom.Transition(result.IsWin ? "openWin" : "openLose").Play();
        gcom.Child("seal").Roams = true; // it falls onto the paper from far above its edge
        gcom.Text("name").Text = info.name;
        gcom.Text("des").Text = result.IsWin ? info.win : info.lose;
        RewardItem.Fill(gcom.List("rewardList"), result.Grant.Rewards);
        foreach (int id in result.Mission.Team())
            ErrandLooks.Stand(gcom.List("heroList").AddItem().Graph("figure"), id, FigureScale, result.IsWin ? "victory" : "stun");
        Bind("CloseBtn", Close);
        var sure = Bind("SureBtn", Close);
        SetFocusRow(sure).backBtn = sure;
    }

    /// <summary>
    /// The grant was already paid when the mission was collected, so dontsave is set here. The
    /// level-up flag comes from the result, where it was measured around that payment.
    /// </summary>
    protected override void Closed() =>
        RewardPubPanel.GetInstance().Refresh(result.Grant.Rewards, dontsave: true, result.Grant.Steps, islvup: result.RaisesLevel);
}
