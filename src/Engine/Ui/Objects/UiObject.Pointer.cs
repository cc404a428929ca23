using System.Numerics;

namespace Lampshore.Engine.Ui;

// Clicks. Any object can be a button: it is one as soon as it has a handler.
public abstract partial class UiObject
{
    const float PressDepth = 5;
    const int PressFrames = 3;

    /// <summary>What is higher than this is a screen or a panel, which does not give way when it is pressed.</summary>
    const float HighestPressed = 420;

    /// <summary>A finger needs so much room. A smaller button also answers a little beyond its box.</summary>
    const float FingerWidth = 88, MostBeyond = 16;

    Action? clicked;
    int pressedUntil;
    bool? opaque;

    /// <summary>Off, neither it nor what it holds answers the pointer, which passes through unless <see cref="Opaque"/> was set.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>The pointer stops at it even where nothing in it answers. Unless set, that holds for what fills the root.</summary>
    public bool Opaque
    {
        get => opaque ?? Parent is UiRoot && Width >= Screen.Width && Height >= Screen.Height;
        set => opaque = value;
    }

    /// <summary>What a click sounds like; none takes <see cref="UiRoot.ClickSound"/>, and an empty name is silent.</summary>
    public string? Sound { get; set; }

    /// <summary>The pointer enters it even if there is nothing to click.</summary>
    public bool NoticesPointer { get; set; }

    /// <summary>It answers the pointer so far above its box too, where the picture stands that it is the sign of.</summary>
    public float TouchAbove { get; set; }

    /// <summary>So far around its box its rim is drawn, which answers the pointer too.</summary>
    public float TouchAround { get; set; }

    /// <summary>A click on this picture presses that button.</summary>
    public UiObject? StandsFor { get; set; }

    public bool HasClickHandler => clicked != null;

    /// <summary>The pointer is down on it.</summary>
    internal bool IsHeld { get; set; }

    /// <summary>Does the pointer mean anything to it?</summary>
    internal virtual bool TakesPointer => clicked != null || NoticesPointer || StandsFor != null;

    Vector2 PressOffset =>
        (IsHeld || Time.Frame < pressedUntil) && clicked != null && size.Y <= HighestPressed ? new(0, PressDepth) : default;

    public void OnClick(Action handler) => clicked += handler;

    /// <summary>Replaces all handlers; none clears them.</summary>
    public void SetClick(Action? handler) => clicked = handler;

    public void ClearClicks() => clicked = null;

    /// <summary>What a click does: shows the press, makes the sound and runs the handlers, inside this call.</summary>
    public void Click()
    {
        pressedUntil = Time.Frame + PressFrames;
        if (clicked != null) UiRoot.Play(Sound ?? UiRoot.ClickSound);
        Guard.Run(clicked);
    }

    /// <summary>The frontmost object that answers the pointer or stops it, at a point in its parent's coordinates.</summary>
    internal UiObject? HitTest(Vector2 point)
    {
        if (!Visible || !Active || !Matrix.TryInvert(out var inverse)) return null;
        var local = inverse.MapPoint(point);
        if (!Touchable) return opaque == true && TouchArea.Contains(local) ? this : null;
        if (Window?.Contains(local) != false)
        {
            for (int i = DrawOrder.Length - 1; i >= 0; i--)
            {
                if (DrawOrder[i].HitTest(local) is { } hit) return hit;
            }
        }
        return (TakesPointer || Opaque) && TouchArea.Contains(local) ? this : null;
    }

    internal bool IsShade => Wears("shade");

    /// <summary>The frontmost object that shows something at a point in its parent's coordinates, as far as boxes tell.</summary>
    internal UiObject? ShownAt(Vector2 point)
    {
        if (!Visible || !Active || Alpha == 0 || !Matrix.TryInvert(out var inverse)) return null;
        var local = inverse.MapPoint(point);
        for (int i = DrawOrder.Length - 1; i >= 0; i--)
        {
            if (DrawOrder[i].ShownAt(local) is { } shown) return shown;
        }
        return ShownArea.Contains(local) ? this : null;
    }

    /// <summary>A box that only holds others shows nothing itself.</summary>
    private protected virtual SkiaSharp.SKRect ShownArea =>
        Looks.Count > 0 || OwnLook != null || IsBody || this is not UiComponent ? Box : default;

    private protected virtual SkiaSharp.SKRect TouchArea
    {
        get
        {
            var area = Box with { Top = -TouchAbove };
            if (clicked != null && !area.IsEmpty)
                area.Inflate(Math.Max(Beyond(area.Width), TouchAround), Math.Max(Beyond(area.Height), TouchAround));
            return area;
        }
    }

    static float Beyond(float length) => Math.Clamp((FingerWidth - length) / 2, 0, MostBeyond);

    /// <summary>The pointer went down on it, or moves while it is down. True when it takes the pointer for itself.</summary>
    internal virtual bool Drag(Vector2 local) => false;
}
