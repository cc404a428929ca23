using System.Text.RegularExpressions;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A word of a line with its place in a part, in beats.</summary>
readonly record struct Timed(string Word, double At, double Beats)
{
    public double End => At + Beats;
}

/// <summary>
/// Gives the words of a line their times. Bars stand between "|", and "%" repeats the bar before. The words of a bar share it
/// evenly: "a@3" takes three shares, "[a b]" puts two into one, "_" holds on, "." rests, marks like ":mf" take no time.
/// </summary>
sealed partial class Rhythm
{
    /// <summary>Times that differ by less are the same.</summary>
    public const double Hair = 1e-6;

    readonly DataLine line;

    /// <param name="bars">A line with fewer starts again; none takes the line as long as it is.</param>
    public Rhythm(DataLine line, double beatsPerBar, int? bars = null)
    {
        this.line = line;
        string[] written = string.Join(' ', line.Words).Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (written is [] or ["%", ..]) throw line.Error("expected a first bar");
        for (int i = 1; i < written.Length; i++)
        {
            if (written[i] == "%") written[i] = written[i - 1];
        }
        Bars = bars ?? written.Length;
        if (written.Length > Bars) throw line.Error($"{written.Length} bars are more than the {Bars} of the chords");
        for (int bar = 0; bar < Bars; bar++) Share(written[bar % written.Length], bar * beatsPerBar, beatsPerBar);
    }

    public int Bars { get; }

    public List<Timed> Words { get; } = [];

    /// <summary>Without their colon.</summary>
    public List<Timed> Marks { get; } = [];

    /// <summary>A word or a bracket with all that is nested in it, and then its shares.</summary>
    [GeneratedRegex(@"\G *(?<word>\[(?:[^\[\]]|(?<open>\[)|(?<-open>\]))+(?(open)(?!))\]|[^ \[\]@]+)(?:@(?<shares>[\d.]+))?")]
    private static partial Regex Token();

    void Share(string text, double at, double beats)
    {
        var tokens = Token().Matches(text);
        if (tokens.Sum(token => token.Length) != text.TrimEnd().Length) throw line.Error($"cannot read '{text}'; is a bracket open?");
        double share = beats / tokens.Sum(Shares);
        if (!double.IsFinite(share)) throw line.Error($"nothing takes time in '{text}'");
        foreach (Match token in tokens)
        {
            Place(new(token.Groups["word"].Value, at, Shares(token) * share));
            at += Shares(token) * share;
        }
    }

    double Shares(Match token) =>
        token.Groups["word"].Value[0] == ':' ? 0 : token.Groups["shares"] is { Success: true } shares ? line.Exact(shares.Value) : 1;

    void Place(Timed timed)
    {
        if (timed.Word[0] == ':') Marks.Add(timed with { Word = timed.Word[1..] });
        else if (timed.Word[0] == '[') Share(timed.Word[1..^1], timed.At, timed.Beats);
        else if (timed.Word is not ("_" or ".")) Words.Add(timed);
        else if (timed.Word == "_" && Words.Count > 0) Words[^1] = Words[^1] with { Beats = timed.End - Words[^1].At };
    }
}
