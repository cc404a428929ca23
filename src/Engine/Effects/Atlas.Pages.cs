using SkiaSharp;

namespace Lampshore.Engine.Effects;

// It goes to the graphics card in pages, so that a new shape costs one of them and not the whole picture. Main thread only.
public sealed partial class Atlas
{
    /// <summary>No shape lies on two pages.</summary>
    const int PageHeight = 512;

    readonly Page[] pages = new Page[Height / PageHeight];

    readonly record struct Page(SKShader? Shader, int Edition);

    internal static int PageOf(SKPoint source) => (int)source.Y / PageHeight;

    /// <summary>A page with all stamps up to that edition, in the coordinates of the whole. What is painted never changes.</summary>
    internal SKShader? ShaderOf(int page, int neededEdition, GRContext? gpu)
    {
        if (neededEdition <= pages[page].Edition) return pages[page].Shader;
        pages[page].Shader?.Dispose();
        gpu?.PurgeUnlockedResources(scratchResourcesOnly: true); // or the textures of all earlier editions would stay in its cache

        // A worker may be painting further stamps meanwhile. They belong to later editions, so nobody waits for it.
        int held = edition, top = page * PageHeight;
        var rows = pixels.Info.WithSize(Width, Math.Min(rowsUsed - top, PageHeight));
        using var image = SKImage.FromPixels(rows, pixels.GetAddress(0, top), pixels.RowBytes);
        var place = SKMatrix.CreateTranslation(0, top);
        var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), place);
        pages[page] = new(shader, held);
        return shader;
    }
}
