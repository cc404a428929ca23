namespace Lampshore.Game;

/// <summary>One stage of a hero's awakening.</summary>
public sealed class HeroAwaken(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly string name = row.Text("Name"), des = row.Text("Des"), icon = row.Text("Icon");
    public readonly Quality quality = (Quality)row.Int("Quality");

    /// <summary>The card level at which it opens for a hero of its own quality. For better heroes it is always open.</summary>
    public readonly int lv = row.Int("Lv");

    public AttributeAdd attributeAdd { get; private set; } = new()
    {
        addtype = (AttributeAddValueType)row.Int("AddType"),
        targettype = AttributeAddTargetType.SELF,
        addvalue = row["AddValues"].Reals()[0],
        extraValueList = row.Optional("ExtraValue").Reals(),
    };

    /// <summary>The bonus's amount at each awaken level, from level 1.</summary>
    public List<float> addValueList { get; private set; } = row["AddValues"].Reals();

    public List<costMat> cost { get; private set; } = row["CostMat"].Tuples(',', '-', 2, item => new costMat(item[0], item[1]));

    public string GetIconUrl() => "ui://Card/" + icon;

    /// <summary>One whose bonus a battle may change. It has no cost.</summary>
    public HeroAwaken Copy()
    {
        var copy = (HeroAwaken)MemberwiseClone();
        copy.attributeAdd = attributeAdd.Clone();
        copy.addValueList = [.. addValueList];
        copy.cost = [];
        return copy;
    }

    public bool MaterialEnough() => cost.TrueForAll(item => GameManager.savedata.GetMaterialSaveById(item.id)?.count >= item.count);

    /// <param name="level">The card's level; below 1 for that of the player's card.</param>
    public bool IsOpen(HeroInfo info, int level)
    {
        if (level < 1) level = GameManager.savedata.GetCardSave(info.id)?.Level ?? level;
        return quality < info.quality || (quality == info.quality && level >= lv);
    }
}

/// <summary>So many of one material.</summary>
public sealed record costMat(int id, int count);
