namespace Lampshore.Game;

/// <summary>What a skill does beside laying its buffs.</summary>
public enum DamageType
{
    NULL = 0,
    DAMAGE = 1, // in percent of attack
    RECOVER = 2, // in percent of attack
    SUMMON = 3,
    RECOVERVALUE = 4,
    RECOVERPERBYMAXHP = 5,
    MIRRORCOPY = 6, // a copy of a hero that keeps a percentage of its attributes
    FIXEDDAMAGE = 7,
}

/// <summary>When a skill is used: with full skill points, as the fight starts, after each cooldown, or with every normal attack.</summary>
public enum UseType { ACTIVE = 1, BATTLESTART, CD, ENHANCE }

/// <summary>A skill of a hero, a monster or a commander.</summary>
public sealed partial class SkillInfo
{
    public int id;
    public string name = "", des = "", desdetail = "", icon = "";
    public DamageType damagetype;

    /// <summary>
    /// The amount by star. A summon lists its count for three stars, then the monsters' level and star (0 for the summoner's), then
    /// the percentage of their damage that heals the summoner.
    /// </summary>
    public List<int> damagevalue = [];

    /// <summary>What the amount grows by with each level.</summary>
    public float rankPer;

    public TargetType targettype;

    /// <summary>The number of targets by level; for a summon, the monster.</summary>
    public List<int> targetvalue = [];

    public List<BuffInfo> bufflist = [];
    public UseType usetype;

    /// <summary>The cooldown in seconds.</summary>
    public float usevalue;

    public string usecondition = "";

    /// <summary>Its projectiles.</summary>
    public List<string> weapon = [];

    /// <summary>"0" for none.</summary>
    public string hitfx = "";

    /// <summary>Its grade.</summary>
    public int qualified;

    /// <summary>The level from which a commander has it.</summary>
    public int activeLv;

    public int spAdd;

    internal static SkillInfo ReadUnitSkill(DesignRow row, Dictionary<int, BuffInfo> buffs)
    {
        var skill = Read(row, buffs);
        skill.rankPer = row.Real("RankPer");
        skill.qualified = row.Int("Qualified");
        skill.spAdd = row.Int("SpAdd");
        return skill;
    }

    internal static SkillInfo ReadCommanderSkill(DesignRow row, Dictionary<int, BuffInfo> buffs)
    {
        var skill = Read(row, buffs);
        skill.activeLv = row.Int("ActiveLv");
        return skill;
    }

    /// <summary>The amount at a star and level; with an attack of 1 or more, that percentage of the attack.</summary>
    public int GetDamageValueByStar(int star, int att, int level)
    {
        int value = damagevalue.Nth(star);
        if (level > 1) value = (int)MathF.Floor(rankPer * (level - 1) + value);
        return att < 1 ? value : Share(att, value);
    }

    /// <param name="outRetZero">A level beyond the list gives 0 instead of the last entry.</param>
    public int GetTargetValueByLv(int lv, bool outRetZero) => outRetZero && lv > targetvalue.Count ? 0 : targetvalue.Nth(lv);

    public bool ContainBuffType(BuffType bufftype) => bufflist.Exists(buff => buff.bufftype == bufftype);

    /// <summary>So many percent of an attack, rounded down.</summary>
    internal static int Share(int att, int percent) => (int)((long)att * percent / 100);

    static SkillInfo Read(DesignRow row, Dictionary<int, BuffInfo> buffs) => new()
    {
        id = row.Int("ID"),
        name = row.Text("Name"),
        des = row.Text("Des"),
        desdetail = row.Text("DesDetail"),
        icon = row.Text("Icon"),
        damagetype = (DamageType)row.Int("DamageType"),
        damagevalue = row["DamageValue"].Ints(),
        targettype = (TargetType)row.Int("TargetType"),
        targetvalue = row["TargetValue"].Ints(),
        bufflist = row["BuffList"].Ints().FindAll(buff => buff > 0)
            .ConvertAll(buff => buffs.GetValueOrDefault(buff) ?? throw new FormatException($"there is no buff {buff}")),
        usetype = (UseType)row.Int("UseType"),
        usevalue = row.Real("UseValue"),
        usecondition = row.Text("UseCondition"),
        weapon = row["Weapon"].Texts(),
        hitfx = row.Text("HitFx"),
    };
}
