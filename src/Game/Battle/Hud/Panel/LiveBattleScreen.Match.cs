/*
 * Takes the battle's screen through loading, preparation, fights and end. LoadScene hands the
 * BattlePanel to the loading screen, Show puts it up with input blocked, and StartBattle fills it.
 * Each round then goes from EndPreparation, which closes windows and blocks input, to
 * ShowFightsBegin, which gives input back unless the match is decided or the player is out.
 * ShowMatchOver freezes the panel, and Close disposes of what the battle had open.
 */
namespace Lampshore.Game;

// From the loading screen through the rounds to the end of a battle.
public sealed partial class LiveBattleScreen
{
    const string BattleScene = "battle";

    public override bool IsLoading => LoadingPanel.Current != null;

    public override bool IsFirstLessonOver => !Guide01.IsRunning;

    public override bool IsChoosingField => LookOtherPanel.Current != null;

    /// <summary>
    /// An offline version never waits. Online, either a missing login or a message still to be sent
    /// is enough.
    /// </summary>
    public override bool IsWaitingForServer =>
        GameManager.IsInternetVersion() && (!NetManager.IsLogin() || NetManager.HasMessageToRequest());

    /// <summary>
    /// Existing is used where the panel has to be there. RefreshTime and Close go through Current
    /// instead, and do nothing to the panel when it is null.
    /// </summary>
    static BattlePanel Panel => BattlePanel.Existing;
    static BattleManager Match => BattleManager.GetInstance();

    public override void LoadScene(IReadOnlyList<AIInfo> opponents, Action loaded)
    {
        // FindAll makes a list of its own, taken before the loading and battle panels are fetched,
        // so closing the menus later cannot disturb the loop over them.
        var menus = UIControlG.OpenPanels().FindAll(panel => panel is not (LoadingPanel or NoticePanel));
        var loading = LoadingPanel.GetInstance();
        var next = BattlePanel.GetInstance();
        // An adventure loads by its challenge index and a boss challenge by its current round;
        // other battles pass no number.
        if (Match.IsAdventure) loading.LoadScene(Match.challengeindex, BattleScene, loaded, next);
        else if (Match.battletype == BattleType.BOSSCHALLENGE) loading.LoadScene(Match.currentround, BattleScene, loaded, next);
        else loading.LoadScene(BattleScene, loaded, next);

        // Only now that they are off the stack, so that none gets the focus back and acts on it.
        menus.ForEach(menu => menu.CloseAtOnce());
        BattleChooseCardPanel.PrepareCards();
    }

    public override void Show()
    {
        BattlePanel.GetInstance().Show(true);
        Panel.BlockInput(true);
    }

    public override void StartBattle()
    {
        UIControlG.GetInstance().changeUIImmediatly(Panel);
        // The list of participants stays empty during the first lesson and in a single fight; the
        // slide and the top bar follow in either case.
        if (IsFirstLessonOver && !Match.IsSingleFight) Panel.StartBattle();
        Panel.StartShowRight();
    }

    public override void ShowUpHeroText() => Panel.ShowUpHeroText();

    public override void CheckGuide() => GameManager.Existing.CheckGuide();

    public override void StartLesson(BattleLesson lesson)
    {
        if (lesson == BattleLesson.Guide03) Guide03.Start();
        else GuideAutoTeam.Start();
    }

    public override void BlockInput(bool blocked) => Panel.BlockInput(blocked);

    public override void RefreshRound() => Panel.BeginRound();

    public override void RefreshTime(float seconds) => BattlePanel.Current?.RefreshTime(seconds);

    public override void LockKeys() => Panel.HoldLastSecond(true);

    /// <summary>
    /// The windows are closed and input is blocked only for a player still in an undecided match,
    /// but closed is scheduled for everyone. It runs once there is no current field or that field's
    /// ClosePanelEndEffect is true.
    /// </summary>
    public override void EndPreparation(Action closed)
    {
        Panel.ShowHideTimeText(false);
        if (!Panel.IsFrozen && BattleManager.Mine.hp > 0)
        {
            Panel.CloseAllAbove();
            Panel.ShowBtnsVisible(false);
            Panel.BlockInput(true);
        }
        BattleManager.GetInstance().mono.After(Wait.Until(() => BattleField.current is not { ClosePanelEndEffect: false }), closed);
    }

    public override void ShowFightsBegin()
    {
        Panel.ShowHideTimeText(false);
        // The hold on the keys is released before the check below, so that a frozen panel or a
        // beaten player does not keep it.
        Panel.HoldLastSecond(false);
        if (Panel.IsFrozen || BattleManager.Mine.hp <= 0) return;
        Panel.CloseAllAbove();
        Panel.ShowFightsBegin();
        Panel.BlockInput(false);
        if (Panel.controlright.IsLive) Panel.controlright.showChooseBtn(true); // the bar was rebuilt while it was locked
    }

    public override void PlayChangeFieldTrans(Action change) => Panel.PlayChangeFieldTrans(change);

    public override void ShowFightsOver()
    {
        Panel.StopChangeFieldTrans();
        LookOtherPanel.Current?.CloseAtOnce();
        CardGroupPanel.Current?.CloseAtOnce();
        CloseBag();
    }

    /// <summary>
    /// Closing comes first, as it may move the focus to the bar. ControlSetNull then sets IsFrozen,
    /// after which even BlockInput(false) leaves the input blocked.
    /// </summary>
    public override void ShowMatchOver()
    {
        Panel.CloseAllAbove();
        Panel.ControlSetNull();
    }

    public override void ShowTrainingOver(Action leave)
    {
        ShowMatchOver();
        // Yes and no both lead to Leave, so the notice cannot be declined. The caller's leave runs
        // before the main menu is shown.
        Ui.AddNoticePanel("训练结束", showno: false, Leave, noact: Leave);

        void Leave() => LoadingPanel.GetInstance().UnloadScene(() =>
        {
            leave();
            MainMenu.GetInstance().Show(true);
        }, next: MainMenu.GetInstance());
    }

    public override void Notice(string text) => Ui.Notice(text);

    public override void Inform(string text) => Ui.Inform(text);

    public override void ShowDialog(string text) => Ui.AddNoticePanel(text, showno: false, yesact: null);

    public override void CloseDialogs()
    {
        Ui.CloseAllNoticePanel();
        ClosePreparation();
    }

    /// <summary>
    /// Lessons, preparation and dialogs go before the panels, and the BattlePanel goes last, after
    /// those opened over it. Panels that do not exist are skipped.
    /// </summary>
    public override void Close()
    {
        GuideBase.DropBattleLessons();
        DisposePreparation();
        DisposeDialogs();
        GPanelBase?[] panels = [Guide00.Current, PausePanel.Current, LookOtherPanel.Current, EquipListPanel.Current, BattlePanel.Current];
        foreach (var panel in panels) panel?.Dispose();
    }

    static void CloseBag() => EquipListPanel.Current?.Open(false, Match.IsAdventure, true);
}
