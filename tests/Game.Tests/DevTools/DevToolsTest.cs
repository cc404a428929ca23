/*
 * Switches the configuration to the test kind before a test's body runs, which a test may still
 * override, and gives derived tests the steps to open the cheat panel, press its buttons and await
 * a fight.
 */
using Lampshore.Tests.Battle;

namespace Lampshore.Tests.DevTools;

/// <summary>A veteran in the test kind of build.</summary>
public abstract class DevToolsTest : LiveBattleTest
{
    protected DevToolsTest() => Config.testType = TestType.Kaldor;

    protected static MainTestPanel Cheats => MainTestPanel.Current;

    protected void OpenCheats()
    {
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Test));
        Assert.IsType<MainTestPanel>(Front);
    }

    protected void Press(string button) => Click(Front.gcom.Child(button));

    protected void AwaitBattle() => Until(() => Match.battleprogress == BattleProgress.FIGHTING);
}
