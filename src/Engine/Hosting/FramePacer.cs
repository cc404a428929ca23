namespace Lampshore.Engine;

/// <summary>Keeps the frames at their 30 a second of the wall clock, however often pictures are drawn.</summary>
public sealed class FramePacer
{
    /// <summary>A slow machine may run so many frames for one picture. Time beyond that is a stall, and is dropped.</summary>
    public const int MostFramesAtOnce = 3;

    double? lastFrame;

    /// <summary>How many frames to run now.</summary>
    public int TakeDueFrames(double now)
    {
        int due = lastFrame is { } last ? (int)Math.Min((now - last) * Time.FramesPerSecond + 1e-6, int.MaxValue) : int.MaxValue;
        if (due <= MostFramesAtOnce)
        {
            lastFrame += due / (double)Time.FramesPerSecond;
            return due;
        }
        lastFrame = now;
        return 1;
    }

    /// <summary>The share of a frame's length that has passed since the last one was due.</summary>
    public float Blend(double now) => (float)Math.Clamp((now - (lastFrame ?? now)) * Time.FramesPerSecond, 0, 1);
}
