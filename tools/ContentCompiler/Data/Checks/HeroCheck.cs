/*
 * Checks that the Hero table still offers the heroes that are asked for by ID, and enough of them
 * for each draw by quality, cost or vocation. Run narrows the table to usable base heroes and puts
 * every such demand to the local function Need. CheckRow then tests the form of all hero rows,
 * including those that Need leaves out.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>The heroes that the game's rules name, and the pools that its draws ask for.</summary>
sealed class HeroCheck : Check
{
    /// <summary>A ten-fold summon draws without putting back.</summary>
    const int HeroesOfAQuality = 10;

    const int AwakeningNodes = 15, StarSkills = 2, LoadingScreenMonster = 101;
    const int Active = 1, Purple = 3, Orange = 4;

    /// <summary>The heroes of the lessons' card offers, by cost.</summary>
    static readonly int[][] Scripted = [[101, 102, 301, 302, 501], [202, 211, 312, 502, 701], [221, 622]];

    static readonly int[] WithFeats = [121, 231, 322, 402, 421, 431, 511, 521, 602, 623, 702, 721, 901, 902, 903];

    public override void Run(Tables tables)
    {
        var heroes = tables["Hero"];
        // Only IDs below 1000 with CanUse 1 can meet a demand, so switching off a hero may break a
        // rule that names it or a pool it helped to fill.
        var usable = heroes.Where(hero => hero.Int("ID") < 1000 && hero.Int("CanUse") == 1).ToList();

        foreach (var (index, ids) in Scripted.Index())
        {
            // The position of the inner array gives the cost: 202 stands in the second, so it must
            // cost 2.
            foreach (int id in ids) Need(1, hero => hero.Int("ID") == id && hero.Int("Cost") == index + 1, $"id {id} and cost {index + 1}");
        }
        foreach (int id in WithFeats) Need(1, hero => hero.Int("ID") == id, $"id {id}");
        for (int quality = 1; quality <= Orange; quality++)
            Need(HeroesOfAQuality, hero => hero.Int("Quality") == quality, $"quality {quality}");
        Need(1, hero => hero.Int("Quality") == Purple && hero.Int("Cost") == 1, "quality 3 and cost 1");
        for (int vocation = 1; vocation <= 5; vocation++)
        {
            Need(2, hero => hero.Int("Vocation") == vocation && hero.Int("Quality") == Orange && hero.Int("Cost") < 3,
                $"vocation {vocation}, quality 4 and a cost below 3");
        }

        foreach (var hero in heroes) CheckRow(tables, hero);
        tables.Expect(tables["Monster"].Find(LoadingScreenMonster) != null, tables["Monster"],
            "the tower's loading screen shows monster 101");

        // Reports against the table, since a missing hero has no row to blame.
        void Need(int least, Func<TableRow, bool> fits, string what) =>
            tables.Expect(usable.Count(fits) >= least, heroes, $"the game needs {least} or more usable base heroes with {what}");
    }

    static void CheckRow(Tables tables, TableRow hero)
    {
        tables.Expect(hero.Ints("Awaken").Length == AwakeningNodes, hero, $"a hero needs {AwakeningNodes} awakening nodes");
        // StarSkill is a flat list of pairs: 5, 1, 9, 0 becomes [5, 1] and [9, 0].
        int[][] starSkills = [.. hero.Ints("StarSkill").Chunk(2)];
        tables.Expect(starSkills.Length <= StarSkills, hero, $"a hero has at most {StarSkills} star skills");
        // Only a pair ending in 1 has its first number looked up in Skill; of the pairs above that
        // is 5, while 9 is left alone.
        foreach (int[] pair in starSkills.Where(pair => pair is [_, 1]))
            tables.Expect(tables["Skill"].Get(pair[0], hero).Int("UseType") != Active, hero, "a star skill cannot be a main skill");
    }
}
