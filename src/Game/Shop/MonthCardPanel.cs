namespace Lampshore.Game;

public sealed class MonthCardPanel : UnbuiltScreen<MonthCardPanel>;
