using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>How something is drawn, after all the objects around it have had their say.</summary>
/// <param name="Matrix">To the picture's pixels.</param>
/// <param name="Clip">In the picture's pixels.</param>
readonly record struct DrawState(SKMatrix Matrix, SKRect Clip, Coloring Coloring)
{
    public DrawState For(in PlacedArt part) => new(Matrix.PreConcat(part.Matrix), Clip, Coloring.With(new(1, 1, 1, part.Alpha), part.Gray));

    public DrawState MovedBy(float x, float y) => this with { Matrix = Matrix.PreConcat(SKMatrix.CreateTranslation(x, y)) };

    public DrawState Within(SKRect area) => this with { Clip = SKRect.Intersect(Clip, SKRectI.Round(Matrix.MapRect(area))) };
}

/// <summary>One step of a picture. Equal steps draw the same pixels.</summary>
/// <param name="Bounds">The pixels that it may touch.</param>
readonly record struct DrawStep(IDrawable What, DrawState State, SKRect Bounds)
{
    public static SKRect BoundsOf(ReadOnlySpan<DrawStep> steps)
    {
        var all = SKRect.Empty;
        foreach (ref readonly var step in steps) all = all.With(step.Bounds);
        return all;
    }
}

/// <summary>What a <see cref="DrawStep"/> draws. The canvas is in the picture's pixels, and clipped.</summary>
interface IDrawable
{
    /// <summary>What it draws still exists. The picture before may be shown for a while after its screen has gone.</summary>
    bool IsAlive => true;

    void Draw(Painter painter, in DrawState state, SKPaint paint);
}
