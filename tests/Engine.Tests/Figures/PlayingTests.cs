/*
 * Checks the order and the moments in which a figure's events and its entries' callbacks come. The
 * constructor makes a doll whose events are written to the list heard, Watch adds an entry's start
 * and completion to the same list, and Heard joins it into one line to compare. Time moves by
 * Advance on the figure alone, or by the host's frames where clocks and match speed matter.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.Tests.Figures;

public sealed class PlayingTests : FigureContentTest
{
    readonly List<string> heard = [];
    readonly Figure figure;

    public PlayingTests()
    {
        // The base constructor has run by now, so the doll's files are there to be loaded.
        figure = Doll();
        figure.Event += (_, happening) => heard.Add(happening.Name);
    }

    string Heard => string.Join(' ', heard);

    /// <summary>Notes the entry's start as "+name" and its completions as "-name".</summary>
    TrackEntry Watch(TrackEntry entry)
    {
        entry.Started += () => heard.Add($"+{entry.Animation.Name}");
        entry.Completed += () => heard.Add($"-{entry.Animation.Name}");
        return entry;
    }

    /// <summary>
    /// Attack runs to .8 s, then run makes two passes of .5 s until idle starts at 1.8, which
    /// leaves .1 s for idle. The second pass ends just as idle takes over: it still completes, but
    /// no third "left" is heard.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(57)]
    [InlineData(1000)]
    public void Everything_fires_once_and_in_order_however_the_time_is_cut(int strides)
    {
        Watch(figure.Play("attack"));
        Watch(figure.Queue("run", loop: true, delay: figure.Duration("attack")));
        Watch(figure.Queue("idle", loop: true, delay: 1));
        // Play alone announces nothing; "+attack" waits for the first Advance, which gives the
        // caller time to subscribe.
        Assert.Empty(heard);

        for (int i = 0; i < strides; i++) figure.Advance(1.9f / strides);

        Assert.Equal("+attack hit hit done -attack +run left right -run left right -run +idle", Heard);
        Assert.Equal(.1, figure.Current!.Time, tolerance: .001);
    }

    /// <summary>
    /// A frame is 1/30 s, so .8 s take 24 frames. At match speed 5 they take 4.8, which means the
    /// fifth frame, and at half the figure's speed 48.
    /// </summary>
    [Theory]
    [InlineData(1, 1f, 24)]
    [InlineData(5, 1f, 5)]
    [InlineData(1, .5f, 48)]
    public void A_queue_delay_counts_in_the_entry_s_own_time(int matchSpeed, float speed, int frames)
    {
        TimeScale.Speed = matchSpeed;
        figure.Speed = speed;
        figure.Play("attack");
        figure.Queue("idle", loop: true, delay: .8f);

        Host.Step(frames - 1);
        Assert.Equal("attack", figure.AnimationName);
        Host.Step();
        Assert.Equal(("idle", "hit hit done"), (figure.AnimationName, Heard));
    }

    [Fact]
    public void An_entry_that_is_replaced_never_completes_and_takes_its_queue_with_it()
    {
        Watch(figure.Play("attack"));
        Watch(figure.Queue("wave", delay: .4f));
        Watch(figure.Queue("run"));
        // The first hit comes at .3 and wave starts at .4. The new attack then replaces wave,
        // which never completes, and run, which was waiting behind it, is dropped.
        figure.Advance(.6f);
        Watch(figure.Play("attack"));
        figure.Advance(5);
        figure.Advance(5);

        Assert.Equal("+attack hit +wave +attack hit hit done -attack", Heard);
        // An entry that has ended with nothing behind it stays the current one.
        Assert.Equal("attack", figure.AnimationName);
    }

    [Fact]
    public void Without_a_delay_an_entry_follows_the_running_pass_or_starts_on_an_empty_track()
    {
        figure.Queue("idle", loop: true);
        // Idle is now half way through its third pass. Wave waits for the end of that pass at 3 s,
        // so at 2.95 idle still runs.
        figure.Advance(2.5f);
        figure.Queue("wave");
        figure.Advance(.45f);
        Assert.Equal("idle", figure.AnimationName);
        figure.Advance(.05f);
        Assert.Equal("wave", figure.AnimationName);
    }

    /// <summary>
    /// A single Advance of 3 s covers the whole attack, and the handler acts in the middle of it.
    /// What would have followed must not come from an entry that is gone. "Done" stands at the very
    /// end, so an attack replaced there still completes, while one whose figure is destroyed does
    /// not. The nested Advance must neither repeat nor lose an event.
    /// </summary>
    [Theory]
    [InlineData("hit", "play", "+attack hit")]
    [InlineData("done", "play", "+attack hit hit done -attack")]
    [InlineData("hit", "destroy", "+attack hit")]
    [InlineData("done", "destroy", "+attack hit hit done")]
    [InlineData("hit", "switch off", "+attack hit")]
    [InlineData("hit", "advance", "+attack hit hit done -attack +wave -wave")]
    public void A_handler_may_do_anything_to_its_figure_in_a_long_frame(string at, string deed, string expected)
    {
        Watch(figure.Play("attack"));
        Watch(figure.Queue("wave"));
        figure.Event += (_, happening) =>
        {
            if (happening.Name != at) return;
            if (deed == "play") figure.Play("idle");
            else if (deed == "destroy") figure.Owner.Destroy();
            else if (deed == "switch off") figure.Owner.Active = false;
            else figure.Advance(.25f);
        };

        figure.Advance(3);

        Assert.Equal(expected, Heard);
    }

    [Fact]
    public void A_failing_handler_costs_nobody_else_an_event()
    {
        figure.Event += (_, _) => throw new InvalidOperationException("broken");
        Watch(figure.Play("attack"));
        figure.Advance(1);

        Assert.Equal("+attack hit hit done -attack", Heard);
        // One line for each of the attack's three events: the handler stays subscribed after it
        // has failed.
        Assert.Equal(3, TakeLog().Length);
    }

    /// <summary>
    /// In the first second the match runs at speed 5, in the next it is paused. RealInPause follows
    /// the match while it runs and the real time in the pause, hence 5 and then 1.
    /// </summary>
    [Theory]
    [InlineData(FigureClock.Game, 5, 0)]
    [InlineData(FigureClock.Real, 1, 1)]
    [InlineData(FigureClock.RealInPause, 5, 1)]
    public void Its_clock_decides_what_a_second_of_a_fast_match_and_of_a_pause_count(FigureClock clock, double fast, double paused)
    {
        figure.Clock = clock;
        var entry = figure.Play("idle", loop: true);
        TimeScale.Speed = 5;
        Host.Run(1);
        Assert.Equal(fast, entry.Time, tolerance: .001);
        TimeScale.Pause("test");
        Host.Run(1);
        Assert.Equal(fast + paused, entry.Time, tolerance: .001);
    }

    [Fact]
    public void A_figure_that_is_switched_off_rests_until_it_gets_another_animation()
    {
        figure.Play("run", loop: true);
        figure.Enabled = false;
        // Asking again for the loop that is already set does not wake the figure; playing a
        // different animation does.
        figure.Play("run", loop: true);
        Host.Run(1);
        Assert.Empty(heard);

        figure.Play("attack");
        Host.Run(1);
        Assert.Equal("hit hit done", Heard);
    }

    [Fact]
    public void A_copy_goes_on_from_the_same_moment_without_the_callbacks()
    {
        figure.SetSkin("lv4");
        Watch(figure.Play("attack"));
        figure.Queue("idle");
        figure.Advance(.4f);
        var copy = figure.Copy();
        List<string> heardOfCopy = [];
        copy.Event += (_, happening) => heardOfCopy.Add(happening.Name);

        // The copy starts at .4 s with the first hit behind it and reaches .9, past the end of the
        // attack at .8. So it takes the queued idle along, while the figure it came from stays
        // where it was.
        copy.Advance(.5f);

        Assert.Equal(["hit", "done"], heardOfCopy);
        Assert.Equal(("idle", "lv4"), (copy.AnimationName, copy.Skin));
        Assert.Equal(("attack", "+attack hit"), (figure.AnimationName, Heard));
    }

    [Fact]
    public void An_exchanged_skeleton_takes_its_animations_and_handlers_with_it()
    {
        Watch(figure.Play("attack"));
        figure.SetSkeleton("test/doll");
        Assert.Null(figure.Current);
        figure.Play("attack");
        Host.Run(1);
        // Nothing is heard from the new attack either, so the handler added in the constructor has
        // gone with the old skeleton.
        Assert.Empty(heard);
    }

    [Fact]
    public void What_it_lacks_is_logged_once_changes_nothing_and_keeps_nobody_waiting()
    {
        figure.Play("idle", loop: true);
        for (int i = 0; i < 2; i++) figure.SetSkin("lv7");
        // The missing animation leaves idle running, yet the returned entry starts and completes
        // despite its loop, so whoever waits for it goes on.
        Watch(figure.Play("dance", loop: true));
        Host.Step(3);

        Assert.Equal(("idle", "lv1", "+dance -dance"), (figure.AnimationName, figure.Skin, Heard));
        Assert.Collection(TakeLog(LogLevel.Warning), line => Assert.Contains("skin 'lv7'", line), line => Assert.Contains("'dance'", line));
    }
}
