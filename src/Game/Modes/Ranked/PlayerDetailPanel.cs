namespace Lampshore.Game;

public sealed class PlayerDetailPanel : UnbuiltScreen<PlayerDetailPanel>;
