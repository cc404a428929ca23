using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Shows the buttons for deck and rules, to a player who goes back to the third stage early.</summary>
public sealed class BattleCardRulerGuide() : ChainLesson<BattleCardRulerGuide>(block: 2900, ChainState.Ranked)
{
    protected override LessonStep[] Steps =>
    [
        new Spot(() => Panel?.cardGroupBtn),
        new Say(0),
        new Spot(() => Panel?.ruleBtn),
        new Say(1),
    ];

    protected override void Finished() => LockedButtonController.GetInstance().RefreshAllButtonLockState();
}
