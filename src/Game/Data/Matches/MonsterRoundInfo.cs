/*
 * Turns one database row into a wave of monsters, splitting each monster's joined numbers into
 * lists that share an index.
 */
using System.Numerics;

namespace Lampshore.Game;

/// <summary>A wave of monsters. Ids, levels, stars and positions are parallel lists.</summary>
public sealed class MonsterRoundInfo
{
    public int id;
    public string name = "";
    public List<int> monsterlist = [], monsterlvlist = [], monsterstarlist = [];
    public List<Vector2> poslist = [];
    public List<int> droplist = [];

    internal static MonsterRoundInfo Read(DesignRow row)
    {
        // A cell "101-5-3,102-6-4" gives the ids 101 and 102, the levels 5 and 6 and the stars 3
        // and 4. Index 1 is the second monster in all three lists, so none of them may be sorted
        // or filtered alone.
        var monsters = row["MonsterID"].Tuples(',', '-', 3, idLevelStar => idLevelStar);
        return new()
        {
            id = row.Int("ID"),
            name = row.Text("Name"),
            monsterlist = monsters.ConvertAll(monster => monster[0]),
            monsterlvlist = monsters.ConvertAll(monster => monster[1]),
            monsterstarlist = monsters.ConvertAll(monster => monster[2]),
            poslist = row["Pos"].Tuples(',', '-', 2, cell => new Vector2(cell[0], cell[1])),
            droplist = row.OptionalOrZero("Drop").Ints(),
        };
    }
}

/// <summary>One unit of an opposing team.</summary>
public sealed record MonsterIdStarInfo(int monsterId, int star, bool isHero);
