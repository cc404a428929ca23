/*
 * Raises the account's level through Save and checks the popup that follows, with the coins,
 * offers and carnival gift it brings. The constructor stages a veteran before each test. A test
 * then gains experience, lets a screen or LvUpPanel.ShowIfDue bring up the popup, and reads
 * Account afterwards. The expected numbers hold only if the level is gained before the popup is
 * asked for.
 */
namespace Lampshore.Tests.Tasks;

public sealed class LevelUpTests : TaskScreenTest
{
    public LevelUpTests() => Staging.Veteran();

    static void RiseTo(int level)
    {
        // Range takes a count, so the target level is left out: from 1 to 5 the needs of levels 1
        // to 4 are added. A target below the current level throws.
        int needed = Enumerable.Range(Account.accountlv, level - Account.accountlv).Sum(left => (int)Data.UpNeedExp(left));
        Save.AddExperience(needed - (int)Account.Experience());
    }

    [Fact]
    public void A_task_that_gives_a_level_ends_in_the_popup_and_the_screen_listens_again()
    {
        // One point short of the next level, so that the task's own reward tips it over.
        Save.AddExperience((int)Data.UpNeedExp(1) - 1);
        Save.FinishDailyTask(Save.GetDailyTaskSave(2)!);
        Save.CheckTaskByType(TaskType.UpCard, 1);
        OpenMissions(MissionShowType.Daily);
        Keys(Key.Return, Key.Return);
        Assert.IsType<LvUpPanel>(Front);
        Host.Run(1);
        Picture("level-up");
        Keys(Key.Return);
        Assert.Same(Missions, Front);
        Host.Run(3);
        Assert.Same(Missions, Front);
    }

    [Fact]
    public void Experience_that_nobody_shows_leaves_no_screen_deaf()
    {
        OpenMissions(MissionShowType.Level);
        int coins = Account.coin;
        RiseTo(5);
        Save.AddExperience(1);
        Assert.False(UIControlG.NowShowControlUITV.TakesKeys);
        Assert.True(IsLit(Missions.gcom.Button("levelButton")));

        var popup = Assert.IsType<LvUpPanel>(Front).gcom;
        Assert.Equal(("1", "5"), (popup.Text("n43.n2").Text, popup.Text("n43.n7").Text));
        // The four levels from 2 to 5 add up to 2600, the middle figure in the popup's list.
        Assert.Equal(560 + 620 + 680 + 740, Account.coin - coins);
        Assert.Equal(["x5", "x2600", "x70"], Enumerable.Range(0, 3).Select(i => popup.List("n43.reward")[i].Text("count").Text));
        Keys(Key.Escape);
        Take();
    }

    [Fact]
    public void A_level_whose_popup_was_cut_off_gets_it_after_the_restart_and_only_then()
    {
        RiseTo(8);
        Restart();
        OpenHub();
        Host.RunUntil(() => LvUpPanel.Current != null);
        Restart();
        // On the way from 1 to 8, levels 4 and 7 each leave one orange offer.
        Assert.Equal((false, 2, 4), (LvUpPanel.IsDue, Account.OrangeActIDList.Count, Account.CarnivalActRewardList.Count));
    }

    /// <summary>
    /// The starting level is excluded and the reached one counts: 6 to 12 passes 7 and 10 for two
    /// orange offers, and 8 and 11 for the carnival.
    /// </summary>
    [Theory]
    [InlineData(7, 8, 0, true)]
    [InlineData(9, 10, 1, false)]
    [InlineData(6, 12, 2, true)]
    public void Every_third_level_makes_an_offer(int from, int to, int orangeCards, bool carnival)
    {
        Account.accountlv = from;
        RiseTo(to);
        int completions = 0;
        LvUpPanel.ShowIfDue(() => completions++);
        Keys(Key.Return);
        Assert.Equal((1, orangeCards, carnival), (completions, Account.OrangeActIDList.Count, Account.CarnivalActNeedNot == 1));
        Assert.Equal(carnival ? CarnivalGift.Size : 0, Account.CarnivalActRewardList.DistinctBy(pick => pick.id).Count());
    }

    [Fact]
    public void A_level_gained_while_the_popup_is_open_makes_its_offer_too()
    {
        RiseTo(3);
        LvUpPanel.ShowIfDue(then: null);
        // Level 3 makes no offer and level 4 does, so the single offer proves that the second call
        // handles the new level although the popup is already up.
        RiseTo(4);
        LvUpPanel.ShowIfDue(then: null);
        Assert.Single(Account.OrangeActIDList);
    }

    [Theory]
    [InlineData(23, false)]
    [InlineData(25, true)]
    public void A_running_carnival_blocks_the_next_and_an_ended_one_makes_way(int hoursOld, bool replaced)
    {
        Save.ResetCarnivalRewardList([new(RewardType.Card, 101, 1)]);
        Save.UpdateCarnivalActivityTime(Clock.AddHours(-hoursOld));
        Account.accountlv = 10;
        RiseTo(11);
        LvUpPanel.ShowIfDue(then: null);
        Assert.Equal(replaced ? CarnivalGift.Size : 1, Account.CarnivalActRewardList.Count);
        // A replaced carnival has no time set yet, while a blocked one keeps the old time.
        Assert.Equal(!replaced, Account.CarnivalActTime.IsSet());
    }
}
