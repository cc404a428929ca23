/*
 * Maps time to progress for tweens: Tween.Show passes the share of the duration gone and blends
 * From into End by the result.
 */
namespace Lampshore.Engine;

/// <summary>
/// QuadOut must stay first, as a Tween's unset ease field is 0.
/// </summary>
public enum Ease { QuadOut, Linear, QuadIn, QuadInOut, CubicIn, CubicOut, QuartIn, SineIn, SineOut, SineInOut, ExpoOut, BackOut }

public static class Easing
{
    /// <summary>
    /// Lets BackOut pass the end by about a tenth; t = .5 already gives about 1.088.
    /// </summary>
    const float Overshoot = 1.70158f;

    /// <summary>How far the way is gone at <paramref name="t"/> of the time, both from 0 to 1.</summary>
    public static float At(this Ease ease, float t) => t <= 0 ? 0 : t >= 1 ? 1 : ease switch
    {
        Ease.QuadOut => t * (2 - t),
        Ease.QuadIn => t * t,
        Ease.QuadInOut => t < .5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
        Ease.CubicIn => t * t * t,
        Ease.CubicOut => 1 - (1 - t) * (1 - t) * (1 - t),
        Ease.QuartIn => t * t * t * t,
        Ease.SineIn => 1 - float.CosPi(t / 2),
        Ease.SineOut => float.SinPi(t / 2),
        Ease.SineInOut => (1 - float.CosPi(t)) / 2,
        Ease.ExpoOut => 1 - float.Exp2(-10 * t),
        Ease.BackOut => 1 + (t - 1) * (t - 1) * ((Overshoot + 1) * (t - 1) + Overshoot),
        _ => t,
    };
}
