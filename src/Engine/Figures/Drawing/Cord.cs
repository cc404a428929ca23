using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>A line between points on different bones: a bow's string, reins, a chain.</summary>
sealed record Cord(SKColor Color, float Width, (int Bone, Vector2 At)[] Points)
{
    /// <summary>"cord COLOUR WIDTH bone:x,y bone:x,y ...".</summary>
    public static Cord Read(DataLine line, Outfit outfit, PartUse use)
    {
        return new(outfit.Color(use.ColorWord(line.Word(0), line), line), line.Number(1), [.. line.Words[2..].Select(Point)]);

        (int, Vector2) Point(string word) => word.Split(':') is [var bone, var at]
            ? (outfit.Rig.Bone(bone, line), line.Point(at))
            : throw line.Error($"expected bone:x,y, found '{word}'");
    }
}
