using System.Numerics;

namespace Lampshore.Engine;

// Place, rotation and size. In the scene x runs right, y up and z away from the camera.
public partial class SceneObject
{
    public virtual Vector3 LocalPosition { get; set; }
    public virtual Quaternion LocalRotation { get; set; } = Quaternion.Identity;
    public virtual Vector3 LocalScale { get; set; } = Vector3.One;

    public virtual Matrix4x4 LocalMatrix
    {
        get
        {
            var matrix = Matrix4x4.CreateScale(LocalScale);
            if (!LocalRotation.IsIdentity) matrix *= Matrix4x4.CreateFromQuaternion(LocalRotation);
            matrix.Translation = LocalPosition;
            return matrix;
        }
    }

    public Matrix4x4 WorldMatrix => Parent == null ? LocalMatrix : LocalMatrix * Parent.WorldMatrix;

    public Vector3 Position
    {
        get => Parent?.ToWorld(LocalPosition) ?? LocalPosition;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => Parent == null ? LocalRotation : Parent.Rotation * LocalRotation;
        set => LocalRotation = Parent == null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The product of the scales from here upwards.</summary>
    public Vector3 Scale => Parent == null ? LocalScale : Parent.Scale * LocalScale;

    /// <summary>A rotation from degrees about each axis, turned about z first, then x, then y.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(y), float.DegreesToRadians(x), float.DegreesToRadians(z));

    public Vector3 ToWorld(Vector3 local)
    {
        for (var at = this; at != null; at = at.Parent) local = Vector3.Transform(local, at.LocalMatrix);
        return local;
    }

    /// <summary>Works on flat objects (z scale 0) too; on one shrunk to nothing every point is its origin.</summary>
    public Vector3 ToLocal(Vector3 world)
    {
        var m = WorldMatrix;
        if (m.M31 == 0 && m.M32 == 0 && m.M33 == 0)
        {
            var normal = Vector3.Cross(new(m.M11, m.M12, m.M13), new(m.M21, m.M22, m.M23));
            if (normal != Vector3.Zero) normal = Vector3.Normalize(normal);
            (m.M31, m.M32, m.M33) = (normal.X, normal.Y, normal.Z);
        }
        return Matrix4x4.Invert(m, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;
    }

    /// <summary>Moves it under another parent so that it stays where it is, as large and turned as it is.</summary>
    public void SetParentInPlace(SceneObject? parent)
    {
        var position = Position;
        var rotation = Rotation;
        var scale = Scale;
        SetParent(parent);
        var outer = parent?.Scale ?? Vector3.One;
        LocalScale = new(Share(scale.X, outer.X), Share(scale.Y, outer.Y), Share(scale.Z, outer.Z));
        Rotation = rotation;
        Position = position;

        static float Share(float whole, float part) => part == 0 ? whole : whole / part;
    }
}
