/*
 * Checks what passing time does to the save: when a game day and week turn, which stored periods
 * end, and what happens when the device clock is wrong, far ahead or set back. The tests move Now,
 * which stands for the device clock, call Restart to load the save again, and look at stored times
 * and at TimeUtil.GetNowTime. That time can differ from Now, since the game goes on from the time
 * it last kept; GoOnFrom with two defaults drops that memory. Login turns the day, so the tests
 * call it before they look at daily values.
 */
namespace Lampshore.Tests.Save;

/// <summary>The change of day and week, and a clock that is set back.</summary>
public sealed class CalendarTests : SaveTest
{
    /// <summary>
    /// The day is counted from 04:00, so 03:59 on Sunday the 14th still belongs to Saturday, and
    /// one minute later both a day and a week begin. For the same reason 02:00 to 05:00 on one date
    /// is a change of day, while 22:00 on New Year's Eve to 03:00 is none.
    /// </summary>
    [Theory]
    [InlineData("2027-03-13 23:00", "2027-03-14 03:59", false, false)] // Saturday night
    [InlineData("2027-03-13 23:00", "2027-03-14 04:00", true, true)]
    [InlineData("2027-03-10 02:00", "2027-03-10 05:00", true, false)]
    [InlineData("2027-03-10 02:00", "2027-03-11 03:00", true, false)]
    [InlineData("2026-12-31 22:00", "2027-01-01 03:00", false, false)]
    [InlineData("2027-03-07 12:00", "2027-03-13 12:00", true, false)] // Sunday to Saturday
    [InlineData("2027-03-08 12:00", "2027-03-14 12:00", true, true)]
    [InlineData("2027-03-12 12:00", "2027-03-14 02:00", true, false)] // Saturday's first start is after midnight
    [InlineData("2027-03-14 02:00", "2027-03-14 04:00", true, true)]
    [InlineData("2027-03-14 12:00", "2027-03-13 12:00", false, false)] // set back
    [InlineData("2026-03-10 12:00", "2027-03-10 12:00", true, true)]
    public void A_day_begins_at_four_and_a_week_on_sunday(DateTime last, DateTime now, bool newDay, bool newWeek)
    {
        Now = last;
        // Lets last lie before the time from which the game would otherwise go on.
        TimeUtil.GoOnFrom(default, default);
        Save.Login();
        Save.UpdateBuyPowerCount(true);
        Save.AddCoin(-50);
        int told = 0;
        // Heard only from here on, so told leaves out a day that the login above has begun.
        GameManager.RefreshDay += () => told++;

        Now = now;
        Restart();

        // The second login at the same moment must find nothing new, whatever the first one found.
        Assert.Equal((newDay, false), (Save.Login(), Save.Login()));
        // buypowercount falls back to 0 with the day, the 50 in coinCost only with the week.
        Assert.Equal((newDay ? 0 : 1, newDay ? 1 : 0, newWeek ? 0 : 50), (Account.buypowercount, told, Account.coinCost));
    }

    [Fact]
    public void A_new_day_deals_tasks_and_renews_the_missions_that_are_not_in_use()
    {
        Save.Login();
        Lessons.Dispatch.Set(1);
        Save.FinishDailyTask(Save.dailytasksaves[0]);
        Save.ChangeFixedBuyState(2, 1);
        Save.UpdateMemberBoxBuyTime(true);
        var running = new SendMissionSave(Save.GetSendMissionSaveByIndex(3)!);
        Assert.True(Save.SendHeroToSendMission(running, [101, 0, 0, 0]));
        // The mission is already under way, so it is refused although another hero is offered.
        Assert.False(Save.SendHeroToSendMission(running, [102, 0, 0, 0]));

        Save.saveSendMission(new(Save.GetSendMissionSaveByIndex(4)!) { state = SendMissionSave.Finished });
        Now = Now.AddDays(1);
        Save.Login();

        Assert.Equal(SendMissionSave.Finished, Save.GetSendMissionSaveByIndex(4)!.state);
        // Logging in already counts towards the TodayLogin task, which therefore starts the day at
        // progress 1 and not at 0.
        Assert.All(Save.dailytasksaves, task =>
            Assert.Equal((0, task.GetInfo().type == TaskType.TodayLogin ? 1 : 0), (task.state, task.progress)));
        Assert.Equal((running.id, true), (Save.GetSendMissionSaveByIndex(3)!.id, Save.IsOnSendMission(101)));
        // Except also drops duplicates, so 6 means six different mission ids besides 1.
        Assert.Equal(6, Save.sendmissionsaves.Select(mission => mission.id).Except([1]).Count());
        Assert.Equal((0, true), (Account.newMysFix.Sum(), Save.HaventBuyMemberBox()));
        Assert.Equal(("2", "9"), (Save.GetAction("playdays"), Save.GetAction("nopayday")));
    }

    [Theory]
    [InlineData("1970-01-01 00:00:20")] // a device without a battery, until it has asked the network
    [InlineData("2027-03-09 12:00")]
    public void A_clock_that_is_wrong_for_a_while_ends_nothing_and_holds_nothing_up(DateTime wrong)
    {
        Save.Login();
        Save.AddMonthlyPassExpirationTime(1);
        Save.ResetBossChallenge(true, false, true);
        Save.UpdateBoxStartTime(Now, Save.GetBox(BoxType.GoldBox));
        Save.UpdateSignInInfo(ticket: true);
        Save.saveSendMission(new() { id = 11, index = 2, state = SendMissionSave.UnderWay, beginTime = Now });
        Now = Now.AddHours(2);
        // Keeps the time reached, two hours after the login; the starts below are measured against
        // it.
        Save.KeepClock();
        string[] before = SaveDump.OfMemory();
        var right = Now;

        // Two starts lie far behind and one lies nine hours ahead. The first stores nothing, so
        // the second counts from right again and not from ten minutes later.
        foreach (var start in (DateTime[])[wrong, wrong.AddSeconds(5), right.AddHours(9)])
        {
            Now = start;
            Restart();
            RunGuards();
            Now = Now.AddMinutes(10);
            Assert.Equal((false, 0), (Save.Login(), Save.CheckCanSignIn(checkTicket: true, checkVip: false)));
            // With a device clock behind the kept time the game counts on from that time: ten
            // minutes after a start in 1970 it is right plus ten minutes. A clock that is ahead is
            // taken as it reads.
            Assert.Equal(start < right ? right.AddMinutes(10) : Now, TimeUtil.GetNowTime());
            Assert.Equal(before, SaveDump.OfMemory());
        }
        Assert.False(Save.ActivityBoxOverdue());

        Now = wrong;
        Restart();
        // The start nine hours ahead has not moved the kept time, so a clock that is wrong again
        // leads back to right.
        Assert.Equal(right, TimeUtil.GetNowTime());
        // No restart comes in between: a device clock that has passed the game's own count is
        // followed at once.
        Now = right.AddHours(10); // it has asked the network
        Assert.Equal(Now, TimeUtil.GetNowTime());
    }

    /// <summary>
    /// In the year 9500 the first login turns the day; three days later neither the running game
    /// nor a restarted one turns it again.
    /// </summary>
    [Fact]
    public void A_clock_beyond_all_measure_turns_the_day_once()
    {
        Now = new(9500, 3, 10, 12, 0, 0);
        Assert.True(Save.Login());
        Now = Now.AddDays(3);
        Assert.False(Save.Login());
        Restart();
        Assert.False(Save.Login());
    }

    [Fact]
    public void A_clock_that_was_ahead_and_is_put_right_goes_on_at_the_same_time_of_day()
    {
        Now = Now.AddDays(400).AddHours(5);
        Save.Login();
        Save.KeepClock();
        var ahead = Now;

        Now = Now.AddDays(-400).AddHours(-5);
        Restart();
        // The game does not go back with the device but stands at the time it had reached.
        Assert.Equal(ahead, TimeUtil.GetNowTime());
        Save.KeepClock();
        Now = Now.AddHours(20);
        Restart();
        // The lead has become whole days, so the time of day is the device's own. The game is 15
        // hours past ahead, not 20, because the 5 hours of the lead are gone; that is still enough
        // to begin a new day.
        Assert.Equal(Now.AddDays(400), TimeUtil.GetNowTime());
        Assert.True(Save.Login());
    }

    [Fact]
    public void A_moment_in_the_future_buys_no_membership_and_blocks_nothing()
    {
        Save.Login();
        Save.AddMonthlyPassExpirationTime(1);
        Save.UsePower(5);
        Save.UpdateSignInInfo(false);
        Save.UpdateBuyFreeCoin(Now.AddHours(12));
        Save.UpdateFreeCallDate();
        Account.rankTime = Now.AddDays(7);
        Save.ResetBossChallenge(true, false, true);
        Save.saveSendMission(new() { id = 11, index = 2, state = SendMissionSave.UnderWay, beginTime = Now });
        Account.newMysLUTime = Now;

        // Goes back by 2 days and 21 hours, so that the times stored above lie ahead of the clock.
        Now = Now.AddDays(-3).AddHours(3);
        TimeUtil.GoOnFrom(default, default); // as if the save came from elsewhere
        Assert.True(Save.Login());
        RunGuards();
        Assert.Equal(0, Save.CheckCanSignIn(false, false));
        Restart();

        // Recovery and mission start are pulled back to Now, and the pass is cut to the 30 days
        // that one month gives.
        Assert.Equal((Now.AddDays(30), Now, Now), (Account.monPassExpTime, Account.powerRecoverTime, Save.sendmissionsaves[1].beginTime));
        Assert.Equal((Now.AddHours(12), Now.Date.AddHours(12)), (Account.buytimefreecoin, Account.newMysLUTime));
        // 28 hours from midnight is four o'clock on the next morning.
        Assert.Equal((Now.Date.AddHours(28), Now.Date.AddDays(7).AddHours(4)), (Account.freeCallHero, Account.rankTime));
        Assert.Equal(Now.Date, Save.bosschallengesave.starttime);
        // Midnight is enough for the next sign-in, which does not wait for the four o'clock that
        // turns the day.
        Now = Now.Date.AddDays(1);
        Assert.Equal(2, Save.CheckCanSignIn(false, false));
    }

    [Fact]
    public void A_clock_set_back_and_put_right_again_brings_no_second_sign_in_no_free_goods_and_no_new_week()
    {
        Save.Login();
        Save.UpdateSignInInfo(ticket: true);
        Save.ChangeFixedBuyState(0, ShopItemVo.Sold);
        Save.AddCoin(-50);

        // The steps add up: one day back, five days back, and then the starting moment again.
        foreach (int days in (int[])[-1, -4, 5])
        {
            Now = Now.AddDays(days);
            Restart();
            Save.Login();
            Assert.Equal((0, ShopItemVo.Sold), (Save.CheckCanSignIn(checkTicket: true, checkVip: false), Account.newMysFix[0]));
            Assert.Equal(50, Account.coinCost);
        }

        // One day beyond the furthest point reached, the sign-in and the sold item are open again.
        Now = Now.AddDays(1);
        Save.Login();
        Assert.Equal((2, 0), (Save.CheckCanSignIn(checkTicket: true, checkVip: false), Account.newMysFix[0]));
    }

    [Fact]
    public void The_membership_runs_to_the_end_of_its_last_day_and_is_extended_from_its_end()
    {
        var start = Now;
        Save.AddMonthlyPassExpirationTime(1);
        Now = start.AddDays(30).AddHours(11);
        Assert.True(Save.IsVip());
        // The two further months count from the end of the first, 30 + 60 = 90 days after start,
        // although they are bought eleven hours past that end.
        Save.AddMonthlyPassExpirationTime(2);
        Assert.Equal(start.AddDays(90), Account.monPassExpTime);
        Now = start.AddDays(91).Date;
        Assert.False(Save.IsVip());
    }

    [Fact]
    public void A_box_task_period_lasts_four_days_and_the_next_has_another_degree()
    {
        int degree = Account.boxtype;
        Now += SaveData.BoxTaskPeriod - TimeSpan.FromSeconds(1);
        Assert.False(Save.ActivityBoxOverdue());
        Now = Now.AddSeconds(1);
        Assert.True(Save.ActivityBoxOverdue());

        Assert.True(Save.ResetBoxTaskData());
        Assert.NotEqual(degree, Account.boxtype);
        // A list limits the choice, and may name the current degree again; an empty one leaves
        // nothing to choose, so the reset reports false.
        Assert.True(Save.ResetBoxTaskData([Account.boxtype]));
        Assert.False(Save.ResetBoxTaskData([]));
        Assert.DoesNotContain(Account.boxlist.Concat(Account.boxviplist), milestone => milestone.rewards[0].type == RewardType.RandomCard);
    }

    /// <summary>
    /// At 23:30 on the 10th the free summon returns at 04:00 on the 11th; at 02:00 on the 11th it
    /// returns on the 12th, passing over the 04:00 that is two hours away. The tower's start is
    /// 04:00 of the same date, or midnight while four has not come yet, so that it does not lie
    /// ahead of the clock.
    /// </summary>
    [Theory]
    [InlineData("2027-03-10 23:30", "2027-03-11 04:00", "2027-03-10 04:00")]
    [InlineData("2027-03-11 02:00", "2027-03-12 04:00", "2027-03-11 00:00")]
    public void What_is_taken_or_begun_after_midnight_lasts_until_a_later_morning(DateTime night, DateTime nextSummon, DateTime towerStart)
    {
        Now = night;
        Save.UpdateFreeCallDate();
        Save.ResetRankWeeklyReward();
        Save.ResetBossChallenge(resetlevel: true, resetmap: false, resetday: true);
        // The checks must leave times alone that were set just now.
        RunGuards();

        Assert.Equal((nextSummon, nextSummon.AddDays(6), towerStart),
            (Account.freeCallHero, Account.rankTime, Save.bosschallengesave.starttime));
    }

    [Fact]
    public void The_developers_jumps_age_what_is_running_and_leave_the_rest_unset()
    {
        Save.Login();
        Save.UpdateBoxStartTime(Now, Save.GetBox(BoxType.GoldBox));
        Save.UsePower(20);

        Save.GoNextDay();
        Save.GoNextHour();
        Restart();

        // The two jumps move running times back by 24 + 1 hours. Unused slots stay at default,
        // from which nothing can be subtracted without leaving DateTime's range.
        Assert.Equal([Now.AddHours(-25), default, default, default], Save.boxsave.Select(slot => slot.starttime));
        Assert.Equal((45, Now.AddHours(-25), default), (Account.power, Account.activityboxtime, Account.newMysLUTime));
        Assert.False(Save.Login());
    }

    /// <summary>
    /// Runs the checks on stored times together. They must change nothing while the device clock is
    /// merely wrong, and are also run after the game's time has really gone back.
    /// </summary>
    static void RunGuards()
    {
        Save.UpdateRelateTimeMonthCard();
        Save.UpdateRelatePowerTime();
        Save.UpdateRelateTimeBC();
        Save.UpdateRelateTimeRankWeek();
        Save.UpdateRelateTimeShopMysteryLaste();
        Save.UpdateRelateTimeActivityBox();
    }

    [Fact]
    public void The_servers_clock_runs_on_by_itself()
    {
        // The server's time is taken as it is, even in 1970, where a device clock so far behind
        // would give way to the kept time. It moves on with the 30 seconds that Host runs.
        TimeUtil.Synchronise(new DateTime(1970, 1, 2, 8, 0, 0));
        Host.Run(30);
        Assert.Equal(new DateTime(1970, 1, 2, 8, 0, 30), TimeUtil.GetNowTime());

        // Null ends the use of the server's time, and the device clock counts again.
        TimeUtil.Synchronise(null);
        Assert.Equal(Now, TimeUtil.GetNowTime());
    }
}
