namespace Lampshore.Game;

public sealed class ChallengeTipGuide : UnbuiltLesson<ChallengeTipGuide>;
