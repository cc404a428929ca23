namespace Lampshore.Game;

static class ResultSounds
{
    /// <summary>Every result lets the game run again, and lowers the music for its own sound until it closes.</summary>
    public static void Play(string sound)
    {
        TimeScale.ReleaseAll();
        Audio.SetVolume(volumLevel.Low);
        Audio.PlaySound(sound);
    }
}
