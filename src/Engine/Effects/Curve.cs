namespace Lampshore.Engine.Effects;

/// <summary>
/// A value that may differ from particle to particle and change over its life: "20" fixed, "10..20" by chance, "20>90" fast
/// first, "20&lt;90" slow first, "20/90" evenly; "@30" after a value says that it is reached at 30 % of the life.
/// </summary>
sealed class Curve
{
    const char FastFirst = '>', SlowFirst = '<', Even = '/';

    readonly record struct Key(float At, float Low, float High, char Approach);

    readonly Key[] keys;

    Curve(Key[] keys)
    {
        this.keys = keys;
        Smallest = keys.Min(key => Math.Min(key.Low, key.High));
        Largest = keys.Max(key => Math.Max(key.Low, key.High));
    }

    public float Smallest { get; }
    public float Largest { get; }

    public static Curve Constant(float value) => new([new(0, value, value, Even)]);

    /// <summary>1 up to that share of the life, then evenly down to 0.</summary>
    public static Curve FadingFrom(float share) => new([new(share, 1, 1, Even), new(1, 0, 0, Even)]);

    public static Curve Parse(string text, DataLine line)
    {
        string[] parts = text.Split(FastFirst, SlowFirst, Even);
        var keys = new Key[parts.Length];
        for (int i = 0, start = 0; i < parts.Length; start += parts[i++].Length + 1)
        {
            string[] placed = parts[i].Split('@', 2), range = placed[0].Split("..", 2);
            float at = placed.Length > 1 ? line.Number(placed[1]) / 100 : i == 0 ? 0 : i == parts.Length - 1 ? 1 : float.NaN;
            keys[i] = new(at, line.Number(range[0]), line.Number(range[^1]), i == 0 ? Even : text[start - 1]);
        }
        for (int i = 1; i < keys.Length; i++)
        {
            // Keys without a place of their own are spread evenly between those that have one.
            int placed = Array.FindIndex(keys, i, key => !float.IsNaN(key.At));
            if (placed > i) keys[i] = keys[i] with { At = float.Lerp(keys[i - 1].At, keys[placed].At, 1f / (placed - i + 1)) };
            if (keys[i].At <= keys[i - 1].At) throw line.Error($"the places in '{text}' must rise");
        }
        return new(keys);
    }

    /// <param name="share">Of the life, 0 to 1.</param>
    /// <param name="luck">The particle's own random number, 0 to 1.</param>
    public float At(float share, float luck)
    {
        int i = 0;
        while (i + 1 < keys.Length && keys[i + 1].At <= share) i++;
        var key = keys[i];
        float from = float.Lerp(key.Low, key.High, luck);
        if (i + 1 == keys.Length || share <= key.At) return from;

        var next = keys[i + 1];
        float done = (share - key.At) / (next.At - key.At), left = 1 - done;
        float eased = next.Approach switch { FastFirst => 1 - left * left * left, SlowFirst => done * done * done, _ => done };
        return float.Lerp(from, float.Lerp(next.Low, next.High, luck), eased);
    }
}
