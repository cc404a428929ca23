namespace Lampshore.ContentCompiler.Sounds;

/// <summary>One playing of a part, as a line of the form asks for it.</summary>
sealed class Passage
{
    readonly DataLine part;
    readonly Rhythm harmony;
    readonly Chord[] chords;
    readonly string[] less;
    readonly string[]? only;
    readonly Dictionary<string, string> swaps = [];

    /// <param name="start">In beats from the track's start.</param>
    public Passage(DataLine form, DataLine part, double start, double beatsPerBar)
    {
        this.part = part;
        Start = start;
        BeatsPerBar = beatsPerBar;
        var chordLine = part.Child("chords") ?? throw part.Error("a part needs a line of 'chords'");
        harmony = new(chordLine, beatsPerBar);
        if (harmony.Words is not [{ At: 0 }, ..]) throw chordLine.Error("a part starts with a chord");
        chords = [.. harmony.Words.Select(timed => Chord.Parse(timed.Word, chordLine))];

        var options = new Options(form, 0);
        less = options.Text("less")?.Split(',') ?? [];
        only = options.Text("only")?.Split(',');
        foreach (string swap in options.Text("swap")?.Split(',') ?? [])
        {
            if (swap.Split('>') is not [var from, var to]) throw form.Error($"expected voice>voice, found '{swap}'");
            swaps[from] = to;
        }
        if (less.Concat(only ?? []).Concat(swaps.Keys).FirstOrDefault(voice => part.Child(voice) == null) is { } absent)
            throw form.Error($"'{absent}' has no line in this part");
        Up = (int)(options.Number("up", -24, 24) ?? 0);
        Louder = options.Number("louder") ?? 0;
        IsOnce = options.Text("once") == "yes";
        IsEntry = options.Text("enter") == "yes";
        options.RefuseOthers();
    }

    public double Start { get; }
    public double BeatsPerBar { get; }
    public int Bars => harmony.Bars;
    public double End => Start + Bars * BeatsPerBar;

    /// <summary>Half steps.</summary>
    public int Up { get; }

    public double Louder { get; }

    /// <summary>The loop does not come back to it.</summary>
    public bool IsOnce { get; }

    /// <summary>The track may go on here when it comes back.</summary>
    public bool IsEntry { get; }

    /// <summary>The lines that are played, each with the name of the voice that plays it.</summary>
    public IEnumerable<(string Voice, DataLine Line)> Lines => part.Children
        .Where(line => line.Key != "chords" && !less.Contains(line.Key) && only?.Contains(line.Key) != false)
        .Select(line => (swaps.GetValueOrDefault(line.Key, line.Key), line));

    public Chord ChordAt(double beat) => chords[harmony.Words.FindLastIndex(chord => chord.At <= beat + Rhythm.Hair)];

    /// <summary>A word cut in pieces wherever the chord changes under it.</summary>
    public IEnumerable<Timed> CutAtChords(Timed timed)
    {
        var changes = harmony.Words.Select(chord => chord.At).Where(at => at > timed.At + Rhythm.Hair && at < timed.End - Rhythm.Hair);
        double[] cuts = [timed.At, .. changes, timed.End];
        return cuts.Zip(cuts.Skip(1), (from, to) => timed with { At = from, Beats = to - from });
    }
}
