using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>
/// Draws a mesh where there is no graphics card. Skia sets up a whole pipeline for every triangle on the CPU; a plain scanline
/// loop that skips clear pixels is several times as fast. The mesh is put together on a scratch picture, which then goes onto the
/// canvas with the caller's paint, so a translucent figure does not show through itself.
/// </summary>
sealed unsafe class Rasterizer
{
    /// <summary>A pixel is worked on with its four channels spread over the 16-bit lanes of one number.</summary>
    const ulong Lanes = 0x00ff_00ff_00ff_00ff;
    const int AlphaLane = 48, Whole = 256, FractionBits = 16, SizeStep = 256;

    SKBitmap scratch = new();
    SKImage? scratchImage;
    SKRectI area;
    Pixels target, texture;

    readonly struct Pixels(SKBitmap bitmap)
    {
        public readonly uint* First = (uint*)bitmap.GetPixels();
        public readonly int Width = bitmap.Width, Height = bitmap.Height;
    }

    /// <summary>A corner of a triangle: its place on the scratch picture and in the texture.</summary>
    readonly record struct Corner(Vector2 Place, Vector2 Source);

    /// <summary>Uses up the mesh's places. The canvas must be a raster canvas without perspective.</summary>
    public void Draw(SKCanvas canvas, Mesh mesh, SKBitmap picture, SKPaint paint)
    {
        var m = canvas.TotalMatrix;
        var toDevice = new Matrix3x2(m.ScaleX, m.SkewY, m.SkewX, m.ScaleY, m.TransX, m.TransY);
        foreach (ref var place in mesh.Places) place = Vector2.Transform(place, toDevice);
        area = SKRectI.Ceiling(SKRect.Intersect(mesh.Bounds, canvas.DeviceClipBounds), outwards: true);
        if (area.Width <= 0 || area.Height <= 0) return;

        ClearScratch();
        texture = new(picture);
        for (var corners = mesh.Corners; corners is [var a, var b, var c, .. var rest]; corners = rest)
        {
            int opacity = mesh.Veils is { IsEmpty: false } veils ? (veils[a].Alpha + veils[b].Alpha + veils[c].Alpha) / 3 + 1 : Whole;
            Fill(CornerOf(mesh, a), CornerOf(mesh, b), CornerOf(mesh, c), (uint)opacity);
        }
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(scratchImage, SKRect.Create(area.Size), area, default(SKSamplingOptions), paint);
        canvas.Restore();
    }

    Corner CornerOf(Mesh mesh, int index) => new((Vector2)mesh.Places[index] - new Vector2(area.Left, area.Top), mesh.Sources[index]);

    void ClearScratch()
    {
        if (area.Width > target.Width || area.Height > target.Height)
        {
            scratchImage?.Dispose();
            scratch.Dispose();
            scratch = new(Math.Max(target.Width, area.Width + SizeStep), Math.Max(target.Height, area.Height + SizeStep));
            scratchImage = SKImage.FromPixels(scratch.Info, scratch.GetPixels());
            target = new(scratch);
        }
        for (int y = 0; y < area.Height; y++) new Span<uint>(target.First + y * target.Width, area.Width).Clear();
    }

    /// <summary>Fills the pixels whose middles lie in the triangle; an edge that two triangles share belongs to exactly one.</summary>
    void Fill(Corner top, Corner middle, Corner bottom, uint opacity)
    {
        if (top.Place.Y > middle.Place.Y) (top, middle) = (middle, top);
        if (middle.Place.Y > bottom.Place.Y) (middle, bottom) = (bottom, middle);
        if (top.Place.Y > middle.Place.Y) (top, middle) = (middle, top);
        if (!Matrix3x2.Invert(Spanned(top.Place, middle.Place, bottom.Place), out var toTriangle)) return;
        var toTexture = toTriangle * Spanned(top.Source, middle.Source, bottom.Source);

        for (int y = Pixel(top.Place.Y, area.Height), end = Pixel(bottom.Place.Y, area.Height); y < end; y++)
        {
            float line = y + 0.5f, longEdge = EdgeAt(top.Place, bottom.Place, line);
            float shortEdge = line < middle.Place.Y ? EdgeAt(top.Place, middle.Place, line) : EdgeAt(middle.Place, bottom.Place, line);
            int left = Pixel(Math.Min(longEdge, shortEdge), area.Width), right = Pixel(Math.Max(longEdge, shortEdge), area.Width);
            var source = Vector2.Transform(new(left + 0.5f, line), toTexture) - new Vector2(0.5f);
            FillRow(new(target.First + y * target.Width + left, right - left), source, new(toTexture.M11, toTexture.M12), opacity);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void FillRow(Span<uint> row, Vector2 source, Vector2 step, uint opacity)
    {
        const int One = 1 << FractionBits;
        var from = texture;
        int u = (int)(source.X * One), v = (int)(source.Y * One), stepU = (int)(step.X * One), stepV = (int)(step.Y * One);
        for (int i = 0; i < row.Length; i++, u += stepU, v += stepV)
        {
            int x = u >> FractionBits, y = v >> FractionBits;
            if ((uint)x >= from.Width - 1 || (uint)y >= from.Height - 1) continue;
            uint* upper = from.First + y * from.Width + x, lower = upper + from.Width;
            if ((upper[0] | upper[1] | lower[0] | lower[1]) == 0) continue;

            uint across = (byte)(u >> 8), down = (byte)(v >> 8);
            ulong color = Lerp(Lerp(Spread(upper[0]), Spread(upper[1]), across), Lerp(Spread(lower[0]), Spread(lower[1]), across), down);
            color = Scale(color, opacity);
            color += Scale(Spread(row[i]), Whole - (uint)(color >> AlphaLane));
            row[i] = (uint)(color | color >> 24);
        }
    }

    /// <summary>Takes 0,0 to a, 1,0 to b and 0,1 to c.</summary>
    static Matrix3x2 Spanned(Vector2 a, Vector2 b, Vector2 c) => new(b.X - a.X, b.Y - a.Y, c.X - a.X, c.Y - a.Y, a.X, a.Y);

    /// <summary>The first pixel whose middle is not before the place.</summary>
    static int Pixel(float place, int limit) => Math.Clamp((int)MathF.Ceiling(place - 0.5f), 0, limit);

    static float EdgeAt(Vector2 top, Vector2 bottom, float y) => top.X + (bottom.X - top.X) * (y - top.Y) / (bottom.Y - top.Y);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Spread(uint pixel) => (pixel | (ulong)pixel << 24) & Lanes;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Scale(ulong color, uint share) => color * share >> 8 & Lanes;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Lerp(ulong from, ulong to, uint share) => from * (Whole - share) + to * share >> 8 & Lanes;
}
