namespace Lampshore.Game;

public sealed class MonsterInfo(DesignRow row) : HeroInfo(row, "HeadOffste", row.Int("Boss") != 0 ? BossScale : UsualScale)
{
    const float BossScale = 0.8f, UsualScale = 0.6f;

    public readonly bool boss = row.Int("Boss") != 0;
    public readonly int unlockRank = row.Int("UnlockRank");
    public readonly string skin = row.Text("Skin");

    /// <summary>Giants choose their targets in a way of their own.</summary>
    public readonly bool giant = row.Int("Giant") != 0;

    /// <summary>"0" for none.</summary>
    public readonly string skillani = row.Text("SkillAni");

    /// <summary>A further scale for screens that show the monster.</summary>
    public readonly float multscale = row.Real("MultScale");

    public bool IsUnLock() => LocalData.IsStageCleared(ChallengeUnLock);
}
