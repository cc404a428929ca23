namespace Lampshore.Game;

/// <summary>A hero's personal treasure, which gives it a further skill.</summary>
public sealed partial class PersonalEquip(DesignRow row)
{
    public readonly int id = row.Int("ID"), skill = row.Int("Skill");
    public readonly string name = row.Text("Name"), icon = row.Text("Icon"), des = row.Text("Des"), effectDes = row.Text("EffectDes");

    /// <summary>The materials that make it and raise its level.</summary>
    public readonly List<int> compose = row.Optional("Compose").Ints();

    public readonly List<string> gainWayList = row.Optional("GainWay").Texts();
    public readonly List<float> addValueList = row.Optional("AddValue").Reals();

    public string GetIconUrl() => "ui://Card/" + icon;

    /// <summary>Looked up anew each time: this record outlives the save when the player changes accounts.</summary>
    public PersonalEquipSave? GetSave() => GameManager.savedata.GetPersonalEquipSaveById(id);

    /// <summary>How many of each of its materials the next level takes.</summary>
    public List<int> GetMaterialCount()
    {
        var data = GameManager.localdata;
        int level = GetSave()?.level ?? 0;
        return compose.ConvertAll(material => data.GetPersonalEquipLevelUpCount(data.materiallist.Known(material).quality, level));
    }
}

/// <summary>How many of a material of one quality it takes to raise a treasure from one level.</summary>
public sealed class PersonalEquipLevelUp(DesignRow row)
{
    public readonly Quality quality = (Quality)row.Int("Quality");
    public readonly int level = row.Int("Level"), count = row.Int("Count");
}
