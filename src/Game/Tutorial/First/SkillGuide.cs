namespace Lampshore.Game;

public sealed class SkillGuide : UnbuiltLesson<SkillGuide>
{
    /// <summary>The hero who is about to cast.</summary>
    public Hero target;

    public void Open(Hero h, Action act)
    {
        target = h;
        Start(act);
    }
}
