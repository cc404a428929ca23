/*
 * Decides whether tasks, achievements, the box track and the activities have something to collect.
 * Broad questions such as GetAllAchievementState and GetTaskState join narrower ones with "or", so
 * one hit is enough to light the badge. Nothing is stored here: progress, goals and end times are
 * read afresh from the save, the tables and the clock. Many goals are fetched with "?.", and a
 * comparison with null is false, which is how a record without a row drops out.
 */
namespace Lampshore.Game;

// The badges of tasks, achievements and activities.
public static partial class RedPointState
{
    /// <summary>
    /// AllAchievements matches neither kind, so the filter in GetAchievementStateByType lets rows
    /// of both through.
    /// </summary>
    const int GeneralAchievements = 0, BattleAchievements = 1, AllAchievements = -1;

    // Master tasks and practice

    public static bool GetMasterState() => GetMasterTrainState() || Data.practiceinfos.Any(IsUnrewarded);

    /// <summary>
    /// A finished, unclaimed task of another stage than the current one does not count.
    /// </summary>
    public static bool GetMasterTrainState()
    {
        int stage = Save.CurrentLockStage();
        return Save.tasklist.Exists(task =>
            task.GetInfo() is { } row && row.GetCondition() >= row.finishcount && task.state != Claimed && row.stage == stage);
    }

    public static bool GetTrainState(PracticeType type) =>
        Data.practiceinfos.Any(practice => practice.type == type && IsUnrewarded(practice));

    /// <summary>
    /// A practice with no saved record fails the pattern, so it does not count as unrewarded.
    /// </summary>
    static bool IsUnrewarded(PracticeChallengeInfo practice) => Save.GetPracticeSave(practice.id) is { state: 0 };

    // The missions screen

    public static bool GetAllAchievementState() => GetTotalAchievementState() || GetAchievementStateByType(AllAchievements)
        || GetBoxTaskState() || GetDailyTaskState() || GetLevelRewardState();

    public static bool GetTotalAchievementState() =>
        Save.rewardcupsaves.Exists(cup => cup.state != Claimed && Data.GetRewardCupInfo(cup.id)?.RewardCupCount <= Account.rewardcup);

    /// <param name="type">An <see cref="AchievementInfo.Kind"/>; any other number takes all.</param>
    public static bool GetAchievementStateByType(int type) => Save.achievementsaves.Exists(saved =>
        saved.progress < AchievementSave.Tiers && Data.GetAchievenmentInfo(saved.ID) is { } row
        && (type is not (GeneralAchievements or BattleAchievements) || row.Kind == type)
        && row.GetCondition() >= row.Count.Nth(saved.progress + 1));

    /// <summary>
    /// The goal tested is the one after the saved progress: at progress 2 it is Nth(3). A record at
    /// AchievementSave.Tiers has none left and is passed over.
    /// </summary>
    public static bool GetCompositeAchievementState() => GetAchievementStateByType(GeneralAchievements);

    public static bool GetBattleAchievementState() => GetAchievementStateByType(BattleAchievements);

    /// <summary>
    /// "&amp;&amp;" binds tighter than "||", so an overdue activity silences its tasks but not the
    /// milestones already reached.
    /// </summary>
    public static bool GetBoxTaskState() =>
        !Save.ActivityBoxOverdue()
        && Save.boxtasksave.Exists(task => task.State != Claimed && task.Progress >= task.GetInfo()?.GetCondition())
        || UnclaimedBoxMilestones().Any();

    /// <summary>The rewards of the box track that have been reached and not taken, in their order; a member's among them.</summary>
    public static IEnumerable<ActivityRewardList> UnclaimedBoxMilestones()
    {
        List<ActivityRewardList>[] tracks = Save.IsVip() ? [Account.boxlist, Account.boxviplist] : [Account.boxlist];
        // Stages run from 0, and within a stage the common track precedes the member's: two stages
        // give common 0, member 0, common 1, member 1. A missing track or entry becomes null,
        // which OfType drops.
        return Enumerable.Range(0, BoxTaskPanel.GetBoxTaskStage())
            .SelectMany(stage => tracks.Select(track => track?.ElementAtOrDefault(stage)))
            .OfType<ActivityRewardList>().Where(milestone => milestone.state == 0);
    }

    /// <summary>
    /// Chests are numbered from 0 here, and one in the state Claimable suffices even when no single
    /// task can be claimed.
    /// </summary>
    public static bool GetDailyTaskState() => Save.dailytasksaves.Exists(CanBeClaimed)
        || Enumerable.Range(0, DailyTaskProgress.Chests).Select(Save.dailytaskprogress.StateOf).Contains(ClaimState.Claimable);

    public static bool CanBeClaimed(DailyTaskSave task) => task.state == 0 && task.progress >= task.GetInfo()?.GetCondition();

    public static bool GetLevelRewardState() =>
        Save.levelrewardsaves.Exists(reward => reward.State != Claimed && Data.GetLevelRewardInfo(reward.ID)?.level <= Account.accountlv);

    // Activities

    public static bool GetTaskState() =>
        GetSignInState() || GetPayRewardState() || GetCoinCostState() || GetDiamondCostState() || GetLottoState() || GetBackRewardState();

    public static bool GetSignInState() => Save.CheckCanSignIn(checkTicket: true, checkVip: true) > 0;

    /// <summary>
    /// A tier whose target equals the total paid is already reached.
    /// </summary>
    public static bool GetPayRewardState() => !Save.IsTopUpOver && !HasEndedOnline(Account.payrewardendtime)
        && Save.payrewardsaves.Exists(tier => tier.State != Claimed && tier.target <= Account.ActTotlePay);

    public static bool GetCoinCostState() => !HasEndedOnline(Account.coinTimeE) && HasReachedTier(Save.coinCostSaves, Account.coinCost);

    public static bool GetDiamondCostState() => !HasEndedOnline(Account.diaTimeE) && HasReachedTier(Save.diamondCostSaves, Account.diaCost);

    public static bool GetBackRewardState() => !RebatePage.IsOver
        && Save.backRewardSave.rewards.Exists(reward => reward.state == 0 && reward.extravalue <= Account.brewardpay);

    public static bool GetLottoState() => GetLottoDrawButtonState(1) || GetLottoRewardBoxState();

    public static bool GetLottoDrawButtonState(int count) => !LottoDraw.IsOver && Account.lottoRemain >= count;

    /// <summary>
    /// Passes each index to the overload below; with no entries in lottoGains the answer is false.
    /// </summary>
    public static bool GetLottoRewardBoxState() => Enumerable.Range(0, Account.lottoGains.Count).Any(GetLottoRewardBoxState);

    /// <summary>
    /// The index is checked before lottoGains is read, so one out of range answers false. A true
    /// entry rules the box out, and a missing target fails the comparison.
    /// </summary>
    public static bool GetLottoRewardBoxState(int index) =>
        !LottoDraw.IsOver && Account.lottoGains.HasIndex(index) && !Account.lottoGains[index]
        && Account.lottoCount >= GameManager.netdata.lottoActivityRightList.ElementAtOrDefault(index)?.target;

    public static bool GetOrangeState() => Account is { CurrentOrangeActID: not 0, OrangeActState: not Claimed };

    /// <summary>
    /// Outside the internet version an end date is ignored, and an unset one never ends the
    /// activity. The end itself is already over: with an end at 12:00, the answer turns true at
    /// 12:00 sharp.
    /// </summary>
    static bool HasEndedOnline(DateTime end) => GameManager.IsInternetVersion() && end.IsSet() && end <= TimeUtil.GetNowTime();

    /// <summary>
    /// Reaching the exact cost is enough: with unclaimed tiers at 100 and 300, spending 100 gives
    /// true and 99 gives false.
    /// </summary>
    static bool HasReachedTier(List<MouldDataSave> tiers, int spent) =>
        tiers.Exists(tier => tier.state != Claimed && tier.costNum <= spent);
}
