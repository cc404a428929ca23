namespace Lampshore.Game;

// The screens of these do not exist yet.
public sealed partial class LiveBattleScreen
{
    public override void OpenTowerOver(BCRoundSave node, TowerResult result) => Unbuilt.Reached(this);

    public override void PlayStory(BattleField field) => Unbuilt.Reached(this);

    public override void StartAfterFightDialog() => Unbuilt.Reached(this);
}
