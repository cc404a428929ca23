namespace Lampshore.Game;

// A skill in words. Wherever "convert" is set, numbers are pictures.
public sealed partial class SkillInfo
{
    const int SignScale = 50;
    const int SummonLevelIndex = 3, SummonStarIndex = 4, SummonHealIndex = 5;

    string Trigger => usetype switch { UseType.CD => $"每隔{usevalue}秒", UseType.BATTLESTART => "回合开始时", _ => "" };

    /// <summary>What changes with a commander's level, which is said by the first buff.</summary>
    public string GetChangeValueDescribe(int level, bool needShowLevel) =>
        bufflist.FirstOrDefault()?.GetChangeValueDescribe(level, needShowLevel) ?? "";

    /// <summary>
    /// A treasure's skill in words. Its <see cref="des"/> is a template for the skill's own amount, or, followed by "B" and a buff's
    /// id, for that buff's sentence.
    /// </summary>
    public string GetPersonalDes(int att, int level, int star = 1)
    {
        string[] parts = des.Split('B');
        if (parts.Length == 1)
        {
            int value = GetDamageValueByStar(star, att: 0, level);
            return string.Format(des, "x" + value, "%", Share(att, value));
        }
        if (int.TryParse(parts[1], out int buffId) && GameManager.localdata.GetBuffInfoById(buffId) is { } buff)
            return string.Format(parts[0], buff.GetBuffStr(star, isWhite: false, convert: false, "%", att));
        Log.Error("描述中的BuffID 配错了");
        return "";
    }

    /// <summary>The same with its numbers drawn as those of other skills are.</summary>
    public string GetPersonalDesInDigits(int att, int level)
    {
        bool isAside = false;
        return string.Concat(GetPersonalDes(att, level).Select(Draw));

        string Draw(char sign)
        {
            if (sign is '(' or ')') isAside = sign == '(';
            return sign is 'x' or '%' ? Sign($"{sign}", convert: true)
                : char.IsDigit(sign) || sign == '.' ? GameManager.Digits(sign, isWhite: isAside)
                : $"{sign}";
        }
    }

    /// <summary>All that it does at one star, for a caster of that attack; below 1 when the attack is not known.</summary>
    public string GetDescribeValueByStar(int star, int att, bool convert)
    {
        var buffs = bufflist.Select(buff => buff.GetBuffStr(star, isWhite: false, convert, Sign("%", convert), att));
        return string.Join('\n', buffs.Prepend(Effect(star, att, convert)).Prepend(Trigger).Where(line => line != ""));
    }

    /// <summary>A percent or times sign, which is drawn a little smaller than digits.</summary>
    internal static string Sign(string sign, bool convert) =>
        GameManager.ConvertStringToImageHtmlString(sign, isWhite: false, SignScale, convert);

    /// <summary>A summoned monster with its level and star; none for either stands for the summoner's own.</summary>
    internal static string SummonedUnit(int monsterId, string? level, string? star) =>
        (level != null ? level + "级" : "与召唤者等级相同")
        + (star != null ? star + "星" : level != null ? "与召唤者且星级相同的" : "且星级相同的")
        + GameManager.localdata.GetMonsterInfo(monsterId)?.name;

    string Targets(bool convert, int star = 1) => GameManager.GetTargetTypeStr(targettype, targetvalue.Nth(star), convert);

    string Effect(int star, int att, bool convert)
    {
        if (damagetype == DamageType.NULL) return "";
        int value = GetDamageValueByStar(star, att: 0, level: 1);
        string targets = "对" + Targets(convert, star), amount = Coloured(value, convert), percent = amount + Sign("%", convert);
        if (value < 1) return targets;
        if (damagetype == DamageType.SUMMON) return $"召唤{amount}只{Summoned(star, convert)}";

        bool knowsAttack = att >= 1;
        string ofAttack = $"攻击{Sign("x", convert)}{percent}" + (knowsAttack ? $"({GameManager.Digits(Share(att, value))})" : "");
        return targets + damagetype switch
        {
            DamageType.DAMAGE => knowsAttack ? $"造成{ofAttack}的伤害" : $"造成{amount}点伤害",
            DamageType.FIXEDDAMAGE => knowsAttack ? $"造成{amount}的伤害" : $"造成{amount}点伤害",
            DamageType.RECOVER when knowsAttack => $"回复{ofAttack}点体力",
            DamageType.RECOVERPERBYMAXHP when knowsAttack => $"回复最大体力的{percent}",
            DamageType.RECOVER or DamageType.RECOVERVALUE or DamageType.RECOVERPERBYMAXHP => $"回复{amount}点体力",
            DamageType.MIRRORCOPY => knowsAttack ? $"为蓝本创造出一个复制体,属性值保留{percent}。" : $"复制一名英雄,属性值保留{percent}",
            _ => "",
        };
    }

    string Summoned(int star, bool convert)
    {
        string unit = SummonedUnit(targetvalue.Nth(star), Entry(SummonLevelIndex), Entry(SummonStarIndex));
        return Entry(SummonHealIndex) is { } heal ? $"{unit},召唤者回复其造成伤害的{heal}{Sign("%", convert)}的体力" : unit;

        string? Entry(int index) => damagevalue.ElementAtOrDefault(index) is > 0 and var number ? Coloured(number, convert) : null;
    }

    static string Coloured(int number, bool convert) => GameManager.Digits(number, isWhite: false, convert);
}
