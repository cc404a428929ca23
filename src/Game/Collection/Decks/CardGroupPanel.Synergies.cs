/*
 * Counts the deck's cards by vocation, draws each synergy's level and celebrates one that has gone
 * up since the last drawing. RefreshVocationEffectList drives this: it compares each level with
 * synergyLevels, then either fills the entry at once or leaves that to ShowVocationEffectActive,
 * which does it during the entry's animation. Both synergyLevels and tips carry over from one
 * drawing to the next.
 */
using System.Numerics;

namespace Lampshore.Game;

// The list of the vocations' synergies, and the celebration of one that has risen.
public sealed partial class CardGroupPanel
{
    const float TipX = 710, FirstTipY = 370, TipPitch = 110, BurstInset = 200, BurstScale = 80;
    const int StepPulses = 3, TipOrder = UiOrder.FocusFrame + 1;

    /// <summary>The levels as they were last drawn.</summary>
    readonly Dictionary<VocationType, int> synergyLevels = [];

    /// <summary>
    /// A tip that has played out stays listed until the next clearing, so its place is not given
    /// away in the meantime.
    /// </summary>
    readonly List<UiComponent> tips = [];

    public VocationSkillProgress? GetVocationSkillProgress(VocationType vocation) =>
        BattleManager.GetVocationSkillProgress(vocation, CardInfoVo.CountOf(vocation, Cards));

    /// <summary>
    /// With isauto the remembered levels are forgotten, so if checkUp is set too, a synergy at any
    /// level above 0 counts as risen.
    /// </summary>
    void RefreshVocationEffectList(bool checkUp, bool isauto)
    {
        ClearActiveTipList();
        if (isauto) synergyLevels.Clear();
        foreach (var (place, vocation) in DeckRules.Vocations.Index())
        {
            gcom.Text($"vocationCountCom{place}").Text = $"x{CardInfoVo.CountOf(vocation, Cards)}";
            if (GetVocationSkillProgress(vocation) is not { } progress) continue;

            var entry = gcom.List("vocationEffectList")[place];
            entry.Transition("t0").Stop(toEnd: true); // or it would later draw what is no longer so
            // A vocation not yet remembered counts as 0. A rise from 1 to 2 is celebrated; a fall
            // from 2 to 1 is only drawn, but it is stored below, so climbing back to 2 celebrates
            // again.
            if (checkUp && progress.lv > synergyLevels.GetValueOrDefault(vocation)) ShowVocationEffectActive(entry, progress);
            else RenderVocationEffectItem(entry, progress);
            synergyLevels[vocation] = progress.lv;
        }
    }

    /// <summary>Fills a "cardgroup/Synergy".</summary>
    internal static void RenderVocationEffectItem(UiComponent entry, VocationSkillProgress progress)
    {
        var step = progress.Shown;
        List<float> values = [.. Data.GetVocationSkillValuesByVocation((int)step.vocation).Select(value => (float)value)];
        entry.Text("name").Text = step.name;
        entry.Text("lv").Text = $"{progress.lv}";
        entry.Text("vocationAttributeDesText").Text =
            GameManager.GetAttributeAddAllLevelValueDescribe(step.attributeadd, values, progress.lv);
        entry.Controller("active").IsOn = progress.lv != 0;

        var stones = entry.Component("vocationEffect");
        var thresholds = Data.GetVocationSkillConditionByTargetID((int)step.vocation);
        stones.Controller("lv").Index = progress.lv;
        // Pages count from 0, so three thresholds select index 2, while the stones are named from
        // "lv1".
        stones.Controller("effectCount").Index = thresholds.Count - 1;
        foreach (var (i, heroes) in thresholds.Index()) stones.Component($"lv{i + 1}").Title = $"{heroes}";
    }

    void ShowVocationEffectActive(UiComponent entry, VocationSkillProgress progress)
    {
        var burst = gcom.Graph("effectGraph");
        burst.XY = gcom.FromRoot(entry.ToRoot(new Vector2(entry.Width - BurstInset, entry.Height / 2)));
        burst.Host(UIManager.InitFx("BlueLightJump", new(BurstScale)));
        var swell = entry.Transition("t0");
        // The entry keeps its old contents until the animation reaches this label.
        swell.OnLabel("change", () => RenderVocationEffectItem(entry, progress));
        swell.Play();
        entry.Component("vocationEffect").Transition($"level{progress.lv}").Play(StepPulses, 0);
        ShowVocationActiveTip(progress.vocation, $"{progress.lv}");
        Audio.PlaySound("ui/ui_rune_levelup");
    }

    /// <summary>Below those that this drawing of the deck has already brought.</summary>
    void ShowVocationActiveTip(VocationType vocation, string text)
    {
        var tip = UiRoot.Open("main", "VocationActiveTip", TipOrder);
        // The count is read before this tip is added: the third one lands at 370 + 110 * 2 = 590.
        tip.XY = new(TipX, FirstTipY + TipPitch * tips.Count);
        tip.Controller("type").Page = vocation == VocationType.NULL ? "plain" : "vocation";
        tip.Controller("vocation").Index = (int)vocation - 1;
        tip.Title = text;
        tip.Text("tip").Text = text;
        tip.Transition("t0").Play(tip.Destroy);
        tips.Add(tip);
    }

    /// <summary>
    /// Dispose calls this too, since the tips are opened on UiRoot and not inside gcom.
    /// </summary>
    void ClearActiveTipList()
    {
        tips.ForEach(tip => tip.Destroy());
        tips.Clear();
    }
}
