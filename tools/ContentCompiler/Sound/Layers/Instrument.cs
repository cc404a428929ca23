namespace Lampshore.ContentCompiler.Sounds;

/// <summary>
/// Layers that are played by note; a kit has a set of them for each of its pieces. All are brought to one loudness at their
/// home note, so that "gain" in a sound is a choice, not a repair.
/// </summary>
sealed class Instrument
{
    const string OnlyPiece = "";

    readonly Dictionary<string, IPlayable> pieces;

    public Instrument(DataLine line)
    {
        Name = line.Word(0);
        IsKit = line.Key == "kit";
        Essence = line.Essence();
        if (Source.Names.Contains(Name)) throw line.Error($"'{Name}' is the name of a source");
        if (IsKit) new Options(line, 1).RefuseOthers();
        pieces = [];
        foreach (var piece in IsKit ? line.Children : [line])
        {
            if (!pieces.TryAdd(IsKit ? piece.Key : OnlyPiece, new LayerSet(piece, Name, IsKit)))
                throw piece.Error($"'{piece.Key}' is there twice");
        }
    }

    public string Name { get; }

    public bool IsKit { get; }

    public string Essence { get; }

    /// <param name="piece">The letter of a kit's piece; none for any other instrument.</param>
    public IPlayable Piece(string? piece, DataLine line) => pieces.Pick(piece ?? OnlyPiece, $"piece of '{Name}'", line);

    /// <summary>The instrument as a line of a sound plays it.</summary>
    public IPlayable AsLine(Options options) => new Player(
        Piece(IsKit ? options.Text("piece") : null, options.Line), options.Number("loud", 0, 1) ?? .8, options.Seconds("for") ?? .4);

    sealed record Player(IPlayable Piece, double Loud, double Held) : IPlayable
    {
        public void Play(Stereo into, Spot spot, Stroke stroke, Dice dice) => Piece.Play(into, spot, new(stroke.Hertz, Loud, Held), dice);
    }

    sealed class LayerSet : IPlayable
    {
        const double HomeLoudness = -23;

        readonly Layer[] layers;
        readonly bool hasOwnPitch, rings;
        readonly Lazy<double> gain;

        public LayerSet(DataLine line, string name, bool ofKit)
        {
            var options = new Options(line, ofKit ? 0 : 1);
            var home = new Stroke(ofKit ? null : Units.Hertz(options.Key("home", "C4")), Loud: .65, Held: .5);
            double decibels = options.Number("gain") ?? 0;
            options.RefuseOthers();
            layers = [.. line.Children.Select(child => new Layer(child, band: null))];
            hasOwnPitch = ofKit;
            rings = layers.Any(layer => layer.Rings);
            gain = new(() =>
            {
                var trial = new Stereo();
                foreach (var layer in layers) layer.Play(trial, new(0), home, new(name));
                return Units.Gain(HomeLoudness + decibels - Meter.Punch(trial));
            });
        }

        public void Play(Stereo into, Spot spot, Stroke stroke, Dice dice)
        {
            stroke = stroke with { Hertz = hasOwnPitch ? null : stroke.Hertz, Slur = rings || hasOwnPitch ? 0 : stroke.Slur };
            foreach (var layer in layers) layer.Play(into, spot with { Gain = spot.Gain * gain.Value }, stroke, dice);
        }
    }
}
