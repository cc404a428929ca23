using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>
/// One picture that holds all shapes in all colours asked for, so that light and paint of any effect go out in few calls.
/// Shapes can be found and painted on any thread; drawing is for the main thread.
/// </summary>
public sealed partial class Atlas
{
    const int Width = 1024, Height = 8192, Gap = 2;
    const float DefaultPixels = 96, ShapeSize = 100;

    /// <summary>Shelves are a multiple of this high, so that shapes of about the same height share one.</summary>
    const int ShelfStep = 16;

    readonly Lock finding = new(), painting = new();
    readonly Dictionary<string, DataLine> shapes = [];
    readonly Dictionary<string, Stamp> stamps = [];
    readonly List<SKRectI> free = [];
    readonly Action<ContentException> report;
    volatile int rowsUsed, edition;

    internal Atlas(Palette palette, Action<ContentException> report)
    {
        Palette = palette;
        this.report = report;
        Drawing = new(new(this));
    }

    public Palette Palette { get; }

    public float ShareUsed => rowsUsed / (float)Height;

    public Batch Batch => Drawing.Batch;

    internal ParticleDrawing Drawing { get; }

    /// <summary>The shape in a colour of the palette, ready for the <see cref="Batch"/>; an empty stamp when either is missing.</summary>
    public Stamp Painted(string shape, string color = "white")
    {
        var asker = new DataLine(shape, [], new($"{EffectLibrary.Folder}/shapes"));
        try
        {
            var stamp = Find(shape, Palette.Read(color, [SKColors.White], asker), asker);
            Paint(stamp);
            return stamp;
        }
        catch (ContentException fault)
        {
            report(fault);
            return new(asker, []);
        }
    }

    internal void AddShape(DataLine line)
    {
        if (line.Key != "shape") throw line.Error($"expected 'shape', found '{line.Key}'");
        if (!shapes.TryAdd(line.Word(0), line)) throw line.Error($"shape '{line.Word(0)}' exists twice");
    }

    internal Stamp Find(string shape, SKColor[] tint, DataLine asker)
    {
        var line = shapes.GetValueOrDefault(shape) ?? throw asker.Error($"no shape '{shape}'");
        bool tinted = line.Children.Any(layer => layer.Words.Take(2).Any(word => word.StartsWith("tint", StringComparison.Ordinal)));
        string key = tinted ? shape + string.Join("", tint) : shape;
        lock (finding) return stamps.GetValueOrDefault(key) ?? (stamps[key] = new(line, tint));
    }

    internal void Paint(Stamp stamp)
    {
        if (stamp.Edition > 0) return;
        lock (painting)
        {
            if (stamp.Edition > 0) return;
            try { PaintNow(stamp); }
            catch (ContentException fault) { report(fault); }
            stamp.Edition = ++edition;
        }
    }

    void PaintNow(Stamp stamp)
    {
        var pixels = PixelsOf(stamp);
        pages[PageOf(stamp.Source.Location)].Fresh.Enqueue((stamp, pixels));
    }

    /// <summary>The first time this also gives the stamp its place.</summary>
    SKImage PixelsOf(Stamp stamp)
    {
        var (resolution, light) = ReadHead(stamp.Shape);
        using var painter = new ShapePainter(Palette, stamp.Tint);
        stamp.Shape.Children.ForEach(painter.Add);

        var scale = SKMatrix.CreateScale(resolution / ShapeSize, resolution / ShapeSize);
        var box = SKRectI.Ceiling(SKRect.Inflate(scale.MapRect(Area.BoundsOf(painter.Areas)), 1, 1), outwards: true);
        if (stamp.Edition == 0)
        {
            stamp.Source = Reserve(box.Size) ?? throw stamp.Shape.Error("there is no room for this shape in the atlas");
            stamp.Box = SKMatrix.CreateScale(1 / resolution, 1 / resolution).MapRect(box);
        }
        using var pixels = new SKBitmap(box.Width, box.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(pixels))
        {
            canvas.Clear();
            canvas.Translate(-box.Left, -box.Top);
            canvas.Concat(scale);
            painter.Draw(canvas);
        }
        if (light > 0) Lighten(pixels.GetPixelSpan(), light);
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }

    /// <summary>"shape NAME [px PIXELS] [light PERCENT]".</summary>
    static (float Resolution, float Light) ReadHead(DataLine shape)
    {
        float resolution = DefaultPixels, light = 0;
        for (var words = new WordReader(shape, start: 1); words.Next() is { } word;)
        {
            if (word == "px") resolution = words.Positive();
            else if (word == "light") light = Math.Min(words.Positive() / 100, 1);
            else throw words.Unknown();
        }
        return (resolution, light);
    }

    /// <summary>In the lowest free space that is high enough, else on a new shelf. What it leaves beside and below stays free.</summary>
    SKRectI? Reserve(SKSizeI size)
    {
        var (width, height) = (size.Width + Gap, size.Height + Gap);
        var space = free.Where(space => space.Width >= width && space.Height >= height).DefaultIfEmpty().MinBy(space => space.Height);
        if (!free.Remove(space))
        {
            int shelf = (height + ShelfStep - 1) / ShelfStep * ShelfStep;
            int restOfPage = PageHeight - rowsUsed % PageHeight, skipped = shelf > restOfPage ? restOfPage : 0;
            if (width is <= 0 or > Width || shelf is <= 0 or > PageHeight || skipped + shelf > Height - rowsUsed) return null;
            if (skipped > 0) free.Add(SKRectI.Create(0, rowsUsed, Width, skipped));
            space = SKRectI.Create(0, rowsUsed + skipped, Width, shelf);
            rowsUsed = space.Bottom;
        }
        free.Add(space with { Left = space.Left + width });
        if (space.Height - height >= ShelfStep) free.Add(space with { Top = space.Top + height, Right = space.Left + width });
        return SKRectI.Create(space.Location, size);
    }

    /// <summary>Colours are stored multiplied by their opacity. Taking only the opacity down makes them add to what lies below.</summary>
    static void Lighten(Span<byte> pixels, float light)
    {
        const int Channels = 4, Alpha = 3;
        for (int i = Alpha; i < pixels.Length; i += Channels) pixels[i] = (byte)(pixels[i] * (1 - light));
    }
}
