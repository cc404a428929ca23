/*
 * Makes summons one press at a time. Wish turns the account into the single best summon to make
 * now, or null, which also decides whether the errand is wanted, and Next leads to the page of
 * that kind and then to its button.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>Free summons and vouchers, ten for diamonds whenever he has them, and ten for coins when coins pile up.</summary>
sealed class Summons(Hands hands) : Errand(hands)
{
    const int DiamondsForTen = 450, PileOfCoins = 70_000;

    protected override HubEntry Door => Doors.Summon;

    protected override bool IsWanted => Wish != null;

    /// <summary>
    /// The first match wins, so what is free or paid by voucher for one comes before any ten, and
    /// diamonds before coins: 450 diamonds and 70000 coins together give the ten for diamonds.
    /// </summary>
    static (CallHeroSelType Kind, string Button)? Wish => Account switch
    {
        _ when RedPointState.GetNormalCoinFreeState() => (CallHeroSelType.NORMALCOIN, "onebtn"),
        { coinCall1: > 0 } => (CallHeroSelType.NORMALCOIN, "onebtn"),
        { diaCall1: > 0 } => (CallHeroSelType.NORMALDIA, "onebtn"),
        { diaCall10: > 0 } or { diamond: >= DiamondsForTen } => (CallHeroSelType.NORMALDIA, "tenbtn"),
        { coinCall10: > 0 } or { coin: >= PileOfCoins } => (CallHeroSelType.NORMALCOIN, "tenbtn"),
        _ => null,
    };

    protected override UiObject? Next(GPanelBase screen)
    {
        // Wish is worked out anew at each call, since the previous summon may have used up what it
        // rested on.
        if (screen is not CallHeroPanel hall || Wish is not var (kind, button)) return null;
        return hall.nowtype == kind ? hall.PageOf(kind)!.gcom.Child(button) : hall.EntryOf(kind);
    }
}
