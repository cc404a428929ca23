/*
 * Three errands that collect rewards already earned: from the task wall, from master tasks and
 * practice battles, and from the activity market. Game state such as the red points tells whether
 * there is something to fetch, and Next first turns to the tab that holds it, then picks a
 * claimable row or chest there. The tab is chosen again at each call, so the errand moves on by
 * itself once a tab is emptied.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>Whatever the task wall has to give: daily tasks and their chests, level rewards, the box track, achievements.</summary>
sealed class Tasks(Hands hands) : Errand(hands)
{
    /// <summary>
    /// Holds the badge checks as delegates, so they are asked at each use and not once at start.
    /// The order is the order in which tabs are visited.
    /// </summary>
    static readonly (MissionShowType Tab, string Button, Func<bool> HasBadge)[] tabs =
    [
        (MissionShowType.Daily, "dailyButton", RedPointState.GetDailyTaskState),
        (MissionShowType.Level, "levelButton", RedPointState.GetLevelRewardState),
        (MissionShowType.Box, "boxButton", RedPointState.GetBoxTaskState),
        (MissionShowType.AchievementComp, "achvCompButton", RedPointState.GetCompositeAchievementState),
        (MissionShowType.AchievementBattle, "achvBattleButton", RedPointState.GetBattleAchievementState),
        (MissionShowType.AchievementCup, "achvCupButton", RedPointState.GetTotalAchievementState),
    ];

    protected override HubEntry Door => Doors.Missions;

    protected override bool IsWanted => RedPointState.GetAllAchievementState();

    protected override UiObject? Next(GPanelBase screen)
    {
        if (screen is not MissionPanel wall) return null;
        var lit = Array.FindAll(tabs, tab => tab.HasBadge());
        // Stays on the open tab while it has a badge, and otherwise takes the first lit one: from
        // an emptied Level tab with Daily and Box lit, he goes to Daily.
        return lit.Any(tab => tab.Tab == wall.missionShowType) ? OnPage(wall) : wall.gcom.Child(lit[0].Button);
    }

    static UiObject? OnPage(MissionPanel wall)
    {
        // Rows come before chests, because ?? looks at a chest only when no row can be claimed.
        // The VIP chests are considered for VIPs alone. The last arm serves both remaining
        // achievement tabs, which share one list.
        return wall.missionShowType switch
        {
            MissionShowType.Daily => Row("dailyCom")?.Child("button") ?? Box("dailyCom.ActivBtn", DailyTaskProgress.Chests, "c1"),
            MissionShowType.Level => Row("levelCom", "c1")?.Child("Button"),
            MissionShowType.Box => Row("boxCom")?.Child("button") ?? Box("boxCom.normalReward", SaveData.TopRewardCount, "state")
                ?? (Save.IsVip() ? Box("boxCom.vipReward", SaveData.TopRewardCount, "state") : null),
            MissionShowType.AchievementCup => Row("achvCupCom"),
            _ => Row("achvCompBattleCom"),
        };

        UiComponent? Row(string page, string controller = "state") => Claimable(wall.gcom.List($"{page}.list.list"), controller);

        // The chests are found by name plus an index from 0, such as dailyCom.ActivBtn0, and the
        // search stops at the first that can be claimed.
        UiObject? Box(string name, int count, string controller) =>
            Enumerable.Range(0, count).Select(box => wall.gcom.Component(name + box)).FirstOrDefault(box => IsClaimable(box, controller));
    }
}

/// <summary>The rewards of master tasks and of won practice battles.</summary>
sealed class Mastery(Hands hands) : Errand(hands)
{
    protected override HubEntry Door => Doors.MasterTasks;

    protected override bool IsWanted => RedPointState.GetMasterState();

    protected override UiObject? Next(GPanelBase screen)
    {
        if (screen is not TaskGatherPanel tasks) return null;
        // Won practice battles go first, whichever tab is open. An info without a save does not
        // match the pattern and is passed over.
        if (Data.practiceinfos.Find(info => Save.GetPracticeSave(info.id) is { state: 0 }) is { } won) return Practice.ButtonOf(won, tasks);
        return tasks.GetController("c1").Index == (int)TaskGatherPanelType.Master
            ? Claimable(tasks.gcom.List("mastercom.list.list"))?.Child("button")
            : tasks.GetButtonCom(TaskGatherPanelType.Master);
    }
}

/// <summary>The day's sign-in, and the tiers for coins and diamonds spent.</summary>
sealed class Market(Hands hands) : Errand(hands)
{
    protected override HubEntry Door => Doors.Activities;

    protected override bool IsWanted => Tab != null;

    /// <summary>
    /// One tab at a time, sign-in before coins before diamonds; null makes the errand unwanted.
    /// </summary>
    static ActivityPanelType? Tab =>
        Save.CheckCanSignIn(checkTicket: true, checkVip: true) > 0 ? ActivityPanelType.signIn
        : RedPointState.GetCoinCostState() ? ActivityPanelType.CoinCost
        : RedPointState.GetDiamondCostState() ? ActivityPanelType.DiamondCost
        : null;

    /// <summary>
    /// The first arm must stay first: the two below act on whatever page is open and rely on it
    /// being the wanted one.
    /// </summary>
    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        ActivityPanel market when market.PagIndex != Tab => market.GetButtonCom(Tab!.Value),
        ActivityPanel { Page: SignInComponent calendar } => calendar.gcom.Child("signInBtn"),
        ActivityPanel market => Claimable(market.Page.gcom.List("list"), "c1")?.Child("Button"),
        _ => null,
    };
}
