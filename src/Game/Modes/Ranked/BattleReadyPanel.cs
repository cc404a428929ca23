namespace Lampshore.Game;

public sealed partial class BattleReadyPanel : UnbuiltScreen<BattleReadyPanel>;
