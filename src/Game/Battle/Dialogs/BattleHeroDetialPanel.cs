/*
 * Fills a sheet about one unit from its battle attributes, so the figures are those of the fight
 * and not only of the hero's base data. Init must run first, because it finds the card that Refush
 * draws on. Refush then writes the numbers, the main skill and the two star skills, and can be
 * called again for another unit. A skill box ends on its page "filled" only by way of Fill, which
 * also swaps pictured digits for plain ones; in the other cases it shows "empty".
 */
using System.Text.RegularExpressions;

namespace Lampshore.Game;

/// <summary>The sheet of the chosen unit: its card, its numbers with their bonuses, its skill and what its stars add.</summary>
public sealed partial class BattleHeroDetialPanel : GPanelBase
{
    const string SkillMissing = "英雄技能信息没有读取成功！", BonusColor = "#1E8A4A";
    const int StarSkills = 2, FirstSkillStar = 2;

    CardItem item;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        item = CardItem.On(gcom.Component("heroCard"));
    }

    public void Refush(Hero hero)
    {
        item.Refush(hero.heroinfo, noshow: true, showHavent: false, level: hero.lv);
        item.GetController("c6").Page = "shown"; // in colour, also when it is a rival's hero that the player lacks
        gcom.Component("star").Controller("star").Index = hero.attribute.star;
        gcom.Text("qualified.text").Text = hero.heroinfo.vocation.Description();
        ShowNumbers(hero);
        gcom.Controller("skills").Page = hero.heroinfo.starskilllist.Count > 0 ? "three" : "one"; // monsters gain none by their stars
        ShowMainSkill(hero, gcom.Component("skillshow"));
        for (int index = 0; index < StarSkills; index++) ShowStarSkill(hero, index, gcom.Component($"skillshow{index}"));
    }

    void ShowNumbers(Hero hero)
    {
        var values = hero.attribute;
        // One attack lasts its cooldown plus the length of the animation, and the rate is the
        // inverse: 0.5 s and 0.75 s make 1.25 s, hence 0.80 attacks per second.
        float attacksPerSecond = 1 / (hero.heroinfo.attackcd + hero.getAnimationLength("attack1"));
        ShowNumber("hp", values.baseHp, Bonus(values.baseHp, values.hpAddPer, values.hpAdd));
        ShowNumber("def", values.def, Bonus(values.def, values.defPer, values.defenceAddValue));
        ShowNumber("att", values.att, Bonus(values.att, values.attPer, values.attackAddValue));
        ShowNumber("attRange", hero.heroinfo.attrange, bonus: 0);
        // The bonus is a share of the rate and skips Bonus, whose rounding up would turn a gain of
        // 0.2 into 1. A rate of 0.80 with 25 percent shows +0.20.
        ShowNumber("attCD", attacksPerSecond, attacksPerSecond * values.attspeedPer / 100, "0.00");
    }

    /// <summary>
    /// The percentage counts on the given value alone, then the fixed amount is added and the sum
    /// rounded up: 250 with 10 percent and 5.5 gives 30.5, shown as 31.
    /// </summary>
    static float Bonus(float value, float percent, float amount) => MathF.Ceiling(value * percent / 100 + amount);

    /// <summary>
    /// The coloured part is left out unless the bonus is above zero, so a range, passed with 0,
    /// stands alone.
    /// </summary>
    void ShowNumber(string name, float value, float bonus, string format = "0") => gcom.Text($"{name}.value").Text =
        value.ToString(format) + (bonus > 0 ? $"[size=30][color={BonusColor}]+{bonus.ToString(format)}[/color][/size]" : "");

    /// <summary>
    /// A treasure's text takes the place of the skill's description, while icon and name stay those
    /// of the skill. A unit without a skill gets an empty box, which is logged only for heroes.
    /// </summary>
    static void ShowMainSkill(Hero hero, UiComponent box)
    {
        if (hero.currentskill is { } skill)
        {
            Fill(box, hero, skill.icon, skill.name, TreasureText(hero) ?? Describe(skill, hero, hero.attribute.star));
        }
        else
        {
            box.Controller("c2").Page = "empty";
            if (hero.isHero) Log.Warning(SkillMissing);
        }
    }

    /// <summary>
    /// Line breaks become commas so that the description runs on as one paragraph.
    /// </summary>
    static string Describe(SkillInfo skill, Hero hero, int star) =>
        skill.GetDescribeValueByStar(star, hero.attribute.GetFinalAtt(), convert: false).Replace('\n', '，');

    /// <summary>None unless the hero fights with its treasure.</summary>
    static string? TreasureText(Hero hero)
    {
        // The null from here makes ShowMainSkill fall back on the ordinary description. The checks
        // come before the lookups, so a hero without a treasure in use never reaches them.
        var info = hero.heroinfo;
        if (hero.personallv < 1 || hero.personaluse != 1 || info.quality < Quality.Purple) return null;
        return Data.skilllist.Known(Data.personalequiplist.Known(info.personal).skill)
            .GetPersonalDes(hero.attribute.GetFinalAtt(), hero.lv, hero.attribute.star);
    }

    /// <summary>
    /// The first box opens at two stars and the second at three. A locked gain is still described,
    /// so the player sees what is to come.
    /// </summary>
    static void ShowStarSkill(Hero hero, int index, UiComponent box)
    {
        // Set first, because a missing gain, an active skill or failed data leaves the method
        // without calling Fill.
        box.Controller("c2").Page = "empty";
        if (hero.heroinfo.starskilllist.ElementAtOrDefault(index) is not { } gain) return;
        box.Controller("c3").Page = hero.attribute.star < FirstSkillStar + index ? "locked" : "open";

        // The flag isskill decides in which table the id is looked up. An id that its table does
        // not know ends in the warning below.
        if (gain.isskill && Data.GetSkillInfo(gain.id) is { } skill)
        {
            // An active skill is refused here and its box stays empty. Otherwise the skill's own
            // text wins, and only an empty one is replaced by the description for one star.
            if (skill.usetype == UseType.ACTIVE) Log.Error("英雄技能配置错误不能为主动型！");
            else Fill(box, hero, skill.icon, skill.name, skill.des != "" ? skill.des : Describe(skill, hero, star: 1));
        }
        else if (!gain.isskill && Data.GetHeroTalentById(gain.id) is { } talent)
        {
            // Rounded to a whole number, with halves going to the even one: 12.5 shows as 12.
            int amount = (int)MathF.Round(talent.addValueList.Nth(2));
            Fill(box, hero, talent.icon, talent.name, talent.attributeAdd.GetDescribe(usenumberfont: false, customvalue: amount));
        }
        else
        {
            Log.Warning(SkillMissing);
        }
    }

    static void Fill(UiComponent box, Hero hero, string icon, string name, string text)
    {
        box.Controller("c2").Page = "filled";
        // The controller's pages count from zero, so a quality with the number 1 picks page 0.
        box.Controller("c4").Index = (int)hero.heroinfo.quality - 1;
        box.Loader("skillIcon").Source = "ui://Lib/" + icon;
        box.Text("name").Text = name;
        // Each picture of a digit is replaced by the digit that ends its source name; other text
        // and tags stay as they are.
        box.Text("des").Text = PicturedDigit().Replace(text, "$1");
    }

    /// <summary>The pictures of digits are made for a dark ground, and the sheet is paper.</summary>
    [GeneratedRegex(@"<img src='[^']*/Numbers/[a-z]+_(\d)'[^>]*>")]
    private static partial Regex PicturedDigit();
}
