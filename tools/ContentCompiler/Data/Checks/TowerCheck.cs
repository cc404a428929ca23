/*
 * Checks the boss tower in two passes: one over the 18 pairs of difficulty and floor, which need a
 * map in BCMap and fights in LevelHero, and one over the maps themselves, whose nodes must have
 * the right number, kinds and end.
 */
using Lampshore.Game;
using static Lampshore.Game.BCRoundType;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Every floor of the boss tower has a map that can be walked and fights to draw from.</summary>
sealed class TowerCheck : Check
{
    const int Difficulties = 6, Floors = 3, Nodes = 18;

    public override void Run(Tables tables)
    {
        var maps = tables["BCMap"];
        // The quotient of a fight's ID must equal what TowerFights.Block gives for its floor, as
        // that is the key used below.
        var fights = tables["LevelHero"].ToLookup(fight => fight.Int("ID") / TowerFights.IdsPerFloor, fight => fight["TypeDes"]);
        var floors = Enumerable.Range(1, Difficulties).SelectMany(_ => Enumerable.Range(1, Floors), ValueTuple.Create);
        foreach (var (difficulty, floor) in floors)
        {
            string where = $"floor {floor} of difficulty {difficulty}";
            tables.Expect(maps.Any(map => map.Int("Degree") == difficulty && map.Int("Level") == floor), maps, $"{where} has no map");
            // Comparing by a yes or no leaves at most two marks, so a count of 2 means that both
            // kinds are present.
            var kinds = fights[TowerFights.Block(difficulty, floor)].DistinctBy(mark => mark == EnemyTeam.BossMark);
            tables.Expect(kinds.Count() == 2, tables.Sheet("tower"), $"{where} needs a boss and an ordinary fight");
        }

        foreach (var map in maps)
        {
            BCRoundType[] nodes = [.. map.Ints("Map").Cast<BCRoundType>()];
            tables.Expect(nodes is { Length: Nodes } and [.., BOSS], map, $"a floor has {Nodes} nodes and ends with its boss");
            // The boss at the end is left out here, so a second boss earlier on the road fails.
            tables.Expect(nodes.SkipLast(1).All(node => node is FIGHT or HELPER or SPRING or MYSTERY), map, "a node would block the road");
        }
    }
}
