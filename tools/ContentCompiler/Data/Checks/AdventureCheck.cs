/*
 * Compares the tables that describe the adventure with one another: stages, their rounds and
 * dialog, the traders' goods, the material drops and the boss helpers. Run groups rounds and
 * dialog into lookups once, then hands each stage its own rows for the checks of its road and its
 * story; rounds and helpers are checked by themselves afterwards. Rounds belong to a stage by the
 * pair of ID and IsHard, but dialog is matched by ID alone, so both versions of a stage are held
 * to the same lines. What is broken is reported through Tables.Expect.
 */
using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Every stage can be reached and played to its end, and every material is found somewhere.</summary>
sealed class AdventureCheck : Check
{
    /// <summary>The map has this many nodes, and stage titles such as "2-5" count in them.</summary>
    const int StagesOfAScene = 20;

    const int BagOfCards = 3, TraderGoods = 3;
    static readonly int[] OpeningTeams = [10000, 10001];

    public override void Run(Tables tables)
    {
        Table stages = tables["ChallengeLevel"], rounds = tables["LevelHero"];
        // Only the rows with IsHard 0 are counted; a hard version shares the ID of its stage and
        // would show up as a duplicate.
        tables.ExpectCounted(stages, stages.Where(stage => stage.Int("IsHard") == 0), "ID");
        tables.ExpectCounted("MapScene", "ID");
        foreach (var scene in tables["MapScene"].SkipLast(1))
            tables.Expect(scene.Ints("Level").Length == StagesOfAScene, scene, $"every scene but the last has {StagesOfAScene} stages");

        // Lookups keep the order of the rows within a group, on which the order of rounds and the
        // first speaker depend, and give an empty group for a key without rows.
        var roads = rounds.ToLookup(Version);
        // The first number of DialogStepExtra is the stage's ID. A line without numbers lands
        // under 0.
        var lines = tables["ChallengeDialog"].ToLookup(line => line.Ints("DialogStepExtra").FirstOrDefault());
        foreach (var stage in stages)
        {
            CheckRoad(tables, stage, [.. roads[Version(stage)]]);
            CheckStory(tables, stage, [.. lines[stage.Int("ID")]], roads[Version(stage)].FirstOrDefault(IsBoss));
        }
        foreach (var round in rounds) CheckRound(tables, round);
        foreach (int id in OpeningTeams) tables.Expect(rounds.Find(id) != null, rounds, $"the opening duel needs team {id}");

        // "7,2/12,1" yields "7" and "12". These are compared with the material's ID as text, so
        // both must be written alike.
        var dropped = stages.SelectMany(stage => stage["Drops"].Split('/')).Select(drop => drop.Split(',')[0]).ToHashSet();
        foreach (var material in tables["Material"])
            tables.Expect(dropped.Contains(material["ID"]), material, "no stage drops this material");
        CheckHelpers(tables);
    }

    static (int, int) Version(TableRow row) => (row.Int("ID"), row.Int("IsHard"));

    static void CheckRoad(Tables tables, TableRow stage, List<TableRow> road)
    {
        // A stage without rounds still has one step to match, so it fails instead of passing as an
        // empty sequence. Order counts as well as presence.
        var steps = Enumerable.Range(1, Math.Max(1, road.Count)).Select(number => number * ChallengeRoundInfo.CodesPerRound);
        tables.Expect(road.Select(round => round.Int("RoundID")).SequenceEqual(steps), stage, "its rounds must run 10, 20, 30 ...");

        // A round counts once, even if it both shows a card and is a trader's.
        int cards = road.Count(round => round.Int("ShowMagicCard") == 1 || KindOf(round) == ChallengeType.MysteriousTrader);
        tables.Expect(cards <= BagOfCards, stage, $"it offers {cards} magic cards, the bag holds {BagOfCards}");

        string[] stars = ["Star1", "Star2", "Star3"];
        // Only the first number of each star column names its condition, and one of the three is
        // enough.
        tables.Expect(stars.Any(star => stage.Ints(star)[0] == (int)StarType.PASSBOSS), stage, "a cleared stage must earn a star");
    }

    static void CheckStory(Tables tables, TableRow stage, List<TableRow> lines, TableRow? bossFight)
    {
        tables.Expect(lines.Exists(line => StepOf(line) == DialogStep.LevelStart), stage, "nobody speaks as it begins: see rules/story");
        tables.Expect(lines.Exists(line => StepOf(line) == DialogStep.LevelEnd), stage, "nobody speaks as it ends: see rules/story");
        if (bossFight == null) return;

        // Turns the round's code back into the plain number that dialog uses: twice CodesPerRound
        // becomes 2.
        int round = bossFight.Int("RoundID") / ChallengeRoundInfo.CodesPerRound;
        // The second number is read only for lines of the Round step, so the others may do without
        // one.
        var first = lines.Find(line => StepOf(line) == DialogStep.Round && line.Ints("DialogStepExtra")[1] == round);
        bool isBoss = first != null && (RoleType)first.Int("RoleType") == RoleType.Monster
            && first["RoleId"] == bossFight["HeroID"].Split('-')[0];
        tables.Expect(isBoss, stage, "its boss must be the first to speak at its fight: see rules/story");
    }

    static void CheckRound(Tables tables, TableRow round)
    {
        int enemies = round.Words("HeroID").Length, cells = tables["Formation"].Get(round.Int("Pos"), round)["Grids"].Split('/').Length;
        foreach (string list in (string[])["Lv", "Star", "PersonalLv"])
            tables.Expect(round.Words(list).Length == enemies, round, $"{list} needs one number for each of the {enemies} enemies");
        tables.Expect(enemies <= cells, round, $"{enemies} enemies, but their formation has {cells} cells");
        // Only a trader's TypeDes is used as a row of ChallengeEvents; in a boss fight the same
        // column holds a mark, so this return has to come before the lookup.
        if (KindOf(round) != ChallengeType.MysteriousTrader) return;

        var trader = tables["ChallengeEvents"].Get(round.Int("TypeDes"), round);
        tables.Expect(Goods(tables, trader) >= TraderGoods + BagOfCards, trader, "the trader cannot fill his shelf");
    }

    /// <summary>
    /// A Value of "4|1,2" counts the pieces of quality 4 that are in pool 1 or 2, each once even if
    /// it is in both. Any other number of parts gives 0, which fails the caller's demand for six.
    /// </summary>
    static int Goods(Tables tables, TableRow trader) => trader["Value"].Split('|') is [var quality, var pools]
        ? tables["Equip"].Count(piece => piece["Quality"] == quality && piece.Words("Pool").Intersect(pools.Split(',')).Any())
        : 0;

    static void CheckHelpers(Tables tables)
    {
        foreach (var helper in tables["HeroHelpSystemConfig"])
        {
            tables.Expect(tables["LevelHero"].Any(round => round["HeroHelpSystemConfigId"] == helper["Id"]), helper,
                "its stage has no boss fight for it to join");
            bool onOffer = tables["OrangeActivity"].Any(offer => offer["HeroID"] == helper["HeroId"]);
            // A hero without an offer is a fault only where JumpType is Activity; helpers with
            // another JumpType need none.
            tables.Expect(onOffer || (JumpType)helper.Int("JumpType") != JumpType.Activity, helper, "only orange heroes can be offered");
        }
    }

    static DialogStep StepOf(TableRow line) => (DialogStep)line.Int("DialogStep");

    /// <summary>
    /// Told by the text in TypeDes, not by the round's Type.
    /// </summary>
    static bool IsBoss(TableRow round) => round["TypeDes"] == EnemyTeam.BossMark;

    static ChallengeType KindOf(TableRow round) => (ChallengeType)round.Int("Type");
}
