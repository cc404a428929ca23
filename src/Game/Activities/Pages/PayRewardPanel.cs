/*
 * Rewards the total amount topped up within a period. Selected first makes sure that the period
 * has dates, then lets the base page show the tiers. Tick renews an offline period that has run
 * out, whereas online the page ends and End clears payments and tiers together.
 */
namespace Lampshore.Game;

/// <summary>The cumulative top-up. Offline a new week follows the last; online the server's period ends.</summary>
public sealed class PayRewardPanel(UiComponent component) : TierPage(component)
{
    /// <summary>
    /// Offline it does not end, since Tick starts the period anew.
    /// </summary>
    public override bool HasEnded => IsOnline && (Save.payrewardsaves.Count == 0 || TimeLeft <= TimeSpan.Zero);

    protected override int Total => Account.ActTotlePay;

    protected override TimeSpan TimeLeft => (IsOnline ? Account.payrewardendtime : Account.payrewardtime + SaveData.TopUpPeriod) - Now;

    protected override IEnumerable<Tier> Tiers =>
        from saved in Save.payrewardsaves
        let rewards = Save.RewardsOf(saved)
        where rewards.Count > 0
        select new Tier(saved.target, rewards, saved.State == 1, grant => Save.ClaimPayTier(saved, grant.Rewards));

    static bool IsOnline => GameManager.IsInternetVersion();

    public override void Selected()
    {
        // TimeLeft counts from the dates written here, so this comes before the base's Selected.
        BeginPeriod();
        if (GameManager.netdata.RunningPayTiers.FirstOrDefault() is { note: not "" } tier) gcom.Text("paynote").Text = tier.note;
        base.Selected();
    }

    public override void Tick()
    {
        // Renewal comes before the base's tick, and the page is redrawn because the old period's
        // tiers and total no longer hold.
        if (!IsOnline && Save.RenewTopUpIfOver()) Refresh();
        base.Tick();
    }

    public override string End()
    {
        Save.Atomically(() =>
        {
            Save.ResetPayActivity();
            Save.ClearPayRewardTask();
        });
        ShowTime(Over);
        return "累计充值活动已结束";
    }

    protected override string TitleOf(string amount) => $"累计充值{amount}元";

    protected override void GoOn() => GoTo(MainMenu.Entries.Shop, () => ShopPanel.GetInstance().Refresh(ShopJumpType.Money));

    /// <summary>A period without dates gets them at the first look.</summary>
    static void BeginPeriod() => Save.Atomically(() =>
    {
        if (!IsOnline && !Account.payrewardtime.IsSet()) Save.UpdatePayRewardTime(Now);
        // Online the first saved tier lends its dates to the whole period. Dates already set are
        // kept, and without tiers none are written.
        if (!IsOnline || Account.payrewardendtime.IsSet() || Save.payrewardsaves is not [var first, ..]) return;
        Save.UpdatePayRewardTime(first.starttime);
        Save.UpdatePayRewardEndTime(first.endtime);
    });
}
