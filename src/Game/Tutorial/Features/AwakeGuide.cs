namespace Lampshore.Game;

/// <summary>Awakens the first node of the hero whose detail is open.</summary>
public sealed class AwakeGuide() : Lesson<AwakeGuide>(Lessons.Awakening, block: 5900)
{
    /// <summary>Where it begins when it has been cut short.</summary>
    public const int FirstLineStep = 1;

    const int Over = 8, FirstNode = 0;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Detail?.gcom.Child("AwakePageBtn")),
        new Say(0) { Mark = FirstLineStep, Then = OpenPage },
        new Spot(() => Detail?.Awakelist[FirstNode].gcom) { Before = () => Lessons.Awakening.SetStep(FirstLineStep) },
        new Say(1) { HandOver = HandOver.ToScreen, Then = OpenNode },
        new Spot(() => Spot.Over(Node?.gcom.List("list").Children.OfType<UiObject>())) { Delay = .2f },
        new Say(2),
        new Spot(() => Node?.gcom.Child("lock")),
        new Say(3) { Then = () => AwakeItemDetailPanel.Existing.LockHandle() },
        new Do { Mark = Over },
    ];

    /// <summary>Whether it can awaken this hero, or has.</summary>
    public static bool Suits(HeroSave? card) =>
        card?.IsHaveHero() == true && CardGrowth.StateOf(card, FirstNode) is AwakeState.Ready or AwakeState.Awake;

    static CardDetailPanel? Detail => CardDetailPanel.Current;
    static AwakeItemDetailPanel? Node => AwakeItemDetailPanel.Current;

    protected override void Finished()
    {
        if (Detail is not { HasTreasureToPresent: true }) return;
        Node?.CloseAtOnce();
        Detail.OfferTreasure();
    }

    static void OpenPage()
    {
        CardDetailPanel.Existing.ChangeToPage(CardDetailPanel.AwakePage, checkIn: false);
        CardDetailPanel.Existing.ChangeToPage(CardDetailPanel.AwakePage, checkIn: true);
    }

    /// <summary>A node that must wait, or is awake already, has neither price nor button, and says so itself.</summary>
    void OpenNode()
    {
        var card = CardDetailPanel.Existing.cardsave;
        if (CardGrowth.StateOf(card, FirstNode) is AwakeState.Closed or AwakeState.Awake) SkipTo(Over);
        AwakeItemDetailPanel.GetInstance().Open(FirstNode, card.GetInfo());
    }
}
