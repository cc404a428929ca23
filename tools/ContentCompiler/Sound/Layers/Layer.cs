/*
 * Reads one line into something playable, its chords and its timing, then lays its hits into a
 * sound that may already hold others. Play goes through the starts and the hits of each; Place
 * settles time, gain and pan, and Hit sounds the chord whose turn it is. All chance comes from the
 * dice handed in, so another order of draws changes how the notes turn out.
 */
namespace Lampshore.ContentCompiler.Sounds;

/// <summary>One line that sounds: what is played, at which pitches, when, how often and where.</summary>
sealed class Layer
{
    const double UsualHertz = 440, UsualEvery = .08;

    readonly IPlayable playable;
    readonly Contour[][] chords;
    readonly float[] starts;
    readonly int hits;
    readonly double every, loose, up, step, fade, even, pan, scatter;

    /// <summary>The sound of tongue or finger at the start of a note, which a slurred note does not have.</summary>
    readonly bool isOnset;

    /// <param name="band">The instruments that the line may play; none within an instrument.</param>
    public Layer(DataLine line, Band? band)
    {
        // Options come as pairs of word and value, so an odd count means that pitches stand first:
        // "C4 gain -3" has them, "gain -3" does not.
        bool hasPitches = line.Words.Length % 2 == 1;
        var options = new Options(line, hasPitches ? 1 : 0);
        playable = Source.Read(options) is { } source ? new Patch(source, options)
            : band?.Find(line.Key)?.AsLine(options) ?? throw line.Error($"'{line.Key}' is no source and no instrument");
        chords = [.. (hasPitches ? line.Words[0] : $"{UsualHertz}").Split(',').Select(chord => ReadChord(chord, line))];
        starts = line.Numbers(options.Text("at") ?? "0");
        if (starts.Min() < 0) throw line.Error("'at' must be at least 0");
        // Each chord is heard at least once, and they come round again: three chords with "x 5"
        // play as 1, 2, 3, 1, 2.
        hits = Math.Max(chords.Length, options.Count("x", 1));
        every = options.Seconds("every") ?? UsualEvery;
        loose = options.Number("loose", 0, 1) ?? 0;
        up = options.Number("up") ?? 0;
        step = options.Number("step") ?? 0;
        Decibels = options.Number("gain") ?? 0;
        fade = options.Number("fade") ?? 0;
        even = options.Number("even") ?? 0;
        pan = options.Number("pan", -1, 1) ?? 0;
        scatter = options.Number("scatter", 0, 1) ?? 0;
        isOnset = line.Key == "noise" && options.Text("for") != null;
        // Must stay last, once the patch or instrument and the lines above have asked for their
        // words.
        options.RefuseOthers();
    }

    /// <summary>
    /// Place applies it too, which balances the layers within an instrument; Blend levels the
    /// finished layer and so sets its target by it again.
    /// </summary>
    public double Decibels { get; }

    public bool Rings => playable is Patch { Rings: true };

    public void Play(Stereo into, Spot spot, Stroke stroke, Dice dice)
    {
        if (stroke.Slur != 0 && isOnset) return;
        foreach (float start in starts)
        {
            for (int hit = 0; hit < hits; hit++) Hit(into, Place(spot with { At = spot.At + start }, hit, dice), stroke, hit, dice);
        }
    }

    static Contour[] ReadChord(string text, DataLine line)
    {
        // A "." leaves an empty chord, which passes the check below and makes a silent hit that
        // still takes its time.
        Contour[] pitches = [.. text.Split('+').Where(pitch => pitch != ".").Select(pitch => new Contour(pitch, line))];
        return pitches.All(pitch => pitch.IsPositive) ? pitches : throw line.Error($"'{text}' is no pitch");
    }

    /// <summary>
    /// Hits are counted from the first, not from the one before, so looseness does not add up.
    /// </summary>
    Spot Place(Spot first, int hit, Dice dice) => new(
        first.At + every * (hit + (hit > 0 ? loose * dice.Signed() : 0)),
        first.Gain * Units.Gain(Decibels + fade * hit + even * dice.Signed()),
        Math.Clamp(first.Pan + pan + scatter * dice.Signed(), -1, 1));

    void Hit(Stereo into, Spot spot, Stroke stroke, int hit, Dice dice)
    {
        foreach (var pitch in chords[hit % chords.Length])
        {
            var own = dice.Fork();
            // A pitch from the stroke replaces the line's own, and with it the glide; otherwise
            // "3x" starts at 1320 Hz.
            double hertz = (stroke.Hertz ?? pitch.Start(UsualHertz, own)) * Units.Interval(up + step * hit);
            playable.Play(into, spot, stroke with { Hertz = hertz, Glide = stroke.Hertz == null && pitch.Moves ? pitch : null }, own);
        }
    }
}
