namespace Lampshore.Game;

public sealed class BagPanel : UnbuiltScreen<BagPanel>;
