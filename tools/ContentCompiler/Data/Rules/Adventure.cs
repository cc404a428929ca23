namespace Lampshore.ContentCompiler.Data;

/// <summary>Shares the stages out among the scenes, adds their hard versions and works out what follows from their rounds.</summary>
sealed class Adventure : Rule
{
    public override string[] Makes => ["MapScene", "ChallengeLevel"];

    public override void Apply(Tables tables)
    {
        Table scenes = tables["MapScene"], stages = tables["ChallengeLevel"];
        var shares = stages.Chunk(scenes.Settings.Int("stagesEach")).ToList();
        if (shares.Count != scenes.Count) throw scenes.Settings.Error($"the stages fill {shares.Count} scenes, not {scenes.Count}");

        foreach (var (scene, share) in scenes.Zip(shares))
        {
            scene.Set("Level", share.Select(stage => stage["ID"]));
            foreach (var stage in share) LayOut(stage, scene, tables);
            var big = share.Where(stage => stage.Int("big") == 1).ToList();
            foreach (var (index, stage) in big.Index())
            {
                var materials = scene.Ids("materials").Where((_, turn) => turn % big.Count == index);
                // Left as formulas, so that the hard version drops its own count.
                stage.Set("Drops", string.Join('/', materials.Select(material => material + ",${dropChance},${dropCount}")));
                stages.AddCopy(stage, ("IsHard", true));
            }
        }
    }

    static void LayOut(TableRow stage, TableRow scene, Tables tables)
    {
        stage.Set("scene", scene["ID"]).Set("route", scene[stage.Int("big") == 1 ? "bigRoute" : "smallRoute"]).Set("Drops", 0);
        var rounds = StageRound.Of(stage);
        var band = StageRound.Band(stage, tables);
        int[] income = band.Ints("income");

        // The first number is what the run starts with; every later one is paid only when the round before it was a fight.
        var paid = rounds.SkipLast(1).Select(before => before.IsFight ? income.ElementAtOrDefault(before.Fight) : 0);
        stage.Set("rounds", rounds.Count).Set("InitHp", band["hitPoints"]).Set("InitCoin", paid.Prepend(income[0]));
    }
}
