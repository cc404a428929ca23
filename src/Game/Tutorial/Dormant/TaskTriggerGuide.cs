namespace Lampshore.Game;

/// <summary>On the activities' sign-in tab: the calendar and its last day. It marks nothing as done.</summary>
public sealed class TaskTriggerGuide() : Lesson<TaskTriggerGuide>(Lessons.Bag, block: 4600)
{
    protected override int? DoneValue => null;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Spot.Over(Days)),
        new Say(0),
        new Spot(() => Days?.LastOrDefault(), grow: 1.2f),
        new Say(1),
    ];

    static IEnumerable<UiObject>? Days =>
        (ActivityPanel.Current?.Page as SignInComponent)?.gcom.List("signInList").Children.OfType<UiObject>();

    protected override void Record() => Lessons.Bag.SetStep(0);

    protected override void Finished() => ActivityPanel.Current?.Page.control.Focus();
}
