using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Points out one control of a battle, with one line.</summary>
public abstract class BattleControlGuide<T>(LessonSlot slot, int block, Spot spot, int line = 0) : Lesson<T>(slot, block)
    where T : BattleControlGuide<T>, new()
{
    protected override bool BelongsToBattle => true;

    protected override LessonStep[] Steps => [spot, new Say(line)];

    protected override void Finished() => LockedButtonController.GetInstance().RefreshAllButtonLockState();
}

/// <summary>The bag of magic cards. The first three lines of its block are <see cref="Guide03Extra"/>'s.</summary>
public sealed class EquipGuide() : BattleControlGuide<EquipGuide>(Lessons.Awakening, block: 5600, new(() => Panel?.equipbtn), line: 3)
{
    protected override int? DoneValue => 1;
}

public sealed class BattleRulerGuide()
    : BattleControlGuide<BattleRulerGuide>(Lessons.Commander, block: 3100, new(() => Panel?.ruleBtn, grow: 2) { Round = true });

public sealed class BattleCardGuide()
    : BattleControlGuide<BattleCardGuide>(Lessons.DeckButton, block: 2900, new(() => Panel?.cardGroupBtn, grow: 1.6f));

/// <summary>The stall's automatic summoning.</summary>
public sealed class RoundAutoBtnGuide() : DormantChainLesson<RoundAutoBtnGuide>(block: 3300, next: 18)
{
    protected override bool BelongsToBattle => true;

    protected override LessonStep[] Steps => [new Spot(() => Stall?.autobtn, grow: 1), new Say(0)];
}

/// <summary>A hero who has gained a star, under its bars.</summary>
public sealed class StarUpGuide() : Lesson<StarUpGuide>(Lessons.StarUp, block: 4000)
{
    Hero target;

    protected override bool Pauses => true;
    protected override bool BelongsToBattle => true;

    protected override LessonStep[] Steps => [new Spot(() => BarAndHero(target)), new Say(0)];

    public void Open(Hero h)
    {
        target = h;
        Show(true);
    }
}
