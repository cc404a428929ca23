namespace Lampshore.ContentCompiler.Data;

/// <summary>Tells where the materials of a treasure are found.</summary>
sealed class GainWays : Rule
{
    const int StagesInChapter = 20;

    public override string[] Makes => ["PersonalEquip"];

    public override void Apply(Tables tables)
    {
        foreach (var hero in tables["Hero"].Where(hero => hero["ID"] == hero["Personal"]))
        {
            var treasure = tables["PersonalEquip"].Get(hero.Int("Personal"), hero);
            treasure.Set("GainWay", Of(tables, treasure.Ints("Compose")));
        }
    }

    /// <summary>The stages that drop any of the materials, labelled as on the map.</summary>
    public static IEnumerable<string> Of(Tables tables, int[] materials) => tables["ChallengeLevel"]
        .Where(stage => stage["Drops"].Split('/').Any(drop => materials.Any(id => drop.StartsWith($"{id},"))))
        .Select(stage => stage.Int("ID") - 1).Distinct().Order()
        .Select(index => $"冒险{index / StagesInChapter + 1}-{index % StagesInChapter + 1}");
}
