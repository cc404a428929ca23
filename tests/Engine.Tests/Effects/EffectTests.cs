/*
 * Checks particle effects from their text notation to the pixels on the screen. Play writes a
 * one-effect file, creates the effect and scales it so that a block of size 100 is one unit wide;
 * the tests then run time and read colours with Seen. A further Effect.Create("test") gives
 * another copy of the effect last written. Other tests skip drawing and ask the parsed curve or
 * recipe directly, or check that damaged content is named in the log while the rest plays.
 */
using System.Numerics;
using Lampshore.Engine.Effects;
using SkiaSharp;

namespace Lampshore.Tests.Effects;

public sealed class EffectTests : EffectContentTest
{
    /// <summary>An effect of these lines, at the scale at which 100 of its units are one of the scene.</summary>
    static Effect Play(string lines, string head = "on menu tint red")
    {
        // The first line gets its indent of two blanks here; further lines must bring their own:
        // two blanks for a sibling, four for a child of the line above.
        Write("particles/test.txt", $"effect test {head} as test@100\n  {lines}");
        var effect = Effect.Create("test")!;
        effect.Owner.LocalScale = Vector3.One;
        return effect;
    }

    /// <summary>
    /// With luck .25, 10..30 gives 10 + .25 * 20 = 15. The sign &gt; eases out by the cube: 80 * (1
    /// - .5³) = 70, and &lt; eases in: 80 * .5³ = 10. Steps after @ are percentages, so .8 lies
    /// midway between 10 at 60 and 0 at 100. Without @ the steps are evenly spaced: .5 is midway
    /// between -10 at one third and 30 at two thirds.
    /// </summary>
    [Theory]
    [InlineData("20", .5f, 20)]
    [InlineData("10..30", .5f, 15)]
    [InlineData("0/100", .25f, 25)]
    [InlineData("0>80", .5f, 70)]
    [InlineData("0<80", .5f, 10)]
    [InlineData("0/10@20/10@60/0", .8f, 5)]
    [InlineData("0/-10/30/0", .5f, 10)]
    public void Values_follow_their_notation(string text, float share, float expected) =>
        Assert.Equal(expected, Curve.Parse(text, new("", [], default)).At(share, luck: .25f), tolerance: .001f);

    [Fact]
    public void It_shows_from_its_creation_and_takes_its_object_with_it_when_its_last_child_has_gone()
    {
        var effect = Play("block life .5 fade 1\n    block end color blue life .5 fade 1");
        // Drawn before any step, so the effect must be visible from its creation. The blue child
        // starts when its parent ends at .5 s and is gone at 1 s.
        Assert.Equal(SKColors.Red, Seen());
        Host.Run(.8f);
        Assert.Equal(SKColors.Blue, Seen());
        Host.Run(.3f);
        Assert.False(effect.Owner.Exists());
    }

    [Fact]
    public void A_pause_holds_it_unless_it_runs_in_real_time_or_is_advanced()
    {
        var held = Play("block life 9");
        var real = Effect.Create("test")!;
        real.RealTime = true;
        TimeScale.Pause("test");
        Host.Run(1);
        // Advance moves the effect by hand even in the pause, so its age is exactly this quarter
        // second and nothing from the second before.
        held.Advance(.25f);
        Assert.Equal(.25f, held.Age);
        Assert.Equal(1, real.Age, tolerance: .001f);
    }

    [Fact]
    public void Stopping_lets_what_lasts_go_and_starts_the_farewell()
    {
        var effect = Play("block hold 1\n  block end color blue life 1 fade 1");
        Host.Run(30);
        Assert.Equal(SKColors.Red, Seen());

        // Ends the held red block and starts the one marked end, which lasts 1 s. The effect
        // object stays and can be restarted, whereas Finish below also removes it once the
        // farewell is over.
        effect.StopEmission();
        Host.Run(.5f);
        Assert.Equal(SKColors.Blue, Seen());
        Host.Run(1);
        Assert.Equal(SKColors.Black, Seen());

        effect.Restart();
        Host.Run(1);
        Assert.Equal(SKColors.Red, Seen());
        effect.Finish();
        Host.Run(1.3f);
        Assert.False(effect.Exists());
    }

    [Fact]
    public void A_stream_keeps_its_number_of_particles_and_runs_dry_after_a_stop()
    {
        var recipe = Play("block rate 10 life 1 fade 1").Recipe;
        const float Never = float.PositiveInfinity;
        (float Time, float Stopped)[] moments = [(.45f, Never), (3600.05f, Never), (5.55f, 5.01f), (6.05f, 5.01f)];
        Assert.Equal([5, 10, 5, 0], moments.Select(moment => recipe.Measure(moment.Time, moment.Stopped).Quads));
    }

    [Fact]
    public void Light_adds_to_what_lies_below_and_the_colour_multiplies_all()
    {
        var effect = Play("block life 9 fade 1\n  shine color blue life 9 fade 1");
        Assert.Equal(SKColors.Magenta, Seen());
        effect.Color = SKColors.Cyan;
        // Cyan takes the red out of the block and leaves the blue light, so magenta becomes blue.
        Assert.Equal(SKColors.Blue, Seen());
        Effect.Create("test", tint: SKColors.Lime)!.SortingOrder = 1;
        // The second copy's lime block covers everything below, then its blue light adds up to
        // cyan.
        Assert.Equal(SKColors.Cyan, Seen());
    }

    [Fact]
    public void Its_under_part_lies_below_what_stands_at_its_place()
    {
        Play("block under size 300 life 9 fade 1\n  block size 50 life 9 fade 1").SortingOrder = 11;
        var figure = Effect.Create("test", tint: SKColors.Blue)!;
        figure.SortingOrder = 10;
        figure.Owner.LocalScale = new(3);
        // At 0 the small red block of order 11 is on top. At .5 the figure's block, .75 to each
        // side, covers the red under part. At 1.2 just under parts remain, and among them order 11
        // still wins over 10.
        Assert.Equal((SKColors.Red, SKColors.Blue, SKColors.Red), (Seen(), Seen(.5f), Seen(1.2f)));
    }

    [Theory]
    [InlineData("block stay size 60 life 9 fade 1")]
    [InlineData("ribbon width 60 life 2")]
    public void A_projectile_leaves_its_trail_where_it_has_flown_however_it_is_turned(string trail)
    {
        var shot = Play($"flight line\n  {trail}\n  block color blue at 100,0 size 40 hold 1", "on flight tint red").Owner;
        shot.Rotation = Effect.Heading(new(-1, 1, 0));
        // Mirrors the projectile as well, so the trail and the leading block must hold under a
        // negative scale.
        shot.LocalScale = new(-1, 1, 1);
        for (int frame = 0; frame < 10; frame++)
        {
            Host.Step();
            shot.Position += new Vector3(-.2f, .2f, 0);
        }
        // The last move needs one more step to enter the trail.
        Host.Step();
        // Ten moves end at (-2, 2). The blue block flies one unit ahead along the diagonal, .71 on
        // both axes, hence (-2.7, 2.7). The red trail still lies at the start, and (-2, 0) is off
        // the path.
        Assert.Equal((SKColors.Red, SKColors.Blue, SKColors.Black), (Seen(-.1f, .1f), Seen(-2.7f, 2.7f), Seen(-2, 0)));
    }

    [Fact]
    public void Pictures_between_two_frames_show_it_on_its_way()
    {
        Play("block at 0/3000,0 size 30 life 1 fade 1");
        Host.Step(2);
        // The block covers 30 units in 30 frames, one a frame. After two steps, a blend of one
        // half shows it at 1.5 and no longer at 2, half a frame behind its state.
        Time.Blend = .5f;
        Assert.Equal((SKColors.Red, SKColors.Black), (Seen(1.5f), Seen(2)));
    }

    [Fact]
    public void Drawing_makes_no_garbage_and_leaves_the_rules_their_luck()
    {
        Play("block rate 50 away 0>10..90\n    ribbon life .2\n  ring flat hold 1\n  bolt every .1 to 50,50 jag 9\n  slash every .2");
        Host.Run(2);
        using var surface = SKSurface.Create(new SKImageInfo(192, 108));
        var painter = new Painter(surface.Canvas);
        long Garbage()
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Runtime.Draw(painter, new(0, 0, 192, 108));
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // The first drawing may allocate while code is compiled and buffers grow; the second one
        // is what counts.
        Garbage();
        Assert.Equal(0, Garbage());
        // The first number drawn from Rng equals that of a fresh generator with seed 1, so two
        // seconds of effects have taken none from it.
        Assert.Equal(new Random(1).Next(0, 1000000), Rng.Range(0, 1000000));
    }

    [Fact]
    public void A_missing_effect_gives_none_and_one_line()
    {
        Assert.False(Effect.Exists("skill/nothing"));
        Assert.Null(Effect.Create("skill/nothing"));
        // Asked for twice on purpose: the warning must appear once and not for every attempt.
        Assert.Null(Effect.Create("skill/nothing"));
        Assert.Equal(["skill/nothing特效不存在"], TakeLog(LogLevel.Warning));
    }

    [Theory]
    [InlineData("block size big", "expected a number")]
    [InlineData("block size", "needs a value")]
    [InlineData("block wobble", "unknown word")]
    [InlineData("block color mauve", "no colour")]
    [InlineData("blob", "no shape")]
    [InlineData("block rate 0", "above 0")]
    [InlineData("block rate 100000", "at a time")]
    [InlineData("block end hold 1", "must end")]
    [InlineData("block size 1/2@80/3@20", "must rise")]
    [InlineData("like later", "no effect")]
    public void A_damaged_effect_is_named_with_its_place_and_the_others_play(string line, string complaint)
    {
        Write("particles/test.txt", $"effect bad on feet\n  {line}\neffect good on feet\n  block");
        Assert.Equal((false, true), (Effect.Exists("bad"), Effect.Exists("good")));
        Assert.Matches($"^effects/particles/test.txt:2: .*{complaint}", Assert.Single(TakeLog()));
    }

    [Fact]
    public void A_damaged_shape_stays_unseen_and_the_rest_of_the_effect_shows()
    {
        Write("shapes/broken.txt", "shape broken\n  flat tint box 1");
        Play("block life 9 fade 1\n  broken color blue life 9");
        // Draws twice, so the single log line below also proves that the broken shape is not
        // reported again with every picture.
        Assert.Equal((SKColors.Red, SKColors.Red), (Seen(), Seen()));
        Assert.StartsWith("effects/shapes/broken.txt:2: ", Assert.Single(TakeLog()));
    }
}
