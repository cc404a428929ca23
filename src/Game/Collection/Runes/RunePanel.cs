/*
 * Lets the player choose a rune for one slot of the page open in RuneGroupPanel. Open stores the
 * slot and its rune before Show, since Init and Refush work from those fields. Refush lists the
 * spare runes of the colour, and a click goes to OnChoseRune, which closes the picker and has
 * RuneGroupPanel make the change.
 */
namespace Lampshore.Game;

/// <summary>The runes that can go into a slot of the page editor. The slot's own comes first, to be taken out.</summary>
public sealed class RunePanel() : ScreenPanel<RunePanel>("Rune", "RunePanel")
{
    const int Columns = 4;
    const float ScreenWidth = 1920, Margin = 50;

    /// <summary>The runes on offer, without the tile that leads to the machine.</summary>
    public readonly List<RuneItem> alllist = [];

    ColorRune type;
    int index, currentId;
    float positionX;

    /// <summary>
    /// RuneGroupPanel must exist while this panel is in use, as its index decides which copies are
    /// spare.
    /// </summary>
    static int Page => RuneGroupPanel.Existing.index;

    /// <param name="index">The slot, from 0.</param>
    /// <param name="positionX">Where its left edge should be; 0 leaves that to the layout.</param>
    /// <param name="currentId">The rune in the slot; 0 for none.</param>
    public void Open(ColorRune type, int index, float positionX = 0, int currentId = 0)
    {
        this.type = type;
        this.index = index;
        this.positionX = positionX;
        this.currentId = currentId;
        Show(true);
        RuneGuide.Resume();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow().backBtn = Bind("all.CloseBtn", Close);
        control.ActsAtOnce = currentId > 0;
        control.onPanelBack = () =>
        {
            // A draw or another panel may have changed the stock, so the board behind is redrawn
            // along with this list.
            RuneGroupPanel.Current?.GenerateRunePage();
            Refush();
        };
        Bind("all.draw", () => RuneDrawPanel.GetInstance().Show(true));

        string colour = type.Description();
        gcom.Text("all.n1").Text = $"选择要装配的{colour}符文";
        gcom.Text("all.n8").Text = $"没有可装配的{colour}符文\n点击前往获取更多符文";
        SetControllerState("c2", (int)type - 1);
        Refush();
    }

    public void Refush()
    {
        var runes = RuneStock.Spare(type, Page);
        // The slot's own rune goes first even if no spare copy is left, and is filtered from the
        // rest so that it is not listed twice.
        if (Data.GetRuneInfo(currentId) is { } own) runes = [own, .. runes.Where(rune => rune != own)];
        GetController("c1").Page = runes.Count > 0 ? "list" : Save.TypeRune(type).Count > 0 ? "placed" : "none";
        // The machine tile takes a place too: 3 runes fill one row of 4, and a fourth needs a
        // second row.
        GetController("tall").IsOn = runes.Count >= Columns;
        GetController("runes").Page = runes.Count switch { 1 => "one", 2 => "two", _ => "many" };
        var all = gcom.Child("all");
        // Keeps the right edge 50 inside the screen: at a width of 600, a wish for 1500 becomes
        // 1270.
        if (positionX > 0) all.X = Math.Min(positionX, ScreenWidth - Margin - all.Width);
        alllist.Clear();
        if (runes.Count == 0)
        {
            control.Fill(1, [gcom.Child("all.draw")]);
            return;
        }

        var list = gcom.List("all.n2");
        // Set before the tiles are indexed below; the extra one is the machine tile.
        list.ItemCount = runes.Count + 1;
        alllist.AddRange(runes.Select((rune, place) => Offer(list[place], rune)));
        new RuneItem(list[runes.Count]).ShowDrawTile(badge: false);
        control.FillRows([.. list.Items.Chunk(Columns)]);
    }

    RuneItem Offer(UiComponent tile, RuneInfo rune)
    {
        bool isUnload = rune.ID == currentId;
        var item = new RuneItem(tile).Refush(rune, isUnload ? RuneItem.Look.InSlot : RuneItem.Look.Listed);
        // Copies already on this page are not counted, so a single held copy that sits in the slot
        // shows x0.
        item.ShowCount($"x{RuneStock.Spare(rune, Page)}");
        tile.SetClick(() => OnChoseRune(rune, isUnload));
        return item;
    }

    void OnChoseRune(RuneInfo rune, bool isUnload)
    {
        CloseAtOnce();
        if (isUnload) RuneGroupPanel.Existing.UnloadRuneByIndex(index);
        else RuneGroupPanel.Existing.RefushRunes(index, rune);
    }
}
