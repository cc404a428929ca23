namespace Lampshore.Game;

/// <summary>Announces the carnival's pack, and so begins its day. Until then the notice stays due, also across a restart.</summary>
public sealed class CarnivalNoticePanel() : ScreenPanel<CarnivalNoticePanel>("Activity", "CarnivalPanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        Save.Atomically(() =>
        {
            Save.UpdateCarnivalActivityNeedNotice(0);
            Save.UpdateCarnivalActivityTime(TimeUtil.GetNowTime());
        });
        var later = Bind("CloseBtn", Close);
        SetFocusRow(Bind("SureBtn", Sure), later).backBtn = later;
        RewardItem.Fill(gcom.List("list"), CarnivalPack.Preview, RewardForm.Named);
        LvUpPanel.PlayEmblem(gcom.Graph("lvUpGraph"), mono);
        Audio.PlaySound("ui/mission");
        CountDown();
        mono.OnUpdate = CountDown;
    }

    static void Sure() => TaskWay.LeaveFor(() =>
    {
        ActivityPanel.GetInstance().Show(true);
        ActivityPanel.Current?.ToCarnivalActivity();
    });

    void CountDown()
    {
        CarnivalPack.EndIfOver();
        bool runs = Save.account.CarnivalActTime.IsSet();
        gcom.Text("time").Text = runs ? CarnivalPack.Countdown() : "00:00:00";
        if (!runs) Close();
    }
}
