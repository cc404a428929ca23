/*
 * Plays the opening of the game: the duel of the story, the signing of the guest book and the
 * lesson after it. A test enters either by StartStory, which goes through the title, or by
 * OpenGuestBook, which sets the chain to FirstFight so that the hub brings up NamePanel. Sign then
 * types a name, and the outcome is read from Lessons.Chain, the account and the front screen.
 */
namespace Lampshore.Tests.Tutorial;

public sealed class OpeningTests : GameTest
{
    public OpeningTests() => Config.skiploading = true;

    static Guide00 Story => Guide00.Current;

    [Fact]
    public void The_duel_is_told_line_by_line_and_lost_by_the_master_and_then_the_inn_asks_for_a_name()
    {
        StartStory();
        Picture("story-caption");
        foreach (var line in Data.GetGuide00DialogList(beforeFight: true)) Read(line);
        // The second set of lines belongs to the later part of the fight, so the test waits for
        // that phase before it reads on.
        Host.RunUntil(() => BattleField.current.progress == RoundProgress.FIGHTING2);
        Host.Run(3);
        Picture("story-fight");
        foreach (var line in Data.GetGuide00DialogList(beforeFight: false)) Read(line);
        Assert.Equal("dead", BattleField.current.chess.skeleton.AnimationName);

        Host.RunUntil(() => NamePanel.Current != null);
        Assert.Equal((ChainState.FirstFight, false, false), (Lessons.Chain.Value, Manager.IsInScene, TimeScale.IsPaused));
        Assert.Null(World.Find("rival"));

        void Read(Guide00DialogInfo line)
        {
            // Waits for exactly this line. One that is left out, or comes before its turn, is
            // never met and the wait runs out.
            Host.RunUntil(() => Story.dialogLabel.Line == line.context, seconds: 90);
            Host.Run(1);
            Picture($"story-{line.id:00}");
        }
    }

    /// <summary>
    /// Two holds of .9 seconds make 1.8 together, yet must not skip: a release starts the count
    /// afresh. The button has faded to 0 by 2.1 seconds later, and one hold of 1.1 seconds is
    /// enough.
    /// </summary>
    [Theory, InlineData(Key.Escape, 0), InlineData(Key.Joystick1, 30)]
    public void Back_skips_it_only_when_it_is_held_for_a_second(Key back, float after)
    {
        StartStory();
        Host.Run(after);
        Hold(back, seconds: .9f);
        Hold(back, seconds: .9f);
        Host.Run(2.1f);
        Assert.Equal((ChainState.Story, 0), (Lessons.Chain.Value, Story.gcom.Child("skipBtn").Alpha));

        Hold(back, seconds: 1.1f);
        Host.RunUntil(() => NamePanel.Current != null, seconds: 4);
    }

    [Theory]
    [InlineData("   ", "昵称不能为空!")]
    [InlineData("我是管理员啊", "包含非法字符!")]
    public void A_name_that_will_not_do_is_refused_and_Back_is_no_way_out(string name, string said)
    {
        var book = OpenGuestBook();
        Sign(name);
        Assert.Equal(said, FrontName);
        // Return dismisses the message, so that Escape reaches the guest book itself, which must
        // stay.
        Keys(Key.Return, Key.Escape);
        Assert.Same(book, Front);
        Assert.Equal(0, Lessons.Chain.Step);
    }

    [Fact]
    public void The_dice_offer_other_names_and_a_typed_one_is_kept_and_spoken()
    {
        var field = OpenGuestBook().gcom.Input("input.title");
        string first = field.Text;
        // The dice have the focus when the book opens, so a bare Return rolls another name.
        Keys(Key.Return);
        Assert.NotEqual(first, field.Text);

        // The outer blanks are cut and the inner one is kept: the name becomes "小灯 A". The restart
        // below shows that it was saved and not just held in memory.
        Sign(" 小灯 A ");
        NextPage();
        Restart();
        MainMenu.GetInstance().Show(true);
        Assert.Equal("小灯 A", Account.nickname);
        Assert.Contains(FollowLesson(), line => line.Contains("小灯 A"));
    }

    [Fact]
    public void The_configured_name_skips_all_lessons_and_the_first_stages()
    {
        // Must be set before the name is signed, because the signed name is compared with it.
        PlatformConfig.GetInstance().skipguideName = "老灯匠";
        OpenGuestBook();
        Sign("老灯匠");
        Host.RunUntil(() => NamePanel.Current == null);
        Assert.Empty(GuideBase.Running);
        Assert.Equal((GameManager.GuideChainOver, 6), (Lessons.Chain.Value, Save.GetLastedClearLevelId()));
        BackTo(MainMenu.Current);
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Ranked));
        Assert.NotNull(BattleReadyPanel.Current);
    }

    [Fact]
    public void The_mouse_alone_skips_the_duel_signs_the_book_and_follows_the_lesson_onto_the_road()
    {
        StartStory();
        // A drag that ends where it began is a button held down for 40 frames, the mouse's
        // counterpart of holding Back.
        Host.Drag(new(900, 500), new(900, 500), frames: 40);
        Host.RunUntil(() => NamePanel.Current != null, seconds: 4);
        Click(NamePanel.Current.gcom.Child("SureBtn"));
        Assert.Equal(9, FollowLesson(byMouse: true).Count);
        Assert.NotNull(RoundDetailPanel.Current);
    }

    void StartStory()
    {
        Settings.Set(StartPanel.ReleaseNotesSetting, StartPanel.StartsWithReleaseNotes);
        Startup.ShowFirstScreen();
        Keys(Key.Return);
        // Waits for the loading screen to go as well, so that the next key falls on the story.
        Host.RunUntil(() => Story != null && LoadingPanel.Current == null);
    }

    /// <summary>
    /// Presses and releases separately, so that the key stays down for the given time. The two
    /// steps at the end let the release be noticed before another hold begins.
    /// </summary>
    void Hold(Key key, float seconds)
    {
        Input.Feed.Press(key);
        Host.Run(seconds);
        Picture("story-skip");
        Input.Feed.Release(key);
        Host.Step(2);
    }

    NamePanel OpenGuestBook()
    {
        Lessons.Chain.Set(ChainState.FirstFight);
        MainMenu.GetInstance().Show(true);
        return Assert.IsType<NamePanel>(Front);
    }

    /// <summary>
    /// Left moves from the dice to the field. Twelve backspaces from its end empty it only if the
    /// name there has at most 12 characters; the rest of a longer one would stay in front of the
    /// new name.
    /// </summary>
    void Sign(string name)
    {
        Keys(Key.Left);
        Host.Press([Key.End, .. Enumerable.Repeat(Key.Backspace, 12)]);
        Host.Type(name);
        Keys(Key.Return, Key.Return);
    }
}
