using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>How an object goes onto what lies below it.</summary>
public enum Blend
{
    Normal,

    /// <summary>It is put together on a sheet of its own first.</summary>
    Layer,

    /// <summary>It punches a hole of its shape into its parent and the siblings behind it.</summary>
    Erase,

    /// <summary>Of its parent and the siblings behind it only what lies under it shows.</summary>
    Keep,

    Add,
    Screen,
    Multiply,
}

// How it gets into the picture.
public abstract partial class UiObject
{
    /// <summary>Nothing that an item of a scroll pane shows lies further than this beyond its box.</summary>
    const float ItemReach = 200;

    /// <summary>Further than this in one frame is a leap, as when a loop starts again, and no picture shows the way.</summary>
    const float LeapPixels = 300, LeapDegrees = 90;

    Smoothed smoothCorner, smoothSize, smoothAngle, smoothScaleAndAlpha;
    Stillness? sheetStillness, clipStillness;

    public Blend Blend
    {
        get;
        set
        {
            Restyle(ref field, value);
            UiParent?.InvalidateArt();
        }
    }

    /// <summary>What it holds is cut off at its shape.</summary>
    public bool Clips { get; set => Repaint(ref field, value); }

    bool NeedsSheet => Blend != Blend.Normal || Blur > 0 || FillAmount < 1 && FillWay == FillWay.Round || HasMask;

    bool HasMask => Array.Exists(Members, static member => member.Blend is Blend.Erase or Blend.Keep);

    SKBlendMode? SheetBlend => Blend switch
    {
        Blend.Erase => SKBlendMode.DstOut,
        Blend.Keep => SKBlendMode.DstIn,
        Blend.Add => SKBlendMode.Plus,
        Blend.Screen => SKBlendMode.Screen,
        Blend.Multiply => SKBlendMode.Multiply,
        _ => Blend == Blend.Layer || Blur > 0 || HasMask ? SKBlendMode.SrcOver : null,
    };

    /// <summary>The part of it in which what it holds shows and can be clicked; none for no limit.</summary>
    private protected virtual SKRect? Window => Clips ? Box : null;

    internal void Draw(DrawList list, in DrawState outer, string tint)
    {
        if (!Visible || !Active || FillAmount == 0) return;
        var state = Enter(outer);
        tint = TintUnder(tint);
        if (plannedTint != tint) MakePlan(tint);
        int first = list.Count;
        if (back != null) DrawBack(list, state);
        DrawMoving(list, state, tint);
        DrawMembers(list, state, tint);
        DrawAbove(list, state, tint);
        if (!NeedsSheet) return;
        var sheet = new SheetDrawable([], Box, null, FillWay == FillWay.Round ? FillAmount : 1, Blur, SheetBlend);
        list.Gather(first, sheet, state, sheetStillness ??= new());
    }

    /// <summary>What changes too often for an image of its own; it lies on its looks and behind what it holds.</summary>
    private protected virtual void DrawMoving(DrawList list, in DrawState state, string tint) { }

    private protected virtual void DrawAbove(DrawList list, in DrawState state, string tint) { }

    void DrawBack(DrawList list, in DrawState state)
    {
        if (NineCorner > 0) list.Add(back!, state, NineSize / 2, Vector2.Max(smoothSize.At(size) - NineSize, default));
        else list.Add(back!, state);
    }

    /// <summary>How it is drawn within its parent, between the last two frames.</summary>
    DrawState Enter(in DrawState outer)
    {
        var corner = DrawnCorner + PressOffset;
        var cornerBetween = smoothCorner.At(corner);
        float angleBetween = smoothAngle.At(Angle);
        var scaleAndAlpha = smoothScaleAndAlpha.At(new Vector3(DrawnScale, Alpha));
        var matrix = MatrixFor(
            Vector2.Distance(cornerBetween, corner) > LeapPixels / 2 ? corner : cornerBetween,
            scaleAndAlpha.AsVector2(),
            Math.Abs(angleBetween - Angle) > LeapDegrees / 2 ? Angle : angleBetween);

        // A mask has its full effect however faint its parent is.
        var coloring = Blend is Blend.Erase or Blend.Keep ? Coloring.None : outer.Coloring;
        if (coloring.Gray && IsCursor) coloring = coloring with { Gray = false };
        var factor = Shade.ToVector() * new Vector4(1, 1, 1, scaleAndAlpha.Z);
        var state = new DrawState(outer.Matrix.PreConcat(matrix), outer.Clip, coloring.With(factor, Grayed));
        if (FillAmount < 1 && FillWay != FillWay.Round) state = state.Within(FilledPart());
        foreach (var member in Members)
        {
            if (member is { Blend: Blend.Keep, Visible: true }) state = state.Within(member.Matrix.MapRect(member.Box));
        }
        return state;
    }

    void DrawMembers(DrawList list, DrawState state, string tint)
    {
        var window = Window;
        if (window != null) state = state.Within(window.Value);
        int first = list.Count;
        foreach (var (child, patch, placed) in plan)
        {
            if (patch != null) list.Add(patch, state.For(placed));
            else if (window == null || child!.MayShowIn(window.Value)) child!.Draw(list, state, tint);
        }
        if (Clips && (Shape ?? Looks.FirstOrDefault()?.Shape) is { } shape and not Outlines.Rectangle)
            list.Gather(first, new([], Box, shape, Sweep: 1, Blur: 0, Blend: null), state, clipStillness ??= new());
    }

    bool MayShowIn(SKRect window) => window.IntersectsWith(SKRect.Inflate(Matrix.MapRect(Box), ItemReach, ItemReach));

    SKRect FilledPart()
    {
        var part = SKRect.Inflate(Box, ItemReach, ItemReach);
        return FillWay switch
        {
            FillWay.Right => part with { Right = size.X * FillAmount },
            FillWay.Left => part with { Left = size.X * (1 - FillAmount) },
            FillWay.Down => part with { Bottom = size.Y * FillAmount },
            _ => part with { Top = size.Y * (1 - FillAmount) },
        };
    }
}
