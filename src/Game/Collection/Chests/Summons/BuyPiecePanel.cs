/*
 * Sells the copies of one hero in bundles, with titles and prices taken from the HeroPieceVo it
 * was opened with. A press goes through BuyEvent, which asks, to Buy, which pays and grants and
 * then plays the success effect. The "resting" controller is switched on after a purchase and
 * makes BuyEvent ignore presses until RefreshShow switches it off again.
 */
namespace Lampshore.Game;

/// <summary>Sells one hero's copies for crystals.</summary>
public sealed class BuyPiecePanel() : CopiesDialog<BuyPiecePanel>("CallHero", "BuyPiecePanel")
{
    const float HeroScale = 155;

    /// <summary>How many purchases each button makes.</summary>
    static readonly int[] bundles = [1, 5];

    HeroPieceVo offer;

    public void Open(HeroPieceVo heroPieceVo)
    {
        // Stored before the base opens the panel, since Init already reads the offer.
        offer = heroPieceVo;
        Open(offer.heroSave);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusBelow(wayOut: control.backBtn, [.. bundles.Select(BindBundle)]);
        ShowGoods(offer.heroInfo, offer.Goods(1).count, HeroScale);
    }

    public void BuyEvent(int count)
    {
        if (GetController("resting").IsOn) return;
        if (heroSave.IsCanFullLv())
        {
            Ui.Notice("碎片数已满,无法继续购买");
            return;
        }
        Wallet.Ask(question: null, offer.Price(count), () => Buy(count));
    }

    protected override void RefreshShow()
    {
        base.RefreshShow();
        GetController("resting").IsOn = false;
        GetController("c1").IsOn = heroSave.HasCopiesForNextLevel;
        GetController("BuyState").IsOn = heroSave.IsCanFullLv();
    }

    void Buy(int count)
    {
        // Taken before paying, so that the state without the new copies is still there for the
        // isNew test and the effect.
        var before = new HeroSave(heroSave);
        if (!Wallet.Pay(offer.Price(count), () => Grant.Give([offer.Goods(count)]), "dailycard")) return;

        bool isNew = !before.IsHaveHero() && heroSave.IsHaveHero();
        if (isNew && GameManager.GetLowestRatCard([heroSave.ID])) MainMenu.NoteSummoned([heroSave.ID], canLevelUp: 0);
        Audio.PlaySound("ui/draw_card");
        Ui.Inform("购买成功", high: true);
        GetController("resting").IsOn = true;
        BuySuccessEffect(before);
    }

    UiComponent BindBundle(int count, int index)
    {
        var button = Bind($"body.buyBtn{index}", () => BuyEvent(count));
        // Shows copies, not purchases: the second button multiplies the copies of one purchase by
        // 5.
        button.Title = $"{offer.Goods(count).count}片";
        PriceButton.Show(button, offer.Price(count));
        return button;
    }
}
