/*
 * Copies the script lines of every scene's story into ChallengeDialog, where Moment turns the
 * written time into a step and its key. The lines of HeroHelpSystemDialog are already in their
 * table, so they are only numbered and cast in place. Both go through Cast, which finds the
 * speaker by name and chooses the side.
 */
using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Turns dialogue written with the names of its speakers into the rows that the game plays.</summary>
sealed class Story : Rule
{
    const string Player = "你", Spark = "zu";
    const int PlayerCommander = 1;

    public override string[] Makes => ["ChallengeDialog", "HeroHelpSystemDialog"];

    public override void Apply(Tables tables)
    {
        // Index runs over all scenes joined together, so ids go on from one scene to the next
        // instead of starting again at 1.
        foreach (var (index, line) in tables["MapScene"].SelectMany(scene => Script(scene, tables)).Index())
        {
            // A route of Find, Fight, Trader, Fight turns "2" into round 4, since only fights are
            // counted in the script.
            var (step, key) = Moment(line, tables["ChallengeLevel"].Get(line.Int("stage"), line));
            Cast(tables["ChallengeDialog"].AddCopy(line, ("Id", index + 1), ("DialogStep", step), ("DialogStepExtra", key)), tables);
        }
        foreach (var (index, line) in tables["HeroHelpSystemDialog"].Index()) Cast(line.Set("Id", index + 1), tables);
    }

    /// <summary>
    /// An empty script is refused as well, so a scene cannot go without dialogue unnoticed.
    /// </summary>
    static Table Script(TableRow scene, Tables tables) =>
        tables.Sheet($"story/{scene["story"]}") is { Count: > 0 } script
            ? script
            : throw scene.Error($"there is no story '{scene["story"]}'");

    /// <summary>The game counts rounds, finds and traders among them; the script counts fights.</summary>
    static (DialogStep Step, int[] Key) Moment(TableRow line, TableRow stage) => line["when"] switch
    {
        "start" => (DialogStep.LevelStart, [stage.Int("ID")]),
        "end" => (DialogStep.LevelEnd, [stage.Int("ID")]),
        var fight => StageRound.Of(stage).Find(round => round.IsFight && $"{round.Fight}" == fight) is { } round
            ? (DialogStep.Round, [stage.Int("ID"), round.Number])
            : throw line.Error($"stage {stage["ID"]} has no fight '{fight}'"),
    };

    /// <summary>The player and zu stand on the left, everybody whom they meet on the right.</summary>
    static void Cast(TableRow line, Tables tables)
    {
        // The cases are tried in order: the two fixed speakers, then heroes, then monsters. A name
        // that a hero and a monster share therefore means the hero, and rows whose CanUse is not 1
        // are not found.
        var (role, id) = line["who"] switch
        {
            Player => (RoleType.ChessPlayer, PlayerCommander),
            Spark => (RoleType.Npc, 0),
            _ when Named("Hero") is { } hero => (RoleType.Hero, hero.Int("ID")),
            _ when Named("Monster") is { } monster => (RoleType.Monster, monster.Int("ID")),
            var name => throw line.Error($"no hero or monster is called '{name}'"),
        };
        line.Set("RoleType", role).Set("RoleId", id).Set("RoleSkin", 1).Set("TeamType", role is RoleType.Hero or RoleType.Monster);

        TableRow? Named(string table) => tables[table].FirstOrDefault(unit => unit["Name"] == line["who"] && unit.Int("CanUse") == 1);
    }
}
