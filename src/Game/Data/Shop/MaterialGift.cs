namespace Lampshore.Game;

/// <summary>A bag of random materials.</summary>
public sealed class MaterialGift(DesignRow row)
{
    public readonly int id = row.Int("Id");
    public readonly Quality quality = (Quality)row.Int("Quality");
    public readonly string name = row.Text("Name"), des = row.Text("Des"), icon = row.Text("Icon"), rewardDes = row.Text("RewardDes");

    /// <summary>The materials to draw from, and the weight of each.</summary>
    public readonly List<int> materialId = row.Optional("MaterialId").Ints(), materialRate = row.Optional("MaterialRate").Ints();

    /// <summary>How many different materials one opening gives, and how many units of them in all.</summary>
    public readonly int typeCount = row.Int("TypeCount"), materialCount = row.Int("MaterialCount");

    public string GetIconUrl() => "ui://main/" + icon;

    /// <summary>Draws one opening.</summary>
    public List<Reward> GetRewardList()
    {
        var drawn = DrawMaterials();
        if (drawn.Count == 0 || materialCount < 1) return Consolation(materialId.Count > 0 ? materialId[0] : null);
        var (share, spare) = Math.DivRem(Math.Max(materialCount, drawn.Count), drawn.Count);
        return [.. drawn.Select((material, i) => new Reward(RewardType.Material, material, i < spare ? share + 1 : share))];
    }

    /// <summary>What a bag gives whose row is missing or unfit to draw from.</summary>
    internal static List<Reward> Consolation(int? material = null) =>
        [new(RewardType.Material, material ?? GameManager.localdata.materiallist[0].id, 2)];

    List<int> DrawMaterials()
    {
        var left = materialId.Zip(materialRate, (material, weight) => (material, weight)).ToList();
        List<int> drawn = [];
        while (drawn.Count < typeCount && left.Count > 0)
        {
            int roll = Rng.Range(0, left.Sum(entry => entry.weight));
            int index = Math.Max(0, left.Select(entry => (float)entry.weight).IndexOfRoll(roll));
            drawn.Add(left[index].material);
            left.RemoveAt(index);
        }
        return drawn;
    }
}
