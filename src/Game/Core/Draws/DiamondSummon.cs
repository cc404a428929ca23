using static Lampshore.Game.Luck;

namespace Lampshore.Game;

/// <summary>The standing summon. It favours heroes that the player lacks.</summary>
sealed class DiamondSummon : Summon
{
    const int NewWholePerMille = 700, NewOrangePerMille = 500, VoucherPurplePercent = 1;

    /// <param name="paid">With diamonds, not with vouchers.</param>
    /// <param name="downrand">Takes so many points from the chance of a whole orange hero, and half as many from a purple one's.</param>
    public DiamondSummon(int count, bool paid, int downrand) : base(count)
    {
        Counter = (paid ? PaidCounter : VoucherCounter) + (count >= Ten ? 1 : 0);
        if (!IsSingle) SetWholeChances(step.tenpurple - downrand / 2, step.tenorange - downrand);
        else if (paid) SetWholeChances(step.onepurple, step.oneorange);
        else SetWholeChances(VoucherPurplePercent, 0);
        if (IsSingle && downrand > 0) odds.Probability.Remove(Quality.Orange);
    }

    /// <summary>Which of the account's counters it adds to.</summary>
    public int Counter { get; }

    protected override HeroInfo? PickWhole(Quality quality)
    {
        bool isOrange = quality == Quality.Orange, hasFew = OwnsFew(quality);
        var unowned = Left(quality, hero => !IsOwned(hero) && !(isOrange && hasFew && hero.cost >= DearCost));
        bool wantsNew = hasFew || Happens(isOrange ? NewOrangePerMille : NewWholePerMille, PerMille);
        return (wantsNew ? unowned.PickOrNone() : null) ?? PickOwned(quality) ?? unowned.PickOrNone();
    }

    protected override HeroInfo? PickForCopies(Quality quality)
    {
        var owned = PickOwned(quality);
        bool wantsNew = owned == null || WantsNew(odds, quality);
        return wantsNew ? PickUnowned(quality) ?? PickUnowned(quality + 1) ?? owned : owned;
    }
}
