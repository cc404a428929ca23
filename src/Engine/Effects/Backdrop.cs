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

    const int FramesUntilRest = 3;

    static readonly SKPaint paint = new(), copy = new() { BlendMode = SKBlendMode.Src };

    readonly record struct Look(View View, SKColor Light, SKColor FloorLight, float PixelScale, GRContext? Gpu);

    readonly Sheet picture;
    Sheet? floor;
    Matrix4x4 floorPlane;
    Look look;
    int changedInFrame;
    SKImage? still;

    /// <summary>Kept while the camera moves: fresh memory of that size would halt the picture whenever it comes to rest.</summary>
    SKSurface? stillSurface;

    Backdrop(BackdropArt art)
    {
        Art = art;
        picture = new(BackdropArt.Bounds, opaque: true, art.Paint);
    }

    public BackdropArt Art { get; }

    /// <summary>Multiplies the picture.</summary>
    public SKColor Light { get; set; } = SKColors.White;

    public SKColor FloorLight { get; set; } = SKColors.White;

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
    /// <param name="art">Paints it within <paramref name="bounds"/>, as it is seen from <see cref="Home"/>. Runs on a worker.</param>
    public void SetFloor(Matrix4x4 plane, SKRect bounds, Action<SKCanvas> art)
    {
        floor?.Dispose();
        floor = new(bounds, opaque: false, art);
        floorPlane = plane;
        StartPainting();
    }

    protected override void OnCreated() => StartPainting();

    protected override void OnDestroyed()
    {
        picture.Dispose();
        floor?.Dispose();
        still?.Dispose();
        stillSurface?.Dispose();
    }

    protected internal override void Draw(Painter painter)
    {
        // A scene is built behind a loading screen, which should go on moving meanwhile.
        if (painter.View != null && (picture.IsAwaited || floor is { IsAwaited: true })) return;

        bool repainted = picture.Refresh(painter);
        if (repainted && painter is { View: not null, Gpu: not null } && floor is { HasPicture: false }) return; // one upload a picture
        repainted |= floor?.Refresh(painter) == true;
        if (painter.View is not { } view)
        {
            DrawHosted(painter);
            return;
        }

        var now = new Look(Relative(view), Light, FloorLight, Screen.PixelScale, painter.Gpu);
        if (now != look || repainted || Camera.Main.IsShaking)
        {
            still?.Dispose();
            if (now.Gpu != look.Gpu || now.PixelScale != look.PixelScale) DropStillSurface();
            look = now;
            still = null;
            changedInFrame = Time.Frame;
        }
        if (Time.Frame - changedInFrame >= FramesUntilRest) still ??= PaintStill();
        if (still == null) DrawSheets(painter.Canvas);
        else painter.Canvas.DrawImage(still, Screen.Bounds, new SKSamplingOptions(SKFilterMode.Nearest), copy);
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

    SKImage? PaintStill()
    {
        var (width, height) = ((int)MathF.Round(Screen.Width * look.PixelScale), (int)MathF.Round(Screen.Height * look.PixelScale));
        var colorType = look.Gpu == null ? SKImageInfo.PlatformColorType : SKColorType.Rgba8888;
        var info = new SKImageInfo(width, height, colorType, SKAlphaType.Opaque);
        stillSurface ??= look.Gpu == null ? SKSurface.Create(info) : SKSurface.Create(look.Gpu, budgeted: false, info);
        if (stillSurface == null) return null;
        stillSurface.Canvas.SetMatrix(SKMatrix.CreateScale(look.PixelScale, look.PixelScale));
        DrawSheets(stillSurface.Canvas);
        return stillSurface.Snapshot();
    }

    void DropStillSurface()
    {
        stillSurface?.Dispose();
        stillSurface = null;
    }

    void DrawSheets(SKCanvas canvas)
    {
        DrawSheet(canvas, picture, FromHome(Matrix4x4.Identity), Light, area: null);
        if (floor != null) DrawSheet(canvas, floor, FromHome(floorPlane), FloorLight, floor.Bounds);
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
        look.View.PlaneToScreen(plane).PreConcat(Home.PlaneToScreen(plane).Invert()) with { Persp0 = 0, Persp1 = 0, Persp2 = 1 };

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
