namespace Lampshore.Game;

// Offered, but called by nothing at present.

public sealed partial class FateInfo
{
    /// <param name="activation">Enough heroes stand on the board.</param>
    /// <param name="handCard">The hero itself is still on the bench.</param>
    public string GetDescribe(bool activation, bool handCard)
    {
        string condition = $"阵上有{GameManager.Digits(usecondition)}名{((VocationType)attributeadd.targetid).Description()}时,";
        string bonus = attributeadd.GetDescribe();
        return activation && !handCard
            ? $"[color=#FF8400]{name}[/color][color=#384064]-{condition}{bonus}[/color]"
            : $"[color=#999999]{name}-{condition}{bonus}[/color][color=#FE6C6C]({(activation ? "上阵后激活" : "未激活")})[/color]";
    }
}

public sealed partial class MagicCard
{
    public string GetUbbNameByQuality()
    {
        var shown = quality is >= Quality.Blue and <= Quality.Orange ? quality : Quality.Green;
        return $"[color={GameManager.GetItemQualityColor(shown)}]{shown.Description()}{name}[/color]";
    }
}

public sealed partial class PersonalEquip
{
    public int GetCompose(int index) => compose.Nth(index + 1);

    /// <summary>What the player holds of each of its materials; null where that is nothing.</summary>
    public List<MaterialSave?> GetMaterialSaveList() => compose.ConvertAll(GameManager.savedata.GetMaterialSaveById);
}

public partial struct RandInterval
{
    public void SetRandInterval(int a, int b)
    {
        start = a;
        end = b;
    }
}

public sealed partial class SkillInfo
{
    /// <summary>One line without amounts: when, on whom, what, and the buffs.</summary>
    public string GetDescribeTitle(bool showname, bool convert)
    {
        string targets = Targets(convert);
        string effect = damagevalue.Nth(1) < 1 ? targets : damagetype switch
        {
            DamageType.DAMAGE or DamageType.FIXEDDAMAGE => targets + "造成伤害",
            DamageType.RECOVER or DamageType.RECOVERVALUE or DamageType.RECOVERPERBYMAXHP => targets + "回复体力",
            DamageType.SUMMON => $"召唤{GameManager.localdata.GetMonsterInfo(targetvalue.Nth(1))?.name}至战场",
            DamageType.MIRRORCOPY => targets + "镜像复制",
            _ => targets,
        };
        string buffs = string.Join(',', bufflist.Select(buff => buff.GetBuffStr(convert)));
        return (showname ? $"[color=#FF8400]{name}[/color]：" : "") + Trigger + effect + buffs;
    }
}
