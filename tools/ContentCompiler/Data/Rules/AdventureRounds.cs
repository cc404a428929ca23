/*
 * Fills LevelHero with one row for each round of each stage, hard versions included, because
 * ChallengeLevel and MapScene are complete before this rule runs. Apply fetches the stage's scene
 * and its band of fight settings, lets StageRound.Of split the route into rounds, and sends each
 * row to Fight or Stop. Fight has Enemies build the team, with Leaders choosing who stands in
 * front, and then adds card offers, drops and the boss's extras. Stop writes a find or a trader
 * instead.
 */
using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>The rounds of every stage: its enemies, finds and traders.</summary>
sealed class AdventureRounds : Rule
{
    /// <summary>
    /// A trader's TypeDes is this plus the number in the scene's cards column, so cards 2 gives 12.
    /// </summary>
    const int TraderEventBase = 10;

    public override string[] Makes => ["LevelHero"];

    public override void Apply(Tables tables)
    {
        foreach (var stage in tables["ChallengeLevel"])
        {
            var scene = tables["MapScene"].Get(stage.Int("scene"), stage);
            var band = StageRound.Band(stage, tables);
            foreach (var round in StageRound.Of(stage))
            {
                var row = tables["LevelHero"].Add(stage,
                    ("ID", stage["ID"]), ("IsHard", stage["IsHard"]), ("Name", stage["Name"]),
                    ("RoundID", ChallengeRoundInfo.CodesPerRound * round.Number));
                if (round.IsFight) Fight(row, round, stage, scene, band, tables);
                else Stop(row, round, stage, scene, band);
            }
        }
    }

    static void Fight(TableRow row, StageRound round, TableRow stage, TableRow scene, TableRow band, Tables tables)
    {
        // Fights count from 1 and lists from 0. StageRound.Band has already thrown if allowed,
        // offer or stars holds fewer numbers than the stage has fights.
        int allowed = band.Ints("allowed")[round.Fight - 1];
        Enemies(allowed + band.Int("outnumber"), round, stage, scene, band).WriteTo(row)
            .Set("HeroUpCount", allowed).Set("CardCount", band.Ints("offer")[round.Fight - 1])
            .Set("ShowMagicCard", stage.Ints("cardOffers").Contains(round.Fight));

        if (stage.Int("big") == 0 && stage.Int("ID") >= stage.Int("cardDropsFrom"))
            row.Set("Drop", tables["MagicCard"].Where(card => IsFound(card, stage, scene)).Select(card => card["Id"]));
        if (round.Kind != RoundKind.Boss) return;

        row.Set("TypeDes", EnemyTeam.BossMark);
        if (stage.Int("IsHard") == 0 && tables["HeroHelpSystemConfig"].FirstOrDefault(help => help["stage"] == stage["ID"]) is { } helper)
            row.Set("HeroHelpSystemConfigId", helper["Id"]);
    }

    /// <summary>No monster has a card that the stage would not offer yet.</summary>
    static bool IsFound(TableRow card, TableRow stage, TableRow scene) =>
        card.Words("pools").Contains(scene["cards"]) && card.Ints("ChallengeStage").FirstOrDefault() <= stage.Int("ID");

    /// <summary>
    /// Nobody fights here, and no place of the offer opens; but the world map draws a big stage as the first enemy of its first round:
    /// the boss.
    /// </summary>
    static void Stop(TableRow row, StageRound round, TableRow stage, TableRow scene, TableRow band)
    {
        new EnemyTeam([scene.Int("boss")], [1], band.Int("level"), band.Ints("bossFormations")[0]).WriteTo(row);
        row.Set("CardCount", 1);
        if (round.Kind == RoundKind.Find) row.Set("Type", ChallengeType.Reward).Set("TypeDes", Find(stage, scene));
        else row.Set("Type", ChallengeType.MysteriousTrader).Set("TypeDes", TraderEventBase + scene.Int("cards"));
    }

    /// <summary>What lies at the start of a big stage: the scene has one find for each of them.</summary>
    static string Find(TableRow stage, TableRow scene)
    {
        string[] finds = scene.Items(stage.Int("IsHard") == 1 ? "hardFinds" : "finds");
        // Splits the scene's stages evenly among the finds: with 20 stages and 2 finds, positions
        // 0 to 9 take the first and 10 to 19 the second. The number of finds must not exceed
        // stagesEach, or the divisor becomes 0.
        int turn = Array.IndexOf(scene.Words("Level"), stage["ID"]) / (scene.Int("stagesEach") / finds.Length);
        return finds[turn];
    }

    static EnemyTeam Enemies(int size, StageRound round, TableRow stage, TableRow scene, TableRow band)
    {
        // Shifts both the first follower and the formation from fight to fight. Stage 5, fight 2
        // gives 7, which picks index 1 of three formations.
        int turn = stage.Int("ID") + round.Fight;
        bool boss = round.Kind == RoundKind.Boss, endsScene = boss && scene.Words("Level")[^1] == stage["ID"];
        double stars = band.Numbers("stars")[round.Fight - 1] + band.Number("moreStars");
        int[] formations = band.Ints(boss ? "bossFormations" : "formations");
        int[] company = stage.Ints("company") is { Length: > 0 } own ? own : scene.Ints("monsters");
        return new(
            EnemyTeam.Muster(size, Leaders(round, stage, scene, band), company, turn),
            boss ? EnemyTeam.Guarded(size, endsScene ? band.Int("lastBossStar") : stars, stars) : EnemyTeam.Spread(size, stars),
            band.Int("level"), formations[turn % formations.Length]);
    }

    /// <summary>
    /// The last lead also serves the fights beyond the list: with two leads, fights 2 and 3 both
    /// use the second. A boss takes one of the leadCount places, so leadCount 2 in a boss fight
    /// after the first gives boss, lead, elite. When the lead is the elite itself, it is added just
    /// once. Muster cuts the list to the team's size from the end, so the order decides who stays.
    /// </summary>
    static List<int> Leaders(StageRound round, TableRow stage, TableRow scene, TableRow band)
    {
        int[] leads = stage.Ints("leads");
        if (leads.Length == 0) throw stage.Error("leads must name a monster");
        int lead = leads[Math.Min(round.Fight, leads.Length) - 1], elite = scene.Int("elite");

        List<int> leaders = round.Kind == RoundKind.Boss ? [scene.Int("boss")] : [];
        if (lead != elite) leaders.AddRange(Enumerable.Repeat(lead, band.Int("leadCount") - leaders.Count));
        if (lead == elite || round.Fight > 1) leaders.Add(elite);
        return leaders;
    }
}
