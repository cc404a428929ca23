using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>
/// A large drawing kept as a picture. Workers paint it, a strip each, as fine as the screen needs it; when that changes, the
/// old picture serves until the new one is done.
/// </summary>
sealed class Sheet(SKRect bounds, bool opaque, Action<SKCanvas> art) : IDisposable
{
    /// <summary>Finer than the screen by what the camera closes in during a fight; never so fine that memory suffers.</summary>
    const float Reserve = 1.12f, Finest = 1.7f, Tolerance = .12f;

    const int StripHeight = 96;

    Task<SKImage>? painting;
    IDisposable? room;
    SKShader? plain, mirrored;
    float paintedFor;
    long bytes;
    GRContext? keptOn;

    public SKRect Bounds => bounds;

    /// <summary>
    /// In the drawing's own units. Beyond its bounds an opaque one goes on in mirror images. Software GL takes much longer for those, even
    /// where none shows, so they are there only when <paramref name="area"/> needs them.
    /// </summary>
    public SKShader? ShaderFor(SKRect area) => opaque && !bounds.Contains(area) ? mirrored : plain;

    /// <summary>Sets the workers going, unless the picture is as fine as it should be.</summary>
    public void Start()
    {
        float fineness = Math.Min(Screen.PixelScale * Reserve, Finest);
        if (painting != null || Math.Abs(fineness - paintedFor) <= fineness * Tolerance) return;
        paintedFor = fineness;
        painting = Task.Run(() => Paint(fineness));
    }

    public bool HasPicture => plain != null;

    /// <summary>There is no picture yet, and <see cref="Refresh"/> would wait for the first. Without a window nobody minds.</summary>
    public bool IsAwaited => !HasPicture && !Runtime.IsHeadless && painting is { IsCompleted: false };

    /// <summary>Makes the picture ready for that painter; waits only when there is none yet. True when it is new.</summary>
    public bool Refresh(Painter painter)
    {
        if (keptOn != null && keptOn != painter.Gpu) Forget();
        Start();
        if (painting == null || plain != null && !painting.IsCompleted && !Runtime.IsHeadless) return false;

        using var timing = Uploads.Begin();
        using var image = painting.Result;
        room?.Dispose();
        using var texture = painter.Gpu == null ? null : image.ToTextureImage(painter.Gpu); // lets the pixels in memory go
        var place = SKMatrix.CreateScaleTranslation(bounds.Width / image.Width, bounds.Height / image.Height, bounds.Left, bounds.Top);
        DropShaders();
        bytes = image.Info.BytesSize64;
        PictureMemory.SceneryBytes += bytes;
        plain = Tiled(SKShaderTileMode.Clamp);
        mirrored = Tiled(SKShaderTileMode.Mirror);
        painting = null;
        keptOn = painter.Gpu;
        return true;

        SKShader Tiled(SKShaderTileMode how) => (texture ?? image).ToShader(how, how, new SKSamplingOptions(SKFilterMode.Linear), place);
    }

    public void Dispose()
    {
        Forget();
        painting?.ContinueWith(done =>
        {
            done.Result.Dispose();
            room?.Dispose();
        });
    }

    void Forget()
    {
        DropShaders();
        paintedFor = 0;
        keptOn = null;
    }

    void DropShaders()
    {
        plain?.Dispose();
        mirrored?.Dispose();
        plain = mirrored = null;
        PictureMemory.SceneryBytes -= bytes;
        bytes = 0;
    }

    SKImage Paint(float fineness)
    {
        using var recorder = new SKPictureRecorder();
        Guard.Run(art, recorder.BeginRecording(bounds));
        using var drawing = recorder.EndRecording();

        var (width, height) = ((int)MathF.Ceiling(bounds.Width * fineness), (int)MathF.Ceiling(bounds.Height * fineness));
        using var pixels = new SKBitmap(width, height, SKColorType.Rgba8888, opaque ? SKAlphaType.Opaque : SKAlphaType.Premul);
        Parallel.For(0, (height + StripHeight - 1) / StripHeight, strip =>
        {
            Workers.GiveWay();
            using var canvas = new SKCanvas(pixels);
            canvas.ClipRect(SKRect.Create(0, strip * StripHeight, width, StripHeight));
            canvas.Clear();
            canvas.Scale(width / bounds.Width, height / bounds.Height);
            canvas.Translate(-bounds.Left, -bounds.Top);
            canvas.DrawPicture(drawing);
        });
        pixels.SetImmutable();
        room = TextureRoom.For(pixels);
        return SKImage.FromBitmap(pixels);
    }
}
