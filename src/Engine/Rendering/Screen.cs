using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>The picture. Everything is placed for 1920 x 1080 with y running down, and scaled to the window as a whole.</summary>
public static class Screen
{
    public const int Width = 1920, Height = 1080;

    public static SKRect Bounds { get; } = new(0, 0, Width, Height);

    /// <summary>Pixels of the display that the window is on. Set by the host.</summary>
    public static SKSizeI DisplaySize { get; set; } = new(Width, Height);

    /// <summary>The most pixels that are drawn before the picture is scaled to the window; none draws at the window's own.</summary>
    public static SKSizeI? Resolution { get; set; }

    /// <summary>Pixels per design unit in the pictures being drawn: what cached images should be painted for. Set by the host.</summary>
    public static float PixelScale { get; set; } = 1;

    /// <summary>Is the host drawing with a graphics card (or its stand-in)? Some caches are laid out differently then.</summary>
    public static bool HasGpu { get; set; }

    /// <summary>Is it a stand-in, whose textures lie in the program's own memory? Set by the host.</summary>
    public static bool IsGpuSimulated { get; set; }

    /// <summary>The largest place of the picture's shape in the middle of a window, on whole pixels.</summary>
    public static SKRectI Fit(SKSizeI window)
    {
        float scale = Math.Min(window.Width / (float)Width, window.Height / (float)Height);
        int width = Math.Max((int)MathF.Round(Width * scale), 1), height = Math.Max((int)MathF.Round(Height * scale), 1);
        return SKRectI.Create((window.Width - width) / 2, (window.Height - height) / 2, width, height);
    }
}
