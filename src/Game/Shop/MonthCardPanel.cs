namespace Lampshore.Game;

public sealed class MonthCardPanel : UnbuiltScreen<MonthCardPanel>
{
    public void Open(bool fromMenu) => Unbuilt.Reached(this);
}
