/*
 * Begin lends out a canvas over a bitmap in ordinary memory, and Present converts that bitmap into
 * the window's own surface and shows it. Both share one bitmap and canvas, replaced as a pair when
 * the size changes.
 */
using SkiaSharp;

namespace Lampshore.Desktop;

/// <summary>Draws into memory and copies that to the window: slow, but there on every machine.</summary>
sealed unsafe class CpuSurface(SDL_Window* window) : IWindowSurface
{
    SKBitmap? pixels;
    SKCanvas? canvas;

    public string Name => "the processor";
    public GRContext? Gpu => null;

    public SKCanvas? Begin(SKSizeI size)
    {
        // Before the first call the left side is null, which equals no size, so the pair is made
        // then too.
        if (pixels?.Info.Size != size)
        {
            Dispose();
            pixels = new SKBitmap(size.Width, size.Height);
            canvas = new SKCanvas(pixels);
        }
        return canvas;
    }

    public void Present()
    {
        var target = SDL_GetWindowSurface(window);
        if (target == null || pixels == null) return;
        // SDL names a packed pixel from its highest byte, so on a little-endian machine Skia's
        // BGRA bytes are its XRGB; the X drops the alpha.
        var format = pixels.ColorType == SKColorType.Bgra8888
            ? SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888
            : SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888;
        // Only the overlap is copied: a bitmap 800 wide on a surface 780 wide gives 780 columns.
        SDL_ConvertPixels(Math.Min(pixels.Width, target->w), Math.Min(pixels.Height, target->h),
            format, pixels.GetPixels(), pixels.RowBytes, target->format, target->pixels, target->pitch);
        SDL_UpdateWindowSurface(window);
    }

    public void Dispose()
    {
        canvas?.Dispose();
        pixels?.Dispose();
    }
}
