using static Lampshore.Game.Luck;

namespace Lampshore.Game;

/// <summary>The summon of a period, in which a drawn hero may give way to a featured one of the same quality.</summary>
sealed class RateUpSummon : Summon
{
    /// <summary>A featured hero that can reach this level with the copies held is hardly favoured any more.</summary>
    const int GrownLevel = 30;

    const int SingleOrangePercent = 10, GrowingPercent = 20, GrownPercent = 1, CopiesPercent = 40;

    readonly List<HeroInfo> featured;

    public RateUpSummon(int count, List<HeroInfo> featured) : base(count)
    {
        this.featured = featured;
        if (IsSingle) SetWholeChances(step.onepurple, SingleOrangePercent);
        else SetWholeChances(step.tenpurple, step.tenorange);
    }

    protected override string RanDry => "卡牌都不够了 请检查";

    protected override HeroInfo? PickWhole(Quality quality)
    {
        var drawn = Left(quality).PickOrNone();
        if (drawn == null || featured.Contains(drawn)) return drawn;
        return GameManager.RandomSort(FeaturedLeft(quality)).Find(hero => Happens(WholeChance(hero), Percent)) ?? drawn;
    }

    protected override HeroInfo? PickForCopies(Quality quality)
    {
        var drawn = Left(quality).PickOrNone();
        if (drawn == null || featured.Contains(drawn)) return drawn;
        return FeaturedLeft(quality) is [var first, ..] && !IsOwned(first) && Happens(CopiesPercent, Percent) ? first : drawn;
    }

    List<HeroInfo> FeaturedLeft(Quality quality) => featured.FindAll(Left(quality).Contains);

    static int WholeChance(HeroInfo hero) =>
        Save.GetCardSave(hero.id) is not { } card ? Percent : card.ReachableLevel < GrownLevel ? GrowingPercent : GrownPercent;
}
