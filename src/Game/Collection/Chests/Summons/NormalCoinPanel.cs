/*
 * Draws hero cards for coins or vouchers, singly or by tens, with a free single draw whenever
 * RedPointState reports one. Paid draws hand GetReward to the base page's Buy, which pays and
 * grants in one transaction. The free draw has no price to ask, so it goes around Buy, runs its
 * own transaction and joins the paid path again at Present.
 */
using static Lampshore.Game.Luck;

namespace Lampshore.Game;

/// <summary>Copies of heroes for coins, and one summon a day for nothing.</summary>
public sealed class NormalCoinPanel() : StandingSummonPage(CallHeroSelType.NORMALCOIN)
{
    const int CoinsForOne = 4000, CoinsForTen = 36000;
    const float ChestScale = 310;

    /// <summary>
    /// FirstHeld falls back to the last price, so coins are named even when the player has too few.
    /// </summary>
    public override SummonPrice OnePrice => FirstHeld(new(RewardType.OneCoinVoucher, 1), new(RewardType.Coin, CoinsForOne));

    /// <summary>
    /// With no ten-voucher, 12 single vouchers make the price ten of them; with 9 it is 36000
    /// coins.
    /// </summary>
    public override SummonPrice TenPrice =>
        FirstHeld(new(RewardType.TenCoinVoucher, 1), new(RewardType.OneCoinVoucher, Ten), new(RewardType.Coin, CoinsForTen));

    protected override bool IsOneGiven => RedPointState.GetNormalCoinFreeState() || base.IsOneGiven;

    /// <summary>The draw. Heroes may repeat, but every orange one that can still grow comes before any comes again.</summary>
    public static List<Reward> GetReward(int count)
    {
        var odds = Data.GetBoxInfo((int)BoxType.LuckyBox);
        // Built once for each call, so a hero taken out below stays out for the rest of this draw.
        var growing = Data.GetQuailtyCardDontLimit(Quality.Orange).FindAll(IsGrowingOrange);
        List<Reward> rewards = [];
        while (rewards.Count < count)
        {
            var quality = RollQuality(odds);
            var hero = PickAnother(quality, WantsNew(odds, quality), drawn: []);
            // Only an orange hero that is owned already is exchanged. The substitute is orange
            // too, so the quality and its number of copies still fit.
            if (quality == Quality.Orange && IsOwned(hero) && growing.Count > 0) hero = growing.TakeRandom();
            rewards.Add(new(RewardType.Card, hero.id, odds.Card[quality]) { quality = quality });
        }
        return GameManager.RandomSort(rewards);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        gcom.Graph("chest").Host(GameManager.InitChest(BoxType.LuckyBox).Owner, ChestScale);
    }

    public override void OneBtn()
    {
        if (RedPointState.GetNormalCoinFreeState()) Present(Save.Atomically(SummonForFree));
        else Buy(OnePrice, "coinOne", "金币单抽", () => GetReward(1));
    }

    public override void TenBtn() => Buy(TenPrice, "coinTen", "金币十连", () => GetReward(Ten));

    protected override void Tick()
    {
        base.Tick();
        // Runs before the free state is read, so that whatever it changes already counts in this
        // frame.
        Save.UpdateRelateTimeFreeCall();
        bool isFree = RedPointState.GetNormalCoinFreeState();
        SetControllerState("c1", (int)(isFree ? Means.Free : OnePrice.IsVoucher ? Means.Voucher : Means.Money));
        if (!isFree) gcom.Text("timeleft").SetVar("time", TimeUntil(Account.freeCallHero));
    }

    static Grant SummonForFree()
    {
        // The free draw is used up in the transaction that grants it, so neither is saved without
        // the other.
        Save.UpdateFreeCallDate();
        return Grant.Give(GetReward(1));
    }
}
