namespace Lampshore.Game;

// The screens of these do not exist yet.
public sealed partial class LiveBattleScreen
{
    public override void OpenTowerOver(BCRoundSave node, TowerResult result) => Unbuilt.Reached(this);
}
