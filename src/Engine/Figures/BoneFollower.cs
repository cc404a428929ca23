using System.Numerics;

namespace Lampshore.Engine.Figures;

/// <summary>Keeps its object, of the scene or of the UI, at a bone. When the figure is gone the object stays where it was.</summary>
public sealed class BoneFollower(FigureBone bone) : Component
{
    public FigureBone Bone { get; set; } = bone;

    /// <summary>In the units of the figure's object; not mirrored with the figure.</summary>
    public Vector3 Offset { get; init; }

    public bool FollowsTurn { get; init; }

    /// <summary>The scale that the object had when it began to follow is multiplied by the bone's.</summary>
    public bool FollowsScale { get; init; }

    Vector3 ownScale;

    protected override void OnCreated()
    {
        ownScale = Owner.LocalScale;
        LateUpdate();
    }

    protected override void LateUpdate()
    {
        if (!Bone.Figure.Exists()) return;
        Owner.Position = Bone.Position + Offset * Bone.Figure.Owner.Scale;
        if (FollowsTurn) Owner.LocalRotation = SceneObject.Euler(0, 0, Bone.Turn);
        if (FollowsScale) Owner.LocalScale = ownScale * new Vector3(Bone.Scale, 1);
    }
}
