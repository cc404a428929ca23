/*
 * Measures what figures cost to make, bake, draw and merely update. Thirty of them on a board are
 * timed plain, greyed and translucent, then one large figure, then many that are updated without
 * being drawn. The board and the large figure are destroyed before the next stage, so that it
 * measures its own figures alone.
 */
using System.Diagnostics;
using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Benchmarks;

sealed class FiguresBench : Command
{
    const int Fighters = 30, PerRow = 8, Unseen = 150, UnseenFrames = 6000;
    const float BoardScale = .45f, PixelsOnBoard = .69f, MenuScale = 2;

    static readonly string[] moves = ["idle", "run", "attack1", "attack2"];

    public override string Usage => "figures [--cpu]";
    public override string Summary => "Thirty moving figures, one large figure, the baking of their looks, and figures that nobody sees.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        bench.Measure("nothing", settleSeconds: .5f);

        var watch = Stopwatch.StartNew();
        string[] names = [.. FigureLibrary.Shared.Names.Where(name => name.StartsWith("hero/"))];
        var board = new SceneObject("board");
        var fighters = Enumerable.Range(0, Fighters).Select(i => Fighter(names, i, board)).ToList();
        Console.WriteLine($"reading and making {Fighters} figures: {watch.ElapsedMilliseconds} ms");
        watch.Restart();
        // Waiting for all looks here puts their baking into this line and keeps it out of the
        // first measured pictures.
        Task.WaitAll([.. fighters.Select(figure => Figure.Preload(figure.Skeleton.Name, figure.Skin, PixelsOnBoard))]);
        Console.WriteLine($"preloading their looks: {watch.ElapsedMilliseconds} ms");

        bench.Measure($"{Fighters} figures");
        fighters.ForEach(figure => figure.Tint = new() { GrayPhase = .6f, FillPhase = .2f });
        bench.Measure("greyed");
        // A new tint replaces the whole of the old one, so the grey of the stage before is gone.
        fighters.ForEach(figure => figure.Tint = new() { Color = new(1, 1, 1, .5f) });
        bench.Measure("translucent");
        board.Destroy();

        var large = Fighter(names, 2, null).Owner;
        large.LocalScale = new(MenuScale);
        large.LocalPosition = new(0, -2, 0);
        // Without settling, the pictures in which the look is first made at this size count too;
        // the preloading above was for the board's size.
        bench.Measure("one figure at menu size, not preloaded", settleSeconds: 0);
        large.Destroy();
        MeasureUnseen(names);
    }

    static void MeasureUnseen(string[] names)
    {
        var figures = Enumerable.Range(0, Unseen).Select(i => Fighter(names, i, null)).ToList();
        Console.WriteLine($"{Unseen} unseen figures: {Speed(() => { }):0} times real time");
        // Every figure must have a bone of this name, as a missing one would only show when its
        // position is read.
        var bones = figures.ConvertAll(figure => figure.FindBone("body")!);
        Console.WriteLine($"asking each for a bone in every frame: {Speed(() => bones.ForEach(bone => _ = bone.Position)):0} times");
    }

    /// <summary>
    /// Runs frames of logic without drawing and divides game time by real time. At 30 frames a
    /// second, 6000 frames are 200 s of game; done in 2 s, that gives 100.
    /// </summary>
    static double Speed(Action afterFrame)
    {
        var watch = Stopwatch.StartNew();
        for (int frame = 0; frame < UnseenFrames; frame++)
        {
            Runtime.RunFrame();
            afterFrame();
        }
        return UnseenFrames * Time.FrameLength / watch.Elapsed.TotalSeconds;
    }

    static Figure Fighter(string[] names, int index, SceneObject? parent)
    {
        var figure = Figure.Create(names[index % names.Length], parent);
        figure.Owner.LocalScale = new(BoardScale);
        // Eight to a row, centred sideways: index 10 is column 2 of row 1, so x is (2 - 3.5) * 1.3
        // = -1.95 and y is (1 - 2) * 1.3 = -1.3.
        figure.Owner.LocalPosition = new Vector3(index % PerRow - 3.5f, index / PerRow - 2, 0) * 1.3f;
        figure.SetSkin($"lv{index % 3 + 1}");
        figure.Play(moves[index % moves.Length], loop: true);
        // A different start for each index keeps figures with the same move from sharing one pose.
        figure.Advance(index * .037f);
        return figure;
    }
}
