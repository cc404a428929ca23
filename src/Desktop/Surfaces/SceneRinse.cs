using SkiaSharp;

namespace Lampshore.Desktop;

/// <summary>
/// Software GL queues its work in scenes, one for each surface drawn on, and a scene holds on to its textures until it is used again.
/// The later ones of a busy picture may not be for minutes, and keep 50 MB of deleted textures alive. So now and then a row of empty
/// scenes is queued behind a picture.
/// </summary>
sealed class SceneRinse(GRContext gpu) : IDisposable
{
    const int PicturesBetween = 20, Scenes = 16;

    readonly SKSurface[] dots = [Dot(gpu), Dot(gpu)];
    int pictures;

    /// <summary>When the picture has been handed over, and before it is waited for.</summary>
    public void AfterPicture()
    {
        if (++pictures % PicturesBetween != 0) return;
        for (int i = 0; i < Scenes; i++)
        {
            dots[i % dots.Length].Canvas.Clear();
            gpu.Flush();
        }
    }

    public void Dispose() => Array.ForEach(dots, dot => dot.Dispose());

    static SKSurface Dot(GRContext gpu) => SKSurface.Create(gpu, budgeted: false, new SKImageInfo(1, 1, SKColorType.Rgba8888));
}
