using Lampshore.Game;
using SkiaSharp;

namespace Lampshore.Desktop;

public sealed record WindowOptions
{
    public const string Usage = "lampshore [--fullscreen] [--size WIDTHxHEIGHT] [--cpu] [--server FILE]";

    public string Title { get; init; } = "灯洲星棋";

    /// <summary>None takes what suits the display.</summary>
    public SKSizeI? Size { get; init; }

    public bool Fullscreen { get; init; }

    /// <summary>Leave OpenGL alone.</summary>
    public bool Cpu { get; init; }

    /// <summary>The file that names the servers to play on; none plays offline.</summary>
    public string? Server { get; init; }

    /// <summary>None starts the shipped kind of build.</summary>
    public TestBuild? Test { get; init; }

    /// <summary>Off, pictures come as fast as they can be drawn: for measuring.</summary>
    public bool WaitForDisplay { get; init; } = true;

    /// <summary>None when the words are not understood.</summary>
    public static WindowOptions? Parse(ReadOnlySpan<string> words) => new WindowOptions().With(words);

    WindowOptions? With(ReadOnlySpan<string> words) => words switch
    {
        [] => this,
        ["--fullscreen", .. var rest] => (this with { Fullscreen = true }).With(rest),
        ["--cpu", .. var rest] => (this with { Cpu = true }).With(rest),
        ["--server", var file, .. var rest] => (this with { Server = file }).With(rest),
        ["--size", var size, .. var rest] when ParseSize(size) is { } pixels => (this with { Size = pixels }).With(rest),
        ["--test", .. var rest] => (this with { Test = Test ?? new() }).With(rest),
        [var option, var value, .. var rest] when (Test ?? new()).With(option, value) is { } test => (this with { Test = test }).With(rest),
        _ => null,
    };

    static SKSizeI? ParseSize(string text) =>
        text.Split('x') is [var w, var h] && ushort.TryParse(w, out ushort width) && ushort.TryParse(h, out ushort height)
            && width > 0 && height > 0
            ? new SKSizeI(width, height)
            : null;
}
