/*
 * Shows the achievements of one kind as cards and lets the player claim their tiers one after the
 * other. Selected fetches and sorts the list for the current tab, while Refresh redraws the same
 * list in its old order. A card's tier and state are worked out from the number of claimed tiers
 * in the save and the achievement's present count. A claim raises that number, which moves the
 * card to its next tier, and adds a trophy. ShowCups also serves the trophy page.
 */
namespace Lampshore.Game;

/// <summary>The mission screen's page of achievements, for both of their tabs. Every claimed tier is also a trophy.</summary>
public sealed class AchievementCompBattleCom(MissionPanel screen, UiComponent component) : MissionPage(screen, component)
{
    const int General = 0, Battle = 1;

    /// <summary>Sorted only when the tab is chosen, so that a claimed card stays under the focus.</summary>
    List<AchievementInfo> achievements = [];

    /// <summary>
    /// Read from the screen at each use, because one page object serves both tabs.
    /// </summary>
    int Kind => MissionPanel.Existing.missionShowType == MissionShowType.AchievementComp ? General : Battle;

    /// <summary>The cups of all these kinds of achievement, on a "Mission/Cups".</summary>
    public static void ShowCups(UiComponent shelf, params int[] kinds)
    {
        List<CupCount> counts = [.. kinds.Select(Save.GetAchievementCount)];
        shelf.Component("copper").Title = $"x{counts.Sum(cups => cups.copper)}";
        shelf.Component("silver").Title = $"x{counts.Sum(cups => cups.silver)}";
        shelf.Component("gold").Title = $"x{counts.Sum(cups => cups.gold)}";
    }

    public static void ShowAllCups(UiComponent shelf) => ShowCups(shelf, General, Battle);

    public override void Selected()
    {
        achievements = [.. Data.GetAchievenmentInfoByKind(Kind).OrderBy(info => RankOf(StateOf(info))).ThenByDescending(ClaimedTiers)];
        Refresh(focused: 0);
        list.Scroll.SetY(0);
    }

    public override void Refresh() => Refresh(FocusedCard);

    /// <summary>
    /// An achievement without a save entry has no claimed tier yet.
    /// </summary>
    static int ClaimedTiers(AchievementInfo info) => Save.GetAchievementSave(info.ID)?.progress ?? 0;

    /// <summary>
    /// The number of claimed tiers is also the index of the next one: after 1 claim it is index 1,
    /// the second tier. When all are claimed the last index is kept, so that the card still has a
    /// tier to show.
    /// </summary>
    static int TierOf(AchievementInfo info) => Math.Min(ClaimedTiers(info), AchievementSave.Tiers - 1);

    /// <summary>
    /// Measured against the next unclaimed tier, so a count that has passed two targets is claimed
    /// in two steps.
    /// </summary>
    static ClaimState StateOf(AchievementInfo info) =>
        StateOf(ClaimedTiers(info) >= AchievementSave.Tiers, info.GetCondition() >= info.Count[TierOf(info)]);

    void Refresh(int focused)
    {
        ShowCups(gcom.Component("cups"), Kind);
        ShowCards(achievements, ShowCard, focused);
    }

    UiObject ShowCard(UiComponent card, AchievementInfo info)
    {
        int tier = TierOf(info);
        var state = StateOf(info);
        // Capped by the last target, not by the current tier's. With targets 10, 50 and 100, a
        // count of 120 becomes 100.
        int count = state == ClaimState.Claimed ? info.Count[^1] : Math.Min(info.GetCondition(), info.Count[^1]);
        card.Controller("state").Index = (int)state;
        card.Component("n12").Controller("star").Index = ClaimedTiers(info);
        card.Text("n3").Text = info.GetTitle(tier);
        card.Text("n5").Text = TaskGoal.OnPaper(info.GetDes(tier));
        card.Text("n4").Text = state == ClaimState.Claimed
            ? $"{count}/{count}"
            : $"{TaskGoal.Short(count)}/{TaskGoal.Short(info.Count[tier])}";
        card.Progress("n60").Value = TaskGoal.Percent(count, info.Count[tier]);
        RewardItem.Fill(card.List("list"), info.Rewardlist[tier]);
        card.SetClick(() => OnClickButton(info));
        return card;
    }

    void OnClickButton(AchievementInfo info)
    {
        // The state is worked out anew at the click, not taken from the time the card was drawn.
        switch (StateOf(info))
        {
            case ClaimState.Claimed:
                Ui.Notice("当前成就已全部领取");
                break;
            case ClaimState.Open:
                Ui.Notice("当前成就未达成");
                break;
            default:
                // The reward is picked while the progress still points to this tier; once the
                // progress is saved, TierOf gives the next.
                Claim(info.Rewardlist[TierOf(info)], _ =>
                {
                    Save.SetSaveAchievementProgress(info.ID);
                    Save.AddRewardCup(1);
                });
                break;
        }
    }
}
