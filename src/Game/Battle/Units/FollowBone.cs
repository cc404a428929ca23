using System.Numerics;

namespace Lampshore.Game;

/// <summary>Keeps an effect at a unit's feet. When the unit is gone, the effect stays where it was.</summary>
public sealed class FollowBone : Component
{
    Hero? target;
    Vector3 offset;
    int life;

    public void Init(Hero targethero, Vector3 os = default)
    {
        target = targethero;
        offset = os;
        life = targethero.Life;
    }

    protected override void Update()
    {
        if (target.Exists() && target.Life == life) Owner.Position = target.heroBone.GetRootPosition() + offset;
    }
}
