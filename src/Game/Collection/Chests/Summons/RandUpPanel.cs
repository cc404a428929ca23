/*
 * Sells single and ten draws for diamonds, giving the featured heroes to
 * GameManager.GetRandUpReward. Init turns the saved ids into resultHeroInfos once, and the
 * figures, the name line and later draws use that list. Each purchase raises the count towards the
 * gift and a summon counter inside its own transaction. The base page compares Progress with
 * takeNeed and calls MarkGiftTaken when it grants the gift.
 */
using static Lampshore.Game.Summon;

namespace Lampshore.Game;

/// <summary>The summon of a server's period, which favours four featured heroes. It takes no vouchers.</summary>
public sealed class RandUpPanel() : MilestoneSummonPage(CallHeroSelType.RANDUP)
{
    const int LeastGiftRow = 3, Places = 4, FrontPlaces = 2;
    const float FrontScale = 160, BackScale = 115;

    List<HeroInfo> resultHeroInfos;

    public override SummonPrice OnePrice => DiamondsForOne;
    public override SummonPrice TenPrice => DiamondsForTen;

    protected override int Progress => Account.randUpCount;
    protected override int GiftHero => Account.randUpHero.Nth(Account.randUpIndex + 1);
    /// <summary>
    /// Without any gift or summon the base gives row 1, which becomes 3 here; a base row of 5 stays
    /// 5.
    /// </summary>
    protected override int GiftRow => Math.Max(LeastGiftRow, base.GiftRow);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        // Ids without a hero are dropped and the later ones move up, so the list can be shorter
        // than the places. ShowHero then hides the rest.
        resultHeroInfos = [.. Account.randUpHero.Select(Data.GetHeroInfo).OfType<HeroInfo>()];
        for (int place = 0; place < Places; place++)
        {
            float scale = place < FrontPlaces ? FrontScale : BackScale;
            ShowHero(gcom.Component($"hero{place + 1}"), resultHeroInfos.ElementAtOrDefault(place), scale);
        }
        gcom.Text("name").Text = resultHeroInfos is [var first, var second, ..] ? $"{first.name}  {second.name}" : "";
    }

    public override void OneBtn() => Summon(1, OnePrice, "randOne", "概率单抽", RateUpCounter);

    public override void TenBtn() => Summon(Ten, TenPrice, "randTen", "概率十连", RateUpCounter + 1);

    protected override void Tick()
    {
        base.Tick();
        // The end itself counts as over, so the countdown is not given a span of zero or less.
        bool isOver = Account.randUpTime <= Now;
        GetController("c1").IsOn = isOver;
        if (!isOver) gcom.Text("timeleft").Text = TimeUntil(Account.randUpTime);
    }

    protected override void MarkGiftTaken()
    {
        // Takes away 15 instead of setting zero, so a surplus carries over: 23 summons leave 8.
        // The gift has been granted by now, so the new index affects only the next one.
        Save.AddNetRandUpCount(-takeNeed);
        Save.RandomNetRandUpIndex();
    }

    protected override void AnnounceGift() => Ui.Inform("恭喜获得累积召唤奖励!");

    void Summon(int count, SummonPrice price, string useway, string report, int counter) => Buy(price, useway, report, () =>
    {
        var rewards = GameManager.GetRandUpReward(count, 0, extra: count == Ten, resultHeroInfos);
        // Counts summons, not purchases: a ten-draw adds 10.
        Save.AddNetRandUpCount(count);
        Save.AddCallHeroCount(counter);
        return rewards;
    });
}
