using System.IO.Enumeration;
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Pictures;

/// <summary>What the commands that draw figures share. FIGURES is a list such as "hero/*,1001,chest".</summary>
abstract class FigureCommand : Command
{
    protected const float BoardScale = 0.65f;

    const float Stride = 1 / 60f;

    protected static Skeleton[] Chosen(string list) => [.. list.Split(',').SelectMany(Matching).Select(FigureLibrary.Shared.Load)];

    /// <summary>The room that the largest of the figures needs, from its feet, in pixels.</summary>
    protected static SKRect Room(IEnumerable<(Skeleton Skeleton, string Skin)> figures, float scale, SKSize margin)
    {
        var room = figures.AsParallel().Select(figure => Portraits.Measure(figure.Skeleton, figure.Skin)).Aggregate(SKRect.Union);
        room = new(room.Left - margin.Width, room.Top - margin.Height, room.Right + margin.Width, room.Bottom + 22);
        return SKMatrix.CreateScale(scale, scale).MapRect(room);
    }

    protected static Figure Make(Skeleton skeleton, string skin, float scale)
    {
        var figure = Figure.Create(skeleton.Name);
        figure.SetSkin(skin);
        figure.Owner.LocalScale *= scale * Renderer.UnitsPerSceneUnit;
        return figure;
    }

    /// <summary>Lets time pass picture by picture, unseen, so that capes and hair swing as they do in the game.</summary>
    protected static void Run(Figure figure, float seconds)
    {
        using var unseen = new SKBitmap(1, 1);
        using var canvas = new SKCanvas(unseen);
        for (; seconds > 0; seconds -= Stride)
        {
            figure.Advance(Math.Min(seconds, Stride));
            SceneDrawing.DrawHosted(figure.Owner, new(canvas));
        }
    }

    protected static void Draw(Figure figure, SKCanvas canvas, SKRect cell, SKRect room)
    {
        canvas.Translate(cell.Left - room.Left, cell.Top - room.Top);
        SceneDrawing.DrawHosted(figure.Owner, new(canvas));
    }

    static string[] Matching(string pattern)
    {
        string[] names = [.. FigureLibrary.Shared.Names.Where(name => Fits(name) || Fits(Path.GetFileName(name)))];
        return names.Length > 0 ? names : throw new UsageException($"No figure is called '{pattern}'");

        bool Fits(string name) => FileSystemName.MatchesSimpleExpression(pattern, name, ignoreCase: false);
    }
}
