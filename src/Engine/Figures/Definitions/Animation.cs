namespace Lampshore.Engine.Figures;

/// <summary>A moment of an animation on which rules wait: a hit, a death, a chest's opening.</summary>
/// <param name="Text">For a hit, the bone that its projectile leaves from; empty when there is none.</param>
public sealed record AnimationEvent(float Time, string Name, string Text);

/// <summary>A movement of a rig. Whether it is played once or in a loop is its caller's choice.</summary>
public sealed class Animation
{
    internal const string PlainFace = "open";

    const float Shortest = 0.01f;

    internal Animation(string name) => Name = name;

    /// <summary>As rules ask for it: "attack1", whatever the weapon.</summary>
    public string Name { get; }

    public float Length { get; private init; }

    /// <summary>In the order of their times.</summary>
    public IReadOnlyList<AnimationEvent> Events { get; private init; } = [];

    /// <summary>Its curves run on smoothly from its end into its start.</summary>
    public bool IsCycle { get; private init; }

    internal Channel[] Channels { get; private init; } = [];

    (float Time, string Face)[] Faces { get; init; } = [];

    /// <summary>
    /// "anim NAME[/STYLE] SECONDS [loop] [like OTHER]". Of the other it takes the channels, faces and events that it does not name.
    /// </summary>
    internal static Animation Read(DataLine line, Rig rig, Func<string, Animation?> find)
    {
        float length = line.Number(1);
        if (length < Shortest) throw line.Error("an animation needs a length");
        var model = line.Words[2..] switch
        {
            [] or ["loop"] => null,
            ["like", _] or ["loop", "like", _] =>
                find(line.Words[^1]) ?? throw line.Error($"there is no animation '{line.Words[^1]}' before this"),
            _ => throw line.Error("expected 'anim NAME SECONDS [loop] [like OTHER]'"),
        };
        var channels = line.Children.Where(child => child.Key is not ("on" or "face")).Select(child => Channel.Read(child, rig));
        var faces = line.Children.Where(child => child.Key == "face").SelectMany(ReadFaces).ToArray();
        var events = line.Children.Where(child => child.Key == "on").Select(child => ReadEvent(child, rig)).ToArray();
        var animation = new Animation(line.Word(0).Split('/')[0])
        {
            Length = length,
            IsCycle = line.Words.Contains("loop"),
            Channels = [.. channels.Concat(model?.Channels ?? []).DistinctBy(channel => (channel.Target, channel.Property))],
            Faces = faces.Length > 0 || model == null ? faces : model.Faces,
            Events = events.Length > 0 || model == null ? [.. events.OrderBy(happening => happening.Time)] : model.Events,
        };
        return animation.Events.FirstOrDefault(happening => happening.Time < 0 || happening.Time > length) is { } outside
            ? throw line.Error($"the event '{outside.Name}' at {outside.Time} s lies outside the animation")
            : animation;
    }

    /// <summary>The face that it shows at a time; none when it has not set one by then.</summary>
    internal string? FaceAt(float time)
    {
        string? shown = null;
        foreach (var (from, face) in Faces)
        {
            if (from <= time) shown = face;
        }
        return shown;
    }

    /// <summary>What it says of a slot's opacity at a time; none when it leaves the slot alone.</summary>
    internal float? OpacityAt(int slot, float time)
    {
        foreach (var channel in Channels)
        {
            if (channel.Property == Property.Opacity && channel.Target == slot) return Math.Clamp(channel.At(time), 0, 1);
        }
        return null;
    }

    static IEnumerable<(float, string)> ReadFaces(DataLine line) => line.Words.Select(word =>
        word.Split(':') is [var time, var face] ? (line.Number(time), face) : throw line.Error($"expected time:face, found '{word}'"));

    static AnimationEvent ReadEvent(DataLine line, Rig rig)
    {
        string text = line.Word(2, "");
        if (text != "" && !int.TryParse(text, out _)) rig.Bone(text, line);
        return new(line.Number(0), line.Word(1), text);
    }
}
