namespace Lampshore.Game;

/// <summary>A chest that the day's activity points earn.</summary>
public sealed class DailyTaskBoxInfo(DesignRow row)
{
    public readonly int id = row.Int("Id"), difficulty = row.Int("Difficulty");

    /// <summary>Which of the day's chests it is, from 1.</summary>
    public readonly int degree = row.Int("Degree");

    /// <summary>The id of a card or material here is a quality to draw from.</summary>
    public readonly List<Reward> rewardList = row["Reward"].List('/', item => item.Unless("").Reward() ?? new(RewardType.Coin, 0, 1));

    /// <summary>Draws one opening.</summary>
    public List<Reward> GetRewardList() => rewardList.ConvertAll(entry => entry.type switch
    {
        RewardType.Card => new(entry.type, DrawHero((Quality)entry.id).id, entry.count),
        RewardType.Material => new(entry.type, DrawMaterial((Quality)entry.id).id, entry.count),
        _ => entry,
    });

    static HeroInfo DrawHero(Quality quality) => Data.GetQuailtyCardDontLimit(quality).PickOrNone() ?? Data.herolist[0];

    static MaterialInfo DrawMaterial(Quality quality) =>
        Data.GetMaterialInfoList(material => material.quality == quality).PickOrNone() ?? Data.materiallist[0];
}
