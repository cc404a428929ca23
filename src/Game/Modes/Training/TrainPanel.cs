/*
 * Lists the practice challenges of one PracticeType as cards and lets each be fought or its reward
 * claimed. StateOf reads a challenge's state from the save, Refresh sorts by it, and ShowCards
 * gets ShowEntry to fill each card. OnClick asks for the state again, then claims or leaves for
 * battle. A claim changes the order, so the cards are built anew afterwards.
 */
namespace Lampshore.Game;

/// <summary>The task hub's page of one kind of practice battles. Each pays once, after its first win, and can be fought at will.</summary>
public sealed class TrainPanel : TaskPage
{
    const int RewardTaken = 1;

    readonly TaskGatherPanel screen;
    readonly PracticeType type;

    public TrainPanel(TaskGatherPanel screen, UiComponent component, PracticeType type) : base(component, listPath: "list")
    {
        this.screen = screen;
        this.type = type;
        Refresh(focused: 0);
    }

    /// <summary>
    /// No save entry means not yet won; an entry means won, and its state 1 means the reward was
    /// taken. An entry with state 0 is therefore reached but not claimed.
    /// </summary>
    static ClaimState StateOf(PracticeChallengeInfo info)
    {
        var won = Save.GetPracticeSave(info.id);
        return StateOf(claimed: won?.state == RewardTaken, reached: won != null);
    }

    void Refresh(int focused)
    {
        List<PracticeChallengeInfo> infos =
            [.. Data.GetPracticeChallengesByType(type).OrderBy(info => RankOf(StateOf(info))).ThenBy(info => info.id)];
        ShowCards(infos, ShowEntry, focused);
    }

    UiObject ShowEntry(UiComponent entry, PracticeChallengeInfo info)
    {
        entry.Controller("state").Index = (int)StateOf(info);
        entry.Text("name").Text = info.name;
        entry.Loader("icon2").Source = "ui://Lib/" + info.icon;
        // ShowBoss reads texts 0 to 2, so a list with fewer than three is replaced by "0" and two
        // empty strings.
        if (type == PracticeType.BattleType) entry.Text("desText").Text = info.des.FirstOrDefault("");
        else ShowBoss(entry, info.des is [_, _, _, ..] ? info.des : ["0", "", ""]);
        RewardItem.Fill(entry.List("rewardlist"), info.rewards);

        var button = entry.Button("button");
        button.SetClick(() => OnClick(info));
        return button;
    }

    static void ShowBoss(UiComponent entry, List<string> texts)
    {
        // A first text that is no number gives an empty degree list.
        entry.List("degree").ItemCount = int.TryParse(texts[0], out int marks) ? marks : 0;
        entry.Text("bossdes").Text = texts[1];
        entry.Text("method").Text = texts[2];
    }

    void OnClick(PracticeChallengeInfo info)
    {
        // Only a claimable card pays. Any other, claimed ones included, leads to the battle.
        if (StateOf(info) != ClaimState.Claimable)
        {
            TaskWay.LeaveFor(() => BattleReadyPanel.BattleTest(1, BattleType.BattleTeamTrain, info.id));
            return;
        }
        RewardPubPanel.Claim(info.rewards, _ => Save.UpdatePracticeSave(info.id, RewardTaken));
        int claimable = Data.GetPracticeChallengesByType(type).Count(practice => StateOf(practice) == ClaimState.Claimable);
        // The focus keeps its index but goes no further than the last claimable card: at index 3
        // with 3 left it becomes Min(3, 2) = 2, and with none left it is 0.
        Refresh(Math.Min(FocusedCard, Math.Max(claimable - 1, 0)));
        if (claimable == 0) screen.control.SetLastSelcetUITV(screen.control); // one OK too many would begin a battle
        screen.RefreshBadges();
    }
}
