/*
 * Switches between three tabs and joins the shown tab's page to the left of the tab column. The
 * number of a MissionShowType serves as tab index and as page of controller "c1", so the enum must
 * keep the order of the buttons in Init.
 */
namespace Lampshore.Game;

public enum MissionShowType { Daily, Level, Box }

/// <summary>Tasks, level rewards and achievements, a tab each. A tab's page is built when it is first shown.</summary>
public sealed class MissionPanel() : ScreenPanel<MissionPanel>("Mission", "MissionPanel")
{
    Tabs tabs;
    LevelRewardPanel levelRewardPanel;

    public void Open(MissionShowType tab)
    {
        Show(true);
        control.ChangeChooseBtn((int)tab + 1);
        EnterPage();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        tabs = new Tabs([gcom.Button("dailyButton"), gcom.Button("levelButton"), gcom.Button("boxButton")], lit: "button", ShowPage)
            .Bind(followsFocus: true, again: EnterPage);
        SetFocusGrid(columns: 1, tabs.Buttons).backBtn = Bind("CloseBtn", Close);
        RefreshBadges();
    }

    public void RefreshBadges() => GameManager.SetRedPointState(gcom.Button("levelButton"), RedPointState.GetLevelRewardState());

    void ShowPage(int tab)
    {
        SetControllerState("c1", tab);
        // The level page is kept after its first showing. The other tabs join null, and EnterPage
        // then leaves the focus on the tabs.
        var page = (MissionShowType)tab == MissionShowType.Level ? levelRewardPanel ??= new(gcom.Component("levelCom")) : null;
        control.Adjoin(enterKey.Left, page?.control);
    }

    void EnterPage() => control.leftControl?.Focus();
}
