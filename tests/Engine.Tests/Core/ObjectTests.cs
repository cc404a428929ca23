/*
 * Checks the life of scene objects, their places in the hierarchy, scene loading and background
 * work. Probes count the callbacks that objects receive, and Host.Step marks the frame borders at
 * which destruction, activation and reports take effect. Several results differ before and after a
 * step, so the asserts cannot be moved across one.
 */
using System.Numerics;

namespace Lampshore.Tests.Core;

public class ObjectTests : EngineTest
{
    [Fact]
    public void A_destroyed_object_is_gone_at_once_but_its_children_can_be_moved_out_until_the_frame_ends()
    {
        var field = Probe.Make();
        var pool = new ObjectPool();
        var rescued = Probe.Make(field.Owner);
        var left = Probe.Make(field.Owner);
        int updates = 0, destructions = 0;
        rescued.Updated = () => updates++;
        field.Destroyed = left.Destroyed = rescued.Destroyed = () => destructions++;

        field.Owner.Destroy();
        Assert.False(field.Owner.Exists() || field.Exists());
        Assert.True(left.Exists());
        // Returning the object to the pool takes it out of the dying parent, so it outlives the
        // frame. The second return is refused because it is already pooled.
        Assert.True(pool.Return(rescued.Owner));
        Assert.False(pool.Return(rescued.Owner));
        Host.Step();
        Assert.False(left.Exists());
        // The two destructions are those of field and left. The rescued probe has neither updated
        // in the pool nor been destroyed.
        Assert.Equal((0, 2), (updates, destructions));

        Assert.Same(rescued, pool.Take("probe")!.Get<Probe>());
        Assert.Null(pool.Take("probe"));
        Host.Step();
        Assert.Equal(1, updates);
    }

    /// <summary>
    /// The flags are set on the parent and read through the child, so this also covers inheritance.
    /// A hidden parent lets the child update but makes ActiveInScene false.
    /// </summary>
    [Theory]
    [InlineData(true, true, 1, true)]
    [InlineData(true, false, 1, false)]
    [InlineData(false, true, 0, false)]
    public void Hidden_objects_tick_and_inactive_ones_do_not(bool active, bool visible, int updates, bool inScene)
    {
        var parent = new SceneObject { Active = active, Visible = visible };
        var probe = Probe.Make(parent);
        int calls = 0;
        probe.Updated = () => calls++;
        Host.Step();
        Assert.Equal((updates, inScene), (calls, probe.Owner.ActiveInScene));
    }

    [Fact]
    public void Places_convert_through_a_tilted_and_flattened_parent()
    {
        var board = new SceneObject { LocalPosition = new(23.36f, 10, 0), LocalRotation = SceneObject.Euler(30, 0, 0) };
        var cell = new SceneObject("cell", board) { LocalPosition = new(1, 2, 0), LocalScale = new(2, 2, 0) };
        var unit = new SceneObject("unit", cell) { LocalPosition = new(.5f, 0, 0) };
        // The cell lies at (1, 2, 0) on a board tilted by 30 degrees, which adds (1, 2 cos 30°, 2
        // sin 30°) = (1, √3, 1). The unit adds .5 * 2 = 1 along x, so x is 23.36 + 1 + 1 = 25.36.
        var place = new Vector3(25.36f, 10 + MathF.Sqrt(3), 1);

        Near(place, unit.Position);
        // The cell's z scale is 0, so the way back must cope with a scale that has no inverse.
        Near(unit.LocalPosition, cell.ToLocal(place));
        Assert.Same(unit, board.Find("cell/unit"));

        unit.SetParentInPlace(null);
        Near(place, unit.LocalPosition);
        Near(new(2, 2, 0), unit.LocalScale);
        // The cell is a child of the board, so this would close a loop in the hierarchy.
        Assert.Throws<InvalidOperationException>(() => board.SetParent(cell));

        static void Near(Vector3 expected, Vector3 actual) =>
            Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"{actual} is not {expected}");
    }

    [Fact]
    public void A_scene_waits_at_nine_tenths_until_it_may_be_activated()
    {
        bool preloaded = false, existedWhenLoaded = true, unloaded = false;
        var scene = new Scene("battle", root => _ = new SceneObject("stone", root), () => preloaded = true) { AllowActivation = false };
        scene.Loaded += () => existedWhenLoaded = World.Find("stone") != null;
        Host.Step(5);
        // Loaded has already been raised here: its handler turned existedWhenLoaded to false
        // because the stone was not built yet. The root stays null until activation is allowed.
        Assert.Equal((true, false, .9f, null), (preloaded, existedWhenLoaded, scene.Progress, scene.Root));

        scene.AllowActivation = true;
        Host.Step();
        var stone = World.Find("stone");
        Assert.Equal((true, 1), (stone.Exists(), scene.Progress));

        scene.Unload(() => unloaded = !stone.Exists());
        Host.Step(2);
        Assert.True(unloaded);
    }

    [Fact]
    public void Background_work_that_fails_still_reports_back()
    {
        int done = 0;
        Resources.InBackground(() => throw new InvalidOperationException("torn"), () => done++);
        Host.Step(3);
        Assert.Equal(1, done);
        Assert.Contains("torn", Assert.Single(TakeLog()));
    }
}
