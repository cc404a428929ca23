/*
 * Turns chord names into tones counted from C and tests keys against them. A name without a slash
 * takes its root as its bass.
 */
namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A chord's name as notes. Root and bass count half steps above C, the tones half steps above the root.</summary>
sealed record Chord(int Root, int Bass, int[] Tones)
{
    /// <summary>
    /// LineWriter.Degree picks tones by their position, so the order matters. A ninth is written as
    /// 14, which keeps the one in "add9" from passing as degree 7.
    /// </summary>
    static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["dim"] = [0, 3, 6], ["5"] = [0, 7, 12],
        ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7], ["7sus"] = [0, 5, 7, 10],
        ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["add9"] = [0, 4, 7, 14], ["madd9"] = [0, 3, 7, 14],
        ["9"] = [0, 4, 7, 10, 14], ["m9"] = [0, 3, 7, 10, 14], ["maj9"] = [0, 4, 7, 11, 14],
    };

    /// <summary>"Bm7/F#".</summary>
    public static Chord Parse(string name, DataLine line)
    {
        string[] parts = name.Split('/', 2);
        // "Bb7" splits into "Bb" and "7", "Bm7" into "B" and "m7".
        int letters = Math.Min(parts[0] is [_, '#' or 'b', ..] ? 2 : 1, parts[0].Length);
        int Tone(string note) => (Units.Key(note + "4") ?? throw line.Error($"'{name}' is no chord")) % 12;
        int root = Tone(parts[0][..letters]);
        return new(root, parts.Length > 1 ? Tone(parts[1]) : root, kinds.Pick(parts[0][letters..], "kind of chord", line));
    }

    /// <summary>
    /// Octaves fall away: for G7, 7 + 10 = 17 leaves 5, so an F matches.
    /// </summary>
    public bool Holds(int key) => Tones.Any(tone => (Root + tone) % 12 == key % 12);
}
