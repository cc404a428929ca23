using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

// A virtual list has objects only for the items in view, all of one size. They stand in numbered slots; in an endless list the slots go
// on for ever both ways and the items repeat.
public sealed partial class UiList
{
    readonly Dictionary<int, UiComponent> slots = [];
    int virtualCount;
    Vector2 itemSize;

    public bool IsVirtual { get; private set; }

    int Axis => Columns == 0 ? 0 : 1;

    int PerLine => Math.Max(Columns, 1);

    Vector2 Pitch => Vector2.Max(itemSize + Flow!.Gap, Vector2.One);

    /// <summary>From now on <see cref="ItemRenderer"/> runs whenever an item comes into view.</summary>
    public void MakeVirtual(bool endless = false)
    {
        ReturnItems();
        IsVirtual = true;
        Scroll.IsEndless = endless;
    }

    /// <summary>The index of the item that a child shows; -1 for what is none of its children.</summary>
    public int IndexOf(UiObject item) =>
        item.Parent != this ? -1 : IsVirtual ? ItemIn(slots.FirstOrDefault(slot => slot.Value == item).Key) : item.ChildIndex;

    private protected override Vector2 Arrange(float? width, float? height, Vector2 room)
    {
        if (!IsVirtual) return base.Arrange(width, height, room);
        foreach (var (slot, item) in slots)
        {
            item.Measure(room);
            item.LayOutAt(SlotArea(slot).Location);
        }
        var last = SlotArea(Math.Max(virtualCount - 1, 0));
        var content = new Vector2(Columns == 0 ? last.Right : SlotArea(Columns - 1).Right, last.Bottom) + Flow!.PadAfter;
        var own = new Vector2(width ?? content.X, height ?? content.Y);
        Scroll.Fit(own, content, endlessAxis: Axis);
        return own;
    }

    int ItemIn(int slot) => virtualCount == 0 ? -1 : (slot % virtualCount + virtualCount) % virtualCount;

    int NearestSlotOf(int index) => !Scroll.IsEndless || virtualCount == 0 ? index
        : index + virtualCount * (int)MathF.Floor((Scroll.Position[Axis] / Pitch[Axis] * PerLine - index) / virtualCount + .5f);

    SKRect SlotArea(int slot)
    {
        float line = Columns == 0 ? 0 : MathF.Floor(slot / (float)Columns);
        var corner = Flow!.PadBefore + new Vector2(slot - line * Columns, line) * Pitch;
        return SKRect.Create(corner.X, corner.Y, itemSize.X, itemSize.Y);
    }

    void ShowVirtual(int count)
    {
        ReturnItems();
        var sample = UiPool.Shared.Take(DefaultItem);
        virtualCount = count;
        itemSize = sample.Size;
        UiPool.Shared.Return(sample);
        InvalidateLayout();
        FillView();
    }

    void FillView()
    {
        if (!IsVirtual || virtualCount == 0) return;
        float length = Size[Axis], start = Scroll.Offset[Axis] - Flow!.PadBefore[Axis];
        int first = (int)MathF.Floor(start / Pitch[Axis]) * PerLine, end = (int)MathF.Ceiling((start + length) / Pitch[Axis]) * PerLine;
        if (!Scroll.IsEndless) (first, end) = (Math.Max(first, 0), Math.Min(end, virtualCount));

        foreach (var (slot, item) in slots.Where(slot => slot.Key < first || slot.Key >= end).ToList())
        {
            slots.Remove(slot);
            UiPool.Shared.Return(item);
        }
        for (int slot = first; slot < end; slot++)
        {
            if (slots.ContainsKey(slot)) continue;
            slots[slot] = AddItem(index: slot - first);
            Render(ItemIn(slot), slots[slot]);
        }
    }
}
