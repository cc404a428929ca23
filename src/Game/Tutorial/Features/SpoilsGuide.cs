namespace Lampshore.Game;

/// <summary>The choice of supplies, which no mode opens at present. The choice itself is left to the player.</summary>
public sealed class SpoilsGuide() : Lesson<SpoilsGuide>(Lessons.Spoils, block: 2200)
{
    protected override bool BelongsToBattle => true;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Spot.Over(Supplies, "supplyItem0", "supplyItem2")) { Before = () => ShowOwnFigure(false) },
        new Say(0),
        new Spot(() => Supplies?.gcom.Child("supplyItem0.des")),
        new Say(1) { Then = () => ShowOwnFigure(true) },
    ];

    static SupplySelectPanel? Supplies => SupplySelectPanel.Current;

    /// <summary>The speaker stands on that screen, too, and must not be seen twice.</summary>
    static void ShowOwnFigure(bool shown) => Supplies?.gcom.Child("npcGraph").Visible = shown;
}
