/*
 * Reads the buffs, skills, fates and vocation steps from the design tables and finds them again by
 * id or vocation. ReadSkills has to run before the lookups have anything to return.
 */
namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<SkillInfo> skilllist = new(skill => skill.id);
    public readonly DesignTable<FateInfo> fatelist = new(fate => fate.id);
    public readonly DesignTable<VocationSkillInfo> vocationlist = new();

    readonly Dictionary<int, BuffInfo> buffs = [];

    void ReadSkills(DesignReader db)
    {
        buffs.Clear();
        // Buffs come before skills, because ReadUnitSkill swaps buff ids for the records in this
        // dictionary and throws for an id that isn't there yet.
        db.ForEachRow("Buff", AddBuff);
        skilllist.Fill(db.Read("Skill", row => SkillInfo.ReadUnitSkill(row, buffs)));
        fatelist.Fill(db.Read("Fate", row => new FateInfo(row)));
        vocationlist.Fill(db.Read("VocationSkill", row => new VocationSkillInfo(row)));
    }

    void AddBuff(DesignRow row)
    {
        int id = row.Int("ID");
        // The indexer below would silently replace the earlier buff.
        if (buffs.ContainsKey(id)) throw new FormatException($"an earlier buff has the id {id}");
        buffs[id] = BuffInfo.Read(row);
    }

    public SkillInfo? GetSkillInfo(int id) => skilllist.ById(id);

    public BuffInfo? GetBuffInfoById(int id) => buffs.GetValueOrDefault(id);

    public FateInfo? GetFateInfo(int id) => fatelist.ById(id);

    /// <summary>
    /// One vocation has several steps, so this filters instead of looking up a key; the two methods
    /// below do their own sorting.
    /// </summary>
    public List<VocationSkillInfo> GetVocationSkillByTargetID(int type) => vocationlist.FindAll(step => (int)step.vocation == type);

    /// <summary>The hero counts of a vocation's synergy steps, ascending.</summary>
    public List<int> GetVocationSkillConditionByTargetID(int type) =>
        [.. GetVocationSkillByTargetID(type).Select(step => step.usecondition).Order()];

    /// <summary>The bonus values of a vocation's synergy steps, ascending.</summary>
    public List<int> GetVocationSkillValuesByVocation(int type) =>
        [.. GetVocationSkillByTargetID(type).Select(step => (int)step.attributeadd.addvalue).Order()];
}
