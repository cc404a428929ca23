namespace Lampshore.Game;

// The screens of these do not exist yet.
public sealed partial class LiveBattleScreen
{
    public override void ShowStandings(int place) => Unbuilt.Reached(this);

    public override void ShowVictory(Action over) => Unbuilt.Reached(this);

    public override void OpenTowerOver(BCRoundSave node, TowerResult result) => Unbuilt.Reached(this);

    public override void PlayStory(BattleField field) => Unbuilt.Reached(this);

    public override void StartAfterFightDialog() => Unbuilt.Reached(this);
}
