namespace Lampshore.Game;

// A saved moment that lies in the future would block its feature until then, so each feature runs its guard before it measures time.
// A guard that finds nothing wrong writes nothing. Offline, time does not go back; but a server's may be corrected, and a save may come
// from elsewhere.
public sealed partial class SaveData
{
    /// <summary>In place of a mission's id.</summary>
    public const int AllMissions = -1;

    /// <summary>Between two free rune draws, and between two restockings of the shop.</summary>
    static readonly TimeSpan halfDay = TimeSpan.FromHours(12);

    bool IsRecoveryInFuture => Now < account.powerRecoverTime || Now < account.powerRecoverBeginTime;

    public void UpdateRelateTimeNewComerGift() => PullBack(SaveTables.Account, ref account.ncgift);

    public void UpdateRelateTimeCarnivalActivity() => PullBack(SaveTables.Account, ref account.CarnivalActTime);

    public void UpdateRelateTimeActivityBox() => PullBack(SaveTables.Account, ref account.activityboxtime);

    public void UpdateRelateTimePayReward() => PullBack(SaveTables.Account, ref account.payrewardtime);

    public void UpdateRelateTimeOrangeActivity() => PullBack(SaveTables.Account, ref account.OrangeActTime);

    public void UpdateRelateTimeSignIn() => PullBack(SaveTables.Account, ref account.signInTime);

    public void UpdateRelateTimeShopeMmberBoxBuy() => PullBack(SaveTables.Account, ref account.memberBoxBuyTime);

    public void UpdateRelateTimeShopMysteryLaste() =>
        PullBack(SaveTables.Account, ref account.newMysLUTime, to: Now.TimeOfDay < halfDay ? Today : Today + halfDay);

    public void UpdateRelateTimeBCShop() => PullBack(SaveTables.BossChallenge, ref bosschallengesave.shoptime);

    public void UpdateRelateTimeBC() => PullBack(SaveTables.BossChallenge, ref bosschallengesave.starttime, to: Today);

    public void UpdateRelatePowerTime()
    {
        if (IsRecoveryInFuture) ChangeAccount(RestartRecovery);
    }

    public void UpdateRelateTimeDrawRune()
    {
        if (account.buytimefreecoin > Now + halfDay) UpdateBuyFreeCoin(Now + halfDay);
    }

    public void UpdateRelateTimeFreeCall()
    {
        if (account.freeCallHero > DayStartIn(1)) UpdateFreeCallDate();
    }

    public void UpdateRelateTimeRankWeek()
    {
        if (account.rankTime > DayStartIn(WeekDays)) ChangeAccount(() => account.rankTime = DayStartIn(WeekDays));
    }

    /// <summary>Setting the clock back buys no membership: its end goes back by as much.</summary>
    public void UpdateRelateTimeMonthCard()
    {
        if (Now >= LastRollover || !IsVip()) return;
        ChangeAccount(() =>
        {
            account.monPassExpTime -= LastRollover - Now;
            UpdateLoginDate();
        });
    }

    public void UpdateRelateTimeSendMission(int id) => UpdateSendMissionTimeBack(id);

    public void UpdateSendMissionTimeBack(int id) => Atomically(() =>
    {
        foreach (var mission in MissionsUnderWay.Where(mission => id == AllMissions || mission.id == id))
            PullBack(SaveTables.SendMission, ref mission.beginTime);
    });

    /// <summary>A moment in the future becomes now, or <paramref name="to"/>.</summary>
    void PullBack(SaveTable table, ref DateTime moment, DateTime? to = null)
    {
        if (moment <= Now) return;
        moment = to ?? Now;
        Store(table);
    }
}
