namespace Lampshore.Game;

// A buff in words and sound. The words themselves are in BuffWording.
public sealed partial class BuffInfo
{
    const int ArrowScale = 70;

    BuffWording Wording => BuffWording.Of(bufftype);

    /// <summary>The full sentence, with the numbers of one star.</summary>
    /// <param name="convert">Numbers are pictures.</param>
    /// <param name="precentString">How to write the percent sign.</param>
    /// <param name="att">The caster's attack, for amounts that are a share of it.</param>
    public string GetBuffStr(int star, bool isWhite, bool convert, string precentString, int att) =>
        Targets(convert, star) + TextTemplate.Fill(Wording.Sentence, new Gaps(this, star, isWhite, convert, precentString, att).Fill);

    /// <summary>The short text, for a skill's title.</summary>
    public string GetBuffStr(bool convert) => Targets(convert) + InWhite(Wording.Brief, star: 1, convert);

    /// <summary>The label that floats over a unit when it lands; empty for none.</summary>
    public string GetBuffName() => InWhite(Wording.Label, star: 1, convert: true);

    public string GetBuffSound() => bufftype switch
    {
        BuffType.STUN => "efx_stun",
        BuffType.REDUCEDEFPER or BuffType.REDUCEATTPER or BuffType.REDUCEATTSPEED or BuffType.LOSEHPBYTIME or BuffType.REDUCESP
            or BuffType.FROZEN or BuffType.SILENCE or BuffType.REDUCEDAMAGE or BuffType.TARGETDEATHBOOM => "sfx_debuff",
        _ => "sfx_buff_get",
    };

    /// <summary>Those of its numbers that change with the level, at one level.</summary>
    public string GetChangeValueDescribe(int level, bool needShowLevel)
    {
        if (bufftype == BuffType.NULL && Changes(buffvalue.Count)) return "空";
        string line = (needShowLevel ? "等级{level}: " : "")
            + (bufftype == BuffType.STUN && Changes(targetvalue.Count) ? "击晕{targets}人" : "")
            + (Changes(buffvalue.Count) ? Wording.AtLevel : "")
            + (Changes(bufftime.Count) ? "持续{time}秒" : "");
        return InWhite(line, level, convert: true);

        bool Changes(int levels) => levels > 1 && level >= 1 && level <= levels;
    }

    string Targets(bool convert, int star = 1) => GameManager.GetTargetTypeStr(targettype, GetTargetValueByLv(star), convert);

    string InWhite(string template, int star, bool convert) =>
        TextTemplate.Fill(template, new Gaps(this, star, isWhite: true, convert, GameManager.Digits("%", convert: convert), att: 0).Fill);

    /// <summary>Fills the gaps of a wording.</summary>
    sealed class Gaps(BuffInfo buff, int star, bool isWhite, bool convert, string percent, int att)
    {
        int Value => buff.GetBuffValueByStar(star);
        float Time => buff.GetBuffTimeByStar(star);
        int SpPercent => Value * 100 / GameConfig.GetInstance().MaxSp;

        public string? Fill(string gap) => gap switch
        {
            "value" => Styled(Value),
            "whiteValue" => White(Value),
            "shareOfAttack" => White(SkillInfo.Share(att, Value)),
            "sp" => Styled(SpPercent),
            "spPictures" => GameManager.Digits(SpPercent, isWhite),
            "%" => percent,
            "white%" => White("%"),
            "x" => SkillInfo.Sign("x", convert),
            "zero" => White(0),
            "time" => Styled(Time),
            "lasting" => Time == WholeBattle ? "持续整场战斗" : $"持续{Styled(Time)}秒",
            "extra" => White(buff.GetExtra(0, outRetZero: false)),
            "level" => White(star),
            "targets" => White(buff.GetTargetValueByLv(star)),
            "stacking" => buff.GetExtra(0, outRetZero: true) == 0 ? "与其他闪避效果叠加" : "清除其他闪避效果",
            "who" => Value switch { 1 => "所有人", 2 => "除自身外", _ => "(未生效)" },
            "monster" => GameManager.localdata.GetMonsterInfo(Value)?.name,
            "buff" => NoteOf(Value),
            "buffs" => string.Join('、', buff.extraList.Select(id => NoteOf((int)id))),
            "up" or "down" => GameManager.InlineImage("ui://Lib/card_cha_arrow_" + gap, ArrowScale),
            _ => throw new ArgumentOutOfRangeException(nameof(gap), gap, "is no gap of a buff's wording"),
        };

        string Styled(object number) => GameManager.Digits(number, isWhite, convert);

        string White(object number) => GameManager.Digits(number, isWhite: true, convert);

        static string? NoteOf(int id) => GameManager.localdata.GetBuffInfoById(id)?.note;
    }
}
