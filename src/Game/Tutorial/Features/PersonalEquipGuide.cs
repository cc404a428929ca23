/*
 * Lights the button of the treasure page in the open hero detail, turns to that page through the
 * first line's Then, and explains two of its parts. The later lights depend on that turn.
 */
namespace Lampshore.Game;

/// <summary>The treasure page of the hero whose detail is open.</summary>
public sealed class PersonalEquipGuide() : Lesson<PersonalEquipGuide>(Lessons.Treasure, block: 5400)
{
    protected override LessonStep[] Steps =>
    [
        new Spot(() => Detail?.gcom.Child("TreasurePageBtn")),
        new Say(0) { Then = () => CardDetailPanel.Existing.ChangeToPage(CardDetailPanel.TreasurePage, checkIn: false) },
        new Say(1),
        new Spot(() => Detail?.gcom.Child("n471"), grow: 1.05f),
        new Say(2),
        new Spot(() => Detail?.gcom.Child("n472"), grow: 1.1f),
        new Say(3),
        new Say(4),
    ];

    static CardDetailPanel? Detail => CardDetailPanel.Current;
}
