namespace Lampshore.ContentCompiler.Sounds;

/// <summary>
/// The lines of an effect or an ambience, in their room. Each line is first brought to the same loudness, so that its "gain"
/// says what the ear will hear, whatever its source.
/// </summary>
sealed class Blend
{
    const double LineLoudness = -23, Lead = .001;

    readonly Layer[] layers;
    readonly Room room;
    readonly double wet;

    public Blend(Options options, IReadOnlyList<DataLine> lines, Band band)
    {
        if (lines.Count == 0) throw options.Line.Error("there is no line below it that sounds");
        layers = [.. lines.Select(line => new Layer(line, band))];
        room = Room.Read(options, usual: "inn");
        wet = options.Number("wet", 0, 2) ?? room.UsualWet;
        Essence = $"{room} {wet} " + string.Concat(lines.Select(line => line.Essence() + band.Find(line.Key)?.Essence));
    }

    public string Essence { get; }

    /// <summary>The sound up to the end of its echo.</summary>
    public Stereo Render(Dice dice)
    {
        Stereo all = new(), one = new();
        foreach (var layer in layers)
        {
            one.Frames = 0;
            layer.Play(one, new(Lead), new(Hertz: null), dice.Fork());
            all.Add(one, Units.Gain(LineLoudness + layer.Decibels - Meter.Punch(one)));
        }
        all.Frames += room.TailFrames;
        var sent = all.Copy(0, all.Frames);
        sent.Scale(wet);
        room.Echo(sent, all);
        all.Clean();
        return all;
    }
}
