using System.Collections;

namespace Lampshore.Game;

/// <summary>Stages the search for four opponents, who arrive and get ready one by one, and starts the match when time is up.</summary>
public sealed class BattleMatchPanel() : ScreenPanel<BattleMatchPanel>("battlematch", "BattleMatchPanel")
{
    const int aiCount = BattleManager.RankedPlayers - 1, FinalSeconds = 6;
    const float FireScale = 108;

    /// <summary>The pages of "state".</summary>
    enum Stage { Searching, Found, Ready, Final }

    static readonly Wait searchForOne = Wait.RealSeconds(.5f);

    /// <summary>The opponents in the order in which they arrived.</summary>
    readonly List<AIInfo> matchAiIdIndexList = [];

    MatchPlayerLabel player;
    List<MatchPlayerLabel> ais;
    int playerCount, targetRank;

    /// <summary>Whether to leave; the countdown does not wait for the answer.</summary>
    NoticePanel? question;

    /// <summary>The deck as it was when the search began.</summary>
    List<CardGroupSave> CurrentCardGroupSave;

    Stage State
    {
        get => (Stage)GetControllerIndex("state");
        set => SetControllerState("state", (int)value);
    }

    /// <param name="targetlist">The candidates; none for those near the player's rank.</param>
    public void Refresh(int playerCount, List<AIInfo>? targetlist)
    {
        this.playerCount = playerCount;
        targetRank = Save.account.rank;
        CurrentCardGroupSave = Save.CardPageIndex(Save.account.DeckId, needCopy: true);
        Show(true);
        player.Refresh(null);
        mono.StartSequence(StartMatch([.. targetlist ?? Data.GetPKTargetList(aiCount, null)]));
        NormalCountdownPanel.GetInstance().Open(GameConfig.GetInstance().matchWaitTime, NormalCountdownPanel.OverMatch, CountDown);

        gcom.Child("Tip").Visible = Save.GetBoxCount() >= BoxSave.Slots;
        if (gcom.Child("Tip").Visible) gcom.Transition("t2").Play();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        player = new(gcom.Component("player"), mono, CheckAllPrepare);
        ais = [.. Enumerable.Range(0, aiCount).Select(i => new MatchPlayerLabel(gcom.Component($"ai{i}"), mono, CheckAllPrepare))];
        gcom.Graph("fire").Sparkle("RedFire", FireScale);

        var ready = Bind("ready", ReadyClickEvent);
        var team = Bind("team", OpenTeam);
        UIManager.AddTvBtnG(ready).Preview(() => TeamChooseEvent(false));
        UIManager.AddTvBtnG(team).Preview(() => TeamChooseEvent(State != Stage.Final));
        SetFocusRow(ready, team).backBtn = Bind("CloseBtn", Back);
    }

    public override void Dispose()
    {
        if (gcom.Exists()) NormalCountdownPanel.Current?.Close();
        base.Dispose();
    }

    public void ReadyClickEvent()
    {
        if (State == Stage.Final) return;
        bool getsReady = State != Stage.Ready;
        var waiting = matchAiIdIndexList.Count < ais.Count ? Stage.Searching : Stage.Found;
        State = getsReady ? Stage.Ready : waiting;
        player.ChangePrepareState(getsReady);
        if (getsReady) ais.ForEach(label => label.ChangeToPrepare());
        UIControlG.AwaitLookAgain(); // the same button takes it back
    }

    /// <summary>Gives the search up; the lobby stays open.</summary>
    public void CloseEvent()
    {
        if (State == Stage.Final) App.backtype = BackMainType.BattleReady;
        Close();
        BattleReadyPanel.Current?.RefreshRankInfo(); // the commander may be another
    }

    void Back()
    {
        if (State == Stage.Ready) ReadyClickEvent();
        else question = Ui.AddNoticePanel("是否退出匹配", showno: true, CloseEvent, defaultno: true);
    }

    void OpenTeam()
    {
        if (State != Stage.Final) TeamChoosePanel.GetInstance().Open(normal: false, player.RefreshShow);
    }

    void TeamChooseEvent(bool show)
    {
        foreach (var label in ais.Prepend(player)) label.ChangeTeamState(show);
    }

    IEnumerator StartMatch(List<AIInfo> candidates)
    {
        List<MatchPlayerLabel> free = [.. ais];
        while (free.Count > 0 && candidates.Count > 0)
        {
            var label = Rng.Pick(free);
            var opponent = Rng.Pick(candidates);
            free.Remove(label);
            candidates.Remove(opponent);
            yield return searchForOne;

            label.Refresh(opponent);
            gcom.Transition("beat").Play();
            Audio.PlaySound("ui/arena_drums");
            if (State == Stage.Ready) label.ChangeToPrepare();
            matchAiIdIndexList.Add(opponent);
        }
        if (State == Stage.Searching) State = Stage.Found;
        ais = [.. ais.Except(free)]; // nobody waits for a seat that stays empty
    }

    void CheckAllPrepare()
    {
        if (State == Stage.Ready && ais.TrueForAll(label => label.HasPrepare()))
            NormalCountdownPanel.Current?.ChangeStartBattleTime(TimeUtil.GetNowTime().AddSeconds(FinalSeconds), hideTime: true);
    }

    void CountDown(TimeSpan left)
    {
        if (left.TotalSeconds >= FinalSeconds) return;
        if (State != Stage.Final) StartShowCountDown();
        gcom.Text("countDownNumber").Text = $"{Math.Max(0, left.Seconds)}";
        gcom.Transition("countdown").Play();
        if (left.TotalSeconds < 1) StartBattle();
    }

    /// <summary>From here on the player can still leave, but change nothing.</summary>
    void StartShowCountDown()
    {
        State = Stage.Final;
        player.ChangePrepareState(true);
        foreach (var above in UIControlG.OpenPanels().TakeWhile(panel => panel != this)) above.CloseAtOnce();
        GuideBase.DropAll(); // what they point at is gone; a screen may also have begun one as it closed
        NormalCountdownPanel.Current?.Hide();
        App.backtype = BackMainType.Rank;
        if (!Save.CardGroupIsFull(Save.account.DeckId)) RestoreDeck();
        TeamChooseEvent(false);
        player.RefreshShow();
    }

    /// <summary>The player may have turned to another page meanwhile, so the page is restored too.</summary>
    void RestoreDeck()
    {
        Save.Atomically(() =>
        {
            Save.UpdatCardGroup(CurrentCardGroupSave);
            Save.account.DeckId = CurrentCardGroupSave[0].Page;
            Save.UpdateDeckId();
        });
        Ui.Inform("当前卡组未填满，已替换为调整前的卡组");
    }

    /// <summary>The loading screen closes this screen and the lobby.</summary>
    void StartBattle()
    {
        question?.CloseAtOnce();
        if (IsDismissed) return; // a yes was just on its way
        NormalCountdownPanel.Current?.Close();
        BattleManager.GetInstance().StartRankBattle(BattleType.BattleRank, playerCount, targetRank, matchAiIdIndexList);

        var vocations = Save.GetCardGroupHeroIdList(Save.account.DeckId).Select(Data.GetHeroInfo).OfType<HeroInfo>()
            .CountBy(hero => (int)hero.vocation).ToList();
        Save.Atomically(() =>
        {
            foreach (var (vocation, count) in vocations)
                Save.CheckTaskByType(TaskType.MatchFightWithCard, 1, [count, vocation], [true, false]);
        });
    }
}
