/*
 * Derives a base hero's radar chart, awakening list, star skills, treasure and advanced forms, in
 * that order. AddForm comes last because it copies the hero row that the earlier steps fill.
 * Treasures and forms both go through AddGrownSkill, which copies the main skill and those of its
 * buffs that grow. Numbers and texts come from the heroes sheet, whose settings hold the factors
 * and whose rows say how much each kind of buff counts for control and support.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>Everything that follows from a base hero: radar chart, awakening list, treasure, advanced forms.</summary>
sealed partial class Heroes : Rule
{
    const int BuffsOnly = 0, Damage = 1, Summon = 3;
    const int ComesWithMainSkill = 4;
    const int BestQuality = 4;
    const int DamageStep = 5;

    public override string[] Makes => ["Hero", "Skill", "Buff", "PersonalEquip"];

    public override void Apply(Tables tables)
    {
        // Forms are added to the same table below, so the loop needs a fixed list. It also keeps
        // the forms out of the lowest and highest values that Radar compares with.
        TableRow[] bases = [.. tables["Hero"]];
        foreach (var hero in bases)
        {
            var skill = tables["Skill"].Get(hero.Int("Skill"), hero).Set("Qualified", hero["Quality"]).Set("DesDetail", hero["Des"]);
            hero.Set("Property", Radar(tables, hero, skill, bases));
            hero.Set("Awaken", tables["Awaken"].Where(node => node["vocation"] == hero["Vocation"]).Select(node => node.Int("ID")));
            AimStarSkills(tables, hero, skill);
            AddTreasure(tables, hero, skill);
            // A hero born with quality 2 gets forms 3 and 4; one born with 4 gets none.
            for (int quality = hero.Int("Quality") + 1; quality <= BestQuality; quality++) AddForm(tables, hero, skill, quality);
        }
    }

    /// <summary>A star skill that comes with the main skill reaches the same targets, and in this hero's copy it says so.</summary>
    static void AimStarSkills(Tables tables, TableRow hero, TableRow mainSkill)
    {
        const int CopyDigit = 8, FirstStar = 2;
        int[] gifts = hero.Ints("StarSkill");
        // The list is read in pairs, a skill id and a number, and pairs whose number is 0 are
        // passed over. The first pair belongs to star 2, so i = 2 means star 3.
        for (int i = 0; i < gifts.Length; i += 2)
        {
            if (gifts[i + 1] == 0) continue;
            var gift = tables["Skill"].Get(gifts[i], hero);
            if (gift.Int("UseType") != ComesWithMainSkill || gift["TargetType"] == mainSkill["TargetType"]) continue;

            // Hero 12 gets skill 128 here, with buff 1280 below.
            int id = hero.Int("ID") * 10 + CopyDigit, star = FirstStar + i / 2;
            // Takes the target count that the main skill has at that star, or its last one when
            // the list is shorter: counts 1, 2 at star 3 give 2.
            int[] counts = mainSkill.Ints("TargetValue");
            (string, object)[] aim = [("TargetType", mainSkill["TargetType"]), ("TargetValue", counts[Math.Min(star, counts.Length) - 1])];
            // Throws unless the gift has exactly one buff.
            var buff = Buffs(tables, gift).Single();
            var ownBuff = tables["Buff"].AddCopy(buff, [("ID", id * 10), ("BuffType", buff["BuffType"]), .. aim]);
            tables["Skill"].AddCopy(gift, [("ID", id), ("Icon", gift["Icon"]), ("BuffList", ownBuff["ID"]), .. aim]);
            gifts[i] = id;
        }
        hero.Set("StarSkill", string.Join('/', gifts.Chunk(2).Select(gift => string.Join(',', gift))));
    }

    static TableRow Settings(Tables tables) => tables.Sheet("heroes").Settings;

    /// <summary>
    /// An id of 0 stands for no buff, so a list of just 0 gives an empty array.
    /// </summary>
    public static TableRow[] Buffs(Tables tables, TableRow skill) =>
        [.. skill.Ints("BuffList").Where(id => id > 0).Select(id => tables["Buff"].Get(id, skill))];

    /// <summary>
    /// Returns attack, defence, health, control and support, each raised by least and capped at
    /// 100. With least 20, a hero midway between the weakest and the strongest base gets 80 × 0.5 +
    /// 20 = 60. Control and support add up the sheet's rows for each buff, so two buffs of one kind
    /// count twice.
    /// </summary>
    static IEnumerable<double> Radar(Tables tables, TableRow hero, TableRow skill, TableRow[] bases)
    {
        var sheet = tables.Sheet("heroes");
        int least = sheet.Settings.Int("least");
        int aid = skill.Int("DamageType") is BuffsOnly or Damage ? 0 : sheet.Settings.Int("aid");
        var gains = Buffs(tables, skill).SelectMany(buff => sheet.Where(row => row.Ints("kinds").Contains(buff.Int("BuffType")))).ToList();
        double[] values = [Rank("Att"), Rank("Def"), Rank("Hp"), gains.Sum(g => g.Int("control")), aid + gains.Sum(g => g.Int("support"))];
        return values.Select(value => Math.Min(100, least + Formula.Round(value)));

        double Rank(string column)
        {
            double lowest = bases.Min(row => row.Int(column)), highest = bases.Max(row => row.Int(column));
            // The divisor is at least 1, so when all bases are equal the result is 0 instead of a
            // division by zero.
            return (100 - least) * (hero.Int(column) - lowest) / Math.Max(highest - lowest, 1);
        }
    }

    /// <summary>
    /// Quality 3 of hero 12 gets id 3012. Qualified keeps the quality the hero was born with, which
    /// OrangeOffers relies on.
    /// </summary>
    static void AddForm(Tables tables, TableRow hero, TableRow skill, int quality)
    {
        var settings = Settings(tables);
        int born = hero.Int("Quality"), steps = quality - born;
        var form = tables["Hero"].AddCopy(hero,
            ("ID", hero.Int("ID") + 1000 * quality), ("Quality", quality), ("Qualified", born),
            ("Name", $"{hero["Name"]}·{settings.Words("titles")[quality - 1]}"),
            ("Scale", Formula.Round(hero.Number("Scale") * Math.Pow(settings.Number("growth"), steps), 0.001)));

        // Strength is relative to the birth quality: with strength 1, 1.5, 2, an attack of 90 born
        // at quality 2 becomes 90 × 2 / 1.5 = 120 at quality 3.
        double[] strength = settings.Numbers("strength");
        foreach (string column in (string[])["Hp", "Att", "Def"])
            form.Set(column, Formula.Round(hero.Int(column) * strength[quality - 1] / strength[born - 1]));
        // The number of steps serves as the digit, so each form's buffs get ids of their own: buff
        // 30 becomes 301, then 302.
        AddGrownSkill(tables, skill, form.Int("Skill"), Math.Pow(settings.Number("advance"), steps), steps).Set("Qualified", quality);
    }

    /// <summary>A stronger copy of a main skill. Its buffs that grow get rows of their own, with ids that end in the digit.</summary>
    static TableRow AddGrownSkill(Tables tables, TableRow skill, int id, double factor, int digit)
    {
        var grown = tables["Skill"].AddCopy(skill, ("ID", id), ("Icon", skill["Icon"]));
        if (skill.Int("DamageType") != Summon) grown.Set("DamageValue", Grow(skill.Ints("DamageValue"), DamageStep));
        // GrownBuffId adds rows while the sequence is read, so reading it twice would add them
        // twice.
        return Buffs(tables, skill) is [_, ..] buffs ? grown.Set("BuffList", buffs.Select(GrownBuffId)) : grown;

        IEnumerable<double> Grow(int[] values, int step) => values.Select(value => Formula.Round(value * factor, step));

        // Only the kinds listed under growing are copied; other buffs stay shared with the
        // original skill.
        int GrownBuffId(TableRow buff) => Settings(tables).Ints("growing").Contains(buff.Int("BuffType"))
            ? tables["Buff"].AddCopy(buff,
                ("ID", buff.Int("ID") * 10 + digit), ("BuffType", buff["BuffType"]),
                ("BuffValue", Grow(buff.Ints("BuffValue"), 1))).Int("ID")
            : buff.Int("ID");
    }
}
