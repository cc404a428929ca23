/*
 * Offers three amounts of crystals or sweep tickets for diamonds. Refresh picks the mode, shows
 * the panel and fills the offers; a click hands price and goods to RewardPubPanel.Buy, whose
 * bought callback reports the purchase to the statistics and closes this panel. Rate depends on
 * isCrystals, so the mode must be set before any amount is calculated.
 */
namespace Lampshore.Game;

/// <summary>Turns diamonds into crystals or into sweep tickets.</summary>
public sealed class ExchangePanel() : ScreenPanel<ExchangePanel>("Lib", "ExchangePanel")
{
    public const int Crystals = 1, Tickets = 2;

    const int CrystalsPerDiamond = 10, TicketsPerDiamond = 2, CrystalPurses = 4, TicketPurses = 13;

    /// <summary>
    /// Its length also decides how many offer buttons Init binds, so Refresh must give the crystal
    /// mode as many amounts.
    /// </summary>
    static readonly int[] ticketOffers = [20, 100, 200];

    bool isCrystals;

    int Rate => isCrystals ? CrystalsPerDiamond : TicketsPerDiamond;

    /// <param name="count">The crystals that are missing for a price of <paramref name="totle"/>; tickets need neither.</param>
    public void Refresh(int type, int count = 0, int totle = 0)
    {
        isCrystals = type == Crystals;
        Show(true);
        gcom.Component("exchangeCom").Controller("c1").IsOn = !isCrystals;
        gcom.Component("accountUI").Controller("c3").Index = isCrystals ? CrystalPurses : TicketPurses;
        gcom.Text("exchangeCom.count").Text = $"{Rate}";

        // Rounds up to whole diamonds: 25 missing crystals at rate 10 give 34 / 10 * 10 = 30, so 3
        // diamonds. A count of 0 stays 0 until the minimum below lifts it to 10.
        int roundedUp = (count + Rate - 1) / Rate * Rate;
        int[] amounts = isCrystals ? [roundedUp, totle * 2, totle * 3] : ticketOffers;
        foreach (var (index, amount) in amounts.Index()) ShowOffer(Offer(index), Math.Max(amount, Rate)); // at least a diamond's worth
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        Ui.AddAccountBar(gcom.Component("accountUI"));
        var close = Bind("exchangeCom.closeBtn", Close);
        SetFocusGrid(columns: 1, [close, .. ticketOffers.Select((_, index) => Offer(index).Button("exchangeBtn"))]).backBtn = close;
    }

    /// <summary>
    /// The items are numbered from 1, so index 0 is item1.
    /// </summary>
    UiComponent Offer(int index) => gcom.Component($"exchangeCom.item{index + 1}");

    void ShowOffer(UiComponent offer, int amount)
    {
        var price = new MoneyVo(MoneyVo.Diamond, amount / Rate);
        var goods = new Reward(isCrystals ? RewardType.Crystal : RewardType.Sticket, 0, amount);
        string use = isCrystals ? "exchangecrystal" : "exchangesticket";
        RewardItem.On(offer.Component("diamond"), new(RewardType.Diamond, 0, price.count));
        RewardItem.On(offer.Component("crystal"), goods);
        offer.Button("exchangeBtn").SetClick(() => RewardPubPanel.Buy(question: null, price, [goods], bought: Bought, useway: use));

        void Bought()
        {
            StatisticsManager.Instance.BuyItem(StatisticsBuyItemType.CrystalExchange, $"水晶x{amount}"); // also for tickets
            CloseAtOnce();
        }
    }
}
