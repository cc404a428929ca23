using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>Shows a picture or a whole component by its address, as large as fits into its box.</summary>
public sealed class UiLoader : UiObject
{
    PictureSource? picture;

    /// <summary>"ui://Package/Item", the name of a glyph, or empty. One that names nothing shows nothing.</summary>
    public string Source
    {
        get;
        set
        {
            value ??= "";
            if (field == value) return;
            field = value;
            Reshape(ref picture, value == "" ? null : PictureSource.Find(value));
            if (value != "" && picture == null && !IsForgiving) Log.Once(Log.MissingContent, $"There is no picture '{value}'");
            Inner?.Destroy();
            Inner = picture?.Component is { } definition ? LayoutBuilder.Build(definition) : null;
            Inner?.SetParent(this, 0);
        }
    } = "";

    public override string Icon
    {
        get => Source;
        set => Source = value;
    }

    /// <summary>The component that it shows; none for a plain picture.</summary>
    public UiComponent? Inner { get; private set; }

    internal GlyphStyle GlyphStyle { get; set => Repaint(ref field, value); } = new();

    internal LoaderFit Fit { get; set => Reshape(ref field, value); }

    /// <summary>A row leaves room for it even while it is empty.</summary>
    internal bool KeepsRoom { get; set => Reshape(ref field, value); }

    /// <summary>What it shows, a component too, is painted into one image of its shape.</summary>
    bool IsCut => Clips && Shape != null && picture is { IsGlyph: false };

    internal override bool TakesRoom => base.TakesRoom && (picture != null || KeepsRoom);

    private protected override Vector2 Arrange(float? width, float? height, Vector2 room)
    {
        var own = base.Arrange(width, height, room);
        if (IsCut) Inner?.Visible = false;
        if (Inner is not { MeasuredSize: { X: > 0, Y: > 0 } natural } inner) return own;
        if (Fit == LoaderFit.Stretch) inner.Measure(own, own.X, own.Y);
        else if (Fit == LoaderFit.Inside) inner.ScaleXY = new(Math.Min(own.X / natural.X, own.Y / natural.Y));

        // In the middle, wherever the pivot is about which it was scaled.
        var size = inner.MeasuredSize;
        inner.LayOutAt((own - size * inner.ScaleXY) / 2 - inner.Pivot * size * (Vector2.One - inner.ScaleXY));
        return own;
    }

    private protected override Vector2 SizeFrom(float? width, float? height, Vector2 room)
    {
        var natural = picture?.NaturalSize ?? PictureSource.UsualSize;
        return new(width ?? height * natural.X / natural.Y ?? natural.X, height ?? width * natural.Y / natural.X ?? natural.Y);
    }

    private protected override Artwork? Content(string tint)
    {
        var box = new SKSize(MeasuredSize.X, MeasuredSize.Y);
        if (picture == null || box.Width <= 0 || box.Height <= 0) return null;
        if (IsCut) return CutOut(box, tint);
        if (picture.Component != null) return null;
        if (!picture.IsGlyph) return picture.ToArtwork(box, tint);
        bool tinted = Ink.IsTinted(GlyphStyle.Paint) || GlyphStyle.Halo.IsTinted;
        return new GlyphArt(picture.Name, box, GlyphStyle, tinted ? tint : Ink.UsualTint);
    }

    /// <summary>The picture covers the box, and shows within the loader's shape.</summary>
    CutArt CutOut(SKSize box, string tint)
    {
        var natural = picture!.NaturalSize;
        var whole = natural * Math.Max(box.Width / natural.X, box.Height / natural.Y);
        var centred = SKMatrix.CreateTranslation((box.Width - whole.X) / 2, (box.Height - whole.Y) / 2);
        return new(new(picture.ToArtwork(new(whole.X, whole.Y), tint), centred), SKRect.Create(box), Shape!);
    }
}

/// <summary>What a loader does with a component whose size is not its own.</summary>
enum LoaderFit
{
    /// <summary>Scales it to fit.</summary>
    Inside,

    /// <summary>Lays it out at the loader's size.</summary>
    Stretch,

    None,
}
