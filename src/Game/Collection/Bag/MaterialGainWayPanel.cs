namespace Lampshore.Game;

public sealed class MaterialGainWayPanel : UnbuiltScreen<MaterialGainWayPanel>;
