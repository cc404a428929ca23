namespace Lampshore.Game;

public sealed class BattleGuide : UnbuiltLesson<BattleGuide>;
