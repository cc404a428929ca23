namespace Lampshore.Game;

static class ResultSounds
{
    /// <summary>Real seconds that a result's own sound has to itself.</summary>
    const float TuneDelay = 2.5f;

    /// <summary>
    /// At the end of a run or match the fight's music gives way to another tune, until the hub's begins. After the result's own sound,
    /// it is played as loud as any.
    /// </summary>
    public static void EndFightMusic(bool won)
    {
        Audio.ChangeBGM(won ? "victory" : "defeat", TuneDelay);
        Audio.SetVolume(volumLevel.Nomrl); // it may be on already
    }

    /// <summary>Every result lets the game run again, and lowers the music for its own sound until it closes.</summary>
    public static void Play(string sound)
    {
        TimeScale.ReleaseAll();
        Audio.SetVolume(volumLevel.Low);
        Audio.PlaySound(sound);
    }
}
