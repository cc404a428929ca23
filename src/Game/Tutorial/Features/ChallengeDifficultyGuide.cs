namespace Lampshore.Game;

public sealed class ChallengeDifficultyGuide : Lesson<ChallengeDifficultyGuide>;
