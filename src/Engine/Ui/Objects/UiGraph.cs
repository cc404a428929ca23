using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// A place for what code brings: a polygon, or a figure, an effect or any other scene object. That stands at the graph's pivot, one scene
/// unit to one design pixel, so a figure has its natural size at a scale of 100.
/// </summary>
public sealed partial class UiGraph : UiObject
{
    readonly Stillness stillness = new();
    GraphPolygon? polygon;
    HostedDrawable? stand;

    /// <summary>None when there is none, or when it was destroyed or moved elsewhere.</summary>
    public SceneObject? Hosted => stand?.Stand.Children is [var first, ..] ? first : null;

    private protected override bool IsStatic => false;

    private protected override SKRect ShownArea => Hosted?.GetAllWithin<Figures.Figure>().Any() == true ? HostedArea() : default;

    /// <summary>
    /// Shows the object, with its local place and scale as they are. One that was here before is destroyed; none only does that.
    /// </summary>
    public void Host(SceneObject? thing)
    {
        if (thing == Hosted) return;
        Hosted?.Destroy();
        thing?.SetParent((stand ??= new(new Stand(this))).Stand);
    }

    /// <summary>Shows the object at the pivot, at that scale.</summary>
    public void Host(SceneObject? thing, float scale)
    {
        Host(thing);
        if (thing != null)
        {
            thing.LocalPosition = default;
            thing.LocalScale = new(scale);
        }
    }

    /// <summary>Takes the hosted object out unharmed. That still works in the frame in which the screen was destroyed.</summary>
    public SceneObject? Release()
    {
        var thing = Hosted;
        thing?.SetParent(null);
        return thing;
    }

    /// <param name="reaches">How far each corner lies from the middle, from 0 to 1.</param>
    /// <param name="degrees">Where the first corner points, clockwise from the right.</param>
    /// <param name="middle">The colour from which it is shaded towards <paramref name="fill"/> at the corners.</param>
    public void DrawPolygon(IEnumerable<float> reaches, float degrees, SKColor fill,
        SKColor? middle = null, SKColor line = default, float lineWidth = 0) =>
        polygon = new([.. reaches], degrees, fill, middle ?? fill, line, lineWidth);

    private protected override Vector2 SizeFrom(float? width, float? height, Vector2 room) => new(width ?? 0, height ?? 0);

    private protected override void DrawMoving(DrawList list, in DrawState state, string tint)
    {
        if (polygon != null)
        {
            if (polygon.Box != Box) polygon = polygon with { Box = Box };
            list.Add(polygon, SKRect.Inflate(Box, polygon.LineWidth, polygon.LineWidth), state, stillness);
        }
        if (Hosted is not { ActiveInHierarchy: true, Visible: true }) return;
        list.Add(stand!, HostedArea(), state, stillness: null);
    }

    SKRect HostedArea()
    {
        var covered = SKRect.Empty;
        Cover(stand!.Stand, Matrix4x4.Identity, ref covered);
        return covered;
    }

    static void Cover(SceneObject thing, in Matrix4x4 outer, ref SKRect covered)
    {
        var matrix = thing.LocalMatrix * outer;
        for (int i = 0; i < thing.Components.Count; i++)
        {
            if (thing.Components[i] is not Renderer { Enabled: true } renderer) continue;
            covered = covered.With(CoveredBy(renderer, matrix));
        }
        for (int i = 0; i < thing.Children.Count; i++) Cover(thing.Children[i], matrix, ref covered);
    }

    static SKRect CoveredBy(Renderer renderer, in Matrix4x4 matrix)
    {
        const float Unit = 1 / Renderer.UnitsPerSceneUnit;
        bool isTilted = matrix.M13 != 0 || matrix.M23 != 0;
        if (renderer.Extent.Guess is { } drawn && !isTilted)
        {
            var toGraph = new SKMatrix(
                matrix.M11 * Unit, -matrix.M21 * Unit, matrix.M41,
                -matrix.M12 * Unit, matrix.M22 * Unit, -matrix.M42,
                0, 0, 1);
            return toGraph.MapRect(drawn);
        }
        float reach = renderer.Reach * Math.Max(matrix.X.Length(), matrix.Y.Length());
        return new(matrix.M41 - reach, -matrix.M42 - reach, matrix.M41 + reach, -matrix.M42 + reach);
    }

    /// <summary>The parent of the hosted object; it keeps to the graph's pivot.</summary>
    sealed class Stand(UiGraph graph) : SceneObject("stand", graph)
    {
        public override Vector3 LocalPosition => new(graph.Pivot * graph.Size * new Vector2(1, -1), 0);
    }
}
