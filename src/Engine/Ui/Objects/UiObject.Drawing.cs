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

    Smoothed smoothPose, smoothRest;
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
        var pose = smoothPose.At(new Vector4(DrawnCorner + PressOffset, DrawnScale.X, DrawnScale.Y));
        var rest = smoothRest.At(new Vector4(size, Angle, Alpha));

        // A mask has its full effect however faint its parent is.
        var coloring = Blend is Blend.Erase or Blend.Keep ? Coloring.None : outer.Coloring;
        var state = new DrawState(
            outer.Matrix.PreConcat(MatrixFor(pose.AsVector2(), new(pose.Z, pose.W), rest.Z)),
            outer.Clip,
            coloring.With(Shade.ToVector() * new Vector4(1, 1, 1, rest.W), Grayed));
        if (FillAmount < 1 && FillWay != FillWay.Round) state = state.Within(FilledPart());
        foreach (var member in Members)
        {
            if (member is { Blend: Blend.Keep, Visible: true }) state = state.Within(member.Matrix.MapRect(member.Box));
        }

        tint = TintUnder(tint);
        if (plannedTint != tint) MakePlan(tint);
        int first = list.Count;
        if (back != null) DrawBack(list, state, rest.AsVector2());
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

    private protected virtual void DrawBack(DrawList list, in DrawState state, Vector2 drawnSize)
    {
        if (NineCorner > 0) list.Add(back!, state, NineSize / 2, Vector2.Max(drawnSize - NineSize, default));
        else list.Add(back!, state);
    }

    void DrawMembers(DrawList list, DrawState state, string tint)
    {
        var window = Window;
        if (window != null) state = state.Within(window.Value);
        int first = list.Count;
        foreach (var (child, patch, placed) in plan)
        {
            if (patch != null)
                list.Add(patch, new(state.Matrix.PreConcat(placed.Matrix), state.Clip, state.Coloring.With(new(1, 1, 1, placed.Alpha), placed.Gray)));
            else if (window?.IntersectsWith(SKRect.Inflate(child!.Matrix.MapRect(child.Box), ItemReach, ItemReach)) != false)
                child!.Draw(list, state, tint);
        }
        if (Clips && (Shape ?? Looks.FirstOrDefault()?.Shape) is { } shape and not Outlines.Rectangle)
            list.Gather(first, new([], Box, shape, Sweep: 1, Blur: 0, Blend: null), state, clipStillness ??= new());
    }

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
