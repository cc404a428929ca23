namespace Lampshore.Game;

public sealed class ChallengeHpGuide : Lesson<ChallengeHpGuide>;
