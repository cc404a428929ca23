using Lampshore.Engine.Ui;

namespace Lampshore.Game.Tests;

/// <summary>The real hub, with a dialog that bears its name standing in for every screen that it leads to.</summary>
public abstract class HubTest : GameTest
{
    protected static MainMenu Hub => MainMenu.Current;
    protected static HubEntries Entries => MainMenu.Entries;

    protected static Action Screen(string name) => () => Ui.AddNoticePanel(name, showno: false, yesact: null);

    protected static void Add(IEnumerable<HubEntry> entries)
    {
        foreach (var entry in entries) entry.Open ??= Screen(entry.Name);
    }

    protected static void AddEverything()
    {
        Add(Entries.All);
    }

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
        Screen("away")();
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
