using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>Puts a figure's mesh on the canvas in the way that is quickest there. Main thread only.</summary>
static class MeshPainter
{
    static readonly Rasterizer rasterizer = new();
    static readonly SKPaint paint = new();

    /// <param name="overlaps">Its patches hide each other, so that it must fade as a whole or it would show its own insides.</param>
    public static void Draw(Mesh mesh, Painter painter, Look look, SKColorFilter? filter, float opacity, bool overlaps)
    {
        var canvas = painter.Canvas;
        if (painter.Gpu != null) look.MoveTo(painter.Gpu);
        if (painter.Gpu == null && look.Picture != null && canvas.TotalMatrix is { Persp0: 0, Persp1: 0, Persp2: 1 })
        {
            rasterizer.Draw(canvas, mesh, look.Picture, Paint(null, filter, opacity));
        }
        else if (opacity < 1 && overlaps)
        {
            canvas.SaveLayer(mesh.Bounds, Paint(null, filter, opacity));
            mesh.Draw(canvas, Paint(look.Shader, null, 1));
            canvas.Restore();
        }
        else
        {
            mesh.Draw(canvas, Paint(look.Shader, filter, opacity));
        }
    }

    static SKPaint Paint(SKShader? shader, SKColorFilter? filter, float opacity)
    {
        paint.Shader = shader;
        paint.ColorFilter = filter;
        paint.ColorF = new(1, 1, 1, opacity);
        return paint;
    }
}
