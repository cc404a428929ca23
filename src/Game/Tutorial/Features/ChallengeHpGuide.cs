namespace Lampshore.Game;

public sealed class ChallengeHpGuide : UnbuiltLesson<ChallengeHpGuide>;
