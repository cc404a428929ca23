/*
 * Joins each wave's monsters with its level and their stars, and places them on the first cells of
 * its formation.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>Gives the monsters of ranked matches their level, stars and cells.</summary>
sealed class MonsterWaves : Rule
{
    public override string[] Makes => ["MonsterRound"];

    public override void Apply(Tables tables)
    {
        foreach (var wave in tables["MonsterRound"])
        {
            int[] monsters = wave.Ints("monsters"), stars = wave.Ints("stars");
            // Zip would silently drop the surplus of the longer list.
            if (stars.Length != monsters.Length) throw wave.Error($"{monsters.Length} monsters, but stars for {stars.Length}");
            var cells = MirroredFormations.Cells(tables["Formation"].Get(wave.Int("formation"), wave));
            wave.Set("MonsterID", monsters.Zip(stars, (monster, star) => $"{monster}-{wave["level"]}-{star}"));
            // Column comes first here, unlike in Cells: row 2, column 5 becomes "5-2".
            wave.Set("Pos", cells.Take(monsters.Length).Select(cell => $"{cell.Column}-{cell.Row}"));
        }
    }
}
