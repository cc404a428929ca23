/*
 * Looks up sound names in the build's output and reports those without a file; it writes nothing
 * itself. Run first goes through the flights of the effect recipes, then through the asset columns
 * of the design tables. Both passes carry on after a missing sound, so that one run can report
 * several.
 */
using Lampshore.ContentCompiler.Data;
using Lampshore.Engine.Audio;
using Lampshore.Engine.Effects;

namespace Lampshore.ContentCompiler;

/// <summary>Makes sure that every sound that a design table or a projectile names exists.</summary>
sealed class SoundUsesStep : Step
{
    const string Projectiles = "battle/weapon/";

    public override string Name => "sound-uses";
    public override string[] Inputs => ["tools/ContentCompiler/SoundUsesStep.cs"];
    /// <summary>
    /// Run reads what these steps write, so they must come first. Their changes also make this step
    /// run again, which is why the inputs name just its own code.
    /// </summary>
    public override string[] After => ["data", "effects", "sound"];

    public override void Run(Build build)
    {
        bool Exists(string name) => build.Output.Exists($"{Sound.EffectsFolder}/{name}{SoundFile.Extension}");

        var library = new EffectLibrary(build.Content, fault => build.Error(fault.Place, fault.Problem));
        foreach (var recipe in library.Addresses.Select(address => address.Recipe))
        {
            // A flight names its sound below the projectiles' folder: "arrow" stands for
            // "battle/weapon/arrow". An empty name means no sound and is passed over.
            if (recipe.Flight is { Sound: not "" and var name } && !Exists(Projectiles + name))
                build.Error(recipe.Head.Place, $"there is no sound '{Projectiles}{name}'");
        }

        var tables = new Tables(build);
        if (!tables.Complete([])) return;
        // One cell may hold several assets, and each sound among them gets a row here. The query
        // runs only when the loop below goes through it.
        var named =
            from table in tables.Schema.Tables.Values
            from row in tables[table.Name]
            from column in table.Columns
            from asset in column.Value.Assets(row[column.Key], tables)
            where asset.Kind == "sound"
            select (row, column.Key, asset.Address);
        foreach (var (row, column, name) in named) tables.Expect(Exists(name), row, $"{column}: there is no sound '{name}'");
    }
}
