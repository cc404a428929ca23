namespace Lampshore.Game;

public sealed class BCRoundPanel : UnbuiltScreen<BCRoundPanel>;
