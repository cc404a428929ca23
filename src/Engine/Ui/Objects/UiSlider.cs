using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>A bar with a grip that the player moves.</summary>
public sealed class UiSlider : UiProgressBar
{
    /// <summary>In heights of the bar.</summary>
    static readonly Vector2 gripSize = new(1.9f, 2.1f);

    Patch? grip;

    /// <summary>Raised by <see cref="Slide"/>, not by setting the value.</summary>
    public event Action? Changed;

    internal Look? GripLook { get; set; }

    internal override bool TakesPointer => true;

    private protected override SKRect TouchArea => SKRect.Inflate(Box, MeasuredSize.Y, MeasuredSize.Y);

    /// <summary>Moves the grip as the player would.</summary>
    public void Slide(float value)
    {
        value = Math.Clamp(value, 0, Math.Max(Max, 0));
        if (value == Value) return;
        Value = value;
        Guard.Run(Changed);
    }

    internal override bool Drag(Vector2 local)
    {
        Slide(Max * (local.X - Margin) / Math.Max(Width - 2 * Margin, 1));
        return true;
    }

    private protected override void DrawAbove(DrawList list, in DrawState state, string tint)
    {
        if (GripLook == null) return;
        var size = gripSize * MeasuredSize.Y;
        var art = LookArt.Of([GripLook], size, null, tint);
        (grip ??= new(art)).Art = art;
        list.Add(grip, state.MovedBy(DrawnEnd - size.X / 2, (MeasuredSize.Y - size.Y) / 2));
    }
}
