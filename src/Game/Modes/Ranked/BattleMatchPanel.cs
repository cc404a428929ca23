/*
 * Refresh only reports to Unbuilt.Reached and uses neither argument.
 */
namespace Lampshore.Game;

public sealed class BattleMatchPanel : UnbuiltScreen<BattleMatchPanel>
{
    public void Refresh(int player, List<AIInfo>? opponents) => Unbuilt.Reached(this);
}
