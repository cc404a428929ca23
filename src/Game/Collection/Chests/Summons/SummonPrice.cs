/*
 * Pairs a kind of payment with an amount, and can show itself on a button, ask the player and take
 * the payment. A page calls Ask, whose callback calls Buy; Buy runs the page's draw inside the
 * payment and returns the grant, or null when nothing was bought. Coins and diamonds go through
 * Wallet, while vouchers are checked and spent here through Save. Held reads the account at each
 * call, so a shared static price follows the balance.
 */
namespace Lampshore.Game;

/// <summary>What a summon costs: coins, diamonds or vouchers.</summary>
public sealed record SummonPrice(RewardType Kind, int Count)
{
    const int IconPercent = 90;

    /// <summary>
    /// A further kind would count as a voucher, and then fall into the diamond default of Held and
    /// the ten-voucher default of UseVouchers. Extend all three together.
    /// </summary>
    public bool IsVoucher => Kind is not (RewardType.Coin or RewardType.Diamond);

    public bool IsHeld => Held >= Count;

    int Held => Kind switch
    {
        RewardType.OneCoinVoucher => Save.account.coinCall1,
        RewardType.TenCoinVoucher => Save.account.coinCall10,
        RewardType.OneDiamondVoucher => Save.account.diaCall1,
        RewardType.TenDiamondVoucher => Save.account.diaCall10,
        RewardType.Coin => Save.account.coin,
        _ => Save.account.diamond,
    };

    /// <summary>
    /// Only for coins and diamonds. A voucher would come out as diamonds, so test IsVoucher first.
    /// </summary>
    MoneyVo Money => new(Kind == RewardType.Coin ? MoneyVo.Coin : MoneyVo.Diamond, Count);

    /// <summary>On a "CallHero/DrawButton".</summary>
    public void ShowOn(UiComponent button)
    {
        button.Loader("money").Source = new Reward(Kind, 0, Count).GetIconUrl();
        button.Text("cost").Text = IsVoucher ? $"x{Count}" : $"{Count}";
        button.Text("stick").SetVar("count", Held);
        button.Controller("voucher").IsOn = IsVoucher;
        button.Controller("short").IsOn = !IsHeld;
    }

    /// <summary>Asks a player who can pay. A single voucher for a single summon is no question.</summary>
    /// <param name="isNew">See <see cref="Wallet.Ask"/>.</param>
    public void Ask(bool isNew, Action agreed)
    {
        string question = $"是否花费{GameManager.GetIconUbb(Kind, IconPercent)}{GameManager.Digits($"x{Count}")}\n立即进行召唤?";
        if (!IsVoucher)
        {
            Wallet.Ask(question, Money, agreed, isNew);
        }
        else if (this is { Count: 1, Kind: RewardType.OneCoinVoucher or RewardType.OneDiamondVoucher })
        {
            // Ten single vouchers have a Count of 10, so they miss this case and are asked about
            // below.
            agreed();
        }
        else
        {
            Ui.AddNoticePanel(question, showno: true, agreed);
            UIControlG.AwaitReading(isScarce: true);
        }
    }

    /// <inheritdoc cref="Wallet.Buy"/>
    public Grant? Buy(Func<Grant> buy, string useway)
    {
        if (!IsVoucher) return Wallet.Buy(Money, buy, useway);
        // Tested before the transaction starts, so a refusal leaves the account as it was.
        if (!IsHeld) return null;
        var grant = Save.Atomically(() =>
        {
            UseVouchers();
            return buy();
        });
        // Comes after the transaction, so the balance it reports no longer holds the vouchers just
        // used.
        RecordDiamondVouchers();
        return grant;
    }

    /// <summary>The server tells a single summon from ten by the blank in the name.</summary>
    void RecordDiamondVouchers()
    {
        if (Kind is not (RewardType.OneDiamondVoucher or RewardType.TenDiamondVoucher)) return;
        // One single voucher gives the name with the trailing blank, ten single vouchers the one
        // without. Trimming it would merge the two.
        string action = Kind == RewardType.TenDiamondVoucher ? "tencell" : Count == 1 ? "onecell " : "onecell";
        NetManager.BehaviorRecord(action, $"{Count}", $"{Held}");
    }

    void UseVouchers()
    {
        switch (Kind)
        {
            case RewardType.OneCoinVoucher: Save.UseOneCoinVoucher(Count); break;
            case RewardType.TenCoinVoucher: Save.UseTenCoinVoucher(Count); break;
            case RewardType.OneDiamondVoucher: Save.UseOneDiamondVoucher(Count); break;
            default: Save.UseTenDiamondVoucher(Count); break;
        }
    }
}
