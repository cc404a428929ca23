using SkiaSharp;
using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>In a match: the list of the other players, and the way to their boards.</summary>
public sealed class RankGuide02() : Lesson<RankGuide02>(Lessons.Ranked, block: 1200)
{
    const float LookingSeconds = 1;

    protected override int? DoneValue => 2;
    protected override bool BelongsToBattle => true;

    protected override LessonStep[] Steps =>
    [
        new Say(0),
        new Say(1),
        new Spot(() => Spot.Over(Panel?.OtherList.Children.OfType<UiObject>())),
        new Say(2) { Delay = LookingSeconds, KeepsLight = true },
        new Say(3),
        new Spot(() => Panel?.lookbtn, grow: 2) { Round = true },
        new Say(4),
    ];
}

/// <summary>In a match: a box that a monster has dropped, and the bag that it goes to. Line 0 of its block is the team choice's.</summary>
public sealed class RankGuide03() : Lesson<RankGuide03>(Lessons.TeamCommander, block: 1400)
{
    const float DropLight = 200;

    protected override bool BelongsToBattle => true;

    // Boxes fall in a fight, when the bar has no bag: the player goes on until it is back.
    protected override LessonStep[] Steps =>
    [
        new Spot(FirstDrop) { Round = true },
        new Say(1) { HandOver = HandOver.ToPlayer, Then = () => ResumeWhen(ShowsBag) },
        new Spot(() => Panel?.equipbtn, grow: 1.6f) { Round = true },
        new Say(2),
    ];

    static SKRect? FirstDrop() =>
        BattleField.mine?.droplist is [var drop, ..] ? Spot.Around(drop.Owner.Position, DropLight, DropLight) : null;

    static bool ShowsBag() => Panel is { equipbtn.ActiveInScene: true, controlright.TakesKeys: true }
        && UIControlG.NowShowControlUITV == Panel.controlright;
}

/// <summary>Two lines on the deck for a match. Line 0 of its block is the team choice's.</summary>
public sealed class RankGuide04() : Lesson<RankGuide04>(Lessons.TeamDeck, block: 1500)
{
    protected override LessonStep[] Steps => [new Say(1), new Say(2)];
}

/// <summary>Two lines for after the first match.</summary>
public sealed class RankGuide05() : Lesson<RankGuide05>(Lessons.Ranked, block: 1300)
{
    protected override int? DoneValue => 3;

    protected override LessonStep[] Steps => [new Say(0), new Say(1)];
}
