namespace Lampshore.Game;

/// <summary>The heroes that the lucky chest shows as a foretaste.</summary>
public sealed class LuckyBoxReward
{
    public List<Reward> relist = [];

    /// <summary>One hero of each quality, in random order.</summary>
    public static List<Reward> GetShowLuckyReward() => GameManager.RandomSort(
        from quality in new[] { Quality.Green, Quality.Blue, Quality.Purple, Quality.Orange }
        select new Reward(RewardType.Hero, Rng.Pick(Data.GetQuailtyCardDontLimit(quality)).id, 0));

    /// <summary>A hero of that quality from the stored foretaste; 0 when it has none but those of <paramref name="exclude"/>.</summary>
    public static int GetLuckyByQuality(Quality quality, List<Reward> exclude)
    {
        var shown = Save.account.luckyboxreward?.relist ?? [];
        var left = shown.FindAll(hero => Data.GetHeroInfo(hero.id)?.quality == quality && !exclude.Exists(other => other.id == hero.id));
        return left.PickOrNone()?.id ?? 0;
    }
}
