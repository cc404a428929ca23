/*
 * Gives every AI row a name and a deck, both drawn from one random generator seeded by the
 * player's id, and writes the deck to CardGroup. The names already taken are shared across the
 * loop, so the order of the players also affects who gets which name. NetAI is filled last, so
 * that its copies are made from named players.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>Names the computer players, deals their decks and picks those that also play online.</summary>
sealed class ComputerPlayers : Rule
{
    /// <summary>How many heroes of cost 1, 2 and 3 a deck holds.</summary>
    public static readonly int[] DeckPlaces = [5, 5, 2];

    const int Warrior = 1, FirstQualityWithTreasure = 3;

    public override string[] Makes => ["AI", "NetAI", "CardGroup"];

    public override void Apply(Tables tables)
    {
        var players = tables["AI"];
        HashSet<string> names = [];
        foreach (var player in players)
        {
            // Seeded by the id, so that every build gives the same players.
            var dice = new Random(player.Int("ID"));
            player.Set("Name", NewName(tables["Name"], names, dice) ?? throw player.Error("Name.txt has no name left for this player"));
            var deck = Deal(tables["Hero"], player, dice);
            tables["CardGroup"].Add(player,
                ("ID", player["CardGroup"]), ("Card", deck.Select(hero => $"{hero["ID"]}-{player["cardLevel"]}")),
                ("PersonalEquipLv", deck.Select(hero => hero.Int("Quality") >= FirstQualityWithTreasure ? player["treasureLevel"] : "0")));
        }

        // Ranks fall in table order: three online players get 3, 2 and 1.
        var online = players.Where(player => player.Int("ID") % player.Int("onlineEvery") == 0).ToList();
        foreach (var (index, player) in online.Index()) tables["NetAI"].AddCopy(player, ("RankNumber", online.Count - index));
    }

    /// <summary>
    /// The predicate also records the name it accepts, so no later player can get it. Only as many
    /// pairs are tried as there are rows, and null means that all were taken.
    /// </summary>
    static string? NewName(Table halves, HashSet<string> taken, Random dice)
    {
        var firsts = Shuffled(halves, dice);
        var seconds = Shuffled(halves, dice);
        return firsts.Zip(seconds, (first, second) => first["Name01"] + second["Name02"]).FirstOrDefault(taken.Add);
    }

    static List<TableRow> Deal(Table heroes, TableRow player, Random dice)
    {
        int[] qualities = player.Ints("qualities");
        int theme = player.Int("theme");
        // The sort is stable, so equally close heroes stay shuffled, and DistinctBy then keeps the
        // closest form of each base hero. For quality 2, a hero with forms 1, 2 and 4 enters as
        // form 2.
        var forms = Shuffled(heroes, dice).OrderBy(Distance).DistinctBy(hero => hero["base"]).ToList();

        List<TableRow> deck = [];
        Fill(Warrior, player.Int("warriors"));
        Fill(theme, player.Int("themed"));
        // False sorts before true, so among equally close heroes the places left go first to those
        // outside the theme.
        foreach (var hero in forms.OrderBy(Distance).ThenBy(hero => hero.Int("Vocation") == theme)) Offer(hero);
        return [.. deck.OrderBy(hero => hero.Int("Cost"))];

        int Distance(TableRow hero) => qualities.Min(quality => Math.Abs(quality - hero.Int("Quality")));

        void Fill(int vocation, int count)
        {
            bool Fits(TableRow hero) => hero.Int("Vocation") == vocation && Distance(hero) == 0;
            // TakeWhile counts the deck anew before each hero, so it stops once enough are in.
            // Full cost places can leave it short.
            foreach (var hero in forms.Where(Fits).TakeWhile(_ => deck.Count(Fits) < count)) Offer(hero);
        }

        void Offer(TableRow hero)
        {
            // A cost outside 1 to 3 has 0 places, so such a hero is never dealt.
            int places = DeckPlaces.ElementAtOrDefault(hero.Int("Cost") - 1);
            if (!deck.Contains(hero) && deck.Count(held => held["Cost"] == hero["Cost"]) < places) deck.Add(hero);
        }
    }

    static TableRow[] Shuffled(Table table, Random dice)
    {
        TableRow[] rows = [.. table];
        dice.Shuffle(rows);
        return rows;
    }
}
