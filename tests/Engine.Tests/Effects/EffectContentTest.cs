using SkiaSharp;

namespace Lampshore.Tests.Effects;

/// <summary>An engine whose effects are those that the test writes. The camera sees the origin in the middle of the picture.</summary>
public abstract class EffectContentTest : EngineTest
{
    readonly ContentFolder gameContent = Resources.Folder;

    protected EffectContentTest()
    {
        Resources.Folder = new(Path.Join(Host.UserFolder, "content"));
        Write("colors.txt", "white ffffff\nred ff0000\nblue 0000ff");
        Write("shapes/plain.txt", """
            shape block
              flat tint box -50,-50 100,100
            shape shine light 100
              flat tint box -50,-50 100,100
            shape band
              flat tint box -50,-12 100,24
            """);
    }

    protected static void Write(string path, string text)
    {
        string file = Path.Join(Resources.Folder.Root, "effects", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>The colour at a place of the scene's plane.</summary>
    protected SKColor Seen(float x = 0, float y = 0)
    {
        const float Scale = .25f;
        using var picture = Host.Draw(Scale);
        var at = Camera.Main.WorldToScreen(new(x, y, 0)) * Scale;
        return picture.GetPixel((int)at.X, (int)at.Y);
    }

    public override void Dispose()
    {
        Resources.Folder = gameContent;
        base.Dispose();
    }
}
