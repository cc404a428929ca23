/*
 * Sells a single ten-draw for diamonds and shows three of the heroes it may bring.
 * Account.buyfirst decides whether it is still on offer: TenBtn tests it before asking for money,
 * and DrawOnce marks it inside the transaction that Buy opens. The base page calls Tick each frame
 * while the page is seen, to renew state, countdown and price.
 */
namespace Lampshore.Game;

/// <summary>The newcomer's ten-draw: once, cheaper, and for two days from the first visit to the hall.</summary>
public sealed class FirstLTDPanel() : SummonPage(CallHeroSelType.FIRSTLTD)
{
    const int Places = 3;
    const float MiddleScale = 205, SideScale = 155;

    static readonly SummonPrice price = new(RewardType.Diamond, 250);

    public override bool IsOffering => Account.buyfirst == 0;

    public static List<Reward> GetReward() => new NewcomerSummon().Draw(leastPurple: 1, extra: false);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        control.Fill(1, [Bind("tenbtn", TenBtn)]);
        var likely = Data.GetQuailtyCardDontLimit(Quality.Purple).FindAll(hero => hero.cost == 1);
        // False sorts before true, so heroes the player lacks come first and the foremost of them
        // gets the large middle place.
        likely.SortBy(Luck.IsOwned);
        for (int place = 0; place < Places; place++)
            ShowHero(gcom.Component($"hero{place + 1}"), likely.ElementAtOrDefault(place), place == 0 ? MiddleScale : SideScale);
    }

    public void TenBtn()
    {
        if (IsOffering) Buy(price, "firstTen", "新手限时十连", DrawOnce);
        else Ui.Notice(WhyShut);
    }

    protected override void Tick()
    {
        // "bought" is tested first, so a draw already made does not later turn into "over".
        GetController("c1").Page = !IsOffering ? "bought" : Account.firstLTD < Now ? "over" : "open";
        if (Account.firstLTD > Now) gcom.Text("timeleft").Text = TimeUntil(Account.firstLTD);
        price.ShowOn(gcom.Button("tenbtn"));
    }

    static List<Reward> DrawOnce()
    {
        Save.UpdateBuyFirst();
        return GetReward();
    }
}
