/*
 * Shows the trophy milestones as cards, below the cups and a bar that leads to the next milestone.
 * Selected sorts the milestones and fills the whole page, while Refresh redraws just the cards. A
 * milestone is claimable when the trophy total has reached its count and the save does not mark it
 * as claimed.
 */
namespace Lampshore.Game;

/// <summary>The mission screen's page of the rewards for trophies. Trophies are never spent: a milestone is a threshold.</summary>
public sealed class AchievementCupCom(MissionPanel screen, UiComponent component) : MissionPage(screen, component)
{
    /// <summary>Sorted only when the tab is chosen, so that a claimed card stays under the focus.</summary>
    List<RewardCupInfo> milestones = [];

    static int Trophies => Save.account.rewardcup;

    public override void Selected()
    {
        // Claimed milestones go to the end, as false sorts before true.
        milestones = [.. Data.rewardcuplist.OrderBy(IsClaimed).ThenBy(milestone => milestone.ID)];
        AchievementCompBattleCom.ShowAllCups(gcom.Component("cups"));
        gcom.Text("n8").Text = $"总奖杯数：{Trophies}";
        ShowWayToNext();
        ShowCards(milestones, ShowCard, focused: 0);
        list.Scroll.SetY(0);
    }

    /// <summary>
    /// The cups and the bar can stay as they are, since claiming a milestone changes no trophy
    /// count.
    /// </summary>
    public override void Refresh() => ShowCards(milestones, ShowCard, FocusedCard);

    static bool IsClaimed(RewardCupInfo milestone) => Save.GetRewardCupSave(milestone.ID)?.state == 1;

    static ClaimState StateOf(RewardCupInfo milestone) => StateOf(IsClaimed(milestone), Trophies >= milestone.RewardCupCount);

    /// <summary>Beyond the last milestone the bar stays full.</summary>
    void ShowWayToNext()
    {
        // The leading 0 is the start of the way to the first milestone. The search below takes the
        // first count ahead, so the rows must rise by count.
        List<int> counts = [0, .. Data.rewardcuplist.Select(milestone => milestone.RewardCupCount)];
        // With counts 10, 30, 60 and 15 trophies, next is 30 and passed is 10, so the bar shows 5
        // of 20. With 60 or more, Find gives 0, the pattern fails and the last count stands in.
        int next = counts.Find(count => count > Trophies) is > 0 and var ahead ? ahead : counts[^1];
        int passed = counts.FindLast(count => count < next);
        gcom.Progress("n21").Value = TaskGoal.Percent(Trophies - passed, next - passed);
        gcom.Text("n21.n2").Text = TaskGoal.Fraction(Trophies - passed, next - passed);
    }

    UiObject ShowCard(UiComponent card, RewardCupInfo milestone)
    {
        card.Controller("state").Index = (int)StateOf(milestone);
        card.Text("desText").Text = TaskGoal.OnPaper($"收集{GameManager.Digits(milestone.RewardCupCount)}个奖杯");
        card.Text("jindu").Text = TaskGoal.Fraction(Trophies, milestone.RewardCupCount);
        card.Progress("bar").Value = TaskGoal.Percent(Trophies, milestone.RewardCupCount);
        RewardItem.Fill(card.List("list"), milestone.RewardList);
        card.SetClick(() => OnClickTotleItem(milestone));
        return card;
    }

    void OnClickTotleItem(RewardCupInfo milestone)
    {
        // A click on an open or claimed card has no effect.
        if (StateOf(milestone) == ClaimState.Claimable) Claim(milestone.RewardList, _ => Save.UpdateRewardCupState(milestone.ID));
    }
}
