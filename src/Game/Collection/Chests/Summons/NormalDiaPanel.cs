using static Lampshore.Game.Summon;

namespace Lampshore.Game;

/// <summary>The standing summon for diamonds. On its dais stands the hero whose copies the next gift holds.</summary>
public sealed class NormalDiaPanel() : MilestoneSummonPage(CallHeroSelType.NORMALDIA)
{
    /// <summary>What paying with single vouchers takes from the odds.</summary>
    const int SingleVoucherPenalty = 10;

    const float HeroScale = 215;

    int shownHero;

    public override SummonPrice OnePrice => FirstHeld(new(RewardType.OneDiamondVoucher, 1), DiamondsForOne);

    public override SummonPrice TenPrice =>
        FirstHeld(new(RewardType.TenDiamondVoucher, 1), new(RewardType.OneDiamondVoucher, Ten), DiamondsForTen);

    internal static int TowardsGift => Summoned(PaidCounter) + Summoned(VoucherCounter) - takeNeed * Account.TCallRew;

    protected override int Progress => TowardsGift;

    protected override int GiftHero => Account.CallRewID;

    public override void Refresh()
    {
        if (Account.CallRewID < 1) RandReward();
        base.Refresh();
        SetControllerState("c1", (int)(OnePrice.IsVoucher ? Means.Voucher : Means.Money));
        if (shownHero == GiftHero) return;
        shownHero = GiftHero;
        Stand(gcom.Graph("hero"), Data.GetHeroInfo(shownHero), HeroScale);
    }

    /// <summary>For the summon that a lesson gives away; until the next refresh.</summary>
    public void ShowAsFree() => SetControllerState("c1", (int)Means.Free);

    public override void OneBtn() => Summon(1, OnePrice, "diaOne", "钻石单抽");

    public override void TenBtn() => Summon(Ten, TenPrice, "diaTen", "钻石十连");

    protected override void MarkGiftTaken()
    {
        Save.UpdateTCallRew();
        RandReward();
    }

    /// <summary>Another orange hero, and rather one that the player lacks.</summary>
    internal static void RandReward()
    {
        var lacking = Save.GetHeroInfoDontHave().FindAll(hero => hero.quality == Quality.Orange && hero.id != Account.CallRewID);
        Save.SetCallRewID((lacking.PickOrNone() ?? Rng.Pick(Data.GetQuailtyCardDontLimit(Quality.Orange))).id);
    }

    void Summon(int count, SummonPrice price, string useway, string report)
    {
        int downrand = price.Kind == RewardType.OneDiamondVoucher ? SingleVoucherPenalty : 0;
        Buy(price, useway, report, () => GameManager.Dia450Reward(count, 0, extra: count == Ten, settotal: !price.IsVoucher, downrand));
    }
}
