namespace Lampshore.Game;

public sealed class RankGuide01 : Lesson<RankGuide01>;
