/*
 * Settles the stored place, shows the result and lets the player rescue chests before leaving.
 * Refresh obtains the settlement, shows the panel and starts Play, which keeps the input locked
 * until the show is over. Init reads settlement, so Refresh must set it before Show. Slots that
 * wait for a rescue add their buttons to the focus through RefreshControl, and Closed runs the
 * callback given to Refresh.
 */
namespace Lampshore.Game;

/// <summary>Settles the waiting place and shows what came of it. Only the rescue of a chest changes anything later.</summary>
public sealed partial class RankChangePanel() : ScreenPanel<RankChangePanel>("rewardget", "RankChangePanel")
{
    RankSettlement settlement;
    RankInfoCom rankInfoCom;
    List<RankChangeReward> rankChangeRewards;
    UiComponent confirmBtn;
    Action? complete;

    /// <summary>
    /// Worked out anew on each read, so it follows the slots as they are passed and opened.
    /// </summary>
    List<UiObject> RescueButtons => [.. rankChangeRewards.Where(slot => slot.IsWaiting).Select(slot => slot.OpenButton)];

    /// <param name="complete">Runs when it has closed; at once when no place is waiting.</param>
    public void Refresh(Action? complete)
    {
        if (RankSettlement.Settle() is not { } settled)
        {
            Guard.Run(complete);
            return;
        }
        settlement = settled;
        this.complete = complete;
        Show(true);
        Lock(true);
        Audio.PlaySound("ui/ui_match_success");
        App.ShowAchievementNotice();
        mono.StartSequence(Play());
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        confirmBtn = Bind("confirmBtn", Confirm);
        SetFocusRow(confirmBtn).backBtn = confirmBtn;

        rankInfoCom = new(gcom.Component("rankInfo"));
        rankInfoCom.Refresh(settlement.TierBefore);
        // The call above puts the account's present score on the bar; the show has to start from
        // the one before the settlement.
        rankInfoCom.SetProgressValue(settlement.ScoreBefore, settlement.TierBefore.upneedscore);
        rankChangeRewards =
            [.. settlement.Prizes.Select((prize, i) => new RankChangeReward(gcom.Component($"box{i}"), prize, RefreshControl))];

        // Places count from 1, the pages of the controller from 0.
        SetControllerState("c1", settlement.Place - 1);
        gcom.Text("rankScore").Text = RankedLooks.Signed(settlement.PlaceScore);
        SetControllerState("sign", RankedLooks.SignPage(settlement.PlaceScore));
        GetController("featless").IsOn = settlement.Feats.Count == 0;
        // Needs the slots made above, since it goes through them as well.
        ShowTotal(0);
    }

    /// <summary>
    /// Rescue buttons form a row above the confirm button. Runs at the end of the show and after
    /// each rescue, when a button has dropped out.
    /// </summary>
    public void RefreshControl() =>
        control.FillRows(RescueButtons is { Count: > 0 } rescues ? [rescues, [confirmBtn]] : [[confirmBtn]], startY: 1);

    protected override void Closed()
    {
        Ui.RefreshAccount();
        Guard.Run(complete);
    }

    void Confirm()
    {
        // Asks before leaving while a chest can still be rescued, with "no" as the default.
        if (RescueButtons.Count == 0) Close();
        else Ui.AddNoticePanel("还有宝箱可以拯救,是否确认离开?", showno: true, Close, defaultno: true);
    }
}
