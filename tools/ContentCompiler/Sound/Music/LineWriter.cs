/*
 * Reads a line's words in order and adds a note for each to the voice, with times counted from the
 * track's start. Rhythm gives the words their beats and Dynamics their loudness; then a kit's word
 * becomes one note, "*" a led chord, and other words keys or degrees. The octave written last and
 * the note before carry over from word to word, so the words must be taken in sequence.
 */
namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Turns one line of a part into the notes of a voice.</summary>
sealed class LineWriter(Voice voice, DataLine line, Passage passage, Scale scale)
{
    const char Accent = '!', Short = '\'', Ghost = ',', Grace = '^';
    const int WidestSlur = 5;
    const double GraceBeats = .12, GraceEarly = .055, GraceSofter = .12, AfterGrace = .012, SofterPerString = .02;

    int octave = 4;

    /// <summary>The note before, when the next may be slurred to it.</summary>
    (int Key, double End)? before;

    public void Write()
    {
        // Given the passage's bars, a shorter line starts again until they are full, and a longer
        // one is an error.
        var rhythm = new Rhythm(line, passage.BeatsPerBar, passage.Bars);
        var dynamics = new Dynamics(rhythm.Marks, line);
        foreach (var timed in rhythm.Words)
        {
            string word = timed.Word.TrimEnd(Accent, Short, Ghost), signs = timed.Word[word.Length..];
            // An accent on a bar's first beat in an unmarked line gives .62 + .04 + .14 = .80.
            // Voice.Play clamps the sum later.
            double loud = dynamics.At(timed.At) + passage.Louder + Stress(timed.At) + signs.Sum(Weight);
            var piece = voice.Instrument.Piece(voice.Instrument.IsKit ? word : null, line);
            var note = new Note(piece, passage.Start + timed.At, timed.Beats, loud, IsShort: signs.Contains(Short));
            // A kit's word has chosen the piece already, so the note keeps its default key.
            if (voice.Instrument.IsKit) voice.Notes.Add(note);
            else if (word == "*") WriteChords(note, timed);
            else WriteKeys(note, timed with { Word = word }, signs.Contains(Accent));
        }
    }

    static double Weight(char sign) => sign switch { Accent => .14, Ghost => -.16, _ => 0 };

    /// <summary>The first beat of a bar is the strongest, what lies between the beats the weakest.</summary>
    double Stress(double beat) =>
        (beat + Rhythm.Hair) % passage.BeatsPerBar < 2 * Rhythm.Hair ? .04 : Math.Abs(beat - Math.Round(beat)) < Rhythm.Hair ? .01 : -.03;

    /// <summary>A held chord moves on with the harmony.</summary>
    void WriteChords(Note note, Timed timed)
    {
        // Lead starts from the chord it returned last, so the pieces must be led in the order they
        // are played.
        foreach (var piece in passage.CutAtChords(timed))
        {
            voice.Notes.AddRange(voice.Lead(passage.ChordAt(piece.At), line).Select((key, i) => note with
            {
                At = passage.Start + piece.At,
                Beats = piece.Beats,
                Key = key + passage.Up,
                Loud = note.Loud - SofterPerString * i,
                Late = voice.StrumSeconds * i,
            }));
        }
    }

    void WriteKeys(Note note, Timed timed, bool isAccent)
    {
        // These keys are as written. The passage's transposition is added only when notes are
        // stored, so steps of the scale and slurs are reckoned in the written key.
        int[] keys = [.. timed.Word.TrimStart(Grace).Split('+').Select(word => Key(word, passage.ChordAt(timed.At)))];
        if (timed.Word[0] == Grace)
        {
            // "^E" in C major adds a short D ahead of the beat, and the E then slurs from -2.
            int below = scale.Step(keys[0], -1);
            voice.Notes.Add(note with { Key = below + passage.Up, Beats = GraceBeats, Loud = note.Loud - GraceSofter, Late = -GraceEarly });
            note = note with { Slur = below - keys[0], Late = AfterGrace };
        }
        else if (keys is [var key] && !isAccent && before is var (last, end) && Math.Abs(end - timed.At) < Rhythm.Hair)
        {
            // The slur is where the note comes from, in half steps: D down to C gives 2. Wider
            // leaps than WidestSlur start afresh.
            note = note with { Slur = Math.Abs(last - key) <= WidestSlur ? last - key : 0 };
        }
        voice.Notes.AddRange(keys.Select(key => note with { Key = key + passage.Up }));
        // A short note or several keys at once leave nothing to slur from. After a rest the end no
        // longer meets the next start, so that needs no reset.
        before = note.IsShort || keys.Length > 1 ? null : (keys[0], timed.End);
    }

    /// <summary>A note without an octave stays in the one written last.</summary>
    int Key(string word, Chord chord)
    {
        // A bare number is a degree, and leaves the octave as it was.
        if (byte.TryParse(word, out byte degree)) return Degree(degree, chord);
        if (word is not [.., >= '0' and <= '9']) return line.Note(word + octave);
        octave = word[^1] - '0';
        return line.Note(word);
    }

    /// <summary>0 is the bass, 1 3 5 7 are the chord's notes, 2 4 6 steps of the scale, 8 is 1 an octave up.</summary>
    int Degree(int degree, Chord chord)
    {
        if (degree == 0) return voice.LowestOf(chord.Bass);
        var (octaves, steps) = Math.DivRem(degree - 1, 7);
        int root = voice.LowestOf(chord.Root) + 12 * octaves;
        // Steps 0, 2, 4 and 6 are tones 0 to 3. A triad has no fourth tone and "add9" has 14
        // there, so degree 7 comes from the scale for both.
        bool isOfChord = steps % 2 == 0 && steps / 2 < chord.Tones.Length && (steps < 6 || chord.Tones[3] < 12);
        return isOfChord ? root + chord.Tones[steps / 2] : scale.Step(root, steps);
    }
}
