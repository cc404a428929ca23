/*
 * Builds a book of entries and keeps its right page in step with the focus. Init asks the subclass
 * for the entries of each quality, adds a button for each and joins them into one focus grid.
 * Focus and click both go through TurnTo, which calls ShowDetail when the entry changes.
 */
namespace Lampshore.Game;

/// <summary>An open volume of the compendium: its entries by quality on the left page, the one with the focus on the right.</summary>
public abstract class DicBook<T, TEntry>(string layout, string entryLayout) : ScreenPanel<T>("dic", layout)
    where T : DicBook<T, TEntry>, new() where TEntry : class
{
    const int Columns = 4;

    static readonly Quality[] Sections = [Quality.Green, Quality.Blue, Quality.Purple, Quality.Orange];

    /// <summary>What the right page shows.</summary>
    public TEntry Shown { get; private set; }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        // Each quality is cut into rows by itself, so it starts on a new row: 6 entries give rows
        // of 4 and 2.
        control = ControlUITVG.On(gcom).FillRows([.. Sections.SelectMany(quality => FillSection(quality).Chunk(Columns))]);
        control.backBtn = Bind("CloseBtn", Close);
    }

    /// <summary>
    /// The order returned is the order on the page.
    /// </summary>
    protected abstract IEnumerable<TEntry> EntriesOf(Quality quality);

    protected abstract void ShowButton(UiComponent button, TEntry entry);

    protected abstract void ShowDetail(TEntry entry);

    List<UiObject> FillSection(Quality quality)
    {
        var heading = gcom.Child($"index.pages.heading{(int)quality}");
        var list = gcom.List($"index.pages.list{(int)quality}");
        List<UiObject> buttons = [];
        foreach (var entry in EntriesOf(quality))
        {
            var button = list.AddItem("ui://dic/" + entryLayout);
            // Read before the button is added, so it holds for entries 0 to 3.
            bool isInFirstRow = buttons.Count < Columns;
            ShowButton(button, entry);
            button.SetClick(() => TurnTo(entry));
            var focus = UIManager.AddTvBtnG(button);
            focus.ShowV = false;
            focus.tvonchoose = () =>
            {
                // The heading takes no focus itself, so reaching the first row has to scroll it
                // into view.
                if (isInFirstRow && focus.MayScroll) ScrollPane.Reveal(heading, true);
                TurnTo(entry);
            };
            buttons.Add(button);
        }
        heading.Visible = list.Visible = buttons.Count > 0;
        return buttons;
    }

    void TurnTo(TEntry entry)
    {
        // A click may follow the focus on the same entry; the detail is then not shown twice.
        if (entry == Shown) return;
        Shown = entry;
        ShowDetail(entry);
    }
}
