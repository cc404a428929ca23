/*
 * Offers a row of two buttons, each showing the panel of its own volume, with the close button as
 * the way back.
 */
namespace Lampshore.Game;

/// <summary>The compendium's two volumes, to choose from.</summary>
public sealed class DicPanel() : ScreenPanel<DicPanel>("dic", "ChooseDicPanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        var monsters = Bind("monsterDicBtn", () => MonsterDicPanel.GetInstance().Show(true));
        var equipment = Bind("equipDicBtn", () => EquipDetailPanel.GetInstance().Show(true));
        SetFocusRow(monsters, equipment).backBtn = Bind("CloseBtn", Close);
    }
}
