/*
 * Spends on commanders whatever Wish names at the moment, and is over when it names nothing. Next
 * selects the commander's seat in the menu first and then presses the wished button; for pieces it
 * goes on to the draw screen.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>Raises his commanders, buys the one that costs coins, and spends spare crystals on their pieces.</summary>
sealed class Officers(Hands hands) : Errand(hands)
{
    const int CrystalsForPieces = 300;

    public override string Outcome => "commanders";

    protected override HubEntry Door => Doors.Commanders;

    protected override bool IsWanted => Wish != null;

    /// <summary>
    /// The order sets the priority: raising comes before buying, and buying before pieces. The wish
    /// for pieces goes through the first commander in the data and stops once he is at the top
    /// level.
    /// </summary>
    static (ChessPlayerInfo Commander, string Button)? Wish
    {
        get
        {
            var all = Data.chessPlayerList;
            if (all.Find(commander => Commanders.CanLevelUp(commander.id)) is { } ready) return (ready, "chessPlayerLvUpBtn");
            if (all.Find(IsAffordable) is { } offered) return (offered, "buyWithCoinBtn");
            return Account.crystal >= CrystalsForPieces && !Commanders.IsAtTopLevel(all[0].id) ? (all[0], "GainPiece") : null;
        }
    }

    protected override UiObject? Next(GPanelBase screen)
    {
        if (screen is ChessPlayerDrawPanel) return Wish?.Button == "GainPiece" ? screen.gcom.Child("drawWithCrystalBtn") : null;
        if (screen is not ChessPlayerMenuPanel || Wish is not var (commander, button)) return null;
        // The seats are taken to stand in the order of the data list.
        var seat = screen.gcom.List("chessPlayerList")[Data.chessPlayerList.ToList().IndexOf(commander)];
        return seat.Controller("hasChoose").IsOn ? screen.gcom.Child(button) : seat;
    }

    static bool IsAffordable(ChessPlayerInfo commander) =>
        !Commanders.IsOwned(commander.id) && commander.price > 0 && commander.price <= Account.coin;
}
