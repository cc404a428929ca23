/*
 * Reads hex colours and derives shades and blends from them. Step and Mix take sRGB bytes to OKLab
 * through ToLab, change the values there and come back through FromLab, which rounds and clamps
 * each channel. Opacity passes through both unchanged, and nothing is stored between calls.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Art;

/// <summary>Colour steps in a perceptual space (OKLab), so that every hue gets equally strong shades.</summary>
public static class Tone
{
    /// <summary>
    /// Hues and the turn are in degrees.
    /// </summary>
    const float ShadeHue = 290, LightHue = 95, GreyHue = 270, HueTurnPerStep = 16;
    /// <summary>
    /// Below GreyChroma a hue is replaced by GreyHue. The same number is the chroma that a dull
    /// colour gains per darker step.
    /// </summary>
    const float GreyChroma = 0.012f, DullChroma = 0.03f;

    /// <summary>Six hex digits: "ffcf45".</summary>
    public static SKColor Parse(string hex, DataLine line) =>
        TryParse(hex, out var color) ? color : throw line.Error($"expected a colour such as ffcf45, found '{hex}'");

    public static bool TryParse(string hex, out SKColor color)
    {
        // The length test turns down short forms such as "fff", which parse as numbers. It comes
        // second so that null fails in TryParse before Length is read.
        bool valid = uint.TryParse(hex, NumberStyles.AllowHexSpecifier, null, out uint rgb) && hex.Length == 6;
        // Six digits leave the top byte, the alpha, at 0, so it has to be set to opaque.
        color = new SKColor(rgb).WithAlpha(byte.MaxValue);
        return valid;
    }

    /// <summary>Darker and turned toward blue violet (below 0), or lighter and turned toward yellow (above 0). 1 is a full shade.</summary>
    public static SKColor Step(SKColor color, float step)
    {
        var lab = ToLab(color);
        float lightness = lab.X, chroma = float.Hypot(lab.Y, lab.Z);
        // Close to grey the angle is mostly rounding noise, so a fixed hue is used.
        float hue = chroma < GreyChroma ? GreyHue : float.RadiansToDegrees(MathF.Atan2(lab.Z, lab.Y));
        // The remainder is the shorter way round, from -180 to 180. Hue 30 with step -1 aims at
        // 290: 260 becomes -100, is held to -16, and gives hue 14.
        float way = MathF.IEEERemainder((step < 0 ? ShadeHue : LightHue) - hue, 360);
        hue += Math.Clamp(way, -HueTurnPerStep, HueTurnPerStep) * MathF.Abs(step);
        if (step < 0)
        {
            lightness *= 1 + 0.24f * step;
            // The shades of white and grey turn cool instead of dull.
            if (chroma < DullChroma) chroma -= GreyChroma * step;
        }
        else
        {
            // Light steps cover a share of the distance to white, which has lightness 1: at step
            // 1, 0.5 becomes 0.71. Dark steps scale toward 0 instead, so 0.5 becomes 0.38 at step
            // -1.
            lightness += (1 - lightness) * 0.42f * step;
            chroma *= 1 - 0.25f * step;
        }
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(hue));
        return FromLab(new(lightness, chroma * cosine, chroma * sine), color.Alpha);
    }

    /// <summary>The opacity is that of <paramref name="from"/>.</summary>
    public static SKColor Mix(SKColor from, SKColor to, float share) => FromLab(Vector3.Lerp(ToLab(from), ToLab(to), share), from.Alpha);

    /// <summary>
    /// X is lightness, Y and Z are the colour axes, both about 0 for a grey. The matrices here are
    /// undone by those in FromLab, so the two must change together.
    /// </summary>
    static Vector3 ToLab(SKColor color)
    {
        float r = ToLinear(color.Red), g = ToLinear(color.Green), b = ToLinear(color.Blue);
        float l = MathF.Cbrt(0.41222147f * r + 0.53633254f * g + 0.05144599f * b);
        float m = MathF.Cbrt(0.21190350f * r + 0.68069955f * g + 0.10739696f * b);
        float s = MathF.Cbrt(0.08830246f * r + 0.28171884f * g + 0.62997870f * b);
        return new(
            0.21045426f * l + 0.79361779f * m - 0.00407205f * s,
            1.97799850f * l - 2.42859221f * m + 0.45059371f * s,
            0.02590404f * l + 0.78277177f * m - 0.80867577f * s);
    }

    static SKColor FromLab(Vector3 lab, byte alpha)
    {
        float l = MathF.Pow(lab.X + 0.39633778f * lab.Y + 0.21580376f * lab.Z, 3);
        float m = MathF.Pow(lab.X - 0.10556135f * lab.Y - 0.06385417f * lab.Z, 3);
        float s = MathF.Pow(lab.X - 0.08948418f * lab.Y - 1.29148555f * lab.Z, 3);
        return new(
            FromLinear(4.07674166f * l - 3.30771159f * m + 0.23096993f * s),
            FromLinear(-1.26843800f * l + 2.60975740f * m - 0.34131940f * s),
            FromLinear(-0.00419609f * l - 0.70341861f * m + 1.70761470f * s),
            alpha);
    }

    static float ToLinear(byte channel)
    {
        float value = channel / 255f;
        return value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
    }

    static byte FromLinear(float value)
    {
        // Colours outside sRGB can arrive negative. The straight branch takes them, where a
        // fractional power would give NaN, and the clamp then makes them 0.
        value = value <= 0.0031308f ? 12.92f * value : 1.055f * MathF.Pow(value, 1 / 2.4f) - 0.055f;
        return (byte)Math.Clamp(MathF.Round(value * 255), 0, 255);
    }
}
