/*
 * Builds the situations that PacesBench plays: an entry pairs a way of bringing the game to an
 * offer with delegates that tell whether the offer has come and give a number that a heard press
 * changes. Begin runs first and leaves the game at the offer or shortly before it; after that
 * HasCome, Result and Spot are polled between steps. They read the game's static state, such as
 * Save, Match and the Current panels, so they mean something only after Begin has run on the
 * present host. The stall, draft and bar scenes share the ranked match that OpenStall sets up.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;
using static Lampshore.Game.Shared;

namespace Lampshore.Benchmarks;

/// <summary>Something that sells, or cannot be taken back, and comes while the player is busy with what was there before.</summary>
/// <param name="HasCome">From then on his presses are counted.</param>
/// <param name="Result">It changes with the first press that is heard.</param>
/// <param name="Spot">What he clicks; none for a player who presses OK.</param>
sealed record PacedScene(string Name, string Summary, Action<HeadlessHost> Begin, Func<bool> HasCome, Func<int> Result,
    Func<UiObject?>? Spot = null)
{
    const int Stage = 12, Coins = 20;

    /// <summary>
    /// Built once, when the type is first used, and no running game is needed for that: OverTheHub
    /// only returns a closure, and the other delegates wait until a scene is played. So a usage
    /// text can list the names without a host.
    /// </summary>
    public static IReadOnlyList<PacedScene> All { get; } =
    [
        new("question", "a question over the hub", OverTheHub(() => Ui.AddNoticePanel("?", showno: true, null)), () => true,
            () => Ui.noticelist is [{ IsClosing: false }] ? 0 : 1),
        new("gift", "a gift over the hub, by mouse", OverTheHub(OfferGift), () => true, () => Save.account.diamond + Ui.noticelist.Count,
            () => HolidayAndBoxGiftPanel.Current?.gcom.Child("gift.buybutton")),
        new("cards", "three magic cards on the road", OverTheHub(OfferCards), () => true, () => Save.levelplayerinfo.equipList.Count),
        new("pedlar", "the pedlar on the road", OverTheHub(MeetPedlar), () => true, () => Save.levelplayerinfo.Coin),
        new("draft", "his turn in the draft", BeginDraft, () => MagicCardFightPanel.Current?.gcom.Child("before").Visible == false,
            () => MagicCardFightPanel.Current is { Haste: 1 } ? 0 : 1),
        new("stall", "the stall after a talk", BeginFight, () => BattleChooseCardPanel.IsOpen, () => Heroes),
        new("next", "the next hero in the stall", OpenStall, () => Heroes > 0, () => Heroes),
        new("drawn", "drawing anew again", host =>
        {
            OpenStall(host);
            // With the focus on this button his first OK draws anew. Only when that has raised
            // cardRefreshCount above 0 do his presses count, and then either another draw or a
            // hero taken changes the sum in Result.
            Stall.Focus(Stall.callbtn);
            host.Run(1);
        }, () => Match.cardRefreshCount > 0, () => Match.cardRefreshCount + Heroes),
        new("again", "drawing anew again, by mouse", OpenStall, () => Match.cardRefreshCount > 0, () => Match.cardRefreshCount,
            () => Stall.callbtn),
        new("bar", "the bar when the clock has run out", host =>
        {
            OpenStall(host);
            // Must follow OpenStall, which sets a long clock. With 3 left the preparation ends
            // soon, and HasCome waits for just that.
            Match.timeCounting = 3;
        }, () => BattleField.mine!.progress != RoundProgress.PREPARE, () => LookOtherPanel.Current == null ? 0 : 1),
        new("draw", "a draw for coins that he has opened", OpenDraw, () => ChessPlayerDrawPanel.Current != null, () => Ui.noticelist.Count),
    ];

    static BattleManager Match => BattleManager.GetInstance();
    static BattleChooseCardPanel Stall => BattleChooseCardPanel.GetInstance();
    static int Heroes => BattleField.mine!.GetTeamAndReadyHeroes().Count;

    /// <summary>It comes by itself, a moment after his last key or while his hand is moving the mouse.</summary>
    static Action<HeadlessHost> OverTheHub(Action come) => host =>
    {
        MainMenu.GetInstance().Show(true);
        host.Run(5);
        host.Press(Key.Up);
        Input.Feed.Point(new(PointerAction.Move, new(900, 500)));
        host.Step(6);
        // Comes last, with no step after it, so the offer is there when Begin returns. That is why
        // HasCome is simply true in the scenes built this way.
        come();
    };

    static void OfferGift()
    {
        // Gives him diamonds before the offer opens. Result adds the diamonds to the number of
        // notices, so it moves when he pays or when a notice answers his press.
        Save.AddDiamond(5000);
        var box = Data.comergiftlist[0];
        Save.account.ncid = box.id;
        Save.account.ncgift = Now;
        HolidayAndBoxGiftPanel.GetInstance().Open(new ComerOffer(box));
    }

    static void OfferCards()
    {
        Staging.BeginRunOf(Stage);
        Save.UnLockRound(1);
        // The callback does nothing, because the scene learns of a choice from the length of
        // equipList.
        MagicCardSelectPanel.GetInstance().Refresh(show: true, MagicCardSelectType.Challenge, _ => { });
    }

    static void MeetPedlar()
    {
        Staging.BeginRunOf(Stage);
        Save.UnLockRound(1);
        // Set after the run has begun, so he meets the pedlar with exactly 20 coins, and a
        // purchase shows as a change of this number.
        Save.levelplayerinfo.Coin = Coins;
        var pedlar = Data.touchevents.First(happening => happening.type == ChallengeEventType.MysteriousTrader);
        MysteriousTraderPanel.GetInstance().Refresh(pedlar, Save.GetCurrentUnLockRound()!.id, npcSkin: null);
    }

    /// <summary>
    /// Returns once the fight is started and does not wait for the stall. HasCome turns true when
    /// the stall opens, so presses spent on the talk before it are not counted.
    /// </summary>
    static void BeginFight(HeadlessHost host)
    {
        Staging.BeginRunOf(Stage);
        Save.ReachedStage(Stage).star = 0; // whoever has won it hears no talk
        // The id of the stage's first monster round, used both as the saved level and as the fight
        // to start, so that the two agree. First throws if the stage has no such round.
        int first = Data.GetCurrentRoundInfoList(Stage, false).First(round => round.type == ChallengeType.Monster).roundid;
        Save.levelplayerinfo.RoundLevel = first;
        Match.StartChallenge(first);
        Match.isAI = false;
    }

    static void OpenStall(HeadlessHost host)
    {
        Match.StartRankBattle(BattleType.BattleRank, BattleManager.RankedPlayers);
        Match.isAI = false;
        // Nothing below may run before the stall is open and aiCanHandle holds: the clock and the
        // coins are to replace what the start of the round has set.
        host.RunUntil(() => BattleChooseCardPanel.IsOpen && Match.aiCanHandle, seconds: 100);
        // The clock must outlast the slowest player, who needs 45 s for 15 presses at 3 s each.
        // Otherwise the preparation would end under his hands.
        Match.timeCounting = 3599;
        BattleField.mine!.coin = Coins;
        host.Run(4);
    }

    /// <summary>
    /// Needs the running match from OpenStall, then closes the stall so that the draft is not
    /// opened over it. His presses count only when the child "before" is hidden.
    /// </summary>
    static void BeginDraft(HeadlessHost host)
    {
        OpenStall(host);
        LiveBattleScreen.ClosePreparation();
        MagicCardFightPanel.GetInstance().Refresh(_ => { });
    }

    /// <summary>
    /// Stops short of the draw itself: it only chooses the button that leads there. His own presses
    /// have to open ChessPlayerDrawPanel, and only those after that are counted.
    /// </summary>
    static void OpenDraw(HeadlessHost host)
    {
        Save.AddCoin(1_000_000);
        ChessPlayerMenuPanel.GetInstance().ShowPanel();
        host.Run(2);
        ChessPlayerMenuPanel.Current!.control.ChangeChooseBtn(ChessPlayerMenuPanel.Current.gcom.Child("GainPiece").Get<TVBtnG>());
        host.Run(1);
    }
}
