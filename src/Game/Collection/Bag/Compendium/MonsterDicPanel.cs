/*
 * Fills the compendium's pages with monsters and counts those unlocked. The base class builds the
 * buttons through EntriesOf and ShowButton, and calls ShowDetail for the entry in focus. ShowKind
 * sets the same three controllers on a button and on the right page, and Init reads its count back
 * from them.
 */
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>The volume of the monsters. Those that the adventure has not come to yet are shadows.</summary>
public sealed class MonsterDicPanel() : DicBook<MonsterDicPanel, MonsterInfo>("MonsterDicPanel", "MonsterDicBtn")
{
    const int DigitScale = 60;
    const float FigureZoom = 195, TallestFigure = 345;
    const string Unknown = "???", NoSkill = "该怪物没有技能哦！";

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var all = control.buttons.Distinct().ToList();
        // Despite its name, "lock" is on for an unlocked monster, as ShowKind sets it. The base
        // Init must have filled the buttons before this count.
        int met = all.Count(button => ((UiComponent)button.gobj).Controller("lock").IsOn);
        gcom.Text("met").Text = $"{met}/{all.Count}";
    }

    /// <summary>
    /// True sorts above false here, so unlocked monsters lead; within each group the bosses come
    /// last.
    /// </summary>
    protected override IEnumerable<MonsterInfo> EntriesOf(Quality quality) =>
        Data.GetMonsterListByQuality(quality).OrderByDescending(monster => monster.IsUnLock()).ThenBy(monster => monster.boss);

    protected override void ShowButton(UiComponent button, MonsterInfo monster)
    {
        button.Icon = "ui://Lib/" + monster.icon;
        ShowKind(button, monster);
    }

    protected override void ShowDetail(MonsterInfo monster)
    {
        ShowKind(gcom, monster);
        var figure = Stand(monster);
        ShowValue("detailHp", $"{monster.hp}");
        ShowValue("detailDef", $"{monster.def}");
        ShowValue("detailAtt", $"{monster.att}");
        ShowValue("detailAttRange", $"{monster.attrange}");
        // Attacks per unit of time: one round is the attack's animation plus the pause after it,
        // so 0.5 and 1.5 give 0.50. The figure is therefore made before this line.
        ShowValue("detailAttCD", $"{1 / (figure.Duration("attack1") + monster.attackcd):0.00}");
        gcom.Text("detailQualified.text").Text = monster.vocation.Description();
        gcom.Component("detailQualified").Icon = "ui://Lib/" + GameManager.GetVocationIconUrl((int)monster.vocation);
        gcom.Text("detailName").Text = monster.IsUnLock() ? monster.name : Unknown;
        gcom.Text("detailUnlockDes").SetVar("des", monster.des);
        gcom.Text("detailLockedDes").SetVar("challenge", GameManager.GetChallengTitle(monster.ChallengeUnLock));
        ShowSkill(monster);
    }

    static void ShowKind(UiComponent view, MonsterInfo monster)
    {
        view.Controller("quality").Index = (int)monster.quality - 1;
        view.Controller("lock").IsOn = monster.IsUnLock();
        view.Controller("boss").IsOn = monster.boss;
    }

    /// <summary>
    /// Puts the figure on the page and returns it, because ShowDetail needs the length of its
    /// attack.
    /// </summary>
    Figure Stand(MonsterInfo monster)
    {
        var figure = GameManager.InitMonster(monster.id);
        AdventureLooks.Stand(gcom.Graph("detailFigure"), figure, monster, FigureZoom * monster.multscale, TallestFigure);
        if (monster.IsUnLock())
        {
            figure.Perform("attack1");
        }
        else
        {
            // Only the colour of the tint changes; with the speed at 0 the shadow also stands
            // still.
            figure.Tint = figure.Tint with { Color = SKColors.Black };
            figure.Speed = 0;
        }
        return figure;
    }

    void ShowValue(string name, string value) =>
        gcom.Text($"{name}.value").Text = GameManager.ConvertStringToImageHtmlString(value, isWhite: true, DigitScale, convert: true);

    void ShowSkill(MonsterInfo monster)
    {
        // Only the first skill is shown. Where none is found, the text says so.
        var skill = Data.GetSkillInfo(monster.skilllist.FirstOrDefault());
        bool isKnown = monster.IsUnLock();
        gcom.Text("detailSkillInfo").Text =
            skill == null ? NoSkill : $"[color=#FF8400]{skill.name}[/color]{(isKnown ? "" : ":" + Unknown)}";
        // The lock is tested before the missing skill, so a locked monster without a skill reads
        // NoSkill above and "???" as its effect.
        string effect = !isKnown ? Unknown
            : skill == null ? ""
            : "[color=#006699]效果[/color]：" + skill.GetDescribeValueByStar(star: 1, monster.att, convert: true);
        gcom.Text("detailSkillEffect").SetVar("effect", effect);
    }
}
