using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// A box with children, controllers and transitions of its own: a screen, a dialog, a list's item. A label is one with a child "title"
/// or "icon", and a button one with a click handler.
/// </summary>
public partial class UiComponent : UiObject
{
    ScrollPane? scroll;

    /// <summary>"ui://Package/Item" of the layout that it was made from; none for a box within a layout.</summary>
    public string? Address { get; internal set; }

    public override string Title
    {
        get => Find("title")?.Title ?? "";
        set => RealChild("title")?.Title = value;
    }

    public override string Icon
    {
        get => Find("icon")?.Icon ?? "";
        set => RealChild("icon")?.Icon = value;
    }

    /// <summary>Its own children in their order; unlike the look-up by name this does not see through groups.</summary>
    public IReadOnlyList<UiObject> Items => Members;

    public int ChildCount => Members.Length;

    /// <summary>Moves what it holds within its box. It starts to cut that off when this is first asked for.</summary>
    public ScrollPane Scroll
    {
        get
        {
            if (scroll == null) Reshape(ref scroll, new ScrollPane(this));
            return scroll!;
        }
    }

    public bool Scrolls => scroll != null;

    /// <summary>How it lines up its children; none lets each stand where its own attributes say.</summary>
    internal Flow? Flow { get; init; }

    internal override bool TakesPointer => base.TakesPointer || scroll?.CanMove == true;

    private protected override SKRect TouchArea
    {
        get
        {
            var area = base.TouchArea;
            if (scroll?.HasBar == true) area.Right += ScrollPane.BarReach;
            return area;
        }
    }

    private protected override bool IsStatic => !HasTransitions && !Scrolls;

    private protected override Vector2 ScrollOffset => scroll?.Offset ?? default;

    private protected override SKRect? Window => base.Window ?? scroll?.Window;

    /// <summary>Takes the child from wherever it was; its X and Y stay as they are.</summary>
    /// <param name="index">Among its own children; the default is in front of all.</param>
    public T AddChild<T>(T child, int index = int.MaxValue) where T : UiObject
    {
        child.SetParent(this, index);
        return child;
    }

    public void DestroyChildren()
    {
        foreach (var child in Members) child.Destroy();
    }

    private protected override Vector2 Arrange(float? width, float? height, Vector2 room)
    {
        var own = Flow?.Arrange(Members, width, height, room) ?? base.Arrange(width, height, room);
        scroll?.Fit(own, Extent() + (Flow?.PadAfter ?? default));
        return own;
    }

    private protected override void DrawAbove(DrawList list, in DrawState state, string tint) => scroll?.DrawBar(list, state);

    Vector2 Extent()
    {
        var extent = Vector2.Zero;
        foreach (var member in Members)
        {
            if (member.TakesRoom) extent = Vector2.Max(extent, member.Corner + member.MeasuredSize);
        }
        return extent;
    }
}
