/*
 * Leaves the story to Guide00, whose after-fight talk is skipped when none is current.
 */
namespace Lampshore.Game;

public sealed partial class LiveBattleScreen
{
    public override void PlayStory(BattleField field) => Guide00.GetInstance().Show(true);

    public override void StartAfterFightDialog() => Guide00.Current?.StartAfterFightDialog();
}
