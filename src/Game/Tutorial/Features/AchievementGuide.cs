namespace Lampshore.Game;

public sealed class AchievementGuide : UnbuiltLesson<AchievementGuide>;
