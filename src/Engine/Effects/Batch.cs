using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>Collects quads of the atlas and draws those that follow each other on one of its pages with one call.</summary>
public sealed class Batch
{
    const int MostQuads = 2048, Corners = 4;
    const float Invisible = 1 / 255f;

    /// <summary>Pixels at both ends of a band's shape that are left out, so that its pieces join without a seam.</summary>
    const float BandMargin = 2;

    static readonly ushort[] quadCorners = [0, 1, 2, 0, 2, 3];
    static readonly ushort[] triangles =
        [.. Enumerable.Range(0, MostQuads).SelectMany(quad => quadCorners.Select(i => (ushort)(quad * Corners + i)))];
    static readonly SKPaint paint = new();
    static readonly SKColorFilter gray =
        SKColorFilter.CreateColorMatrix([.3f, .59f, .11f, 0, 0, .3f, .59f, .11f, 0, 0, .3f, .59f, .11f, 0, 0, 0, 0, 0, 1, 0]);

    readonly SKPoint[] places = new SKPoint[MostQuads * Corners], sources = new SKPoint[MostQuads * Corners];
    readonly SKColor[] colors = new SKColor[MostQuads * Corners];
    readonly int[] editions = new int[MostQuads];
    readonly Atlas atlas;
    Matrix3x2 toCanvas = Matrix3x2.Identity;
    SKColor color = SKColors.White;

    internal Batch(Atlas atlas) => this.atlas = atlas;

    internal int Count { get; private set; }

    internal SKRect Bounds => Extent.Around(places.AsSpan(..(Count * Corners)));

    /// <summary>What the quads cover together, overlaps counted again.</summary>
    internal float Area
    {
        get
        {
            float area = 0;
            for (int i = 0; i < Count * Corners; i += Corners)
                area += Math.Abs(Vector2.Cross(places[i + 2] - places[i], places[i + 3] - places[i + 1])) / 2;
            return area;
        }
    }

    /// <summary>Starts afresh. The colour and the opacity multiply all that is added.</summary>
    public void Begin(in Matrix3x2 toCanvas, SKColor color, float opacity)
    {
        this.toCanvas = toCanvas;
        this.color = color.WithAlpha((byte)(color.Alpha * Math.Clamp(opacity, 0, 1)));
        Count = 0;
    }

    /// <summary>The stamp with its origin at a place; <paramref name="right"/> and <paramref name="down"/> span its 100 units.</summary>
    public void Add(Stamp stamp, Vector2 at, Vector2 right, Vector2 down, float opacity)
    {
        var box = stamp.Box;
        Vector2 left = at + right * box.Left, far = at + right * box.Right, top = down * box.Top, bottom = down * box.Bottom;
        AddQuad(stamp, stamp.Source, [left + top, far + top, far + bottom, left + bottom], opacity);
    }

    /// <summary>The stamp stretched between two rows of points: its top edge along the first, its bottom edge along the second.</summary>
    internal void AddBand(Stamp stamp, ReadOnlySpan<Vector2> top, ReadOnlySpan<Vector2> bottom, float opacity)
    {
        var source = stamp.Source;
        float step = (source.Width - 2 * BandMargin) / (top.Length - 1);
        for (int i = 0; i + 1 < top.Length; i++)
        {
            var piece = SKRect.Create(source.Left + BandMargin + i * step, source.Top, step, source.Height);
            AddQuad(stamp, piece, [top[i], top[i + 1], bottom[i + 1], bottom[i]], opacity);
        }
    }

    public void Draw(Painter painter)
    {
        paint.ColorFilter = painter.Grayed ? gray : null;
        for (int first = 0, end; first < Count; first = end)
        {
            int page = PageOf(first), edition = 0;
            for (end = first; end < Count && PageOf(end) == page; end++) edition = Math.Max(edition, editions[end]);
            paint.Shader = atlas.ShaderOf(page, edition, painter.Gpu);
            var run = (first * Corners)..(end * Corners);
            var corners = triangles.AsSpan(..((end - first) * quadCorners.Length));
            painter.Canvas.DrawTriangles(places.AsSpan(run), sources.AsSpan(run), colors.AsSpan(run), corners, paint);
        }
        paint.Shader = null;
        Count = 0;
    }

    int PageOf(int quad) => Atlas.PageOf(sources[quad * Corners]);

    void AddQuad(Stamp stamp, SKRect source, ReadOnlySpan<Vector2> corners, float opacity)
    {
        if (opacity < Invisible || stamp.Box.IsEmpty || Count == MostQuads) return;
        editions[Count] = stamp.Edition;
        int first = Count++ * Corners;
        for (int i = 0; i < Corners; i++) places[first + i] = Vector2.Transform(corners[i], toCanvas);
        sources[first] = new(source.Left, source.Top);
        sources[first + 1] = new(source.Right, source.Top);
        sources[first + 2] = new(source.Right, source.Bottom);
        sources[first + 3] = new(source.Left, source.Bottom);
        colors.AsSpan(first, Corners).Fill(color.WithAlpha((byte)(color.Alpha * Math.Min(opacity, 1))));
    }
}
