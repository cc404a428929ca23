/*
 * Measures a battle's scenery and board in stages that build on each other: at rest, fighting,
 * with a crowd of effects, and with the camera shaking as well. The crowd is a component on the
 * field that refills its slots in every frame. Last, a thousand effects are updated without any
 * drawing, to find the cost of one.
 */
using System.Diagnostics;
using System.Numerics;
using Lampshore.Engine.Effects;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class GroundBench : Command
{
    const int Effects = 40, UnseenEffects = 1000, UnseenFrames = 3000;

    public override string Usage => "ground [BACKDROP] [--cpu]";
    public override string Summary => "A battle's ground at rest and in motion, and effects on it, seen and unseen.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        bench.Measure("nothing", settleSeconds: .5f);

        var watch = Stopwatch.StartNew();
        var field = new SceneObject("1") { Position = BoardLayout.FieldOrigin(1) };
        // The camera moves by the same offset as the field, which keeps the board in view.
        Camera.Main.Owner.Position += field.Position;
        var scenery = Scenery.Create(arguments.Word(0, Scenery.Dusk));
        var board = BoardView.Create(field);
        // Drawn once by itself, so that the time printed includes making the scenery and the board
        // as well as their first drawing.
        bench.Picture();
        Console.WriteLine($"first picture: {watch.ElapsedMilliseconds} ms, {FrameBench.Megabytes} MB in all");
        watch.Restart();
        EffectLibrary.Shared.PaintForBoard();
        Console.WriteLine($"preloading effects: {watch.ElapsedMilliseconds} ms, {EffectLibrary.Shared.Atlas.ShareUsed:P0} of the atlas");

        bench.Measure("at rest, with cells");
        scenery.Fighting = board.Fighting = true;
        bench.Measure("at rest, fighting");
        var crowd = field.Add(new Crowd(board));
        bench.Measure($"with {Effects} effects");
        // So high a count without decay keeps the shaking up through all the pictures measured.
        Camera.Main.Shake(new() { Count = int.MaxValue, Decay = 0 });
        bench.Measure($"shaking, with {Effects} effects");

        // Its Update would otherwise go on making effects among those timed below.
        crowd.Destroy();
        for (int i = 0; i < UnseenEffects; i++) Effect.Create("skill/fire01", field);
        watch.Restart();
        for (int frame = 0; frame < UnseenFrames; frame++) Runtime.RunFrame();
        // 3 s in all would be 3e9 / 3000 / 1000 = 1000 ns.
        Console.WriteLine($"unseen: {watch.Elapsed.TotalNanoseconds / UnseenFrames / UnseenEffects:0} ns an effect and frame");
    }

    /// <summary>Keeps so many of the effects that land on units alive.</summary>
    sealed class Crowd(BoardView board) : Component
    {
        readonly string[] addresses = [.. EffectLibrary.Shared.Addresses.Select(a => a.Name).Where(name => name.StartsWith("skill/"))];
        readonly Effect?[] playing = new Effect?[Effects];
        int made;

        protected override void Update()
        {
            // Slot i belongs to cell i, so the board needs at least as many cells as there are
            // slots. An effect older than 2 is told to finish, but its slot is refilled only once
            // it no longer exists. Where Create answers null, the slot stays empty and the next
            // frame tries the next address.
            for (int i = 0; i < playing.Length; i++)
            {
                if (playing[i] is { Age: > 2 } lasting) lasting.Finish();
                if (playing[i].Exists()) continue;
                var (row, column) = BoardLayout.Cells[i];
                playing[i] = Effect.Create(addresses[made++ % addresses.Length]);
                playing[i]?.Owner.Position = board.PositionOf(row, column) + Vector3.UnitY / 3;
            }
        }
    }
}
