/*
 * Fills one rules screen for several kinds of summon. Init keeps the scrolling body in descom, and
 * the texts, featured heroes and hero list are written through it. Refresh sets the layout page
 * and a figure for each quality, adds the odds for coins or the featured heroes for the rate-up,
 * and lists the heroes last. A kind that is neither coin nor rate-up gets the diamond layout.
 */
namespace Lampshore.Game;

/// <summary>The rules of a summon, and the heroes that it can bring.</summary>
public sealed class CallRulePanel() : ScreenPanel<CallRulePanel>("CallHero", "CallRulePanel")
{
    const float ScrollShare = .33f, FeaturedScale = 100;
    const int FeaturedPlaces = 4;

    UiComponent descom;

    /// <summary>For the rate-up, the diamond and the coin summon.</summary>
    public void Refresh(CallHeroSelType kind)
    {
        Show(true);
        bool isCoin = kind == CallHeroSelType.NORMALCOIN;
        GetController("c1").Page = isCoin ? "coin" : kind == CallHeroSelType.RANDUP ? "up" : "diamond";
        foreach (var quality in Luck.Qualities)
        {
            // The text's name is built from the number of the quality, so the body needs a
            // "change" part for each entry of Luck.Qualities.
            descom.Text($"change{(int)quality}.count").Text = isCoin
                ? $"x{Data.UpCostCardCount(0, (int)quality)}"
                : $"+{GameConfig.GetInstance().wholeToPiece.Nth((int)quality)}";
        }
        if (isCoin) ShowCoinOdds();
        if (kind == CallHeroSelType.RANDUP) ShowFeatured();
        var heroes = Data.GetHeroInfoList(all: false, hero => isCoin ? hero.quality < Quality.Orange : hero.quality > Quality.Green);
        // The sort is stable: heroes of equal quality keep the order in which Data gave them.
        foreach (var hero in heroes.OrderByDescending(hero => hero.quality)) AddHero(hero);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        descom = gcom.Component("body.descom");
        SetFocusRow(Bind("body.ok", Close)).backBtn = Bind("body.CloseBtn", Close);
        control.upAction = () => Scroll(-ScrollShare);
        control.downAction = () => Scroll(ScrollShare);
    }

    /// <summary>
    /// A step is a share of the vertical range, so it grows with the content: a range of 900 moves
    /// by 297.
    /// </summary>
    void Scroll(float share) => descom.Scroll.ScrollAlong(share * descom.Scroll.Range.Y);

    /// <summary>Only here are the table's bands the true odds: in the other summons whole heroes take some of the places.</summary>
    void ShowCoinOdds()
    {
        // With a PerMille of 1000, a band from 100 to 125 shows as 2.5%. The 100f keeps the
        // division from dropping the fraction, and "0.#" writes 3% and not 3.0%.
        foreach (var (quality, band) in Data.GetBoxInfo((int)BoxType.LuckyBox).Probability)
            descom.Text("odds").SetVar($"q{(int)quality}", $"{(band.end - band.start) * 100f / Luck.PerMille:0.#}%");
    }

    void ShowFeatured()
    {
        for (int place = 0; place < FeaturedPlaces; place++)
        {
            // With fewer than four ids saved, this looks up the default id instead of throwing.
            // Where no hero is found, ShowHero hides the place.
            var hero = Data.GetHeroInfo(Save.account.randUpHero.ElementAtOrDefault(place));
            SummonPage.ShowHero(descom.Component($"up{place + 1}"), hero, FeaturedScale);
        }
    }

    void AddHero(HeroInfo hero)
    {
        var icon = descom.List("herolist").AddItem().Component("head");
        HeroIcon.ShowHead(icon, hero);
        icon.Title = hero.name;
    }
}
