using System.Collections.Concurrent;
using SkiaSharp;

namespace Lampshore.Engine.Effects;

// It is drawn from in pages, each made when it is first needed. A stamp's own pixels are kept only until its page has them.
public sealed partial class Atlas
{
    /// <summary>No shape lies on two pages.</summary>
    const int PageHeight = 512;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);
    static readonly SKPaint copying = new() { BlendMode = SKBlendMode.Src };

    readonly Page[] pages = [.. Enumerable.Range(0, Height / PageHeight).Select(_ => new Page())];

    /// <summary>Main thread only, but for what is fresh.</summary>
    sealed class Page
    {
        public ConcurrentQueue<(Stamp Stamp, SKImage Pixels)> Fresh { get; } = [];
        public List<Stamp> Held { get; } = [];
        public SKSurface? Surface { get; set; }
        public GRContext? Gpu { get; set; }
        public SKShader? Shader { get; set; }
        public int Edition { get; set; }
    }

    internal static int PageOf(SKPoint source) => (int)source.Y / PageHeight;

    /// <summary>A page with all stamps up to that edition, in the coordinates of the whole. What is painted never changes.</summary>
    internal SKShader? ShaderOf(int index, int neededEdition, GRContext? gpu)
    {
        var page = pages[index];
        if (neededEdition <= page.Edition && page.Gpu == gpu) return page.Shader;
        using var timing = Uploads.Begin();
        page.Shader?.Dispose(); // first, or the surface would be copied for its sake
        if (page.Surface == null || page.Gpu != gpu) Remake(page, gpu);

        // A worker may be painting further stamps meanwhile. They belong to later editions, so nobody waits for it.
        page.Edition = edition;
        while (page.Fresh.TryDequeue(out var fresh))
        {
            Put(page, fresh.Stamp, fresh.Pixels);
            page.Held.Add(fresh.Stamp);
        }
        using var image = page.Surface!.Snapshot();
        var place = SKMatrix.CreateTranslation(0, index * PageHeight);
        return page.Shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, smooth, place);
    }

    /// <summary>A surface belongs to its graphics card, so for another all stamps are painted anew.</summary>
    void Remake(Page page, GRContext? gpu)
    {
        var info = new SKImageInfo(Width, PageHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
        page.Surface?.Dispose();
        page.Surface = (gpu == null ? null : SKSurface.Create(gpu, budgeted: false, info)) ?? SKSurface.Create(info);
        page.Gpu = gpu;
        page.Surface.Canvas.Clear();
        foreach (var stamp in page.Held) Put(page, stamp, PixelsOf(stamp));
    }

    /// <summary>Uses up the pixels.</summary>
    static void Put(Page page, Stamp stamp, SKImage pixels)
    {
        page.Surface!.Canvas.DrawImage(pixels, stamp.Source.Left, stamp.Source.Top % PageHeight, SKSamplingOptions.Default, copying);
        pixels.Dispose();
    }
}
