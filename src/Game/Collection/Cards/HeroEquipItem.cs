/*
 * Draws one equipment slot of a hero and tells whether its piece is worn, can be composed or lacks
 * material. ShowWorn finds the piece by position, quality and vocation and shows it as worn.
 * RefreshState starts from that and corrects it against the card's save. The state lives in the
 * button's "Compose" controller, so separate objects on the same button share it.
 */
namespace Lampshore.Game;

/// <summary>The pages of a slot's "Compose". Both <see cref="Short"/> and <see cref="OutOfReach"/> lack material.</summary>
public enum SlotState { Short, Ready, Worn, None, OutOfReach }

/// <summary>One of a hero's four slots of equipment, on a "Card/EquipSlot".</summary>
/// <param name="pos">From 1.</param>
public sealed class HeroEquipItem(UiComponent button, int pos)
{
    const int StarsForHardMode = 3;
    const float BurstZoom = 108;

    public UiComponent button { get; } = button;
    public int pos { get; } = pos;
    public HeroEquip? heroEquip { get; private set; }
    public TVBtnG TvBtnG => UIManager.AddTvBtnG(button);

    /// <summary>
    /// The enum is cast straight to the page index, so the order of SlotState must match the
    /// controller's pages.
    /// </summary>
    public SlotState State
    {
        get => (SlotState)button.Controller("Compose").Index;
        private set => button.Controller("Compose").Index = (int)value;
    }

    /// <summary>The slots "UpItem0" to "UpItem3" of a screen.</summary>
    public static List<HeroEquipItem> AllOn(UiComponent screen) =>
        [.. Enumerable.Range(1, HeroEquip.AdvanceSlot).Select(pos => new HeroEquipItem(screen.Component($"UpItem{pos - 1}"), pos))];

    /// <summary>Shows the piece that this form takes here as worn, whatever the save says.</summary>
    public void ShowWorn(HeroInfo form)
    {
        // The advance slot exists only for a form that can still advance; without a piece the slot
        // is hidden and its state is None.
        bool hasSlot = pos != HeroEquip.AdvanceSlot || form.GetAdvancedHeroId() != 0;
        heroEquip = hasSlot ? Data.GetHeroEquip(pos, form.quality, form.vocation) : null;
        State = heroEquip == null ? SlotState.None : SlotState.Worn;
        button.Visible = heroEquip != null;
        if (heroEquip == null) return;
        button.Loader("Equip.icon").Source = heroEquip.GetIconUrl();
        button.Component("Equip").Controller("quality").Index = (int)heroEquip.quality - 1;
    }

    public void RefreshState(HeroSave card)
    {
        ShowWorn(card.GetInfo());
        // ShowWorn has already set None or Worn, so both cases are finished here.
        if (heroEquip == null || card.heroEquipList.Contains(heroEquip.id)) return;

        var ways = Data.materiallist.Known(heroEquip.compose).gainIDList;
        // Enough material wins over everything else; otherwise a single reachable source makes it
        // Short, and with no reachable source, or none listed, it is OutOfReach.
        State = CardGrowth.CanCompose([heroEquip]) ? SlotState.Ready : ways.Any(IsReachable) ? SlotState.Short : SlotState.OutOfReach;
        button.Child("n291").Grayed = !card.IsHaveHero();
        button.Child("level").Visible = State == SlotState.OutOfReach && ways.Count > 0;
        button.Text("gainIndex").SetVar("index", ways.FirstOrDefault()?.GetDes(0) ?? "");
        int held = EquipMaterialItem.Held(heroEquip.compose);
        EquipMaterialItem.ShowCounts(button.Text("UpItemSelectMatCount"), held, heroEquip.composeCount);
    }

    public void Burst(Quality quality)
    {
        button.Graph("effect").Sparkle($"StarExplosion{(int)quality}", BurstZoom);
        button.Transition("wear").Play();
    }

    /// <summary>
    /// A hard level counts once it has three stars, and one without a save does not count. Other
    /// levels count up to the id of the last big level save, so that list must not be empty.
    /// </summary>
    static bool IsReachable(MaterialGain way) =>
        way.ishard ? Save.GetNewLevelSave(way.id)?.star >= StarsForHardMode : way.id <= Save.BigLevelSaves[^1].id;
}
