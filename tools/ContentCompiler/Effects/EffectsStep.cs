/*
 * Loads the effect library and plays each recipe frame by frame, refusing those that last too
 * long, draw too much or never show. It then checks that the addresses in "required.txt" have
 * effects, paints two sets of backdrops onto a canvas that draws nothing, and copies the effects
 * folder. Problems of a recipe or a required address are thrown inside build.Try, so one bad entry
 * does not keep the others from being checked.
 */
using Lampshore.Engine.Effects;
using SkiaSharp;

namespace Lampshore.ContentCompiler;

/// <summary>Plays every effect and paints every backdrop, looking for what would hurt the game, and hands the files over.</summary>
sealed class EffectsStep : Step
{
    const int MostQuads = 600;
    /// <summary>
    /// All in seconds; the farewell is counted from the moment when an endless effect is stopped.
    /// </summary>
    const float LongestOneShot = 4, LongestFarewell = 15, EndlessPlayedFor = 3;

    /// <summary>Square units that one effect may cover; a million pixels cost about a millisecond without a graphics card.</summary>
    const float MostAreaOnBoard = 1.2e6f, MostAreaInMenus = 4e6f;

    /// <summary>The rest of the atlas is kept for colours that are only known in the game.</summary>
    const float MostOfAtlas = .8f;

    /// <summary>A straight shot hits within 0.2 of its target; with steps of twice that it could leap to and fro for ever.</summary>
    const float FastestShot = .4f;

    public override string Name => "effects";
    public override string[] Inputs => ["content/effects", "tools/ContentCompiler/Effects", "src/Engine/Effects", "src/Engine/Art"];
    public override string[] Outputs => [EffectLibrary.Folder];
    public override string[] After => ["icons"];

    public override void Run(Build build)
    {
        var library = new EffectLibrary(build.Content, fault => build.Error(fault.Place, fault.Problem));
        // Several addresses can lead to the same recipe, which needs to be played only once.
        foreach (var recipe in library.Addresses.Select(address => address.Recipe).Distinct()) build.Try(() => Play(recipe, library));
        if (library.Atlas.ShareUsed > MostOfAtlas)
            build.Error(new($"{EffectLibrary.Folder}/shapes"), $"the shapes fill {library.Atlas.ShareUsed:P0} of the atlas");

        foreach (var line in build.Content.ReadLines($"{EffectLibrary.Folder}/required.txt"))
        {
            foreach (string address in line.Words.Prepend(line.Key).SelectMany(Spelled)) build.Try(() => Require(address, library, line));
        }
        foreach (string name in BackdropArt.Names(library)) Paint(BackdropArt.Find(library, name), library);
        foreach (string name in BackdropArt.Names(library, Places.Folder)) Paint(BackdropArt.Find(library, name, Places.Folder), library);
        build.Copy(EffectLibrary.Folder);
    }

    /// <summary>
    /// "glow*+top" yields "glow1 top" to "glow5 top"; a word without a star yields a single
    /// address.
    /// </summary>
    static IEnumerable<string> Spelled(string word) =>
        Enumerable.Range(1, word.Contains('*') ? 5 : 1).Select(quality => word.Replace("*", $"{quality}").Replace('+', ' '));

    static void Require(string address, EffectLibrary library, DataLine asker)
    {
        if (library.Find(address) == null) throw asker.Error($"no effect answers to '{address}'");
    }

    static void Play(EffectRecipe recipe, EffectLibrary library)
    {
        bool endless = float.IsInfinity(recipe.Duration);
        // An endless effect whose Ahead is 1 is stopped at 4 s and may take until 19 s to end; a
        // one-shot is never stopped.
        float stopped = endless ? recipe.Ahead + EndlessPlayedFor : float.PositiveInfinity, end = recipe.EndIfStoppedAt(stopped);
        // Coming before the loop, this also refuses an infinite end, with which the loop would not
        // finish.
        if (endless ? end - stopped > LongestFarewell : end > LongestOneShot) throw recipe.Head.Error($"it takes until {end:0.0} s to end");
        // Without a flight the speed is null and the comparison false, so the recipe passes.
        if (recipe.Flight?.Speed >= FastestShot) throw recipe.Head.Error($"its speed must stay below {FastestShot}");
        if (recipe.Flight is { Hit: not "" and var hit }) Require("skill/" + hit, library, recipe.Head);

        bool seen = false;
        for (float time = 0; time < end; time += Time.FrameLength)
        {
            var (quads, area) = recipe.Measure(time, stopped);
            seen |= quads > 0;
            // The test for a finite area comes first because NaN is not greater than any limit and
            // would pass the area test.
            string? problem = !float.IsFinite(area) ? "a place that is no number"
                : quads > MostQuads ? $"{quads} quads, more than {MostQuads}"
                : area > (recipe.IsOnBoard ? MostAreaOnBoard : MostAreaInMenus) ? $"too much to draw, {area / 1e6:0.0} million square units"
                : null;
            if (problem != null) throw recipe.Head.Error($"at {time:0.00} s: {problem}");
        }
        // An effect that ends at 0 is refused here too, as the loop never runs for it.
        if (!seen) throw recipe.Head.Error("nothing of it is ever seen");
    }

    static void Paint(BackdropArt? art, EffectLibrary library)
    {
        if (art == null) return;
        using var nowhere = new SKNoDrawCanvas(Screen.Width, Screen.Height);
        art.Paint(nowhere);
        art.ReadAll("plate", line => new Game.Plate(art, line).Paint(nowhere));
        foreach (string key in (string[])["light", "fight"])
        {
            art.ReadAll(key, line =>
            {
                Require(line.Word(0), library, line);
                // The point itself is not used; the call only makes sure that the second word is
                // read as one.
                line.Point(line.Word(1));
            });
        }
    }
}
