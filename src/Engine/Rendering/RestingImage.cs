using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>
/// Something large that seldom changes, kept as one image once it has rested for a few frames: copying it costs much less than drawing it.
/// </summary>
/// <param name="opaque">It covers its whole area.</param>
/// <param name="flat">It lies in one plane, so the image can be stretched while the camera moves.</param>
public sealed class RestingImage<TLook>(bool opaque, bool flat) : IDisposable
{
    const int FramesUntilRest = 3;

    /// <summary>An image that is stretched by more than this share is drawn anew, and has room to grow by so much.</summary>
    const float MostStretch = .08f, Room = .2f;

    static readonly SKPaint replace = new() { BlendMode = SKBlendMode.Src }, blend = new();

    TLook? look;
    SKMatrix matrix, keptMatrix;
    SKPointI corner;
    int changedInFrame, movedInFrame;
    GRContext? gpu;
    SKImage? image;

    /// <summary>Stays while things change: fresh memory of that size would halt the picture whenever they come to rest.</summary>
    SKSurface? surface;

    /// <param name="area">Where it is, in the canvas's units.</param>
    /// <param name="draw">Draws it as it now looks.</param>
    public void Draw(Painter painter, SKRect area, TLook look, Action<Painter> draw)
    {
        Follow(painter, look);
        if (ShouldKeep()) Keep(area, draw);
        if (image == null || matrix != keptMatrix && !flat) draw(painter);
        else Copy(painter.Canvas);
    }

    /// <summary>It has changed in a way that its look does not tell.</summary>
    public void Refresh()
    {
        image?.Dispose();
        image = null;
        changedInFrame = Time.Frame;
    }

    public void Dispose()
    {
        Refresh();
        surface?.Dispose();
        surface = null;
    }

    void Follow(Painter painter, TLook now)
    {
        if (gpu != painter.Gpu) Dispose();
        gpu = painter.Gpu;
        if (!EqualityComparer<TLook>.Default.Equals(now, look)) Refresh();
        look = now;
        if (matrix != painter.Canvas.TotalMatrix) movedInFrame = Time.Frame;
        matrix = painter.Canvas.TotalMatrix;
    }

    bool ShouldKeep()
    {
        if (Time.Frame - changedInFrame < FramesUntilRest) return false;
        if (Time.Frame - movedInFrame >= FramesUntilRest) return image == null || matrix != keptMatrix;
        return flat && (image == null || Math.Abs(Way().ScaleX - 1) > MostStretch);
    }

    /// <summary>From where the image was drawn to where it is now. No perspective is left between two views from the same distance.</summary>
    SKMatrix Way() => matrix.PreConcat(keptMatrix.Invert()) with { Persp0 = 0, Persp1 = 0, Persp2 = 1 };

    void Keep(SKRect area, Action<Painter> draw)
    {
        image?.Dispose();
        image = null;
        var place = SKRectI.Ceiling(matrix.MapRect(area), outwards: true);
        if (surface != null && !surface.Canvas.DeviceClipBounds.Contains(SKRectI.Create(place.Size))) Dispose();
        surface ??= NewSurface(place.Size);
        if (surface == null) return;

        corner = place.Location;
        keptMatrix = matrix;
        var canvas = surface.Canvas;
        if (!opaque) canvas.Clear();
        canvas.SetMatrix(SKMatrix.CreateTranslation(-corner.X, -corner.Y).PreConcat(matrix));
        draw(new(canvas, gpu));
        image = surface.Snapshot(SKRectI.Create(place.Size));
    }

    SKSurface? NewSurface(SKSizeI size)
    {
        float room = flat ? 1 + Room : 1;
        var colorType = gpu == null ? SKImageInfo.PlatformColorType : SKColorType.Rgba8888;
        var alpha = opaque ? SKAlphaType.Opaque : SKAlphaType.Premul;
        var info = new SKImageInfo((int)(size.Width * room), (int)(size.Height * room), colorType, alpha);
        return gpu == null ? SKSurface.Create(info) : SKSurface.Create(gpu, budgeted: false, info);
    }

    void Copy(SKCanvas canvas)
    {
        bool isStretched = matrix != keptMatrix;
        canvas.Save();
        canvas.SetMatrix(isStretched ? Way() : SKMatrix.Identity);
        var sampling = new SKSamplingOptions(isStretched ? SKFilterMode.Linear : SKFilterMode.Nearest);
        canvas.DrawImage(image, corner, sampling, opaque ? replace : blend);
        canvas.Restore();
    }
}
