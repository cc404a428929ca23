namespace Lampshore.Game;

/// <summary>The deck editor's quick builds, of which it tries the first. It waits for a deck lesson that nothing starts.</summary>
public sealed class QuickGroupGuide() : Lesson<QuickGroupGuide>(Lessons.QuickBuild, block: 4800)
{
    /// <summary>The editor's tips about the new deck would lie over the last line.</summary>
    const float TipSeconds = 2.5f;

    protected override LessonStep[] Steps =>
    [
        new Say(0),
        new Press(() => CardGroupPanel.Current?.gcom.Child("quickbtn"))
            { HandOver = HandOver.ToScreen, Then = () => QuickGroupPanel.GetInstance().Show(true) },
        new Spot(() => Builds?.gcom.Child("n97"), grow: 1),
        new Say(1),
        new Spot(() => Builds?.listQuick[DeckRules.ByRating].gcom, grow: 1.1f),
        new Say(2) { Then = () => CardGroupPanel.Existing.AutoChangeCard(DeckRules.ByRating) },
        new Say(3) { Delay = TipSeconds },
    ];

    static QuickGroupPanel? Builds => QuickGroupPanel.Current;
}
