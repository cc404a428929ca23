/*
 * Derives the LevelHero rows of the boss tower from the sheet "tower", whose rows each describe
 * one difficulty. Apply walks the floors of a difficulty, and AddFloor adds one row for each
 * monster and then each boss, with an enemy team written into it.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>The fights that the floors of the boss tower draw from.</summary>
sealed class TowerFights : Rule
{
    public const int IdsPerFloor = 100;

    public override string[] Makes => ["LevelHero"];

    /// <summary>A floor draws from the rows whose id divided by <see cref="IdsPerFloor"/> is this.</summary>
    public static int Block(int difficulty, int floor) => 10 * difficulty + floor;

    public override void Apply(Tables tables)
    {
        foreach (var difficulty in tables.Sheet("tower"))
        {
            // Setting the floor on a copy lets the sheet's formulas refer to it, since cells are
            // worked out only when they are read.
            for (int floor = 1; floor <= difficulty.Words("enemies").Length; floor++)
                AddFloor(tables, difficulty.Copy().Set("floor", floor), floor);
        }
    }

    static void AddFloor(Tables tables, TableRow plan, int floor)
    {
        int[] monsters = plan.Ints("monsters"), formations = plan.Ints("formations");
        int size = plan.Int("size");
        double stars = plan.Number("average");
        foreach (var (index, leader) in monsters.Concat(plan.Ints("bosses")).Index())
        {
            bool boss = index >= monsters.Length;
            // Difficulty 2, floor 3 gives block 23 and ids from 2300. Up to 100 fights a floor and
            // ten floors a difficulty keep the ids apart.
            var row = tables["LevelHero"].Add(plan,
                ("ID", IdsPerFloor * Block(plan.Int("difficulty"), floor) + index), ("Name", tables["Monster"].Get(leader, plan)["Name"]),
                ("TypeDes", boss ? EnemyTeam.BossMark : "0"), ("Reward", plan[boss ? "bossPay" : "pay"]));
            new EnemyTeam(
                EnemyTeam.Muster(size, boss ? [leader] : [leader, leader], monsters, index + floor),
                boss ? EnemyTeam.Guarded(size, plan.Number("bossStar"), stars) : EnemyTeam.Spread(size, stars),
                plan.Int("level"), formations[index % formations.Length]).WriteTo(row);
        }
    }
}
