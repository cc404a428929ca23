using Lampshore.Engine.Audio;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A class of loudness, and how long the game's pace allows a sound of it to be, echo included.</summary>
sealed record SoundClass(string Name, double Loudness, double LongestSeconds);

/// <summary>A sound that plays once, in one or several takes.</summary>
sealed class Effect : Piece
{
    /// <summary>Parts of the peak below which a sound has not begun, and is no longer heard.</summary>
    const float Unbegun = .004f, Unheard = .0012f;

    const int FadeInFrames = 18, FramesBeforeStart = 22;
    const double FadeOutSeconds = .03, LatestStart = .01;

    readonly SoundClass soundClass;
    readonly Blend blend;

    public Effect(DataLine line, SoundBook book) : base(new(line, 1), Sound.EffectsFolder)
    {
        var recipe = Options.Text("from") is { } name ? book.Recipes.Pick(name, "recipe", line) : null;
        if (recipe != null) Options.Fallback = new(recipe, 1);
        soundClass = book.Classes.Pick(Options.Text("as") ?? throw line.Error("say with 'as' how loud it is"), "class of loudness", line);
        Takes = Options.Count("takes", 1);
        Loudness = soundClass.Loudness + (Options.Number("gain") ?? 0);
        blend = new(Options, [.. line.Children, .. recipe?.Children.Select(Fill) ?? []], book.Band);
        Options.RefuseOthers();
        Options.Fallback?.RefuseOthers();
    }

    public override string Essence => $"{Name} {Takes} {Loudness} {soundClass} {blend.Essence}";

    public override int Takes { get; }

    public override int BitsPerSecond => 96000;

    protected override double Loudness { get; }

    public override Stereo Render(int take)
    {
        var sound = Trim(blend.Render(new(Name, take)));
        Level(sound);
        sound.Each(channel =>
        {
            channel.FadeIn(FadeInFrames);
            channel.FadeOut(Math.Min(channel.Length / 3, Units.Frames(FadeOutSeconds)));
        });
        return sound;
    }

    public override IEnumerable<string> Faults(Stereo sound)
    {
        const float Begun = .02f;
        foreach (string fault in base.Faults(sound)) yield return fault;
        double start = Units.Seconds(Heard(sound, Begun).From);
        if (start > LatestStart) yield return $"is heard only after {start * 1000:0} ms, too late for what is seen";
        if (sound.Seconds > soundClass.LongestSeconds)
            yield return $"lasts {sound.Seconds:0.00} s, but '{soundClass.Name}' allows {soundClass.LongestSeconds} s";
    }

    protected override double Measure(Stereo sound) => Meter.Punch(sound);

    /// <summary>It starts at once, and ends when nobody hears it any more.</summary>
    static Stereo Trim(Stereo sound) => sound.Copy(Math.Max(0, Heard(sound, Unbegun).From - FramesBeforeStart), Heard(sound, Unheard).To);

    /// <summary>The frames from the first to the last that reaches a part of the sound's peak.</summary>
    static (int From, int To) Heard(Stereo sound, float partOfPeak)
    {
        float least = sound.Peak * partOfPeak;
        int from = 0, to = sound.Frames;
        while (sound.Height(from) < least) from++;
        while (sound.Height(to - 1) < least) to--;
        return (from, to);
    }

    /// <summary>A line of the recipe with its "$words" filled in. Its faults are told at the sound, whose values they mostly are.</summary>
    DataLine Fill(DataLine recipeLine) => new(recipeLine.Key, Array.ConvertAll(recipeLine.Words, word =>
    {
        if (word[0] != '$') return word;
        string name = word[1..].Split('~')[0];
        return (Options.Text(name) ?? throw Line.Error($"the recipe needs '{name}'")) + word[(1 + name.Length)..];
    }), Line.Place);
}
