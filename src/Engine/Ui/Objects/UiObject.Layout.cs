using System.Numerics;

namespace Lampshore.Engine.Ui;

// How large it is. A change only marks the way up; whoever reads a size or a place next has what is marked laid out first.
public abstract partial class UiObject
{
    Vector2 size, laidOutAt;
    float? givenWidth, givenHeight;
    (float? Width, float? Height, Vector2 Room) measuredFor;
    bool needsLayout = true;

    /// <summary>Without its scale. Once code has set a side, the layout has no more say about it.</summary>
    public Vector2 Size
    {
        get
        {
            EnsureLayout();
            return size;
        }
        set => Give(value.X, value.Y);
    }

    public float Width
    {
        get => Size.X;
        set => Give(value, givenHeight);
    }

    public float Height
    {
        get => Size.Y;
        set => Give(givenWidth, value);
    }

    internal Placement Placement { get; } = new();

    /// <summary>Its size as last laid out.</summary>
    internal Vector2 MeasuredSize => size;

    /// <summary>Does a row, column or list leave room for it?</summary>
    internal virtual bool TakesRoom => Visible && !IsFloating;

    bool IsFloating { get; set => Reshape(ref field, value); }

    public void FillScreen() => Give(Screen.Width, Screen.Height);

    internal void InvalidateLayout()
    {
        for (var at = this; at != null; at = at.UiParent) at.needsLayout = true;
    }

    internal void EnsureLayout()
    {
        var top = this;
        while (top.UiParent is { } parent) top = parent;
        if (!top.needsLayout) return;
        var screen = new Vector2(Screen.Width, Screen.Height);
        top.Measure(screen);
        top.LayOutAt(top.Placement.CornerIn(screen, top.size));
    }

    /// <summary>Finds its size in a parent that has so much room, and lays out what it holds.</summary>
    /// <param name="grownWidth">With <paramref name="grownHeight"/>: its share of a row's or column's free room.</param>
    internal void Measure(Vector2 room, float? grownWidth = null, float? grownHeight = null)
    {
        var wanted = (givenWidth ?? grownWidth ?? Placement.Across.SizeIn(room.X),
            givenHeight ?? grownHeight ?? Placement.Down.SizeIn(room.Y), room);
        if (!needsLayout && wanted == measuredFor) return;
        needsLayout = false;
        measuredFor = wanted;
        Repaint(ref size, Arrange(measuredFor.Width, measuredFor.Height, room));
    }

    internal void LayOutAt(Vector2 corner) => Restyle(ref laidOutAt, corner);

    /// <summary>A page or a transition has something to say about its size, and that counts more than what code said before.</summary>
    internal void ForgetGiven(bool width, bool height) => Give(width ? null : givenWidth, height ? null : givenHeight);

    /// <summary>Lays out what it holds and tells its size; a side that nobody has given is none.</summary>
    private protected virtual Vector2 Arrange(float? width, float? height, Vector2 room)
    {
        var own = SizeFrom(width, height, room);
        foreach (var member in Members)
        {
            member.Measure(own);
            member.LayOutAt(member.Placement.CornerIn(own, member.size));
        }
        return own;
    }

    /// <summary>What a layout writes without a size fills its parent; what code makes starts with none.</summary>
    private protected virtual Vector2 SizeFrom(float? width, float? height, Vector2 room) =>
        Origin != null ? new(width ?? room.X, height ?? room.Y) : new(width ?? 0, height ?? 0);

    void Give(float? width, float? height)
    {
        if (width == givenWidth && height == givenHeight) return;
        (givenWidth, givenHeight) = (width < 0 ? 0 : width, height < 0 ? 0 : height);
        InvalidateLayout();
    }
}
