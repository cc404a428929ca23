namespace Lampshore.Game;

public sealed class AchievementGuide : Lesson<AchievementGuide>;
