namespace Lampshore.Game;

public sealed class RuneGroupPanel : UnbuiltScreen<RuneGroupPanel>;
