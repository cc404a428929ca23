/*
 * Reveals a newly gained hero or rune. Both Refresh methods call Open for the page and the closing
 * callback, fill their own prize and pass the texts to Reveal. Reveal plays the light and uses two
 * nested delays, first to show the prize and then to bring the button through OpenOver.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>A new hero, or a new rune, bursts out of a card of light.</summary>
public sealed class NewHeroPanel() : Celebration<NewHeroPanel>("rewardget", "NewHeroPanel", "SureBtn")
{
    /// <summary>The light bursts so long before its animation ends, and the button follows the prize.</summary>
    const float BurstLead = .35f, ButtonDelay = .2f;

    const float LightZoom = 170;

    /// <param name="closed">Runs once, after the screen has closed.</param>
    public void Refresh(int id, Action? closed)
    {
        Open("hero", closed);
        var hero = Data.herolist.Known(id);
        var card = CardItem.On(gcom.Component("HeroCard"));
        card.Refush(hero, showHavent: false, level: 1, showProgress: false, showlight: true);
        card.GetController("c6").Page = "shown";
        // The card serves only as a picture here, so its own click handlers are removed.
        card.gcom.ClearClicks();
        card.PlayCardVoice(stopcurrent: false);
        // Cheer is handed over uncalled, so that the hero cheers when the light bursts and not
        // while it is still hidden.
        Reveal(hero.GetUbbColorNameByQuality(), $"{hero.quality.Description()} · {hero.vocation.Description()}", hero.des, card.Cheer);
    }

    public void Refresh(RuneInfo rune, Action? closed)
    {
        Open("rune", closed);
        new RuneItem(gcom.Component("rune")).Refush(rune, RuneItem.Look.Shown).ShowCount("");
        var bonuses = rune.Proprety.Select(bonus => bonus.GetDescribe(usenumberfont: false));
        Reveal(rune.Name, $"{rune.Level}级符文", string.Join('\n', bonuses), shown: null);
    }

    void Open(string page, Action? closed)
    {
        SetUIAttribute(fullUI: true, canbeHiden: true);
        closeAct += closed;
        Show(true);
        GetController("c1").Page = page;
    }

    void Reveal(string name, string kind, string description, Action? shown)
    {
        gcom.Text("name").Text = name;
        gcom.Text("kind").Text = kind;
        gcom.Text("des").Text = description;
        Audio.PlaySound("ui/ui_collect_hero");
        var light = GameManager.InitUISkeleton("newcard", null, LightZoom);
        // The figure runs on the real clock, as do the delays below, so that burst and reveal keep
        // step.
        light.Clock = FigureClock.Real;
        gcom.Graph("n109").Host(light.Owner);
        light.Play("txA1");
        light.Queue("txA3", loop: true);
        // With an animation of 1.5 seconds the prize appears after 1.15 and the button after 1.35.
        mono.RunDelayedReal(light.Duration("txA1") - BurstLead, () =>
        {
            GetController("shown").IsOn = true;
            shown?.Invoke();
            mono.RunDelayedReal(ButtonDelay, OpenOver);
        });
    }
}
