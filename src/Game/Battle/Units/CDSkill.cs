namespace Lampshore.Game;

/// <summary>The countdown of a skill that is cast whenever its cooldown has passed.</summary>
public sealed class CDSkill(SkillInfo skill)
{
    public readonly SkillInfo skillinfo = skill;

    /// <summary>Seconds until it may be cast.</summary>
    public float timecounting = skill.usevalue;

    public void Update(float deltatime) => timecounting -= deltatime;

    /// <summary>A yes starts the full cooldown again, whether or not the skill is then cast.</summary>
    public bool CanUse()
    {
        if (timecounting > 0) return false;
        timecounting = skillinfo.usevalue;
        return true;
    }
}
