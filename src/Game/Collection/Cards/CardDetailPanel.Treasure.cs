/*
 * Shows the hero's treasure, composes it from materials and switches it on or off. BindTreasure
 * sets up the page and its buttons once, while RefreshPersonEquipMaterialShow follows the save on
 * each Refresh. A hero without a treasure gets an empty page, and the refresh then returns at
 * once.
 */
namespace Lampshore.Game;

// The fourth page: the hero's own treasure, which is composed once and then takes the place of its skill.
public sealed partial class CardDetailPanel
{
    List<EquipMaterialItem> personalEquipMaterialItems = [];

    PersonalEquip? personalEquip => Data.GetPersonalEquipById(heroInfo.personal);

    public void RefreshPersonEquipMaterialShow()
    {
        if (personalEquip is not { } treasure) return;
        var own = treasure.GetSave();
        // Needs a save entry that is unlocked and still at level 0, besides the materials; a
        // composed treasure therefore never lights the red points.
        bool canCompose = own is { unlockstate: true, level: 0 } && CardGrowth.HoldsMaterials(treasure);
        // No entry and level 0 both count as unmade; from level 1 on, isuse decides between worn
        // and stored.
        GetController("c4").Page = own is not { level: > 0 } ? "unmade" : own.isuse == 1 ? "worn" : "stored";
        personalEquipMaterialItems.ForEach(item => item.RefreshCount());
        gcom.Child("ComposeBtn").Grayed = !canCompose;
        GameManager.SetRedPointState(gcom.Button("ComposeBtn"), canCompose);
        GameManager.SetRedPointState(pageButtons[TreasurePage], canCompose && WhyLocked(TreasurePage) == null);
        gcom.Text("PersonalEquipSkillDes").Text = PersonalComposePanel.SkillText(treasure, heroInfo, ValueLevel);
        gcom.Text("PersonalEquipOldSkillDes").Text =
            Data.GetSkillInfo(heroInfo.skilllist.FirstOrDefault())?.GetDescribeValueByStar(star: 1, Attack, convert: true) ?? SkillMissing;
    }

    void BindTreasure()
    {
        if (personalEquip is not { } treasure)
        {
            GetController("c4").Page = "none";
            gcom.Text("PersonalEquipDes").Text = "专属宝物为空";
            return;
        }
        gcom.Loader("PersonalEquipleft").Source = gcom.Loader("PersonalEquipRight").Source = treasure.GetIconUrl();
        gcom.Text("personalname").SetVar("name", treasure.name);
        gcom.Text("PersonalEquipDes").Text = $"[color=#FFFFFF,#FFD52C]{treasure.des}[/color]";
        personalEquipMaterialItems = PersonalComposePanel.ShowMaterials(gcom, treasure);
        Bind("TreasureGainWayBtn", () => MaterialGainWayPanel.GetInstance().Open(treasure.id, MaterialNeed.Treasure));
        Bind("ComposeBtn", () => ComposePersonalEquip(treasure));
        Bind("Usebtn", () => ChangePersonalUseState(treasure));
        RefreshTreasureControl(treasure);
    }

    void RefreshTreasureControl(PersonalEquip treasure)
    {
        // Composing swaps the two buttons for one, so the table has to be filled anew afterwards.
        // A missing save entry compares as false and keeps the first pair.
        string[] buttons = treasure.GetSave()?.level > 0 ? ["Usebtn"] : ["TreasureGainWayBtn", "ComposeBtn"];
        var table = TableOf(TreasurePage).Fill(buttons.Length, buttons.Select(name => gcom.Child(name)));
        table.buttons.ForEach(button => button.ShowV = false);
    }

    void ComposePersonalEquip(PersonalEquip treasure)
    {
        if (!CardGrowth.ComposeTreasure(treasure))
        {
            var own = treasure.GetSave();
            // The order matters: a locked treasure is reported before anything else, and materials
            // are blamed only when it is unlocked and not yet composed.
            Ui.Notice(own is not { unlockstate: true } ? "英雄进阶后才能合成" : own.level > 0 ? "已合成" : "所需材料不足");
            return;
        }
        // Refresh redraws the two form cards only when the form changes, which composing does not
        // do, so they are redrawn here.
        RefreshUpInfo();
        Refresh();
        RefreshTreasureControl(treasure);
        PersonalComposePanel.GetInstance().Open(heroInfo.id);
    }

    void ChangePersonalUseState(PersonalEquip treasure)
    {
        if (treasure.GetSave() is not { level: > 0 } own)
        {
            Ui.Notice("合成之后才能使用");
            return;
        }
        // Taken before the save is updated, because the figure and the notice below still need the
        // direction of the switch: 0 turns it on, any other value off.
        bool use = own.isuse == 0;
        Save.UpdatetPersonalEquipUse(own, use);
        RefreshUpInfo();
        Refresh();
        if (use) figure.Perform("attack2");
        Ui.Inform(use ? "专属宝物成功装备" : "专属宝物成功卸下", focereset: true);
    }
}
