/*
 * Shows the sign-in plan and claims from it, with the account in the save as the only record of
 * progress. Refresh draws a new plan if one is due, then sets the button, the days and today's
 * prize from the current stage. Tick compares that stage and the membership with what was last
 * shown, and refreshes on a difference. SignIn acts on the stage as it is at the press: it takes
 * the day, claims the extra, offers membership or says that all is done.
 */
namespace Lampshore.Game;

/// <summary>The calendar of the daily sign-in, in its tab or in its popup. Each sign-in takes the plan's next day.</summary>
public sealed class SignInComponent : ActivityPage
{
    const int PlanDays = 30, ExtraMaterial = 62, ExtraCount = 10;

    /// <summary>The pages of "state".</summary>
    enum Stage { Open, ExtraLeft, Done }

    Stage shownStage;
    bool shownAsMember;

    public SignInComponent(UiComponent component) : base(component) => SetFocusRow(Bind("signInBtn", SignIn));

    /// <summary>Runs when the player has seen what today had to give. The button then offers the membership to whoever lacks it.</summary>
    public Action? Finished { get; init; }

    static Stage Today => Save.CheckCanSignIn(checkTicket: true, checkVip: false) switch
    {
        2 => Stage.Open,
        1 => Stage.ExtraLeft,
        _ => Stage.Done,
    };

    /// <summary>
    /// Sorted by position because signInIndex, the number of days taken, is also the index of the
    /// next day here. Empty when the save's plan id is unknown.
    /// </summary>
    static List<SignInReward> Days => [.. (Data.GetSignInInfo(Account.signInRewardsId)?.rewardList ?? []).OrderBy(day => day.position)];

    static Reward Extra => new(RewardType.Material, ExtraMaterial, ExtraCount);

    public override void Refresh()
    {
        // Comes first, since it can replace the plan and the index that everything below reads.
        DrawPlanIfDue();
        // ShowDay and ShowToday read this field, so it is set before they run.
        shownStage = Today;
        shownAsMember = Save.IsVip();
        SetControllerState("state", (int)shownStage);
        GetController("button").Page = shownStage switch
        {
            Stage.Open => "sign",
            Stage.ExtraLeft => shownAsMember ? "extra" : "join",
            _ => "done",
        };
        gcom.Text("signed").SetVar("number", Account.signInIndex);

        var days = Days;
        var list = gcom.List("signInList");
        list.ItemCount = days.Count;
        foreach (var (index, day) in days.Index()) ShowDay(list[index], index, day);
        ShowToday(days);
    }

    /// <summary>The day turns at midnight, and the player may come back as a member.</summary>
    public override void Tick()
    {
        if (Today != shownStage || Save.IsVip() != shownAsMember) Refresh();
    }

    /// <summary>A finished plan stays until a new day opens, so that its last extra can still be taken.</summary>
    static void DrawPlanIfDue()
    {
        // Valid indexes are 0 to 29. After the thirtieth day the index is 30, which draws a new
        // plan only once the stage is Open again.
        if (Data.GetSignInInfo(Account.signInRewardsId) == null) Save.ResetSignInSave(resetSignInTime: true);
        else if (Today == Stage.Open && Account.signInIndex is < 0 or >= PlanDays) Save.ResetSignInSave(resetSignInTime: false);
    }

    void ShowDay(UiComponent item, int index, SignInReward day)
    {
        var state = TaskPage.StateOf(index < Account.signInIndex, index == Account.signInIndex && shownStage == Stage.Open);
        item.Controller("state").Index = (int)state;
        item.Controller("good").IsOn = day.isGood && state != ClaimState.Claimed;
        item.Text("dayNumberText").SetVar("number", day.position);
        item.StandsFor = state == ClaimState.Claimable ? gcom.Child("signInBtn") : null;
        RewardItem.On(item.Component("rewardCom"), day.reward, named: false);
    }

    void ShowToday(List<SignInReward> days)
    {
        bool isTaken = shownStage != Stage.Open;
        if (days.Count > 0)
        {
            // Taking a day moves the index on, so a taken day is one back: day 5 shows at index 5
            // before the claim and at index 6 after it. The clamp covers index 0 with nothing to
            // step back to, and an index past the end.
            var day = days[Math.Clamp(Account.signInIndex - (isTaken ? 1 : 0), 0, days.Count - 1)];
            var prize = Exhibit(day.reward, "今日");
            prize.GetController("c10").IsOn = isTaken;
            prize.gcom.StandsFor = isTaken ? null : gcom.Child("signInBtn");
        }
        var extra = RewardItem.On(gcom.Component("specialReward"), Extra);
        extra.GetController("c10").IsOn = shownStage == Stage.Done;
        gcom.Text("specialName").Text = extra.Name;
    }

    void SignIn()
    {
        // Midnight may have passed since the last refresh, and TakeDay needs an index inside the
        // plan.
        DrawPlanIfDue();
        if (Today == Stage.Open) TakeDay();
        else if (Today == Stage.Done) Ui.Tell("今天已签到，请明天再来吧！");
        else if (Save.IsVip()) RewardPubPanel.Claim([Extra], _ => Save.UpdateSignInGainTicket(true), Finished);
        else Ui.AddNoticePanel("只有会员才能获取额外奖励\n是否开通获取?", showno: true, () => MonthCardPanel.GetInstance().Open(false));
        Refresh();
    }

    void TakeDay()
    {
        if (Days.ElementAtOrDefault(Account.signInIndex) is not { } day)
        {
            Log.Error("签到信息出错！当前已签到天数为" + Account.signInIndex);
            return;
        }
        // Read once, so that the rewards granted and the membership recorded with them agree. A
        // member gets the extra in the same claim and skips the ExtraLeft stage.
        bool isMember = Save.IsVip();
        List<Reward> rewards = isMember ? [day.reward, new(Extra) { vipReward = true }] : [day.reward];
        RewardPubPanel.Claim(rewards, _ => Save.UpdateSignInInfo(isMember), Finished);
        LeaveAfterRewards();
    }
}
