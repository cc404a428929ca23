/*
 * Runs the ranked lobby: the rank badge, the chests and next reward, the two commanders, and the
 * buttons to the other ranked screens. Init binds the buttons and sets up the weekly rewards; Show
 * then calls Refresh, which redraws the rank and opens the one screen that is due first. As later
 * screens close, onPanelBack leads to CheckSendRankReward, so the remaining steps follow one after
 * another. The state lives in Save.account and App, and is read anew at each refresh.
 */
namespace Lampshore.Game;

/// <summary>The ranked lobby. Whatever the last match has left unsettled is settled when it opens.</summary>
public sealed partial class BattleReadyPanel() : ScreenPanel<BattleReadyPanel>("battleready", "BattleReadyPanel")
{
    internal const string Music = "BGM_MAIN_MAP";

    const int TierChests = 3, MatchCell = 3;
    const float ChestZoom = 68, CommanderZoom = 116;

    public RankInfoCom rankInfoCom { get; private set; }

    static Account Account => Save.account;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        rankInfoCom = new(gcom.Component("rankInfo"));
        Ui.AddAccountBar(gcom.Component("account"));

        UiObject[] buttons =
        [
            Bind("RankNoteBtn", () => RankDescriptionPanel.GetInstance().Show(true)),
            Bind("topRankBtn", () => TopRankPanel.GetInstance().Show(true)),
            Bind("startMatchBtn", StartRankedMatch),
            Bind("historyRecordBtn", () => HistoryRecordPanel.GetInstance().Show(true)),
            Bind("SeasonRewardBtn", () => BigRankRewardPanel.GetInstance().Show(true)),
        ];
        gcom.Child("chestBanner").StandsFor = gcom.Child("RankNoteBtn"); // the rules say which score wins a chest
        gcom.Child("rewardBanner").StandsFor = gcom.Child("SeasonRewardBtn");
        // startX counts from 0 and the Appoint numbers from 1, so both mean the third button,
        // startMatchBtn. Down from it leads to the fourth, historyRecordBtn.
        control = ControlUITVG.On(gcom).Fill(buttons.Length, buttons, startX: MatchCell - 1);
        foreach (var button in buttons) button.Get<TVBtnG>()!.AppointUpBtn = MatchCell; // the others lie in the corners below it
        control.buttons[MatchCell - 1].AppointDownBtn = MatchCell + 1;
        control.backBtn = Bind("closeBtn", Leave);
        control.onPanelBack = CheckSendRankReward;

        InitWeek();
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (!show || !gcom.Exists()) return;
        App.backtype = BackMainType.BattleReady;
        Audio.ChangeBGM(Music);
        if (!Lessons.Ranked.IsOver) RankGuide01.Start();
        Refresh();
        TellOfRankReset();
    }

    public void Refresh()
    {
        RefreshRankInfo();
        // Must precede the reading of midQuitInfo, so that no record is shown which this call
        // drops.
        MatchRecords.DropUnusable();
        // One matter at a time: an interrupted match, then a pending settlement, then rewards.
        // CheckSendRankReward repeats the first two checks because it also runs when a panel
        // closes, without passing through here.
        if (Account.midQuitInfo is { } record) ShowInterruptedMatch(record);
        else if (RankSettlement.IsPending) RankChangePanel.GetInstance().Refresh(complete: null);
        else CheckSendRankReward();
    }

    public void RefreshRankInfo()
    {
        var tier = Data.getRankInfoByID(Account.rank);
        rankInfoCom.Refresh(tier);
        ShowTierChests([.. tier.rewardbox.Take(TierChests)]);
        ShowNextReward();
        ShowCommanders();
        RefreshRedPoint();
    }

    public void RefreshRedPoint() => gcom.Button("SeasonRewardBtn").Controller("redPoint").IsOn = RedPointState.GetBigRankRewardState();

    /// <summary>A developer first chooses the opponents' tier.</summary>
    static void StartRankedMatch()
    {
        // For a ranked match BattleTest checks the deck itself; the developer's way does not go
        // through it and so checks here.
        if (!TestBuild.IsOn) BattleTest(BattleManager.RankedPlayers, BattleType.BattleRank, 0);
        else if (CheckDeck()) ChooseRankPanel.GetInstance().Refresh(null);
    }

    static void ShowInterruptedMatch(BattleRecordInfo record)
    {
        // A match that was finished and won shows the victory first and passes the standings on as
        // the next step; otherwise the standings come at once.
        if (record.isEnd && record.IsWin()) VictoryPanel.GetInstance().Refresh(0, ShowStandings);
        else ShowStandings();

        void ShowStandings() => BattleResultPanel.GetInstance().Refresh(record);
    }

    static void TellOfRankReset()
    {
        string key = $"ResetRank{NetManager.GetCharacterId()}";
        if (Settings.Get(key) < 1) return;
        // Cleared and flushed before the notice appears, so that it is not told again at the next
        // opening.
        Settings.Set(key, 0);
        Settings.Flush();
        Ui.AddNoticePanel("您的段位已重置，可以再次领取段位奖励", showno: false, yesact: null);
    }

    /// <summary>The player faces the nearest neighbour on the leaderboard who is not a double.</summary>
    void ShowCommanders()
    {
        int place = Data.GetMyRank();
        // Distance counts both ways: for place 20, ranknum 21 beats 18, and of two equally near
        // the first in aisave wins. When nobody has a different commander the result is null, and
        // the rival's graph is left as it is.
        var rival = Save.aisave.Where(ai => ai.chessplayer != Account.ChessPlayerId).MinBy(ai => Math.Abs(ai.ranknum - place));
        RankedLooks.ShowCommander(gcom.Graph("commander"), Account.ChessPlayerId, CommanderZoom);
        if (rival != null) RankedLooks.ShowCommander(gcom.Graph("rival"), rival.chessplayer, CommanderZoom);
    }

    void ShowTierChests(List<int> kinds)
    {
        gcom.Child("n383").Visible = kinds.Count > 0;
        // One to three chests select pages 0 to 2. With none the controller gets -1, and n383 is
        // hidden.
        SetControllerState("c1", kinds.Count - 1);
        foreach (var (index, kind) in kinds.Index())
            gcom.Graph($"nbox{index + 1}").Host(GameManager.InitChest((BoxType)kind, "idle2").Owner, ChestZoom);
    }

    void ShowNextReward()
    {
        var next = Data.getRankInfoAndRewardByID(Account.highestRank);
        // Starts from highestRank and not from the present rank, so a fall does not change the
        // reward shown. If no later rank with rewards is found, "summit" goes on and the text and
        // list are left unfilled.
        bool isAhead = next.id > Account.highestRank && next.rewardList.Count > 0;
        GetController("summit").IsOn = !isAhead;
        if (!isAhead) return;
        gcom.Text("rewardtext").Text = $"达到{next.name}\n可领取";
        RewardItem.Fill(gcom.List("reward"), next.rewardList);
    }

    void Leave()
    {
        // Show has set the lobby's music, so leaving has to replace it. This is why the close
        // button is bound to Leave and not to Close.
        Audio.ChangeBGM("bgm_dungeon_ready");
        Close();
        RoundDetailPanel.Current?.Refresh(false, true, true, true);
    }
}
