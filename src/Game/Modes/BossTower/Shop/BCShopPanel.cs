namespace Lampshore.Game;

public sealed class BCShopPanel : UnbuiltScreen<BCShopPanel>;
