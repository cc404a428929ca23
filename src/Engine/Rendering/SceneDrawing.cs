using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>Finds the renderers of a tree, sorts them, and draws each on a canvas set up for it.</summary>
public static class SceneDrawing
{
    const float CanvasUnit = 1 / Renderer.UnitsPerSceneUnit, NearestSeen = .1f;

    /// <summary>A move of more than this many units in one frame is a leap, and no picture shows the way.</summary>
    const float Leap = 4;

    readonly record struct Item(Renderer Renderer, SKMatrix Matrix, int Order, float Depth, bool Under);

    /// <summary>Where an object is: its matrix, and for upright things its scale and its turn about z, which ignore any tilt.</summary>
    readonly record struct Frame(Matrix4x4 Matrix, Vector2 Scale, Quaternion Rotation)
    {
        public static readonly Frame Origin = new(Matrix4x4.Identity, Vector2.One, Quaternion.Identity);

        public Frame Enter(SceneObject child) =>
            new(child.LocalMatrix * Matrix, Scale * child.LocalScale.AsVector2(), Rotation * child.LocalRotation);
    }

    static readonly List<Item> items = [];

    /// <summary>The last picture had something of the world in it.</summary>
    internal static bool HasScene { get; private set; }

    /// <summary>
    /// Draws an object that stands in the UI, without perspective. The canvas is at the origin of the object's parent, one scene
    /// unit to one canvas unit: a figure at scale 100 has its natural size.
    /// </summary>
    public static void DrawHosted(SceneObject hosted, Painter painter)
    {
        int first = items.Count;
        Collect(hosted, Frame.Origin, view: null);
        DrawCollected(first, painter);
    }

    internal static void DrawWorld(Camera camera, Painter painter)
    {
        HasScene = false;
        if (!camera.IsRunning) return;
        var (view, roll) = camera.ForDrawing();
        int first = items.Count;
        for (int i = 0; i < World.Roots.Count; i++) Collect(World.Roots[i], Frame.Origin, view);
        HasScene = items.Count > first;

        painter.Canvas.Save();
        painter.Canvas.RotateDegrees(roll, Screen.Width / 2f, Screen.Height / 2f);
        painter.View = view;
        DrawCollected(first, painter);
        painter.View = null;
        painter.Canvas.Restore();
    }

    static void Collect(SceneObject thing, in Frame outer, View? view)
    {
        if (!thing.ActiveInHierarchy || thing is IDrawsItself || !thing.Visible) return;
        var frame = outer.Enter(thing);
        for (int i = 0; i < thing.Components.Count; i++)
        {
            if (thing.Components[i] is not Renderer { Enabled: true } renderer || Place(renderer, frame, view) is not { } matrix) continue;
            float depth = frame.Matrix.M43;
            if (renderer.HasUnder) items.Add(new(renderer, matrix, renderer.SortingOrder - Renderer.UnderBy, depth, true));
            items.Add(new(renderer, matrix, renderer.SortingOrder, depth, false));
        }
        for (int i = 0; i < thing.Children.Count; i++) Collect(thing.Children[i], frame, view);
    }

    /// <summary>The canvas for a renderer; none when it cannot be seen.</summary>
    static SKMatrix? Place(Renderer renderer, in Frame frame, View? camera)
    {
        if (renderer.Orientation == Orientation.Screen) return SKMatrix.Identity;

        var scale = renderer.SmoothScale.At(frame.Scale);
        var place = renderer.SmoothPlace.At(frame.Matrix.Translation);
        if (scale.X * frame.Scale.X < 0) scale = frame.Scale; // turning round is not shown as shrinking
        if (scale.X == 0 || scale.Y == 0) return null;
        if (camera is not { } view) return Upright(new(place.X, -place.Y), Vector2.One, scale, frame.Rotation);

        if (Vector3.Distance(place, frame.Matrix.Translation) > Leap / 2) place = frame.Matrix.Translation;
        if (place.Z - view.Position.Z < NearestSeen) return null;
        var at = view.ToScreen(place);
        float pixels = view.PixelsPerUnit(place), reach = renderer.Reach * pixels * Math.Max(Math.Abs(scale.X), Math.Abs(scale.Y));
        if (!SKRect.Inflate(Screen.Bounds, reach, reach).Contains(at.X, at.Y)) return null;

        return renderer.Orientation == Orientation.Flat
            ? view.PlaneToScreen(frame.Matrix with { Translation = place }).PreConcat(SKMatrix.CreateScale(CanvasUnit, -CanvasUnit))
            : Upright(at, new(view.Mirrored ? -pixels : pixels, pixels), scale, frame.Rotation);
    }

    /// <summary>
    /// Where the x and y axes of an upright thing point in the picture. Half a turn about y shows its back: its mirror image.
    /// </summary>
    internal static (Vector2 Right, Vector2 Up) UprightAxes(Quaternion rotation)
    {
        var right = Vector3.Transform(Vector3.UnitX, rotation).AsVector2();
        var up = Vector3.Transform(Vector3.UnitY, rotation).AsVector2();
        float side = right.X * up.Y - right.Y * up.X < 0 ? -1 : 1;
        right = right == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(right);
        return (right, new Vector2(-right.Y, right.X) * side);
    }

    static SKMatrix Upright(Vector2 at, Vector2 zoom, Vector2 scale, Quaternion rotation)
    {
        var (right, up) = UprightAxes(rotation);
        zoom *= CanvasUnit;
        return new(
            zoom.X * right.X * scale.X, -zoom.X * up.X * scale.Y, at.X,
            -zoom.Y * right.Y * scale.X, zoom.Y * up.Y * scale.Y, at.Y,
            0, 0, 1);
    }

    static void DrawCollected(int first, Painter painter)
    {
        CollectionsMarshal.AsSpan(items)[first..].Sort(static (a, b) =>
            a.Order != b.Order ? a.Order.CompareTo(b.Order)
            : a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth)
            : a.Renderer.Serial.CompareTo(b.Renderer.Serial));

        for (int i = first, end = items.Count; i < end; i++)
        {
            var item = items[i];
            int saved = painter.Canvas.Save();
            painter.Canvas.Concat(item.Matrix);
            try
            {
                if (item.Under) item.Renderer.DrawUnder(painter);
                else item.Renderer.Draw(painter);
            }
            catch (Exception fault)
            {
                Log.Once(LogLevel.Error, $"{item.Renderer}, drawing: {fault}");
            }
            painter.Canvas.RestoreToCount(saved);
        }
        items.RemoveRange(first, items.Count - first);
    }
}
