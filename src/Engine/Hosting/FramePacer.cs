namespace Lampshore.Engine;

/// <summary>Keeps the frames at their 30 a second of the wall clock, however often pictures are drawn.</summary>
public sealed class FramePacer
{
    /// <summary>A slow machine may run so many frames for one picture. Time beyond that is a stall, and is dropped.</summary>
    public const int MostFramesAtOnce = 3;

    double? lastFrame;
    bool wasLate;

    /// <summary>How many frames to run now.</summary>
    public int TakeDueFrames(double now)
    {
        int due = lastFrame is { } last ? (int)Math.Min((now - last) * Time.FramesPerSecond + 1e-6, int.MaxValue) : int.MaxValue;
        bool isLateAgain = wasLate;
        wasLate = due > MostFramesAtOnce && lastFrame != null;
        if (due <= MostFramesAtOnce)
        {
            lastFrame += due / (double)Time.FramesPerSecond;
            return due;
        }
        lastFrame = now;
        return isLateAgain ? MostFramesAtOnce : 1; // one stall skips nothing, but a slow machine keeps up as well as it may
    }

    /// <summary>The share of a frame's length that has passed since the last one was due.</summary>
    public float Blend(double now) => (float)Math.Clamp((now - (lastFrame ?? now)) * Time.FramesPerSecond, 0, 1);
}
