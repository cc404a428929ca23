namespace Lampshore.Game;

/// <summary>All steps of one vocation's synergy, and how far the team has come in it.</summary>
public sealed class VocationEffectDetailPanel() : ScreenPanel<VocationEffectDetailPanel>("Lib", "VocationEffectDetailPanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        var close = Bind("closeBtn", Close);
        SetFocusRow(close).backBtn = close;
    }

    /// <param name="battleEnter">It counts the heroes on the board, not those of a deck.</param>
    public void Refresh(VocationSkillProgress vocationSkillProgress, bool battleEnter)
    {
        Show(true);
        var shown = vocationSkillProgress.Shown;
        SetControllerState("vocation", (int)shown.vocation - 1);
        gcom.Text("nameText").Text = shown.name;
        gcom.Text("desText").Text = shown.des;
        gcom.Text("battleHeroCountText").SetVar("des", battleEnter ? "当前上阵人数" : " 当前卡组最大可上阵人数");
        gcom.Text("battleHeroCountText").SetVar("count", vocationSkillProgress.herocount);

        var steps = Data.GetVocationSkillByTargetID((int)shown.vocation);
        SetControllerState("attributeCount", steps.Count);
        SetControllerState("attributeActiveCount", vocationSkillProgress.lv);
        foreach (var (i, step) in steps.Index())
        {
            gcom.Text($"vocationAttributeCountText{i}").Text = $"[{step.usecondition}]";
            gcom.Text($"vocationAttributeEffectText{i}").Text = "-" + step.attributeadd.GetDescribe(usenumberfont: false);
        }
    }
}
