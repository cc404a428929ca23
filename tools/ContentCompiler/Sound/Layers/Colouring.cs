/*
 * Reads the filter and drive words of a line once, into a list of stages, and runs these over the
 * samples of each note. Every stage changes the samples in place, so the next one hears what it
 * left. A sweep follows the note's gesture and dice; peaks and drive use neither.
 */
namespace Lampshore.ContentCompiler.Sounds;

/// <summary>The filters and the drive of a line, which act in the order in which they are written.</summary>
sealed class Colouring
{
    static readonly Dictionary<string, FilterKind> sweeps = new()
    {
        ["lp"] = FilterKind.LowPass, ["hp"] = FilterKind.HighPass, ["bp"] = FilterKind.BandPass, ["notch"] = FilterKind.Notch,
    };

    readonly List<Action<float[], Gesture, Dice>> stages = [];

    public Colouring(Options options)
    {
        var line = options.Line;
        double touch = options.Number("touch") ?? .5;
        // Asked only so that the layer's later RefuseOthers knows these words; the values are
        // taken from the pairs below, in their written order.
        foreach (string word in sweeps.Keys.Concat(["peak", "drive"])) options.Text(word);
        foreach (var (word, value) in options.Pairs)
        {
            if (sweeps.TryGetValue(word, out var kind)) AddSweep(kind, value.Split(',', 2), kind == FilterKind.LowPass ? touch : 0, line);
            else if (word == "peak") AddPeaks(ReadPeaks(value, line));
            else if (word == "drive") AddDrive((float)Units.Gain(line.Number(value)));
        }
    }

    /// <summary>"200,4,1/3000,-3,2": hertz, dB and narrowness of each.</summary>
    public static Filter[] ReadPeaks(string text, DataLine line) => Array.ConvertAll(text.Split('/'), peak =>
        line.Numbers(peak) is [var hertz, var decibels, > 0 and var narrowness]
            ? new Filter(FilterKind.Peak, hertz, narrowness, decibels)
            : throw line.Error($"expected hertz,dB,narrowness, found '{peak}'"));

    public void Apply(float[] samples, Gesture gesture, Dice dice)
    {
        foreach (var stage in stages) stage(samples, gesture, dice);
    }

    /// <param name="touch">How much lower the filter stands for soft notes.</param>
    void AddSweep(FilterKind kind, string[] values, double touch, DataLine line)
    {
        var hertz = new Contour(values[0], line);
        double narrowness = values.Length > 1 ? line.Number(values[1]) : Filter.Flat;
        if (narrowness <= 0) throw line.Error("a filter's narrowness must be above 0");
        stages.Add((samples, gesture, dice) =>
        {
            var curve = hertz.Draw(gesture.Seconds, gesture.Hertz, dice);
            var filter = new Filter();
            for (int at = 0, frames; at < samples.Length; at += frames)
            {
                double time = Units.Seconds(at);
                // While the contour moves, the filter is tuned anew every glance. From its last
                // time on the value stands still, so one stretch takes all the rest; a contour of
                // one point without a time needs only that stretch.
                frames = Math.Min(time < curve.Times[^1] ? Units.Glance : int.MaxValue, samples.Length - at);
                // With touch .5, a note of loudness .65 has softness .35, so 1000 Hz becomes 825.
                filter.Tune(kind, curve.At(time) * (1 - gesture.Softness * touch), narrowness);
                filter.Apply(samples.AsSpan(at, frames));
            }
        });
    }

    void AddPeaks(Filter[] peaks) => stages.Add((samples, _, _) =>
    {
        foreach (var peak in peaks) peak.Apply(samples);
    });

    /// <summary>Overtones by rounding the wave off, so that a deep drum is still there on a small speaker.</summary>
    void AddDrive(float push) => stages.Add((samples, _, _) =>
    {
        const float UsualHeight = .7f;
        // Keeps a sample of .7 at .7 whatever the push, while quieter ones rise: with a push of 4,
        // .1 becomes about .27.
        float back = UsualHeight / MathF.Tanh(push * UsualHeight);
        foreach (ref float sample in samples.AsSpan()) sample = MathF.Tanh(sample * push) * back;
    });
}
