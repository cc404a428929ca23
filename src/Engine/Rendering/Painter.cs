using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>What is being drawn on. Handed to everything that draws.</summary>
public sealed class Painter(SKCanvas canvas, GRContext? gpu = null)
{
    public SKCanvas Canvas { get; } = canvas;

    /// <summary>None on a CPU surface.</summary>
    public GRContext? Gpu { get; } = gpu;

    /// <summary>The view through which the scene is being drawn; none for objects that stand in the UI.</summary>
    public View? View { get; internal set; }

    /// <summary>Opacity that the UI around a hosted object asks for; renderers multiply theirs with it.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>The UI around a hosted object is greyed.</summary>
    public bool Grayed { get; set; }

    /// <summary>Real pixels that one unit of the canvas covers at the moment.</summary>
    public float PixelsPerUnit
    {
        get
        {
            var m = Canvas.TotalMatrix;
            return MathF.Sqrt(MathF.Abs(m.ScaleX * m.ScaleY - m.SkewX * m.SkewY));
        }
    }
}
