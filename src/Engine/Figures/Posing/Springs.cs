using System.Numerics;

namespace Lampshore.Engine.Figures;

/// <summary>
/// The swinging of capes, hair and tails. The tip of such a bone is a weight on a spring: it lags behind and swings past. It lives
/// from picture to picture, so nothing but pictures may depend on it.
/// </summary>
sealed class Springs(Rig rig)
{
    /// <summary>After a longer time without a picture, all starts again at rest.</summary>
    const double LongestGap = 0.25;
    const float Substep = 1 / 120f;

    readonly (Vector2 Tip, Vector2 Speed)[] weights = new (Vector2, Vector2)[rig.Bones.Count];
    double now = double.NegativeInfinity, elapsed;

    /// <summary>Tells the figure's own time before each pose.</summary>
    public void MoveTo(double time)
    {
        elapsed = Math.Max(time - now, 0);
        now = Math.Max(time, now);
    }

    /// <summary>Lets the bone's weight follow; gives the radians by which it turns the bone.</summary>
    public float Swing(int index, in Matrix3x2 unswung)
    {
        var bone = rig.Bones[index];
        var spring = bone.Spring!.Value;
        var rest = Vector2.Transform(new(0, bone.Length), unswung);
        ref var weight = ref weights[index];
        if (elapsed > LongestGap)
        {
            weight = (rest, Vector2.Zero);
            return 0;
        }
        for (float left = (float)elapsed; left > 0; left -= Substep)
        {
            float step = MathF.Min(left, Substep);
            weight.Speed += ((rest - weight.Tip) * spring.Stiffness - weight.Speed * spring.Damping) * step;
            weight.Tip += weight.Speed * step;
        }
        Vector2 should = rest - unswung.Translation, does = weight.Tip - unswung.Translation;
        float angle = MathF.Atan2(should.X * does.Y - should.Y * does.X, Vector2.Dot(should, does));
        return spring.Limit * MathF.Tanh(angle / spring.Limit);
    }
}
