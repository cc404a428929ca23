namespace Lampshore.Game;

public sealed class BattleAutoGuide : UnbuiltLesson<BattleAutoGuide>;
