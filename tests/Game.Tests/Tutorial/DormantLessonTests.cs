/*
 * Walks lessons that must be started by hand from their opening screens to their end. The table of
 * cases gives for a lesson type the helper that opens its screens, the number of lines and the
 * slot values before and after. The main test runs that helper, sets the slot, starts the lesson
 * through Begin and turns its pages with Walk. The other tests use the same helpers to try a wrong
 * chain state, a missing chest and restarts in mid-lesson.
 */
using Lampshore.Tests.Battle;

namespace Lampshore.Tests.Tutorial;

/// <summary>The lessons that nothing starts, each over the screens that it points at.</summary>
public sealed class DormantLessonTests : PreparationTest
{
    const int NewHero = 501, DroppedCard = 10000;

    /// <param name="Open">Brings up its screens and starts it.</param>
    /// <param name="From">The value of its slot before it, and <paramref name="To"/> after it.</param>
    sealed record Case(Action<DormantLessonTests> Open, int Lines, LessonSlot Slot, int From = 0, int To = 1, Type? EndsOn = null);

    /// <summary>
    /// A case that names neither From nor To expects its slot to go from 0 to 1. TaskTriggerGuide
    /// is expected to leave its slot at 0, and MasterGuide to move Chain from 6 to 7. A change to a
    /// lesson's lines or slot has to be repeated here.
    /// </summary>
    static readonly Dictionary<Type, Case> cases = new()
    {
        [typeof(RankGuide02)] = new(test => test.OpenBar(), Lines: 5, Lessons.Ranked, To: 2),
        [typeof(RankGuide03)] = new(test => test.DropBox(), Lines: 2, Lessons.TeamCommander),
        [typeof(RankGuide04)] = new(test => test.OpenHub(), Lines: 2, Lessons.TeamDeck),
        [typeof(RankGuide05)] = new(test => test.OpenHub(), Lines: 2, Lessons.Ranked, To: 3),
        [typeof(RuneMenuGuide)] = new(test => test.OpenHub(), Lines: 1, Lessons.Commander, EndsOn: typeof(RuneMenuPanel)),
        [typeof(DicGuide)] = new(test => test.OpenHub(), Lines: 1, Lessons.Chain, From: 13, To: 14),
        [typeof(TaskGuide)] = new(test => test.OpenHub(), Lines: 1, Lessons.Chain, From: 10, To: 11),
        [typeof(TaskTriggerGuide)] = new(test => test.OpenActivities(), Lines: 2, Lessons.Bag, To: 0),
        [typeof(MasterGuide)] = new(test => test.OpenMasterLine(), Lines: 1, Lessons.Chain, From: 6, To: 7, typeof(RewardPubPanel)),
        [typeof(Guide01Extra)] = new(test => test.OpenRoad(), Lines: 2, Lessons.Chain, From: 2, To: 3),
        [typeof(RoundDesGuide)] = new(test => test.OpenRoad(), Lines: 1, Lessons.Chain, From: 7, To: 8),
        [typeof(RandomEquipGuide)] = new(test => test.OpenRoad(), Lines: 2, Lessons.Pouches),
        [typeof(CleanGuide)] = new(test => test.OpenStage(), Lines: 2, Lessons.Sweep),
        [typeof(RoundAutoBtnGuide)] = new(test => test.StartAdventure(stage: 6), Lines: 1, Lessons.Chain, From: 17, To: 18),
        [typeof(StarUpGuide)] = new(test => test.OpenBar(), Lines: 1, Lessons.StarUp),
        [typeof(EquipGuide)] = new(test => test.OpenBar(), Lines: 1, Lessons.Awakening),
        [typeof(BattleRulerGuide)] = new(test => test.OpenBar(), Lines: 1, Lessons.Commander),
        [typeof(BattleCardGuide)] = new(test => test.OpenBar(), Lines: 1, Lessons.DeckButton),
        [typeof(BoxGuide)] = new(test => test.OpenNotice(BoxType.SilverBox), Lines: 7, Lessons.Chests),
        [typeof(CardChangeGuide)] = new(test => test.GainHero(), Lines: 8, Lessons.Deck, To: 4, EndsOn: typeof(CardGroupPanel)),
    };

    /// <summary>
    /// Taken from the keys of the table, so a new case becomes a test of its own without further
    /// change.
    /// </summary>
    public static TheoryData<Type> All => [.. cases.Keys];

    /// <summary>
    /// Read anew at each use, so a check after a walk or a restart sees the deck as it then stands.
    /// </summary>
    static List<int> Deck => Save.CardPageIndex(Account.DeckId).ConvertAll(slot => slot.ID);

    [Theory, MemberData(nameof(All))]
    public void It_is_walked_to_its_end_and_gives_the_keys_back(Type lesson)
    {
        var expected = cases[lesson];
        expected.Open(this);
        // Set after the screens are open, so that whatever opening them did to the slot is
        // overwritten, and before Begin, so that the lesson finds it.
        expected.Slot.Set(expected.From);
        Begin(lesson);

        var lines = Walk();
        // Different lines are counted, so a line that is shown twice counts once.
        Assert.Equal(expected.Lines, lines.Distinct().Count());
        // The text says that the table was not filled in; no page may consist of it.
        Assert.DoesNotContain("表没填", lines);
        Assert.Equal(expected.To, expected.Slot.Value);
        // A lesson takes over the controls and may pause time, and an end that kept either would
        // leave the player stuck.
        Assert.False(UIControlG.IsOnGuideControl);
        Assert.False(TimeScale.IsPaused);
        Settle();
        if (expected.EndsOn != null) Assert.IsType(expected.EndsOn, Front);
    }

    [Theory, InlineData(ChainState.Summoning), InlineData(ChainState.Done)]
    public void Out_of_its_turn_a_lesson_leaves_the_first_lessons_where_they_are(int state)
    {
        OpenHub();
        Lessons.Chain.Set(state);
        Lessons.Chain.SetStep(6);
        // In its turn TaskGuide moves Chain from 10 to 11. Here its page is still shown, but value
        // and step must both stay; the step is 6 so that a reset to 0 would be noticed.
        TaskGuide.Start();
        Assert.Single(Walk());
        Assert.Equal((state, 6), (Lessons.Chain.Value, Lessons.Chain.Step));
    }

    [Theory, InlineData(3), InlineData(5), InlineData(7)]
    public void The_chest_is_opened_once_and_for_nothing_wherever_the_game_is_closed(int pages)
    {
        OpenNotice(BoxType.SilverBox);
        // With the silver chest from OpenNotice this makes two. The lesson may use up one of them,
        // across both runs together, so the first place ends empty and the count is 1.
        Save.GetBox(BoxType.GoldBox);
        BoxGuide.Start();
        Walk(pages);
        // Taken after the first pages and before the restart. The chest may add diamonds, so the
        // later check only demands that none were lost.
        int diamonds = Account.diamond;
        Restart();
        OpenHub();
        BoxGuide.Start();
        Walk();
        Assert.True(Save.boxsave[0].IsEmpty);
        Assert.Equal(1, Save.GetBoxCount());
        Assert.True(Account.diamond >= diamonds);
    }

    [Fact]
    public void Without_a_chest_the_lesson_ends_at_the_row()
    {
        OpenNotice(chest: null);
        BoxGuide.Start();
        // The lesson takes 7 lines with a chest; without one it must stop after 3 pages instead of
        // waiting for a chest to open.
        Assert.Equal(3, Walk().Count);
        Assert.IsType<MainMenu>(Front);
    }

    [Theory, InlineData(1), InlineData(4), InlineData(7)]
    public void The_deck_has_no_gap_and_no_hero_twice_wherever_the_game_is_closed(int pages)
    {
        GainHero();
        Lessons.Deck.Set(0);
        Begin(typeof(CardChangeGuide));
        Walk(pages);
        Restart();
        // An id of 0 marks an empty place. This is checked before the lesson runs again, since a
        // second run could fill a gap that the interruption had left.
        Assert.DoesNotContain(0, Deck);
        OpenHub();
        Begin(typeof(CardChangeGuide));
        Walk();
        Assert.Distinct(Deck);
        // GainHero put two other cards of cost 3 into places 10 and 11, so finding 221 and 622
        // there shows that the lesson made its exchanges.
        Assert.Equal((NewHero, 221, 622), (Deck[2], Deck[10], Deck[11]));
    }

    static void Begin(Type type)
    {
        // Two lessons need a hero and have an Open of their own; the last arm takes the rest and
        // must stay last. The first arm reads the player's hero list, so a match with a hero in it
        // must be open by then.
        switch ((GuideBase)Activator.CreateInstance(type)!)
        {
            case StarUpGuide starUp: starUp.Open(Mine.myherolist[0]); break;
            case CardChangeGuide cardChange: cardChange.Open(NewHero); break;
            case var lesson: lesson.Show(true); break;
        }
    }

    /// <summary>Presses OK on its pages, and dismisses what it leaves to the player in between.</summary>
    List<string> Walk(int pages = int.MaxValue)
    {
        var lines = new List<string>();
        // Ends when no lesson runs or enough pages are turned; the limit of 40 rounds makes a
        // lesson that hangs fail instead of blocking the run.
        for (int left = 40; left > 0 && GuideBase.Running.Count > 0 && lines.Count < pages; left--)
        {
            Host.Run(.1f);
            var page = NextPage();
            if (page != null)
            {
                lines.Add(page.Line);
                Host.Press(Key.Return);
            }
            else if (GuideBase.Running.Count > 0 && Front is not (MainMenu or BattlePanel))
            {
                // Between pages the lesson waits for the player to leave a panel. A reward card is
                // left with Return, others with Escape, while the main menu and the battle get no
                // key because they are where the lesson continues.
                Host.Press(Front is RewardCardPanel ? Key.Return : Key.Escape);
            }
        }
        // A walk that was cut short on purpose, such as Walk(3) with 3 lines, skips this check; a
        // walk without a limit must leave nothing running.
        if (lines.Count < pages) Assert.Empty(GuideBase.Running);
        return lines;
    }

    static void ReopenMasterTasks() => Save.tasklist.ForEach(task => Save.SetMasterTaskGetState(task.ID, 0));

    /// <summary>
    /// Brings a match to the point where the player owns a hero. DropBox and StarUpGuide take the
    /// first entry of that hero list, so they depend on this having run.
    /// </summary>
    void OpenBar()
    {
        OpenMatch();
        SkipOffer();
        GiveHeroes(1);
        Pass(1);
    }

    void DropBox()
    {
        OpenBar();
        Mine.DropEquip(DroppedCard, Mine.myherolist[0]);
    }

    void OpenActivities()
    {
        OpenHub();
        ActivityPanel.GetInstance().Open();
        MoveTo(ActivityPanel.Current.GetButtonCom(ActivityPanelType.signIn)!);
    }

    void OpenMasterLine()
    {
        OpenHub();
        // Done before the panel is shown, so that it opens on tasks whose rewards are still to be
        // taken.
        ReopenMasterTasks();
        TaskTestPanel.GetInstance().Show(true);
        Settle();
    }

    void OpenNotice(BoxType? chest)
    {
        // The chest is saved before the hub opens, so that the hub already has it; null leaves the
        // player without one.
        if (chest is { } type) Save.GetBox(type);
        OpenHub();
        ReopenMasterTasks();
        MasterNoticePanel.GetInstance().Refresh("有一件功课做完了", yes: () => { }, no: null);
        Settle();
    }

    void OpenRoad()
    {
        AdventureRun.Start(5, hard: false);
        RoundDetailPanel.GetInstance().Open(5);
        // Return dismisses whatever stands before the stage panel, for at most 60 presses.
        for (int left = 60; left > 0 && Front is not RoundDetailPanel; left--) Keys(Key.Return);
    }

    void OpenStage()
    {
        Staging.Veteran(stars: 3);
        OpenHub();
        ChallengeLevelDetailPanel.GetInstance().Refresh(5, null, ishard: false);
        Settle();
    }

    void GainHero()
    {
        Grant.Give([new(RewardType.Hero, NewHero, 1)]);
        var others = Save.GetCardByCost(3, [221, 622]).Take(2);
        // Index 0 goes to place 10 and index 1 to place 11 of the deck in use.
        foreach (var (index, card) in others.Index()) Save.UpdateCardGroupInfo(card.ID, Account.DeckId, 10 + index);
        OpenHub();
    }
}
