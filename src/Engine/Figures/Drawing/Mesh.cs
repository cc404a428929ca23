using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>The textured triangles of one picture of a figure. It is filled anew for each picture and keeps its memory.</summary>
sealed class Mesh
{
    readonly List<SKPoint> places = [], sources = [];
    readonly List<SKColor> veils = [];
    readonly List<ushort> corners = [];
    bool anyVeiled;

    public Span<SKPoint> Places => CollectionsMarshal.AsSpan(places);

    /// <summary>For each place its pixel in the look's picture.</summary>
    public ReadOnlySpan<SKPoint> Sources => CollectionsMarshal.AsSpan(sources);

    /// <summary>For each place white with its opacity; empty when all are opaque.</summary>
    public ReadOnlySpan<SKColor> Veils => anyVeiled ? CollectionsMarshal.AsSpan(veils) : [];

    /// <summary>Three places for each triangle, back to front.</summary>
    public ReadOnlySpan<ushort> Corners => CollectionsMarshal.AsSpan(corners);

    /// <summary>Of the places; so also the number that the next one gets.</summary>
    public int Count => places.Count;

    public bool IsEmpty => corners.Count == 0;

    public SKRect Bounds => Extent.Around(Places);

    public void Clear()
    {
        places.Clear();
        sources.Clear();
        veils.Clear();
        corners.Clear();
        anyVeiled = false;
    }

    public void Add(Vector2 place, SKPoint source, float opacity)
    {
        places.Add(place);
        sources.Add(source);
        veils.Add(SKColors.White.WithAlpha((byte)(opacity * byte.MaxValue)));
        anyVeiled |= opacity < 1;
    }

    /// <summary>Joins four places, given by their numbers, to two triangles.</summary>
    public void Join(int upperLeft, int upperRight, int lowerLeft, int lowerRight)
    {
        foreach (int corner in (ReadOnlySpan<int>)[upperLeft, upperRight, lowerLeft, upperRight, lowerRight, lowerLeft])
            corners.Add((ushort)corner);
    }

    /// <summary>Joins the last two places to the two before them, as the next stretch of a band.</summary>
    public void JoinLastPairs() => Join(Count - 4, Count - 3, Count - 2, Count - 1);

    public void Draw(SKCanvas canvas, SKPaint paint) => canvas.DrawTriangles(Places, Sources, Veils, Corners, paint);
}
