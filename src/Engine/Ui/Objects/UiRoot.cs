using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>The top of the UI, as large as the screen. What hangs on it is drawn above the scene and gets the pointer.</summary>
public sealed class UiRoot : UiComponent
{
    const string UsualClickSound = "ui://Lib/btn1";

    static UiRoot? instance;

    readonly Compositor compositor = new();

    static UiRoot() => Runtime.Stopped += () => (PlaySound, ClickSound) = (null, UsualClickSound);

    UiRoot()
    {
        Name = "UI";
        FillScreen();
        Pointer = new UiPointer(this);
        Runtime.Overlay += Draw;
        Runtime.InputTaken += Pointer.Read;
    }

    /// <summary>Made when it is first asked for.</summary>
    public static UiRoot Instance => instance.Exists() ? instance : instance = new();

    /// <summary>Gets the names of the sounds that clicks and transitions ask for. Forgotten when the engine stops.</summary>
    public static Action<string>? PlaySound { get; set; }

    public static string ClickSound { get; set; } = UsualClickSound;

    public UiPointer Pointer { get; }

    /// <summary>There was a picture, and the last one had all its images. Without a window each has.</summary>
    public bool IsComplete => compositor.IsComplete;

    /// <summary>A screen has gone, and what follows it is still being painted. What the window shows should stay until then.</summary>
    public bool IsBetweenScreens => compositor.IsOutlived;

    /// <summary>A loading screen is up, and nothing is shown until it is painted.</summary>
    public bool IsLoading { set => compositor.IsLoading = value; }

    /// <summary>Makes a component and hangs it on the root.</summary>
    public static UiComponent Open(string package, string item, int sortingOrder = 0)
    {
        var component = UiPackages.Create(package, item);
        component.SortingOrder = sortingOrder;
        return Instance.AddChild(component);
    }

    internal static void Play(string sound)
    {
        if (sound != "") Guard.Run(PlaySound, sound);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Runtime.Overlay -= Draw;
        Runtime.InputTaken -= Pointer.Read;
        compositor.Dispose();
    }

    void Draw(Painter painter)
    {
        EnsureLayout();
        var toPixels = SKMatrix.CreateScale(Screen.PixelScale, Screen.PixelScale);
        SKRect area = SKRectI.Round(toPixels.MapRect(Screen.Bounds));
        Draw(compositor.Begin(painter.Gpu), new DrawState(toPixels, area, Coloring.None), Ink.UsualTint);

        var canvas = painter.Canvas;
        int saved = canvas.Save();
        canvas.SetMatrix(SKMatrix.CreateTranslation(canvas.TotalMatrix.TransX, canvas.TotalMatrix.TransY));
        compositor.Present(painter, area);
        canvas.RestoreToCount(saved);
    }
}
