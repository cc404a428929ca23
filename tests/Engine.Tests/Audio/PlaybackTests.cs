/*
 * Checks playback without a device by pulling samples from the Mixer and measuring them. The tests
 * put tones of known height in place, play them through Sound, and call Hear, which lets the
 * decoder catch up and fills block by block, so sound time passes only as far as a test listens.
 * Height turns the mean square of a steady tone back into its peak: .4 has a mean square of .08,
 * and the root of .16 is .4 again. Game frames advance separately, through Host.Step.
 */
using Lampshore.Engine.Audio;

namespace Lampshore.Tests.Audio;

public sealed class PlaybackTests : SoundTest
{
    const int Block = 960;

    readonly Mixer mixer = Sound.Connect();

    [Fact]
    public void AnEffectPlaysOnceAtTheChannelsVolume()
    {
        PutTone("sound/ui/Ping", .2f, .4f);
        Sound.EffectsVolume = .5f;
        Sound.Play("ui/ping");
        // Same name, same frame, other case: this counts as the play above. The height stays .4 *
        // .5 = .2 instead of doubling, and Played lists one entry.
        Sound.Play("ui/Ping");
        Assert.Equal(.2f, Height(Hear(.2f)), .02f);
        Assert.Equal(0, Height(Hear(.1f)));
        Assert.Equal(["ui/ping"], Played);
    }

    [Fact]
    public void TakesComeInAnyOrderNeverTwiceInARowAndEachTimeWithAnotherForce()
    {
        Put("sound/hit", [.. new[] { .1f, .2f, .3f }.Select(height => Take.Encode(Tone(.05f, height)))]);
        float[] heights = [.. Enumerable.Range(0, 60).Select(_ =>
        {
            PlayInNextFrame("hit");
            return Height(Hear(.05f));
        })];
        // The force varies little enough that rounding tells the take: a height of .31 gives 3.
        // Within one take the loudest play must still exceed the quietest by 5 %.
        int[] takes = [.. heights.Select(height => (int)MathF.Round(height * 10))];
        Assert.Equal([1, 2, 3], takes.Distinct().Order());
        Assert.DoesNotContain(takes.Zip(takes.Skip(1)), pair => pair.First == pair.Second);
        Assert.All(heights.GroupBy(height => (int)MathF.Round(height * 10)), take => Assert.True(take.Max() > 1.05f * take.Min()));
    }

    [Fact]
    public void StoppedEffectsFadeWithoutAClick()
    {
        PutTone("sound/voice", 1, .5f);
        PutTone("sound/other", 1, .1f);
        Sound.Play("voice");
        float[] before = Hear(.1005f);
        Sound.Play("other", stopCurrent: true);
        // The last 20 samples heard before the stop are joined on, so that a jump at the very
        // moment of stopping is caught too. The height is .5 + .1, since both tones sound during
        // the fade.
        AssertNoClick([.. before[^20..], .. Hear(.05f)], height: .6f);
        Assert.Equal(.1f, Height(Hear(.1f)), .01f);
    }

    [Fact]
    public void AmongTooManyTheOneNearestItsEndGivesWay()
    {
        PutTone("sound/long", 1, .05f);
        for (int i = 0; i <= Mixer.MostOfOneName; i++)
        {
            PlayInNextFrame("long");
            Hear(.2f);
        }
        // This wait places the last hearing where the first sound would have run out by itself.
        // Had a later one been dropped in its stead, one tone too few would be left.
        Hear(.25f);
        Assert.Equal(Mixer.MostOfOneName * .05f, Height(Hear(.1f)), .01f);
    }

    [Fact]
    public void OneNameIsCappedAndACrowdNeverClips()
    {
        PutTone("sound/soft", 1, .05f);
        for (int i = 0; i < 100; i++) PutTone($"sound/loud{i}", .1f, .8f);
        for (int i = 0; i < 10; i++) PlayInNextFrame("soft");
        Assert.Equal(Mixer.MostOfOneName * .05f, Height(Hear(.2f)), .01f);

        // Unlimited, a hundred tones of .8 could add up to 80. Their names differ, so the cap on
        // one name does not help and only the limiter holds the peak down.
        for (int i = 0; i < 100; i++) Sound.Play($"loud{i}");
        Assert.InRange(Hear(.2f).Max(Math.Abs), .8f, Limiter.Ceiling + 1e-5f);
    }

    [Fact]
    public void MusicWaitsForItsDelayThenLoopsFromItsLoopPointWithoutAClick()
    {
        // The track lasts 1.1 s and loops from .6 s, so a round takes .5 s. The three seconds
        // measured below begin at .5 s and cross the seam five times, at 1.1, 1.6, 2.1, 2.6 and
        // 3.1 s.
        Put("bgm/tune", Take.Encode([.. Tone(.4f, .1f), .. Tone(.7f, .3f)], loopStart: Mixer.SampleRate * 6 / 10));
        Sound.Music.Play("tune", delay: .5f);
        Assert.Equal(0, Height(Hear(.5f)));
        Assert.Equal(.1f, Height(Hear(.4f)), .01f);
        Hear(.1f);
        float[] rounds = Hear(3);
        Assert.All(rounds.Chunk(Block), block => Assert.Equal(.3f, Height(block), .02f));
        AssertNoClick(rounds, height: .3f);
    }

    [Fact]
    public void PausedMusicKeepsItsPlaceAndANewTrackReplacesOneThatWaits()
    {
        Put("bgm/tune", Take.Encode([.. Tone(.5f, .1f), .. Tone(2, .3f)]));
        PutTone("bgm/never", 1, .6f);
        Sound.Music.Play("never", delay: .1f);
        Sound.Music.Play("tune");
        Hear(.1f);
        Sound.Music.Pause();
        Hear(.1f);
        Assert.Equal(0, Height(Hear(1)));
        Sound.Music.Continue();
        Hear(.1f);
        // The track has played for about .2 s and is still in its quiet first half second. Had it
        // run on during the pause, the height would be .3 by now.
        Assert.Equal(.1f, Height(Hear(.1f)), .01f);
        Sound.Music.Stop();
        Hear(.4f);
        Assert.Equal(0, Height(Hear(.1f)));
    }

    [Fact]
    public void ATrackThatComesBackGoesOnWithItsNextPart()
    {
        int part = Mixer.SampleRate / 2;
        var tune = Take.Encode([.. Tone(.5f, .1f), .. Tone(.5f, .2f), .. Tone(.5f, .3f)], loopStart: part);
        Put("bgm/tune", tune with { Entries = [0, 2 * part] });
        // Coming back goes to the next entry beyond the place that was left, or to the first if
        // none lies ahead. Round one stops at .4 s, so entry 1.0 follows. Round two runs from 1.0
        // to 1.7, which the loop folds to .7, so 1.0 again. Round three reaches 2.3, folded to
        // 1.3, and the next start is at 0.
        foreach (var (listened, next) in new[] { (.3f, .1f), (.6f, .3f), (1.2f, .3f), (.1f, .1f) })
        {
            Sound.Music.Play("tune");
            Assert.Equal(next, Height(Hear(.1f)[(2 * Block)..]), .02f);
            Hear(listened);
            Sound.Music.Stop();
            // A play that is stopped while it still waits must not use up an entry.
            Sound.Music.Play("tune", delay: 1);
            Sound.Music.Stop();
            Hear(.5f);
        }
    }

    [Fact]
    public void WithoutADeviceNothingPilesUpAndTheTrackStartsWhenOneComes()
    {
        PutTone("sound/ping", 1, .5f);
        PutTone("bgm/tune", 1, .1f);
        Sound.Disconnect();
        Sound.Play("ping");
        Sound.Music.Play("tune");
        Assert.True(Sound.Music.IsPlaying);
        Assert.Equal(["ping"], Played);
        // Connect runs before Hear's body, which needs Sound.Output, and its new mixer is read
        // instead of the field's. Only the tune's .1 is left; a stored ping would add .5.
        Assert.Equal(.1f, Height(Hear(.4f, Sound.Connect())), .01f);
    }

    [Fact]
    public void DamagedAndMissingFilesAreSilentAndNamedOnce()
    {
        byte[] bytes = File.ReadAllBytes(PutTone("sound/flipped"));
        // The cut copy is taken before the bit below is flipped, so each file has just one kind of
        // damage.
        File.WriteAllBytes(PutTone("bgm/cut"), bytes[..^9]);
        bytes[^30] ^= 4;
        File.WriteAllBytes(PutTone("sound/flipped"), bytes);
        for (int i = 0; i < 2; i++)
        {
            PlayInNextFrame("flipped");
            PlayInNextFrame("../absent");
            Sound.Music.Play("cut");
            Assert.Equal(0, Height(Hear(.1f)));
        }
        Assert.Equal(["bgm/cut.lamp", "sound/flipped.lamp"], TakeLog().Select(line => line.Split(':')[0]).Order());
        Assert.Contains("absent", Assert.Single(TakeLog(LogLevel.Warning)));
    }

    [Fact]
    public void DecodedEffectsStayWithinTheirBoundAndAreReleased()
    {
        const int ClipBytes = Mixer.SampleRate / 10 * Mixer.Channels * sizeof(short);
        for (int i = 0; i < 10; i++) PutTone($"sound/{i}");
        var clips = Sound.Output!.Clips;
        clips.MostBytes = 3 * ClipBytes;
        for (int i = 0; i < 10; i++)
        {
            Sound.Preload($"{i}");
            Sound.Output.Decoder.CatchUp();
        }
        // With a bound of three clips the total settles at four, not at the ten that were loaded.
        Assert.Equal(4 * ClipBytes, clips.Bytes);
        Resources.ReleaseUnused();
        Assert.Equal(0, clips.Bytes);
    }

    [Fact]
    public void FillingAllocatesNothing()
    {
        PutTone("sound/ping");
        PutTone("bgm/tune");
        Sound.Play("ping");
        Sound.Music.Play("tune");
        // Hearing and playing once beforehand gets first-time work out of the way. The loop then
        // calls Fill directly, because Hear allocates its result.
        Hear(.01f);
        PlayInNextFrame("ping");
        float[] block = new float[Block];
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++) mixer.Fill(block);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>The height of a steady tone.</summary>
    static float Height(float[] samples) => MathF.Sqrt(2 * samples.Average(sample => sample * sample));

    /// <summary>The test's tone moves by a fifteenth of its height from frame to frame.</summary>
    static void AssertNoClick(float[] samples, float height) =>
        Assert.InRange(samples.Zip(samples.Skip(Mixer.Channels), (a, b) => Math.Abs(a - b)).Max(), 0, height / 8);

    /// <summary>
    /// The frame has to advance first, since a second play of one name within a frame is swallowed.
    /// </summary>
    void PlayInNextFrame(string name)
    {
        Host.Step();
        Sound.Play(name);
    }

    float[] Hear(float seconds, Mixer? from = null)
    {
        float[] heard = new float[(int)MathF.Round(seconds * Mixer.SampleRate) * Mixer.Channels];
        for (int at = 0; at < heard.Length; at += Block)
        {
            Sound.Output!.Decoder.CatchUp();
            (from ?? mixer).Fill(heard.AsSpan(at, Math.Min(Block, heard.Length - at)));
        }
        return heard;
    }
}
