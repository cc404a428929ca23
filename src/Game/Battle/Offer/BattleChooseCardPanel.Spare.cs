using System.Numerics;

namespace Lampshore.Game;

// What the stall can do, but nothing asks of it at present.
public sealed partial class BattleChooseCardPanel
{
    const int AnyCheapHero = 102;

    /// <summary>The deck's cheap hero of the highest quality, and of those the best rated.</summary>
    public static int GetRefreshCardQualityRat() => Buyer.player.cardlist.Where(card => card.heroinfo.cost == 1)
        .MaxBy(card => (card.heroinfo.quality, CardAdvice.RatingOf(card), -card.heroinfo.id))?.heroinfo.id ?? AnyCheapHero;

    /// <summary>A number of coins that rises from a point of the stall.</summary>
    public void InitAttribteCoinReward(string n, Vector2 targetpos) => Panel.InitAttribteCoinReward(n, gcom.ToRoot(targetpos));

    /// <summary>Shows or hides a stall that has been open before, and leaves camera and surroundings as they are.</summary>
    public void ShowPanelWithOutEnter(bool show)
    {
        if (!gcom.Exists()) return;
        if (!show)
        {
            gcom.Visible = false;
            UIControlG.GetInstance().closeUI(gcom);
            return;
        }
        base.Show(true);
        Refresh();
    }
}
