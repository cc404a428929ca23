namespace Lampshore.Game;

public sealed class BattleCardRulerGuide : UnbuiltLesson<BattleCardRulerGuide>;
