/*
 * Sends heroes on errands from the board, lets the time pass and collects the pay, by keys, by
 * mouse and by direct calls to Errands. Most tests use Pin to put a known errand into a slot,
 * since the board is otherwise drawn at random, and then open the board and find its icon with
 * SlipOf. Moving Clock ends an errand without waiting. Board, Detail and Chooser read the panel
 * that is open now, and are null once it has closed.
 */
namespace Lampshore.Tests.Training;

public sealed class DispatchTests : YardTest
{
    static SendPanel Board => SendPanel.Current;
    static MissionDetailPanel Detail => MissionDetailPanel.Current;
    static SendCardChoosePanel Chooser => SendCardChoosePanel.Current;

    public DispatchTests()
    {
        Veteran();
        // Runs before each test, so a test that needs weak heroes has to call GiveHeroes again
        // with a lower level.
        GiveHeroes(level: 30);
    }

    [Fact]
    public void A_mission_that_no_other_can_follow_is_collected_once()
    {
        SendMissionDeal.RefreshData();
        SendMissionDeal.setMissionByGuide();
        var mission = Save.GetSendMissionSaveByIndex(1)!;
        Assert.Equal(SendMissionDeal.GuideMission, mission.id);
        Assert.True(Errands.Start(new(mission) { heroIdList = [.. Save.GetMyHerolist().Take(4).Select(card => card.ID)] }));
        Clock += TimeSpan.FromMinutes(1);
        OpenBoard();
        // No row matches any level after this, so collecting finds no errand to put in the slot.
        // Reflection writes the field in the rows of the shared table.
        foreach (var row in Data.sendmissionlist) typeof(SendMissionInfo).GetField(nameof(row.difficulty))!.SetValue(row, -1);

        Board.CheckReward();
        Assert.IsType<MissionOverPanel>(Front);
        BackTo(Board);
        // With no successor the collected mission stays in its slot, so its state alone must keep
        // the second call from paying again. The single log entry shows that the second call did
        // not search either.
        Board.CheckReward();
        Assert.Same(Board, Front);
        Assert.Equal((SendMissionSave.Collected, 0), (mission.state, Save.IsCanUseSendMission()));
        Assert.StartsWith("没有对应等级的派遣任务", Assert.Single(TakeLog()));
    }

    [Fact]
    public void Nobody_leaves_for_an_errand_that_is_no_longer_on_the_board()
    {
        SendMissionDeal.RefreshData();
        var prepared = new SendMissionSave(Save.GetSendMissionSaveByIndex(2)!) { heroIdList = [Save.GetMyHerolist()[0].ID] };
        int other = Data.sendmissionlist.First(row => row.id != prepared.id).id;
        // Slot 2 now holds another errand than the one prepared. Start must compare the two,
        // refuse, and leave the hero at home.
        Save.saveSendMission(new() { id = other, index = 2, state = SendMissionSave.NotStarted });

        Assert.False(Errands.Start(prepared));
        Assert.False(Save.IsOnSendMission(prepared.heroIdList[0]));
    }

    [Fact]
    public void The_board_never_offers_one_errand_twice()
    {
        Account.accountlv = 30;
        Account.MaxHisFP = 50_000;
        for (int day = 0; day < 40; day++)
        {
            SendMissionDeal.RefreshData();
            // Compares names, not IDs, so two rows with the same name would count as a repeat as
            // well.
            Assert.Distinct(Save.sendmissionsaves.Select(mission => mission.GetInfo().name));
        }
    }

    [Fact]
    public void A_mission_sent_by_keys_ends_while_the_game_is_closed_and_pays_once()
    {
        Pin(slot: 6, ErrandOf(SendType.Boss));
        OpenBoard();
        Picture("board-open");
        Assert.Empty(Unreachable(Board));
        // Taken from the icon that is chosen next, so that the waiting time and the pay below
        // belong to the errand that is really sent.
        var info = Board.iconlist[0].save.GetInfo();
        Choose(Board.iconlist[0].gcom);
        Assert.Empty(Unreachable(Detail));
        Choose(Detail.sureBtn);
        Assert.StartsWith("需要", Assert.Single(Toasts));

        Choose(Detail.heroiconlist[0].gcom);
        Keys(Key.Return, Key.Return);
        Picture("choosing");
        // Four Returns in all pick four heroes; after the last one the list closes by itself and
        // the focus lands on the send button.
        Keys(Key.Return, Key.Return);
        Assert.Same(Detail, Front);
        Assert.Same(Detail.sureBtn, Focused);
        Host.Run(.5f);
        Picture("detail-full");
        // A full team is still at home until it is sent. Of the next two Returns the first sends
        // it, and the second opens the running errand, which answers that it is not finished.
        Assert.Equal(0, Save.IsCanUseSendMission());
        Keys(Key.Return, Key.Return);
        Assert.Equal("任务还未完成.", FrontName);
        Assert.Equal(4, Save.IsCanUseSendMission());

        // The clock moves while the game is closed, so the end of the errand has to follow from
        // the saved times and not from counted frames.
        Restart(() => Clock += TimeSpan.FromSeconds(info.needTime));
        int coins = Account.coin;
        OpenBoard();
        Picture("board-back");
        Keys(Key.Return);
        Assert.IsType<MissionOverPanel>(Front);
        Host.Run(.6f);
        Picture("won");

        Restart();
        // Only a lower limit, so other coins gained on the way do not fail the test.
        Assert.True(Account.coin >= coins + info.rewardList[1].count);
        Assert.Equal((0, 1), (Save.IsCanUseSendMission(), Account.SendTask));
        // The collected slot must hold a fresh errand again, also after the second restart.
        Assert.All(Save.sendmissionsaves, mission => Assert.Equal(SendMissionSave.NotStarted, mission.state));
    }

    [Fact]
    public void The_mouse_alone_changes_a_team_sends_it_and_collects_its_pay()
    {
        var mission = Pin(slot: 6, ErrandOf(SendType.Boss));
        OpenBoard();
        Click(SlipOf(mission).gcom);
        Settle();
        Click(Detail.heroiconlist[0].gcom);
        Settle();
        // The second click on hero 0 takes him out again, so only hero 1 stays. The three picked
        // later make the four who leave.
        foreach (int hero in new[] { 0, 1, 0 }) Click(Chooser.heroiconlist[hero].gcom);
        Click(Chooser.gcom.Child("CloseBtn"));
        Assert.Same(Detail, Front);
        Host.Run(.5f);
        Assert.Equal(1, Detail.IsFullHero());
        Click(Detail.heroiconlist[0].gcom);
        Settle();
        foreach (int hero in new[] { 5, 6, 7 }) Click(Chooser.heroiconlist[hero].gcom);
        Host.Run(1);
        Click(Detail.sureBtn);
        Assert.Same(Board, Front);
        Assert.Equal(4, Save.IsCanUseSendMission());

        // Moves the clock by exactly what is left; the two frames after it let the board notice
        // the end before the icon is clicked.
        Clock += mission.TimeLeft();
        Host.Step(2);
        Click(SlipOf(mission).gcom);
        Assert.IsType<MissionOverPanel>(Front);
        for (int left = 10; left > 0 && Front != Board; left--) Click(Focused!);
        Click(Board.gcom.Child("CloseBtn"));
        Assert.IsType<ChallengeEntrancePanel>(Front);
        Assert.Equal(1, Account.SendTask);
    }

    [Fact]
    public void Beside_the_open_list_the_mouse_takes_another_slot_and_sends_the_team()
    {
        var mission = Pin(slot: 1, Data.sendmissionlist.First(row => row.heroCount == 1 && row.heroSoldierType == 0));
        OpenBoard();
        Click(SlipOf(mission).gcom);
        Click(Detail.heroiconlist[0].gcom);
        Settle();
        Click(Chooser.heroiconlist[0].gcom);
        // Clicking slot 3 while the list is open only changes where the next hero goes; the list
        // must stay open for the click that follows.
        Click(Detail.heroiconlist[3].gcom);
        Click(Chooser.heroiconlist[1].gcom);
        Assert.NotNull(Chooser);
        Assert.True(Detail.gcom.Child("heroicon0").Visible);
        // Moves the pointer without pressing: hovering over the send button is enough to hide
        // heroicon0.
        Input.Feed.Point(new(PointerAction.Move, Detail.sureBtn.RootCenter));
        Host.Step();
        Assert.False(Detail.gcom.Child("heroicon0").Visible);
        Click(Detail.sureBtn);
        Assert.Same(Board, Front);
        // Two heroes leave although the errand asks for one, so places beyond the required number
        // may be filled.
        Assert.Equal(2, Save.IsCanUseSendMission());
    }

    [Fact]
    public void A_weak_team_is_warned_and_nearly_always_brings_only_experience()
    {
        GiveHeroes(level: 1);
        // The strongest demand on power, with one hero and no vocation asked, so weakness is the
        // only thing that can speak against the team.
        var info = Data.sendmissionlist.Where(row => row.heroCount == 1 && row.heroSoldierType == 0).MaxBy(row => row.fightPower)!;
        var mission = Pin(slot: 1, info);
        OpenBoard();
        Choose(SlipOf(mission).gcom);
        Keys(Key.Return);
        Settle();
        Chooser.heroiconlist[^1].OnClick();
        Keys(Key.Escape);
        Choose(Detail.sureBtn);
        Assert.Equal("战力未达到目标要求，有可能任务失败，是否继续?", FrontName);
        Keys(Key.Return);
        Settle();
        Clock += TimeSpan.FromSeconds(info.needTime);
        // The seed fixes the outcome as a defeat, which the text below relies on. A change in the
        // number or order of random draws can turn it into a win.
        Rng.Seed(1);
        // One point short of the next level, so even the experience from a defeat must bring up
        // the level panel.
        Account._Exp = Data.UpNeedExp(Account.accountlv) - 1;
        Host.Step();
        Keys(Key.Return);
        Assert.Equal(info.lose, Front.gcom.Text("des").Text);
        Host.Run(.6f);
        Picture("lost");
        Keys(Key.Return);
        Assert.IsType<RewardPubPanel>(Front);
        Assert.Equal(1, Front.gcom.List("rewardlist").ItemCount);
        Keys(Key.Return);
        Assert.IsType<LvUpPanel>(Front);
        BackTo(Board);

        // Collects right after the start, without the waiting time, to sample the odds: 8 to 36
        // wins in 400 are 2 to 9 percent.
        int wins = Enumerable.Range(0, 400).Count(_ => Errands.Collect(Pin(slot: 1, info, 101)).IsWin);
        Assert.InRange(wins, 8, 36);
    }

    [Fact]
    public void The_list_puts_fitting_heroes_first_and_refuses_those_who_are_away()
    {
        var info = Data.sendmissionlist.First(row => row.heroSoldierType != 0);
        // He fits the errand and would belong among the first; finding him last shows that being
        // away outweighs a fitting vocation.
        int away = Save.GetMyHerolist().First(card => info.AsksForVocationOf(card.GetInfo())).ID;
        Pin(slot: 2, ErrandOf(SendType.Boss), away);
        var mission = Pin(slot: 1, info);
        OpenBoard();
        Choose(SlipOf(mission).gcom);
        Keys(Key.Return);
        Assert.True(info.AsksForVocationOf(Chooser.heroiconlist[0].herosave!.GetInfo()));
        Assert.Equal(away, Chooser.heroiconlist[^1].herosave!.ID);
        Chooser.heroiconlist[^1].OnClick();
        Assert.Equal(["该英雄已在其他任务派遣中"], Toasts);

        Keys(Key.Return);
        Assert.Equal(2, Detail.IsFullHero());
        Keys(Key.Left, Key.Return);
        Assert.Equal(1, Detail.IsFullHero());
        Keys(Key.Left);
        Assert.Same(Detail, Front);
    }

    [Fact]
    public void A_hero_who_advances_while_away_or_training_is_not_free_again()
    {
        var card = Save.GetCardSave(102)!;
        Pin(slot: 1, ErrandOf(SendType.Boss), card.ID);
        Save.AddTrainSave(1);
        // The same hero is both on an errand and in training, so one advance has to carry over
        // both records.
        Save.SetTrainHero(1, card.ID);
        var plan = AdvancePlan.Of(card)!;
        CardGrowth.MissingPieces(card).ForEach(piece => Save.UpdateHeroEquip(card, piece.id));
        Account.coin = Account.crystal = Account.diamond = 1_000_000;
        Assert.True(CardGrowth.Advance(card, plan));

        Restart();
        // Advancing gives the hero a new ID. The errand and the training were stored under 102, so
        // both lists must still recognise him as busy after a restart.
        Assert.DoesNotContain(Errands.FreeHeroes(), hero => hero.ID == plan.After.id);
        Assert.DoesNotContain(Trainings.Candidates(), hero => hero.ID == plan.After.id);
        // Copies from the training go to card 102, where it was begun, and not to the advanced
        // card.
        int copies = Save.GetCardSave(102)!.Count + Save.GetTrainSave(1)!.rewardcount;
        Trainings.Collect(Save.GetTrainSave(1)!);
        Assert.Equal(copies, Save.GetCardSave(102)!.Count);
    }

    [Fact]
    public void A_new_day_takes_a_mission_that_is_being_prepared_off_the_board()
    {
        // One minute before the board changes at 04:00; the two minutes added later cross that
        // hour while the team is being chosen.
        Clock = Clock.Date.AddDays(1).AddHours(3).AddMinutes(59);
        var mission = Pin(slot: 1, Data.sendmissionlist.First(row => row.difficulty > 800));
        OpenBoard();
        Choose(SlipOf(mission).gcom);
        Keys(Key.Return, Key.Return);
        Clock += TimeSpan.FromMinutes(2);
        Host.RunUntil(() => Detail == null);
        Assert.Same(Board, Front);
        // The board is whole again: one icon for each slot, in the order of the slots.
        Assert.Equal([1, 2, 3, 4, 5, 6], Board.iconlist.Select(icon => icon.save.index));
    }

    /// <summary>
    /// Four heroes are sent in each case, but only Gather shows all four on the road; the others
    /// show a single figure.
    /// </summary>
    [Theory]
    [InlineData(SendType.Explore, 1, "jump")]
    [InlineData(SendType.Attack, 1, "attack1")]
    [InlineData(SendType.Defense, 1, "attack1")]
    [InlineData(SendType.Boss, 1, "attack1")]
    [InlineData(SendType.Gather, 4, "jump")]
    public void Heroes_act_their_errand_out_until_its_time_is_up(SendType type, int figures, string deed)
    {
        var mission = Pin(slot: 6, ErrandOf(type), [.. Save.GetMyHerolist().Take(4).Select(card => card.ID)]);
        OpenBoard();
        // The road shows the errand whose icon has the focus, so this must come before the figures
        // are read.
        MoveTo(SlipOf(mission).gcom);
        var heroes = Board.Road.heroeventlist;
        Assert.Equal(figures, heroes.Count);
        // Passes the walk before the deed; RunUntil then catches the moment when the animation
        // begins.
        Host.Run(type == SendType.Explore ? 38 : 45);
        Host.RunUntil(() => heroes[0].Animation == deed);
        Host.Run(.4f);
        Picture($"road-{type}");
        Host.Run(2);
        Picture($"road-{type}-later");
        Assert.InRange(heroes[0].gcom.X, 600, 1100);

        // Once the time is up, the figures must break off their deed, cheer, and have no rivals
        // left on the road.
        Clock += mission.TimeLeft();
        Host.Run(3);
        Assert.Equal(SendMissionSave.Finished, mission.state);
        Assert.All(heroes, hero => Assert.Equal("victory", hero.Animation));
        Assert.Empty(Board.Road.rivialeventlist);
    }

    [Fact]
    public void A_hero_who_has_nobody_to_swap_places_with_stands_still()
    {
        var mission = Pin(slot: 6, ErrandOf(SendType.Gather), Save.GetMyHerolist()[0].ID);
        OpenBoard();
        MoveTo(SlipOf(mission).gcom);
        var hero = Assert.Single(Board.Road.heroeventlist);
        for (int second = 0; second < 12; second++)
        {
            // Checked each second for twelve seconds, so a swap that begins late is noticed as
            // well.
            Host.Run(1);
            Assert.Equal("idle", hero.Animation);
        }
    }

    static SendMissionInfo ErrandOf(SendType type) => Data.sendmissionlist.First(row => row.type == type && row.difficulty == 5);

    /// <summary>
    /// Compares references, so it needs the instance that the save holds, which is the one Pin
    /// returns.
    /// </summary>
    static MissionIcon SlipOf(SendMissionSave mission) => Board.iconlist.Find(icon => icon.save == mission)!;

    /// <summary>With heroes it is under way.</summary>
    SendMissionSave Pin(int slot, SendMissionInfo info, params int[] heroes)
    {
        // Refreshing comes first, or it could replace the pinned errand. Errands under way survive
        // it: the list test pins a second one and still expects the first hero to be away.
        SendMissionDeal.RefreshData();
        var first = Save.GetSendMissionSaveByIndex(1)!;
        if (first.id == SendMissionDeal.GuideMission) Errands.Redraw(first);
        var mission = new SendMissionSave { id = info.id, index = slot };
        // Index() counts from 0, hero places from 1.
        foreach (var (place, hero) in heroes.Index()) mission.SetHeroId(place + 1, hero);
        // The board gets its own copy without heroes, because Start only accepts a prepared
        // mission whose errand is still in that slot.
        Save.saveSendMission(new() { id = info.id, index = slot });
        if (heroes.Length > 0) Errands.Start(mission);
        // Read back from the save, so the caller sees the state change as the errand runs.
        return Save.GetSendMissionSaveByIndex(slot)!;
    }
}
