using System.Collections.Concurrent;
using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>Pictures for layouts that are written like backdrops, at any size: <c>effects/places/NAME.txt</c>.</summary>
public static class Places
{
    public const string Folder = "places";

    /// <summary>A large image is painted in strips, which all play the same recording.</summary>
    static readonly ConcurrentDictionary<string, Lazy<(SKPicture, SKSize)>> recordings = [];

    static Places() => Resources.Releasing += recordings.Clear;

    public static bool Has(string name) => EffectLibrary.Shared.PlaceNames.Contains(name);

    /// <summary>Fills the box with the picture. Safe on any thread.</summary>
    public static void Draw(SKCanvas canvas, string name, SKRect box)
    {
        var (picture, size) = recordings.GetOrAdd(name, _ => new(() => Record(name))).Value;
        canvas.Save();
        canvas.ClipRect(box);
        canvas.DrawPicture(picture, SKMatrix.CreateScaleTranslation(box.Width / size.Width, box.Height / size.Height, box.Left, box.Top));
        canvas.Restore();
    }

    /// <summary>The size comes along, because a recording's own bounds shrink to what is painted.</summary>
    static (SKPicture, SKSize) Record(string name)
    {
        var art = BackdropArt.Find(EffectLibrary.Shared, name, Folder)!;
        using var recorder = new SKPictureRecorder();
        art.PaintLayers(recorder.BeginRecording(SKRect.Create(art.Size), useRTree: true));
        return (recorder.EndRecording(), art.Size);
    }
}
