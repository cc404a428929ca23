using System.Collections;

namespace Lampshore.Game;

// Ways to enter and to go that no skill uses at present.
public partial class Hero
{
    const int FuseBlinks = 5;
    const float HalfBlink = .14f;

    /// <summary>The gesture of a call, without anybody coming.</summary>
    public void CheckCallMonster() => Perform(SkillAnimation);

    /// <summary>It grows and fades away, and its object with it.</summary>
    public void ToMirror()
    {
        field.SkillHeroCopy(this);
        Owner.Destroy();
    }

    /// <summary>A fallen martyr's slow explosion: it blinks red first, and takes a share of its victims' health.</summary>
    public IEnumerator Boom()
    {
        skeleton.Speed = 0;
        for (float time = 0; time < 2 * HalfBlink * FuseBlinks; time += Time.StepLength)
        {
            tint.Redden(paleness: Math.Abs(time / HalfBlink % 2 - 1));
            yield return Wait.FixedStep;
        }
        PlayEffect("skill/2D_GroundExplode_01", Position);
        TakeAlong(attribute.martyrdomDamageCount, (int)attribute.martyrdomDamageRate, percent: true);
        tint.Redden(paleness: 1);
        DeadEvent(true);
    }
}
