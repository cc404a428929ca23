namespace Lampshore.Game;

/// <summary>How a hero advances. It follows a popup that nothing opens at present.</summary>
public sealed class AdvanceHeroGuide() : Lesson<AdvanceHeroGuide>(Lessons.Advance, block: 5300)
{
    /// <summary>
    /// FirstStepOnDetail is the index in Steps of the Press that bears it as Mark; a step added
    /// before that one must raise it.
    /// </summary>
    const int ExampleHero = 302, FirstStepOnDetail = 1;

    protected override LessonStep[] Steps =>
    [
        new Say(0) { Then = () => CardDetailPanel.GetInstance().Open(ExampleHero) },
        new Press(() => Detail?.gcom.Child("AttributePageBtn"))
            { Mark = FirstStepOnDetail, Then = () => CardDetailPanel.Existing.ChangeToPage(CardDetailPanel.AttributePage, checkIn: false) },
        new Spot(() => Spot.Over(Detail, "UpItem0", "UpItem3")),
        new Say(1) { KeepsLight = true },
        new Say(2),
        new Spot(() => Spot.Over(Detail, "BeforeUpHeroCard", "AfterUpHeroCard")),
        new Say(3) { KeepsLight = true },
        new Say(4),
    ];

    static CardDetailPanel? Detail => CardDetailPanel.Current;

    public static void StartOnOpenDetail() => GetInstance().ShowFrom(FirstStepOnDetail);

    protected override void Finished()
    {
        if (Detail is { HasTreasureToPresent: true }) Detail.OfferTreasure();
    }
}
