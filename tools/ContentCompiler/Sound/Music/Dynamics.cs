namespace Lampshore.ContentCompiler.Sounds;

/// <summary>How loud a line is played over time: ":pp" to ":ff" set it, ":&lt;" and ":&gt;" lead to the next mark.</summary>
sealed class Dynamics
{
    const double Unmarked = .62;

    static readonly Dictionary<string, double> levels = new()
    {
        ["pp"] = .36, ["p"] = .46, ["mp"] = .55, ["mf"] = .65, ["f"] = .77, ["ff"] = .9,
    };

    readonly List<(double At, double Loud, bool Leads)> marks = [(0, Unmarked, false)];

    public Dynamics(IEnumerable<Timed> written, DataLine line)
    {
        foreach (var (word, at, _) in written)
            marks.Add(word is "<" or ">" ? (at, marks[^1].Loud, true) : (at, levels.Pick(word, "loudness", line), false));
    }

    public double At(double beat)
    {
        int index = marks.FindLastIndex(mark => mark.At <= beat + Rhythm.Hair);
        var (at, loud, leads) = marks[index];
        return leads && index + 1 < marks.Count ? double.Lerp(loud, marks[index + 1].Loud, (beat - at) / (marks[index + 1].At - at)) : loud;
    }
}
