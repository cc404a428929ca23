namespace Lampshore.Game;

// Signing in, and the gifts and offers that need no server.
public sealed partial class SaveData
{
    const int ActivitySignDays = 7;

    bool IsUnsignedDay => Today > account.signInTime.Date;

    /// <summary>2 when today's reward waits, 1 when only its extra does (and is asked about), else 0.</summary>
    /// <param name="checkVip">The extra counts for members only.</param>
    public int CheckCanSignIn(bool checkTicket, bool checkVip)
    {
        UpdateRelateTimeSignIn();
        if (IsUnsignedDay) return 2;
        return checkTicket && (!checkVip || IsVip()) && !account.signInGainTicket ? 1 : 0;
    }

    /// <summary>The player has signed in for today, with or without the extra.</summary>
    public void UpdateSignInInfo(bool ticket) => ChangeAccount(() =>
    {
        account.signInIndex++;
        account.signInGainTicket = ticket;
        account.signInTime = Today;
    });

    public void UpdateSignInGainTicket(bool hasGain) => ChangeAccount(() => account.signInGainTicket = hasGain);

    public void ResetSignInTime(DateTime time) => ChangeAccount(() => account.signInTime = time);

    /// <summary>Starts a new sign-in plan.</summary>
    public void ResetSignInSave(bool resetSignInTime) => ChangeAccount(() =>
    {
        account.signInIndex = 0;
        account.signInRewardsId = Data.RandomOneSignInInfo();
        if (resetSignInTime) account.signInTime = default;
    });

    public void SetUpdateSignDayCount(bool add) => ChangeAccount(() => CountOrReset(ref account.SignDayCount, add));

    public void SetUpdateMonthSignDayCount(bool add) => ChangeAccount(() => CountOrReset(ref account.MonthSignDayCount, add));

    /// <summary>The tier's rewards become the days of the activity sign-in.</summary>
    public void ResetActivitySign(MouldData tier) =>
        Change(SaveTables.ActivitySign, () =>
            activitySignSave.rewards = [.. tier.rewards.Take(ActivitySignDays).Select(GameManager.Drawn)]);

    public void UpdateActivitySignCan(bool iscan) => ChangeAccount(() => account.actsigncan = iscan ? 0 : 1);

    public void UpdateActivitySignCount(bool add) => ChangeAccount(() => CountOrReset(ref account.ActivitySign, add));

    /// <summary>A limited pack has been bought.</summary>
    public void AddNewComerGiftSave(int id) => Change(SaveTables.NewComer, () => newcomersave.Add(id));

    public void UpdateNewComerGift(DateTime time) => ChangeAccount(() => account.ncgift = time);

    /// <summary>The gift that is running does not count against today's.</summary>
    public void SetUpdateNewComerGiftCount() => ChangeAccount(() => account.nccount = -1);

    public void SetUpdateNewComerGiftCount(bool add) => ChangeAccount(() => CountOrReset(ref account.nccount, add));

    public void SetUpdateNewComerGiftID(int id) => ChangeAccount(() => account.ncid = id);

    public void SetUpdateNewComerGiftSpecial() => ChangeAccount(() => account.ncspecial = 1);

    public void UpdateNewComerGiftNextCheckDay(int day) => ChangeAccount(() => account.ncNextCheckDay = day);

    public HolidayGiftState? GetHolidayGiftBagState(DateTime start) => account.HolidayGiftBagState.Find(gift => gift.time == start);

    public void SaveHolidayState() => StoreAccount();

    /// <summary>The holiday gift with this start has been bought.</summary>
    public void UpdateHolidayState(DateTime start) =>
        Change(SaveTables.Account, account.HolidayGiftBagState.FindLast(gift => gift.time == start), gift => gift.state = 1);

    public void UpdateCarnivalActivityTime(DateTime time) => ChangeAccount(() => account.CarnivalActTime = time);

    public void ResetCarnivalRewardList(List<Reward> rewards) => ChangeAccount(() => account.CarnivalActRewardList = [.. rewards ?? []]);

    public void UpdateCarnivalActivityState(int state) => ChangeAccount(() => account.CarnivalActState = state);

    public void UpdateCarnivalActivityNeedNotice(int state) => ChangeAccount(() => account.CarnivalActNeedNot = state);

    public void UpdateOrangeActivityTime(DateTime time) => ChangeAccount(() => account.OrangeActTime = time);

    /// <summary>Empties the list of orange heroes on offer, or else adds or removes one.</summary>
    public void UpdateOrangeActivityID(int id, bool add, bool clear) => ChangeAccount(() =>
    {
        if (clear) account.OrangeActIDList.Clear();
        else if (add) account.OrangeActIDList.Add(id);
        else account.OrangeActIDList.Remove(id);
    });

    public void UpdateCurrentOrangeID(int id) => ChangeAccount(() => account.CurrentOrangeActID = id);

    public void UpdateOrangeActivityState(int state) => ChangeAccount(() => account.OrangeActState = state);
}
