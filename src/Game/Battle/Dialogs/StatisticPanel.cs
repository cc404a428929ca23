/*
 * Builds a one-time summary of the player's own field when the panel opens. Init reads the match
 * and the field, writes the round and the hero count, then sets the state of eight slots and lets
 * ShowHero fill the occupied ones. ShowSynergy adds a clickable entry per synergy, and these
 * entries form the focus row together with the close button.
 */
namespace Lampshore.Game;

/// <summary>The player's board at a glance: its heroes, the places that are still to open, the synergies. No screen opens it.</summary>
public sealed class StatisticPanel() : ScreenPanel<StatisticPanel>("battle", "StatisticPanel")
{
    const int Slots = 8;
    const float FigureZoom = 100;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var match = BattleManager.GetInstance();
        var field = BattleField.mine;
        int allowed = match.GetHeroCountMax(field);
        gcom.Title = $"回合:{match.round}";
        gcom.Text("count").Text = $"{field.myherolist.Count}/{allowed}";
        for (int index = 0; index < Slots; index++)
        {
            var slot = gcom.Component($"battleHero{index}");
            slot.Text("unlockRoundText").SetVar("round", match.GetUnlockRound(index + 1));
            // With 3 allowed, slots 0 to 2 start as empty and 3 to 7 as locked. ShowHero
            // overwrites the page, so it has to run afterwards.
            slot.Controller("state").Page = index >= allowed ? "locked" : "empty";
            if (index < field.myherolist.Count) ShowHero(slot, field.myherolist[index]);
        }

        var synergies = field.player.vocationskilllist
            .OrderByDescending(synergy => synergy.lv).ThenByDescending(synergy => synergy.herocount).ThenBy(synergy => synergy.vocation);
        var close = Bind("closeBtn", Close);
        // The query is lazy: list entries are created here, in sorted order, as the row is spread
        // out.
        SetFocusRow([.. synergies.Select(ShowSynergy), close]).backBtn = close;
    }

    static void ShowHero(UiComponent slot, Hero hero)
    {
        slot.Controller("state").Page = "hero";
        // Controller pages count from 0, the enum from 1: vocation 3 picks index 2.
        slot.Controller("vocation").Index = (int)hero.heroinfo.vocation - 1;
        slot.Controller("quality").Index = (int)hero.heroinfo.quality - 1;
        slot.Title = hero.heroinfo.name;
        slot.Graph("figure").Host(GameManager.InitHero(hero.heroinfo.id, hero.star).Owner, FigureZoom);
    }

    UiComponent ShowSynergy(VocationSkillProgress synergy)
    {
        var button = gcom.List("vocationEffectList").AddItem();
        button.Title = $"{synergy.vocation.Description()} {synergy.herocount}";
        button.Controller("kind").Page = synergy.lv > 0 ? "blue" : "plain";
        button.SetClick(() => VocationEffectDetailPanel.GetInstance().Refresh(synergy, battleEnter: true));
        return button;
    }
}
