namespace Lampshore.Game;

public sealed class ChallengeCoinGuide : UnbuiltLesson<ChallengeCoinGuide>;
