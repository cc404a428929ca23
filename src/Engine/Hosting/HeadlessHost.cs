using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>Runs the engine without a window: frames as fast as the machine can, input by script, any state drawn to a picture.</summary>
public sealed class HeadlessHost : IDisposable
{
    readonly bool ownsFolder;

    /// <param name="userFolder">None takes a new one that is removed again at the end.</param>
    public HeadlessHost(string? userFolder = null, int? seed = null)
    {
        ownsFolder = userFolder == null;
        UserFolder = userFolder ?? Directory.CreateTempSubdirectory("lampshore-").FullName;
        if (seed != null) Rng.Seed(seed.Value);
        Screen.PixelScale = 1;
        Screen.HasGpu = false;
        Runtime.Start(UserFolder);
    }

    public string UserFolder { get; }

    /// <summary>Runs in each frame, at the moment at which it is to be seen.</summary>
    public Action? Shows { get; init; }

    /// <summary>Says what holds things up, for whoever has waited in vain.</summary>
    public Func<string> Situation { get; set; } = () => $"paused by: [{string.Join(", ", TimeScale.Reasons)}]";

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++) Runtime.RunFrame(Shows);
    }

    /// <summary>Lets so much real time pass.</summary>
    public void Run(float seconds) => Step((int)MathF.Round(seconds * Time.FramesPerSecond));

    /// <summary>Steps until the condition holds.</summary>
    /// <exception cref="TimeoutException">It did not within so many real seconds.</exception>
    public void RunUntil(Func<bool> condition, float seconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (int left = (int)(seconds * Time.FramesPerSecond); !condition(); left--)
        {
            if (left <= 0) throw new TimeoutException($"Still waiting after {seconds} s for {what}; {Situation()}");
            Step();
        }
    }

    /// <summary>Taps the keys one after the other: a frame down, a frame up.</summary>
    public void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            Input.Feed.Press(key);
            Step();
            Input.Feed.Release(key);
            Step();
        }
    }

    /// <summary>Pushes a pad's stick or direction pad, and lets it come back.</summary>
    public void Push(Axis axis, float value)
    {
        foreach (float position in (ReadOnlySpan<float>)[value, 0])
        {
            Input.Feed.SetAxis(axis, position);
            Step(2);
        }
    }

    /// <summary>Clicks at a place in design pixels.</summary>
    public void Click(Vector2 at) => Drag(at, at, frames: 0);

    public void Drag(Vector2 from, Vector2 to, int frames = 6)
    {
        Point(PointerAction.Down, from);
        for (int i = 1; i <= frames; i++) Point(PointerAction.Move, Vector2.Lerp(from, to, i / (float)frames));
        Point(PointerAction.Up, to);
    }

    public void Type(string text)
    {
        Input.Feed.Type(text);
        Step();
    }

    /// <summary>The picture as it is now, <paramref name="scale"/> times 1920 x 1080. The caller disposes it.</summary>
    public SKBitmap Draw(float scale = 1)
    {
        var area = SKRectI.Create((int)MathF.Round(Screen.Width * scale), (int)MathF.Round(Screen.Height * scale));
        var picture = new SKBitmap(area.Width, area.Height);
        using var canvas = new SKCanvas(picture);
        Runtime.Draw(new Painter(canvas), area);
        return picture;
    }

    public void SavePicture(string file, float scale = 1)
    {
        using var picture = Draw(scale);
        picture.SavePng(file);
    }

    /// <summary>Ends the program and starts the engine afresh on the same user folder.</summary>
    public void Restart()
    {
        Runtime.Stop();
        Runtime.Start(UserFolder);
    }

    public void Dispose()
    {
        Runtime.Stop();
        if (ownsFolder) Directory.Delete(UserFolder, recursive: true);
    }

    void Point(PointerAction action, Vector2 at)
    {
        Input.Feed.Point(new(action, at));
        if (action == PointerAction.Up) Input.Feed.Point(new(PointerAction.Move, at)); // no hand lets go without a tremble
        Step();
    }
}
