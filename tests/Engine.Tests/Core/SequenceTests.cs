/*
 * Checks when sequences resume, what ends them and how failures pass between them. The constructor
 * gives every test a fresh probe as owner; most sequences come from Say, which logs its name,
 * yields one wait and logs again with " done". The list of seen names therefore shows both the
 * order and how far a sequence got. Expected frame counts rest on 30 frames a second and fixed
 * steps of .02 s.
 */
using System.Collections;

namespace Lampshore.Tests.Core;

public class SequenceTests : EngineTest
{
    readonly List<string> seen = [];
    readonly Probe owner;

    public SequenceTests() => owner = Probe.Make();

    /// <summary>
    /// These wait objects are shared by all tests and by several sequences at once, so a wait must
    /// not keep the progress of whoever is waiting on it.
    /// </summary>
    static readonly Dictionary<string, Wait?> waits = new()
    {
        ["null"] = null, ["end"] = Wait.EndOfFrame, ["step"] = Wait.FixedStep, ["0 s"] = Wait.Seconds(0), ["0.02 s"] = Wait.Seconds(.02f),
        ["0.1 s"] = Wait.Seconds(.1f), ["real 0.1 s"] = Wait.RealSeconds(.1f), ["8 ends"] = Wait.EndsOfFrame(8),
    };

    /// <summary>
    /// At speed 1 a frame lasts 1/30 s, so .1 s takes 3 frames and ten waits take 30. At speed 5 a
    /// frame covers 1/6 s of game time, yet a wait still costs a whole frame, hence 10. Fixed steps
    /// can share a frame: 50 steps of .02 s make 1 s, which is 30 frames, or 6 at speed 5. Real
    /// seconds ignore the speed.
    /// </summary>
    [Theory]
    [InlineData("null", 4, 1, 4)]
    [InlineData("end", 4, 1, 4)]
    [InlineData("8 ends", 2, 1, 16)]
    [InlineData("step", 50, 1, 30)]
    [InlineData("step", 50, 5, 6)]
    [InlineData("0 s", 3, 1, 3)]
    [InlineData("0.02 s", 150, 1, 150)]
    [InlineData("0.1 s", 10, 1, 30)]
    [InlineData("0.1 s", 10, 5, 10)]
    [InlineData("real 0.1 s", 10, 5, 30)]
    public void Waits_take_their_time(string wait, int times, int speed, int frames)
    {
        TimeScale.Speed = speed;
        var first = owner.StartSequence(Enumerable.Repeat(waits[wait], times).GetEnumerator());
        // Uses the same wait object at the same time; it must end with the first sequence and not
        // disturb its count.
        var sharing = owner.StartSequence(Enumerable.Repeat(waits[wait], times).GetEnumerator());
        Host.RunUntil(() => !first.IsRunning);

        Assert.Equal(frames, Time.Frame);
        Assert.False(sharing.IsRunning);
    }

    [Fact]
    public void A_pause_holds_only_the_waits_on_game_time()
    {
        TimeScale.Pause("menu");
        foreach (var (name, wait) in waits) owner.StartSequence(Say(name, wait));
        // Drops the names logged by the starts, so that the list holds just the waits that ended.
        seen.Clear();
        Host.Run(1);

        // The order is that of ending: frame 1 for null and end, frame 3 for .1 real seconds,
        // frame 8 for the eight ends.
        Assert.Equal(["null done", "end done", "real 0.1 s done", "8 ends done"], seen);
    }

    [Fact]
    public void It_runs_to_its_first_wait_inside_the_start_and_only_once_in_its_life()
    {
        var finishing = Say("a", null);
        var stopped = Say("b", null);
        owner.StartSequence(finishing);
        owner.StartSequence(stopped).Stop();
        Assert.Equal(["a", "b"], seen);

        for (int again = 0; again < 2; again++)
        {
            owner.StartSequence(finishing);
            owner.StartSequence(stopped);
            // Starting the same enumerator again adds nothing to the list, whether it is running,
            // finished or stopped. The count grows from 2 to 3 through the "a done" of the first
            // step.
            Assert.Equal(2 + again, seen.Count);
            Host.Step();
        }
        Assert.Equal(["a", "b", "a done"], seen);
    }

    [Theory]
    [InlineData("hidden", true)]
    [InlineData("disabled", true)]
    [InlineData("pooled", false)]
    [InlineData("parent destroyed", false)]
    [InlineData("by name", false)]
    [InlineData("other name", true)]
    public void What_ends_it(string what, bool goesOn)
    {
        var parent = new SceneObject();
        var pool = new ObjectPool();
        owner.Owner.SetParent(parent);
        owner.StartSequence(Say("a", null));
        switch (what)
        {
            case "hidden": parent.Visible = false; break;
            case "disabled": owner.Enabled = false; break;
            // Taking the object out again at once must not revive the sequence that the return
            // ended.
            case "pooled": pool.Return(owner.Owner); pool.Take("probe"); break;
            case "parent destroyed": parent.Destroy(); break;
            // "Sa" is a mere beginning of the method name Say, so it must not match.
            default: owner.StopSequence(what == "by name" ? nameof(Say) : "Sa"); break;
        }
        Host.Step(2);
        Assert.Equal(goesOn, seen.Contains("a done"));
    }

    [Fact]
    public void Stopping_all_from_inside_lets_the_code_reach_its_next_wait_and_what_it_starts_lives()
    {
        owner.StartSequence(Say("other", Wait.Seconds(1)));
        owner.StartSequence(Stopper());
        Host.Run(2);
        Assert.Equal(["other", "new", "went on", "new done"], seen);

        IEnumerator Stopper()
        {
            yield return null;
            // Ends "other" and marks this sequence as stopped, but the code runs on to its next
            // yield. "new" starts after the stop and so survives it.
            owner.StopAllSequences();
            owner.StartSequence(Say("new", null));
            seen.Add("went on");
            yield return null;
            seen.Add("too far");
        }
    }

    [Theory]
    [InlineData("part")]
    [InlineData("sequence")]
    [InlineData("stopped")]
    [InlineData("condition")]
    public void A_sequence_goes_on_when_the_one_it_waits_for_fails_or_is_stopped(string kind)
    {
        var other = Probe.Make();
        // The argument is evaluated first, so the inner sequence has already run to its first wait
        // when the outer one starts to wait for it.
        owner.StartSequence(Say("outer", kind switch
        {
            "part" => Failing(),
            "condition" => other.StartSequence(
                Say("inner", Wait.Until(() => Time.Frame > 0 ? throw new InvalidOperationException() : false))),
            _ => other.StartSequence(Failing()),
        }));
        // The destruction comes before the step in which Failing would throw, so this case logs
        // nothing.
        if (kind == "stopped") other.Owner.Destroy();
        Assert.DoesNotContain("outer done", seen);
        Host.Step(2);

        Assert.Single(seen, "outer done");
        Assert.Equal(kind == "stopped" ? 0 : 1, TakeLog().Length);

        static IEnumerator Failing()
        {
            yield return null;
            throw new InvalidOperationException();
        }
    }

    /// <summary>
    /// StartSequence asks the condition at once and goes straight on to "a done". After holds its
    /// action back until the next step, even if its wait is already over.
    /// </summary>
    [Fact]
    public void A_condition_that_holds_costs_no_frame_but_a_delayed_action_never_runs_inside_the_call()
    {
        owner.StartSequence(Say("a", Wait.Until(() => true)));
        owner.After(Wait.Until(() => true), () => seen.Add("condition"));
        owner.After(Wait.Seconds(0), () => seen.Add("delay"));
        Assert.Equal(["a", "a done"], seen);
        Host.Step();
        Assert.Equal(["a", "a done", "condition", "delay"], seen);
    }

    IEnumerator Say(string name, object? wait)
    {
        seen.Add(name);
        yield return wait;
        seen.Add(name + " done");
    }
}
