/*
 * Checks the timing, completion and lifetime of tweens. Most tests build one with ToTen, which
 * runs from 0 to 10, writes into value and counts completions; Host.Step then moves it on by 1/30
 * s a frame. Together the two fields show where a tween stands and whether its end was reported
 * exactly once.
 */
using System.Numerics;

namespace Lampshore.Tests.Core;

public class TweenTests : EngineTest
{
    float value;
    int completions;

    Tween ToTen(float duration = 1) => Tween.To(0, 10, duration, v => value = v).OnComplete(() => completions++);

    [Fact]
    public void It_waits_for_its_delay_eases_out_and_completes_once_on_the_exact_frame()
    {
        var tween = ToTen().Delayed(.2f);
        Host.Step(6 + 15);
        // Six frames of delay and 15 of 30 frames of motion: easing out gives 1 - .5² = .75 of the
        // way, so 7.5. The end falls on frame 36.
        Assert.Equal(7.5f, value, 3);
        Host.Step(14);
        Assert.True(tween.IsRunning);
        Host.Step();
        Assert.Equal((10, 1), (value, completions));
        tween.Kill(complete: true);
        Host.Step(5);
        Assert.Equal(1, completions);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void Only_real_time_goes_on_in_a_pause(bool real, int expected)
    {
        TimeScale.Pause("menu");
        ToTen().InRealTime(real);
        Host.Run(2);
        Assert.Equal(expected, completions);
    }

    [Fact]
    public void A_jump_to_the_end_from_inside_its_setter_completes_once()
    {
        Tween? tween = null;
        // The jump writes the end value through this same setter, which calls Kill again; the
        // nested call must neither loop nor complete a second time. The setter must not run inside
        // To, as the variable is still null then.
        tween = Tween.To(0, 10, 1, _ => tween!.Kill(complete: true)).OnComplete(() => completions++);
        Host.Step(3);
        Assert.Equal(1, completions);
    }

    [Fact]
    public void A_jump_to_the_end_runs_the_replaced_completion_inside_the_call()
    {
        // The second OnComplete replaces the one from ToTen, so 100 is added and not 101.
        ToTen().OnComplete(() => completions += 100).Kill(complete: true);
        Assert.Equal((10, 100), (value, completions));
    }

    [Fact]
    public void It_dies_silently_with_its_object_even_when_that_is_back_from_the_pool_in_the_same_frame()
    {
        var unit = new SceneObject("unit");
        var pool = new ObjectPool();
        var tween = ToTen().On(unit);
        // Return and Take happen without a frame between them, so the tween cannot rely on seeing
        // its object inactive at the next update.
        pool.Return(unit);
        pool.Take("unit");
        Host.Run(2);
        tween.Kill(complete: true);
        Assert.Equal((0, 0), (value, completions));
    }

    [Fact]
    public void It_can_be_aimed_anew_while_it_runs_and_after_it_has_ended()
    {
        var tween = ToTen().Eased(Ease.Linear);
        Host.Step(15);
        // Half way, at 5, the target becomes -5 over a new second; 15 frames later it is again
        // half way, at 0. The next 20 frames complete it once, and the second aim completes it
        // again.
        tween.Aim(new(-5), 1);
        Host.Step(15);
        Assert.Equal(0, value, 3);
        Host.Step(20);
        tween.Aim(new(3), .1f);
        Host.Step(3);
        Assert.Equal((3, 2), (value, completions));
    }

    [Fact]
    public void A_delayed_jump_starts_from_where_the_object_is_by_then()
    {
        var unit = new SceneObject();
        unit.TweenJump(new(4, 0, 0), height: 1, count: 1, duration: 1).Delayed(.1f);
        unit.Position = new(2, 0, 0);
        Host.Step(3 + 15);
        // The start is read after the delay, so the path runs from 2 to 4 and not from 0. Half way
        // that is x = 3, at the full height of 1.
        Assert.True(Vector3.Distance(new(3, 1, 0), unit.Position) < 1e-4f);
    }
}
