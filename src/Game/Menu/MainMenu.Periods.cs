using System.Collections;

namespace Lampshore.Game;

// What begins and ends with time: the day's tasks and sign-ins, the orange card, the box tasks and the membership.
public sealed partial class MainMenu
{
    /// <summary>Counts from the player's first look at an orange card.</summary>
    static readonly TimeSpan betweenOrangeCards = TimeSpan.FromDays(3);

    public static bool TodayLoginCanGetReward() =>
        Save.dailytasksaves.Exists(task => task.GetInfo()?.type == TaskType.TodayLogin && RedPointState.CanBeClaimed(task));

    public static bool CheckActivitySign() => ActivitySignCom.HasDaysLeft && Account.actsigncan == 0;

    /// <summary>Ends an orange card whose time is up, and answers whether the next is due. One never looked at stays.</summary>
    public static bool CheckOrangeActivity()
    {
        OrangeOffer.EndIfOver();
        return Account.CurrentOrangeActID == 0 && Account.OrangeActIDList.Count > 0 && TimeCanSendOra();
    }

    public static bool TimeCanSendOra() => Now >= (Account.OrangeActTime + betweenOrangeCards).Date;

    /// <summary>Renews the box tasks when their period is over. False when rewards of the old one have to be given first.</summary>
    /// <param name="notice">Gives them, after a dialog.</param>
    public bool CheckBoxTask(bool notice)
    {
        Save.UpdateRelateTimeActivityBox();
        if (!Save.ActivityBoxOverdue()) return true;
        if (!RedPointState.UnclaimedBoxMilestones().Any())
        {
            BeginBoxPeriod();
            return true;
        }
        if (!notice) return false;

        List<Reward> rewards = [.. RedPointState.UnclaimedBoxMilestones().SelectMany(milestone => milestone.rewards)];
        dontcheck = rewards.Count > 0; // the chain goes on after the rewards, not after the dialog
        Ui.AddNoticePanel("活跃豪礼任务已刷新", showno: false, () => Give(rewards, together: BeginBoxPeriod));
        return false;
    }

    /// <summary>It outlives the hub, and only one runs at a time.</summary>
    public static void StartMonthlyPassRemainTimeCountdown()
    {
        if (App.membershipCountdown is { IsRunning: true } || !Save.IsVip()) return;
        Current?.RefreshBadge(Entries.Shop);
        App.membershipCountdown = App.StartSequence(CountdownMonthlyPassRemainTime());
    }

    static IEnumerator CountdownMonthlyPassRemainTime()
    {
        while (Save.IsVip())
        {
            if (ShopPanel.Current is { } shown && shown.IsShow()) shown.RefreshMonthlyPassRemainTime();
            yield return Wait.FixedStep;
        }
        if (ShopPanel.Current is { } shop) // anywhere else the news can wait for the next return to the hub
        {
            EndMembership();
            shop.SetMonthlyPassBuyState(hasBuy: false);
        }
        Current?.RefreshBadge(Entries.Shop);
    }

    void TellOfEndedMembership()
    {
        if (IsInFront && Account.monPassExpTime.IsSet() && !Save.IsVip()) EndMembership();
    }

    static void EndMembership()
    {
        Save.Atomically(() =>
        {
            Save.UpdateMonthlyPassExpirationTime(reset: true);
            Save.ResetBoxWaitState();
        });
        Ui.AddNoticePanel("您的会员已经到期！", showno: false, yesact: null);
        BoxListPanel.Current?.RefushBoxUi();
        Ui.RefreshAccount();
    }

    /// <summary>Grants the rewards, in one transaction with <paramref name="together"/>, and shows them.</summary>
    /// <param name="then">Runs afterwards for certain, so no offer may lead the player away.</param>
    static void Give(List<Reward> rewards, Action? together = null, Action? then = null)
    {
        var grant = Save.Atomically(() =>
        {
            var granted = Grant.Give(rewards);
            together?.Invoke();
            return granted;
        });
        RewardPubPanel.GetInstance().Refresh(grant.Rewards, dontsave: true, grant.Steps, act: then, isGuide: then != null);
    }

    void BeginBoxPeriod()
    {
        Save.ResetBoxTaskData();
        RefreshBadge(Entries.Missions);
    }

    /// <summary>What cannot be given now, because of a lesson or another screen, is given at the next return to the hub.</summary>
    void CheckNextDay()
    {
        if (IsInFront && !UIControlG.IsOnGuideControl && !control.StopReceivingTouch) ShowFirst(OfferSignIn, RenewBoxTasks, ShowHandedOver);
        RefreshRedPoint();
    }
}
