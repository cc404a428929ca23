/*
 * Shows the doors to training, dispatch, the tower and the shop, and ends the tower's period when
 * its time is up. Init binds the doors and sets Tick to run on each update. Tick counts down to
 * the next look at the badges and calls KeepTime, which lets CheckReset begin a new period if one
 * is due and then draws the time left. The tower's door chooses its panel by the state of the run,
 * which this class shares with the tower's other panels through TowerRun.
 */
using static Lampshore.Game.TowerRun;

namespace Lampshore.Game;

/// <summary>The pass behind the inn, which leads to training, dispatch, the tower and its shop. It keeps the tower's time.</summary>
public sealed class ChallengeEntrancePanel() : ScreenPanel<ChallengeEntrancePanel>("ChallengeEntrance", "ChallengeEntrancePanel")
{
    const float BadgeSeconds = 30;
    const int AnyHeroPack = 5;

    public UiComponent sendBtn, trainBtn, bossChallengeBtn, shopBtn;

    /// <summary>
    /// Real seconds until the badges are checked again. RefreshBadges sets it back, so a refresh
    /// for another reason also delays the next one.
    /// </summary>
    float checkSendRedPoint = BadgeSeconds;

    /// <summary>
    /// The amounts are zero because the door shows only the kinds of reward.
    /// </summary>
    public static List<Reward> DispatchPreview =>
        [new(RewardType.Exp, 0, 0), new(RewardType.Coin, 0, 0), new(RewardType.Crystal, 0, 0), AnyHeroes];

    public static List<Reward> TowerPreview =>
        [new(RewardType.SilverCoin, 0, 0), new(RewardType.Coin, 0, 0), new(RewardType.RunePiece, 0, 0), AnyHeroes];

    static Reward AnyHeroes => new(RewardType.RandomCard, AnyHeroPack, 0);

    static HubEntries Entries => MainMenu.Entries;

    /// <summary>A period does not end under what is being given or chosen, nor under another feature or a lesson.</summary>
    static bool MayEndPeriod => !UIControlG.IsOnGuideControl && UIControlG.OpenPanels().Find(panel => panel is not NoticePanel)
        is ChallengeEntrancePanel or BcDegreePanel or BCDeadTipPanel or BCRoundPanel or BCReadyPanel or BCHeroHelpPanel
        or BCSpringMysteryPanel;

    /// <summary>
    /// Show comes first, since the control and the door that gets the focus are assigned in Init.
    /// </summary>
    public void OpenOnTower()
    {
        Show(true);
        control.ChangeChooseBtn(bossChallengeBtn.Get<TVBtnG>());
    }

    /// <summary>
    /// Time is brought up to date before the guide resumes, so the guide meets the period that is
    /// now running.
    /// </summary>
    public override void Show(bool show)
    {
        base.Show(show);
        if (!show || !gcom.Exists()) return;
        KeepTime();
        BCGuide.Resume();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));
        trainBtn = BindDoor("TrainHeroBtn", Entries.Training, Entries.Training.Open, [AnyHeroes]);
        sendBtn = BindDoor("SendBtn", Entries.Dispatch, Entries.Dispatch.Open, DispatchPreview);
        bossChallengeBtn = BindDoor("BossChallengeBtn", Entries.Tower, EnterBossChallenge, TowerPreview);
        shopBtn = Bind("ShopBtn", () => BCShopPanel.GetInstance().Show(true));
        var comingSoon = Bind("ComingSoonBtn", () => Ui.Notice("即将开放"));

        control = ControlUITVG.On(gcom).FillRows([[shopBtn], [trainBtn, sendBtn, bossChallengeBtn, comingSoon]], startX: 1, startY: 1);
        control.backBtn = Bind("CloseBtn", Close);
        control.onPanelBack = Refresh;
        mono.OnUpdate = Tick;
        SaveData.Hooks.TowerResetsChanged += RefreshResetCount;
        // Undoes the subscription above. Without it the hook would go on calling a panel whose
        // buttons are gone.
        mono.OnDestroyAct = () => SaveData.Hooks.TowerResetsChanged -= RefreshResetCount;
        Refresh();
    }

    public void RefreshResetCount()
    {
        // On only when both hold: BcReset is 1 and the run is finished.
        bossChallengeBtn.Controller("State").IsOn = Save.account.BcReset == 1 && Run.Finish();
        bossChallengeBtn.Text("count").SetVar("count", $"{TriesLeft}/{Tries}");
    }

    /// <summary>
    /// The order matters: a run that has not started goes to the difficulties, whatever BcReset
    /// says. Only then does BcReset 0 lead to the defeat panel, an unfinished run to its floor, and
    /// what remains to the notice that no try is left.
    /// </summary>
    static void EnterBossChallenge()
    {
        if (!HasStart) BcDegreePanel.GetInstance().Show(true);
        else if (Save.account.BcReset == 0) BCDeadTipPanel.GetInstance().Open(roundPanel: false);
        else if (!Run.Finish()) BCRoundPanel.GetInstance().Show(true);
        else Ui.Notice("本次挑战重置次数已使用完毕，请等待下次挑战");
    }

    /// <summary>
    /// The entry decides in Enter what a click does with the given action. The lock and the level
    /// in the notice are set here once, when the panel is built; an entry without a feature shows
    /// the title for 0.
    /// </summary>
    UiComponent BindDoor(string name, HubEntry entry, Action open, List<Reward> preview)
    {
        var door = Bind(name, () => entry.Enter(open));
        door.Controller("lock").IsOn = !entry.IsUnlocked;
        door.Text("notice").SetVar("level", GameManager.GetChallengTitle(entry.Feature?.unlockcondition ?? 0));
        TowerLooks.ShowKinds(door.List("RewardList"), preview);
        return door;
    }

    void Refresh()
    {
        RefreshResetCount();
        RefreshBadges();
    }

    void RefreshBadges()
    {
        checkSendRedPoint = BadgeSeconds;
        GameManager.SetRedPointState(sendBtn, Entries.Dispatch.IsUnlocked && RedPointState.GetSendState(checkUnStart: true));
        GameManager.SetRedPointState(trainBtn, Entries.Training.IsUnlocked && RedPointState.GetTrainState());
        GameManager.SetRedPointState(shopBtn, RedPointState.GetBCShopFreeCardState());
    }

    void Tick()
    {
        checkSendRedPoint -= Time.RealDelta;
        if (checkSendRedPoint <= 0) RefreshBadges();
        KeepTime();
    }

    /// <summary>
    /// Does nothing while the tower's door is locked, so no period begins or ends for a player who
    /// has not unlocked it.
    /// </summary>
    void KeepTime()
    {
        if (bossChallengeBtn.Controller("lock").IsOn) return;
        CheckReset();
        float share = (float)(TimeLeft / Period * 100);
        bossChallengeBtn.Text("timetext").Text = TimeLeftText;
        // Rounded up, so the bar is empty only when no time is left: a share of 0.2 percent still
        // shows as 1.
        bossChallengeBtn.Progress("time").Value = MathF.Ceiling(share);
    }

    /// <summary>
    /// A level below zero means that no period has begun yet, so one begins at once. Otherwise a
    /// period ends only when its time is up and MayEndPeriod allows it; until then each tick tries
    /// again.
    /// </summary>
    void CheckReset()
    {
        if (Run.level < 0) BeginPeriod();
        Save.UpdateRelateTimeBC();
        if (TimeLeft > TimeSpan.Zero || !MayEndPeriod) return;

        // The panels listed before this one, copied into a list because closing them changes what
        // is open.
        var above = UIControlG.OpenPanels().TakeWhile(panel => panel != this).ToList();
        // Has to be read before BeginPeriod, which replaces the state that it asks about.
        bool takesSomethingAway = above.Count > 0 || (HasStart && !Run.Finish());
        above.ForEach(panel => panel.CloseAtOnce());
        var owed = BeginPeriod();
        // Both answers show what was owed, so it is seen however the player leaves the notice.
        if (takesSomethingAway) Ui.AddNoticePanel("挑战时间已到，已重置当前挑战进度", showno: false, ShowOwed, noact: ShowOwed);

        void ShowOwed() => TowerLooks.ShowGranted(owed);
    }
}
