/*
 * Two lists of actions that each bring up a screen, with whatever state it needs put into the
 * shared save first. Opened holds those a player goes to himself, Unasked those that appear on
 * their own. Helpers start a tower run, fill the training yard or begin an adventure run. The
 * actions are run by a caller and may be repeated: random picks are made anew each time, and
 * nothing is put back afterwards.
 */
using Lampshore.Game;
using static Lampshore.Game.Shared;

namespace Lampshore.Benchmarks;

/// <summary>Screens that sell or throw away, and to which the way from the hub is long or up to chance.</summary>
static class Corners
{
    const int Stage = 12;

    /// <summary>The player opens them.</summary>
    public static IReadOnlyList<Action> Opened { get; } =
    [
        OpenYard, MainMenu.Entries.Dispatch.Open, MainMenu.Entries.Tower.Open, MainMenu.Entries.Membership.Open,
        MainMenu.Entries.Activities.Open, MainMenu.Entries.Gifts.Open, MainMenu.Entries.Bag.Open,
        () => PowerShopPanel.GetInstance().Show(true),
        () => ExchangePanel.GetInstance().Refresh(ExchangePanel.Tickets),
        () => ExchangePanel.GetInstance().Refresh(ExchangePanel.Crystals, count: 200, totle: 300),
        () => ChessPlayerDrawPanel.GetInstance().Open(0),
        () => RuneDrawPanel.GetInstance().Open(0),
        () => RuneGroupPanel.GetInstance().Open(1, ismainopen: true),
        () => CardGroupPanel.GetInstance().Open(isPlayer: true, 1, CardGroupPanel.FromMenu),
        () => BCShopPanel.GetInstance().Show(true),
        () => CallHeroPanel.GetInstance().Open(CallHeroSelType.PIECESHOP),
        () => CallHeroPanel.GetInstance().Open(CallHeroSelType.NORMALDIA),
        () => CallHeroPanel.GetInstance().Open(CallHeroSelType.VOCATIONLTD),
        () => CardDetailPanel.GetInstance().Open(AnyHero),
        () => ChallengeCleanDetailPanel.GetInstance().Open(Data.challengelevellist[0], ischallengeopen: false),
        TravelAmongPedlars,
        () => BCHeroHelpPanel.GetInstance().Open(InTower(BCRoundType.HELPER)),
        () => BCSpringMysteryPanel.GetInstance().Open(InTower(BCRoundType.SPRING)),
    ];

    /// <summary>They come by themselves, where he may still be busy with what was there before.</summary>
    public static IReadOnlyList<Action> Unasked { get; } = [OfferGift, OfferCards, MeetPedlar];

    /// <summary>
    /// Picked when the action runs, not when the list is built, so repeats may show different
    /// heroes.
    /// </summary>
    static int AnyHero => Rng.Pick(Save.GetMyHerolist()).ID;
    static TouchEvent Pedlar => Data.touchevents.First(happening => happening.type == ChallengeEventType.MysteriousTrader);

    /// <summary>
    /// Starts a run, shows the tower and returns the first stop of the given type; it throws if the
    /// map has none. As an argument it is evaluated before the helper's or the spring's Open, so
    /// the tower is already shown when that screen opens.
    /// </summary>
    static BCRoundSave InTower(BCRoundType stop)
    {
        TowerRun.BeginPeriod();
        TowerRun.Start(0);
        TowerRun.FixTeam();
        BCRoundPanel.GetInstance().Show(true);
        return TowerRun.Run.map.First(node => node.type == stop);
    }

    static void OpenYard()
    {
        // Readies two slots, the free one and the one numbered Trainings.Slots.
        foreach (int slot in (int[])[Trainings.FreeSlot, Trainings.Slots])
        {
            Save.AddTrainSave(slot);
            // A heroid of 0 marks an empty slot; a hero already in training is left alone.
            // Candidates are asked for anew per slot, after the one before has been filled.
            if (Save.GetTrainSave(slot)!.heroid == 0) Save.SetTrainHero(slot, Rng.Pick([.. Trainings.Candidates()]).ID);
        }
        TrainHeroPanel.GetInstance().Show(true);
    }

    /// <summary>
    /// Common ground for the pedlars and the cards: the hard mode is off, a run of Stage has begun
    /// and its first round is unlocked. MeetPedlar relies on this, as it reads the current unlocked
    /// round without a check for null.
    /// </summary>
    static void BeginRun()
    {
        Save.UpdateChallengeHardState(false);
        Staging.BeginRunOf(Stage);
        Save.UnLockRound(1);
    }

    static void TravelAmongPedlars()
    {
        BeginRun();
        // Set after the run has begun, so that beginning it cannot replace the amount.
        Save.levelplayerinfo.Coin = 20;
        // One entry for each round, all the pedlar's, behind a leading 0. With three rounds and
        // the id 7 the list is 0, 7, 7, 7, so the first round's event stands at index 1.
        Save.UpdateLevelPlayerInfoRandomEventIdList([0, .. AdventureRun.Rounds.Select(_ => Pedlar.id)]);
        RoundDetailPanel.GetInstance().Open(Stage);
    }

    static void OfferGift()
    {
        var box = Rng.Pick(Data.comergiftlist);
        // The save is given the same box and the present time before the panel opens, so both
        // agree on the offer.
        Save.account.ncid = box.id;
        Save.account.ncgift = Now;
        HolidayAndBoxGiftPanel.GetInstance().Open(new ComerOffer(box));
    }

    static void OfferCards()
    {
        BeginRun();
        // The callback does nothing, so a choice of card has no effect through it.
        MagicCardSelectPanel.GetInstance().Refresh(show: true, MagicCardSelectType.Challenge, _ => { });
    }

    static void MeetPedlar()
    {
        BeginRun();
        Save.levelplayerinfo.Coin = 20;
        MysteriousTraderPanel.GetInstance().Refresh(Pedlar, Save.GetCurrentUnLockRound()!.id, npcSkin: null);
    }
}
