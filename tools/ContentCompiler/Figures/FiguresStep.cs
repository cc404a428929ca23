/*
 * Loads each figure that the library names, in parallel, reports what "needs.txt" demands and the
 * skeleton lacks, runs the skeleton's own check, and copies the folder. Faults of the library
 * itself are reported first.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.ContentCompiler;

/// <summary>Hands the figures to the game after reading every one of them in every skin.</summary>
sealed class FiguresStep : Step
{
    public override string Name => "figures";
    public override string[] Inputs => ["content/figures", "src/Engine/Art", "src/Engine/Figures", "tools/ContentCompiler/Figures"];
    public override string[] Outputs => [FigureLibrary.Root];
    public override string[] After => ["icons"];

    public override void Run(Build build)
    {
        var library = new FigureLibrary(build.Content);
        var needs = new FigureNeeds(build.Content.ReadLines($"{FigureLibrary.Root}/needs.txt"));
        foreach (var fault in library.Faults) build.Error(fault.Place, fault.Problem);
        Parallel.ForEach(library.Names, name => build.Try(() =>
        {
            var skeleton = library.Load(name);
            // Lacks are reported rather than thrown, so each of them is listed and Check still
            // runs afterwards.
            foreach (string lack in needs.LackedBy(skeleton)) build.Error(skeleton.Place, $"{name} needs {lack}");
            skeleton.Check();
        }));
        build.Copy(FigureLibrary.Root);
    }
}
