/*
 * Opens each screen directly through its GetInstance, works its main control and checks the result
 * and the screen that comes after it. OpenHub or OpenMatch prepares what lies below. The tests of
 * the road use OpenRoad, which starts stage 4 and passes the screens in front of the road by
 * PressOnToRoad.
 */
using Lampshore.Tests.Battle;

namespace Lampshore.Tests.Ui;

/// <summary>The screens and members that nothing calls, each worked once.</summary>
public sealed class DormantScreenTests : PreparationTest
{
    [Fact]
    public void The_choice_of_tasks_leads_to_the_daily_ones()
    {
        OpenHub();
        var choice = TaskChoosePanel.GetInstance();
        choice.Show(true);
        Assert.Empty(Unreachable(choice));
        Choose(choice.gcom.Child("Signbtn"));
        Assert.IsType<MissionPanel>(Front);
        BackTo(MainMenu.Current);
    }

    /// <summary>
    /// Four chests fill the slots: the claim is then refused, the count stays at 4 and the task at
    /// state 0. From none, the count and the state both go to 1.
    /// </summary>
    [Theory, InlineData(0, 1, 1), InlineData(4, 4, 0)]
    public void A_master_task_with_a_chest_is_claimed_only_into_a_free_slot(int chests, int chestsAfter, int claimed)
    {
        for (int i = 0; i < chests; i++) Save.GetBox(BoxType.WoodBox);
        OpenHub();
        // Sets the tasks back to unclaimed and makes a gold chest the first one's only reward.
        // Both must be done before the panel is shown, as it draws the reward.
        Save.tasklist.ForEach(task => Save.SetMasterTaskGetState(task.ID, 0));
        Data.tasklist[0].reward.Clear();
        Data.tasklist[0].reward.Add(new(RewardType.Box, (int)BoxType.GoldBox, 1));
        TaskTestPanel.GetInstance().Show(true);
        Assert.NotNull(Front.gcom.Graph("n34").Figure);
        Picture("master-line-chest");
        Keys(Key.Return, Key.Return);
        Assert.IsType<TaskTestPanel>(Front);
        Assert.Equal((chestsAfter, claimed), (Save.GetBoxCount(), Save.tasklist[0].state));
        BackTo(MainMenu.Current);
    }

    [Fact]
    public void The_box_track_works_as_a_screen_of_its_own()
    {
        OpenHub();
        // Runs before the progress is written, so that a reset cannot undo it. Progress equal to
        // the target makes the task ready to be claimed.
        BoxTaskPanel.CheckResetData();
        var task = TaskLine.Box()[0];
        Save.GetBoxTaskSave(task.Id)!.Progress = task.Target;
        var screen = BoxTaskScreen.GetInstance();
        screen.Show(true);
        Settle();
        Picture("box-track-alone");
        Keys(Key.Return);
        BackTo(screen);
        Assert.Equal(1, Account.boxtaskactive);
        Keys(Key.Up, Key.Escape);
        BackTo(MainMenu.Current);
    }

    [Fact]
    public void The_plain_level_up_calls_back_once()
    {
        OpenHub();
        int closed = 0;
        HeroUpPanel.GetInstance().Refresh(Save.GetCardSave(Guard)!, () => closed++);
        Keys(Key.Return);
        Assert.IsType<MainMenu>(Front);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void The_monthly_pass_can_still_be_left_when_it_is_bought()
    {
        OpenHub();
        MonthlyPassPanel.GetInstance().Show(true);
        Keys(Key.Return);
        Assert.True(Front.GetController("buyState").IsOn);
        Picture("monthly-pass-bought");
        // After the purchase the button has nothing left to sell, so Escape must still lead out.
        Keys(Key.Escape);
        Assert.IsType<MainMenu>(Front);
    }

    [Theory, InlineData(true, 35), InlineData(false, -12)]
    public void The_short_summary_of_a_match_tells_the_score(bool won, int score)
    {
        OpenHub();
        RankResultPanel.GetInstance().Refresh(won, score);
        Assert.Contains($"{score}", Front.gcom.Text("rankDetailText").FilledText);
        Picture($"rank-result-{won}");
        Keys(Key.Return);
        Assert.IsType<MainMenu>(Front);
    }

    [Fact]
    public void The_log_of_a_computer_player_scrolls()
    {
        OpenMatch();
        // Sixty rounds are more than fit on the screen, so there is something to scroll. The
        // content's top then lies above that of the frame around it.
        BattleAIdetialPanel.GetInstance().Open(Enumerable.Range(1, 60).Select(round => $"第{round}回合：请来一位英雄"));
        Keys(Key.Down);
        Pass(1);
        Assert.True(Front.gcom.Child("n8.n16").RootBounds.Top < Front.gcom.Child("n8").RootBounds.Top);
        Keys(Key.Escape);
        Assert.Same(Offer, Front);
    }

    [Fact]
    public void The_hand_follows_its_cards()
    {
        OpenMatch();
        SkipOffer();
        // Needs five cards in the player's list, because the steps below use indexes up to 4.
        List<HandCard> cards = [.. Mine.player.cardlist.Take(5).Select(card => new HandCard(card))];
        Panel.RefreshCard(cards[..3]);
        Panel.AddCard([cards[3]]);
        Panel.RefreshCard(cards[4], index: 1);
        Panel.UseCard(Panel.cardlist[0]);
        Pass(1);
        Picture("hand");
        // By index in cards: 0 1 2 is shown, 3 is added at the end, 4 replaces the card at place
        // 1, giving 0 4 2 3, and using the first leaves 4 2 3.
        HandCard[] left = [cards[4], cards[2], cards[3]];
        Assert.Equal(left.Select(card => Data.GetHeroInfo(card.id)!.name), Panel.cardlist.Select(card => card.gcom.Title));
        Assert.All(Panel.cardlist, card => Assert.True(card.gcom.ActiveInScene));

        while (Panel.cardlist.Count > 0) Panel.RemoveCard(0);
        Settle();
        // With the last card gone, the focus must have moved to another control, or the keys would
        // be dead.
        Assert.NotNull(Focused);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_supply_of_a_match_is_taken_by_choice_or_when_the_time_is_up(bool chooses)
    {
        OpenMatch();
        SkipOffer();
        GiveHeroes(2);
        int done = 0;
        var supplies = SupplySelectPanel.GetInstance();
        supplies.Refresh(BattleSupplyType.Rank, round: 1, () => done++, null);
        // Down moves to the second supply. It must be the one taken both on Return and when time
        // runs out, so a late player gets what is in focus.
        int second = supplies.itemList[1].id;
        Keys(Key.Down);
        if (chooses) Keys(Key.Return);
        Until(() => done > 0, seconds: 40);
        Pass(.3f);
        Picture("supply-taken");
        // Checked after a further .3 seconds, so that a choice followed by the timer would be
        // noticed as a second call.
        Assert.Equal(1, done);
        Assert.Contains(Mine.player.equipBagList, held => held.id == second);
    }

    [Fact]
    public void A_supply_of_the_road_goes_into_a_pouch()
    {
        OpenRoad();
        int done = 0;
        var supplies = SupplySelectPanel.GetInstance();
        supplies.Refresh(BattleSupplyType.Challenge, round: 2, () => done++, null);
        int first = supplies.itemList[0].id;
        Keys(Key.Return);
        Host.RunUntil(() => done > 0);
        Assert.IsType<RoundDetailPanel>(Front);
        Picture("supply-road");
        // A new item is added at the end of the run's list, so the last one is compared.
        Assert.Equal(first, Run.equipList[^1].id);
    }

    [Theory]
    [InlineData(ChallengeType.Question, null), InlineData(ChallengeType.Event, null), InlineData(ChallengeType.RandomEvent, null)]
    [InlineData(ChallengeType.Reward, RewardType.Coin), InlineData(ChallengeType.Reward, RewardType.Box)]
    public void A_stone_without_a_fight_is_passed_and_gives_what_lies_on_it(ChallengeType type, RewardType? find)
    {
        const int Coins = 50, TeaStall = 1;
        var stone = Data.GetCurrentRoundInfoList(4, false)[0];
        // The stone is changed before OpenRoad, because the road is built from this data.
        Rewrite(nameof(stone.type), type);
        Rewrite(nameof(stone.TypeID), TeaStall);
        if (find == RewardType.Coin) Rewrite(nameof(stone.reward), new Reward(RewardType.Coin, 0, Coins));
        if (find == RewardType.Box) Rewrite(nameof(stone.reward), new Reward(RewardType.Box, (int)BoxType.GoldBox, 1));
        Save.GetNewLevelSave(4)!.star = 0; // a stage that has been cleared has no chest left
        int coins = Account.coin;

        OpenRoad();
        Picture($"stone-{type}{find}");
        Choose(RoundDetailPanel.Current.forwardBtn);
        // The first stone counts as passed once its saved state is set; the rewards are then still
        // to be clicked away.
        Host.RunUntil(() => Save.roundsave[0].state);
        Settle();
        Picture($"stone-{type}{find}-reached");
        PressOnToRoad();
        Assert.Equal(2, Save.GetCurrentUnLockRound()!.Step);
        // A chest holds an amount that is not fixed here, so only a gain is asked for. A coin
        // reward must give exactly 50, and a stone without a find nothing.
        if (find == RewardType.Box) Assert.True(Account.coin > coins);
        else Assert.Equal(find == null ? 0 : Coins, Account.coin - coins);

        // The road of this stage has no such stone.
        void Rewrite(string field, object value) => typeof(ChallengeRoundInfo).GetField(field)!.SetValue(stone, value);
    }

    void OpenRoad()
    {
        AdventureRun.Start(4, hard: false);
        RoundDetailPanel.GetInstance().Open(4);
        PressOnToRoad();
    }

    /// <summary>
    /// Presses on through whatever lies over the road, 60 times at most. The hint about a level-up
    /// and the new card are declined with Escape, so that the player is not led to another screen.
    /// The final check fails if the road has not come by then.
    /// </summary>
    void PressOnToRoad()
    {
        for (int left = 60; left > 0 && Front is not RoundDetailPanel; left--)
            Keys(Front is CardCanLvUpTipPanel or NewCardToUsePanel ? Key.Escape : Key.Return);
        Assert.IsType<RoundDetailPanel>(Front);
    }
}
