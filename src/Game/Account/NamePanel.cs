namespace Lampshore.Game;

public sealed class NamePanel : UnbuiltScreen<NamePanel>;
