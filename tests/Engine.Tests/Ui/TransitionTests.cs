/*
 * Plays transitions written as markup and checks when their labels and completions are reached.
 * Host moves the time on, so nothing happens between its calls except what Play, Stop or a
 * controller does at once. Hooks and completions go through Note, which writes down the event
 * together with the cell's x at that moment; one comparison of the list thus checks order, number
 * and timing.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public class TransitionTests : UiTest
{
    readonly UiComponent view;
    readonly UiObject cell;
    readonly Transition walk;
    /// <summary>
    /// Events in the order in which they came, such as "half 100": the name, then x as a whole
    /// number.
    /// </summary>
    readonly List<string> seen = [];

    public TransitionTests()
    {
        // In walk, x runs from 0 to 100 in the first second, rests, then runs from 500 to 600
        // between 1.5 and 2; the state goes on at 1.2. So x tells the time: 50 is half a second,
        // 100 is the label half, 600 the end. The 7 is seen only where nothing has moved the cell.
        view = Show("""
            <Cell name="a" x="7"/>
            <transition name="walk">
              <move of="a" x="0 100" for="1" ease="linear"/><label name="half" at="1"/>
              <move of="a" x="500 600" at="1.5" for=".5" ease="linear"/><move of="a" state="on" at="1.2"/><label name="end" at="2"/>
            </transition>
            <transition name="empty"><label name="only"/></transition>
            <transition name="spin" on="c1:1" times="-1"><move of="a" rotate="0 360" for="1"/></transition>
            """, "ctl='c1'");
        cell = view.Child("a");
        walk = view.Transition("walk");
        walk.OnLabel("half", () => Note("half")).OnLabel("end", () => Note("end"));
    }

    [Fact]
    public void ItShowsItsFirstValuesAtOnceAndRunsInAPause()
    {
        TimeScale.Pause("test");
        walk.Play(Done);
        // No frame has run yet, so Play itself must have moved the cell from 7 to the first value.
        Assert.Equal(0, cell.X);
        Host.Run(.5f);
        Assert.Equal(50, cell.X, .1f);
        Host.Run(1.5f);
        Assert.Equal(["half 100", "end 600", "done 600"], seen);
        Assert.False(walk.IsPlaying);
    }

    [Fact]
    public void InGameTimeItStandsInAPauseAndHurriesWithTheMatch()
    {
        walk.InGameTime = true;
        walk.Play(Done);
        TimeScale.Pause("test");
        Host.Run(3);
        Assert.Empty(seen);
        TimeScale.Resume("test");
        TimeScale.Speed = 5;
        walk.Speed = 100;
        // This one step, at 5 × 100 times the speed, leaps over the whole transition. Each label
        // must still find the values of its own time, so half notes 100 and not 600.
        Host.Step();
        Assert.Equal(["half 100", "end 600", "done 600"], seen);
    }

    [Fact]
    public void AnEmptyOneReachesItsLabelAndCompletionButNotInsideTheCall()
    {
        view.Transition("empty").OnLabel("only", () => Note("only")).Play(Done);
        // The completion waits for the next step, so that the caller of Play can finish its own
        // work first.
        Assert.Empty(seen);
        Host.Step();
        Assert.Equal(["only 7", "done 7"], seen);
    }

    /// <summary>
    /// The stop comes at .5, before the first label. Going to the end applies the last x and also
    /// the state from 1.2, but skips the labels on the way; otherwise the cell stays at 50. The
    /// completion runs only if it is asked for.
    /// </summary>
    [Theory]
    [InlineData(true, true, 600, 1)]
    [InlineData(true, false, 600, 0)]
    [InlineData(false, false, 50, 0)]
    public void StoppingPassesNoLabels(bool toEnd, bool complete, float x, int completions)
    {
        walk.Play(Done);
        Host.Run(.5f);
        walk.Stop(toEnd, complete);
        Host.Run(3);
        Assert.Equal(x, cell.X, .1f);
        Assert.Equal(Enumerable.Repeat("done 600", completions), seen);
        Assert.Equal(toEnd, view.Component("a").Controller("state").IsOn);
    }

    /// <summary>
    /// With the delay, two rounds take 1 + 2 × 2 = 5 seconds, within the 5.9 that are run. Labels
    /// at the bounds count: from half, half itself is reported, and from end to end one label is
    /// reached in no time at all.
    /// </summary>
    [Theory]
    [InlineData(2, null, null, "half 100,end 600,half 100,end 600,done 600")]
    [InlineData(1, null, "half", "half 100,done 100")]
    [InlineData(1, "half", null, "half 100,end 600,done 600")]
    [InlineData(1, "end", "end", "end 600,done 600")]
    public void ItPlaysSoManyTimesBetweenLabelsAfterItsDelay(int times, string? from, string? to, string expected)
    {
        walk.Play(times, delay: 1, Done, from, to);
        Host.Run(.9f);
        Assert.Empty(seen);
        Host.Run(5);
        Assert.Equal(expected, string.Join(',', seen));
    }

    [Fact]
    public void ItPlaysBackwards()
    {
        walk.PlayReverse(Done);
        Host.Run(2);
        Assert.Equal(["end 600", "half 100", "done 0"], seen);
    }

    [Fact]
    public void AHookMayPauseItAtItsLabel()
    {
        // A label has one hook, so this replaces the note from the constructor, and half is
        // missing from the list below.
        walk.OnLabel("half", () => walk.IsPaused = true).Play(Done);
        Host.Run(5);
        Assert.Equal((true, 100), (walk.IsPlaying, cell.X));
        walk.IsPaused = false;
        Host.Run(1);
        Assert.Equal(["end 600", "done 600"], seen);
    }

    [Fact]
    public void EveryCompletionRunsOnceHoweverPlaysInterruptEachOther()
    {
        walk.OnLabel("half", null).OnLabel("end", null);
        // The second Play interrupts the first, whose completion starts yet another play in the
        // midst of it. The list is sorted because only the number of completions matters, not
        // which comes first.
        walk.Play(() => walk.Play(() => seen.Add("second")));
        walk.Play(() => seen.Add("third"));
        Host.Run(5);
        Assert.Equal(["second", "third"], seen.Order());
    }

    [Fact]
    public void ItEndsInSilenceWithItsComponent()
    {
        // The component goes away inside the transition's own hook, in the middle of a step;
        // neither end nor the completion may follow.
        walk.OnLabel("half", view.Destroy).Play(Done);
        Host.Run(5);
        Assert.Empty(seen);
    }

    [Fact]
    public void APageStartsItAndEndsAnEndlessOne()
    {
        view.Controller("c1").Index = 1;
        Host.Run(5.5f);
        // After five and a half turns the angle is near 180, well away from the 0 or 360 of a cell
        // that stands still.
        Assert.InRange(cell.Angle, 1, 359);
        view.Controller("c1").Index = 0;
        // No step in between: leaving the page must stop it at once.
        Assert.False(view.Transition("spin").IsPlaying);
    }

    [Fact]
    public void OneThatStartsByItselfDoesSoAgainOutOfThePool()
    {
        var item = UiPool.Shared.Take(Define("""<transition name="t" auto="1" times="-1" for="1"/>"""));
        UiPool.Shared.Return(item);
        Assert.False(item.Transition("t").IsPlaying);
        // It must be the same object, or a freshly built one would start by itself and prove
        // nothing about reuse.
        Assert.Same(item, UiPool.Shared.Take(item.Address!));
        Host.Step(2);
        Assert.True(item.Transition("t").IsPlaying);
    }

    void Done() => Note("done");

    void Note(string what) => seen.Add($"{what} {cell.X:0}");
}
