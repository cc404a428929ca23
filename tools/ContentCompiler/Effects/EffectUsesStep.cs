/*
 * Completes the tables, then walks the columns listed in uses and looks up each effect that they
 * name in the effect library, under the folder of that column. Faults are reported at the table
 * row, and nothing is looked up if the tables themselves have faults.
 */
using Lampshore.ContentCompiler.Data;
using Lampshore.Engine.Effects;

namespace Lampshore.ContentCompiler;

/// <summary>Makes sure that every effect and projectile that the design tables name exists.</summary>
sealed class EffectUsesStep : Step
{
    const string None = "0", Skills = "skill/", Projectiles = "weapon/";

    /// <summary>The columns that name effects, and what the game puts before the name.</summary>
    static readonly (string Table, string Column, string Folder)[] uses =
    [
        ("Hero", "HitFx", Skills), ("Hero", "Weapon", Projectiles), ("Hero", "ReflectWeapon", Projectiles),
        ("Monster", "HitFx", Skills), ("Monster", "Weapon", Projectiles),
        ("Skill", "HitFx", Skills), ("Skill", "Weapon", Projectiles),
        ("ChessPlayerSkill", "HitFx", ""), ("Buff", "BuffFx", Skills),
    ];

    public override string Name => "effect-uses";
    public override string[] Inputs => [];
    public override string[] After => ["data", "effects"];

    public override void Run(Build build)
    {
        var library = new EffectLibrary(build.Content, fault => build.Error(fault.Place, fault.Problem));
        var tables = new Tables(build);
        if (!tables.Complete([])) return;

        foreach (var (table, column, folder) in uses)
        {
            foreach (var row in tables[table])
            {
                // A cell "0,burn" under "skill/" asks only for "skill/burn"; an empty cell splits
                // into one empty name, which is skipped.
                foreach (string name in row[column].Split(',').Where(name => name is not (None or "")))
                {
                    var recipe = library.Find(folder + name)?.Recipe;
                    tables.Expect(recipe != null, row, $"{column}: no effect answers to '{folder}{name}'");
                    // A missing recipe passes this test, since null does not match the inner
                    // pattern, so it is reported only once, by the line above.
                    tables.Expect(folder != Projectiles || recipe is not { Flight: null }, row, $"{column}: '{name}' has no line 'flight'");
                }
            }
        }
    }
}
