/*
 * Tests how the audio manager mixes volumes, restarts tracks and merges sound effects. The tests
 * call the shared AudioManager and read the outcome from Sound.Music, Played and the log, while
 * PutTone supplies the tones they ask for. Frames pass only through Host, so sounds requested
 * between two steps count as simultaneous.
 */
using Lampshore.Engine.Audio;

namespace Lampshore.Tests.Core;

public sealed class AudioManagerTests : SoundTest
{
    static AudioManager Audio => AudioManager.GetInstance();

    /// <summary>
    /// What is heard is the level's factor times the player's setting: Low gives .25 * .5 = .125.
    /// </summary>
    [Theory]
    [InlineData(volumLevel.Low, .125f)]
    [InlineData(volumLevel.Nomrl, .35f)]
    [InlineData(volumLevel.High, .5f)]
    public void TheFactorChangesWhatIsHeardButNotThePlayersSetting(volumLevel level, float heard)
    {
        Audio.SetVolume(level);
        Audio.SetVolume(.5f);
        Assert.Equal((heard, .5f), (Sound.Music.Volume, Audio.MusicVolume));
    }

    [Fact]
    public void ATrackStartsAgainOnlyAfterAStopOrAPause()
    {
        PutTone("bgm/hub");
        Audio.ChangeBGM("hub");
        Audio.SetVolume(volumLevel.Low);
        // Asking for the track that is already playing must change nothing, so the factor stays at
        // .25; a real start would put it back to .7.
        Audio.ChangeBGM("hub");
        Assert.Equal(.25f, Audio.MusicFactor);

        foreach (var interrupt in new Action[] { Audio.StopBGM, Audio.PauseBGM })
        {
            Audio.SetVolume(volumLevel.Low);
            interrupt();
            Assert.False(Sound.Music.IsPlaying);
            Audio.ChangeBGM("hub");
            Assert.Equal((true, "hub", .7f), (Sound.Music.IsPlaying, Audio.CurrentBGM, Audio.MusicFactor));
        }
    }

    [Fact]
    public void ManyHitsInOneFrameAreOneSoundAndAMissingOneIsAWarning()
    {
        PutTone("sound/battle/hit");
        PutTone("sound/Lib/click");
        for (int i = 0; i < 20; i++)
        {
            Audio.PlaySound("battle/hit");
            Audio.PlayPackageSound("click", "Lib");
        }
        // Ends the frame, so the next hit is heard again.
        Host.Step();
        Audio.PlaySound("battle/hit");
        Audio.PlaySound("battle/absent");
        Assert.Equal(["battle/hit", "Lib/click", "battle/hit"], Played);
        Assert.Equal(["没有这个路径的声音:tessar/sound/battle/absent"], TakeLog(LogLevel.Warning));
    }

    [Fact]
    public void ARestartBringsBackTheFirstVolumesAndSilence()
    {
        Audio.SetVolume(.1f);
        Audio.SetSecVolume(.2f);
        Audio.ChangeBGM("hub");
        Host.Restart();
        Assert.Equal((.7f, .7f, null), (Audio.MusicVolume, Audio.EffectsVolume, Audio.CurrentBGM));
    }
}
