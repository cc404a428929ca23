namespace Lampshore.Game;

public enum ReturnType { Attack, Defense, Hp }

// A hero's values at a level, and the one number that says how strong it is.
public partial class GameManager
{
    const double RatingScale = 5, RatingPerQuality = .2, RatingPerSkillGrade = .05, ShortestAttack = .1;

    /// <summary>The share of health that each point of defence is worth.</summary>
    const double ToughnessPerDefence = .002;

    /// <summary>What health and attack are multiplied by, from one star on.</summary>
    static readonly float[] starFactors = [1, 1.3f, 2];

    /// <summary>For each value, the bonus that adds to it and the one that raises it by a percentage.</summary>
    static readonly Dictionary<ReturnType, (AttributeAddValueType Adds, AttributeAddValueType Scales)> equipmentBonuses = new()
    {
        [ReturnType.Attack] = (AttributeAddValueType.ATTACKADDVALUE, AttributeAddValueType.ADDATT),
        [ReturnType.Defense] = (AttributeAddValueType.DEFENCEADDVALUE, AttributeAddValueType.ADDDEF),
        [ReturnType.Hp] = (AttributeAddValueType.ADDHP, AttributeAddValueType.ADDPERCENTHP),
    };

    /// <summary>A hero's or monster's value at a level; a hero's with what the player's card of it wears.</summary>
    /// <param name="tried">The bonus of one more piece, which the card does not wear yet.</param>
    public static int ReturnHeroAttribute(ReturnType type, int level, HeroInfo info, AttributeAdd? tried = null) =>
        AttributeWearing(WornByCard(info), type, level, info, tried);

    /// <summary>The same for anybody's unit, which wears these pieces whatever the player's card of it does.</summary>
    public static int AttributeWearing(IEnumerable<int> worn, ReturnType type, int level, HeroInfo info, AttributeAdd? tried = null)
    {
        if (!equipmentBonuses.TryGetValue(type, out var kinds)) return 1;
        float value = type switch { ReturnType.Attack => info.att, ReturnType.Defense => info.def, _ => info.hp };
        value += GetLevelUpValue(type, info.vocation, info.quality, level);

        foreach (var bonus in worn.Select(id => localdata.GetHeroEquipById(id)?.attributeadd).Append(tried))
        {
            if (bonus?.addtype == kinds.Adds) value += bonus.addvalue;
            if (bonus?.addtype == kinds.Scales) value *= 1 + bonus.addvalue / 100;
        }
        return (int)MathF.Ceiling(value);
    }

    /// <summary>Worn equipment with that bonus is part of <see cref="ReturnHeroAttribute"/>, and must not be added again.</summary>
    public static bool CountsInHeroAttribute(AttributeAdd bonus) =>
        equipmentBonuses.Values.Any(kinds => bonus.addtype == kinds.Adds || bonus.addtype == kinds.Scales);

    /// <summary>What the levels above the first add to a value.</summary>
    public static float GetLevelUpValue(ReturnType type, VocationType vocation, Quality quality, int level)
    {
        var config = GameConfig.GetInstance();
        var growth = type switch { ReturnType.Attack => config.growthAtt, ReturnType.Defense => config.growthDef, _ => config.growthHp };
        return growth.ElementAtOrDefault((int)vocation - 1) * config.growthByQuality.ElementAtOrDefault((int)quality - 1)
            * (level - 1) * (level - 1) / (level + 4);
    }

    /// <summary>None for a star that does not exist.</summary>
    public static float? StarFactor(int star) => starFactors.HasIndex(star - 1) ? starFactors[star - 1] : null;

    /// <summary>With what the player's card of that hero wears.</summary>
    /// <param name="attack1Duration">Seconds of the attack's animation; 0 takes the row's.</param>
    public static int GetRating(HeroInfo hero, int level, int star, float attack1Duration) =>
        RatingWearing(WornByCard(hero), hero, level, star, attack1Duration);

    /// <summary>Computer players and fixed teams have no equipment.</summary>
    public static int GetRivalRating(HeroInfo hero, int level, int star) => RatingWearing([], hero, level, star, attack1Duration: 0);

    static List<int> WornByCard(HeroInfo info) => info is MonsterInfo ? [] : savedata.GetCardSave(info.id)?.heroEquipList ?? [];

    static int RatingWearing(List<int> worn, HeroInfo hero, int level, int star, float attack1Duration)
    {
        if (StarFactor(star) == null) Log.Warning($"怎么出现了{star}星?");
        float factor = StarFactor(star) ?? 1;
        int Plain(ReturnType type) => AttributeWearing(worn, type, level, hero);
        int Starred(ReturnType type) => (int)MathF.Ceiling(Plain(type) * factor);
        return GetRating(
            Starred(ReturnType.Hp), Plain(ReturnType.Defense), Starred(ReturnType.Attack), hero.quality,
            hero.attackcd, attack1Duration > 0 ? attack1Duration : hero.attackDuration, hero.skilllist, star, hero.starskilllist);
    }

    /// <summary>The mean of what a unit takes and what it deals in a second, raised by its quality and the grades of its skills.</summary>
    public static int GetRating(
        float hp, float defence, float attack, Quality quality, float attackcd, float attackDuration, List<int> skilllist, int star,
        List<StarSkill> starskills)
    {
        double toughness = hp * (1 + ToughnessPerDefence * defence), damage = attack / Math.Max(ShortestAttack, attackcd + attackDuration);
        int grades = skilllist.Sum(id => localdata.GetSkillInfo(id)?.qualified ?? 0)
            + starskills.Take(star - 1).Sum(skill => skill.GetRating());
        return (int)Math.Ceiling(
            RatingScale * Math.Sqrt(toughness * damage) * (1 + RatingPerQuality * ((int)quality - 1)) * (1 + RatingPerSkillGrade * grades));
    }
}
