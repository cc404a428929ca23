/*
 * Plays the guided rune lesson from its various entry points and checks that it ends in the same
 * state. The constructor stages a level 2 player with the lesson at 0; a test then opens a screen,
 * PlayTo steps through the lesson, and AssertTaught compares runes, page, draw counts and lesson
 * progress before going back to the main menu. Because AssertTaught expects exact totals, a gift
 * handed out twice or a draw counted twice fails it.
 */
namespace Lampshore.Tests.Runes;

public class RuneLessonTests : RuneTest
{
    /// <summary>
    /// The tens digit of a rune id is its level and the units digit its colour: 1 to 3 red, 4 to 6
    /// blue, 7 to 9 green.
    /// </summary>
    const int Red = 11, Blue = 34;

    public RuneLessonTests()
    {
        Stage(level: 2);
        Lessons.Runes.Set(0);
    }

    /// <summary>Presses OK, or clicks, through pages and reveals until the lesson shows that step or has ended.</summary>
    List<int> PlayTo(int step = int.MaxValue, bool byMouse = false)
    {
        List<int> shown = [];
        // A null page while the lesson still runs means that a reveal is in front; it has to be
        // dismissed too but is not listed.
        while (NextPage() is var page && RuneGuide.Current is { } lesson)
        {
            // Stops before the page is recorded or confirmed, so the lesson is left standing on
            // that step.
            if (page != null && lesson.pageindex >= step) break;
            if (page != null) shown.Add(lesson.pageindex);
            if (!byMouse) Host.Press(Key.Return);
            else Host.Click((page?.gcom.Child("ContinueBtn") ?? RewardRunePanel.Current.gcom.Child("CloseBtn")).RootCenter);
        }
        return shown;
    }

    void GoFromTeamToMachine()
    {
        foreach (string button in new[] { "runeSelectBtn", "runeList#0", "red1", "all.draw" }) Press(button);
    }

    void AssertTaught()
    {
        Assert.Equal("RuneGroupPanel", FrontName);
        Assert.Equal([Red, Blue], Page(1));
        Assert.Equal((1, 1, 2), (Held(Red), Held(Blue), Save.GetRuneNumber()));
        // One draw is counted for each currency, and the free draw of the machine is used up.
        Assert.Equal((2, 0, 1, 1, false), (Lessons.Runes.Value, Lessons.Runes.Step, Account.btcoin, Account.btnewcoin, RuneMachine.IsFree));
        BackTo(MainMenu.Current);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Two_free_draws_end_on_the_first_page(bool byMouse)
    {
        OpenMenu();
        var purse = (Account.coin, Account.crystal);
        // Steps missing from this list, such as 2 and 9, pass without a page of their own.
        Assert.Equal([0, 1, 3, 4, 5, 6, 7, 8, 10, 11, 12, 14, 15, 16, 18, 19, 21], PlayTo(byMouse: byMouse));
        Assert.Equal(purse, (Account.coin, Account.crystal));
        AssertTaught();
    }

    /// <summary>
    /// Leaving at step 7, for example, resumes at 4, so pages are seen again; AssertTaught then
    /// shows that the runes and draws were not repeated.
    /// </summary>
    [Theory]
    [InlineData(3, 1)]
    [InlineData(5, 4)]
    [InlineData(7, 4)]
    [InlineData(8, 8)]
    [InlineData(16, 8)]
    [InlineData(21, 19)]
    public void Cut_short_it_resumes_from_the_hub_and_gives_nothing_twice(int leftAt, int resumesAt)
    {
        OpenMenu();
        PlayTo(leftAt);
        Restart();
        MainMenu.GetInstance().Show(true);
        Assert.Equal(resumesAt, PlayTo()[0]);
        AssertTaught();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Begun_at_the_machine_it_goes_on_at_the_page(bool fromTeamChoice)
    {
        OpenHub();
        if (fromTeamChoice)
        {
            TeamChoosePanel.GetInstance().Open(normal: true, onComplete: null);
            GoFromTeamToMachine();
        }
        else
        {
            RuneDrawPanel.GetInstance().Show(true); // as after a lost battle
        }
        // Starting here skips the opening pages, and 7 is followed by 11 without the pages 8 and
        // 10 of the full course.
        Assert.Equal([4, 5, 6, 7, 11], PlayTo()[..5]);
        AssertTaught();
    }

    [Fact]
    public void Begun_during_the_search_for_a_match_it_gives_the_search_up()
    {
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Ranked));
        Press("startMatchBtn");
        Press("team");
        GoFromTeamToMachine();
        // The whole waiting time passes during the lesson, so a search still running would have
        // come to its end.
        Clock += TimeSpan.FromSeconds(Config.matchWaitTime);
        PlayTo();
        AssertTaught();
        Assert.Equal((null, null), (BattleMatchPanel.Current, NormalCountdownPanel.Current));
        BackTo(MainMenu.Current);
    }

    [Fact]
    public void Begun_on_the_way_into_the_tower_it_leaves_no_floor_open_without_a_team()
    {
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Challenges));
        Press("BossChallengeBtn");
        Choose(BcDegreePanel.Current.items[0]);
        GoFromTeamToMachine();
        PlayTo();
        Assert.Null(BCRoundPanel.Current);
        AssertTaught();
    }

    /// <summary>
    /// The lesson is still at 0 from the constructor, so it is the held rune alone that keeps the
    /// first page away.
    /// </summary>
    [Fact]
    public void A_rune_from_elsewhere_makes_it_needless()
    {
        Save.UpdateRuneSaveCount(Red, 1);
        OpenMenu();
        Assert.Null(NextPage());
    }
}
