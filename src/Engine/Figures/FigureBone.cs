using System.Numerics;

namespace Lampshore.Engine.Figures;

/// <summary>
/// A bone of a figure, wherever the animation has it at the moment. When the skeleton is exchanged for one without it, it is the
/// root.
/// </summary>
public sealed record FigureBone(Figure Figure, string Name)
{
    /// <summary>None for the root.</summary>
    public FigureBone? Parent => Bones[Index].Parent is >= 0 and var parent ? new(Figure, Bones[parent].Name) : null;

    public IEnumerable<FigureBone> Children => Bones.Where(bone => bone.Parent == Index).Select(bone => new FigureBone(Figure, bone.Name));

    /// <summary>From the figure's feet, in the units of its object: y up, mirrored when the figure is flipped.</summary>
    public Vector2 LocalPosition => Matrix.Translation * new Vector2(Side, -1) / Renderer.UnitsPerSceneUnit;

    /// <summary>In the world, where it is seen: a figure stands upright however the board below it is tilted.</summary>
    public Vector3 Position
    {
        get
        {
            var thing = Figure.Owner;
            var offset = LocalPosition * thing.Scale.AsVector2();
            var (right, up) = SceneDrawing.UprightAxes(thing.Rotation);
            return thing.Position + new Vector3(right * offset.X + up * offset.Y, 0);
        }
    }

    /// <summary>Degrees against the figure, counter-clockwise.</summary>
    public float Turn => -Side * float.RadiansToDegrees(MathF.Atan2(Matrix.M12, Matrix.M11));

    /// <summary>Against the figure.</summary>
    public Vector2 Scale => new(float.Hypot(Matrix.M11, Matrix.M12), float.Hypot(Matrix.M21, Matrix.M22));

    List<Bone> Bones => Figure.Skeleton.Rig.Bones;
    int Index => Math.Max(Figure.Skeleton.Rig.FindBone(Name), 0);
    Matrix3x2 Matrix => Figure.BoneMatrix(Index);
    float Side => Figure.FlipX ? -1 : 1;
}
