/*
 * Offers the units of a camp and takes the chosen one into the run. Open keeps the node and shows
 * the panel, Init draws the offers, and Pick passes the index to TowerRun and returns to the map,
 * where Clear goes on with whatever is due.
 */
namespace Lampshore.Game;

/// <summary>A camp: one of its four joins the run. Leaving without one keeps the camp as it is.</summary>
public sealed class BCHeroHelpPanel() : ScreenPanel<BCHeroHelpPanel>("BossChallenge", "BCHeroHelpPanel")
{
    const int Offers = 4;
    const float CampZoom = 250, OfferZoom = 108, TallestOffer = 260;

    BCRoundSave round;

    public void Open(BCRoundSave round)
    {
        // Set before Show, because Init reads the offers of this node.
        this.round = round;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        TowerLooks.StandStop(gcom.Graph("graph"), BCRoundType.HELPER, CampZoom);
        // The index in this order is what Pick hands to TakeHelper, so the offers must not be
        // sorted or filtered here.
        UiObject[] offers = [.. TowerRun.OffersOf(round).Take(Offers).Select((offer, index) => ShowOffer(TowerRun.CardOf(offer), index))];
        control = ControlUITVG.On(gcom).FillRows([offers, [Bind("sure", Close)]]);
        control.backBtn = Bind("CloseBtn", Close);
        control.ActsAtOnce = true;
    }

    UiComponent ShowOffer(CardGroup card, int index)
    {
        var offer = Bind($"n{index}", () => Pick(index));
        offer.Visible = true;
        new BCReadyHero(offer.Component("stone"), OfferZoom, TallestOffer).Refresh(card);
        offer.Text("name").Text = card.heroinfo.name;
        offer.Text("n54").SetVar("lv", card.lv);
        offer.Text("vocation").Text = GameManager.VocationImage(card.heroinfo.vocation, 60) + card.heroinfo.vocation.Description();
        // The pages count from 0 and the qualities here from 1.
        offer.Controller("c5").Index = (int)card.heroinfo.quality - 1;
        return offer;
    }

    void Pick(int index)
    {
        // Read before the panel closes, so the effect on the map can start where the unit stood.
        var from = gcom.Child($"n{index}").RootCenter;
        TowerRun.TakeHelper(round, index);
        Audio.PlaySound("ui/getNeeded");
        CloseAtOnce();
        BCRoundPanel.Current?.Clear();
        BCRoundPanel.Current?.EquipPickUpEffect(from, Quality.Green, isequip: false, onComplete: null);
    }
}
