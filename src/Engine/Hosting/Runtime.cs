using System.Collections.Concurrent;
using System.Globalization;
using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>The engine's life and the order of a frame. A host (the window, or <see cref="HeadlessHost"/>) drives it.</summary>
public static class Runtime
{
    static readonly ConcurrentQueue<Action> posted = new();
    static readonly List<(Task Work, Action? Done)> awaited = [];
    static Action? beforeShown;
    static bool isInFrame;

    /// <summary>Where saves, settings and the log lie.</summary>
    public static string UserFolder { get; private set; } = "";

    /// <summary>
    /// No wall clock drives the frames. Background work is then waited for, so that a run can be repeated and every picture is
    /// complete.
    /// </summary>
    public static bool IsHeadless { get; private set; } = true;

    /// <summary>For the host: see <see cref="StepAside"/>.</summary>
    public static event Action? SteppedAside;

    public static bool QuitRequested { get; private set; }

    public static int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>The window has the keyboard again. Forgotten when the engine stops.</summary>
    public static event Action? FocusRegained;

    /// <summary>Draws above the scene, in design pixels: the UI. Forgotten when the engine stops.</summary>
    public static event Action<Painter>? Overlay;

    /// <summary>
    /// Right after input is taken in, before any rule runs: where the UI hands out clicks. Forgotten when the engine stops.
    /// </summary>
    public static event Action? InputTaken;

    /// <summary>All objects are gone. Static services subscribe once and return to their first state here.</summary>
    public static event Action? Stopped;

    /// <param name="wallClock">Real seconds since the start; none lets real time advance by the frame.</param>
    public static void Start(string userFolder, Func<double>? wallClock = null)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        UserFolder = userFolder;
        IsHeadless = wallClock == null;
        QuitRequested = false;
        Time.Reset(wallClock);
        TimeScale.ReleaseAll();
        Input.Reset();
        Settings.Open(Path.Join(userFolder, "settings.txt"));
        Camera.CreateMain();
    }

    public static void Stop()
    {
        isInFrame = false; // a fault in drawing ends the program in the middle of one
        Settle();
        Task.WaitAll(awaited.Select(job => job.Work));
        World.Reset();
        Scheduler.Reset();
        Sequence.Reset();
        Tween.Reset();
        Settings.Flush(); // first, because a listener may set aside the last room on the disk
        Guard.Run(Stopped);
        Log.ForgetSaid();
        posted.Clear();
        awaited.Clear();
        FocusRegained = null;
        Overlay = null;
        InputTaken = null;
        Screen.Resolution = null;
    }

    /// <summary>Asks the host to end the program after this frame.</summary>
    public static void Quit() => QuitRequested = true;

    /// <summary>Asks the host to make way for the system's own screen. The program goes on.</summary>
    public static void StepAside() => SteppedAside?.Invoke();

    /// <summary>Runs the action on the main thread when the next frame begins. Safe on any thread.</summary>
    public static void Post(Action action) => posted.Enqueue(action);

    /// <summary>
    /// Runs the action when the rules of this frame have run and nothing of it has been drawn yet: once, however often it is asked for.
    /// Between two frames that is at once.
    /// </summary>
    public static void BeforeShown(Action action)
    {
        if (!isInFrame) action();
        else if (beforeShown?.GetInvocationList().Contains(action) != true) beforeShown += action;
    }

    public static void ReportFocusRegained() => Post(() => Guard.Run(FocusRegained));

    /// <summary>One frame of logic; <paramref name="draw"/> runs at the moment at which the frame is to be seen.</summary>
    public static void RunFrame(Action? draw = null)
    {
        isInFrame = true;
        World.Sweep(); // for what a host or a test destroyed between the frames
        Time.BeginFrame();
        Input.BeginFrame();
        TakeResults();
        Guard.Run(InputTaken);
        Scheduler.Run(Phase.Started);

        while (Time.NextStep())
        {
            Scheduler.Run(Phase.Fixed);
            Sequence.Run(Sequence.Moment.Step);
        }
        Scheduler.Run(Phase.Update);
        Tween.RunAll();
        Sequence.Run(Sequence.Moment.Frame);
        Scheduler.Run(Phase.Late);

        Settle();
        draw?.Invoke();
        Sequence.Run(Sequence.Moment.EndOfFrame);
        World.Sweep();
        if (!IsHeadless) Upkeep.AfterFrame(isWorking: awaited.Count > 0);
        isInFrame = false;
        Settle();
    }

    /// <summary>
    /// Draws the scene and the UI as they are into <paramref name="area"/> of the canvas. Changes nothing that rules can see.
    /// </summary>
    public static void Draw(Painter painter, SKRectI area)
    {
        var canvas = painter.Canvas;
        Screen.PixelScale = area.Height / (float)Screen.Height;
        Screen.HasGpu = painter.Gpu != null;
        Uploads.BeginPicture();
        canvas.Clear(SKColors.Black);
        int saved = canvas.Save();
        canvas.ClipRect(area);
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(Screen.PixelScale);
        SceneDrawing.DrawWorld(Camera.Main, painter);
        Guard.Run(Overlay, painter);
        canvas.RestoreToCount(saved);
        PictureMemory.Trim();
    }

    internal static void Await(Task work, Action? done) => awaited.Add((work, done));

    static void Settle() => Guard.Run(Interlocked.Exchange(ref beforeShown, null));

    static void TakeResults()
    {
        // Counted first: what these actions start belongs to the next frame.
        int actions = posted.Count;
        for (int i = 0, left = awaited.Count; left > 0; left--)
        {
            var (work, done) = awaited[i];
            if (IsHeadless) work.Wait();
            if (!work.IsCompleted)
            {
                i++;
                continue;
            }
            awaited.RemoveAt(i);
            Guard.Run(done);
        }
        while (actions-- > 0 && posted.TryDequeue(out var action)) Guard.Run(action);
    }
}
