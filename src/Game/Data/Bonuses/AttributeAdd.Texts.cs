namespace Lampshore.Game;

// A bonus in words. The words themselves are in BonusWording.
public sealed partial class AttributeAdd
{
    /// <summary>What a commander's <see cref="AttributeAddValueType.ADDVOCATIONABILITY"/> raises, from warriors on.</summary>
    static readonly string[] vocationAbilities = ["防御", "暴击率", "射速", "攻击力", "减伤"];

    /// <summary>Set by the match: the name of the player's strongest hero in a ranked one. One magic card mentions it.</summary>
    public static Func<string?>? StrongestRankedHero { get; set; }

    /// <summary>What follows each value in a list of levels; none for the kinds that show no such list.</summary>
    public string? LevelValueUnit => Wording.Has(BonusStyle.NoLevels) ? null : Wording.Has(BonusStyle.PlainLevels) ? "" : "%";

    BonusWording Wording => BonusWording.Of(addtype);

    /// <summary>The short name of the kind.</summary>
    public string NewGetDescribe(bool usenumberfont = false) => TextTemplate.Fill(Wording.Name, new Gaps(this).Fill);

    /// <summary>The amount with its sign and unit: "+15%".</summary>
    /// <param name="appoint">When above 0, the amount to show instead.</param>
    /// <param name="reverse">The opposite sign, for a bonus that is being taken off.</param>
    public string GetValueText(bool usenumberfont, float appoint, bool reverse)
    {
        string sign = Wording.Has(BonusStyle.Minus) != reverse ? "-" : "+", unit = Wording.Has(BonusStyle.Points) ? "" : "%";
        return GameManager.Digits($"{sign}{(appoint > 0 ? appoint : addvalue)}{unit}", isWhite: false, usenumberfont);
    }

    /// <summary>Whom it reaches.</summary>
    /// <param name="vocationIconScale">0 for no icon.</param>
    /// <param name="targetIdStr">How to write the number of random targets; empty for white digits.</param>
    public string GetTargetDes(float vocationIconScale, string targetIdStr)
    {
        string side = IsTargetSelf() ? "我方" : "敌方";
        var vocation = (VocationType)targetid;
        return targettype switch
        {
            AttributeAddTargetType.VOCATION => side + GameManager.VocationImage(vocation, vocationIconScale) + vocation.Description(),
            AttributeAddTargetType.ALL => side + "全员",
            AttributeAddTargetType.RANDOM => $"{side}随机{(string.IsNullOrEmpty(targetIdStr) ? GameManager.Digits(targetid) : targetIdStr)}人",
            AttributeAddTargetType.ATTRANGEEQUAL or AttributeAddTargetType.ATTRANGEMORETHAN or AttributeAddTargetType.ATTRANGELESSTHAN =>
                side + (targetid == 1 ? "近战英雄" : "远程英雄"),
            AttributeAddTargetType.SELF => "自身",
            _ => side,
        };
    }

    /// <param name="usenumberfont">Numbers are pictures.</param>
    /// <param name="customvalue">When not 0, the amount to show instead.</param>
    /// <param name="ishave">The full sentence, as opposed to a title without numbers.</param>
    /// <param name="valueWhiteColor">The amount's pictures are white, not coloured.</param>
    /// <param name="vocationIconScale">0 for no icon.</param>
    /// <param name="havetarget">It begins with whom it reaches.</param>
    /// <param name="magicCard">It stands on a magic card, which does not say that it serves the adventure only.</param>
    public string GetDescribe(
        bool usenumberfont = true, int customvalue = 0, bool ishave = true, bool valueWhiteColor = true, int vocationIconScale = 0,
        bool havetarget = true, bool magicCard = false)
    {
        var gaps = new Gaps(this)
        {
            Amount = customvalue != 0 ? customvalue : addvalue,
            Pictures = usenumberfont,
            White = valueWhiteColor,
            OnMagicCard = magicCard,
            Target = havetarget ? GetTargetDes(vocationIconScale, GameManager.Digits(targetid, valueWhiteColor, usenumberfont)) : "",
        };
        return TextTemplate.Fill(ishave ? Wording.Sentence : Wording.Title, gaps.Fill);
    }

    /// <summary>Fills the gaps of a wording.</summary>
    sealed class Gaps(AttributeAdd bonus)
    {
        public float Amount { get; init; }
        public bool Pictures { get; init; }
        public bool White { get; init; }
        public bool OnMagicCard { get; init; }
        public string Target { get; init; } = "";

        public string Fill(string gap) => gap switch
        {
            "target" => Target,
            "targetUnlessSelf" => bonus.targettype == AttributeAddTargetType.SELF ? "" : Target,
            "value" => Styled(Amount),
            "valuePictures" => GameManager.Digits(Amount, White),
            "wholeValuePictures" => GameManager.Digits((int)MathF.Floor(Amount), White),
            "%" => Styled("%"),
            "white%" => InWhite("%"),
            "one" => InWhite(1),
            "extra0" => InWhite(Extra(0)),
            "extra0+1" => InWhite(Extra(0) + 1),
            "extra1" => InWhite(Extra(1)),
            "afterValueSeconds" => After(bonus.addvalue, Styled),
            "afterExtraSeconds" => After(Extra(0), InWhite),
            "extraVocation" => ((VocationType)Extra(0)).Description(),
            "targetVocation" => ((VocationType)bonus.targettype).Description(),
            "ability" => vocationAbilities.ElementAtOrDefault((int)bonus.targettype - 1) ?? "未知",
            "adventureOnly" => OnMagicCard ? "" : "(冒险专有)",
            "inAdventure" => OnMagicCard ? "" : "(冒险模式)",
            "strongest" => OnMagicCard && StrongestRankedHero?.Invoke() is { } hero ? $"(当前:{hero})" : "",
            "summoned" => SkillInfo.SummonedUnit((int)Extra(0), Amount > 0 ? Styled(Amount) : null, StarOfSummoned()),
            "summonerHeals" => Extra(2) > 0 ? $",召唤者回复其造成伤害{InWhite($"{Extra(2)}%")}的体力" : "",
            _ => throw new ArgumentOutOfRangeException(nameof(gap), gap, "is no gap of a bonus's wording"),
        };

        float Extra(int index) => bonus.extraValueList.ElementAtOrDefault(index);

        string Styled(object number) => GameManager.Digits(number, White, Pictures);

        string InWhite(object number) => GameManager.Digits(number, isWhite: true, Pictures);

        string? StarOfSummoned() => Extra(1) >= 1 ? GameManager.Digits((int)Extra(1), White) : null;

        static string After(float seconds, Func<object, string> write) => seconds > 0 ? $"等待{write(seconds)}秒后" : "立即";
    }
}
