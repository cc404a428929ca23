/*
 * Builds a looping piece of music from its line and renders it. The constructor reads the options,
 * then voices and parts, then the form, and lets a LineWriter fill the voices with notes for each
 * passage; only then can Pulse be made, as it needs the passages' ends. Render plays each voice
 * alone, balances it into the mix, adds the room, and levels the whole before closing the seam.
 * Length, loop start and entries come from Pulse.
 */
using Lampshore.Engine.Audio;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A piece of music: voices, parts, and the form in which the parts follow each other.</summary>
sealed class Track : LoopingPiece
{
    /// <summary>
    /// TuneLoudness is only what the voices' levels are counted from; Level sets the final
    /// loudness.
    /// </summary>
    const double TuneLoudness = -20, SeamSeconds = .04, RingOutSeconds = 12;

    /// <summary>Players are not quite together, so a part's first notes may come that many seconds before it.</summary>
    const double EarliestNote = .015;

    readonly Dictionary<string, Voice> voices = [];
    readonly Room room;
    readonly Filter[] peaks;
    readonly double[] entryBeats;

    public Track(DataLine line, Band band) : base(new(line, 1), Sound.MusicFolder, usualLoudness: -20)
    {
        var scale = new Scale(Options.Text("key") ?? "C", line);
        double tempo = Options.Number("tempo", 20, 400) ?? 100, beatsPerBar = Options.Count("beats", 4);
        double swing = Options.Number("swing", 0, .5) ?? 0, breathe = Options.Number("breathe", 0, .1) ?? 0;
        room = Room.Read(Options, usual: "yard");
        peaks = Options.Text("peak") is { } text ? Colouring.ReadPeaks(text, line) : [];
        // Room and peaks must be read before this, or their words would be refused as unknown.
        Options.RefuseOthers();

        var passages = ReadForm(ReadVoicesAndParts(band), beatsPerBar);
        // Passages go in the order of the form, because a voice leads each chord from the one
        // before, across passages too.
        foreach (var passage in passages)
        {
            foreach (var (name, notes) in passage.Lines) new LineWriter(voices.Pick(name, "voice", notes), notes, passage, scale).Write();
        }
        if (voices.Values.FirstOrDefault(voice => voice.Notes.Count == 0) is { } idle) throw idle.Line.Error("this voice plays nothing");
        entryBeats = [.. passages.Where(passage => passage.IsEntry).Select(passage => passage.Start)];
        // All up to the end of the last passage marked once is left out of the loop, even unmarked
        // passages before it. With 16 such beats of 80 at tempo 120, a round is 32 seconds, the
        // loop starts at 8 + 5 = 13, and the file lasts 45.
        Pulse = new(60 / tempo, beatsPerBar, swing, breathe, passages.LastOrDefault(passage => passage.IsOnce)?.End ?? 0, passages[^1].End);
    }

    public Pulse Pulse { get; }

    public IReadOnlyDictionary<string, Voice> Voices => voices;

    public override string Essence => Line.Essence() + string.Concat(voices.Values.Select(voice => voice.Instrument.Essence));

    /// <summary>
    /// Each entry lies a little before its beat, so that early notes are not cut; at the very start
    /// it stays at 0.
    /// </summary>
    public override IReadOnlyList<int> Entries =>
        Array.ConvertAll(entryBeats, beat => Units.Frames(Math.Max(Pulse.Seconds(beat) - EarliestNote, 0)));

    public override int BitsPerSecond => 112000;

    public override int? LoopStart => Pulse.LoopStart;

    public override Stereo Render(int take)
    {
        Stereo mix = new(Pulse.Frames), sent = new(Pulse.Frames), one = new(Pulse.Frames + Units.Frames(RingOutSeconds));
        foreach (var voice in voices.Values)
        {
            // One buffer serves the voices in turn. It has room for notes that ring past the end,
            // but is measured and mixed at the file's length.
            one.Frames = 0;
            voice.Play(one, Pulse, Name);
            one.Frames = Pulse.Frames;
            // A voice at -6 that measures -17 gets -20 - 6 + 17 = -9 dB, so its level holds
            // however loud its instrument is.
            double gain = Units.Gain(TuneLoudness + voice.Decibels - Meter.Integrated(one));
            mix.Add(one, gain);
            sent.Add(one, gain * voice.Wet);
        }
        room.Echo(sent, mix, Units.Seconds(Pulse.RoundFrames));
        mix.Clean();
        // Filters change the loudness, so they come before Level. The seam comes last, since any
        // later change could part its two sides again.
        foreach (var peak in peaks) mix.Apply(peak);
        Level(mix);
        mix.Each(CloseSeam);
        return mix;
    }

    Dictionary<string, DataLine> ReadVoicesAndParts(Band band)
    {
        var parts = new Dictionary<string, DataLine>();
        foreach (var child in Line.Children)
        {
            // TryAdd fails for a name already taken, and a form passes only if it is the one that
            // Child finds.
            bool isNew = child.Key switch
            {
                "voice" => voices.TryAdd(child.Word(0), new(child, band)),
                "part" => parts.TryAdd(child.Word(0), child),
                "form" => child == Line.Child("form"),
                _ => throw child.Error($"expected voice, part or form, found '{child.Key}'"),
            };
            if (!isNew) throw child.Error($"this {child.Key} is there twice");
        }
        return parts;
    }

    List<Passage> ReadForm(Dictionary<string, DataLine> parts, double beatsPerBar)
    {
        var passages = new List<Passage>();
        foreach (var entry in Line.Child("form")?.Children ?? [])
            passages.Add(new(entry, parts.Pick(entry.Key, "part", entry), passages.LastOrDefault()?.End ?? 0, beatsPerBar));
        // If the last part were played once, the round would have no length and there would be
        // nothing to loop.
        return passages is [.., { IsOnce: false }] ? passages : throw Line.Error("a track needs a 'form' whose last part is repeated");
    }

    /// <summary>What little still differs at the end from a round before is blended over.</summary>
    void CloseSeam(Span<float> samples)
    {
        int frames = Units.Frames(SeamSeconds);
        // The last sample becomes the one just before the loop start, so the jump back continues
        // the wave. Further from the end the track's own sound takes over, wholly so after
        // SeamSeconds.
        for (int i = 1; i <= frames; i++) samples[^i] = float.Lerp(samples[Pulse.LoopStart - i], samples[^i], (i - 1f) / frames);
    }
}
