namespace Lampshore.Game;

public sealed class SkillGuide : UnbuiltLesson<SkillGuide>;
