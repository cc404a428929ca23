using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>A stack of vector layers that fits any box. It never changes, so any thread may paint it.</summary>
sealed class Look
{
    readonly List<Layer> layers = [];

    /// <param name="node">A "look" of the styles, or any element that has layers written inside it.</param>
    public Look(LayoutNode node, Theme theme)
    {
        bool isNamed = node.Tag == "look";
        if (isNamed) node.AllowOnly("name", "shape");
        if (isNamed) Name = node["name"];
        if (isNamed && node["shape"] is { } shape) node.Try(() => Shape = Outlines.Checked(shape));
        foreach (var child in node.Children.Where(child => isNamed || Layer.IsTag(child.Tag)))
        {
            child.Try(() => layers.AddRange(child.Tag == "use" ? theme.LookNamed(child.Need("look")).layers : [new Layer(child, theme)]));
        }
        IsTinted = layers.Exists(layer => Ink.IsTinted(layer.Paint));
    }

    /// <summary>None for the layers inside an element.</summary>
    public string? Name { get; }

    public string? Shape { get; private set; }

    public bool IsTinted { get; }

    /// <summary>The paint of a look that is nothing but one plain fill of its shape.</summary>
    public string? PlainFill => layers is [{ IsPlainFill: true } only] ? only.Paint : null;

    /// <summary>All that it covers on that box, shadows and glows included.</summary>
    public SKRect Bounds(SKRect box, string shape) => layers.Aggregate(box, (all, layer) => SKRect.Union(all, layer.Bounds(box, shape)));

    public void Paint(SKCanvas canvas, SKRect box, string shape, string tint)
    {
        foreach (var layer in layers) layer.Draw(canvas, box, shape, tint);
    }
}
