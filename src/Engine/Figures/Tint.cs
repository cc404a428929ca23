using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>How a figure's colours are changed as a whole: first greyed, then tinted, then filled.</summary>
public readonly record struct Tint()
{
    /// <summary>How much of the light that a ghost has beyond its opacity becomes body, and how much a glow on its dark parts.</summary>
    const float GhostBody = 0.55f, GhostGlow = 0.5f;

    static readonly Vector3 brightness = new(0.3f, 0.59f, 0.11f);

    /// <summary>The figure as it is painted.</summary>
    public static Tint None { get; } = new();

    /// <summary>Multiplies the figure; its alpha fades it.</summary>
    public SKColorF Color { get; init; } = SKColors.White;

    /// <summary>What black becomes. With white here and in <see cref="Color"/>, the figure is a white shape.</summary>
    public SKColorF Black { get; init; } = SKColors.Black;

    public SKColorF FillColor { get; init; } = SKColors.White;

    /// <summary>How far all of it goes toward <see cref="FillColor"/>, from 0 to 1.</summary>
    public float FillPhase { get; init; }

    /// <summary>From 0 to 1, which is all grey.</summary>
    public float GrayPhase { get; init; }

    /// <summary>
    /// <see cref="Color"/> is light, already multiplied by its opacity: the same value in all four channels only fades the figure,
    /// and colour beyond the opacity makes it a shining apparition.
    /// </summary>
    public bool Ghost { get; init; }

    internal float Opacity => Math.Clamp(Color.Alpha + GhostLight * GhostBody, 0, 1);

    float GhostLight => Ghost ? Math.Max(Brightest - Color.Alpha, 0) : 0;

    float Brightest => Math.Max(Color.Red, Math.Max(Color.Green, Color.Blue));

    /// <summary>What changes the colours, without the opacity; equal for tints that only fade differently.</summary>
    internal ColorChange Change
    {
        get
        {
            Vector3 white = Rgb(Color), black = Rgb(Black), fill = Rgb(FillColor);
            if (Ghost && Math.Max(Brightest, Color.Alpha) is > 0 and var strength)
            {
                white /= strength;
                black += white * GhostLight * GhostGlow;
                white = Vector3.Lerp(white, Vector3.One, GhostLight * GhostGlow);
            }
            return new(GrayPhase, Vector3.Lerp(black, fill, FillPhase), Vector3.Lerp(white, fill, FillPhase));
        }
    }

    static Vector3 Rgb(SKColorF color) => new(color.Red, color.Green, color.Blue);

    /// <summary>Greys by <paramref name="Gray"/>, then spreads each channel between what black and what white become.</summary>
    internal readonly record struct ColorChange(float Gray, Vector3 Black, Vector3 White)
    {
        /// <summary>None when it changes nothing.</summary>
        public SKColorFilter? ToFilter()
        {
            const int Columns = 5;
            if (this == None.Change) return null;
            Span<float> matrix = stackalloc float[4 * Columns];
            for (int row = 0; row < 3; row++)
            {
                float spread = White[row] - Black[row];
                for (int column = 0; column < 3; column++)
                    matrix[row * Columns + column] = float.Lerp(row == column ? 1 : 0, brightness[column], Gray) * spread;
                matrix[row * Columns + 4] = Black[row];
            }
            matrix[3 * Columns + 3] = 1;
            return SKColorFilter.CreateColorMatrix(matrix);
        }
    }
}
