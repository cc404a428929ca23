/*
 * Passes itself to Unbuilt.Reached when opened; showTip has no effect.
 */
namespace Lampshore.Game;

public sealed class MonthCardPanel : UnbuiltScreen<MonthCardPanel>
{
    public void Open(bool showTip) => Unbuilt.Reached(this);
}
