namespace Lampshore.ContentCompiler.Sounds;

/// <summary>What makes the raw sound of a line, for one ear.</summary>
abstract class Source
{
    static readonly Dictionary<string, Func<Options, Source>> kinds = new()
    {
        ["osc"] = options => new Oscillator(options),
        ["fm"] = options => new FmPair(options),
        ["noise"] = options => new Noise(options),
        ["voice"] = options => new Throat(options),
        ["pluck"] = options => new PluckedString(options),
    };

    public static IEnumerable<string> Names => kinds.Keys.Concat(Material.Named.Keys);

    /// <summary>The source that a line's key names; none when it names none.</summary>
    public static Source? Read(Options options) => kinds.TryGetValue(options.Line.Key, out var make) ? make(options)
        : Material.Named.TryGetValue(options.Line.Key, out var material) ? new StruckThing(material, options) : null;

    /// <summary>One note, as long as the gesture.</summary>
    public abstract float[] Make(Gesture gesture, Dice dice);
}

/// <summary>One note as a source is asked for it.</summary>
/// <param name="Softness">0 for the loudest note, 1 for the softest.</param>
/// <param name="RingSeconds">Until a source that rings has died away.</param>
/// <param name="Bend">The factor on the pitch for every glance; none when it stands still.</param>
readonly record struct Gesture(double Hertz, int Frames, double Softness, double RingSeconds, double[]? Bend)
{
    public double Seconds => Units.Seconds(Frames);

    public double HighestBend => Bend?.Max() ?? 1;

    public double BendAt(int frame) => Bend?[frame / Units.Glance] ?? 1;

    /// <summary>The part of a cycle that one frame is worth at that time.</summary>
    public double TurnsAt(int frame) => Hertz * BendAt(frame) / Units.Rate;
}
