using System.Collections;

namespace Lampshore.Game;

/// <summary>Sells one hero's copies for crystals. They are in the save at once; then a light carries them into the bar.</summary>
public sealed class BuyPiecePanel() : ScreenPanel<BuyPiecePanel>("CallHero", "BuyPiecePanel")
{
    const float HeroScale = 155;

    /// <summary>How many purchases each button makes.</summary>
    static readonly int[] bundles = [1, 5];

    HeroPieceVo offer;
    UiComponent body;
    CopiesBar copies;

    HeroSave Card => offer.heroSave;

    public void Open(HeroPieceVo heroPieceVo)
    {
        offer = heroPieceVo;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        body = gcom.Component("body");
        copies = new(body, Card);
        Ui.AddAccountBar(gcom.Component("account"));
        SetControllerState("Quality", (int)offer.heroInfo.quality - 1);
        new Piece(body.Component("piece")).Refresh(offer.heroInfo, offer.Goods(1).count);
        SummonPage.ShowHero(body.Component("guest"), offer.heroInfo, HeroScale);
        SetFocusRow([.. bundles.Select(BindBundle)]).backBtn = Bind("body.CloseBtn", Close);
        RefreshShow();
    }

    public void BuyEvent(int count)
    {
        if (Card.IsCanFullLv())
        {
            Ui.Notice("碎片数已满,无法继续购买");
            return;
        }
        var before = new HeroSave(Card);
        if (!Wallet.Pay(offer.Price(count), () => Grant.Give([offer.Goods(count)]), "dailycard")) return;

        bool isNew = !before.IsHaveHero() && Card.IsHaveHero();
        if (isNew && GameManager.GetLowestRatCard([Card.ID])) MainMenu.NoteSummoned([Card.ID], canLevelUp: 0);
        Audio.PlaySound("ui/draw_card");
        Ui.Notice("购买成功");
        mono.StartSequence(BuySuccessEffect(before));
    }

    UiComponent BindBundle(int count, int index)
    {
        var button = Bind($"body.buyBtn{index}", () => BuyEvent(count));
        button.Title = $"{offer.Goods(count).count}片";
        PriceButton.Show(button, offer.Price(count));
        return button;
    }

    void RefreshShow()
    {
        copies.Show();
        GetController("c1").IsOn = Card.HasCopiesForNextLevel;
        GetController("owned").IsOn = Card.IsHaveHero();
        GetController("BuyState").IsOn = Card.IsCanFullLv();
        body.Text("level").SetVar("lv", Card.Level);
    }

    IEnumerator BuySuccessEffect(HeroSave before)
    {
        Lock(true);
        yield return copies.CountUp(before);
        RefreshShow();
        Lock(false);
        if (control.IsLive) control.showChooseBtn(true);
    }
}
