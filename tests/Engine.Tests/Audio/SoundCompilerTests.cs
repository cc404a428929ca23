/*
 * Compiles small sound scripts in a temporary content folder and checks the notes, the packed
 * takes, the reported faults and the cache. Write puts Basics and a test's own text into two files
 * and returns a Build; Compile runs SoundStep on it and returns the errors, after which Read
 * unpacks what was written. Tests that need no packed file ask SoundBook for its pieces directly.
 * Output and cache stay in the same Resources folder during a test, so a second Compile meets what
 * the first one left.
 */
using System.Numerics;
using Lampshore.ContentCompiler;
using Lampshore.ContentCompiler.Sounds;
using Lampshore.Engine.Audio;

namespace Lampshore.Tests.Audio;

public sealed class SoundCompilerTests : EngineTest
{
    /// <summary>
    /// Tests lean on these numbers: class soft's -27 and its 1.1 s limit, and the two takes of
    /// knock. A change here moves expected values further down.
    /// </summary>
    const string Basics = """
        class soft loud -27 longest 1.1
        instrument pipe home D5
          osc wave 1,.3 in .02 out .05
        instrument lute home D4
          pluck ring .5
        kit hands
          d
            drum 240 ring .1
        recipe knock pitch 600 as soft takes 2
          wood $pitch~.05 ring .08
        """;

    /// <summary>
    /// Part A has two bars of three beats, 6 beats or 1.5 s at tempo 240. It is played once without
    /// the back voice, then again two semitones higher, where the loop enters.
    /// </summary>
    const string Tune = """
        track tune key G tempo 240 beats 3 loud -21
          voice lead pipe level 0
          voice back lute from G3 tones 3
          part A
            chords G | Em D/F#
            lead g5@2 [^a b] | _ . d6'
            back 1 3 0 | *
          form
            A once yes less back
            A up 2 enter yes
        """;

    string Resources => Path.Join(Host.UserFolder, "resources");

    [Fact]
    public void TheMeterAgreesWithTheStandardsTestTone()
    {
        double height = Units.Gain(-23), turn = Math.Tau * 997 / Units.Rate;
        float[] tone = [.. Enumerable.Range(0, 2 * Units.Rate).Select(i => (float)(height * Math.Sin(turn * i)))];
        // Eight of the ten seconds stay silent. The integrated reading must leave them out;
        // averaging them in would lower it by 7 dB. The tone goes into both channels, as one alone
        // would read about 3 dB lower.
        var sound = new Stereo { Frames = 10 * Units.Rate };
        sound.Add(tone, tone, at: 0);
        Assert.Equal(-23, Meter.Punch(sound), .1);
        Assert.Equal(-23, Meter.Integrated(sound), .5);
        Assert.Equal(-23, Meter.TruePeak(sound), .1);
    }

    [Theory]
    [InlineData("pluck A4 ring .8", 440)]
    [InlineData("pluck D6 ring .6 bright .8", 1174.66)]
    [InlineData("vibe 330 up 12 ring .6", 660)]
    [InlineData("osc F#5 wave reed for .5", 739.99)]
    [InlineData("pipe B4 for .5", 493.88)]
    public void APackedSoundIsInTuneAndAsLoudAsItsClass(string line, double hertz)
    {
        Assert.Empty(Compile($"sound a as soft gain 2 wet 0\n  {line}"));
        var sound = Stereo.Decode(Assert.Single(Read("sound/a")));
        // Tries 121 pitches, from 60 cents below to 60 above the wanted one, and takes the one
        // that answers strongest.
        int centsOff = Enumerable.Range(-60, 121).MaxBy(cents => Strength(sound, hertz * Units.Interval(cents / 100.0)));
        Assert.InRange(centsOff, -4, 4);
        // Class soft asks for -27 and the line's gain adds 2, hence -25.
        Assert.Equal(-25, Meter.Punch(sound), .3);
    }

    [Fact]
    public void AScoreGivesItsNotesTheirTimesAndKeys()
    {
        var voices = ((Track)new SoundBook(Write(Tune)).Pieces["bgm/tune"]).Voices;
        // Key numbers are semitones with A4 at 69, so g5 is 79 and sounds as 81 in the raised
        // round. The bracket shares one beat: a5 takes half, b5 the other half and, through the
        // underscore, the next beat as well, 1.5 in all. The caret adds the note of .12 beats at
        // 81.
        Assert.Equal(
            [(6, 2, 81), (8, .12, 81), (8, .5, 83), (8.5, 1.5, 85), (11, 1, 88)],
            voices["lead"].Notes.Where(note => note.At >= 6).Select(note => (note.At, note.Beats, note.Key)));
        // No filter is needed, because the back voice is silent in the first round. The star
        // strikes three tones for each chord, and two chords share the second bar's 3 beats, so
        // the second falls on 9 + 1.5 = 10.5.
        Assert.Equal(
            [(6, 57), (7, 61), (8, 57), (9, 61), (9, 66), (9, 69), (10.5, 59), (10.5, 64), (10.5, 68)],
            voices["back"].Notes.Select(note => (note.At, note.Key)));
    }

    [Fact]
    public void LoopsComeBackAfterExactlyOneRound()
    {
        Assert.Empty(Compile(Tune + "\nambience wind seconds 2\n  noise x 2 every 1 in 1 for 1 out 3 bp 900"));
        Take tune = Read("bgm/tune")[0], wind = Read("ambience/wind")[0];
        // A round is 1.5 s long and the loop point lies 6.5 s in, so the file holds 8 s. The entry
        // sits at the start of the second round, up to .05 s ahead of its first beat.
        Assert.Equal((Units.Frames(1.5 + 5), Units.Frames(1.5)), (tune.LoopStart, tune.Frames - tune.LoopStart));
        Assert.InRange(Assert.Single(tune.Entries), Units.Frames(1.45), Units.Frames(1.5));
        Assert.Equal(Units.Frames(2), wind.Frames - wind.LoopStart);
        Assert.Equal(-21, Meter.Integrated(Stereo.Decode(tune)), .3);
    }

    [Fact]
    public void ASeamThatWouldBeHeardIsAFault()
    {
        var wind = new SoundBook(Write("ambience wind seconds 2\n  osc 500 for 2")).Pieces["ambience/wind"];
        var sound = wind.Render(take: 0);
        // Halving the last .3 s makes the level jump when the end meets the loop's start.
        sound.Left[^Units.Frames(.3)..].Scale(.5);
        Assert.Contains(wind.Faults(sound), fault => fault.EndsWith("where it loops"));
    }

    [Theory]
    [InlineData("sound a as soft\n  wood 500 rnig .1", 2, "'rnig' is no word here")]
    [InlineData("sound a as soft\n  osc 500 ring .1", 2, "'ring' is no word here")]
    [InlineData("sound a as soft\n  kazoo 500", 2, "no source and no instrument")]
    [InlineData("sound a as soft\n  wood H4", 2, "expected a number")]
    [InlineData("sound a as soft\n  hands piece q", 2, "'q' is no piece of 'hands'")]
    [InlineData("sound a as loud\n  wood 500", 1, "no class of loudness")]
    [InlineData("sound a from knock ptich 700", 1, "'ptich' is no word here")]
    [InlineData("sound ../a from knock", 1, "is no name")]
    [InlineData("sound a from knock\nsound A from knock", 2, "already")]
    [InlineData("sound a from knock\nasked sound/ a b", 2, "not written: sound/b")]
    [InlineData("\nsound a as soft\n  osc 60 for .2", 2, "on small speakers")]
    [InlineData("sound a as soft\n  bell 600 ring 3", 1, "'soft' allows 1.1 s")]
    [InlineData("sound a as soft gain 20\n  wood 900 ring .02", 1, "reaches a loudness of")]
    [InlineData("track t\n  voice v pipe\n  part A\n    chords G\n    v g5 [a b\n  form\n    A", 5, "is a bracket open?")]
    [InlineData("track t\n  voice v pipe\n  part A\n    chords G\n    v g5 | a5\n  form\n    A", 5, "more than the 1 of the chords")]
    [InlineData("track t\n  voice v pipe\n  part A\n    chords Gx\n    v g5\n  form\n    A", 4, "no kind of chord")]
    [InlineData("track t\n  voice v pipe\n  part A\n    chords G\n    v g5\n  form\n    B", 7, "'B' is no part")]
    public void AFaultIsToldWithItsLine(string text, int line, string problem)
    {
        // One mistake must give one fault, without others following from it. Lines count from 1
        // and include empty ones.
        var fault = Assert.Single(Compile(text));
        Assert.Equal(new("sounds/test.txt", line), fault.Place);
        Assert.Contains(problem, fault.Problem);
    }

    [Fact]
    public void OnlyWhatAChangeTouchesIsMadeAgainAndAlwaysAlike()
    {
        const string Sounds = "sound plucked as soft\n  lute D5\nsound knocked from knock";
        Assert.Empty(Compile(Sounds));
        string[] first = Cached();
        byte[] knocked = File.ReadAllBytes(FileOf("sound/knocked"));
        // An old time stamp shows later whether a cache file was written again.
        foreach (string file in first) File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch);

        // The comment moves both sounds down a line and the new ring changes only the lute. So
        // knocked keeps its cache file, while the one for plucked is replaced: two files remain,
        // one of them old.
        Assert.Empty(Compile("# moved by a comment\n" + Sounds, Basics.Replace("pluck ring .5", "pluck ring .4")));
        string kept = Assert.Single(Cached().Intersect(first));
        Assert.Equal((2, DateTime.UnixEpoch), (Cached().Length, File.GetLastWriteTimeUtc(kept)));

        // A cache file that lost its last byte must be noticed and made anew, to the same bytes as
        // before.
        File.WriteAllBytes(kept, knocked[..^1]);
        Assert.Empty(Compile(Sounds));
        Assert.Equal(knocked, File.ReadAllBytes(FileOf("sound/knocked")));
        Assert.Equal(2, Read("sound/knocked").DistinctBy(take => Convert.ToHexString(take.Packets[1])).Count());
    }

    static double Strength(Stereo sound, double hertz)
    {
        Complex sum = 0;
        // Turns the sound against a wave of the given pitch and sums the products. The parts add
        // up only where the pitches agree, and the magnitude ignores phase. Every third frame is
        // enough for pitches this low.
        for (int i = 0; i < sound.Frames; i += 3) sum += Complex.FromPolarCoordinates(sound.Left[i], Math.Tau * hertz * i / Units.Rate);
        return sum.Magnitude;
    }

    string[] Cached() => Directory.GetFiles(Path.Join(Resources, SoundStep.CacheFolder));

    string FileOf(string address) => Path.Join(Resources, address + SoundFile.Extension);

    Take[] Read(string address) => SoundFile.Unpack(File.ReadAllBytes(FileOf(address)));

    Build Write(string text, string basics = Basics)
    {
        string folder = Directory.CreateDirectory(Path.Join(Host.UserFolder, "content", "sounds")).FullName;
        File.WriteAllText(Path.Join(folder, "basics.txt"), basics);
        File.WriteAllText(Path.Join(folder, "test.txt"), text);
        return new(Host.UserFolder, Resources);
    }

    IReadOnlyCollection<ContentException> Compile(string text, string basics = Basics)
    {
        var build = Write(text, basics);
        new SoundStep().Run(build);
        return build.Errors;
    }
}
