namespace Lampshore.Game;

/// <summary>Where a material counter takes the needed count from.</summary>
public enum MaterialNeed { Treasure, Equipment, Given, None }

/// <summary>A material with the count held and the count needed, on a "Lib/EquipMaterialItem".</summary>
public sealed class EquipMaterialItem
{
    readonly int equipId;
    readonly MaterialNeed type;

    /// <param name="equipId">The treasure or the piece of equipment that is made of it.</param>
    /// <param name="needCount">For <see cref="MaterialNeed.Given"/>.</param>
    public EquipMaterialItem(UiComponent component, int materialId, int equipId, MaterialNeed type, int needCount = 0)
    {
        this.component = component;
        this.materialId = materialId;
        this.equipId = equipId;
        this.type = type;
        this.needCount = needCount;
        rewardItem.Init(component.Component("RewardItem"));
        Refresh();
    }

    public UiComponent component { get; }
    public RewardItem rewardItem { get; } = new();
    public UiText countText => component.Text("Count");
    public int materialId { get; }
    public int needCount { get; private set; }
    public int haveCount { get; private set; }

    public static int Held(int materialId) => Save.GetMaterialSaveById(materialId)?.count ?? 0;

    /// <summary>Fills a text with the variables "color", "have" and "target".</summary>
    public static void ShowCounts(UiText text, int have, int need)
    {
        text.SetVar("color", have < need ? "#ff0000" : "#50ff21");
        text.SetVar("have", have);
        text.SetVar("target", need);
    }

    public void Refresh()
    {
        rewardItem.GetController("c2").IsOn = materialId < 1;
        countText.Visible = materialId >= 1;
        if (materialId < 1) return;
        rewardItem.Refresh(new(RewardType.Material, materialId, 1));
        RefreshCount();
    }

    public void RefreshCount()
    {
        haveCount = Held(materialId);
        needCount = type switch
        {
            MaterialNeed.Treasure => Data.GetPersonalEquipLevelUpCount(
                Data.materiallist.Known(materialId).quality, Save.GetPersonalEquipSaveById(equipId)?.level ?? 0),
            MaterialNeed.Equipment => Data.heroequiplist.Known(equipId).composeCount,
            _ => needCount,
        };
        SetHavingCount(haveCount);
    }

    /// <summary>Shows another count than the one held, such as that from before a sweep.</summary>
    public void SetHavingCount(int having)
    {
        countText.Text = type == MaterialNeed.None ? "{have}" : "[color={color}]{have}[/color]/{target}";
        ShowCounts(countText, having, needCount);
    }
}
