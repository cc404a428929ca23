namespace Lampshore.Game;

public sealed class ChallengeTipGuide : Lesson<ChallengeTipGuide>;
