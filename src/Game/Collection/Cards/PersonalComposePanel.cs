/*
 * Shows the composing of a hero's treasure from its materials. Open takes a hero's id, finds the
 * treasure through the hero, fills in texts and materials and plays "t1", whose end brings the
 * button. ShowMaterials and SkillText use no state of this panel, so other screens can call them.
 */
namespace Lampshore.Game;

/// <summary>Four materials fly together and become a hero's treasure. The save has it already.</summary>
public sealed class PersonalComposePanel() : Celebration<PersonalComposePanel>("Card", "ItemComposePanel", "CloseBtn")
{
    /// <summary>
    /// A treasure with fewer materials yields id 0 for the remaining slots, which EquipMaterialItem
    /// shows as empty and without a count.
    /// </summary>
    const int MaterialSlots = 4;

    /// <summary>Fills a screen's "PersonalEquipMaterial0" to "PersonalEquipMaterial3".</summary>
    internal static List<EquipMaterialItem> ShowMaterials(UiComponent screen, PersonalEquip treasure) =>
    [
        .. Enumerable.Range(0, MaterialSlots).Select(slot => new EquipMaterialItem(
            screen.Component($"PersonalEquipMaterial{slot}"), treasure.compose.ElementAtOrDefault(slot),
            treasure.id, MaterialNeed.Treasure)),
    ];

    /// <summary>
    /// Values depend on the hero's attack at this level; a skill that is not found gives a fixed
    /// text instead.
    /// </summary>
    internal static string SkillText(PersonalEquip treasure, HeroInfo hero, int level) =>
        Data.GetSkillInfo(treasure.skill)?.GetPersonalDesInDigits(GameManager.ReturnHeroAttribute(ReturnType.Attack, level, hero), level)
        ?? "技能未配置";

    public void Open(int id)
    {
        Show(true);
        var hero = Data.herolist.Known(id);
        var treasure = Data.personalequiplist.Known(hero.personal);
        gcom.Icon = treasure.GetIconUrl();
        gcom.Title = treasure.name;
        gcom.Text("PersonalEquipSkillDes").Text = SkillText(treasure, hero, Save.KnownCard(id).Level);
        ShowMaterials(gcom, treasure).ForEach(item => item.component.Controller("mode").Page = "picture");
        gcom.Transition("t1")
            .OnLabel("start", () => Audio.PlaySound("ui/Char_Level_Up"))
            .OnLabel("up", () =>
            {
                Audio.PlaySound("ui/board_ronghe_02");
                gcom.Graph("effectgraph").Beam();
            })
            .Play(OpenOver);
    }
}
