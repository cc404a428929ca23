using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>The bench is full for the first time: shows where a hero is sold, and sells nobody.</summary>
public sealed class SellCardGuide() : Lesson<SellCardGuide>(Lessons.Selling, block: 4500)
{
    protected override bool BelongsToBattle => true;

    static ReadyHeroGrid LastSlot => BattlePanel.Existing.readyherolist[Field.readyherolist.Count - 1];

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Seat(LastSlot)) { Round = true },
        new Say(0) { HandOver = HandOver.ToScreen, Then = () => LastSlot.OnClick() },
        new Spot(() => Menu?.right) { Before = LightMenu },
        new Say(1),
    ];

    protected override void Finished() => Menu?.Show(false);
}
