using System.Collections;

namespace Lampshore.Game;

// Summons of ten without the hall, each with the gift that it earns; and the upload of the save.
public sealed partial class MainTestPanel
{
    const int Ten = 10, TenPrice = 450, RateUpGiftRow = 3, GiftEvery = MilestoneSummonPage.takeNeed;

    /// <summary>What one summon has granted.</summary>
    sealed record Haul(Grant Cards, Grant? Gift);

    public void QuickDia450Call() => ShowDiamondHaul(Save.Atomically(SummonForDiamonds), then: null);

    /// <summary>Only a server names the featured heroes; without them nothing happens.</summary>
    public void QuickRandUpCall()
    {
        if (Account.randUpHero.Count > Account.randUpIndex) ShowHaul(Save.Atomically(SummonRateUp), then: null);
    }

    /// <summary>Posts the save to the statistics service as error reports, a table a second. No button starts it.</summary>
    public IEnumerator sendSaveData()
    {
        foreach (string name in NetManager.namelist)
        {
            string text = $"{name}:{Save.GetJsonByName(name)}";
            Log.Info(text);
            StatisticsManager.Instance.UploadError(text);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>There may be hundreds, so only the last is shown. Then comes the offer of more diamonds.</summary>
    static void SummonWhileDiamondsLast()
    {
        Haul? last = null;
        while (CanPay(tip: false)) Wallet.Pay(new(MoneyVo.Diamond, TenPrice), () => last = SummonForDiamonds());
        if (last == null) CanPay(tip: true);
        else ShowDiamondHaul(last, then: () => CanPay(tip: true));

        static bool CanPay(bool tip) => GameManager.IsMoneyEnough(MoneyVo.Diamond, TenPrice, act: false, tip);
    }

    static Haul SummonForDiamonds()
    {
        var cards = Grant.Give(GameManager.Dia450Reward(Ten, 0, extra: true, settotal: true, 0));
        if (NormalDiaPanel.TowardsGift < GiftEvery) return new(cards, null);

        if (Account.CallRewID < 1) NormalDiaPanel.RandReward();
        var gift = Grant.Give(MilestoneSummonPage.GiftOf(Account.TCallRew + 1, Account.CallRewID));
        NormalDiaPanel.RandReward();
        Save.UpdateTCallRew();
        return new(cards, gift);
    }

    static Haul SummonRateUp()
    {
        var cards = Grant.Give(GameManager.GetRandUpReward(Ten, 0, extra: true, Account.randUpHero.ConvertAll(Data.herolist.Known)));
        Save.AddNetRandUpCount(Ten);
        Save.AddCallHeroCount(Summon.RateUpCounter + 1);
        if (Account.randUpCount < GiftEvery) return new(cards, null);

        var gift = Grant.Give(MilestoneSummonPage.GiftOf(RateUpGiftRow, Account.randUpHero[Account.randUpIndex]));
        Save.AddNetRandUpCount(-GiftEvery);
        Save.RandomNetRandUpIndex();
        return new(cards, gift);
    }

    static void ShowDiamondHaul(Haul haul, Action? then)
    {
        ShowHaul(haul, then);
        if (haul.Gift != null) Ui.Notice("恭喜获得累积召唤奖励!");
    }

    static void ShowHaul(Haul haul, Action? then)
    {
        RewardNoticePanel.GetInstance().Present(new(haul.Cards, haul.Gift == null ? then : ShowGift));

        void ShowGift() =>
            RewardPubPanel.GetInstance().Refresh(haul.Gift.Rewards, dontsave: true, haul.Gift.Steps, act: then, cumulativeReward: true);
    }
}
