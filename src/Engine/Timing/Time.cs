namespace Lampshore.Engine;

/// <summary>
/// The engine's clock. Logic runs at 30 frames a second with a fixed step of 0.02 s whatever the display does, because both
/// change results. Time is counted in whole ticks of 1/150 s, so that rounding never moves a step into another frame.
/// </summary>
public static class Time
{
    public const int FramesPerSecond = 30;
    public const float FrameLength = 1f / FramesPerSecond;
    public const float StepLength = .02f;

    internal const int TicksPerSecond = 150, TicksPerFrame = 5, TicksPerStep = 3;

    static int frameScale;
    static long stepTicks;
    static Func<double>? wallClock;

    public static int Frame { get; private set; }

    /// <summary>Fixed steps since the start.</summary>
    public static long Step { get; private set; }

    public static bool InStep { get; private set; }

    /// <summary>Game seconds since the start.</summary>
    public static double Game => GameTicks / (double)TicksPerSecond;

    /// <summary>Real seconds since the start; without a window they advance by the frame.</summary>
    public static double Real => wallClock?.Invoke() ?? Frame / (double)FramesPerSecond;

    /// <summary>Game seconds that this frame or step stands for. 0 from the moment the game is paused.</summary>
    public static float Delta => InStep ? StepLength : TimeScale.IsPaused ? 0 : frameScale * FrameLength;

    /// <summary>Real seconds that this frame or step stands for.</summary>
    public static float RealDelta => InStep ? StepLength / frameScale : FrameLength;

    /// <summary>
    /// For drawing only: where the picture lies between the frame before (0) and this one (1). A display shows more pictures
    /// than there are frames; what moves is drawn in between (see <see cref="Smoothed"/>). Always 1 without a window.
    /// </summary>
    public static float Blend { get; set; } = 1;

    /// <summary>Steps fall into the coming frames as they did after that moment of <see cref="Game"/>, at the latest after three.</summary>
    public static bool IsInStepWith(double moment) => (GameTicks - (long)Math.Round(moment * TicksPerSecond)) % TicksPerStep == 0;

    internal static long GameTicks { get; private set; }
    internal static long RealTicks => (long)Frame * TicksPerFrame;

    /// <summary>Rounds up, but not for the last digit of a float: 0.1 s are 15 ticks.</summary>
    internal static long ToTicks(float seconds) => (long)Math.Ceiling(Math.Clamp(seconds * (double)TicksPerSecond * (1 - 1e-6), 0, 1e15));

    internal static void Reset(Func<double>? clock)
    {
        wallClock = clock;
        Frame = 0;
        Step = 0;
        GameTicks = 0;
        stepTicks = 0;
        frameScale = 1;
        InStep = false;
        Blend = 1;
    }

    internal static void BeginFrame()
    {
        Frame++;
        frameScale = TimeScale.Value;
        GameTicks += frameScale * TicksPerFrame;
        stepTicks += frameScale * TicksPerFrame;
    }

    /// <summary>Enters the next step that is due. A pause drops those that are left of this frame.</summary>
    internal static bool NextStep()
    {
        if (TimeScale.IsPaused) stepTicks %= TicksPerStep;
        InStep = stepTicks >= TicksPerStep;
        if (InStep)
        {
            stepTicks -= TicksPerStep;
            Step++;
        }
        return InStep;
    }
}
