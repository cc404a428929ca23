namespace Lampshore.Game;

// What growing a card costs in money and in time.
public partial class GameManager
{
    /// <summary>From this level on, the talents of purple and orange heroes cost diamonds.</summary>
    const int FirstDiamondTalentLevel = 5;

    const int CrystalsPerTrainingMinute = 20;

    static readonly int[] talentDiamonds = [40, 50, 70, 90, 120];

    /// <summary>The copies that a training yields, by the hero's grade.</summary>
    static readonly Dictionary<int, int> trainingYields = new() { [1] = 30, [2] = 24, [3] = 18, [4] = 15 };

    /// <summary>The price of raising a talent from this level to the next.</summary>
    public static MoneyVo GetTalentUpCost(Quality quality, int level) => quality switch
    {
        Quality.Green => new(MoneyVo.Coin, (level + 1) * (65 * level + 350) + 650),
        Quality.Blue => new(MoneyVo.Coin, (level + 1) * (115 * level - 90) + 1590),
        Quality.Purple or Quality.Orange => talentDiamonds.HasIndex(level - FirstDiamondTalentLevel)
            ? new(MoneyVo.Diamond, talentDiamonds[level - FirstDiamondTalentLevel])
            : new(MoneyVo.Coin, (level + 1) * (312 * level + 5312) - 2812),
        _ => throw new ArgumentOutOfRangeException(nameof(quality)),
    };

    /// <summary>Minutes of training. Levels that the copies held would buy count as reached.</summary>
    public static float TrainCardCostTime(int heroId)
    {
        var card = savedata.KnownCard(heroId);
        var hero = card.GetInfo();
        int level = card.ReachableLevel;
        return Math.Max(1, 2 * level * level * hero.qualified * (int)hero.quality / 60 + level * (hero.quality > Quality.Blue ? 4 : 3));
    }

    /// <summary>Crystals for finishing a training at once; the price of buying a piece outright limits it.</summary>
    public static int TrainSpeedTimeCost(int heroId)
    {
        var pieces = GameConfig.GetInstance().GetPieceCrystalCountPrice((int)savedata.KnownCard(heroId).GetInfo().quality);
        return (int)(Math.Min(TrainCardCostTime(heroId), 2.0 * pieces.price / pieces.count) * CrystalsPerTrainingMinute);
    }

    public static int TrainCardRewardCount(int heroId) =>
        trainingYields.GetValueOrDefault(savedata.KnownCard(heroId).GetInfo().qualified, 1);
}
