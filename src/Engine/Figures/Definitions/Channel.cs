namespace Lampshore.Engine.Figures;

/// <summary>What a channel changes: the first seven belong to a bone, the last to a slot.</summary>
enum Property { X, Y, Turn, Scale, ScaleX, ScaleY, Reach, Opacity }

/// <summary>The course of one value over an animation: a smooth curve through keys that rests at its turning points.</summary>
sealed class Channel
{
    public const int ValuesPerBone = (int)Property.Opacity;

    const float ShortestGap = 0.001f;

    /// <summary>As they are written, in the order of <see cref="Property"/>.</summary>
    static readonly string[] propertyWords = ["x", "y", "r", "s", "sx", "sy", "ik", "a"];

    readonly Key[] keys;

    Channel(int target, Property property, Key[] keys)
    {
        Target = target;
        Property = property;
        this.keys = keys;
    }

    /// <summary>How the curve passes a key; the values are the signs written behind it.</summary>
    enum Ease { Smooth, Impact = '!', Straight = '/', Jump = '_' }

    /// <param name="Absolute">The value stands for itself, not for a change from the rest pose.</param>
    readonly record struct Key(float Time, float Value, Ease Ease, bool Absolute)
    {
        public float On(float rest) => Absolute ? Value : rest + Value;
    }

    /// <summary>A bone; for opacity, a slot.</summary>
    public int Target { get; }

    public Property Property { get; }

    /// <summary>Where a bone's value stands among those of a pose.</summary>
    public int Index => Target * ValuesPerBone + (int)Property;

    /// <summary>"bone.r 0:0 .3:40! .8:0"; a single value needs no time.</summary>
    public static Channel Read(DataLine line, Rig rig)
    {
        if (line.Key.Split('.') is not [var target, var word] || !propertyWords.Contains(word))
            throw line.Error($"expected BONE.x|y|r|s|sx|sy|ik or SLOT.a, found '{line.Key}'");
        var property = (Property)Array.IndexOf(propertyWords, word);
        Key[] keys = [.. line.Words.Select(key => ReadKey(key, line))];
        if (keys.Length == 0 || keys.Zip(keys.Skip(1)).Any(pair => pair.First.Time > pair.Second.Time))
            throw line.Error("expected keys 'time:value' in the order of their times");
        return new(property == Property.Opacity ? rig.Slot(target, line) : rig.Bone(target, line), property, keys);
    }

    /// <param name="rest">The value in the rest pose.</param>
    /// <param name="period">The length of an animation that runs on from its end into its start; else 0.</param>
    public float At(float time, float rest = 0, float period = 0)
    {
        int i = 0;
        while (i + 1 < keys.Length && keys[i + 1].Time <= time) i++;
        if (i + 1 == keys.Length || time <= keys[0].Time || keys[i].Ease == Ease.Jump) return keys[i].On(rest);

        Key a = keys[i], b = keys[i + 1];
        float from = a.On(rest), to = b.On(rest), span = b.Time - a.Time, u = (time - a.Time) / span;
        if (a.Ease == Ease.Straight) return float.Lerp(from, to, u);

        float atSpeed = 2 * (to - from) / span;
        float leaving = a.Ease == Ease.Impact ? atSpeed : Slope(i, rest, period);
        float arriving = b.Ease == Ease.Impact ? atSpeed : Slope(i + 1, rest, period);
        return float.Lerp(from, to, u * u * (3 - 2 * u)) + span * u * (1 - u) * (leaving * (1 - u) - arriving * u);
    }

    /// <summary>The harmonic mean of the slopes on both sides, which never overshoots; 0 at a turning point.</summary>
    float Slope(int i, float rest, float period)
    {
        bool first = i == 0, last = i == keys.Length - 1;
        if (keys.Length < 3 || (period == 0 && (first || last))) return 0;
        Key key = keys[i], before = keys[first ? ^2 : i - 1], after = keys[last ? 1 : i + 1];
        float coming = (key.On(rest) - before.On(rest)) / MathF.Max(key.Time - before.Time + (first ? period : 0), ShortestGap);
        float going = (after.On(rest) - key.On(rest)) / MathF.Max(after.Time - key.Time + (last ? period : 0), ShortestGap);
        return coming * going <= 0 ? 0 : 2 * coming * going / (coming + going);
    }

    static Key ReadKey(string word, DataLine line)
    {
        int colon = word.IndexOf(':');
        string value = word[(colon + 1)..];
        var ease = value is [.., '!' or '/' or '_'] ? (Ease)value[^1] : Ease.Smooth;
        float number = line.Number(value[..^(ease == Ease.Smooth ? 0 : 1)].TrimStart('='));
        return new(colon < 0 ? 0 : line.Number(word[..colon]), number, ease, Absolute: value.StartsWith('='));
    }
}
