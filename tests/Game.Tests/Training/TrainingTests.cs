/*
 * Plays the training yard from the choice of a hero to the copies he brings, and checks times,
 * prices, the chooser's order and the scene. The constructor hands out the missing heroes and puts
 * them all at level 5. Some tests go through the panels by keys or mouse; others begin with Train,
 * which puts a hero straight into slot 1. Training time passes by moving Clock, and Restart stands
 * for closing the game, after which the tests fetch the saves anew.
 */
namespace Lampshore.Tests.Training;

public sealed class TrainingTests : YardTest
{
    static TrainCardChoosePanel Chooser => TrainCardChoosePanel.Current;
    static TrainDetailPanel Detail => TrainDetailPanel.Current;

    public TrainingTests()
    {
        Veteran();
        GiveHeroes(level: 5);
    }

    [Fact]
    public void A_training_begun_by_keys_ends_while_the_game_is_closed_and_pays_once()
    {
        Grant.Give([new(RewardType.Crystal, 0, 5000)]);
        OpenYard();
        Keys(Key.Return, Key.Return);
        Settle();
        Assert.Empty(Unreachable(Chooser));
        MoveTo(Chooser.gcom.Child("all"));
        int hero = Chooser.cards[1].id;
        Choose(Chooser.cards[1].gcom);
        Keys(Key.Return);
        PressOnceTooOften();
        Assert.IsType<TrainDetailPanel>(Front);
        BackTo(Yard);
        Picture("yard-training");
        var training = Save.GetTrainSave(1)!;
        // Worked out before the restart, while the slot still holds its rewardcount; the slot is
        // emptied once the reward is taken.
        int copies = Save.GetCardSave(hero)!.Count + training.rewardcount;

        // The clock moves inside the restart, so the whole training runs out while the game is
        // closed.
        Restart(() => Clock += TimeSpan.FromSeconds(training.Seconds()));
        OpenYard();
        Picture("yard-done");
        Keys(Key.Return);
        Assert.IsType<RewardPubPanel>(Front);

        // A second restart shows that both the copies and the emptied slot were saved, so nothing
        // is left to be paid again.
        Restart();
        Assert.Equal((copies, 0), (Save.GetCardSave(hero)!.Count, Save.GetTrainSave(1)!.heroid));
    }

    [Theory]
    [InlineData("n14"), InlineData("hero")]
    public void The_mouse_alone_trains_a_hero_by_a_slots_sign_or_its_ring(string part)
    {
        OpenYard();
        var slot = Yard.posList[0].gcom.Child(part);
        // The first click leaves the yard in front; it takes the second to open the chooser.
        Click(slot);
        Assert.Same(Yard, Front);
        Click(slot);
        Settle();
        // Narrows the list to assassins, on which the check of the hero's vocation below rests.
        Click(Chooser.gcom.Child("ci"));
        Click(Chooser.gcom.Child("sort2"));
        int hero = Chooser.cards[1].id;
        Click(Chooser.cards[1].gcom);
        // After a refusal the choice must still stand: the trainee button goes on with the same
        // hero, without another click on his card.
        Click(Front.gcom.Child("notice.NoBtn"));
        Click(Chooser.gcom.Child("trainee"));
        Click(Front.control.nowBtn.gobj);
        Click(Assert.IsType<TrainDetailPanel>(Front).gcom.Child("CloseBtn"));
        Assert.Equal(VocationType.ASSASSIN, Data.GetHeroInfo(hero)!.vocation);
        Assert.Equal(hero, Save.GetTrainSave(1)!.heroid);

        Clock += Save.GetTrainSave(1)!.TimeLeft();
        Click(slot);
        Assert.IsType<RewardPubPanel>(Front);
        // Clicks the rewards away, by the back button where there is one and otherwise by what has
        // the focus. Ten clicks at most, so that a panel that will not close fails the test
        // instead of hanging it.
        for (int left = 10; left > 0 && Front != Yard; left--) Click(Front.control.backBtn ?? Focused!);
        Click(Yard.gcom.Child("CloseBtn"));
        Assert.IsType<ChallengeEntrancePanel>(Front);
    }

    [Fact]
    public void Slots_cost_100_and_then_200_diamonds_in_either_order()
    {
        // One short of the 300 that both slots cost: 299 - 100 leaves 199, too little for 200.
        // Slot 3 is bought before slot 2, which shows that the price goes by how many have been
        // bought and not by the slot's place.
        Grant.Give([new(RewardType.Diamond, 0, 299 - Account.diamond)]);
        OpenYard();
        Choose(Yard.posList[2].Button);
        Agree();
        Settle();
        Assert.Equal((199, true), (Account.diamond, Save.GetTrainSave(3) != null));
        Choose(Yard.posList[1].Button);
        Assert.StartsWith("钻石不足", FrontName);
        BackTo(Yard);
        Assert.Equal((199, null), (Account.diamond, Save.GetTrainSave(2)));
        Assert.Equal(1, Trainings.UnlockNum());
    }

    [Fact]
    public void Finishing_at_once_takes_its_crystals_or_changes_nothing()
    {
        var training = Train(101);
        int copies = Save.GetCardSave(101)!.Count;
        Account.crystal = 0;
        Assert.Equal("CloseBtn", Focused!.Name); // an OK too many spends nothing
        Choose(Detail.quickbtn);
        BackTo(Detail);
        Assert.Equal(101, training.heroid);

        Grant.Give([new(RewardType.Crystal, 0, 5000)]);
        Settle();
        // The price falls as time runs, so it is read right before the press that pays it.
        int price = training.QuickPrice(training.TimeLeft());
        Keys(Key.Return);
        Agree(); // he has not aimed at it since the exchange
        BackTo(Yard);
        Assert.Equal((5000 - price, 0), (Account.crystal, training.heroid));
        Assert.Equal(copies + training.rewardcount, Save.GetCardSave(101)!.Count);
    }

    /// <param name="spare">Levels that the copies held would pay for.</param>
    [Theory]
    [InlineData(3111, 10, 0, 60, 24, 400)]
    [InlineData(2101, 10, 0, 36, 30, 400)]
    [InlineData(101, 1, 0, 3, 30, 60)]
    [InlineData(101, 1, 1, 6, 30, 120)]
    public void The_better_the_hero_the_longer_it_trains_and_the_fewer_copies_it_brings(
        int hero, int level, int spare, int minutes, int copies, int crystals)
    {
        // The cost rises by 20 crystals a minute, 60 for three minutes and 120 for six, up to 400
        // at twenty minutes. That is why 36 and 60 minutes cost the same.
        Config.pieceCrystalCountPrice = [.. Enumerable.Repeat("1/10", 4)]; // twenty minutes' worth at most
        var card = Save.GetCardSave(hero)!;
        Save.UpdateHeroSaveId(card, hero, level);
        // Copies in hand lengthen the training too: enough of them for one more level takes hero
        // 101 from 3 minutes to 6.
        card.Count = LevelPrice.Of(card, spare).Copies;
        Save.AddTrainSave(Trainings.FreeSlot);
        Save.SetTrainHero(Trainings.FreeSlot, hero);
        var training = Save.GetTrainSave(Trainings.FreeSlot)!;
        Assert.Equal((minutes * 60, copies, crystals), (training.Seconds(), training.rewardcount, training.speedcost));
    }

    /// <summary>
    /// Covers both sides of a step, where 200 seconds left cost 20 and 199 only 10, and the last
    /// second, which still costs 1 and not nothing.
    /// </summary>
    [Theory]
    [InlineData(600, 47), InlineData(200, 20), InlineData(199, 10), InlineData(1, 1)]
    public void The_price_of_finishing_falls_with_the_time(int seconds, int price) =>
        Assert.Equal(price, new TrainSave { needtime = "10", speedcost = 40 }.QuickPrice(TimeSpan.FromSeconds(seconds)));

    [Fact]
    public void A_clock_set_back_does_not_hold_the_training_up()
    {
        var training = Train(101);
        Clock -= TimeSpan.FromHours(2);
        // The game has to see the earlier time before the clock goes on. After that only the five
        // seconds may count, with up to three more for the frames run meanwhile; a training tied
        // to the old time would show two hours too many.
        Host.Step();
        Clock += TimeSpan.FromSeconds(5);
        Assert.InRange(training.TimeLeft().TotalSeconds, training.Seconds() - 8, training.Seconds() - 5);
    }

    [Fact]
    public void The_choice_leaves_out_who_trains_filters_by_vocation_and_keeps_its_order()
    {
        // The one hero above level 5, so he marks the order: last at first, and first once sort2
        // has turned it round.
        Save.GetCardSave(102)!.Level = 9;
        Train(101);
        BackTo(Yard);
        Save.AddTrainSave(2);
        Choose(Yard.posList[1].Button);
        Assert.DoesNotContain(Chooser.cards, card => card.id == 101);
        Assert.Equal(102, Chooser.cards[^1].id);
        Choose(Chooser.gcom.Child("sort2"));
        Assert.Equal(102, Chooser.cards[0].id);
        // Moving the focus to the filter is enough to apply it; nothing is pressed.
        MoveTo(Chooser.gcom.Child("ci"));
        Assert.Equal([VocationType.ASSASSIN], Chooser.cards.Select(card => Data.GetHeroInfo(card.id)!.vocation).Distinct());
        Restart();
        Assert.Equal(1, Account.trainChoose);
    }

    [Theory]
    [InlineData(VocationType.WARRIOR, 7), InlineData(VocationType.ASSASSIN, 2), InlineData(VocationType.SHOOTER, 2)]
    [InlineData(VocationType.MAGE, 1), InlineData(VocationType.CURE, 3)]
    public void Each_vocation_has_its_scene_which_the_hero_ends_alone(VocationType vocation, int actors)
    {
        var training = Train(Save.GetMyHerolist().First(card => card.GetInfo().vocation == vocation).ID);
        Host.Run(9);
        Picture($"scene-{vocation}");
        Assert.InRange(OnStage().Count, actors, actors + 1);

        // Ends the training by the clock alone. The others must then have left the stage, and the
        // hero waits in his victory pose until Return takes the reward and empties the slot.
        Clock += training.TimeLeft();
        Host.Run(9);
        Picture($"scene-{vocation}-end");
        Assert.Equal("victory", Assert.Single(OnStage()).skeletonAnimation.AnimationName);
        Keys(Key.Return);
        Assert.Equal(0, training.heroid);

        // Roles that are parked at HidePosition or fully transparent are still in the scene's
        // list, so they are left out of the count.
        static List<BaseRole> OnStage() =>
            [.. Detail.Scene.Roles.Where(role => role.gcom.XY != BaseRole.HidePosition && role.gcom.Alpha > 0)];
    }

    /// <summary>
    /// Goes past the chooser and its question and leaves the detail panel open; a test that needs
    /// the yard has to go back to it. The save returned is the slot's own, whose heroid the callers
    /// see turn to 0 when the training is paid.
    /// </summary>
    TrainSave Train(int heroId)
    {
        Save.AddTrainSave(1);
        OpenYard();
        Yard.posList[0].Train(heroId);
        Settle();
        return Save.GetTrainSave(1)!;
    }
}
