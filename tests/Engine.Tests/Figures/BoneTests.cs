/*
 * Checks where a figure's bones are in the scene while it is flipped, mixed, drawn or followed.
 * The tests play animations on the doll from the base class, move time by Advance or by the host's
 * frames, and compare places through AssertAt. A hundred rig units make one scene unit and rig y
 * points down, so the resting hand, at 100,-100 in the rig, is at 1,1.
 */
using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Tests.Figures;

public sealed class BoneTests : FigureContentTest
{
    static void AssertAt(float x, float y, Vector3 place) =>
        Assert.True(Vector3.Distance(new(x, y, 0), place) < .001f, $"It is at {place}");

    [Fact]
    public void A_bone_is_found_through_flip_and_scale_and_stands_upright_on_a_tilted_board()
    {
        var board = new SceneObject("board") { LocalRotation = SceneObject.Euler(27, 0, 0), LocalPosition = new(10, 0, 0) };
        var figure = Figure.Create("test/doll", board);
        figure.Owner.LocalScale = new(2);
        var hand = figure.FindBone("hand")!;

        // The scale makes 2,2 of the hand's 1,1 and the board adds 10 to x. AssertAt also demands
        // a z of 0, which a figure leaning with the board would miss.
        AssertAt(12, 2, hand.Position);
        figure.FlipX = true;
        AssertAt(8, 2, hand.Position);
        Assert.Equal(figure.RootBone, hand.Parent!.Parent);
        Assert.Null(figure.RootBone.Parent);
        Assert.Null(figure.FindBone("wing"));
    }

    [Fact]
    public void A_handler_finds_the_bones_where_they_are_at_its_event_and_not_at_the_frame_s_end()
    {
        var figure = Doll();
        Vector3 muzzle = default;
        // The later events name no bone, so the place from the first hit stays: at .3 s body.x is
        // 30 and the hand at 1.3, while the animation's end would give 1.8.
        figure.Event += (_, happening) => muzzle = figure.FindBone(happening.Text)?.Position ?? muzzle;
        figure.Play("attack");
        figure.Advance(1);
        AssertAt(1.3f, 1, muzzle);
    }

    [Fact]
    public void Drawing_moves_no_bone_not_even_one_that_swings()
    {
        Figure seen = Doll(), unseen = Doll();
        unseen.Owner.Visible = false;
        foreach (var figure in (Figure[])[seen, unseen]) figure.Play("attack");
        for (int frame = 0; frame < 12; frame++)
        {
            Host.Step();
            Time.Blend = .5f;
            Host.Draw(.1f).Dispose();
            Assert.Equal(unseen.FindBone("tip")!.Position, seen.FindBone("tip")!.Position);
        }
    }

    [Fact]
    public void A_new_animation_eases_over_from_the_last_pose_that_was_there()
    {
        var figure = Doll();
        var body = figure.FindBone("body")!;
        figure.Play("run", loop: true);
        AssertAt(2, 1, body.Position);

        figure.Advance(.1f);
        figure.Play("attack");
        // No time passes in the attack, so the mix must start from run's x of 2 and not from the
        // attack's 0. After .2 of its .4 s the body is half way, at 1.
        figure.Play("idle").MixTime = .4f;
        AssertAt(2, 1, body.Position);
        figure.Advance(.2f);
        AssertAt(1, 1, body.Position);
        Assert.True(figure.IsMixing);
        figure.Advance(.21f);
        AssertAt(0, 1, body.Position);
        Assert.False(figure.IsMixing);
    }

    [Fact]
    public void Track_1_moves_what_it_names_and_leaves_the_rest_to_track_0()
    {
        var figure = Doll();
        figure.Play("run", loop: true);
        figure.Play("wave", track: 1);
        // Run adds 200 to the hand's x of 100, and wave lifts it by 50 from 100.
        AssertAt(3, 1.5f, figure.FindBone("hand")!.Position);
        Assert.Equal("run", figure.AnimationName);

        figure.ClearTracks();
        AssertAt(1, 1, figure.FindBone("hand")!.Position);
    }

    [Fact]
    public void A_follower_keeps_to_its_bone_and_outlives_the_figure()
    {
        var figure = Doll();
        var lamp = new SceneObject("lamp");
        lamp.Add(new BoneFollower(figure.FindBone("hand")!) { Offset = new(0, -.5f, 0) });
        AssertAt(1, .5f, lamp.Position);

        figure.Play("attack");
        Host.Run(.4f);
        AssertAt(1.4f, .5f, lamp.Position);
        figure.Owner.Destroy();
        Host.Step();
        AssertAt(1.4f, .5f, lamp.Position);
    }

    /// <summary>
    /// The change is counted from the held 20. Plain keys ease in and out: a quarter of the way
    /// gives 3 * .25² - 2 * .25³ = .15625. A slash makes the way straight, an underscore holds the
    /// value until the next key, and an equals sign sets the value itself, so -30 is a change of
    /// -50.
    /// </summary>
    [Theory]
    [InlineData("0:0 1:100", .25f, 15.625f)]
    [InlineData("0:0/ 1:100", .25f, 25)]
    [InlineData("0:0_ 1:100", .9f, 0)]
    [InlineData("0:0 1:100!", .5f, 25)]
    [InlineData("0:0 .5:100 1:0", .5f, 100)]
    [InlineData("0:=-30", .5f, -50)]
    public void Keys_follow_their_notation(string keys, float time, float change)
    {
        const float Held = 20;
        Write("units/keys.txt", $"test keys\n  rig doll\n  hold h\n    body.x {Held}\n  hold h\n  anim move 1\n    body.x {keys}");
        var figure = Figure.Create("test/keys");
        figure.Play("move");
        figure.Advance(time);
        AssertAt((Held + change) / 100, 1, figure.FindBone("body")!.Position);
    }
}
