/*
 * Draws a sprite around its object's origin, tinted and faded by Color. The setter prepares the
 * colour filter ahead of time, so that Draw only combines it with the painter's alpha. The paint
 * is shared by all instances, hence Draw sets its colour and filter anew each time.
 */
using SkiaSharp;

namespace Lampshore.Engine;

public sealed class SpriteRenderer : Renderer
{
    static readonly SKPaint paint = new();
    static readonly SKSamplingOptions sampling = new(SKFilterMode.Linear);

    SKColorFilter? tint;

    public Sprite? Sprite { get; set; }

    /// <summary>Multiplies the picture.</summary>
    public SKColor Color
    {
        get;
        set
        {
            // Alpha is left out of the comparison because Draw puts it into the paint; a fade
            // therefore keeps its filter.
            if (value.WithAlpha(255) != field.WithAlpha(255))
            {
                tint?.Dispose();
                tint = value.WithAlpha(255) == SKColors.White
                    ? null
                    : SKColorFilter.CreateBlendMode(value.WithAlpha(255), SKBlendMode.Modulate);
            }
            field = value;
        }
    } = SKColors.White;

    /// <summary>Lies in its object's plane instead of facing the camera.</summary>
    public bool LiesFlat { get; set; }

    public override Orientation Orientation => LiesFlat ? Orientation.Flat : Orientation.Upright;

    protected internal override float Reach => Sprite?.Size.Length() ?? 0;

    protected internal override void Draw(Painter painter)
    {
        if (Sprite == null) return;
        var size = Sprite.Size * UnitsPerSceneUnit;
        // A size of 100 by 200 with pivot 0.5,1 gives the corner -50,-200: the bottom middle lies
        // at the origin.
        var corner = -size * Sprite.Pivot;
        paint.Color = SKColors.White.WithAlpha((byte)(Color.Alpha * painter.Alpha));
        paint.ColorFilter = tint;
        painter.Canvas.DrawImage(Sprite.Image, SKRect.Create(corner.X, corner.Y, size.X, size.Y), sampling, paint);
    }

    protected override void OnDestroyed() => tint?.Dispose();
}
