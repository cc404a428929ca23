/*
 * Shows a pack of hero copies with its price and carries out the purchase. Refresh stores the
 * goods, the price and the callback before it opens the dialog, because Init draws from them.
 * BuyEvent pays, with Deliver as the wallet's callback, and then starts the base's animation,
 * which ends in MakeOffers. That proposes the deck or a level-up, and accepting either leads
 * through Leave.
 */
namespace Lampshore.Game;

/// <summary>Sells a hero's copies for challenge coins, in the tower's shop.</summary>
public sealed class DailyCardDetailPanel() : CopiesDialog<DailyCardDetailPanel>("main", "DailyCardDetailPanel")
{
    const float HeroScale = 170;

    Reward goods;
    MoneyVo price;
    Action markSold;

    /// <param name="markSold">Runs in the transaction that pays and grants.</param>
    /// <param name="closed">Runs when the player closes the dialog; not when an offer leads elsewhere.</param>
    public void Refresh(int heroId, int count, int price, Action markSold, Action? closed = null)
    {
        goods = new(RewardType.Card, heroId, count);
        this.price = new(MoneyVo.SilverCoin, price);
        this.markSold = markSold;
        closeAct = closed;
        Open(Save.KnownCard(heroId));
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var buy = Bind("body.buyBtn", BuyEvent);
        if (price.count > 0) PriceButton.Show(buy, price);
        else ShowFree(buy);
        SetFocusRow(buy);
        ShowGoods(Data.herolist.Known(goods.id), goods.count, HeroScale);
    }

    public void BuyEvent()
    {
        // Turned on by a successful purchase, so one opening sells the goods once.
        if (GetController("BuyState").IsOn)
        {
            ShopPanel.TellSold();
            return;
        }
        // Copied before paying, because Deliver changes the numbers on heroSave and the animation
        // has to count from the old ones.
        var before = new HeroSave(heroSave);
        if (!Wallet.Pay(price, Deliver, "dailycard")) return;
        GetController("BuyState").IsOn = true;
        DailyMaterialDetailPanel.TellBought();
        // At the top level the bar is already full and no level-up is left to offer.
        if (!heroSave.IsAtTopLevel) BuySuccessEffect(before, then: MakeOffers);
    }

    protected override void RefreshShow()
    {
        base.RefreshShow();
        GetController("c1").Page = heroSave.IsAtTopLevel ? "top" : heroSave.HasCopiesForNextLevel ? "enough" : "few";
    }

    static void ShowFree(UiComponent button)
    {
        button.Loader("money").Source = "";
        button.Text("price").Text = " 免费";
    }

    void Deliver()
    {
        Grant.Give([goods]);
        markSold();
    }

    void MakeOffers()
    {
        bool isInDeck = Save.CardPageIndex(Save.account.DeckId).Exists(slot => slot.ID == heroSave.ID);
        if (heroSave.IsHaveHero() && !isInDeck && GameManager.GetLowestRatCard([heroSave.ID]))
        {
            // Moves the lesson from 0 to 1 only, so later progress is kept.
            if (Lessons.Deck.Value == 0) Lessons.Deck.Set(1);
            NewCardToUsePanel.GetInstance().Open(null, [heroSave.ID], NewCardToUsePanel.NewHeroes, Leave, OfferLevelUp);
        }
        else
        {
            OfferLevelUp();
        }
    }

    void OfferLevelUp() => CardCanLvUpTipPanel.GetInstance().Refresh([goods], Leave, noAction: null);

    void Leave()
    {
        // Cleared before closing, or the caller's closing callback would run although the player
        // is going elsewhere.
        closeAct = null;
        CloseAtOnce();
        ShopPanel.Current?.CloseAtOnce();
        ActivityPanel.Current?.CloseAtOnce();
        BCShopPanel.Current?.CloseAtOnce();
    }
}
