namespace Lampshore.Game;

public sealed class PausePanel : UnbuiltScreen<PausePanel>;
