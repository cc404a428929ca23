/*
 * Changes the save for the hub's cheat buttons. Bulk commands select their targets first and pass
 * them to ForAll, which applies the change to each inside one Save.Atomically call. Gifts go
 * through Give to RewardPubPanel, while crystals, tickets and vouchers call Save directly. The
 * account bar is not redrawn here, as Command does so after the method returns.
 */
namespace Lampshore.Game;

// Cards, chests, money, items and stamina.
public sealed partial class MainTestPanel
{
    const int Copies = 149, Coins = 5_000_000, Diamonds = 55_000, Crystals = 1000, Experience = 50, Tickets = 500, BoughtPower = 120;
    const int FewestMaterials = 50, MostMaterials = 99;

    /// <summary>
    /// FinishBox moves a chest's start this far into the past, so a chest that needs up to two days
    /// is ready at once.
    /// </summary>
    static readonly TimeSpan longestUnlock = TimeSpan.FromDays(2);

    public void GetAllCardByQuality(Quality quality) => ForAll(
        Data.GetHeroInfoByQuality((int)quality, checkUnlock: false, containnewcard: true),
        hero => Save.SaveCardCount(hero.id, Copies, needSave: true));

    public void UpCard(Quality quality) => ForAll(CardsOf(quality), card => Save.CardLevelUp(card, needsave: false, 1));

    /// <summary>By the typed number of levels, for no copies. A hero that the player has is never lost by it.</summary>
    public void UpCard10(Quality quality)
    {
        // Negative numbers pass and lower the level. Empty text, letters or a number too large for
        // an int bring up the notice and change nothing.
        if (!int.TryParse(gcom.Input("n169.title").Text, out int levels))
        {
            Ui.Notice("请检查是否输入正确的数字");
            return;
        }
        ForAll(CardsOf(quality), card =>
        {
            // An owned hero stops at level 1, another at 0: typing -10 for an owned hero at level
            // 4 gives -6, which is clamped to 1. The sum is made as a long, since an int would
            // wrap on a huge input and end at the lowest level, not the highest.
            int lowest = card.IsHaveHero() ? 1 : 0;
            card.Level = (int)Math.Clamp((long)card.Level + levels, lowest, GameConfig.GetInstance().MaxCardLevel);
            Save.UpdateHeroLevelSave(card);
        });
    }

    public void GetBox(BoxType type)
    {
        Save.GetBox(type);
        BoxListPanel.Current?.RefushBoxUi();
    }

    public void BuyBox(BoxType type, Action? action = null) => OpenBoxPanel.GetInstance().Open(type, action);

    /// <summary>
    /// The empty slots only set the number of calls, as GetBox is not told which slot to use.
    /// FindAll makes its list before the first chest arrives, so filling does not change the count.
    /// The + 1 is there because Range leaves out its upper bound; without it SuperBox would never
    /// be drawn.
    /// </summary>
    public void FillBox() => ForAll(
        Save.boxsave.FindAll(slot => slot.IsEmpty), _ => GetBox((BoxType)Rng.Range((int)BoxType.WoodBox, (int)BoxType.SuperBox + 1)));

    public void FinishBox() => ForAll(
        Save.boxsave.FindAll(slot => !slot.IsEmpty), slot => Save.UpdateBoxStartTime(TimeUtil.GetNowTime() - longestUnlock, slot.ID));

    public void GetGoldDiamond() => Give(new Reward(RewardType.Coin, 0, Coins), new Reward(RewardType.Diamond, 0, Diamonds));

    public void GetNewCoin() => Save.AddCrystal(Crystals);

    public void GetMagicDrug() => Give(new Reward(RewardType.MagicDrug, 0, 1));

    public void GetRageDrug() => Give(new Reward(RewardType.RageDrug, 0, 1));

    public void GetExp() => Give(new Reward(RewardType.Exp, 0, Experience));

    /// <summary>
    /// Each material gets a draw of its own, from 50 to 99.
    /// </summary>
    public void GetMaterial() =>
        ForAll(Data.materiallist, material => Save.UpdateMaterialSaveCount(material.id, Rng.Range(FewestMaterials, MostMaterials + 1)));

    public void BuySticket() => Save.AddSticket(Tickets);

    public void BuyPower()
    {
        // The price is worked out before this purchase is counted. Stamina and count change in the
        // callback, so both hang on the payment.
        Wallet.Pay(new(MoneyVo.Diamond, GameManager.BuyPowerCostDiamond()), () =>
        {
            Save.BuyPower(BoughtPower);
            Save.UpdateBuyPowerCount(add: true);
        });
        gcom.Child("buypower").Title = $"{Account.buypowercount}";
    }

    public void BeFullPower()
    {
        // With 70 of 100 left this adds 30. At or above the maximum the result is zero or
        // negative, and it is logged but not applied.
        int missing = Data.CurrentMaxPower() - Account.power;
        Log.Info($"体力补满功能。。。补充了：{missing}");
        if (missing > 0) Save.BuyPower(missing);
    }

    static void GetVouchers() => Save.Atomically(() =>
    {
        Save.AddTenCoinVoucher(1);
        Save.AddTenDiamondVoucher(1);
        Save.AddOneCoinVoucher(1);
        Save.AddOneDiamondVoucher(1);
    });

    static void Give(params List<Reward> rewards) => RewardPubPanel.GetInstance().Refresh(rewards);

    /// <summary>
    /// An unknown hero id gives null, which equals no quality, so such a card is passed over.
    /// </summary>
    static List<HeroSave> CardsOf(Quality quality) => Save.cardsaves.FindAll(card => Data.GetHeroInfo(card.ID)?.quality == quality);

    /// <summary>In one transaction.</summary>
    static void ForAll<T>(IEnumerable<T> things, Action<T> change) => Save.Atomically(() =>
    {
        foreach (var thing in things) change(thing);
    });
}
