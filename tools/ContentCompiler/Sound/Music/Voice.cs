namespace Lampshore.ContentCompiler.Sounds;

/// <summary>One note as it is written; its time and length are beats.</summary>
/// <param name="Late">Seconds, for strummed chords and grace notes.</param>
sealed record Note(
    IPlayable Piece, double At, double Beats, double Loud, int Key = 60, bool IsShort = false, double Late = 0, int Slur = 0);

/// <summary>A player in a track: an instrument, a place in the room, a manner, and the notes to play.</summary>
sealed class Voice
{
    const double ShortHold = .4, ShortestSeconds = .03;
    const int MiddleKey = 62, FanKeys = 14;

    readonly int lowest, highest, tones;
    readonly double pan, fan, hold, looseSeconds, lateSeconds;
    int[]? lastChord;

    public Voice(DataLine line, Band band)
    {
        var options = new Options(line, 2);
        Line = line;
        Instrument = band.Pick(line.Word(1), line);
        Decibels = options.Number("level") ?? -6;
        Wet = options.Number("room", 0) ?? .2;
        pan = options.Number("pan", -1, 1) ?? 0;
        fan = options.Number("fan", -1, 1) ?? 0;
        hold = options.Number("hold", 0, 4) ?? 1;
        lowest = options.Key("from", "C3");
        highest = options.Key("to", "C5");
        tones = options.Count("tones", 4);
        looseSeconds = (options.Number("loose") ?? 7) / 1000;
        lateSeconds = (options.Number("late") ?? 0) / 1000;
        StrumSeconds = (options.Number("strum") ?? 0) / 1000;
        options.RefuseOthers();
    }

    public DataLine Line { get; }
    public Instrument Instrument { get; }

    /// <summary>Its loudness against the tune's, whatever it plays.</summary>
    public double Decibels { get; }

    /// <summary>How much of it goes into the room.</summary>
    public double Wet { get; }

    public double StrumSeconds { get; }

    public List<Note> Notes { get; } = [];

    /// <summary>The lowest key of that tone within the voice's range.</summary>
    public int LowestOf(int tone) => lowest + ((tone - lowest) % 12 + 12) % 12;

    /// <summary>The keys of a chord, as near as can be to those of the chord before.</summary>
    public int[] Lead(Chord chord, DataLine line)
    {
        int[] keys = [.. Enumerable.Range(lowest, Math.Max(0, highest - lowest + 1)).Where(chord.Holds)];
        if (keys.Length < tones) throw line.Error($"{tones} notes of a chord do not fit between the voice's 'from' and 'to'");
        return lastChord = Enumerable.Range(0, keys.Length - tones + 1).Select(first => keys[first..(first + tones)]).MinBy(Effort)!;

        double Effort(int[] next) =>
            .15 * Math.Abs(next.Average() - (lowest + highest) / 2.0) + (lastChord?.Zip(next, (a, b) => Math.Abs(a - b)).Sum() ?? 0);
    }

    /// <summary>Plays all notes as a person would, never quite on time or evenly; but the second round exactly as the first.</summary>
    public void Play(Stereo into, Pulse pulse, string seed)
    {
        foreach (var (index, note) in Notes.Index())
        {
            var dice = new Dice(seed + Line.Word(0), index);
            double at = Math.Max(0, pulse.Seconds(note.At) + lateSeconds + note.Late + looseSeconds * dice.Near());
            double side = pan + fan * Math.Clamp((note.Key - MiddleKey) / (double)FanKeys, -1, 1);
            var stroke = new Stroke(
                Units.Hertz(note.Key + .03 * dice.Near()), Math.Clamp(note.Loud + pulse.Swell(note.At) + .03 * dice.Near(), .12, 1),
                Math.Max(ShortestSeconds, note.Beats * pulse.BeatSeconds * (note.IsShort ? ShortHold : hold)), note.Slur);
            foreach (double start in pulse.Rounds(note.At, at))
                note.Piece.Play(into, new(start, Pan: side), stroke, new(seed + Line.Word(0), ~index));
        }
    }
}
