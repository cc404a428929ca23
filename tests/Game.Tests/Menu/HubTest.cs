using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Menu;

/// <summary>The hub, and the prompts that a player meets on it.</summary>
public abstract class HubTest : GameTest
{
    protected static MainMenu Hub => MainMenu.Current;
    protected static HubEntries Entries => MainMenu.Entries;

    protected static int Page(HubEntry entry, string controller) => Hub.ButtonOf(entry).Controller(controller).Index;

    protected static void Open() => MainMenu.GetInstance().Show(true);

    /// <summary>Backs out of everything until the hub has the keys, and tells what was in the way.</summary>
    protected List<string> BackToHub()
    {
        var seen = new List<string>();
        for (; FrontName != "MainMenu" && seen.Count < 30; Keys(Key.Escape))
            seen.Add(Front is NewCardToUsePanel prompt ? "heroes " + string.Join(' ', prompt.heroIds) : FrontName);
        return seen;
    }

    /// <summary>Some screen opens over the hub and closes again.</summary>
    protected List<string> ReturnToHub()
    {
        Ui.AddNoticePanel("away", showno: false, yesact: null);
        return BackToHub()[1..];
    }

    protected UiObject FocusAfter(UiObject start, Key key)
    {
        Hub.control.Focus();
        Hub.control.ChangeChooseBtn(start.Get<TVBtnG>()!);
        Keys(key);
        return Focused!;
    }
}
