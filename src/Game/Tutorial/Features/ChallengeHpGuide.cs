namespace Lampshore.Game;

/// <summary>After the first lost fight of an adventure: the commander's health. The round goes on when it is over.</summary>
public sealed class ChallengeHpGuide() : Lesson<ChallengeHpGuide>(Lessons.Health, block: 1700)
{
    UiObject? target;

    protected override bool Pauses => true;
    protected override bool BelongsToBattle => true;

    protected override LessonStep[] Steps => [new Spot(() => target), new Say(0)];

    public void Open(UiObject? h, Action act)
    {
        target = h;
        this.act = act;
        Show(true);
    }
}
