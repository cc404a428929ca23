namespace Lampshore.Game;

/// <summary>A piece of equipment that heroes gain during a match or a run.</summary>
public sealed class LocalEquipInfo(DesignRow row)
{
    public readonly int id = row.Int("ID"), star = row.Int("Star"), rating = row.Int("Rating");
    public readonly string name = row.Text("Name"), introduce = row.Text("Introduce"), addEffectIcon = row.Text("AddEffectIcon");
    public readonly List<string> des = row["Des"].Texts('*'), icons = row["Icon"].Texts();
    public readonly Quality quality = (Quality)row.Int("Quality");

    /// <summary>The bonus without its amount, which is in <see cref="values"/>.</summary>
    public readonly AttributeAdd attribute = AttributeAdd.Read(row, value: 0, row.Optional("ExtraValue").Reals());

    /// <summary>The bonus's amount at each level, from level 0.</summary>
    public readonly List<int> values = row["Value"].Ints();

    /// <summary>The pools that it can be drawn from.</summary>
    public readonly List<int> pool = row.Optional("Pool").Ints();

    /// <summary>Shared by the rows that are one piece in different qualities.</summary>
    public readonly int difId = row.Int("DifId");

    public string GetUbbNameByQuality(bool needIcon) =>
        (needIcon ? $"<img src='ui://Lib/{icons[0]}' width=50% height=50% />" : "")
        + $"[color={GameManager.GetItemQualityColor(quality)}]{name}[/color]";

    public string GetUbbEffectDes(int lv, bool iswhite, bool havetarget) =>
        attribute.GetDescribe(customvalue: values[lv], valueWhiteColor: iswhite, vocationIconScale: 70, havetarget: havetarget);
}
