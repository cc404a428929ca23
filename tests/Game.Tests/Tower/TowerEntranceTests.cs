/*
 * Checks the way into the tower: the entrance with its doors, the choice of difficulty, the
 * warning for a weak player and the lesson that introduces it. OpenEntrance stages a number of
 * passed stages and walks there from the hub, which decides the doors that are open. The tests
 * then read TowerRun to see whether a run has started and what it has cost. Previews and
 * recommendations are checked on their own, without a screen.
 */
namespace Lampshore.Tests.Tower;

public class TowerEntranceTests : GameTest
{
    static ChallengeEntrancePanel Entrance => ChallengeEntrancePanel.Current;

    void OpenEntrance(int stages)
    {
        Staging.Veteran(stages);
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Challenges));
        Settle();
    }

    [Fact]
    public void LockedDoorsSayWhatTheyTakeAndTheTowersTimeDoesNotRunYet()
    {
        OpenEntrance(stages: 10);
        Choose(Entrance.bossChallengeBtn);
        Choose(Entrance.trainBtn);

        Assert.Equal(["通过冒险模式1-12后解锁", "通过冒险模式1-14后解锁"], Toasts);
        // Level -1 means that no run has begun, which a visit to the entrance with locked doors
        // must leave so.
        Assert.Equal(-1, TowerRun.Run.level);
        Picture("entrance-locked");
    }

    [Fact]
    public void ADoorShowsOnlyWhatIsPaidBehindIt()
    {
        // Range takes a start and a count, so this covers floors 11, 12 and 13.
        var chests = Enumerable.Range(11, 3).SelectMany(floor => Data.GetBCMapInfoByID(floor)!.rewardList);
        var errands = Data.sendmissionlist.SelectMany(errand => errand.WinRewards());
        // The first argument is the larger set: a preview may leave out a kind of reward but must
        // not show one that is never paid.
        Assert.Subset(Kinds(chests), Kinds(ChallengeEntrancePanel.TowerPreview));
        Assert.Subset(Kinds(errands), Kinds(ChallengeEntrancePanel.DispatchPreview));

        static HashSet<RewardType> Kinds(IEnumerable<Reward> rewards) => [.. rewards.Select(reward => reward.type)];
    }

    [Fact]
    public void AWeakPlayerIsWarnedOnceAndBackingOutOfTheTeamChoiceCostsNoTry()
    {
        OpenEntrance(stages: 20);
        // Only the first three heroes above green keep their level, which makes the player weak
        // enough for the warning.
        foreach (var card in Save.cardsaves.Where(card => card.GetInfo().quality > Quality.Green).Skip(3).Where(card => card.Level > 0))
            card.Level = 0;
        Choose(Entrance.bossChallengeBtn);
        var degrees = Assert.IsType<BcDegreePanel>(Front);
        Choose(degrees.items[3]);
        Assert.StartsWith("您当前实力", FrontName);
        Keys(Key.Return);
        // The same choice goes through this time, because the warning was already given.
        Choose(degrees.items[3]);
        Assert.IsType<TeamChoosePanel>(Front);
        Keys(Key.Escape);

        Assert.Same(degrees, Front);
        // Choosing the difficulty sets the level, but the try is not used up by going back from
        // the team.
        Assert.Equal((10, 1), (TowerRun.Run.level, TowerRun.TriesLeft));
    }

    [Fact]
    public void TheRecommendedDifficultyIsTheHardestBelowThePlayersRating()
    {
        // The player's rating is the sum of the twelve highest card ratings.
        int own = Save.cardsaves.Select(card => card.GetRat()).OrderDescending().Take(12).Sum();
        Config.BCRating = [1, 2, own - 1, own, own + 1, own + 2];
        // Index 2 holds the rating one below the player's own. An equal one does not count as
        // below, and an empty list gives 0.
        Assert.Equal(2, BcDegreePanel.Recommended);
        Config.BCRating = [];
        Assert.Equal(0, BcDegreePanel.Recommended);
    }

    [Fact]
    public void TheLessonLeadsFromTheHubToTheEntranceAndFinishesTheTowersRow()
    {
        Staging.Veteran(stages: 12);
        var row = Save.GetGuideSaveByID(MainMenu.Entries.Tower.Feature!.id)!;
        // Both records have to be reset for the lesson to start, the row of the tower and the
        // lesson's own progress.
        row.finish = 0;
        Account.guide[Lessons.Tower.Index] = 0;
        MainMenu.GetInstance().Show(true);

        Assert.Equal(4, FollowLesson().Count);
        Assert.Same(Entrance, Front);
        Assert.Equal((true, 1), (Lessons.Tower.IsOver, row.finish));
    }
}
