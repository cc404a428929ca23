namespace Lampshore.Game;

// The change of day and week, and the developers' jumps in time.
public sealed partial class SaveData
{
    /// <summary>A game day begins at 04:00.</summary>
    public static readonly TimeSpan DayStart = TimeSpan.FromHours(4);

    static readonly TimeSpan oneDay = TimeSpan.FromDays(1), oneHour = TimeSpan.FromHours(1);

    /// <summary>Unset when there has been no rollover yet, or its text is damaged.</summary>
    DateTime LastRollover => TimeUtil.TryParse(account.logindate, out var moment) && moment.HasFuture() ? moment : default;

    /// <summary>When the next week begins: on Sunday, with the day.</summary>
    public static DateTime NextWeek
    {
        get
        {
            var day = (Now - DayStart).Date;
            return day.AddDays(WeekDays - (int)day.DayOfWeek) + DayStart;
        }
    }

    public static bool IsInSameDay(DateTime earlier, DateTime later) => GameDay(earlier) == GameDay(later);

    /// <summary>Weeks run from Sunday to Saturday, in game days.</summary>
    public static bool IsInSameWeek(DateTime earlier, DateTime later) => WeekOf(earlier) == WeekOf(later);

    public static int WeekOf(DateTime moment) => (int)(GameDay(moment) / 7);

    /// <summary>The day check, cheap enough for every frame. True when a new day has begun and its resets have run.</summary>
    public bool Login()
    {
        var last = LastRollover;
        if (IsInSameDay(last, Now) || IsOfLaterRelease) return false;
        Log.Info("每日刷新~~~~~~~~~~");
        Atomically(() =>
        {
            // These repairs measure against the old login date.
            UpdateRelateTimeMonthCard();
            UpdateSendMissionTimeBack(AllMissions);
            UpdateLoginDate();
            UpdateRelateTimeDrawRune();
            UpdateRelateTimeFreeCall();
            RefreshDay();
            if (!IsInSameWeek(last, Now)) RefreshWeek();
            Tell(GameManager.RefreshDay);
        });
        return true;
    }

    public void UpdateLoginDate() => ChangeAccount(() => account.logindate = TimeUtil.ToText(Now));

    /// <summary>Notes the time, so that the next run can go on from it even on a device that has lost its date.</summary>
    public void KeepClock()
    {
        if (IsOnline) return;
        ChangeAccount(() =>
        {
            account.gameClock = Now;
            account.deviceClock = TimeUtil.DeviceClock();
        });
    }

    public void RefreshDay() => Atomically(() =>
    {
        UpdateBuyPowerCount(false);
        SetUpdateRankShop(false);
        SetUpdateMysteryShop(false);
        SetUpdateSignDayCount(false);
        SetUpdateMonthSignDayCount(false);
        if (account.ncgift.IsSet()) SetUpdateNewComerGiftCount();
        else SetUpdateNewComerGiftCount(false);
        GameManager.needCheckBoxTask = true;
        if (aisave.Count > 0) UpdateAISaves();
        SendMissionDeal.onNextDay();
        DailyTaskDeal.onNextDay();
        AddNoPayDay();
        if (account.ActivitySign < activitySignSave.rewards.Count) UpdateActivitySignCan(true);
        AddPlayDay();
        if (IsUnsignedDay) UpdateSignInGainTicket(false); // its day turns at midnight, and today's may be taken
        ResetFixedBuyState();
        UpdateMemberBoxBuyTime(false);
        ResetLottoPower();
        Tell(Hooks.DayReset);
    });

    /// <summary>Offline, each week has its own spending activities.</summary>
    public void RefreshWeek() => Atomically(() =>
    {
        if (IsOnline) return;
        HandOver([.. UntakenPresents(Coins), .. UntakenPresents(Diamonds)]);
        UpdateCoinCost(true);
        ResetCoinCost(Data.RandomMouldDataList(Data.coinCostList));
        UpdateDiamondCost(true);
        ResetDiamondCost(Data.RandomMouldDataList(Data.diamondCostList));
    });

    /// <summary>For the developers' tools: as if a day had passed. The real day check is not affected.</summary>
    public void GoNextDay() => ChangeAccount(() =>
    {
        SetNextDaypower();
        RefreshDay();
        ResetSignInTime(default);
        Change(SaveTables.BossChallenge, () => MoveBack(ref bosschallengesave.shoptime, oneDay));
        MoveBack(ref account.newMysLUTime, oneDay);
        MoveTimersBack(day: true);
    });

    /// <summary>For the developers' tools: as if an hour had passed.</summary>
    public void GoNextHour() => MoveTimersBack(day: false);

    /// <summary>Makes the missions under way a day, or an hour, older.</summary>
    public void GoNextSendMission(bool day) => Change(SaveTables.SendMission, () =>
    {
        foreach (var mission in MissionsUnderWay) MoveBack(ref mission.beginTime, Jump(day));
    });

    /// <summary>Makes the tower run a day, or an hour, older.</summary>
    public void BCGoNext(bool day)
    {
        if (bosschallengesave.level >= 1) Change(SaveTables.BossChallenge, () => MoveBack(ref bosschallengesave.starttime, Jump(day)));
    }

    public void UpdateRankWeeklyRewardTime(TimeSpan span) => ChangeAccount(() => MoveBack(ref account.rankTime, -span));

    void GoOnWithTime()
    {
        var last = account.gameClock > LastRollover ? account.gameClock : LastRollover;
        TimeUtil.GoOnFrom(last, lead: account.gameClock - account.deviceClock);
    }

    /// <summary>
    /// 04:00, so many days from today's date. That turns at midnight: what is taken or begun after it lasts until a later morning than
    /// what was taken in the evening.
    /// </summary>
    static DateTime DayStartIn(int days) => Today.AddDays(days) + DayStart;

    /// <summary>Day 0 is a Sunday.</summary>
    static long GameDay(DateTime moment) => (moment.Ticks + (oneDay - DayStart).Ticks) / oneDay.Ticks;

    static TimeSpan Jump(bool day) => day ? oneDay : oneHour;

    static void MoveBack(ref DateTime moment, TimeSpan span)
    {
        if (moment.IsSet()) moment -= span;
    }

    void MoveTimersBack(bool day) => ChangeAccount(() =>
    {
        var span = Jump(day);
        Change(SaveTables.Box, () => boxsave.ForEach(slot => MoveBack(ref slot.starttime, span)));
        GoNextSendMission(day);
        BCGoNext(day);
        if (IsVip()) MoveBack(ref account.monPassExpTime, span);
        MoveBack(ref account.buytimefreecoin, span);
        MoveBack(ref account.payrewardtime, span);
        MoveBack(ref account.activityboxtime, span);
        UpdateRankWeeklyRewardTime(-span);
    });
}
