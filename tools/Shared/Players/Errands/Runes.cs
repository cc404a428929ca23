/*
 * Draws runes, makes them and lays them onto the page in use, as three errands behind one door.
 * Each reads from the save what it wants before every key. RuneDraws and RuneMaking also hold back
 * by the time of their last go, kept in memory, while RunePage simply runs until Change finds
 * nothing better.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>The machine's free draw; and once a day one for crystals, and five for coins if he has plenty.</summary>
sealed class RuneDraws(Hands hands) : Errand(hands)
{
    const int PlentyOfCoins = 20_000;

    /// <summary>
    /// Both start at the earliest date, so the first paid draws need no waiting.
    /// </summary>
    DateTime paidCrystals, paidCoins;

    public override string Outcome => "rune draws";

    protected override HubEntry Door => Doors.Runes;

    protected override bool IsWanted => Button != null;

    string? Button => RuneMachine.IsFree ? "CoinBtn1"
        : Now - paidCrystals > NextDay && Account.crystal >= RuneMachine.CrystalPrice(1).count ? "NewCoinBtn1"
        : Now - paidCoins > NextDay && Account.coin >= PlentyOfCoins ? "CoinBtn5"
        : null;

    protected override UiObject? Next(GPanelBase screen)
    {
        if (screen is RuneMenuPanel menu) return menu.RuneDrawBtn;
        if (screen is not RuneDrawPanel) return null;
        var button = screen.gcom.Child(Button!);
        // The draw is stamped only when the focus is already on its button. Stamped at first
        // sight, it would make Button name another one, or none, while the focus was still on its
        // way.
        if (button == Hands.Focused && button.Name == "NewCoinBtn1") paidCrystals = Now;
        if (button == Hands.Focused && button.Name == "CoinBtn5") paidCoins = Now;
        return button;
    }
}

/// <summary>Makes one rune a day, the best of those he knows that his pieces pay for.</summary>
sealed class RuneMaking(Hands hands) : Errand(hands)
{
    DateTime made;
    int pieces;

    /// <summary>
    /// The fall in pieces shows that a rune was made. The base's test would not do, since Begin
    /// sets made and IsWanted turns false at once.
    /// </summary>
    public override bool IsDone => Account.runepiece < pieces;

    public override string Outcome => "rune making";

    protected override HubEntry Door => Doors.Runes;

    protected override bool IsWanted => Now - made > NextDay && Held.Exists(RuneStock.CanMake);

    static List<RuneInfo> Held => Data.runelist.FindAll(rune => RuneStock.Held(rune) > 0);

    public override void Begin()
    {
        made = Now;
        pieces = Account.runepiece;
    }

    /// <summary>
    /// The tiles are taken to follow the order of Held. With levels 3, 5, 4 held and pieces only
    /// for the first and last, the tile at index 2 is chosen.
    /// </summary>
    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        RuneMenuPanel when !screen.gcom.Component("all").Controller("c3").IsOn => screen.gcom.Child("all"),
        RuneMenuPanel menu => menu.HeldTiles.ElementAt(Held.IndexOf(Held.Where(RuneStock.CanMake).MaxBy(rune => rune.Level)!)),
        RuneDetailPanel => screen.gcom.Child("ComposeBtn"),
        _ => null,
    };
}

/// <summary>Puts every rune onto the page that is better than one which lies there.</summary>
sealed class RunePage(Hands hands) : Errand(hands)
{
    public override string Outcome => "rune page";

    protected override HubEntry Door => Doors.Runes;

    protected override bool IsWanted => Change != null;

    static (int Slot, RuneInfo Rune)? Change
    {
        get
        {
            var open = Save.RunePageIndex(Account.RuneId).OrderBy(slot => slot.index).Take(Data.GetRuneSlotUnlockCountByLevel());
            // The weakest slot comes first, an empty one counting as level 0: levels 2, 0, 1 are
            // tried as slots 1, 2, 0.
            foreach (var (slot, level) in open.Select(slot => Data.GetRuneInfo(slot.ID)?.Level ?? 0).Index().OrderBy(slot => slot.Item))
            {
                var spare = RuneStock.Spare(ColorRune.red + slot % ButtonItem.Colours, Account.RuneId);
                // An equal rune is no change; otherwise the errand could go on swapping equals.
                if (spare is [var best, ..] && best.Level > level) return (slot, best);
            }
            return null;
        }
    }

    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        RuneMenuPanel menu => menu.RuneBtnList[Account.RuneId - 1],
        RuneGroupPanel page => page.runelist[Change!.Value.Slot].gcom,
        RunePanel choice => choice.alllist[RuneGroupPanel.Existing.runelist[Change!.Value.Slot].Rune == null ? 0 : 1].gcom, // after its own
        _ => null,
    };
}
