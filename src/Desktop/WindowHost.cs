using System.Diagnostics;

namespace Lampshore.Desktop;

/// <summary>Runs the engine in a window: frames by the wall clock, pictures as the display takes them, input from its devices.</summary>
public sealed unsafe class WindowHost : IDisposable
{
    /// <summary>The loop wakes this much early, so that waiting for the display, where that works, sets the pace.</summary>
    const double DisplayLead = .0005;

    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly FramePacer pacer = new();
    readonly Keyboard keyboard;
    readonly Mouse mouse;
    readonly EndSignals signals;
    Pads? pads;
    Speakers? speakers;

    /// <exception cref="PlatformException">There is no display.</exception>
    public WindowHost(WindowOptions options, string userFolder)
    {
        Window = new GameWindow(options);
        signals = new();
        keyboard = new(Window);
        mouse = new(Window);
        Runtime.Start(userFolder, () => Now);
        Upkeep.Emptied += NativeHeap.ReturnGaps;
        Runtime.SteppedAside += Window.Minimize;
    }

    public GameWindow Window { get; }

    double Now => clock.Elapsed.TotalSeconds;

    /// <summary>Until the window is closed, the game quits or the system asks it to.</summary>
    /// <param name="shown">Runs once the first picture is up.</param>
    public void Run(Action? shown = null)
    {
        Turn();
        Log.Info($"First picture {clock.ElapsedMilliseconds} ms after the window was asked for");
        OpenDevices(); // looking for devices can take a while, and the picture should not wait for it
        shown?.Invoke();

        for (double next = Now; !Runtime.QuitRequested;)
        {
            Turn();
            next = Math.Max(next + 1 / PicturesPerSecond(), Now);
            double rest = next - Now - DisplayLead;
            if (rest > 0) SDL_DelayNS((ulong)(rest * 1e9));
        }
    }

    /// <summary>Sound and pads.</summary>
    public void OpenDevices()
    {
        speakers = new();
        pads = new();
    }

    /// <summary>An empty engine in the same window.</summary>
    public void Restart()
    {
        string userFolder = Runtime.UserFolder;
        Runtime.Stop();
        Runtime.Start(userFolder, () => Now);
    }

    public void Dispose()
    {
        Runtime.SteppedAside -= Window.Minimize;
        Upkeep.Emptied -= NativeHeap.ReturnGaps;
        speakers?.Dispose();
        Runtime.Stop();
        pads?.Dispose();
        Window.Dispose();
        signals.Dispose();
    }

    /// <summary>Without a graphics card there is no time for pictures between the frames.</summary>
    double PicturesPerSecond() => Window.Gpu == null || Window.IsHidden ? Time.FramesPerSecond : Window.RefreshRate;

    void Turn()
    {
        TakeEvents();
        double now = Now;
        int frames = pacer.TakeDueFrames(now);
        Time.Blend = Window.Gpu == null ? 1 : pacer.Blend(now);
        for (int i = 1; i < frames; i++) Runtime.RunFrame();
        if (frames > 0) Runtime.RunFrame(Draw);
        else Draw();
        keyboard.FollowTextTarget();
        if (frames > 0) mouse.FollowHover();
    }

    void Draw()
    {
        if (!Window.IsHidden) Window.Draw();
    }

    void TakeEvents()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            keyboard.Handle(happened);
            mouse.Handle(happened);
            pads?.Handle(happened);
            speakers?.Handle(happened);
            switch (happened.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    Runtime.Quit();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    Runtime.ReportFocusRegained();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    Input.Feed.ReleaseAll();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
                    Window.ReadDisplay();
                    break;
            }
        }
        pads?.Poll();
        if (signals.HaveCome) Runtime.Quit();
    }
}
