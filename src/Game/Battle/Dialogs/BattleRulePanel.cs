namespace Lampshore.Game;

public sealed class BattleRulePanel : UnbuiltScreen<BattleRulePanel>
{
    public const int RankedRules = 0, AdventureRules = 1;

    public void Open(int index) => Unbuilt.Reached(this);
}
