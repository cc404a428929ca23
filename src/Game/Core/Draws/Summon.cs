using static Lampshore.Game.Luck;

namespace Lampshore.Game;

/// <summary>
/// One summon for diamonds, or one of the great chests. Each reward rolls a quality; some then become whole heroes, and the rest copies
/// of a hero of their quality. No hero comes twice. The kinds differ in their chances of a whole hero and in whom they pick.
/// </summary>
abstract class Summon
{
    /// <summary>The account's counters of summons, each followed by its counter of ten-summons.</summary>
    public const int PaidCounter = 0, VoucherCounter = 2, RateUpCounter = 4;

    protected const int Ten = 10;

    const int FewHeroes = 2;

    protected readonly BoxInfo odds = new();

    /// <summary>The chances that the summons made so far have earned.</summary>
    protected LegendBoxInfo step;

    /// <summary>The heroes that have not come yet.</summary>
    readonly List<HeroInfo> pool = Data.GetHeroInfoList(all: false);

    readonly int count;

    protected Summon(int count, BoxType row = BoxType.LegendBox)
    {
        this.count = count;
        odds.Copy(Data.GetBoxInfo((int)row));
        step = Data.GetLegendBoxInfo((Summoned(PaidCounter) + Summoned(RateUpCounter)) / Ten + 1);
        if (IsSingle) odds.Whole[Quality.Blue] = Percent;
    }

    protected bool IsSingle => count <= 1;

    /// <summary>For the log, when no hero of a quality is left.</summary>
    protected virtual string RanDry => "出现随机英雄异常";

    /// <summary>The cards that have been drawn on one of the counters, singly and by tens.</summary>
    public static int Summoned(int counter) => Save.account.GetCallHeroCount(counter) + Ten * Save.account.GetCallHeroCount(counter + 1);

    /// <param name="leastPurple">So many rewards are at least purple.</param>
    /// <param name="extra">A purple or orange whole hero is certain, and a further one possible.</param>
    public List<Reward> Draw(int leastPurple, bool extra)
    {
        List<Reward> rewards = [.. Enumerable.Range(0, count).Select(_ => new Reward { quality = RollQuality(odds) })];
        Raise(rewards, leastPurple);
        foreach (var quality in RollWholeHeroes(extra))
        {
            if (rewards.Find(reward => reward.type == RewardType.NULL && reward.quality <= quality) is { } free)
                Fill(free, RewardType.Hero, PickWhole(quality) ?? Nearest(quality), 1);
        }
        foreach (var rest in rewards.FindAll(reward => reward.type == RewardType.NULL))
            Fill(rest, RewardType.Card, PickForCopies(rest.quality) ?? Nearest(rest.quality), odds.Card.GetValueOrDefault(rest.quality));
        return GameManager.RandomSort(rewards.Where(reward => reward.type != RewardType.NULL));
    }

    /// <summary>None when nobody suitable is left.</summary>
    protected abstract HeroInfo? PickWhole(Quality quality);

    /// <inheritdoc cref="PickWhole"/>
    protected abstract HeroInfo? PickForCopies(Quality quality);

    protected List<HeroInfo> Left(Quality quality, Predicate<HeroInfo>? filter = null) =>
        pool.FindAll(hero => hero.quality == quality && filter?.Invoke(hero) != false);

    /// <summary>The player has hardly begun to collect this quality. Who has only advanced to it does not count.</summary>
    protected static bool OwnsFew(Quality quality) => Data.GetQuailtyCardDontLimit(quality).Count(IsOwned) < FewHeroes;

    protected void SetWholeChances(int purple, int orange)
    {
        odds.Whole[Quality.Purple] = purple;
        odds.Whole[Quality.Orange] = orange;
    }

    protected HeroInfo? PickUnowned(Quality quality) => Left(quality, hero => !IsOwned(hero)).PickOrNone();

    /// <summary>Orange copies are too rare to go to a hero that has no more use for them.</summary>
    protected HeroInfo? PickOwned(Quality quality, Predicate<HeroInfo>? filter = null)
    {
        var owned = Left(quality, filter).FindAll(IsOwned);
        return owned.FindAll(IsGrowingOrange).PickOrNone() ?? owned.PickOrNone();
    }

    protected virtual void Raise(List<Reward> rewards, int leastPurple)
    {
        int missing = leastPurple - rewards.Count(reward => reward.quality >= Quality.Purple);
        foreach (var reward in rewards.FindAll(reward => reward.quality < Quality.Purple).Take(missing))
            reward.quality = reward.quality == Quality.Blue ? Quality.Orange : Quality.Purple;
    }

    List<Quality> RollWholeHeroes(bool extra)
    {
        List<Quality> wholes = [Quality.Green, Quality.Blue, Quality.Purple, Quality.Orange];
        wholes.RemoveAll(quality => !Happens(odds.Whole.GetValueOrDefault(quality), Percent));
        if (extra && Happens(step.extra, Percent)) wholes.Add(Rng.Pick([Quality.Orange, Quality.Purple]));
        if (extra && wholes.All(quality => quality < Quality.Purple)) wholes.Add(Quality.Purple);
        return wholes;
    }

    /// <summary>A reward without a hero would stop the reveal, so the nearest other quality stands in, a lower one first.</summary>
    HeroInfo? Nearest(Quality quality)
    {
        Log.Warning(RanDry);
        return pool.GroupBy(hero => hero.quality)
            .MinBy(heroes => (heroes.Key == quality, Math.Abs(heroes.Key - quality), heroes.Key))?.ToList().PickOrNone();
    }

    void Fill(Reward reward, RewardType kind, HeroInfo? hero, int copies)
    {
        if (hero != null && pool.Remove(hero))
        {
            reward.type = kind;
            reward.id = hero.id;
            reward.count = copies;
        }
    }
}
