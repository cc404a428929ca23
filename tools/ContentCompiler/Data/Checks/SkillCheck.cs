using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Skills that would never act, or act otherwise than their text says.</summary>
sealed class SkillCheck : Check
{
    const int SummonValues = 6;

    /// <summary>Buffs that read the attack or the place of a casting unit, which a commander is not.</summary>
    static readonly int[] NeedCaster = [14, 23, 24, 30, 33, 34, 35, 36, 37, 57];

    public override void Run(Tables tables)
    {
        foreach (var skill in tables["Skill"].Concat(tables["ChessPlayerSkill"]))
        {
            tables.Expect((UseType)skill.Int("UseType") != UseType.CD || skill.Number("UseValue") > 0, skill,
                "a cooldown needs its seconds");
            foreach (var buff in Heroes.Buffs(tables, skill).Where(buff => buff.Int("FollowSkill") == 1))
                tables.Expect(Targets(buff) == Targets(skill), buff, $"a buff that follows skill {skill["ID"]} must repeat its targets");
        }

        foreach (var skill in tables["Skill"])
        {
            tables.Expect((UseType)skill.Int("UseType") != UseType.ACTIVE || skill.Int("SpAdd") > 0, skill,
                "without SpAdd it is never cast");
            if ((DamageType)skill.Int("DamageType") != DamageType.SUMMON) continue;
            tables.Expect(skill.Ints("DamageValue").Length == SummonValues, skill, $"a summon needs {SummonValues} values");
            foreach (int monster in skill.Ints("TargetValue")) tables["Monster"].Get(monster, skill);
        }

        foreach (var skill in tables["ChessPlayerSkill"])
        {
            foreach (var buff in Heroes.Buffs(tables, skill))
                tables.Expect(!NeedCaster.Contains(buff.Int("BuffType")), skill, $"buff {buff["ID"]} needs a unit that casts it");
        }
    }

    /// <summary>What the texts print: the kind of target, and their count at each star.</summary>
    static (int, string) Targets(TableRow row) => (row.Int("TargetType"), string.Join(',', row.Ints("TargetValue")));
}
