/*
 * Serves two activities with one page: isCoin selects the saved tiers, the running total, the
 * period's end, the currency's name and the kind of summon to open. Saved tiers are turned into
 * the base page's Tier, each with a callback that marks it claimed in the matching list.
 */
namespace Lampshore.Game;

/// <summary>The rewards for spending coins, or for spending diamonds.</summary>
public sealed class MouldDataPanel(UiComponent component, bool isCoin) : TierPage(component)
{
    public override bool HasEnded => Saved.Count == 0 || TimeLeft <= TimeSpan.Zero;

    protected override int Total => isCoin ? Account.coinCost : Account.diaCost;

    /// <summary>
    /// Online the saved end of the period counts; otherwise the page runs to the start of the next
    /// week.
    /// </summary>
    protected override TimeSpan TimeLeft => (GameManager.IsInternetVersion() ? PeriodEnd : SaveData.NextWeek) - Now;

    protected override IEnumerable<Tier> Tiers =>
        Saved.Select(saved => new Tier(saved.costNum, saved.rewards, saved.state == 1, _ => MarkClaimed(saved)));

    List<MouldDataSave> Saved => isCoin ? Save.coinCostSaves : Save.diamondCostSaves;
    DateTime PeriodEnd => isCoin ? Account.coinTimeE : Account.diaTimeE;
    string Currency => isCoin ? "金币" : "钻石";

    public override string End()
    {
        // Clears one currency's record and leaves the other's activity alone.
        if (isCoin) Save.ClearNetCoinCost();
        else Save.ClearNetDiamondCost();
        ShowTime(Over);
        return Currency + "累计消耗活动已结束";
    }

    protected override string TitleOf(string amount) => $"累计消耗{amount}{Currency}";

    protected override void GoOn() => GoTo(MainMenu.Entries.Summon,
        () => CallHeroPanel.GetInstance().Open(isCoin ? CallHeroSelType.NORMALCOIN : CallHeroSelType.NORMALDIA));

    void MarkClaimed(MouldDataSave tier)
    {
        if (isCoin) Save.SetCoinState(tier, 1);
        else Save.SetDiamondState(tier, 1);
    }
}
