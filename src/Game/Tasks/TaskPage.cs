namespace Lampshore.Game;

/// <summary>What a tab of the mission screen or of the task hub shows: a list of rows, left of the tabs.</summary>
public abstract class TaskPage : GPanelBase
{
    /// <summary>As a column: the last of each row, where its button is.</summary>
    protected const int ButtonColumn = int.MaxValue;

    protected readonly UiList list;

    ControlUITVG? topArea;

    /// <summary>The focus table of what stands above the list, for a page where something there can be pressed.</summary>
    protected ControlUITVG topControl => topArea ?? throw new InvalidOperationException($"{GetType().Name} has only its list");

    protected TaskPage(UiComponent component, string listPath = "list.list")
    {
        Init(component);
        control = ControlUITVG.On(gcom);
        list = gcom.List(listPath);
    }

    /// <summary>The place of the focus in a list of cards.</summary>
    protected int FocusedCard => control.nowY * control.XCount + control.nowX;

    public static ClaimState StateOf(bool claimed, bool reached) =>
        claimed ? ClaimState.Claimed : reached ? ClaimState.Claimable : ClaimState.Open;

    /// <summary>The order of most lists: what can be claimed, what is open, what has been claimed.</summary>
    public static int RankOf(ClaimState state) => state == ClaimState.Claimable ? -1 : (int)state;

    /// <summary>Left leads from the tabs into the page; right and Back lead out of all of its areas.</summary>
    public void Adjoin(ControlUITVG tabs)
    {
        tabs.Adjoin(enterKey.Left, topArea);
        tabs.Adjoin(enterKey.Left, control);
    }

    protected ControlUITVG AddTopArea(string child)
    {
        topArea = ControlUITVG.On(gcom.Child(child));
        control.Adjoin(enterKey.Up, topArea);
        return topArea;
    }

    /// <summary>After a claim, the focus goes to the next that can be made.</summary>
    /// <param name="tasks">As the list shows them now: what can be claimed comes first.</param>
    /// <returns>False when that was the last. On a row's button one OK too many would now lead away to where its task is done.</returns>
    protected bool SeekNextClaim(IEnumerable<TaskLine> tasks)
    {
        int claimable = tasks.Count(task => task.State == ClaimState.Claimable);
        if (claimable > 0) control.ChangeChooseBtn(control.buttons[Math.Min(control.nowY + 1, claimable) * control.XCount - 1]);
        return claimable > 0;
    }

    /// <summary>When the rewards close, the focus is to be above the list.</summary>
    /// <param name="place">In <see cref="topControl"/>, from its first button.</param>
    protected void SeekChest(int place)
    {
        topControl.ChangeChooseBtn(topControl.buttons[place]);
        control.fromUI!.SetLastSelcetUITV(topControl);
    }

    /// <summary>After a chest, the focus goes to the next that is ready, and stays when there is none.</summary>
    protected void SeekReadyChest(IEnumerable<int> ready)
    {
        foreach (int next in ready.Take(1)) SeekChest(next);
    }

    /// <summary>Makes the list show one row a record.</summary>
    /// <param name="show">Fills a row, and answers what may take the focus in it.</param>
    protected List<List<UiObject>> ShowRows<T>(IReadOnlyList<T> records, Func<UiComponent, T, List<UiObject>> show)
    {
        list.ItemCount = records.Count;
        List<List<UiObject>> rows = [.. records.Select((record, index) => show(list[index], record))];
        foreach (var (index, cells) in rows.Index())
        {
            foreach (var cell in cells) UIManager.AddTvBtnG(cell).RevealBy(() => list.ScrollTo(index, animated: true));
        }
        return rows;
    }

    /// <summary>For a list of cards, each with one thing to focus, in the columns of its layout.</summary>
    protected void ShowCards<T>(IReadOnlyList<T> records, Func<UiComponent, T, UiObject> show, int focused)
    {
        var cards = ShowRows(records, (card, record) => [show(card, record)]);
        int columns = list.Columns > 0 ? list.Columns : Math.Max(cards.Count, 1);
        control.Fill(columns, cards.Select(cells => cells[0]), focused % columns, focused / columns);
    }
}
