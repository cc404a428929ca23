/*
 * Runs the hub screen: a column of tabs with one page beside it. Init sorts the tabs by lock
 * state, builds their buttons in that order and chooses the first, which calls ShowPage. The list
 * order ties it all together, since a tab's place in it is also its button index and its row in
 * the focus grid. ShowPage builds the task and practice pages on first use and joins the page to
 * the tab column, so that toListUi can pass the focus over. Locks depend on the last cleared
 * stage, and the hostess figure is hidden while the screen is covered or hidden.
 */
using System.ComponentModel;

namespace Lampshore.Game;

/// <summary>
/// The numeric value selects the page of controller "c1", and the description is the title on the
/// tab. Declaration order is also the tab order among equally locked tabs, so a member put in
/// between shifts the pages after it.
/// </summary>
public enum TaskGatherPanelType
{
    [Description("大师之路")] Master,
    [Description("战斗进阶")] Battle,
    [Description("魔王训练")] Boss,
    [Description("如何变强")] Stronger,
    [Description("战斗规则")] Rule,
}

/// <summary>The task hub: the master tasks, the practice battles and two pages of advice. Locked tabs hang last.</summary>
public sealed class TaskGatherPanel() : ScreenPanel<TaskGatherPanel>("task", "TaskGatherPanel")
{
    const int StageForBattles = 4, StageForBosses = 10;
    const float ScrollShare = .25f;

    List<TaskGatherPanelType> order;
    Tabs tabs;
    TrainPanel? battlecom, bosscom;

    public MasterTaskPanel? mastercom { get; private set; }

    /// <summary>Shows the screen with the focus on the tab of that kind of practice.</summary>
    public void Open(PracticeType practice)
    {
        // The lookup below needs order, which Init fills. If the wanted tab is locked, the focus
        // stays where Show left it.
        Show(true);
        var tab = practice == PracticeType.BossType ? TaskGatherPanelType.Boss : TaskGatherPanelType.Battle;
        if (!IsLocked(tab)) control.ChangeChooseBtn(order.IndexOf(tab) + 1);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));
        // False sorts before true and the sort is stable. With stage 5 cleared only Boss is
        // locked, so the order is Master, Battle, Stronger, Rule, Boss.
        order = [.. Enum.GetValues<TaskGatherPanelType>().OrderBy(IsLocked)];
        tabs = new Tabs([.. order.Select(AddTab)], lit: "button", index => ShowPage(order[index]))
            .Bind(followsFocus: true, again: toListUi, whyShut: index => WhyLocked(order[index]));
        // Locked tabs are left out of the grid. As they come last, the rows of the others still
        // equal their indices in order.
        SetFocusGrid(columns: 1, order.Where(tab => !IsLocked(tab)).Select(GetButtonCom)).backBtn = Bind("CloseBtn", Close);
        control.downAction = StepDown;
        tabs.Choose(0);
        // Needs tabs, through GetButtonCom, so it cannot come before they are built.
        RefreshBadges();
        Ui.HostessShow(gcom, gcom.Child("npc"));
        Ui.HostessIdle(0);
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (show) MasterTestGuide.Resume();
    }

    public UiComponent GetButtonCom(TaskGatherPanelType tab) => tabs.Buttons[order.IndexOf(tab)];

    /// <summary>Moves the focus from the tabs into the page.</summary>
    public void toListUi()
    {
        // Does nothing unless the tab column itself holds the keys, so a focus that is elsewhere
        // is not pulled into the page.
        if (UIControlG.NowShowControlUITV == control) control.leftControl?.Focus();
    }

    public void RefreshBadges()
    {
        GameManager.SetRedPointState(GetButtonCom(TaskGatherPanelType.Master), RedPointState.GetMasterTrainState());
        GameManager.SetRedPointState(GetButtonCom(TaskGatherPanelType.Battle), RedPointState.GetTrainState(PracticeType.BattleType));
        GameManager.SetRedPointState(GetButtonCom(TaskGatherPanelType.Boss), RedPointState.GetTrainState(PracticeType.BossType));
    }

    /// <summary>She goes first: the hub's next prompt may want her.</summary>
    protected override void Hidden()
    {
        Ui.HostessHide();
        base.Hidden();
    }

    protected internal override void Cover(bool covered)
    {
        base.Cover(covered);
        if (covered) Ui.HostessHide();
        else Ui.HostessShow(gcom, gcom.Child("npc"));
    }

    static int StageFor(TaskGatherPanelType tab) => tab switch
    {
        TaskGatherPanelType.Battle => StageForBattles,
        TaskGatherPanelType.Boss => StageForBosses,
        _ => 0,
    };

    /// <summary>
    /// The stage itself must be cleared: battles are locked at 3 and open at 4.
    /// </summary>
    static bool IsLocked(TaskGatherPanelType tab) => Save.GetLastedClearLevelId() < StageFor(tab);

    static string? WhyLocked(TaskGatherPanelType tab) =>
        IsLocked(tab) ? $"通过冒险模式{GameManager.GetChallengTitle(StageFor(tab))}后解锁" : null;

    UiComponent AddTab(TaskGatherPanelType tab)
    {
        var button = gcom.List("listbutton").AddItem();
        button.Title = tab.Description();
        button.Controller("lock").IsOn = IsLocked(tab);
        return button;
    }

    void StepDown()
    {
        // Locked tabs are not in the grid, so the step is worked out on order. In the example of
        // stage 5, going down from Rule at row 3 gives 4, Boss, and its reason is shown instead of
        // a move.
        int next = control.nowY + 1;
        if (next == order.Count) return;
        if (WhyLocked(order[next]) is { } reason) Ui.Notice(reason);
        else control.ChangeChooseBtn(1, next + 1, enterKey.Down);
    }

    void ShowPage(TaskGatherPanelType tab)
    {
        // Goes by the enum value, not by the tab's place in order, which changes with the locks.
        SetControllerState("c1", (int)tab);
        TaskPage? page = tab switch
        {
            TaskGatherPanelType.Master => mastercom ??= new(this, gcom.Component("mastercom")),
            TaskGatherPanelType.Battle => battlecom ??= new(this, gcom.Component("battlecom"), PracticeType.BattleType),
            TaskGatherPanelType.Boss => bosscom ??= new(this, gcom.Component("bosscom"), PracticeType.BossType),
            _ => null,
        };
        if (page != null) page.Adjoin(control);
        else control.Adjoin(enterKey.Left, TableOfText(gcom.Component(tab == TaskGatherPanelType.Rule ? "rule" : "stronger")));
    }

    static ControlUITVG TableOfText(UiComponent page)
    {
        // The whole page is the table's single entry, which leaves up and down free to scroll by a
        // quarter of the way.
        var table = ControlUITVG.On(page).Fill(columns: 1, [page]);
        table.upAction = () => page.Scroll.SetShare(page.Scroll.Share - ScrollShare, animated: true);
        table.downAction = () => page.Scroll.SetShare(page.Scroll.Share + ScrollShare, animated: true);
        return table;
    }
}
