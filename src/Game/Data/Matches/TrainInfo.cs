namespace Lampshore.Game;

/// <summary>The two teams of a practice battle.</summary>
public sealed class TrainInfo(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly List<TrainHeroInfo> mylist = Team(row["MyHero"]), enemylist = Team(row["EnemyHero"]);

    /// <summary>The id of the side's <see cref="Formation"/>.</summary>
    public readonly int myteamtype = row["Formation"].Ints('/', atLeast: 2)[0], enemyteamtype = row["Formation"].Ints('/')[1];

    static List<TrainHeroInfo> Team(DesignCell cell) =>
        cell.Tuples(',', '-', 5, unit => new TrainHeroInfo(unit[0], unit[1], unit[2], unit[3], unit[4] == 1));
}

public sealed record TrainHeroInfo(int id, int star, int lv, int personallv, bool ishero);
