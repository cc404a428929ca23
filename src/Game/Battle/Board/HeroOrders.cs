namespace Lampshore.Game;

/// <summary>The fixed orders of units. Sort with <see cref="Lists.SortStably"/>, so that equals stay as they are listed.</summary>
public static class HeroOrders
{
    /// <summary>From the right edge of the board; within a column from the top.</summary>
    public static readonly Comparison<Hero> HeroComparerByRight = By(hero => (-hero.currentgrid.xindex, hero.currentgrid.yindex));

    public static readonly Comparison<Hero> HeroComparerByLeft = By(hero => (hero.currentgrid.xindex, hero.currentgrid.yindex));

    /// <summary>Who stands nearest to the enemy acts first.</summary>
    public static readonly Comparison<Hero> HeroActOrderCompare =
        (a, b) => a.teamtype == TeamType.SELF ? HeroComparerByRight(a, b) : HeroComparerByLeft(a, b);

    /// <summary>A rival team appears row by row, each from its front, by the cells on which it stands at home.</summary>
    public static readonly Comparison<Hero> RivalReveal = By(hero => (hero.initgrid.yindex, -hero.initgrid.xindex));

    public static readonly Comparison<Hero>
        HeroComparerByHpLower = By(hero => hero.attribute.GetHpPercent()),
        HeroComparerByHpHigher = By(hero => -hero.attribute.GetHpPercent()),
        HeroComparerByAttackHigher = By(hero => -hero.attribute.GetFinalAtt()),
        HeroComparerBySPLower = By(hero => hero.attribute.GetSpPercent()),
        HeroComparerBySPHigher = By(hero => -hero.attribute.GetSpPercent());

    static Comparison<Hero> By<TKey>(Func<Hero, TKey> key) where TKey : IComparable<TKey> => (a, b) => key(a).CompareTo(key(b));
}
