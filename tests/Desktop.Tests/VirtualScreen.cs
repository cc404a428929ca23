using System.Buffers.Binary;
using System.Diagnostics;
using SkiaSharp;

namespace Lampshore.Tests;

/// <summary>An X server of the test's own, whose picture can be read and whose keys and mouse can be worked.</summary>
sealed class VirtualScreen : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("lampshore-screen-");
    readonly Process server;

    public VirtualScreen(int width, int height)
    {
        string[] arguments = ["-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-fbdir", folder.FullName, "-noreset"];
        server = Process.Start(new ProcessStartInfo("Xvfb", arguments)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        Display = ":" + (server.StandardOutput.ReadLine() ?? throw new InvalidOperationException(server.StandardError.ReadToEnd()));
    }

    public string Display { get; }

    /// <summary>Runs xdotool: "key Return", "mousemove 10 10 click 1".</summary>
    public void Do(string command)
    {
        using var tool = Process.Start(new ProcessStartInfo("xdotool", command) { Environment = { ["DISPLAY"] = Display } })!;
        tool.WaitForExit();
        Assert.True(tool.ExitCode == 0, $"xdotool {command} failed");
    }

    /// <summary>What the screen shows now. The server keeps it in a file: a header, a table of colours, the pixels.</summary>
    public SKBitmap Look()
    {
        byte[] file = File.ReadAllBytes(Path.Join(folder.FullName, "Xvfb_screen0"));
        int Field(int index) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(index * 4));
        const int HeaderSize = 0, Width = 4, Height = 5, Colors = 19, BytesPerColor = 12;

        var picture = new SKBitmap(Field(Width), Field(Height), SKColorType.Bgra8888, SKAlphaType.Opaque);
        var pixels = picture.GetPixelSpan();
        file.AsSpan(Field(HeaderSize) + Field(Colors) * BytesPerColor, pixels.Length).CopyTo(pixels);
        for (int alpha = 3; alpha < pixels.Length; alpha += 4) pixels[alpha] = 255;
        return picture;
    }

    public void Dispose()
    {
        server.Terminate(); // asked kindly, so that it takes its lock file along
        server.WaitForExit();
        server.Dispose();
        folder.Delete(recursive: true);
    }
}
