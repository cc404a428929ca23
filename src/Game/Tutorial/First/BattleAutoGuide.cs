namespace Lampshore.Game;

public sealed class BattleAutoGuide : Lesson<BattleAutoGuide>;
