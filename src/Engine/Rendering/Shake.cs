using System.Numerics;

namespace Lampshore.Engine;

/// <summary>A shaking of the camera: so many swings there and back, each weaker than the one before.</summary>
public sealed record Shake
{
    public int Count { get; init; } = 2;

    /// <summary>The share of <see cref="Distance"/> on each axis.</summary>
    public Vector3 Amount { get; init; } = Vector3.One;

    /// <summary>Degrees about each axis.</summary>
    public Vector3 Rotation { get; init; }

    public float Distance { get; init; } = .1f;

    /// <summary>Of the swing, in radians a second.</summary>
    public float Speed { get; init; } = 50;

    /// <summary>The share of its strength that each swing loses.</summary>
    public float Decay { get; init; } = .2f;

    public bool RealTime { get; init; }

    internal float Duration => Speed > 0 ? Count * MathF.Tau / Speed : 0;

    /// <summary>
    /// How far it has swung out at that time, from -1 to 1 on each axis. The axes differ in pace, or it would run along a line.
    /// </summary>
    internal Vector3 Swing(float time)
    {
        float angle = time * Speed;
        float strength = MathF.Pow(1 - Math.Clamp(Decay, 0, 1), angle / MathF.Tau);
        return new Vector3(MathF.Sin(angle), MathF.Sin(angle * 1.5f), MathF.Sin(angle / 2)) * strength;
    }
}
