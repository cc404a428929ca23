/*
 * Builds the treasure side of a base hero: AddTreasure grows a copy of the main skill under the id
 * that the PersonalEquip row names, then fills in that row's materials and effect text. Sentence
 * words the new skill's description from templates in the heroes settings.
 */
namespace Lampshore.ContentCompiler.Data;

partial class Heroes
{
    /// <summary>
    /// Ends the ids of a treasure's grown buffs, so buff 30 becomes 309. Advanced forms end theirs
    /// in their number of steps, which must stay different.
    /// </summary>
    const int TreasureDigit = 9;

    /// <summary>The target count that stands for "all in range".</summary>
    const int Everybody = 99;

    static void AddTreasure(Tables tables, TableRow hero, TableRow mainSkill)
    {
        var settings = Settings(tables);
        var treasure = tables["PersonalEquip"].Get(hero.Int("Personal"), hero);
        double factor = settings.Numbers("treasure")[hero.Int("Quality") - 1];
        var skill = AddGrownSkill(tables, mainSkill, treasure.Int("Skill"), factor, TreasureDigit);
        int kind = skill.Int("DamageType");

        // AddGrownSkill leaves a summon's DamageValue alone, so it is set here. Other skills gain
        // a share of their grown first value per level: 120 at 0.05 gives 6.
        if (kind == Summon) skill.Set("DamageValue", settings["treasureSummon"]);
        else skill.Set("RankPer", Formula.Round(skill.Ints("DamageValue")[0] * settings.Number("perLevel"), 0.01));
        skill.Set("Name", settings["treasureName"].Replace("<skill>", mainSkill["Name"])).Set("Des", Sentence(tables, skill));

        var materials = tables["Material"].Where(material => material.Has("treasureOf") && material["treasureOf"] == hero["Vocation"]);
        treasure.Set("Compose", materials.Select(material => material.Int("ID")));
        treasure.Set("EffectDes", settings["effect"].Replace("<skill>", mainSkill["Name"]).Replace("<gain>", settings[$"gain{kind}"]));
    }

    static string Sentence(Tables tables, TableRow skill)
    {
        var settings = Settings(tables);
        int[] counts = skill.Ints("TargetValue");
        // Targets of 2 to 3 read "2至3"; equal ends read as one number.
        string count = counts[0] == counts[^1] ? $"{counts[0]}" : $"{counts[0]}至{counts[^1]}";
        var extras = Buffs(tables, skill).Skip(skill.Int("DamageType") == BuffsOnly ? 1 : 0); // there the first is the sentence itself
        string notes = string.Join('、', extras.Select(buff => buff["Note"]));
        return settings[$"sentence{skill["DamageType"]}"]
            .Replace("<targets>", settings[counts[0] == Everybody ? "inRange" : $"targets{skill["TargetType"]}"])
            .Replace("<count>", count)
            .Replace("<extras>", notes.Length > 0 ? settings["extras"].Replace("<notes>", notes) : "")
            .Replace("<buff>", skill.Words("BuffList")[0]);
    }
}
