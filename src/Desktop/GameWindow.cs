using System.Numerics;
using Lampshore.Engine.Ui;
using SkiaSharp;

namespace Lampshore.Desktop;

/// <summary>The window. It can have any size and keeps the picture's shape inside.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    const float ShareOfDisplay = .85f, UsualRefreshRate = 60;
    const int SmallestWidth = 320, SmallestHeight = 180;

    readonly IWindowSurface surface;
    SKSurface? reduced;

    /// <exception cref="PlatformException">There is no display to open it on.</exception>
    public GameWindow(WindowOptions options)
    {
        SDL_SetAppMetadata(options.Title, (Utf8String)(string?)null, "lampshore");
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // they are EndSignals' to take
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)) throw new PlatformException(Installation.WhyNoDisplay());

        surface = Open(options) ?? OpenUnderX(options)
            ?? throw new PlatformException("This system lacks OpenGL, and without it the window needs an X server");
        SDL_SetWindowMinimumSize(Handle, SmallestWidth, SmallestHeight);
        ShowIcon();
        ReadDisplay();
        Screen.PixelScale = Screen.Fit(PixelSize).Height / (float)Screen.Height;
        Screen.HasGpu = surface.Gpu != null;
        Log.Info($"Window of {PixelSize.Width} x {PixelSize.Height}, drawn by {surface.Name}");
    }

    internal SDL_Window* Handle { get; private set; }

    public GRContext? Gpu => surface.Gpu;

    /// <summary>Pictures a second that the display shows.</summary>
    public float RefreshRate { get; private set; }

    public bool IsHidden => Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED);

    SKSizeI PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(Handle, &width, &height);
            return new(Math.Max(width, 1), Math.Max(height, 1));
        }
    }

    /// <summary>Draws the engine's world and shows it.</summary>
    public void Draw()
    {
        var size = PixelSize;
        if (surface.Begin(size) is not { } canvas) return;
        var area = Screen.Fit(size);
        if (Screen.Resolution is { } most && Screen.Fit(most).Height < area.Height) DrawReduced(canvas, area, Screen.Fit(most).Size);
        else Runtime.Draw(new Painter(canvas, Gpu), area);
        if (UiRoot.Instance.IsBetweenScreens) Workers.GoOn(); // nothing is shown, so nothing has to be waited for
        else surface.Present();
    }

    public void Minimize() => SDL_MinimizeWindow(Handle);

    public void ToggleFullscreen() => SDL_SetWindowFullscreen(Handle, !Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN));

    /// <summary>Takes the window's own coordinates, in which the system reports the pointer, to design pixels.</summary>
    internal Matrix3x2 ToDesign()
    {
        var area = Screen.Fit(PixelSize);
        return Matrix3x2.CreateScale(SDL_GetWindowPixelDensity(Handle)) * Matrix3x2.CreateTranslation(-area.Left, -area.Top)
            * Matrix3x2.CreateScale(Screen.Height / (float)area.Height);
    }

    /// <summary>Call again when the window has moved to another display.</summary>
    internal void ReadDisplay()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(Handle));
        RefreshRate = mode != null && mode->refresh_rate > 0 ? mode->refresh_rate : UsualRefreshRate;
        if (mode != null) Screen.DisplaySize = new((int)(mode->w * mode->pixel_density), (int)(mode->h * mode->pixel_density));
    }

    public void Dispose()
    {
        reduced?.Dispose();
        surface.Dispose();
        SDL_DestroyWindow(Handle);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>None when there is a window and nothing can be shown in it.</summary>
    IWindowSurface? Open(WindowOptions options)
    {
        var size = FitToDisplay(options.Size);
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
            | (options.Fullscreen ? SDL_WindowFlags.SDL_WINDOW_FULLSCREEN : 0);
        if (!options.Cpu)
        {
            GlSurface.AskForFormat();
            Handle = SDL_CreateWindow(options.Title, size.Width, size.Height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            var gl = Handle == null ? null : GlSurface.TryCreate(Handle, options.WaitForDisplay);
            if (gl != null) return gl;
            Log.Warning($"No OpenGL here, so the processor draws, which is slower ({SDL_GetError()})");
            if (Handle != null) SDL_DestroyWindow(Handle);
        }
        Handle = SDL_CreateWindow(options.Title, size.Width, size.Height, flags);
        if (Handle == null) throw new PlatformException("The window could not be opened");
        if (SDL_GetWindowSurface(Handle) != null) return new CpuSurface(Handle);
        SDL_DestroyWindow(Handle);
        return null;
    }

    /// <summary>Under Wayland SDL needs OpenGL even to show what the processor has drawn; under X it does not.</summary>
    IWindowSurface? OpenUnderX(WindowOptions options)
    {
        if (SDL_GetCurrentVideoDriver() != "wayland") return null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "x11", SDL_HintPriority.SDL_HINT_OVERRIDE);
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO) ? Open(options with { Cpu = true }) : null;
    }

    /// <summary>The wanted size, or the design size at the display's scale, made smaller where the display is.</summary>
    static SKSizeI FitToDisplay(SKSizeI? wanted)
    {
        var display = SDL_GetPrimaryDisplay();
        float scale = Math.Max(SDL_GetDisplayContentScale(display), 1);
        var size = wanted ?? new((int)(Screen.Width * scale), (int)(Screen.Height * scale));
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room)) return size;

        float share = wanted == null ? ShareOfDisplay : 1; // leaves room for the title bar
        float shrink = Math.Min(room.w * share / size.Width, room.h * share / size.Height);
        if (shrink >= 1) return size;
        var fitted = new SKSizeI((int)MathF.Round(size.Width * shrink), (int)MathF.Round(size.Height * shrink));
        if (wanted != null) Log.Warning($"The display has only {room.w} x {room.h}, so the window is {fitted.Width} x {fitted.Height}");
        return fitted;
    }

    /// <summary>Windows takes the program's own, which has a picture for every size.</summary>
    void ShowIcon()
    {
        if (OperatingSystem.IsWindows()) return;
        var icon = SDL_LoadPNG(Path.Join(Resources.Folder.Root, "app-icon.png"));
        if (icon == null) return;
        SDL_SetWindowIcon(Handle, icon);
        SDL_DestroySurface(icon);
    }

    void DrawReduced(SKCanvas canvas, SKRectI area, SKSizeI size)
    {
        if (reduced?.Canvas.DeviceClipBounds.Size != size)
        {
            reduced?.Dispose();
            var info = new SKImageInfo(size.Width, size.Height);
            reduced = Gpu == null ? SKSurface.Create(info) : SKSurface.Create(Gpu, budgeted: false, info);
        }
        Runtime.Draw(new Painter(reduced.Canvas, Gpu), SKRectI.Create(size));
        using var picture = reduced.Snapshot();
        canvas.Clear(SKColors.Black);
        canvas.DrawImage(picture, area, new SKSamplingOptions(SKFilterMode.Linear));
    }

    bool Has(SDL_WindowFlags flags) => (SDL_GetWindowFlags(Handle) & flags) != 0;
}
