/*
 * Places each cord point by its own bone and spans every two neighbours with a quad that samples
 * just the column x = 0 of the painted cell, so the colour stays even however far a stretch
 * reaches.
 */
using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>A cord, drawn by stretching a slice of a painted dot from point to point.</summary>
sealed class CordPatch(Piece piece, Cord cord, Atlas.Cell dot) : Patch(piece)
{
    /// <summary>
    /// Twice as wide as it is high, so that the sampled column has a full cord width of paint on
    /// both sides.
    /// </summary>
    public static Area Dot(Cord cord)
    {
        using var square = Paths.RoundedBox(SKRect.Create(-cord.Width, -cord.Width / 2, cord.Width * 2, cord.Width), 0);
        return Area.Flat(square, cord.Color);
    }

    public override void AddTo(Mesh mesh, Pose pose, float opacity)
    {
        var box = dot.Box;
        for (int i = 1; i < cord.Points.Length; i++)
        {
            Vector2 from = Place(i - 1, pose), to = Place(i, pose);
            // Two points on one spot have no direction, and normalizing a zero vector would put
            // NaN into the mesh.
            if (from == to) continue;
            var across = Vector2.Normalize(new(from.Y - to.Y, to.X - from.X)) * pose.Outfit.Size;
            foreach (var end in (ReadOnlySpan<Vector2>)[from, to])
            {
                mesh.Add(end + across * box.Top, dot.Source(0, box.Top), opacity);
                mesh.Add(end + across * box.Bottom, dot.Source(0, box.Bottom), opacity);
            }
            mesh.JoinLastPairs();
        }
    }

    Vector2 Place(int point, Pose pose) => Vector2.Transform(cord.Points[point].At, pose.Bones[cord.Points[point].Bone]);
}
