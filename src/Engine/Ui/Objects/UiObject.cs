using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// Anything in the UI. It is a scene object, so components attach to it and die with it. It has a box, may wear looks, and may hold
/// others. The other files of this class: where it stands, how it is laid out, how it is drawn, and how it is clicked.
/// </summary>
public abstract partial class UiObject : SceneObject, IDrawsItself
{
    UiObject[]? members, drawOrder;
    bool visible = true;

    /// <summary>False also while a controller's page hides it, whatever was set here.</summary>
    public override bool Visible
    {
        get => visible && !IsHiddenByPage && !IsStandIn;
        set
        {
            if (visible == value) return;
            visible = value;
            InvalidateShowing();
        }
    }

    public float Alpha { get; set => Restyle(ref field, Math.Clamp(value, 0, 1)); } = 1;

    public bool Grayed { get; set => Restyle(ref field, value); }

    /// <summary>Multiplies its colours and those of all that it holds, but not those of hosted figures and effects.</summary>
    public SKColor Shade { get; set => Restyle(ref field, value); } = SKColors.White;

    /// <summary>The paint that "tint" stands for in its looks and in those of all that it holds; none takes its parent's.</summary>
    public string? Tint { get; set => Repaint(ref field, value); }

    /// <summary>Blurs it by so many design pixels.</summary>
    public float Blur { get; set => Restyle(ref field, value); }

    /// <summary>The share of it that shows, from 0 to 1, in the way that <see cref="FillWay"/> says.</summary>
    public float FillAmount { get; set => Restyle(ref field, Math.Clamp(value, 0, 1)); } = 1;

    public FillWay FillWay { get; set; }

    /// <summary>Among its siblings a higher one lies in front; at the same order the later child does.</summary>
    public int SortingOrder
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            UiParent?.drawOrder = null;
            UiParent?.InvalidateArt();
        }
    }

    /// <summary>The words on it: a text's own, or those of a component's child "title".</summary>
    public virtual string Title
    {
        get => "";
        set => ReportMissing("title");
    }

    /// <summary>The address of the picture on it: a loader's own, or that of a component's child "icon".</summary>
    public virtual string Icon
    {
        get => "";
        set => ReportMissing("icon");
    }

    /// <summary>For the game's own use.</summary>
    public object? Data { get; set; }

    /// <summary>The component that counts it as its child: rows, columns, groups and unnamed boxes in between are looked through.</summary>
    public UiComponent? Container => UiParent is UiGroup group ? group.Container ?? group : UiParent as UiComponent ?? UiParent?.Container;

    /// <summary>Its place among its parent's own children; setting it moves it there.</summary>
    public int ChildIndex
    {
        get => UiParent == null ? -1 : Array.IndexOf(UiParent.Members, this);
        set => SetParent(Parent, value);
    }

    /// <summary>It and all within it that show.</summary>
    public IEnumerable<UiObject> Shown =>
        this is { Visible: true, Active: true, Alpha: > 0 } ? Members.SelectMany(member => member.Shown).Prepend(this) : [];

    /// <summary>It was handed out in place of a missing child: it never shows, and whatever is asked of it is harmless.</summary>
    public bool IsStandIn { get; internal init; }

    internal UiObject? UiParent => Parent as UiObject;

    /// <summary>The UI objects among its children.</summary>
    internal UiObject[] Members => members ??= Children.Count == 0 ? [] : [.. Children.OfType<UiObject>()];

    internal UiObject[] DrawOrder => drawOrder ??=
        Array.TrueForAll(Members, member => member.SortingOrder == 0) ? Members : [.. Members.OrderBy(member => member.SortingOrder)];

    /// <summary>The name that it had before a layout renamed it; it still answers to that.</summary>
    internal string? FormerName { get; set; }

    /// <summary>The element that it was made from; none for one that code made.</summary>
    internal LayoutNode? Origin { get; set; }

    /// <summary>What layouts say about it, page by page.</summary>
    internal AuthoredValues Authored => field ??= new(this);

    internal bool IsHiddenByPage
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            InvalidateShowing();
        }
    }

    /// <summary>It is missing itself, which was logged, so what is missing in it is not.</summary>
    internal bool IsForgiving { get; init; }

    /// <summary>Sets an attribute as a layout would: <c>Set("look", "tab.on")</c>, <c>Set("title.size", "40")</c>.</summary>
    public void Set(string attribute, string value)
    {
        if (IsForgiving) return;
        LayoutFaults.Try(Origin?.Place ?? new(Name), $"{Name}: {attribute}", () => Slot.Of(this, attribute).Set(value));
    }

    protected override void OnChildrenChanged()
    {
        members = null;
        drawOrder = null;
        InvalidateLayout();
        InvalidateArt();
    }

    private protected void ReportMissing(string what)
    {
        if (IsAlive && !IsForgiving) Log.Once(LogLevel.Error, $"{(this as UiComponent)?.Address ?? ToString()} has no {what}");
    }

    /// <summary>Sets a field that changes how it is put onto its parent, but not its own image.</summary>
    private protected void Restyle<T>(ref T field, T value)
    {
        if (Changes(ref field, value)) InvalidateMelted();
    }

    /// <summary>Sets a field that changes its image.</summary>
    private protected void Repaint<T>(ref T field, T value)
    {
        if (Changes(ref field, value)) InvalidateArt();
    }

    /// <summary>Sets a field that may change its size.</summary>
    private protected void Reshape<T>(ref T field, T value)
    {
        if (!Changes(ref field, value)) return;
        InvalidateLayout();
        InvalidateArt();
    }

    static bool Changes<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        return true;
    }

    void InvalidateShowing()
    {
        UiParent?.InvalidateLayout();
        InvalidateMelted();
    }
}

/// <summary>The way in which an object appears as its <see cref="UiObject.FillAmount"/> grows.</summary>
public enum FillWay { Right, Left, Down, Up, Round }
