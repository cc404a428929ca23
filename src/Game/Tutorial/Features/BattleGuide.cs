namespace Lampshore.Game;

public sealed class BattleGuide : Lesson<BattleGuide>;
