/*
 * Completes the design tables, gathers what they and the projectiles name as pairs of a place and
 * an asset, and reports each asset that Exists cannot find. A second pass makes sure that the
 * figure of each monster has its skill animation. Sounds are looked up in the build output, so the
 * sound step has to run before this one.
 */
using Lampshore.Engine.Art;
using Lampshore.Engine.Audio;
using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Refuses a figure, picture, effect or sound that a design table or a projectile names and the content lacks.</summary>
sealed class UsesStep : Step
{
    const string Projectiles = "weapon/", ProjectileSounds = "battle/weapon/";

    public override string Name => "uses";
    public override string[] Inputs => [];
    public override string[] After => ["data", "effects", "figures", "iconlines", "sound"];

    public override void Run(Build build)
    {
        var tables = new Tables(build);
        // Complete has already reported the faults when it returns false, and the lookups in Check
        // need cells that fit their forms.
        if (tables.Complete([])) Check(build, tables);
    }

    public static void Check(Build build, Tables tables)
    {
        var effects = new EffectLibrary(build.Content, fault => build.Error(fault.Place, fault.Problem));
        foreach (var (place, asset) in NamedInCells(tables).Concat(Figures(tables)).Concat(NamedByProjectiles(effects)))
            tables.Expect(Exists(asset), place, $"there is no {asset.Kind} '{asset.Address}'");

        // Its hits are counted there, to share the damage among them. Every hero casts with the same animation.
        foreach (var monster in tables["Monster"])
        {
            var figure = FigureLibrary.Shared.LoadOrEmpty($"monster/{monster["SkeletonID"]}");
            tables.Expect(figure.FindAnimation(monster["SkillAni"]) != null, monster,
                $"its figure lacks '{monster["SkillAni"]}', so each hit of its skill would do the whole damage");
        }

        // The arm for projectiles must stand before the one for other effects: under "weapon/" an
        // effect counts only if its recipe has a flight. The last arm takes the sounds.
        bool Exists(Asset asset) => asset.Kind switch
        {
            Asset.Figure => Figure.IsDefined(asset.Address),
            Asset.Picture => Icons.Has(asset.Address) || Portraits.Has(asset.Address) || Places.Has(asset.Address),
            Asset.Effect when asset.Address.StartsWith(Projectiles) => effects.Find(asset.Address)?.Recipe.Flight != null,
            Asset.Effect => effects.Find(asset.Address) != null,
            _ => build.Output.Exists($"{Sound.EffectsFolder}/{asset.Address}{SoundFile.Extension}"),
        };
    }

    static IEnumerable<(Place, Asset)> Figures(Tables tables) => FigureHeights.Figures(tables)
        .Concat(tables["ChessPlayerInfo"].Select(row => (Row: row, Figure: $"commander/{row["ID"]}")))
        .Select(unit => (unit.Row.Place, new Asset(Asset.Figure, unit.Figure)));

    /// <summary>
    /// Reading a cell through the row falls back on the file's defaults and fills in formulas, so
    /// an asset that only a default names is found too.
    /// </summary>
    static IEnumerable<(Place, Asset)> NamedInCells(Tables tables) =>
        from table in tables.Schema.Tables.Values
        from row in tables[table.Name]
        from column in table.Columns
        from asset in column.Value.Assets(row[column.Key], tables)
        select (row.Place, asset);

    /// <summary>
    /// A flight with the sound "whoosh" asks for "battle/weapon/whoosh", and a fault is shown at
    /// the head of the recipe.
    /// </summary>
    static IEnumerable<(Place, Asset)> NamedByProjectiles(EffectLibrary effects) =>
        from address in effects.Addresses
        let sound = address.Recipe.Flight?.Sound
        where !string.IsNullOrEmpty(sound)
        select (address.Recipe.Head.Place, new Asset(Asset.Sound, ProjectileSounds + sound));
}
