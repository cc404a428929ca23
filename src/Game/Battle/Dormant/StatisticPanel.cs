/*
 * Builds a summary of the player's own field when the panel opens. Init writes the round and the
 * hero count, marks each of eight slots as locked or empty, and has ShowHero fill those that hold
 * a hero. ShowSynergy turns each synergy into a list entry that opens its details. Close button
 * and entries share one focus column, which replaces the control set up before.
 */
namespace Lampshore.Game;

/// <summary>The player's board at a glance: its heroes, the places that are still to open, the synergies. No screen opens it.</summary>
public sealed class StatisticPanel() : ScreenPanel<StatisticPanel>("battle", "StatisticPanel")
{
    const int Slots = 8;
    const float FigureZoom = 120, TallestFigure = 220;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var match = BattleManager.GetInstance();
        var field = BattleManager.Mine;
        int allowed = match.GetHeroCountMax(field);
        gcom.Title = $"回合:{match.round}";
        gcom.Text("count").Text = $"{field.myherolist.Count}/{allowed}";
        // Heroes beyond the eighth get no slot, though the count above includes them.
        for (int index = 0; index < Slots; index++)
        {
            var slot = gcom.Component($"battleHero{index}");
            slot.Text("unlockRoundText").SetVar("round", match.GetUnlockRound(index + 1));
            slot.Controller("state").Page = index >= allowed ? "locked" : "empty";
            if (index < field.myherolist.Count) ShowHero(slot, field.myherolist[index]);
        }

        var synergies = field.player.vocationskilllist
            .OrderByDescending(synergy => synergy.lv).ThenByDescending(synergy => synergy.herocount).ThenBy(synergy => synergy.vocation);
        var close = Bind("closeBtn", Close);
        // Close is row 0 and the focus starts on row 1, the highest synergy. Three synergies make
        // four rows.
        control = ControlUITVG.On(gcom).Fill(columns: 1, [close, .. synergies.Select(ShowSynergy)], startY: 1);
        // Belongs to the control assigned just above, so it cannot be set earlier.
        control.backBtn = close;
    }

    static void ShowHero(UiComponent slot, Hero hero)
    {
        slot.Controller("state").Page = "hero";
        slot.Controller("vocation").Index = (int)hero.heroinfo.vocation - 1;
        slot.Controller("quality").Index = (int)hero.heroinfo.quality - 1;
        // The star is used as the index unchanged, while vocation and quality are shifted by one:
        // star 2 picks index 2.
        slot.Component("stars").Controller("star").Index = hero.star;
        slot.Title = hero.heroinfo.name;
        AdventureLooks.Stand(slot.Graph("figure"), new(hero.heroinfo.id, hero.isHero), hero.star, FigureZoom, TallestFigure);
    }

    UiComponent ShowSynergy(VocationSkillProgress synergy)
    {
        var entry = gcom.List("vocationEffectList").AddItem();
        CardGroupPanel.RenderVocationEffectItem(entry, synergy);
        entry.Component("vocationEffect").Controller("vocation").Index = (int)synergy.vocation - 1;
        entry.SetClick(() => VocationEffectDetailPanel.GetInstance().Refresh(synergy, battleEnter: true));
        return entry;
    }
}
