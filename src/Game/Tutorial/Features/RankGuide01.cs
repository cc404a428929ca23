namespace Lampshore.Game;

public sealed class RankGuide01 : UnbuiltLesson<RankGuide01>;
