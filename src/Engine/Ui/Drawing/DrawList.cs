using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>The steps of one picture, from back to front.</summary>
sealed class DrawList
{
    readonly List<DrawStep> steps = [];
    readonly List<bool> settled = [];

    public int Count => steps.Count;

    public ReadOnlySpan<DrawStep> Steps => CollectionsMarshal.AsSpan(steps);

    /// <summary>Pixels for which there is no image yet.</summary>
    public float MissingPixels { get; private set; }

    /// <summary>Has that step been the same for a while?</summary>
    public bool HasSettled(int index) => settled[index];

    /// <summary>Without a ground such steps need the scene below them, so no image can keep them.</summary>
    public void UnsettleWhatMixesWithTheScene()
    {
        for (int i = 0; i < Count; i++) settled[i] &= Steps[i].What is not SheetDrawable { Blend: not (null or SKBlendMode.SrcOver) };
    }

    public void Clear()
    {
        RemoveFrom(0);
        MissingPixels = 0;
    }

    /// <param name="middle">With <paramref name="stretch"/>: see <see cref="ImageDrawable"/>.</param>
    public void Add(Patch patch, in DrawState state, Vector2 middle = default, Vector2 stretch = default)
    {
        var area = patch.Art.Bounds;
        area.Right += stretch.X;
        area.Bottom += stretch.Y;
        if (Covered(area, state) is not { } bounds) return;
        if (patch.PlainColor is { } color)
        {
            Add(new PlainDrawable(area, color), state, bounds, patch);
            return;
        }

        // Asked for even while it is fully transparent: a screen that is about to fade in has its images painted meanwhile.
        var m = state.Matrix;
        float zoom = Math.Max(new Vector2(m.ScaleX, m.SkewY).Length(), new Vector2(m.SkewX, m.ScaleY).Length()) / Screen.PixelScale;
        if (patch.ImageAt(MathF.Round(zoom, 3)) is { } image) Add(patch.DrawableOf(image, middle, stretch), state, bounds, patch);
        else MissingPixels += bounds.Area() * state.Coloring.Alpha;
    }

    /// <param name="area">What it covers, in its own coordinates.</param>
    /// <param name="stillness">None for something that may look different in every picture.</param>
    public void Add(IDrawable what, SKRect area, in DrawState state, Stillness? stillness)
    {
        if (Covered(area, state) is { } bounds) Add(what, state, bounds, stillness);
    }

    /// <summary>Puts the steps from <paramref name="first"/> on onto a sheet, which takes their place.</summary>
    public void Gather(int first, SheetDrawable sheet, in DrawState state, Stillness stillness)
    {
        var bounds = DrawStep.BoundsOf(Steps[first..]);
        float blurred = 3 * sheet.Blur * Screen.PixelScale;

        // A mask also acts where it has nothing: there it takes all away.
        bounds = sheet.Blend == SKBlendMode.DstIn ? state.Clip : SKRect.Intersect(SKRect.Inflate(bounds, blurred, blurred), state.Clip);
        bool allSettled = settled.IndexOf(false, first) < 0;
        sheet = sheet with { Steps = [.. Steps[first..]] };
        RemoveFrom(first);
        if (!bounds.IsEmpty)
            Add(sheet, state with { Clip = SKRectI.Ceiling(bounds, outwards: true) }, bounds, allSettled ? stillness : null);
    }

    static SKRect? Covered(SKRect area, in DrawState state)
    {
        var bounds = SKRect.Intersect(SKRect.Inflate(state.Matrix.MapRect(area), 1, 1), state.Clip);
        return area.Width > 0 && area.Height > 0 && bounds.Width > 0 && bounds.Height > 0 ? bounds : null;
    }

    void Add(IDrawable what, in DrawState state, SKRect bounds, Stillness? stillness)
    {
        if (state.Coloring.Alpha <= 0) return;
        var step = new DrawStep(what, state, bounds);
        steps.Add(step);
        settled.Add(stillness?.HasSettled(step) ?? false);
    }

    void RemoveFrom(int first)
    {
        steps.RemoveRange(first, steps.Count - first);
        settled.RemoveRange(first, settled.Count - first);
    }
}
