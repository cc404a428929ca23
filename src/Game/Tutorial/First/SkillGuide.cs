namespace Lampshore.Game;

public sealed class SkillGuide : Lesson<SkillGuide>;
