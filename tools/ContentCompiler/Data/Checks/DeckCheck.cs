/*
 * Checks the tables behind a player's choices before a match: prepared decks, vocation synergies,
 * formations and commanders. Run tests fixed rows and whole-table order itself and passes each
 * deck and formation to its own method. Several rules depend on the order of the rows, so sorting
 * a table differently can break them.
 */
using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>What a player takes into a match: deck, synergies, formation, commander.</summary>
sealed class DeckCheck : Check
{
    const int StarterDeck = 1, Vocations = 5, Commanders = 7;
    static readonly int[] ScriptedFormations = [1, 8];

    public override void Run(Tables tables)
    {
        tables.Expect(tables["CardGroup"].Find(StarterDeck) != null, tables["CardGroup"], "row 1 must be the starter deck");
        foreach (var deck in tables["CardGroup"]) CheckDeck(tables, deck);
        foreach (var formation in tables["Formation"]) CheckFormation(tables, formation);
        // A missing row gives null, which is not 1, so it fails just like a formation that is not
        // in use.
        foreach (int id in ScriptedFormations)
            tables.Expect(tables["Formation"].Find(id)?.Int("Using") == 1, tables["Formation"], $"the lessons offer formation {id}");

        var synergies = tables["VocationSkill"];
        for (int vocation = 1; vocation <= Vocations; vocation++)
        {
            // Comparing with the sorted, distinct copy demands a strict rise in table order: 2, 4,
            // 6 passes, 2, 2, 4 and 4, 2 do not.
            int[] needs = [.. synergies.Where(row => row.Int("Vocation") == vocation).Select(row => row.Int("UseCondition"))];
            tables.Expect(needs.Length is 2 or 3 && needs.SequenceEqual(needs.Distinct().Order()), synergies,
                $"vocation {vocation} needs two or three synergies that ask for more and more heroes");
        }

        var commanders = tables["ChessPlayerInfo"];
        tables.Expect(commanders.Select(row => row.Int("ID")).SequenceEqual(Enumerable.Range(0, Commanders)), commanders,
            $"the screens count on the ids 0 to {Commanders - 1} in order");
        foreach (var row in commanders) tables.Expect(row.Int("Price") + row.Int("DiamondPrice") > 0, row, "a commander needs a price");
    }

    static void CheckDeck(Tables tables, TableRow deck)
    {
        // The hero's ID is the part of a card before the '-', and Get resolves it to the hero's
        // row.
        TableRow[] heroes = [.. deck.Words("Card").Select(card => tables["Hero"].Get(int.Parse(card.Split('-')[0]), deck))];
        // The position in DeckPlaces stands for a cost: index 0 counts the heroes of cost 1.
        var places = ComputerPlayers.DeckPlaces.Select((_, index) => heroes.Count(hero => hero.Int("Cost") == index + 1));
        tables.Expect(places.SequenceEqual(ComputerPlayers.DeckPlaces), deck, "a deck holds five heroes of cost 1, five of 2 and two of 3");
        // IDs that differ by whole thousands are the same hero, so 101 and 1101 together count as
        // a duplicate.
        tables.Expect(heroes.DistinctBy(hero => hero.Int("ID") % 1000).Count() == heroes.Length, deck, "a hero is in the deck twice");
        tables.Expect(deck.Ints("PersonalEquipLv").Length == heroes.Length, deck, "every card needs its treasure level");
    }

    static void CheckFormation(Tables tables, TableRow formation)
    {
        var cells = MirroredFormations.Cells(formation);
        bool own = formation.Int("Using") == 1;
        int needed = tables.Tuning.HeroGridNum() + 1;
        // Repeated cells count once, so a duplicate cannot make up the number.
        tables.Expect(cells.Distinct().Count() >= needed, formation, $"a formation needs {needed} different cells");
        // The comparison with own works both ways: a formation in use must stay left of
        // FirstRivalColumn, any other must lie in that column or beyond.
        tables.Expect(cells.All(cell => BoardLayout.Cells.Contains(cell) && cell.Column < BoardLayout.FirstRivalColumn == own), formation,
            "a cell lies outside the formation's half of the board");
        tables.Expect(formation.Ints("VocationRuler").Distinct().Count() == Vocations, formation, "a vocation would be left off the board");
    }
}
