namespace Lampshore.Game;

/// <summary>
/// Announces the carnival's pack, and so begins its day. Until then the notice stays due, also across a restart.
/// It can announce a holiday's gift instead, but the hub shows those at their stall at once.
/// </summary>
public sealed class CarnivalNoticePanel() : ScreenPanel<CarnivalNoticePanel>("Activity", "CarnivalPanel")
{
    bool iscarnival = true;

    /// <summary>None also for a holiday that the server does not list.</summary>
    ActivityData? holiday;

    /// <param name="date">The start of the holiday.</param>
    public void Open(bool iscarnival, DateTime date = default)
    {
        this.iscarnival = iscarnival;
        holiday = GameManager.netdata.NetHolidayGiftBagList.Find(bag => bag.startTime == date);
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var later = Bind("CloseBtn", Close);
        SetFocusRow(Bind("SureBtn", Sure), later).backBtn = later;
        control.ChangeChooseBtn(later.Get<TVBtnG>()); // the OK meant for the screen below led to the pack, and the next bought it
        LvUpPanel.PlayEmblem(gcom.Graph("lvUpGraph"), mono);
        Audio.PlaySound("ui/mission");
        if (iscarnival) BeginCarnival();
        else if (holiday != null) ShowHoliday(new HolidayOffer(holiday));
    }

    void BeginCarnival()
    {
        Save.Atomically(() =>
        {
            Save.UpdateCarnivalActivityNeedNotice(0);
            Save.UpdateCarnivalActivityTime(TimeUtil.GetNowTime());
        });
        RewardItem.Fill(gcom.List("list"), CarnivalPack.Preview, RewardForm.Named);
        CountDown();
        mono.OnUpdate = CountDown;
    }

    void ShowHoliday(HolidayOffer gift)
    {
        gcom.Text("heading").Text = gift.Title;
        RewardItem.Fill(gcom.List("list"), gift.Rewards, RewardForm.Named);
        ShowTimeLeft();
        mono.OnUpdate = ShowTimeLeft;

        void ShowTimeLeft() => gcom.Text("time").Text = gift.TimeLeftText;
    }

    void Sure() => TaskWay.LeaveFor(iscarnival ? OpenCarnival : OpenHolidayGift);

    static void OpenCarnival()
    {
        ActivityPanel.GetInstance().Show(true);
        ActivityPanel.Current?.ToCarnivalActivity();
    }

    void OpenHolidayGift()
    {
        if (holiday == null) return;
        HolidayOffer.MarkShown(holiday);
        HolidayAndBoxGiftPanel.GetInstance().Open(new HolidayOffer(holiday));
    }

    void CountDown()
    {
        CarnivalPack.EndIfOver();
        bool runs = Save.account.CarnivalActTime.IsSet();
        gcom.Text("time").Text = runs ? CarnivalPack.Countdown() : "00:00:00";
        if (!runs) Close();
    }
}
