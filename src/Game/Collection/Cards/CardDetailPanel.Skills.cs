/*
 * Fills one label per star with a figure and the skill or talent gained at that star.
 * ShowStarFigures runs only for a new form, while RefreshSkillInfo runs on each Refresh, because
 * the numbers depend on level and attack and the first label on the treasure.
 */
namespace Lampshore.Game;

// The second page: the hero at one, two and three stars, each on the skill that the star brings.
public sealed partial class CardDetailPanel
{
    const float StarFigureZoom = 155;
    const string SkillMissing = "英雄技能信息没有读取成功！";

    /// <summary>
    /// Uses ValueLevel, so a hero not owned is reckoned at level 1.
    /// </summary>
    int Attack => GameManager.ReturnHeroAttribute(ReturnType.Attack, ValueLevel, heroInfo);

    UiComponent SkillLabel(int star) => gcom.Component($"heroSkill{star}");

    void BindSkills()
    {
        List<UiComponent> labels = [.. Enumerable.Range(1, Hero.MostStars).Select(SkillLabel)];
        TableOf(SkillPage).Fill(Hero.MostStars, labels.Select(label => label.Child("bgImage")));
        foreach (var label in labels)
        {
            var button = UIManager.AddTvBtnG(label.Child("bgImage"));
            button.ShowV = false;
            // The figure is looked up when the focus arrives, so the one placed for a newer form
            // is found.
            button.Preview(() => label.Graph("hero").Figure!.Perform(label == labels[0] ? "attack2" : "victory"));
        }
    }

    void ShowStarFigures()
    {
        for (int star = 1; star <= Hero.MostStars; star++) SkillLabel(star).Graph("hero").Stand(heroInfo, star, StarFigureZoom);
    }

    void RefreshSkillInfo()
    {
        var first = SkillLabel(1);
        // A worn treasure replaces the first skill; if its skill has no data, the hero's own is
        // shown instead.
        var treasure = CardItem.WearsTreasure(heroInfo) ? personalEquip : null;
        first.Controller("personal").IsOn = treasure != null;
        if (treasure != null && Data.GetSkillInfo(treasure.skill) is { } gift)
            FillLabel(first, gift.icon, gift.name, treasure.effectDes, gift.GetPersonalDesInDigits(Attack, ValueLevel));
        else ShowSkill(first, heroInfo.skilllist.FirstOrDefault());

        for (int star = 2; star <= Hero.MostStars; star++)
        {
            // The list starts with the second star: star 2 reads entry 0 and star 3 entry 1. The
            // entry's flag decides whether its id is looked up among skills or talents.
            var gain = heroInfo.starskilllist.ElementAtOrDefault(star - 2);
            if (gain is { isskill: true }) ShowSkill(SkillLabel(star), gain.id);
            else if (gain != null && Data.GetHeroTalentById(gain.id) is { } talent) ShowTalent(SkillLabel(star), talent);
        }
    }

    void ShowSkill(UiComponent label, int id)
    {
        if (Data.GetSkillInfo(id) is { } skill)
        {
            FillLabel(label, skill.icon, skill.name, skill.des, skill.GetDescribeValueByStar(star: 1, Attack, convert: true));
            return;
        }
        // Written into both texts, so neither keeps a former skill's description.
        label.Text("des").Text = label.Text("moreDes").Text = SkillMissing;
        Log.Warning(SkillMissing);
    }

    static void ShowTalent(UiComponent label, HeroTalent talent) =>
        FillLabel(label, talent.icon, talent.name, talent.des, talent.Describe(level: 1, white: false));

    static void FillLabel(UiComponent label, string icon, string name, string des, string moreDes)
    {
        label.Icon = "ui://Lib/" + icon;
        label.Text("name").Text = name;
        label.Text("des").Text = des;
        label.Text("moreDes").Text = moreDes;
    }
}
