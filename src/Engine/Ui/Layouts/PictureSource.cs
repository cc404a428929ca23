using System.Numerics;
using Lampshore.Engine.Art;
using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>What the address of a picture leads to: a component, a painted icon or portrait, or a bare glyph of the icon pack.</summary>
sealed record PictureSource(string Name, LayoutNode? Component = null, Action<SKCanvas, string, SKRect>? Paint = null)
{
    public static readonly Vector2 UsualSize = new(64);

    static readonly (Func<string, bool> Has, Action<SKCanvas, string, SKRect> Paint)[] painters =
        [(Icons.Has, Icons.Draw), (Portraits.Has, Portraits.Draw), (Places.Has, Places.Draw)];

    static readonly Artwork nothing = new GroupArt([], SKRect.Empty);
    static readonly HashSet<LayoutNode> underWay = [];

    public bool IsGlyph => Component == null && Paint == null;

    /// <summary>Numbers can be written in pictures, for which there is a package of digits.</summary>
    public bool IsDigit => Component?.Address.StartsWith("ui://Numbers/") == true;

    /// <summary>The size that percentages refer to.</summary>
    public Vector2 NaturalSize =>
        Component?["size"] is { } size && Words.Split(size).All(word => Words.IsNumber(word, out _)) ? Words.Pair(size) : UsualSize;

    /// <summary>An address is a component before it is a painted picture, behind any package; a bare name is a glyph first.</summary>
    public static PictureSource? Find(string address)
    {
        string name = address[(address.LastIndexOf('/') + 1)..];
        if (name == address && IconPack.Has(name)) return new(name);
        if (name != address && UiLibrary.Current.Find(address) is { } component) return new(component.Name, component);
        return Array.Find(painters, painter => painter.Has(name)).Paint is { } paint ? new(name, Paint: paint) : null;
    }

    /// <summary>The picture as something that never moves, as large as fits into the box.</summary>
    public Artwork ToArtwork(SKSize box, string tint)
    {
        if (Paint != null) return new PaintedArt(Name, box, Paint);
        if (Component == null) return new GlyphArt(Name, box, new GlyphStyle(), tint);

        // A component whose text shows the component itself would never end.
        if (!underWay.Add(Component)) return nothing;
        var loader = new UiLoader { Source = Component.Address, Size = new(box.Width, box.Height), Tint = tint };
        var whole = loader.Flatten();
        loader.Destroy();
        underWay.Remove(Component);
        return whole ?? nothing;
    }
}
