namespace Lampshore.Game;

/// <summary>How long a magic card works: for the whole run, for one battle, or once when it is taken.</summary>
public enum MagicCardUseType { Level = 1, Round, Immediately }

/// <summary>Where a magic card is being offered or shown.</summary>
public enum MagicCardSelectType { Challenge, Rank, BossChallenge, ChallengeGuide, RankUnique, RankShow, RankShowCoin, RankShowUnique }

/// <summary>A bonus card picked during a match or a run. It raises an attribute, by an amount for each mode, or carries buffs.</summary>
public sealed partial class MagicCard(DesignRow row)
{
    const int AlwaysPlainTextId = 10000;

    public readonly int id = row.Int("Id");
    public readonly string name = row.Text("Name"), icon = row.Text("Icon"), des = row.Text("Des");
    public readonly Quality quality = (Quality)row.Int("Quality");
    public readonly MagicCardUseType useType = (MagicCardUseType)row.Int("UseType");

    public readonly int addType = row.Int("AddType"), targetType = row.Int("TargetType"), targetId = row.Int("TargetId");
    public readonly float challengeValue = row.Real("ChallengeValue"), bossValue = row.Real("BossValue");
    public readonly float rankValue = row.Real("RankValue"), bossChallengeValue = row.Real("BossChallengeValue");
    public readonly List<float> extraList = row.Optional("ExtraValue").Reals();
    public readonly List<int> buffList = row.Optional("BuffList").Ints();

    // Where it is offered: in the adventure, in its boss rounds, in ranked matches, in the tower.
    public readonly bool challengeFlag = row.Int("ChallengeFlag") > 0, bossFlag = row.Int("BossFlag") > 0;
    public readonly bool rankFlag = row.Int("RankFlag") > 0, bossChallengeFlag = row.Int("BossChallengeFlag") > 0;

    /// <summary>A ranked match offers it only after this round.</summary>
    public readonly int rankRound = row.Int("RankRound");

    // The stages and ranks at which it is offered. A maximum below 1 is no limit.
    public readonly int challengeStageMin = Minimum(row.Optional("ChallengeStage")), challengeStageMax = Maximum(row["ChallengeStage"]);
    public readonly int rankRangeMin = Minimum(row.Optional("RankRange")), rankRangeMax = Maximum(row["RankRange"]);

    public string GetIcon() => "ui://Lib/" + icon;

    /// <summary>A card of buffs, which raises no attribute.</summary>
    public bool AddTypeNull() => addType < 1;

    /// <summary>It is the same thing in another quality.</summary>
    public bool IsOfFamily(MagicCard other) => icon == other.icon;

    /// <summary>As <see cref="AttributeAdd.Reaches"/>.</summary>
    public bool? Reaches(HeroInfo hero, int attackRange) =>
        AttributeAdd.Reaches((AttributeAddTargetType)targetType, targetId, hero, attackRange);

    public AttributeAdd GetAttributeAdd(MagicCardSelectType selectType) => Bonus(selectType switch
    {
        MagicCardSelectType.Challenge => challengeValue,
        MagicCardSelectType.BossChallenge => bossChallengeValue,
        MagicCardSelectType.ChallengeGuide or MagicCardSelectType.RankUnique => 0,
        _ => rankValue,
    });

    public AttributeAdd GetBossAttributeAdd() => Bonus(bossValue);

    public string GetBuffListDes(bool convert)
    {
        string percent = SkillInfo.Sign("%", convert);
        var buffs = buffList.Select(GameManager.localdata.GetBuffInfoById);
        return string.Join('\n', buffs.Select(buff => buff?.GetBuffStr(star: 1, isWhite: false, convert, percent, att: 0)));
    }

    public string GetAttributeDes(bool isBoss, MagicCardSelectType selectType)
    {
        if (id == AlwaysPlainTextId || useType is not (MagicCardUseType.Level or MagicCardUseType.Round))
            return GameManager.NumbersInDigits(des, isWhite: false);
        if (AddTypeNull()) return GetBuffListDes(convert: true);
        var bonus = isBoss ? GetBossAttributeAdd() : GetAttributeAdd(selectType);
        return bonus.GetDescribe(valueWhiteColor: false, vocationIconScale: 75, magicCard: true);
    }

    AttributeAdd Bonus(float value) => new()
    {
        addtype = (AttributeAddValueType)addType,
        targettype = (AttributeAddTargetType)targetType,
        targetid = targetId,
        addvalue = value,
        extraValueList = extraList,
    };

    static int Minimum(DesignCell range) => range.Split(',') is [var first, ..] ? first.TryInt() ?? 0 : 1;

    static int Maximum(DesignCell range) => range.Split(',') is [_, var second, ..] ? second.TryInt() ?? 0 : 0;
}
