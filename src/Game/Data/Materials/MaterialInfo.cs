namespace Lampshore.Game;

public sealed class MaterialInfo(DesignRow row, List<MaterialGain> gains)
{
    public readonly int id = row.Int("ID");
    public readonly Quality quality = (Quality)row.Int("Quality");
    public readonly string name = row.Text("Name"), des = row.Text("Des"), icon = row.Text("Icon"), rewardDes = row.Text("RewardDes");
    public readonly bool piece = row.Flag("Piece");

    /// <summary>The <see cref="HeroEquip"/> that is made from it.</summary>
    public readonly int heroEquip = row.Int("HeroEquip");

    /// <summary>The stages that drop it, in order, a normal one before its hard one.</summary>
    public readonly List<MaterialGain> gainIDList = [.. gains.OrderBy(gain => gain.id).ThenBy(gain => gain.ishard ? 1 : 0)];

    public string GetIconUrl() => "ui://main/" + icon;

    /// <summary>Where the player finds it.</summary>
    public List<string> GetGainWayStrings() =>
    [
        .. gainIDList.Select(gain => "冒险" + gain.GetDes(0)),
        .. GameManager.localdata.GetRewardTypeInfo((int)RewardType.Material)?.gainWayList ?? [],
    ];
}

/// <summary>A stage that drops a material.</summary>
public sealed record MaterialGain(int id, bool ishard)
{
    /// <param name="extra">Not 0 puts the mark of a hard stage in brackets.</param>
    public string GetDes(int extra) => GameManager.GetChallengTitle(id) + (!ishard ? "" : extra == 0 ? "困难" : "(困难)");
}
