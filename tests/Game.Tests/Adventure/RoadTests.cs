/*
 * Walks the road of a stage node by node: finds, chests, fights, events, the trader, and stepping
 * back or starting again. Tests go in either by keys from the hub with StartNewestStage, or by
 * AdventureRun.Start followed by RoundDetailPanel.Open when the run must be prepared first. Table
 * rows are altered in memory with Rewrite, before the run that reads them starts. Progress is read
 * from GetUnLockCurrentRound, the step that waits next, and from Run, which holds health, coins
 * and cards.
 */
using System.Numerics;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Adventure;

public sealed class RoadTests : AdventureTest
{
    /// <summary>
    /// Counted from 1, as the saved rounds are: find, fight, fight, trader.
    /// </summary>
    const int TraderStep = 4;

    /// <summary>Stage 25 goes: a find, two fights, the trader, a fight, the boss.</summary>
    public RoadTests() => Veteran(stages: 24);

    [Theory]
    [InlineData(RewardType.Coin, 0, "获得奖励(")]
    [InlineData(RewardType.Box, 1, "OpenBoxPanel")]
    public void A_find_is_granted_once_however_often_the_player_steps_back_or_starts_again(RewardType kind, int id, string met)
    {
        var first = Data.GetCurrentRoundInfoList(25, ishard: false)[0];
        Rewrite(first, nameof(first.reward), new Reward(kind, id, 1));
        Save.cardsaves.ForEach(card => card.Level = GameConfig.GetInstance().MaxCardLevel); // no offer to raise one
        StartNewestStage();
        Keys(Key.Return);
        Assert.StartsWith(met, FrontName);
        PressOnUntil<RoundDetailPanel>();
        // Taken after the find was granted, so any later difference is a second grant.
        string owned = Owned();

        StepBack();
        Assert.Equal(1, Save.GetUnLockCurrentRound());
        PlayNode();
        // A lost fight also leads on, at the cost of one health. That gives the new start
        // something to restore.
        PlayNode(wins: false);
        Choose(Road.gcom.Child("n629"));
        // The button asks first; Left moves to the answer that starts the run again.
        Keys(Key.Left, Key.Return);
        PressOnUntil<RoundDetailPanel>();
        Assert.Equal((1, Run.MaxHp, 0), (Save.GetUnLockCurrentRound(), Run.Hp, Run.equipList.Count));
        PlayNode();
        Assert.Equal(owned, Owned());
        StepBack();
        Assert.Equal((1, Run.MaxHp), (Save.GetUnLockCurrentRound(), Run.Hp));

        // Covers currencies, materials and card copies together, so a repeated grant shows
        // whichever kind of reward the find was.
        static string Owned() => $"{Account.coin} {Account.diamond} {Account.Sticket} {Save.materialSaveList.Sum(material => material.count)}"
            + $" {Save.cardsaves.Sum(card => card.Count)}";
    }

    [Fact]
    public void Who_clicks_a_find_away_and_then_once_too_often_is_not_asked_to_start_again()
    {
        Save.cardsaves.ForEach(card => card.Level = GameConfig.GetInstance().MaxCardLevel); // no offer to raise one
        StartNewestStage();
        // The button that offers a new start lies here, and the same point is used to click the
        // find away, so one click too many lands on it.
        var spot = Road.gcom.Child("n629").RootCenter;
        Keys(Key.Return);
        while (UIControlG.Front != Road || Road.control.StopReceivingTouch) ClickHurriedly();
        // It comes 0.2 seconds after the road took touches again and must be swallowed. After 0.6
        // seconds more the same click has to work, which shows that the button is only held back
        // for a moment.
        ClickHurriedly();
        Assert.Same(Road, UIControlG.Front);
        Host.Run(.6f);
        Host.Click(spot);
        Assert.IsType<NoticePanel>(UIControlG.Front);

        void ClickHurriedly()
        {
            Host.Run(.2f);
            Host.Click(spot);
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_press_too_many_as_the_road_comes_back_after_a_fight_does_not_begin_the_next(bool byMouse)
    {
        StartNewestStage();
        foreach (var node in Save.roundsave.ToList()) Save.SetRoundSaveGainMagicCardState(node, true); // no card to choose before
        PlayNode();
        Choose(Road.forwardBtn);
        // The mouse stays where the result was closed, while by keys the second Return would meet
        // the road's focused button.
        var spot = PressOnUntil<RoundOverPanel>().gcom.Child("CloseBtn").RootCenter;
        Press();
        // Stops at the first moment the road accepts touches, the earliest at which a stray press
        // could count.
        Host.RunUntil(() => UIControlG.Front is RoundDetailPanel { control.StopReceivingTouch: false });
        Press();
        // This state turns true once the walk to the next node has begun, so false means that the
        // press was ignored.
        Assert.False(Road.GetCantTalkState());

        void Press()
        {
            if (byMouse) Host.Click(spot);
            else Host.Press(Key.Return);
        }
    }

    /// <summary>It asks first, and begins on the way out.</summary>
    void StepBack()
    {
        int round = Save.GetUnLockCurrentRound();
        Choose(Road.gcom.Child("returnPrePointBtn"));
        // The question alone must not change the saved round.
        Assert.Equal((typeof(NoticePanel), round), (Front.GetType(), Save.GetUnLockCurrentRound()));
        Keys(Key.Left, Key.Return);
        Settle();
    }

    [Fact]
    public void Whoever_closes_the_program_while_a_chest_opens_has_its_cards_and_goes_on_behind_it()
    {
        // The constructor has already beaten 24 stages. A new game with 19 makes stage 20 the
        // newest, and its first node is a chest.
        Restart(newGame: true);
        DecideFights();
        Veteran(stages: 19);
        StartNewestStage();
        Picture("chest-on-the-road");
        int copies = Copies();
        Keys(Key.Return);
        Assert.IsType<OpenBoxPanel>(Front);
        Picture("chest-on-the-road-opens");
        // Counted while the box is still opening, which proves that the cards are saved before the
        // panel closes.
        int found = Copies();
        Assert.True(found > copies);

        Restart();
        DecideFights();
        OpenMap();
        Keys(Key.Return);
        PressOnUntil<RoundDetailPanel>();
        // The same count after the restart means the cards were neither lost nor granted twice,
        // and step 2 means the chest is passed.
        Assert.Equal((2, found), (Save.GetUnLockCurrentRound(), Copies()));

        static int Copies() => Save.cardsaves.Sum(card => card.Count);
    }

    /// <summary>
    /// With 24 stages beaten, stage 20 is won in its normal form only and stage 40 not at all, so
    /// just the first case has lost its chest.
    /// </summary>
    [Theory, InlineData(20, false, true), InlineData(20, true, false), InlineData(40, false, false)]
    public void The_chest_before_a_scenes_last_boss_is_gone_once_he_is_beaten(int stage, bool hard, bool gone)
    {
        AdventureRun.Start(stage, hard);
        Assert.Equal((RewardType.Box, gone), (AdventureRun.Rounds[0].reward.type, Save.roundsave[0].rewarded));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_chest_is_found_once_however_often_its_stage_is_begun(bool hard)
    {
        // Without stars the stage counts as not yet beaten, so its chest is there to be found.
        Save.GetNewLevelSave(20)!.star = 0;
        AdventureRun.Start(20, hard);
        Assert.False(Save.roundsave[0].rewarded);
        AdventureRun.TakeFind(Save.roundsave[0], find: null);
        // Another stage's run takes the place of the saved rounds, so what was found must be
        // remembered outside them.
        AdventureRun.Start(24, hard: false);
        Restart();
        AdventureRun.Start(20, hard);
        Assert.True(Save.roundsave[0].rewarded);
    }

    [Fact]
    public void A_click_on_what_waits_next_leads_there_as_the_button_does()
    {
        StartNewestStage();
        // Rounds are addressed by code, the step times CodesPerRound, and no argument means the
        // current one. The clicks go 90 above a node's centre, to what stands over it.
        Vector2 next = Road.GetCurrentRoundItem(2 * ChallengeRoundInfo.CodesPerRound).gcom.RootCenter, above = new(0, -90);
        Host.Click(next + above);
        Assert.Same(Road, Front);
        Host.Click(Road.GetCurrentRoundItem().gcom.RootCenter + above);
        Assert.StartsWith("获得奖励(", FrontName);
    }

    [Fact]
    public void A_new_run_does_not_take_over_the_offer_of_one_that_was_left()
    {
        // Stands for an offer that was still open when its run was left.
        Run.cardlist = [101, 102];
        AdventureRun.Start(25, hard: false);
        Assert.Empty(Run.cardlist);
    }

    [Fact]
    public void The_player_can_still_step_back_after_leaving_a_fight()
    {
        StartNewestStage();
        PlayNode();
        PlayNode(wins: false);
        Keys(Key.Return);
        Host.RunUntil(() => IsFightOpen);
        // Ends the third node's fight without a result, so neither the step nor the health may
        // change.
        BattleManager.GetInstance().EndBattle();
        Manager.backtype = BackMainType.ROOT;
        OpenMap();
        Keys(Key.Return);
        // The missing point comes from the second node's lost fight. Stepping back to that node
        // gives it back.
        Assert.Equal((3, Run.MaxHp - 1), (Save.GetUnLockCurrentRound(), Run.Hp));
        StepBack();
        Assert.Equal((2, Run.MaxHp), (Save.GetUnLockCurrentRound(), Run.Hp));
    }

    [Fact]
    public void A_fight_that_was_left_comes_again_without_the_next_ones_magic_card()
    {
        StartNewestStage();
        PlayNode();
        Keys(Key.Return);
        // Round level 20 belongs to the second node, so its fight has begun when the program is
        // restarted.
        Host.RunUntil(() => Run.RoundLevel == 20);
        Restart();
        OpenMap();
        Keys(Key.Return);
        Assert.Same(Road, Front);
        // The level falls back to 10, that of the node last passed, while step 2 still waits. With
        // 20 kept, the road would treat the fight as done and offer its card.
        Assert.Equal((10, 2), (Run.RoundLevel, Save.GetUnLockCurrentRound()));
    }

    [Fact]
    public void A_step_back_restores_the_health_and_offers_the_magic_card_that_it_takes_away()
    {
        StartNewestStage();
        PlayNode();
        PlayNode();
        // The find, a win and a loss lead to step 4, so stepping back gives 3 and must undo the
        // lost point.
        PlayNode(wins: false);
        StepBack();
        Assert.IsType<MagicCardSelectPanel>(Front);
        Assert.Equal((3, 0, 0), (Save.GetUnLockCurrentRound(), Run.equipList.Count, Run.usedEquipList.Count));
        Assert.Equal(Run.MaxHp, Run.Hp);
    }

    [Theory]
    [InlineData(9, 0, null)]
    [InlineData(0, 0, "购买失败！当前金币数小于商品的价格")]
    [InlineData(9, 3, "购买失败！最多携带3张魔法卡")]
    public void The_trader_sells_one_card_to_who_can_pay_and_carry_it(int coins, int held, string? refusal)
    {
        var trader = MeetTrader(coins, held);
        // Except drops duplicates as well as cards already held, so a count of 3 proves three
        // different goods that are all new to the player.
        Assert.Equal(3, trader.shopItems.Select(goods => goods.id).Except(Run.GetEquipList()).Count());
        Assert.Empty(Unreachable(trader));

        Choose(trader.gcom.Child("shop1"));
        if (refusal != null)
        {
            Assert.Equal(refusal, FrontName);
            // Return closes the refusal and Escape leaves the trader, who is passed even when
            // nothing was bought.
            Keys(Key.Return, Key.Escape);
        }
        Settle();
        Restart();
        // The card costs 1 coin. From 9 coins and no cards a sale leaves 8 and 1; the refused
        // cases keep 0 and 0, or 9 and 3. The step is 5 in all three.
        int price = refusal == null ? 1 : 0;
        Assert.Equal((coins - price, held + price, TraderStep + 1), (Run.Coin, Run.equipList.Count, Save.GetUnLockCurrentRound()));
    }

    [Fact]
    public void The_traders_board_has_room_for_the_sentence_of_every_card()
    {
        var board = MeetTrader(coins: 9, held: 0).gcom;
        foreach (var card in Goods.Select(piece => Data.GetMagicCard(piece.id)!))
        {
            // The longest sentence is not known beforehand, so one slot is filled with the text of
            // each card in turn.
            board.Text("shop0.effect").SetVar("effect", card.GetAttributeDes(isBoss: false, MagicCardSelectType.Challenge));
            Assert.Empty(Flaws.Of(board));
        }
    }

    /// <summary>No stage of the tables has such a node, so the first one is made into it.</summary>
    [Theory]
    [InlineData(ChallengeType.RandomEvent, 12, "MysteriousTraderPanel")]
    [InlineData(ChallengeType.RandomEvent, 1, "路边有个没人看的茶摊，碗是热的。")]
    [InlineData(ChallengeType.Question, 0, null)]
    public void An_event_is_drawn_with_the_start_and_leads_on(ChallengeType kind, int drawn, string? met)
    {
        var first = Data.GetCurrentRoundInfoList(25, ishard: false)[0];
        Rewrite(first, nameof(first.type), kind);
        // The index in this list is the event's id. Entry 11 is cleared so that it cannot be drawn
        // in place of the wanted one.
        first.RandomEventlist[11] = 0;
        first.RandomEventlist[drawn] = 5;
        AdventureRun.Start(25, hard: false);
        // The list is indexed by step and slot 0 is unused: six nodes need seven entries, and the
        // first node's event stands at index 1.
        Assert.Equal([0, drawn, 0, 0, 0, 0, 0], Run.randomEventIdList);

        // Opens the run that was started above, so the event already drawn is the one that is met.
        RoundDetailPanel.GetInstance().Open(25);
        PressOnUntil<RoundDetailPanel>();
        Keys(Key.Return);
        if (met != null) Assert.Equal(met, FrontName);
        PressOnUntil<RoundDetailPanel>();
        Assert.Equal(2, Save.GetUnLockCurrentRound());
    }

    /// <summary>No stage of the tables has such a node, so a fight is made into it, and the tea stall into an ambush.</summary>
    [Theory]
    [InlineData(ChallengeType.Event, true), InlineData(ChallengeType.Event, false), InlineData(ChallengeType.RandomEvent, true)]
    public void An_event_that_is_a_fight_shows_its_enemy_and_is_won_or_lost(ChallengeType kind, bool wins)
    {
        const int Ambush = 11, Step = 2;
        var round = Data.GetCurrentRoundInfoList(25, ishard: false)[Step - 1];
        Rewrite(Data.GetTouchEventByID(Ambush)!, "type", ChallengeEventType.MeetMonster);
        Rewrite(round, nameof(round.type), kind);
        // A fixed event is named by TypeID, a random one is drawn from the list by its id, so the
        // ambush is put in by the way that its kind reads.
        if (kind == ChallengeType.Event) Rewrite(round, nameof(round.TypeID), Ambush);
        else round.RandomEventlist[Ambush] = 1;

        StartNewestStage();
        PlayNode();
        var node = Road.roundlists[Step];
        // The enemy must be visible on the road before the player walks into the fight.
        Assert.NotNull(node.gcom.Graph("monsterGraph").Figure);
        PlayNode(wins);
        // Won or lost, the road goes on to step 3; only the node's mark and the health tell the
        // two apart.
        Assert.Equal((Step + 1, wins ? "won" : "lost"), (Save.GetUnLockCurrentRound(), Road.roundlists[Step].GetControllerNowName("c2")));
        Assert.Equal(wins, Run.Hp == Run.MaxHp);
    }

    [Theory]
    [InlineData(1, "路边有个没人看的茶摊，碗是热的。"), InlineData(12, "MysteriousTraderPanel")]
    public void A_fixed_event_is_met_and_passed_for_good(int fixedEvent, string met)
    {
        var first = Data.GetCurrentRoundInfoList(25, ishard: false)[0];
        Rewrite(first, nameof(first.type), ChallengeType.Event);
        Rewrite(first, nameof(first.TypeID), fixedEvent);
        StartNewestStage();
        Keys(Key.Return);
        Assert.Equal(met, FrontName);
        PressOnUntil<RoundDetailPanel>();
        Restart();
        Assert.Equal(2, Save.GetUnLockCurrentRound());
    }

    [Theory]
    [InlineData(Quality.Orange, 1, 9, "您当前卡组内的英雄品质低于本关怪物，是否继续挑战")]
    [InlineData(Quality.Green, 5, 9, "您当前卡组内的英雄等级远低于怪物等级，是否继续挑战")]
    [InlineData(Quality.Green, 4, 9, null), InlineData(Quality.Green, 9, 9, null)]
    public void A_weak_deck_can_be_warned_of_a_stages_first_enemy(Quality enemy, int ownLevel, int enemyLevel, string? warning)
    {
        const int Stage = 17;
        var first = Data.GetCurrentRoundInfoList(Stage, ishard: false)[0];
        Rewrite(first.herolist[0].GetInfo(), "quality", enemy);
        first.herolvlist[0] = enemyLevel;
        foreach (var (place, card) in GameManager.SelfPlayer().cardlist.Index())
        {
            // Six green cards and the rest blue: weaker than an orange enemy, but not than a green
            // one.
            Rewrite(card.heroinfo, "quality", place < 6 ? Quality.Green : Quality.Blue);
            Save.GetCardSave(card.heroinfo.id)!.Level = ownLevel;
        }
        OpenMap();
        // Counts how often the check lets the stage begin: not while the warning is open, and
        // exactly once after it is accepted or when there is none.
        int starts = 0;
        ChallengeLevelDetailPanel.GetInstance().Refresh(Stage, null, ishard: false);
        ChallengeLevelDetailPanel.Current.CheckStart(() => starts++);
        if (warning != null)
        {
            Assert.Equal((warning, 0), (FrontName, starts));
            Keys(Key.Return);
            Settle();
        }
        Assert.Equal(1, starts);
    }

    [Fact]
    public void A_battle_whose_opponents_cannot_come_in_leads_back_to_the_road()
    {
        AdventureRun.Start(17, hard: false);
        // Replaces the results-only screen, because this test needs the real loading of a battle.
        BattleScreen.Current = new LiveBattleScreen();
        RoundDetailPanel.GetInstance().Open(17);
        PressOnUntil<RoundDetailPanel>();
        Host.Press(Key.Return);
        Host.RunUntil(() => LoadingPanel.Current != null);
        // Taken away while the loading screen is up, so the battle has begun to load but can no
        // longer find its opponents.
        BattleManager.GetInstance().rounddetail = null!;
        Host.RunUntil(() => Ui.noticelist.Count > 0);
        Keys(Key.Return);
        Host.Run(5);
        Assert.Null(BattlePanel.Current);
        Assert.Equal((typeof(RoundDetailPanel), "forwardBtn"), (Front!.GetType(), Focused!.Name));
        // The failure is logged exactly once.
        Assert.Single(TakeLog());
    }

    [Fact]
    public void The_first_offer_is_there_within_two_seconds_of_frames_after_forward()
    {
        AdventureRun.Start(17, hard: false);
        BattleScreen.Current = new LiveBattleScreen();
        RoundDetailPanel.GetInstance().Open(17);
        PressOnUntil<RoundDetailPanel>();
        long pressed = Time.Frame;
        Host.Press(Key.Return);
        Host.RunUntil(() => BattleScreen.Current.IsOfferOpen && LoadingPanel.Current == null);
        // Measured in frames of the game and not in real time, so a slow machine does not change
        // the result.
        Assert.InRange(Time.Frame - pressed, 1, 2 * Time.FramesPerSecond);
    }

    [Fact]
    public void A_line_is_hurried_before_it_is_left_and_goes_on_by_itself_even_in_a_pause()
    {
        var lines = Data.GetChallengeDialogInfoByDialogStepAndExtra(DialogStep.LevelStart, 25)[..2];
        int ended = 0;
        TimeScale.Pause("test");
        Assert.True(DialogPanel.GetInstance().StartTalk(lines, () => ended++));
        // This press only completes the text. Five seconds later the first line still stands, and
        // after nine more the second has come without a press.
        Keys(Key.Return);
        Host.Run(5);
        Assert.Equal(lines[0].context, TextOf(Front, "title"));
        Host.Run(9);
        Assert.Equal(lines[1].context, TextOf(Front, "title"));
        // Leaves the last line, upon which the callback runs once and the panel is gone.
        Click(Front.gcom.Child("title"));
        Assert.Equal((1, null), (ended, DialogPanel.Current));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_press_too_many_for_the_story_does_not_walk_on_but_the_next_does(bool byMouse)
    {
        OpenMap();
        Keys(Key.Return);
        Choose(Front.gcom.Child("startChallengeBtn"));
        PressOnUntil<DialogPanel>();
        while (DialogPanel.Current is { } talk)
        {
            Host.RunUntil(() => talk.gcom.Get<Typer>()!.finish);
            Press();
        }
        // Comes a quarter of a second after the story closed and is ignored; the one after half a
        // second more walks on.
        Press();
        Assert.False(Road.GetCantTalkState());
        Press(after: .5f);
        Assert.True(Road.GetCantTalkState());

        void Press(float after = .25f)
        {
            Host.Run(after);
            // Clicks where the forward button lies even while the story covers it, as a hand that
            // does not move would.
            if (byMouse) Host.Click(Road.forwardBtn.RootCenter);
            else Host.Press(Key.Return);
        }
    }

    [Fact]
    public void An_OK_that_comes_too_late_for_a_story_that_has_gone_on_by_itself_only_shows_the_focus()
    {
        OpenMap();
        Keys(Key.Return);
        Choose(Front.gcom.Child("startChallengeBtn"));
        PressOnUntil<DialogPanel>();
        // Nothing is pressed here, so the lines have to run out by themselves within a minute.
        Host.RunUntil(() => DialogPanel.Current == null, seconds: 60);
        Host.Run(1);
        Host.Press(Key.Return);
        // The first Return only makes the focus mark visible; the second one, half a second later,
        // walks.
        Assert.Equal((false, true), (Road.GetCantTalkState(), Ui.mainchoose.btn.Visible));
        Host.Run(.5f);
        Host.Press(Key.Return);
        Assert.True(Road.GetCantTalkState());
    }

    [Fact]
    public void A_line_calls_the_player_by_any_name()
    {
        Account.nickname = "[b]灯";
        // A line that begins with {0} puts the name first, so the start of the shown text is the
        // name itself. Its brackets must come out full-width, or they would be read as markup.
        DialogPanel.GetInstance().StartTalk([Data.challengeDialogInfoList.First(line => line.context.StartsWith("{0}"))], next: null);
        Host.RunUntil(() => DialogPanel.Current.gcom.Get<Typer>()!.finish);
        Assert.StartsWith("［b］灯", TextOf(Front, "title"));
    }

    [Fact]
    public void The_runs_heroes_are_listed_with_their_stars()
    {
        Run.teamlist = [new() { id = 102, star = 3 }, new() { id = 302, star = 1 }];
        Run.handlist = [new() { id = 501, star = 2 }];
        CurrentDetailPanel.GetInstance().Show(true);
        // The third team slot has no hero and must show no stars instead of those of a neighbour.
        Assert.Equal([3, 1, 0, 2], new[] { "team1", "team2", "team3", "hand1" }.Select(slot => Front.gcom.List(slot + ".star").ItemCount));
    }

    /// <summary>
    /// Finds public fields only, and a wrong name throws. The row is changed in place, so whatever
    /// reads the table afterwards sees the new value.
    /// </summary>
    static void Rewrite(object row, string field, object value) => row.GetType().GetField(field)!.SetValue(row, value);

    static IEnumerable<LocalEquipInfo> Goods => Data.localEquipInfoList.Where(piece => piece.pool.Contains(9));

    /// <summary>
    /// Brings a run of stage 25 to the trader without playing the nodes before him. Steps 1 to 3
    /// are passed by their codes 10, 20 and 30, then step 4 is unlocked. Coins and held cards are
    /// set after Start, which begins a fresh run, and before the road opens.
    /// </summary>
    MysteriousTraderPanel MeetTrader(int coins, int held)
    {
        AdventureRun.Start(25, hard: false);
        for (int step = 1; step < TraderStep; step++) AdventureRun.Pass(step * 10);
        Save.UnLockRound(TraderStep);
        Run.Coin = coins;
        foreach (var card in Goods.Take(held)) AdventureRun.Hold(card.id, isBoss: false);
        RoundDetailPanel.GetInstance().Open(25);
        return PressOnUntil<MysteriousTraderPanel>();
    }
}
