using static Lampshore.Game.Luck;

namespace Lampshore.Game;

/// <summary>A ten-draw that can be had only once, and promises one whole hero.</summary>
abstract class LimitedSummon() : Summon(Ten)
{
    protected override HeroInfo? PickForCopies(Quality quality)
    {
        var owned = PickOwned(quality);
        if (owned != null) return WantsNew(odds, quality) ? PickUnowned(quality) ?? owned : owned;
        return Qualities.Where(higher => higher >= quality).Select(PickUnowned).FirstOrDefault(hero => hero != null);
    }
}

/// <summary>Promises a purple hero, and rather one that can be fielded from the first round.</summary>
sealed class NewcomerSummon : LimitedSummon
{
    public NewcomerSummon() => SetWholeChances(purple: Percent, orange: 0);

    protected override HeroInfo? PickWhole(Quality quality) =>
        Left(quality, hero => !IsOwned(hero) && hero.cost == 1).PickOrNone() ?? PickOwned(quality) ?? PickUnowned(quality);

    /// <summary>An orange place will not do: the purple hero needs one of its own quality or lower.</summary>
    protected override void Raise(List<Reward> rewards, int leastPurple)
    {
        if (rewards.Exists(reward => reward.quality == Quality.Purple)) return;
        rewards.Find(reward => reward.quality < Quality.Purple)?.quality = Quality.Purple;
    }
}

/// <summary>Promises an orange hero of the chosen vocation, and rather a new one.</summary>
sealed class VocationSummon : LimitedSummon
{
    readonly VocationType vocation;

    public VocationSummon(VocationType vocation)
    {
        this.vocation = vocation;
        SetWholeChances(purple: 0, orange: Percent);
    }

    protected override HeroInfo? PickWhole(Quality quality)
    {
        var unowned = Left(quality, hero => hero.vocation == vocation && !IsOwned(hero));
        bool wantsCheap = quality == Quality.Orange && OwnsFew(quality);
        return unowned.FindAll(hero => wantsCheap && hero.cost < DearCost).PickOrNone()
            ?? unowned.PickOrNone()
            ?? PickOwned(quality, hero => hero.vocation == vocation);
    }
}
