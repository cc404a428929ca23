namespace Lampshore.Game;

/// <summary>How long the game waits for a server by the wall clock. Tests of silent servers shorten both spans.</summary>
public static class NetPace
{
    static NetPace()
    {
        Reset();
        Runtime.Stopped += Reset;
    }

    /// <summary>For a connection, a send, or the login endpoint's reply.</summary>
    public static TimeSpan TimeOut { get; set; }

    /// <summary>For one frame of <see cref="Await"/>.</summary>
    public static TimeSpan Frame { get; set; }

    /// <summary>
    /// To be called in each frame in which a server owes something. Without a window frames come as fast as they can, and five of the
    /// game's seconds would be over before any answer; so such a frame lasts as long as a real one, unless the answer comes first.
    /// </summary>
    public static void Await(Func<bool> hasArrived)
    {
        if (Runtime.IsHeadless) SpinWait.SpinUntil(hasArrived, Frame);
    }

    static void Reset()
    {
        TimeOut = TimeSpan.FromSeconds(5);
        Frame = TimeSpan.FromSeconds(1.0 / Time.FramesPerSecond);
    }
}
