/*
 * Lights the stall's autobtn and says one line that invites a press; its end moves the chain to
 * Ranked and refreshes the button locks.
 */
using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Shows the button for automatic summoning.</summary>
public sealed class BattleAutoGuide() : ChainLesson<BattleAutoGuide>(block: 3000, ChainState.Ranked)
{
    protected override LessonStep[] Steps => [new Spot(() => Stall?.autobtn), new Say(0) { InvitesPress = true }];

    protected override void Finished() => LockedButtonController.GetInstance().RefreshAllButtonLockState();
}
