namespace Lampshore.Game;

public sealed class ExchangePanel : UnbuiltScreen<ExchangePanel>;
