using static Lampshore.Game.TowerRun;

namespace Lampshore.Game;

/// <summary>A unit standing on a stone, with its rating and health: a place of the team, or an offer of a camp.</summary>
public sealed class BCReadyHero : GPanelBase
{
    readonly float zoom, tallest;
    HeroInfo? shown;

    public BCReadyHero(UiComponent component, float zoom, float tallest)
    {
        Init(component);
        this.zoom = zoom;
        this.tallest = tallest;
    }

    /// <param name="card">None leaves the stone empty.</param>
    public void Refresh(CardGroup? card)
    {
        if (card?.heroinfo == shown) return;
        shown = card?.heroinfo;
        GetController("c2").IsOn = card != null;
        if (card == null)
        {
            gcom.Graph("hero").Host(null);
            return;
        }
        AdventureLooks.Stand(gcom.Graph("hero"), new(card.heroinfo.id, card.ishero == 1), Stars, zoom, tallest);
        gcom.Text("n46").Text = $"{RatingOf(card)}";
        gcom.Progress("hp").Value = HealthOf(card);
        gcom.Transition("arrive").Play();
    }
}
