/*
 * Plays the lesson on summoning from the hub to the deck and checks what the player owns
 * afterwards. The constructor brings the save to ChainState.Summoning with the first stage cleared
 * and its reward given; Arrive shows the hub, and Play repeats Move until the chain goes on or the
 * moves run out. The tests disturb this path with restarts, saved steps, detours, random keys and
 * early presses, and AssertTaught checks the state that the lesson must leave behind. Move
 * collects the spoken lines in a list.
 */
namespace Lampshore.Tests.Tutorial;

public sealed class SummonLessonTests : FeatureLessonTest
{
    /// <summary>
    /// Lines is the number of pages in an undisturbed run, so a line added to or taken from the
    /// lesson changes it.
    /// </summary>
    const int Lines = 13, Hero = SummonGuide.heroid;

    readonly List<string> lines = [];

    public SummonLessonTests()
    {
        Save.SetNickName("阿灯");
        Lessons.Chain.Set(ChainState.Summoning);
        ClearStages(1);
        Grant.Give(Data.GetLevelInfo(1, ishard: false)!.rewardfirstlist);
        AwaitLesson(Entries.Summon);
    }

    /// <summary>
    /// Builds a new list at each read, so a copy kept in a variable stays as it was while the saved
    /// deck changes.
    /// </summary>
    static List<int> Deck => Save.CardPageIndex(1).ConvertAll(slot => slot.ID);

    [Theory, InlineData(false), InlineData(true)]
    public void The_hero_is_summoned_levelled_and_fielded_and_two_guests_join(bool byMouse)
    {
        int diamonds = Account.diamond;
        Arrive();
        Play(byMouse);

        // Counting distinct lines first tells a missing line, which fails here, from a repeated
        // one, which fails at the next check.
        Assert.Equal(Lines, lines.Distinct().Count());
        Assert.Equal(Lines, lines.Count);
        Assert.True(Save.GetCardSave(Hero)!.Level > 1);
        Assert.True(Account.diamond >= diamonds);
        Assert.Equal(Deck, Assert.IsType<CardGroupPanel>(Front).gridlist.Select(slot => slot.cardInfoVo.heroInfo!.id));
        Host.Run(1);
        Picture("SummonGuide-over");
        Assert.True(Ui.fingerChoose.IsShown);
        AssertTaught();
        if (byMouse)
        {
            Click(Front.control.backBtn);
            Assert.IsType<CardMenuPanel>(Front);
            Assert.False(Ui.fingerChoose.IsShown, "it points at what has closed");
            return;
        }
        var deck = Deck;
        Keys(Key.Return, Key.Return, Key.Return);
        Assert.Equal(deck, Deck); // OK too many takes nobody out again
    }

    /// <summary>
    /// Each number is how many moves are made before the game is closed, from 1 to 20. The second
    /// run must finish what the first began, wherever it stopped.
    /// </summary>
    [Theory, MemberData(nameof(Moves))]
    public void Closing_the_game_at_any_move_neither_loses_nor_doubles_a_gift(int moves)
    {
        int copies = CopiesEverHeld();
        Arrive();
        Play(byMouse: false, moves);
        Restart();
        Arrive();
        Play(byMouse: false);

        AssertTaught();
        // One whole hero counts as GetWholeHeroToPieceNum copies, so a lost gift gives too few and
        // a doubled one too many. A guest given twice would show as spare copies in the next
        // check.
        Assert.Equal(copies + GameManager.GetWholeHeroToPieceNum(Hero), CopiesEverHeld());
        Assert.Equal([0, 0], Deck[^2..].Select(guest => Save.GetCardSave(guest)!.Count));
    }

    public static TheoryData<int> Moves => [.. Enumerable.Range(1, 20)];

    /// <summary>
    /// The saved step is not always where the lesson goes on: 5 moves ahead to 8, 16 falls back to
    /// 12, and 17 and 21 both lead to 18.
    /// </summary>
    [Theory]
    [InlineData(5, typeof(CardDetailPanel), 8)]
    [InlineData(16, typeof(CardMenuPanel), 12)]
    [InlineData(17, typeof(CardGroupPanel), 18)]
    [InlineData(21, typeof(CardGroupPanel), 18)]
    public void It_resumes_on_the_screen_that_its_saved_step_is_about(int saved, Type screen, int step)
    {
        // These steps are about a hero who has already come, so he has to be owned before the
        // lesson resumes.
        Grant.Give([new(RewardType.Hero, Hero, 1)]);
        Lessons.Chain.SetStep(saved);
        Arrive();
        NextPage();
        Assert.IsType(screen, UIControlG.Front);
        Assert.Equal(step, Lessons.Chain.Step);
    }

    [Fact]
    public void A_hero_who_is_in_the_deck_already_is_not_put_there_again()
    {
        // He takes the place of a deck hero of the same cost. A slot may hold an id without hero
        // data, hence the null check in the search.
        Save.UpdateCardGroupInfo(Hero, 1, Deck.FindIndex(id => Data.GetHeroInfo(id)?.cost == Data.GetHeroInfo(Hero)!.cost));
        Arrive();
        Play(byMouse: false);
        // The two lines about putting him into the deck are left out: 13 - 2 = 11.
        Assert.Equal(Lines - 2, lines.Count);
        AssertTaught();
    }

    [Fact]
    public void A_jump_from_the_detail_to_another_feature_leads_back_to_the_collection()
    {
        Arrive();
        while (NextPage() != null || Front is not CardLevelUpPanel) Move(byMouse: false);
        // Closes the detail and the level-up while the lesson waits for the level to be bought,
        // then opens the hall on its own. Play must still find its way to the end.
        UIControlG.CloseAllButHub();
        CallHeroPanel.GetInstance().Show(true);
        Play(byMouse: false);
        AssertTaught();
    }

    [Theory, InlineData(1.1f, false), InlineData(1.6f, true)]
    public void An_OK_after_its_last_line_buys_a_level_only_once_he_can_have_looked(float after, bool hasLooked)
    {
        Arrive();
        while (CardLevelUpPanel.Current == null) Move(byMouse: false);
        int coins = Account.coin;
        Host.Run(after);
        Host.Press(Key.Return);
        // The limit lies between the two times: after 1.1 seconds the press buys nothing, after
        // 1.6 it does. In the first case another .5 seconds bring the wait past the limit, and the
        // second press buys.
        Assert.Equal(hasLooked, Account.coin < coins);
        if (hasLooked) return;
        Assert.True(Ui.mainchoose.btn.Visible);
        Host.Run(.5f);
        Host.Press(Key.Return);
        Assert.True(Account.coin < coins);
    }

    [Fact]
    public void A_click_that_follows_its_last_line_with_some_thought_buys_the_level()
    {
        Arrive();
        while (CardLevelUpPanel.Current == null) Move(byMouse: true);
        int coins = Account.coin;
        Host.Run(1.5f);
        // The focus is on the button that the lesson points at, so its centre is where a player
        // would click.
        Host.Click(Focused!.RootCenter);
        Assert.True(Account.coin < coins);
    }

    [Fact]
    public void Who_summons_on_until_the_gift_comes_is_not_led_away_from_the_lesson()
    {
        Save.AddDiamond(900);
        Arrive();
        while (NextPage() != null || Front is not CallHeroPanel) Move(byMouse: false);
        // Goes on with tenfold summons until TCallRew is no longer 0; the diamonds added above
        // have to last until then. Escape skips the effect and Return passes whatever else comes
        // before the hall.
        while (Account.TCallRew == 0)
        {
            Choose(Assert.IsType<CallHeroPanel>(Front).normaldiapanel.gcom.Child("tenbtn"));
            Agree();
            while (Front is not CallHeroPanel) Host.Press(Front is CallEffectPanel ? Key.Escape : Key.Return);
        }
        Play(byMouse: false);
        AssertTaught();
    }

    [Fact]
    public void Heroes_summoned_on_the_way_hang_in_the_collection()
    {
        Save.AddDiamond(3000);
        Arrive();
        while (CardLevelUpPanel.Current == null) Move(byMouse: false);
        int owned = Save.GetCardNum();
        Keys(Key.Escape);
        CardGainWayPanel.GetInstance().Show(true);
        Choose(Front.gcom.Child("gainWay0"));
        // Kept so that the loop below can wait for this very screen to come back to the front.
        var hall = Assert.IsType<CallHeroPanel>(Front);
        Choose(hall.normaldiapanel.gcom.Child("tenbtn"));
        Agree();
        while (Front != hall) Host.Press(Front is CallEffectPanel ? Key.Escape : Key.Return);
        Assert.True(Save.GetCardNum() > owned);

        while (NextPage() == null) Host.Press(Key.Escape);
        // The text has to count the heroes summoned on the detour as well, so the collection must
        // not show an older count.
        Assert.Equal($"{Save.GetCardNum()}/{Save.cardsaves.Count}", CardMenuPanel.Current.gcom.Text("countText").FilledText);
        Picture("SummonGuide-collection");
    }

    [Fact]
    public void The_finger_on_the_way_out_gives_way_to_a_question_and_comes_back()
    {
        Arrive();
        while (NextPage() != null || Front is not CallHeroPanel) Move(byMouse: false);
        Host.Run(1);
        Assert.True(Ui.fingerChoose.IsShown);
        Keys(Key.Return, Key.Return); // a summons that cannot be paid
        Assert.IsType<NoticePanel>(Front);
        // The finger is hidden and shown as the frames go by, so one step has to pass before it is
        // looked at.
        Host.Step();
        Assert.False(Ui.fingerChoose.IsShown);
        Keys(Key.Escape);
        Assert.IsType<CallHeroPanel>(Front);
        Host.Step();
        Assert.True(Ui.fingerChoose.IsShown);
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void Random_keys_come_to_its_end(int seed)
    {
        var random = new Random(seed);
        // Return is there twice, which gives it 2 chances in 7, so that the lesson gets ahead
        // within 2000 presses.
        Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Return, Key.Return, Key.Escape];
        Arrive();
        for (int left = 2000; left > 0 && Lessons.Chain.Value == ChainState.Summoning; left--)
        {
            // The question about quitting is answered with Escape, because a random Return would
            // leave the game.
            bool asksToQuit = NextPage() == null && FrontName == "是否退出游戏？";
            Host.Press(asksToQuit ? Key.Escape : keys[random.Next(keys.Length)]);
        }
        AssertTaught();
    }

    static void Arrive() => MainMenu.GetInstance().Show(true);

    /// <summary>
    /// Adds the copies spent on levels to those still held, so that levelling does not look like a
    /// loss: at level 3, the price of two levels from level 1 is added. The price is taken from a
    /// copy of the save, so the hero himself keeps his level.
    /// </summary>
    static int CopiesEverHeld()
    {
        var card = Save.GetCardSave(Hero)!;
        return card.Count + LevelPrice.Of(new HeroSave(card) { Level = 1 }, card.Level - 1).Copies;
    }

    static void AssertTaught()
    {
        Assert.Equal((ChainState.MasterTasks, 0), (Lessons.Chain.Value, Lessons.Chain.Step));
        AssertNow(IsTaught(Entries.Summon));
        Assert.True(TeamUnlocks.Now.Deck);
        // The two guests must hold the last two places, in this order; other tests find them there
        // by position.
        Assert.Equal([221, 622], Deck[^2..]);
        Assert.Single(Deck, Hero);
        Assert.Equal(Deck, Deck.Distinct());
    }

    /// <summary>
    /// The limit on moves keeps a stuck lesson from running for ever; AssertTaught then fails on
    /// the chain's value.
    /// </summary>
    void Play(bool byMouse, int moves = 40)
    {
        for (; moves > 0 && Lessons.Chain.Value == ChainState.Summoning; moves--) Move(byMouse);
    }

    /// <summary>Continues a page, or does on a screen what the lesson has asked for.</summary>
    void Move(bool byMouse)
    {
        var page = NextPage();
        if (page != null) lines.Add(page.Line);
        // The "or" belongs to the pattern, so page == null is required for both screens. They are
        // left by going back, while elsewhere the lesson wants the focused control. A click
        // prefers the page's own button, then the back button, then the focus.
        bool leaves = page == null && Front is CallHeroPanel or CardDetailPanel;
        if (!byMouse) Host.Press(leaves ? Key.Escape : Key.Return);
        else Host.Click((page?.gcom.Child("ContinueBtn") ?? (leaves ? Front.control.backBtn : Focused!)).RootCenter);
    }
}
