/*
 * Holds the legs of the tour that lead through fights: the opening duel, an adventure stage and a
 * ranked match. They open the real panels one after the other and let ScreenTable measure each.
 * The game's state is shared and carried from step to step, so the order counts: a run must be
 * started before its round map, and the preparation clock must stand still while dialogs are
 * measured. Adventure ends its fight through LeaveBattle, and Battle calls Arranging during the
 * preparation.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

partial class Tour
{
    const int PlayedStage = 17, BusyRound = 4, Sweeps = 10;
    const double FightSeconds = 4, GlideSeconds = 2.6;

    /// <summary>
    /// Also true before any loading has begun, so the duel's steps combine it with a condition on
    /// Guide00.
    /// </summary>
    static bool IsLoaded => LoadingPanel.Current == null;

    void Opening()
    {
        table.Measure("opening duel", BattleManager.GetInstance().StartGuide00, until: () => Guide00.Current != null && IsLoaded);
        // Opens nothing and only watches what is already running for 4 seconds.
        table.Measure("  its first words", Nothing, FightSeconds);
        // Guide00.Current is read when this line runs; the first measurement has waited until it
        // exists.
        table.Measure("  skipping it", Guide00.Current!.ReturnMain, until: () => Guide00.Current == null && IsLoaded);
    }

    void Adventure()
    {
        Screen("world map", Hub.Adventure);
        Scrolling(MapScenePanel.Existing);
        Dialog("stage", () => ChallengeLevelDetailPanel.GetInstance().Refresh(PlayedStage, null, ishard: false));
        var stage = Data.GetLevelInfo(PlayedStage, ishard: false)!;
        Dialog<ChallengeCleanDetailPanel>(panel => panel.Open(stage, ischallengeopen: false));
        // Adds the cost of all ten sweeps, as Sweep.Pay below takes it from the save.
        Save.AddPower(Sweeps * stage.powercost);
        Save.AddSticket(Sweeps * stage.sticket);
        Dialog<StartCleanPanel>(panel => panel.Open(Sweep.Pay(stage, Sweeps)), FightSeconds);

        AdventureRun.Start(PlayedStage, hard: false);
        Page("round map", () => RoundDetailPanel.GetInstance().Open(PlayedStage));
        // The dialogs open over the round map, so it first has to be ready for keys.
        table.Await(() => RoundDetailPanel.Existing.control.TakesKeys);
        Dialog<DialogPanel>(panel => panel.StartTalk([.. Data.challengeDialogInfoList.Take(1)], Nothing));
        Dialog<CurrentDetailPanel>();
        Dialog<ChallengeNothingPanel>();
        var trader = Data.touchevents.First(happening => happening.type == ChallengeEventType.MysteriousTrader);
        Dialog<MysteriousTraderPanel>(panel => panel.Refresh(trader, Save.GetCurrentUnLockRound()!.id, npcSkin: null));

        // Watched until the stall is open, however long that takes; the return value is the whole
        // wait from forward to the first offer.
        double seconds = table.Measure("  forward", RoundDetailPanel.Existing.ForwardEvent, until: () => BattleChooseCardPanel.IsOpen);
        Console.WriteLine($"    from forward to the first offer: {seconds:0.0} s");
        LiveBattleScreen.ClosePreparation();
        Dialog<SupplySelectPanel>(panel => panel.Refresh(BattleSupplyType.Challenge, round: 2, onComplete: null, beforeEffect: null));
        Dialog<MagicCardSelectPanel>(panel => panel.Refresh(show: true, MagicCardSelectType.Challenge, onComplete: null));
        Dialog<RoundOverPanel>(panel => panel.Open(hp: 0, coin: 5, rewardcoin: 3, iswin: true));
        Dialog<BattleLosePanel>();
        LeaveBattle();
        // One result of the finished run feeds both win panels, so Finish is called once.
        var clear = AdventureRun.Finish();
        Dialog<BattleWinPanel>(panel => panel.Refresh(clear));
        Dialog<BattleWinSmallPanel>(panel => panel.Refresh(clear));
    }

    void Battle()
    {
        // Hurry plays the rounds before the measured one without pacing and draws only every tenth
        // frame.
        var spectator = new Spectator(table.Hurry);
        table.Measure("ranked match", () => spectator.Start("ranked", arguments), until: () => BattleChooseCardPanel.IsOpen);
        var match = BattleManager.GetInstance();
        while (match.round < BusyRound || !BattleChooseCardPanel.IsOpen) spectator.Step();
        // Holds the match in the preparation while the boards and dialogs below are measured; it
        // is switched on again before the fight.
        match.preparetimeCountingSwitch = false;

        var panel = BattlePanel.Existing;
        // The hurried frames may have left the interface unfinished, and the board would be
        // charged for that.
        table.Await(() => Engine.Ui.UiRoot.Instance.IsComplete);
        table.Measure("  board", LiveBattleScreen.ClosePreparation, GlideSeconds);
        table.Measure("  offer", panel.CallBtn, GlideSeconds);
        LiveBattleScreen.ClosePreparation();
        // Entries 1 and 2, so the match needs at least three fields. The next line returns to his
        // own, which the dialogs and Arranging work on.
        foreach (var field in match.fieldlist[1..3]) Page($"field {field.posid}", () => panel.LookAt(field));
        Page("own field", () => panel.LookAt(BattleManager.Mine));
        Dialog("pause", () => PausePanel.GetInstance().Show(true));
        Dialog("statistics", () => StatisticPanel.GetInstance().Show(true));
        Dialog<BattleRulePanel>(rules => rules.Open(0));
        Dialog<LookOtherPanel>();
        Arranging();

        match.preparetimeCountingSwitch = true;
        while (BattleManager.Mine.progress == RoundProgress.PREPARE) spectator.Step();
        table.Measure("  fight", Nothing, FightSeconds);
        Dialog<VictoryPanel>(victory => victory.Refresh(0, onComplete: null));

        Page("standings", () => BattleResultPanel.GetInstance().Refresh(match.fieldlist.Count, isEnd: false));
        // With seconds 0 the wait is not stretched to the usual second, so the printed time is the
        // real one. The standings are still open at first, so IsUsable fails and at least one
        // picture is taken.
        double seconds = table.Measure("  back from the match", BattleResultPanel.Existing.ConfirmBtnClick, seconds: 0, until: IsUsable);
        Console.WriteLine($"    from the standings to {UIControlG.OpenPanels()[0].GetType().Name}: {seconds:0.0} s");

        // The closed standings alone are not enough: some panel must also listen and take keys,
        // and the pattern is false when none listens.
        static bool IsUsable() => BattleResultPanel.Current == null && UIControlG.Listening is { TakesKeys: true };
    }

    /// <summary>What the player can open between two fights.</summary>
    void Arranging()
    {
        Dialog<FormationPanel>(panel => panel.ShowHideFormationPanel(true), GlideSeconds);
        table.Measure("  placing", () => TeamPanel.GetInstance().OpenByTeam(), GlideSeconds);
        // Relies on the step before, which opens the team and so gives currentbtn a value.
        Dialog("a hero's menu", TeamPanel.Existing.currentbtn!.OnClick);
        TeamPanel.Existing.CloseAtOnce();
        Dialog<BattleTipPanel>(panel => panel.Open(BattleTip.HeroesOnBench), GlideSeconds);
        Dialog<AutoTipPanel>();

        // Evaluated anew by the loop and by each First below, which gives the same pieces as long
        // as the list does not change. A piece without a magic card is kept, since null differs
        // from Immediately.
        var pieces = Data.localEquipInfoList.Where(piece => Data.GetMagicCard(piece.id)?.useType != MagicCardUseType.Immediately).Take(3);
        // He takes these cards first, so that the list and the bag opened next have something to
        // show.
        foreach (var piece in pieces) BattleManager.Mine.player.TakeMagicCard(piece.id);
        Dialog<EquipListPanel>(panel => panel.Open(open: true, isChallenge: false, compel: false), GlideSeconds);
        Dialog<EquipBagPanel>(panel => panel.Refresh(isChallengeRoundInfo: false, needShow: true));
        Dialog<BagEquipDetailPanel>(panel => panel.Open(pieces.First()));
        Dialog<MagicCardDetailPanel>(panel => panel.Open(Data.magicCardList.Known(pieces.First().id), isBoss: false));
        Dialog<BattleAIdetialPanel>(panel => panel.Open(BattleManager.Mine.player.cardlist.Select(card => card.heroinfo.name)));
    }

    void LeaveBattle()
    {
        double seconds = table.Measure("  leaving the battle", Leave, until: () => IsLoaded);
        Console.WriteLine($"    from the battle to the hub: {seconds:0.0} s");

        static void Leave()
        {
            BattleManager.GetInstance().EndBattle();
            // The panels of the run are disposed inside the callback of the unloading, before the
            // hub is shown. Either may be missing, hence the null checks.
            LoadingPanel.GetInstance().UnloadScene(() =>
            {
                RoundDetailPanel.Current?.Dispose();
                MapScenePanel.Current?.Dispose();
                MainMenu.GetInstance().Show(true);
            }, next: MainMenu.GetInstance());
        }
    }
}
