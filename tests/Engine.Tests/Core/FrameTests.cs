/*
 * Pins down the order and the timing of frames: which phase follows which, how many fixed steps
 * fall into a frame, what pausing does, and how FramePacer turns display times into due frames.
 * Probes record what the runtime calls, while Host.Step and Host.Press move it on. FramePacer is
 * tested alone, with times in seconds passed in by hand.
 */
namespace Lampshore.Tests.Core;

public class FrameTests : EngineTest
{
    [Fact]
    public void A_frame_runs_its_phases_in_order()
    {
        var seen = new List<string>();
        var probe = Probe.Make();
        probe.Started = Note("started");
        probe.Fixed = Note("step");
        probe.Updated = Note("update");
        probe.Late = Note("late");
        // The waits are registered out of order, and the tween last, so the expected list can only
        // come from the phases themselves.
        probe.After(Wait.EndOfFrame, Note("end"));
        probe.After(Wait.NextFrame, Note("sequence"));
        probe.After(Wait.FixedStep, Note("after step"));
        Tween.To(0, 1, 1, _ => seen.Add("tween"));

        Runtime.RunFrame(Note("draw"));

        Assert.Equal(["started", "step", "after step", "update", "tween", "sequence", "late", "draw", "end"], seen);
        Action Note(string what) => () => seen.Add(what);
    }

    /// <summary>
    /// Three frames of 1/30 s hold five steps at speed 1 and 25 at speed 5, spread as 1, 2, 2 and
    /// 8, 8, 9. After 30,000 frames game time is exactly 1000 s times the speed, without drift.
    /// </summary>
    [Theory]
    [InlineData(1, new[] { 1, 2, 2 })]
    [InlineData(5, new[] { 8, 8, 9 })]
    public void Steps_fall_into_the_same_frames_for_ever(int speed, int[] steps)
    {
        TimeScale.Speed = speed;
        for (int frame = 0; frame < 30_000; frame++)
        {
            long before = Time.Step;
            Host.Step();
            Assert.Equal(steps[frame % 3], Time.Step - before);
        }
        Assert.Equal(1000.0 * speed, Time.Game);
    }

    [Fact]
    public void A_pause_drops_the_steps_left_in_its_frame_and_stops_game_time_at_once()
    {
        TimeScale.Speed = 5;
        var probe = Probe.Make();
        var deltas = new List<float>();
        probe.Fixed = () => TimeScale.Pause("cut-in");
        probe.Updated = () => deltas.Add(Time.Delta);

        Host.Step(3);
        // Eight steps were due in the first frame; the pause in the first of them drops the other
        // seven.
        Assert.Equal(1, Time.Step);
        Assert.Equal([0, 0, 0], deltas);

        probe.Fixed = null;
        TimeScale.Resume("cut-in");
        Host.Step();
        Assert.Equal(1 + 8, Time.Step);
    }

    [Fact]
    public void Pauses_may_overlap_and_end_in_any_order()
    {
        TimeScale.Speed = 5;
        TimeScale.Pause("cut-in");
        TimeScale.Pause("menu");
        TimeScale.Resume("cut-in");
        // Resuming a name that holds no pause changes nothing, so "menu" still keeps time at 0.
        TimeScale.Resume("never taken");
        Assert.Equal(0, TimeScale.Value);

        TimeScale.Resume("menu");
        Assert.Equal(5, TimeScale.Value);

        TimeScale.Pause("lesson");
        TimeScale.ReleaseAll();
        // Releasing everything also puts the speed of 5 back to 1.
        Assert.Equal(1, TimeScale.Value);
    }

    [Fact]
    public void The_press_that_makes_a_component_is_not_seen_by_it()
    {
        int presses = 0;
        Probe.Make().Updated = () =>
        {
            // Late comes after Update in the same frame, so the new probe could otherwise still
            // meet the press that made it.
            if (Time.Frame == 1) Probe.Make().Late = () => presses += Input.Pressed(Key.Return) ? 1 : 0;
        };
        Host.Press(Key.Return);
        Assert.Equal(0, presses);
        Host.Press(Key.Return);
        Assert.Equal(1, presses);
    }

    [Fact]
    public void A_fault_in_an_update_is_logged_with_its_source_and_ends_only_that_call()
    {
        int calls = 0;
        Probe.Make().Updated = () => throw new InvalidOperationException("broken");
        Probe.Make().Updated = () => calls++;
        Host.Step(2);

        Assert.Equal(2, calls);
        // The fault is logged in both frames, so a component that throws is called again in the
        // next one.
        Assert.Equal(2, TakeLog().Count(line => line.Contains("Probe of 'probe'") && line.Contains("broken")));
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    public void There_are_thirty_frames_a_second_on_any_display(int refreshRate)
    {
        var pacer = new FramePacer();
        // The first call sets the start and has a frame of its own, which is kept out of the sum
        // of 10 * 30.
        pacer.TakeDueFrames(0);
        Assert.Equal(300, Enumerable.Range(1, 10 * refreshRate).Sum(picture => pacer.TakeDueFrames(picture / (double)refreshRate)));
    }

    [Fact]
    public void A_stall_is_not_made_up_for()
    {
        var pacer = new FramePacer();
        // Five seconds would be 150 frames, but one is given and counting starts afresh: .02 s
        // later none is due, .04 s later one is.
        Assert.Equal([1, 1, 0, 1], new[] { 0, 5, 5.02, 5.04 }.Select(pacer.TakeDueFrames));
    }

    [Fact]
    public void A_machine_that_is_always_late_does_not_drop_to_one_frame_a_picture()
    {
        var pacer = new FramePacer();
        // Each picture takes .15 s, or 4.5 frames. The first delay counts as a stall and gives one
        // frame, but when the delays go on, three are given for each picture.
        Assert.Equal([1, 1, 3, 3], new[] { 0, .15, .3, .45 }.Select(pacer.TakeDueFrames));
    }
}
