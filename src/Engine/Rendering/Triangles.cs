using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>
/// Draws textured triangles from spans. SkiaSharp's own call takes only whole arrays and makes a managed object each time,
/// which for a mesh that changes with every picture is steady garbage; this one goes to the same native functions without.
/// </summary>
public static unsafe partial class Triangles
{
    const string Skia = "libSkiaSharp";

    /// <param name="sources">For each place its pixel in the paint's shader.</param>
    /// <param name="colors">For each place a colour that multiplies the shader; empty for none.</param>
    /// <param name="corners">Three indices of places for each triangle.</param>
    public static void DrawTriangles(this SKCanvas canvas, ReadOnlySpan<SKPoint> places, ReadOnlySpan<SKPoint> sources,
        ReadOnlySpan<SKColor> colors, ReadOnlySpan<ushort> corners, SKPaint paint)
    {
        fixed (void* place = places, source = sources[..places.Length], corner = corners)
        fixed (void* color = colors.IsEmpty ? default : colors[..places.Length])
        {
            nint mesh = sk_vertices_make_copy(SKVertexMode.Triangles, places.Length, place, source, color, corners.Length, corner);
            if (mesh == 0) return;
            sk_canvas_draw_vertices(canvas.Handle, mesh, SKBlendMode.Modulate, paint.Handle);
            sk_vertices_unref(mesh);
        }
        GC.KeepAlive(canvas);
        GC.KeepAlive(paint);
    }

    [LibraryImport(Skia)]
    private static partial nint sk_vertices_make_copy(
        SKVertexMode mode, int count, void* places, void* sources, void* colors, int cornerCount, void* corners);

    [LibraryImport(Skia)]
    private static partial void sk_canvas_draw_vertices(nint canvas, nint mesh, SKBlendMode mode, nint paint);

    [LibraryImport(Skia)]
    private static partial void sk_vertices_unref(nint mesh);
}
