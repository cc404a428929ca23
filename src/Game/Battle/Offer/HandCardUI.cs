/*
 * Fills a card once, in its constructor, from the hero's data and a motionless, ghost-tinted
 * figure; afterwards the button's two callbacks raise or lower it through Raise.
 */
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>A hero of the bench as a card in the hand, on "battle/card". No screen shows a hand at present.</summary>
public sealed class HandCardUI : GPanelBase
{
    const float FigureScale = 60, Lift = -25, LiftSeconds = .1f;

    public HandCardUI(UiComponent component, HandCard card)
    {
        Init(component);
        var hero = Data.herolist.Known(card.id);
        gcom.Title = hero.name;
        SetControllerState("c1", (int)hero.quality);
        SetControllerState("c2", (int)hero.vocation);
        gcom.List("star").ItemCount = card.star;

        var figure = GameManager.InitHero(card.id, card.star);
        figure.Speed = 0;
        figure.Tint = new() { Ghost = true, Color = SKColors.White };
        gcom.Graph("hero").Host(figure.Owner, FigureScale);

        var button = UIManager.AddTvBtnG(gcom);
        button.tvonchoose = () => Raise(true);
        button.tvchoosefalse = () => Raise(false);
    }

    /// <summary>
    /// Raised, the card sorts above those at 0, so that neighbours don't cover it. Lowering tweens
    /// y back to 0 and not to a remembered value, so the card has to rest at 0.
    /// </summary>
    void Raise(bool raised)
    {
        gcom.SortingOrder = raised ? 1 : 0;
        gcom.TweenY(raised ? Lift : 0, LiftSeconds);
    }
}
