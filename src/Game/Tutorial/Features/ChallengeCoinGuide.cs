namespace Lampshore.Game;

public sealed class ChallengeCoinGuide : Lesson<ChallengeCoinGuide>;
