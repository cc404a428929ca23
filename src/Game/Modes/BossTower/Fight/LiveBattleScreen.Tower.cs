/*
 * Hands the result of a tower fight to BCOverPanel.
 */
namespace Lampshore.Game;

public sealed partial class LiveBattleScreen
{
    public override void OpenTowerOver(BCRoundSave node, TowerResult result) => BCOverPanel.GetInstance().Open(node, result);
}
