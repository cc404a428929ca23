namespace Lampshore.Game;

public sealed class BattleCardRulerGuide : Lesson<BattleCardRulerGuide>;
