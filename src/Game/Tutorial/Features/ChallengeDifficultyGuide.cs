namespace Lampshore.Game;

public sealed class ChallengeDifficultyGuide : UnbuiltLesson<ChallengeDifficultyGuide>;
