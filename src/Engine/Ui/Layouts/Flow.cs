using System.Numerics;

namespace Lampshore.Engine.Ui;

enum Justification { Start, Center, End, Between }

/// <summary>Lines up the children of a row, column, grid or list. Each column is as wide as its widest child, each line as high.</summary>
sealed class Flow
{
    /// <summary>0 puts all into one row.</summary>
    public int Columns;

    public Vector2 Gap, PadBefore, PadAfter;

    /// <summary>Along the line.</summary>
    public Justification Justify;

    /// <summary>Across the line; unless given, rows centre their children and columns start them at the left.</summary>
    public Alignment? Align;

    /// <summary>The axis along which the children follow each other.</summary>
    int Along => Columns == 1 ? 1 : 0;

    /// <summary>"all", "upright sideways" or "top right bottom left".</summary>
    public void SetPadding(string words) => (PadBefore, PadAfter) = Words.Numbers(words) switch
    {
        [var all] => (new Vector2(all), new Vector2(all)),
        [var y, var x] => (new(x, y), new(x, y)),
        [var top, var right, var bottom, var left] => (new(left, top), new(right, bottom)),
        _ => throw new FormatException($"expected one, two or four numbers, found '{words}'"),
    };

    /// <summary>Places the children and tells the size; a side that is not given is what they need.</summary>
    public Vector2 Arrange(UiObject[] children, float? width, float? height, Vector2 room)
    {
        var padding = PadBefore + PadAfter;
        var inner = new Vector2(width ?? room.X, height ?? room.Y) - padding;
        foreach (var child in children) child.Measure(inner);
        var shown = Array.FindAll(children, child => child.TakesRoom);
        int columns = Math.Max(Columns == 0 ? shown.Length : Math.Min(Columns, shown.Length), 1);
        int lines = Math.Max((shown.Length + columns - 1) / columns, 1);
        var gaps = Gap * new Vector2(columns - 1, lines - 1);
        if (Along == 0 ? width != null && lines == 1 : height != null) Grow(shown, inner, inner[Along] - gaps[Along]);

        float[] widths = new float[columns], heights = new float[lines];
        foreach (var (i, child) in shown.Index())
        {
            widths[i % columns] = Math.Max(widths[i % columns], child.MeasuredSize.X);
            heights[i / columns] = Math.Max(heights[i / columns], child.MeasuredSize.Y);
        }
        var needed = new Vector2(widths.Sum(), heights.Sum()) + gaps + padding;
        var size = new Vector2(width ?? needed.X, height ?? needed.Y);
        Place(shown, widths, heights, size - needed);
        return size;
    }

    void Grow(UiObject[] shown, Vector2 inner, float room)
    {
        float shares = shown.Sum(child => child.Placement.Grow);
        if (shares <= 0) return;
        float free = Math.Max(room - shown.Where(child => child.Placement.Grow <= 0).Sum(child => child.MeasuredSize[Along]), 0);
        foreach (var child in shown.Where(child => child.Placement.Grow > 0))
        {
            float length = free * child.Placement.Grow / shares;
            child.Measure(inner, Along == 0 ? length : null, Along == 1 ? length : null);
        }
    }

    void Place(UiObject[] shown, float[] widths, float[] heights, Vector2 free)
    {
        // A single line has all the room across it. What is too long starts at the start, so that it can be scrolled to.
        if (Along == 1) widths[0] += free.X;
        else if (Columns == 0) heights[0] += free.Y;
        float spare = Math.Max(free[Along], 0);
        Vector2 gap = Gap, start = PadBefore;
        if (Justify == Justification.Between) gap[Along] += spare / Math.Max((Along == 0 ? widths : heights).Length - 1, 1);
        else start[Along] += spare * ((Alignment)Justify).Share();

        var at = start;
        int across = 1 - Along;
        foreach (var (i, child) in shown.Index())
        {
            var cell = new Vector2(widths[i % widths.Length], heights[i / widths.Length]);
            var alignment = child.Placement.Self ?? Align ?? (Along == 0 ? Alignment.Center : Alignment.Start);
            var corner = at + child.Placement.Offset;
            corner[across] += (cell - child.MeasuredSize)[across] * alignment.Share();
            child.LayOutAt(corner);
            at = (i + 1) % widths.Length == 0 ? new(start.X, at.Y + cell.Y + gap.Y) : at with { X = at.X + cell.X + gap.X };
        }
    }
}
