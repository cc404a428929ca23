using System.Collections;

namespace Lampshore.Game;

/// <summary>The offer of one hero's copies for crystals.</summary>
public sealed record HeroPieceVo(HeroSave heroSave)
{
    /// <summary>The base form, whose quality sets the price however far the hero has advanced.</summary>
    public HeroInfo heroInfo { get; } = Data.herolist.Known(GameManager.GetBaseHeroId(heroSave.ID));

    public PieceCrystalCountPrice pieceCrystalCountPrice => GameConfig.GetInstance().GetPieceCrystalCountPrice((int)heroInfo.quality);

    public MoneyVo Price(int purchases) => new(MoneyVo.Crystal, purchases * pieceCrystalCountPrice.price);

    public Reward Goods(int purchases) => new(RewardType.Card, heroInfo.id, purchases * pieceCrystalCountPrice.count);
}

// The page of hero pieces.
public sealed partial class CallHeroPanel
{
    ControlUITVG pieceControl;
    Sequence? painting;

    /// <summary>In the order of the grid; none until it is first shown.</summary>
    List<HeroPieceVo> offers = [];

    void ShowPieces()
    {
        control.leftControl = pieceControl;
        var list = gcom.List("piecelist");

        // It is sorted anew only while the focus is outside, so that nothing moves away from under it.
        if (!pieceControl.IsLive) RefreshPieceList(list);
        foreach (var (index, offer) in offers.Index()) PieceRefreshState(list[index], offer);
    }

    void RefreshPieceList(UiList list)
    {
        List<HeroPieceVo> sorted =
        [
            .. Save.cardsaves.Select(card => new HeroPieceVo(card))
                .OrderBy(offer => offer.heroSave.IsCanFullLv()).ThenByDescending(offer => offer.heroInfo.quality),
        ];
        if (sorted.SequenceEqual(offers)) return;
        offers = sorted;
        list.ItemCount = offers.Count;
        list.Scroll.SetY(0);
        List<UiObject> items = [.. offers.Select((offer, index) => ShowOffer(list[index], offer))];
        pieceControl.FillRows([.. items.Chunk(list.Columns)], startX: list.Columns - 1);
        pieceControl.buttons.ForEach(button => button.ShowV = false);
        painting?.Stop();
        painting = mono.StartSequence(ShowPortraits(list));
    }

    /// <summary>One a frame: painting a screenful at once would halt the focus on its way down the list.</summary>
    IEnumerator ShowPortraits(UiList list)
    {
        foreach (var (index, offer) in offers.Index())
        {
            RewardItem.On(list[index].Component("Item"), offer.Goods(1)).gcom.Visible = true;
            yield return Wait.NextFrame;
        }
    }

    static UiComponent ShowOffer(UiComponent item, HeroPieceVo offer)
    {
        item.Controller("Quality").Index = (int)offer.heroInfo.quality - 1;
        item.Text("nameText").Text = offer.heroInfo.name + "碎片";
        PriceButton.Show(item, offer.Price(1));
        item.Child("Item").Visible = false;
        item.SetClick(() =>
        {
            if (offer.heroSave.IsCanFullLv()) Ui.Notice("卡牌已经满级或已经可以升满级,无需继续购买");
            else BuyPiecePanel.GetInstance().Open(offer);
        });
        return item;
    }

    static void PieceRefreshState(UiComponent item, HeroPieceVo offer)
    {
        item.Controller("State").IsOn = offer.heroSave.IsCanFullLv();
        item.Controller("owned").IsOn = offer.heroSave.IsHaveHero();
    }
}
