/*
 * Holds the mission tabs and builds each page when it is first needed. Choosing a tab runs
 * ShowPage, which switches the view, links the page to the tabs for the focus, lets it read the
 * save and renews the badges. Between choices, an update callback compares the summed task
 * progress with the last seen sum and has the current page follow a change. Init creates the tabs,
 * so it must run before a tab is selected or asked for.
 */
namespace Lampshore.Game;

/// <summary>
/// The values double as tab index and controller page, so a new or moved member needs the same
/// place in tabRules.
/// </summary>
public enum MissionShowType { Daily, Level, Box, AchievementComp, AchievementBattle, AchievementCup }

/// <summary>Tasks, level rewards and achievements, a tab each. A tab's page is built when it is first shown.</summary>
public sealed class MissionPanel() : ScreenPanel<MissionPanel>("Mission", "MissionPanel")
{
    /// <summary>In the order of <see cref="MissionShowType"/>.</summary>
    static readonly (string Button, Func<bool> Badge)[] tabRules =
    [
        ("dailyButton", RedPointState.GetDailyTaskState),
        ("levelButton", RedPointState.GetLevelRewardState),
        ("boxButton", RedPointState.GetBoxTaskState),
        ("achvCompButton", RedPointState.GetCompositeAchievementState),
        ("achvBattleButton", RedPointState.GetBattleAchievementState),
        ("achvCupButton", RedPointState.GetTotalAchievementState),
    ];

    Tabs tabs;
    /// <summary>
    /// The progress sum at the last check, compared on each update to notice a change.
    /// </summary>
    double shownProgress;
    LevelRewardPanel? levelRewardPanel;
    /// <summary>
    /// Serves two tabs, AchievementComp and AchievementBattle.
    /// </summary>
    AchievementCompBattleCom? achievementCompBattleCom;
    AchievementCupCom? achievementCupCom;

    /// <summary>
    /// Built on first access, whoever asks, so a change of day can create it too.
    /// </summary>
    public DailyTaskPanel dailyTaskPanel => field ??= new(this, gcom.Component("dailyCom"));
    /// <summary>
    /// Null until PageOf is first asked for the box tab.
    /// </summary>
    public BoxTaskPanel? boxTaskPanel { get; private set; }

    public MissionShowType missionShowType => (MissionShowType)tabs.Index;

    /// <summary>
    /// Serves only to detect change; the sum itself is not shown.
    /// </summary>
    static double Progress => Save.dailytasksaves.Sum(task => task.progress) + Save.boxtasksave.Sum(task => task.Progress);

    /// <summary>Shows the screen with the focus in that tab's page.</summary>
    public void Open(MissionShowType tab)
    {
        Show(true);
        SelectPag(tab, enter: true);
    }

    /// <param name="enter">The focus goes into the page; otherwise onto its tab.</param>
    public void SelectPag(MissionShowType tab, bool enter)
    {
        control.Focus();
        // Tabs count from 1 here and from 0 in the enum: Box is 2 and is passed as 3. The page is
        // entered only afterwards, once the tab lies next to it.
        control.ChangeChooseBtn((int)tab + 1);
        if (enter) EnterPage();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        Ui.AddAccountBar(gcom.Component("account"));
        // The buttons follow tabRules, which makes a tab's index its MissionShowType. Choosing the
        // lit tab again enters its page.
        tabs = new Tabs([.. tabRules.Select(tab => gcom.Button(tab.Button))], lit: "button", ShowPage)
            .Bind(followsFocus: true, again: EnterPage);
        SetFocusGrid(columns: 1, tabs.Buttons).backBtn = Bind("CloseBtn", Close);
        tabs.Choose((int)MissionShowType.Daily);

        // Taken at the end of the setup, so the first update does not mistake existing progress
        // for a change.
        shownProgress = Progress;
        mono.OnUpdate = FollowProgress;
        GameManager.RefreshDay += RefreshDaily;
        // The event belongs to GameManager, so without this it would keep calling a destroyed
        // screen.
        mono.OnDestroyAct = () => GameManager.RefreshDay -= RefreshDaily;
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (show) AchievementGuide.Resume();
    }

    /// <summary>Always all of them: one claim may finish a task or an achievement behind another tab.</summary>
    public void RefreshBadges()
    {
        foreach (var (button, badge) in tabRules) GameManager.SetRedPointState(gcom.Button(button), badge());
    }

    /// <summary>The account level has risen.</summary>
    public void RefreshLevel()
    {
        // A level page not built yet needs no refresh, as it reads the save when it is
        // constructed.
        levelRewardPanel?.Refresh();
        RefreshBadges();
    }

    /// <summary>Minutes of play finish tasks while the player only looks on.</summary>
    void FollowProgress()
    {
        if (Progress == shownProgress) return;
        shownProgress = Progress;
        // What happens depends on the page: task rows are updated in place, the level page does
        // nothing, and a page without its own Follow refreshes fully.
        PageOf(missionShowType).Follow();
        RefreshBadges();
    }

    void RefreshDaily()
    {
        dailyTaskPanel.Refresh();
        RefreshBadges();
    }

    void ShowPage(int tab)
    {
        SetControllerState("c1", tab);
        var page = PageOf((MissionShowType)tab);
        // Linked at every choice, so that left from the tabs leads into the page now shown.
        page.Adjoin(control);
        page.Selected();
        RefreshBadges();
    }

    /// <summary>
    /// The last arm takes both AchievementComp and AchievementBattle, which share one page.
    /// </summary>
    MissionPage PageOf(MissionShowType tab) => tab switch
    {
        MissionShowType.Daily => dailyTaskPanel,
        MissionShowType.Level => levelRewardPanel ??= new(this, gcom.Component("levelCom")),
        MissionShowType.Box => boxTaskPanel ??= new(this, gcom.Component("boxCom")),
        MissionShowType.AchievementCup => achievementCupCom ??= new(this, gcom.Component("achvCupCom")),
        _ => achievementCompBattleCom ??= new(this, gcom.Component("achvCompBattleCom")),
    };

    void EnterPage() => control.leftControl?.Focus();
}
