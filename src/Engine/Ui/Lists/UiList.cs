using System.Numerics;

namespace Lampshore.Engine.Ui;

/// <summary>
/// Items in a row, a column or a grid; hidden ones take no room. Without a size it is as large as they are; with one, it scrolls when
/// they need more.
/// </summary>
public sealed partial class UiList : UiComponent
{
    public UiList()
    {
        Flow = new Flow();
        Scroll.Scrolled += FillView;
    }

    /// <summary>The address of the component that its items are made from.</summary>
    public string DefaultItem { get; set; } = "";

    /// <summary>Sets up the item with that index; see <see cref="ItemCount"/>.</summary>
    public Action<int, UiComponent>? ItemRenderer { get; set; }

    /// <summary>
    /// Setting it takes or returns items until there are so many, then runs the renderer on each, in order and inside this call.
    /// </summary>
    public int ItemCount
    {
        get => IsVirtual ? virtualCount : ChildCount;
        set
        {
            if (IsVirtual)
            {
                ShowVirtual(Math.Max(value, 0));
                return;
            }
            foreach (var spare in Members.Skip(value)) UiPool.Shared.Return(spare);
            for (int missing = value - ChildCount; missing > 0; missing--) AddItem();
            foreach (var (index, item) in Members.Index()) Render(index, item);
        }
    }

    /// <summary>0 puts all into one row.</summary>
    public int Columns
    {
        get => Flow!.Columns;
        set => Reshape(ref Flow!.Columns, value);
    }

    public float ColumnGap
    {
        get => Flow!.Gap.X;
        set => Reshape(ref Flow!.Gap.X, value);
    }

    public float LineGap
    {
        get => Flow!.Gap.Y;
        set => Reshape(ref Flow!.Gap.Y, value);
    }

    public UiComponent this[int index] => Component($"#{index}");

    /// <summary>Takes an item from the shared pool and puts it last, or at <paramref name="index"/>.</summary>
    public UiComponent AddItem(string? address = null, int index = int.MaxValue) =>
        AddChild(IsForgiving ? new UiComponent { IsForgiving = true } : UiPool.Shared.Take(address ?? DefaultItem), index);

    /// <summary>Gives all items back to the shared pool.</summary>
    public void ReturnItems()
    {
        foreach (var item in Members) UiPool.Shared.Return(item);
        slots.Clear();
    }

    /// <summary>Makes it as long as its items need, or the first so many that show; a row gets wider, all else higher.</summary>
    public void ResizeToFit(int items = int.MaxValue)
    {
        EnsureLayout();
        var end = Members.Where(item => item.TakesRoom).Take(items).Select(item => item.Corner + item.MeasuredSize)
            .Aggregate(Vector2.Zero, Vector2.Max) + Flow!.PadAfter;
        if (Columns == 0) Width = end.X;
        else Height = end.Y;
    }

    /// <summary>
    /// Scrolls until the item shows, or with <paramref name="asFirst"/> until it is the first that does. A list that shows all its
    /// items has the pane around it do that.
    /// </summary>
    public void ScrollTo(int index, bool animated = false, bool asFirst = false)
    {
        EnsureLayout();
        if (IsVirtual) Scroll.Reveal(SlotArea(NearestSlotOf(index)), animated, asFirst);
        else if (Members.ElementAtOrDefault(index) is { } item) ScrollPane.Around(this)?.ScrollTo(item, animated, asFirst);
    }

    void Render(int index, UiObject item)
    {
        if (item is UiComponent component && ItemRenderer is { } render) Guard.Run(() => render(index, component));
    }
}
