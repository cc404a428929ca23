namespace Lampshore.Game;

// The rewards for the number of matches in a week, and what else is due when the lobby gets the focus.
public sealed partial class BattleReadyPanel
{
    const int WeeklyTiers = 6;
    const float CountSeconds = .5f;

    List<RankRewardCom> rankRewardComponents;
    int shownSeconds = -1;

    /// <summary>The week's reward is looked for once in an opening.</summary>
    bool takereward;

    public void CheckRankWeeklyReward()
    {
        Save.UpdateRelateTimeRankWeek();
        if (Account.rankTime > TimeUtil.GetNowTime()) return;
        Save.ResetRankWeeklyReward();
        RefreshRankWeeklyRewardList();
    }

    public void RefreshRankWeeklyRewardList()
    {
        var tiers = TiersOfWeek();
        foreach (var (index, widget) in rankRewardComponents.Index()) widget.Refresh(tiers.ElementAtOrDefault(index));
        gcom.Progress("curMatchProgress").Value = Account.rankCount;
        RefreshRankWeeklyRewardShow();
    }

    public void RefreshRankWeeklyRewardShow()
    {
        gcom.Text("curMatchCount0").SetVar("count", Account.rankCount);
        gcom.Progress("curMatchProgress").TweenValue(Account.rankCount, CountSeconds);
        rankRewardComponents.ForEach(widget => widget.RefreshRewardListState());
    }

    /// <summary>A climb on the leaderboard comes first; closing it leads here again.</summary>
    public void CheckSendRankReward()
    {
        if (Account.midQuitInfo != null || RankSettlement.IsPending) return; // between two screens of a settlement
        RefreshRankWeeklyRewardShow();

        int before = App.beforeBattleRank;
        if (Data.GetMyRank() < before)
        {
            App.beforeBattleRank = 0;
            TopChangePanel.GetInstance().Refresh(before);
            return;
        }

        if (takereward) return;
        takereward = true;
        if (TiersOfWeek().Take(WeeklyTiers).FirstOrDefault(IsDue) is { } due)
            RewardPubPanel.Claim(due.rewards, _ => Save.UpdateRankWeeklyRewardGain(Account.rankCount));

        static bool IsDue(RankReward tier) => Account.rankGain < tier.value && tier.value <= Account.rankCount;
    }

    /// <summary>With the cards that were drawn for them when the week began.</summary>
    static List<RankReward> TiersOfWeek()
    {
        var cards = new Queue<int>(Account.rankCardIds);
        return Data.GetRankRewardList(Account.rankDan).ConvertAll(tier => tier.Copy(tier.rewards.ConvertAll(Resolve)));

        Reward Resolve(Reward reward) =>
            reward.type == RewardType.RandomCard && cards.TryDequeue(out int hero) ? new(RewardType.Card, hero, reward.count) : reward;
    }

    void InitWeek()
    {
        rankRewardComponents = [.. Enumerable.Range(0, WeeklyTiers).Select(i => new RankRewardCom(gcom.Component($"rankReward{i}")))];
        RefreshRankWeeklyRewardList();
        CountWeekDown();
        mono.OnUpdate = CountWeekDown;
    }

    void CountWeekDown()
    {
        CheckRankWeeklyReward();
        int seconds = (int)(Account.rankTime - TimeUtil.GetNowTime()).TotalSeconds;
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        gcom.Text("remainTimeText").Text = GameManager.TimeShowText(seconds, showChinese: true, needUbb: true, dontshowh: false);
    }
}
