namespace Lampshore.ContentCompiler.Data;

/// <summary>The monsters of one fight. The first one is the figure that the map shows.</summary>
sealed record EnemyTeam(int[] Monsters, int[] Stars, int Level, int Formation)
{
    public const string BossMark = "boss";

    const int HighestStar = 3;

    /// <summary>The leaders, then the others in turn from <paramref name="firstTurn"/> on.</summary>
    public static int[] Muster(int size, IEnumerable<int> leaders, int[] others, int firstTurn) =>
        [.. leaders.Concat(Enumerable.Range(firstTurn, size).Select(turn => others[turn % others.Length])).Take(size)];

    /// <summary>Whole stars that come closest to an average, the higher ones first.</summary>
    public static int[] Spread(int size, double average)
    {
        int total = (int)Formula.Round(size * Math.Min(average, HighestStar));
        return [.. Enumerable.Range(0, size).Select(place => total / size + (place < total % size ? 1 : 0))];
    }

    /// <summary>The stars of a boss and of the guards behind it.</summary>
    public static int[] Guarded(int size, double boss, double guards) => [.. Spread(1, boss), .. Spread(size - 1, guards)];

    public TableRow WriteTo(TableRow round) => round
        .Set("HeroID", Monsters.Select(monster => $"{monster}-0")).Set("Star", Stars).Set("Pos", Formation)
        .Set("Lv", Monsters.Select(_ => Level)).Set("PersonalLv", Monsters.Select(_ => 0));
}
