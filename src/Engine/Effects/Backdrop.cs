using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>
/// The ground of a scene: a painted picture that stands in its object's plane, and a floor that may lie tilted before it. While
/// the camera moves each is one stretched picture; once it rests, both together are one opaque image that is merely copied.
/// In a mirrored view it stays as it is. Hosted in the UI it is a plain picture around its origin, 100 pixels to the unit.
/// </summary>
public sealed class Backdrop : Renderer
{
    /// <summary>From here, relative to the object, the picture is seen pixel for pixel as it was written.</summary>
    public static readonly View Home = new(new(0, .1f, -6.8f), 55);

    static readonly SKPaint paint = new();

    readonly record struct Look(View View, SKColor Light, SKColor FloorLight);

    readonly Sheet picture;
    readonly RestingImage<Look> whole = new(opaque: true, flat: false);
    Sheet? floor;
    Matrix4x4 floorPlane;
    SKRect floorSolid;
    readonly Action<Painter> drawSheets;
    View seenFrom;

    Backdrop(BackdropArt art)
    {
        Art = art;
        picture = new(BackdropArt.Bounds, opaque: true, art.Paint);
        drawSheets = DrawSheets;
    }

    public BackdropArt Art { get; }

    /// <summary>Multiplies the picture.</summary>
    public SKColor Light { get; set; } = SKColors.White;

    public SKColor FloorLight { get; set; } = SKColors.White;

    /// <summary>Its first picture is still being painted, and until then nothing of it is seen.</summary>
    public bool IsAwaited => picture.IsAwaited || floor is { IsAwaited: true };

    public override Orientation Orientation => Orientation.Screen;

    /// <summary>A new object with the backdrop on it; painting starts at once. None, and a line in the log, when it is missing.</summary>
    public static Backdrop? Create(string name, SceneObject? parent = null)
    {
        if (BackdropArt.Find(EffectLibrary.Shared, name) is { } art) return new SceneObject(name, parent).Add(new Backdrop(art));
        Log.Once(Log.MissingContent, $"{EffectLibrary.Folder}/backdrops/{name}.txt is missing");
        return null;
    }

    /// <summary>Where a pixel of the picture lies, relative to the object.</summary>
    public static Vector3 PlaceOf(Vector2 pixel) => Home.Position with { Z = 0 }
        + new Vector3(pixel.X - Screen.Bounds.MidX, Screen.Bounds.MidY - pixel.Y, 0) / Home.PixelsPerUnit(Vector3.Zero);

    /// <param name="plane">The floor lies in this matrix's x-y plane, relative to the object.</param>
    /// <param name="solid">Where it hides the picture, in its plane, whose y runs up.</param>
    /// <param name="art">Paints it within <paramref name="bounds"/>, as it is seen from <see cref="Home"/>. Runs on a worker.</param>
    public void SetFloor(Matrix4x4 plane, SKRect bounds, SKRect solid, Action<SKCanvas> art)
    {
        floor?.Dispose();
        floor = new(bounds, opaque: false, art);
        floorPlane = plane;
        floorSolid = solid.Inscribed(Home.PlaneToScreen(plane));
        StartPainting();
    }

    protected override void OnCreated() => StartPainting();

    protected override void OnDestroyed()
    {
        picture.Dispose();
        floor?.Dispose();
        whole.Dispose();
    }

    protected internal override void Draw(Painter painter)
    {
        // A scene is built behind a loading screen, which should go on moving meanwhile.
        if (painter.View != null && IsAwaited) return;

        bool repainted = picture.Refresh(painter);
        if (repainted && painter is { View: not null, Gpu: not null } && floor is { HasPicture: false }) return; // one upload a picture
        repainted |= floor?.Refresh(painter) == true;
        if (painter.View is not { } view)
        {
            DrawHosted(painter);
            return;
        }

        seenFrom = Relative(view);
        if (repainted || Camera.Main.IsShaking) whole.Refresh();
        whole.Draw(painter, Screen.Bounds, new(seenFrom, Light, FloorLight), drawSheets);
    }

    /// <summary>Without a window most scenes are never drawn, so there it waits for the first picture.</summary>
    void StartPainting()
    {
        if (Runtime.IsHeadless) return;
        picture.Start();
        floor?.Start();
    }

    View Relative(View view)
    {
        var place = view.Position - Owner.Position;
        return new(view.Mirrored ? place with { X = -place.X } : place, view.FieldOfView);
    }

    void DrawSheets(Painter painter)
    {
        var canvas = painter.Canvas;
        if (floor == null)
        {
            DrawPicture(canvas, canvas.LocalClipBounds);
            return;
        }

        var floorPlace = FromHome(floorPlane);
        var area = canvas.LocalClipBounds;
        var hidden = SKRect.Intersect(area, floorSolid.Inscribed(floorPlace));
        foreach (var part in Around(area, hidden)) DrawPicture(canvas, part);
        DrawSheet(canvas, floor, floorPlace, FloorLight, floor.Bounds);
    }

    void DrawPicture(SKCanvas canvas, SKRect part)
    {
        canvas.Save();
        canvas.ClipRect(part);
        if (!canvas.IsClipEmpty) DrawSheet(canvas, picture, FromHome(Matrix4x4.Identity), Light, area: null);
        canvas.Restore();
    }

    /// <summary>What is left of an area around a hole: stretching the large picture where nobody sees it costs as much as elsewhere.</summary>
    static IEnumerable<SKRect> Around(SKRect area, SKRect hole)
    {
        if (hole.IsEmpty) return [area];
        return
        [
            new(area.Left, area.Top, area.Right, hole.Top),
            new(area.Left, hole.Top, hole.Left, hole.Bottom),
            new(hole.Right, hole.Top, area.Right, hole.Bottom),
            new(area.Left, hole.Bottom, area.Right, area.Bottom),
        ];
    }

    void DrawHosted(Painter painter)
    {
        var at = Owner.LocalPosition;
        var scale = Owner.LocalScale / UnitsPerSceneUnit;
        var place = SKMatrix.CreateScaleTranslation(scale.X, scale.Y, at.X, -at.Y)
            .PreConcat(SKMatrix.CreateTranslation(-Screen.Bounds.MidX, -Screen.Bounds.MidY));
        DrawSheet(painter.Canvas, picture, place, Light.WithAlpha((byte)(Light.Alpha * painter.Alpha)), picture.Bounds);
    }

    /// <summary>A camera that keeps its distance only shifts, shears and zooms what it sees of a plane: no perspective is left.</summary>
    SKMatrix FromHome(in Matrix4x4 plane) =>
        seenFrom.PlaneToScreen(plane).PreConcat(Home.PlaneToScreen(plane).Invert()) with { Persp0 = 0, Persp1 = 0, Persp2 = 1 };

    /// <param name="area">None covers the whole canvas.</param>
    static void DrawSheet(SKCanvas canvas, Sheet sheet, in SKMatrix place, SKColor light, SKRect? area)
    {
        using var tint = light == SKColors.White ? null : SKColorFilter.CreateBlendMode(light, SKBlendMode.Modulate);
        canvas.Save();
        canvas.Concat(place);
        var shown = area ?? canvas.LocalClipBounds;
        paint.Shader = sheet.ShaderFor(shown);
        paint.ColorFilter = tint;
        canvas.DrawRect(shown, paint);
        canvas.Restore();
        paint.Shader = null;
        paint.ColorFilter = null;
    }
}
