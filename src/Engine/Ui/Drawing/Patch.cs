using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>One image's worth of a UI object. It keeps the image that it showed last until the one it wants now is painted.</summary>
sealed class Patch(Artwork art) : Stillness
{
    const int FramesToRepaint = 3;
    const float ZoomStep = .125f, LargestZoom = 3;

    CachedImage? wanted, shown;
    ImageDrawable? drawable;
    float zoom;
    int zoomSince;

    public Artwork Art
    {
        get;
        set
        {
            if (!value.Equals(field))
            {
                field = value;
                wanted = null;
                PlainColor = value.PlainColor;
            }
        }
    } = art;

    public SKColor? PlainColor { get; private set; } = art.PlainColor;

    /// <summary>The image for showing it enlarged by so much; none while the first is being painted.</summary>
    public CachedImage? ImageAt(float enlargement)
    {
        if (enlargement != zoom)
        {
            zoom = enlargement;
            zoomSince = Time.Frame;
        }
        float density = Screen.PixelScale * StepOf(zoom);

        // While it grows or shrinks the image is only stretched; it is painted anew for the size at which it comes to rest.
        bool rests = Runtime.IsHeadless || Time.Frame - zoomSince >= FramesToRepaint;
        if (wanted == null || wanted.IsDropped) wanted = ImageCache.Get(Art, rests ? density : Math.Max(density, Screen.PixelScale));
        else if (rests && wanted.AskedDensity != density) wanted = ImageCache.Get(Art, density);

        if (ImageCache.IsReady(wanted)) shown = wanted;
        else if (shown?.IsDropped == true) shown = null;
        wanted.Keep();
        shown?.Keep();
        return shown;
    }

    public ImageDrawable DrawableOf(CachedImage image, Vector2 middle, Vector2 stretch) =>
        drawable?.Cached == image && drawable.Stretch == stretch ? drawable : drawable = new(image, middle, stretch);

    static float StepOf(float zoom) => zoom switch
    {
        <= .5f => .5f,
        <= 1.02f => 1,
        _ => Math.Min(MathF.Ceiling(zoom / ZoomStep - .01f) * ZoomStep, LargestZoom),
    };
}
