using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>The points on a unit's figure at which bars, marks, numbers and projectiles belong, as it stands at this moment.</summary>
public sealed class HeroBone(HeroInfo heroInfo, Figure skeleton)
{
    const float CenterHeight = .28f, BelowHpBar = .2f;

    /// <summary>The names that a figure's trunk may go by, the best first.</summary>
    static readonly string[] bonelist =
        ["shenti", "shenti_1", "body_xia", "body", "bone", "tou", "nangua-01", "1-kudou", "yaodai1-qian", "1_body"];

    /// <summary>What all points are measured from.</summary>
    public readonly FigureBone rootBone = bonelist.Select(skeleton.FindBone).FirstOrDefault(IsTrunk) ?? skeleton.RootBone;

    /// <summary>At its feet.</summary>
    public Vector3 GetRootPosition() => At(heroInfo.rootoffset);

    public Vector3 GetHpPosition() => At(heroInfo.hpoffset);

    public Vector3 GetHeadPosition() => At(heroInfo.headoffste);

    public Vector3 GetStunPosition() => At(heroInfo.stunoffste);

    public Vector3 GetCenterPosition() => At(heroInfo.centeroffset + CenterHeight * Vector2.UnitY);

    /// <param name="type">1 the feet, 2 just below the health bar, 3 the middle of the body.</param>
    public Vector3 GetPosByType(int type) => type switch
    {
        3 => GetCenterPosition(),
        2 => GetHpPosition() - BelowHpBar * Vector3.UnitY,
        _ => GetRootPosition(),
    };

    Vector3 At(Vector2 offset) =>
        rootBone.Position + new Vector3(skeleton.FlipX ? -offset.X : offset.X, offset.Y, 0) * BoardLayout.UnitScale;

    static bool IsTrunk(FigureBone? bone) => bone != null && (bone.Name != "bone" || bone.Parent?.Name == "root");
}
