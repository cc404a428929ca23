namespace Lampshore.Game;

/// <summary>How far a number of heroes of one vocation get in its synergy.</summary>
public sealed class VocationSkillProgress
{
    public VocationType vocation;
    public int herocount;

    /// <summary>The number of steps reached.</summary>
    public int lv;

    /// <summary>The highest step reached and the one after it, as far as there are any.</summary>
    public VocationSkillInfo? activeVocationSkill, nextVocationSkill;

    /// <summary>The one to tell of: a synergy without any step has no progress.</summary>
    internal VocationSkillInfo Shown => (activeVocationSkill ?? nextVocationSkill)!;
}
