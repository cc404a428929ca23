/*
 * Checks how raw key and axis events become the state that a frame reads. The tests feed events
 * through Input.Feed or the host, run frames with Host.Step and then read Input, so the order of
 * feeding and the number of steps decide the outcome. Field stands in for a text box and records
 * what is routed to it.
 */
using SkiaSharp;

namespace Lampshore.Tests.Core;

public class InputTests : EngineTest
{
    [Fact]
    public void Taps_between_two_frames_give_both_edges_and_none_is_lost()
    {
        Key[] taps = [Key.Down, Key.Down, Key.Return];
        foreach (var key in taps)
        {
            Input.Feed.Press(key);
            Input.Feed.Release(key);
        }
        // All three taps are queued before the first step, yet a frame shows one tap: Down, Down
        // again, then Return. Held and Released are both true in that frame, so a quick tap still
        // counts as held.
        foreach (var key in taps)
        {
            Host.Step();
            Assert.Equal([key], Input.PressedKeys);
            Assert.True(Input.Held(key) && Input.Released(key));
        }
        Host.Step();
        Assert.False(Input.AnyKeyHeld);
    }

    [Fact]
    public void Key_repeat_and_a_lost_window_give_no_edges()
    {
        Input.Feed.Press(Key.Return);
        Host.Step();
        Input.Feed.Repeat(Key.Return);
        Host.Step();
        Assert.True(Input.Held(Key.Return) && !Input.Pressed(Key.Return));

        Input.Feed.ReleaseAll();
        // The key is already up after ReleaseAll, so this late release must not produce an edge
        // either.
        Input.Feed.Release(Key.Return);
        Host.Step();
        Assert.False(Input.Held(Key.Return) || Input.Released(Key.Return));
    }

    [Fact]
    public void The_keys_that_a_text_field_takes_never_reach_the_game()
    {
        var field = new Field();
        Input.TextTarget = field;
        bool reached = false;
        // Gathers over frames with |=, because an edge lasts a single frame and a check at the end
        // would miss it.
        Probe.Make().Late = () => reached |= Input.AnyKeyPressed || Input.Released(Key.Return);

        Host.Type("灯");
        Host.Press(Key.Left, Key.Return);

        Assert.Equal(["灯", "Left", "Return"], field.Got);
        Assert.False(reached);
    }

    [Fact]
    public void A_flick_between_two_frames_counts_and_the_direction_pad_glides()
    {
        Input.Feed.SetAxis(Axis.Axis1, 1);
        Input.Feed.SetAxis(Axis.Axis1, 0);
        Input.Feed.SetAxis(Axis.Axis6, -1);
        Host.Step();
        Assert.Equal(1, Input.Value(Axis.Axis1));
        // The direction pad passes through a value between -.99 and -.51 first and reaches -1 a
        // frame later.
        Assert.InRange(Input.Value(Axis.Axis6), -.99f, -.51f);
        Host.Step();
        Assert.Equal((0, -1), (Input.Value(Axis.Axis1), Input.Value(Axis.Axis6)));
    }

    sealed class Field : ITextTarget
    {
        public List<string> Got { get; } = [];
        public SKRect Area => default;
        public void Insert(string text) => Got.Add(text);
        public void Compose(string text) { }

        public void Edit(Key key)
        {
            Got.Add(key.ToString());
            // Giving up the focus on the press leaves the release of Return without a text target;
            // the game must not see that release.
            if (key == Key.Return) Input.TextTarget = null;
        }
    }
}
