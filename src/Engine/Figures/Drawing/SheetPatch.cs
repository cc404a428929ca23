using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>The outline or the paint of a piece: one rectangle on its bone, or for a soft piece a grid that bends with its bones.</summary>
sealed class SheetPatch : Patch
{
    /// <summary>Figure units between the grid's lines. Finer grids look no better.</summary>
    const float Spacing = 18;
    const int MostStrips = 12;

    readonly Knot[] knots;
    readonly int columns;

    /// <summary>The upper left knots of those of the grid's fields that hold any paint.</summary>
    readonly int[] fields;

    /// <summary>A place as one bone sees it.</summary>
    readonly record struct Tie(int Bone, Vector2 At)
    {
        public Vector2 In(Pose pose) => Vector2.Transform(At, pose.Bones[Bone]);
    }

    /// <param name="Share">How much it follows the second tie rather than the first.</param>
    readonly record struct Knot(SKPoint Source, Tie First, Tie Second = default, float Share = 0);

    public SheetPatch(Piece piece, Atlas.Cell cell, Outfit outfit, SKBitmap picture) : base(piece)
    {
        var box = cell.Box;
        var joints = piece.Bones.Length > 1 ? Joints(outfit) : null;
        int rows = Lines(box.Height);
        columns = Lines(box.Width);
        knots = new Knot[rows * columns];
        for (int i = 0; i < knots.Length; i++)
        {
            var at = new Vector2(box.Left + box.Width * (i % columns) / (columns - 1), box.Top + box.Height * (i / columns) / (rows - 1));
            var source = cell.Source(at.X, at.Y);
            knots[i] = joints == null ? new(source, new(piece.Bones[0], at)) : SoftKnot(source, at, joints, outfit.Rig);
        }
        fields = [.. Enumerable.Range(0, knots.Length - columns)
            .Where(i => i % columns < columns - 1 && HasPaint(picture, knots[i].Source, knots[i + columns + 1].Source))];

        int Lines(float length) => 1 + (joints == null ? 1 : Math.Clamp((int)(length / Spacing), 1, MostStrips));
    }

    public override void AddTo(Mesh mesh, Pose pose, float opacity)
    {
        int first = mesh.Count;
        foreach (ref readonly var knot in knots.AsSpan())
        {
            var place = knot.First.In(pose);
            mesh.Add(knot.Share > 0 ? Vector2.Lerp(place, knot.Second.In(pose), knot.Share) : place, knot.Source, opacity);
        }
        foreach (int field in fields) mesh.Join(first + field, first + field + 1, first + field + columns, first + field + columns + 1);
    }

    static bool HasPaint(SKBitmap picture, SKPoint from, SKPoint to)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        int width = picture.Width;
        var box = SKRectI.Intersect(SKRectI.Ceiling(new(from.X, from.Y, to.X, to.Y), outwards: true), picture.Info.Rect);
        for (int y = box.Top; y < box.Bottom; y++)
        {
            if (pixels.Slice(y * width + box.Left, box.Width).ContainsAnyExcept(0u)) return true;
        }
        return false;
    }

    /// <summary>The joints of the piece's bones and the tip of the last, with the chain laid out unturned, as the piece is drawn.</summary>
    Vector2[] Joints(Outfit outfit)
    {
        var joints = new Vector2[Piece.Bones.Length + 1];
        for (int i = 1; i < Piece.Bones.Length; i++) joints[i] = joints[i - 1] + outfit.Joint(Piece.Bones[i]);
        float length = outfit.Rig.Bones[Piece.Bones[^1]].Length;
        joints[^1] = joints[^2] + (length != 0 ? new Vector2(0, length) : joints[^2] - joints[^3]);
        return joints;
    }

    /// <summary>
    /// From the chain's first joint, where a place follows the first bone alone, it goes over smoothly from bone to bone until the tip
    /// of the last. On a shorter way wide cloth would fold over itself.
    /// </summary>
    Knot SoftKnot(SKPoint source, Vector2 at, Vector2[] joints, Rig rig)
    {
        float along = Along(at, joints) * (Piece.Bones.Length - 1) / Piece.Bones.Length;
        int link = Math.Min((int)along, Piece.Bones.Length - 2);
        float share = along - link;
        return new(source, TieTo(link), TieTo(link + 1), share * share * (3 - 2 * share));

        Tie TieTo(int i)
        {
            float restTurn = Piece.Bones[1..(i + 1)].Sum(bone => rig.Bones[bone].Turn);
            return new(Piece.Bones[i], Vector2.Transform(at - joints[i], Matrix3x2.CreateRotation(-float.DegreesToRadians(restTurn))));
        }
    }

    /// <summary>Where the nearest point of the chain lies: 0 at its first joint, 1 at the second, and so on.</summary>
    static float Along(Vector2 at, Vector2[] joints)
    {
        const float Tiny = 0.001f;
        float nearest = float.MaxValue, along = 0;
        for (int i = 0; i + 1 < joints.Length; i++)
        {
            var link = joints[i + 1] - joints[i];
            float share = Math.Clamp(Vector2.Dot(at - joints[i], link) / MathF.Max(link.LengthSquared(), Tiny), 0, 1);
            float distance = Vector2.DistanceSquared(at, joints[i] + link * share);
            if (distance < nearest - Tiny)
            {
                nearest = distance;
                along = i + share;
            }
        }
        return along;
    }
}
