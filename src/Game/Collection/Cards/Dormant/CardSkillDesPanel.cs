/*
 * Explains what a hero gets at a given star. Open looks up the star's gain and hands icon, name
 * and text to Describe, as a talent at level 1 or as a skill with values worked out from the
 * hero's attack.
 */
namespace Lampshore.Game;

/// <summary>Describes the skill or talent that a star brings a hero. Nothing opens it.</summary>
public sealed class CardSkillDesPanel() : ScreenPanel<CardSkillDesPanel>("Card", "CardSkillDesPanel")
{
    /// <param name="skillindex">The star, from 1.</param>
    public void Open(int skillindex, HeroInfo info)
    {
        Show(true);
        SetControllerState("star", skillindex - 1);
        SetControllerState("quality", (int)info.quality - 1);
        // Gains begin at star 2: star 2 reads entry 0, while star 1 reads entry -1, gets null and
        // falls back to the hero's first skill below.
        var gain = info.starskilllist.ElementAtOrDefault(skillindex - 2);
        if (gain is { isskill: false })
        {
            var talent = Data.heroTalentList.Known(gain.id);
            Describe(talent.icon, talent.name, talent.Describe(level: 1, white: false));
        }
        else if (Data.GetSkillInfo(gain?.id ?? info.skilllist[0]) is { } skill)
        {
            // A hero without a save, or with a level below 1, is reckoned at level 1.
            int attack = GameManager.ReturnHeroAttribute(ReturnType.Attack, Math.Max(1, Save.GetCardSave(info.id)?.Level ?? 1), info);
            string effect = skill.GetDescribeValueByStar(star: 1, attack, convert: true);
            Describe(skill.icon, skill.name, gain == null ? effect : $"{skill.des}\n{effect}");
        }
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var close = Bind("btnClose", Close);
        UIManager.AddTvBtnG(close).ShowV = false;
        SetFocusRow(close).backBtn = close;
    }

    void Describe(string icon, string name, string description)
    {
        gcom.Loader("skillIcon").Source = "ui://Lib/" + icon;
        gcom.Text("skillname").Text = name;
        gcom.Text("showcom.skilldes").Text = description;
    }
}
