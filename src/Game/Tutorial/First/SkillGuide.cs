namespace Lampshore.Game;

/// <summary>Stops the fight before the first cast of one of the player's heroes, and shows its full bar.</summary>
public sealed class SkillGuide() : Lesson<SkillGuide>(Lessons.Skill, block: 1600)
{
    /// <summary>The hero who is about to cast.</summary>
    public Hero target;

    protected override bool Pauses => true;

    protected override bool BelongsToBattle => true;

    protected override LessonStep[] Steps => [new Spot(() => BattleSights.BarAndHero(target)), new Say(0)];

    /// <param name="act">The cast. A second hero who is ready in the same step tries again when the fight goes on.</param>
    public void Open(Hero h, Action act)
    {
        if (!guideOver) return;
        target = h;
        this.act = act;
        Show(true);
    }
}
