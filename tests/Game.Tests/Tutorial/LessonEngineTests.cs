/*
 * Drives two small lessons, Sample and Lost, through the lesson engine, and reads by reflection
 * the step tables of the lessons in the game's own assembly. The constructor gives a veteran
 * player a nickname, sets the Bag lesson to 0 and opens the hub. The tests that play a lesson
 * start it there, press or click, and judge it by Lessons.Bag, the current page and the front
 * screen. Two static counters are shared between Sample's table and the tests, so they are set
 * back before each test.
 */
using System.Reflection;

namespace Lampshore.Tests.Tutorial;

public sealed class LessonEngineTests : GameTest
{
    const int FirstStageLines = 100;

    /// <summary>
    /// Static because Sample is started without a reference to the test: its table reads newLines
    /// and its last step raises presses.
    /// </summary>
    static int presses, newLines;

    public LessonEngineTests()
    {
        presses = newLines = 0;
        // Brackets, braces and the angle bracket could be read as markup; the first test expects
        // them in the spoken line as full-width characters.
        Save.SetNickName("[b]{灯}<");
        Veteran();
        Lessons.Bag.Set(0);
        OpenHub();
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_lesson_talks_points_hands_over_and_ends_at_its_next_showing(bool byMouse)
    {
        int ends = 0;
        Sample.Start(() => ends++);
        var lines = FollowLesson(byMouse);
        Assert.Contains("［b］｛灯｝＜", lines[0]);
        Assert.Equal((2, 1, 0), (lines.Count, presses, ends));
        Assert.Same(MainMenu.Current, Front);

        // The last step hands over to the player, so ends is still 0 here. Two resumes must give
        // exactly one end: ends and the Bag value are 1, and the step is 0.
        Sample.Resume();
        Sample.Resume();
        Assert.Equal((1, 1, 0), (ends, Lessons.Bag.Value, Lessons.Bag.Step));
        Assert.False(UIControlG.IsOnGuideControl || TimeScale.IsPaused);
    }

    [Fact]
    public void Every_line_that_a_lesson_says_is_written()
    {
        // Steps and LineOf are not public, so they can be reached only by reflection. Abstract
        // types are passed over because CreateInstance cannot build them.
        const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.NonPublic;
        var (steps, lineOf) = (typeof(GuideBase).GetProperty("Steps", Hidden)!, typeof(GuideBase).GetMethod("LineOf", Hidden)!);
        foreach (var type in typeof(GuideBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(GuideBase)) && !type.IsAbstract))
        {
            var lesson = Activator.CreateInstance(type);
            foreach (var say in ((LessonStep[])steps.GetValue(lesson)!).OfType<Say>())
                Assert.True(lineOf.Invoke(lesson, [say.Line]) != null, $"{type.Name} has no line {say.Line}");
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void One_press_too_many_at_its_end_presses_nothing_below_it(bool byMouse)
    {
        Lessons.Bag.SetStep(2);
        Sample.Start();
        NextPage();
        Host.Press(Key.Return);
        NextPage();
        // The place is measured once, before the first press, so that the second click lands on
        // the same spot even if the button is no longer lit. The second input comes .2 seconds
        // later and must neither raise presses to 2 nor close the hub.
        var place = MainMenu.Current.gcom.Child("CloseBtn").RootCenter;
        if (byMouse) Host.Click(place);
        else Host.Press(Key.Return);
        Host.Run(.2f);
        if (byMouse) Host.Click(place);
        else Host.Press(Key.Return);

        Assert.Equal(1, presses);
        Assert.Same(MainMenu.Current, Front);
    }

    /// <summary>
    /// With 2, the table grows from four steps to six and the checkpoint moves from index 1 to
    /// index 3. Only Say(3) may still be spoken in either case, so progress has to be found again
    /// by mark, not by index.
    /// </summary>
    [Theory, InlineData(0), InlineData(2)]
    public void It_resumes_at_its_checkpoint_even_in_a_release_that_says_more_before_and_a_page_waits_for_its_line(int linesOfNextRelease)
    {
        Sample.Start();
        NextPage();
        Host.Press(Key.Return);
        Host.RunUntil(() => Sample.Current.current != null);
        Host.Press(Key.Return, Key.Return);
        // Index 2 is Say(3), so the checkpoint has been passed when the game restarts.
        Assert.Equal(2, Sample.Current.pageindex);

        Restart();
        newLines = linesOfNextRelease;
        OpenHub();
        Sample.Start();
        Assert.Single(FollowLesson());
    }

    [Fact]
    public void Back_asks_about_quitting_and_the_hub_keeps_quiet_afterwards()
    {
        Sample.Start();
        var page = NextPage();
        // The hub gets a month card to show and a back type to act on. That the back type is still
        // NewComer at the end shows that the hub did not use it up when the question closed.
        MainMenu.Current.showMonthCard = true;
        Manager.backtype = BackMainType.NewComer;
        Host.Press(Key.Escape);
        Assert.Equal("是否退出游戏？", FrontName);
        Keys(Key.Return);
        Assert.Same(page, NextPage());
        Assert.Equal(BackMainType.NewComer, Manager.backtype);
    }

    [Theory, InlineData(false, "按确定键"), InlineData(true, "点一下")]
    public void The_hand_names_a_move_of_the_device_in_use_and_Back_waits_for_its_light(bool byMouse, string caption)
    {
        Lessons.Bag.SetStep(2);
        Sample.Start();
        NextPage();
        Host.Press(Key.Return);
        var page = Sample.Current.current;
        // Back is pressed before the light has come and must leave the page as it is. The click
        // that may follow only makes the mouse the device in use, which decides the caption.
        Host.Press(Key.Escape);
        if (byMouse) Host.Click(new(900, 500));

        Assert.Same(page, NextPage());
        Assert.Equal(caption, Sample.Current.Light.gcom.Child("drag").Title);
    }

    [Fact]
    public void A_lesson_that_loses_its_target_and_its_screen_gives_the_keys_back()
    {
        Lost.Start();
        Host.Click(MainMenu.Current.gcom.Child("CloseBtn").RootCenter);
        Assert.Same(MainMenu.Current, Front);
        Assert.Equal(2, TakeLog().Length);
    }

    [Fact]
    public void All_checkpoints_have_marks_and_these_rise_along_the_table()
    {
        var tables = typeof(GuideBase).GetProperty("Steps", BindingFlags.Instance | BindingFlags.NonPublic)!;
        foreach (var type in typeof(GuideBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(GuideBase)) && !type.IsAbstract))
        {
            var steps = (LessonStep[])tables.GetValue(Activator.CreateInstance(type))!;
            // A mark of 0 means none, so such steps may stand anywhere. Marks 1, 3, 7 pass; 3, 1
            // fails by order, and 1, 3, 3 fails because Distinct shortens the list.
            int[] marks = [.. steps.Select(step => step.Mark).Where(mark => mark > 0)];
            Assert.True(marks.SequenceEqual(marks.Distinct().Order()), type.Name);
            // The filter above drops a checkpoint without a mark, so it has to be looked for
            // separately.
            Assert.DoesNotContain(steps, step => step.Checkpoint && step.Mark == 0);
        }
    }

    sealed class Sample() : Lesson<Sample>(Lessons.Bag, FirstStageLines)
    {
        protected override bool Pauses => true;

        /// <summary>
        /// The table is built anew at each read, so a change of newLines takes effect in the next
        /// lesson that reads it.
        /// </summary>
        protected override LessonStep[] Steps =>
        [
            new Say(4),
            .. Enumerable.Repeat(new Say(4), newLines),
            new Spot(() => MainMenu.Current.gcom.Child("account")) { Mark = 1, Checkpoint = true },
            new Say(3),
            new Press(() => MainMenu.Current.gcom.Child("CloseBtn")) { Round = true, HandOver = HandOver.ToPlayer, Then = () => presses++ },
        ];
    }

    /// <summary>
    /// Its only step looks for a child that the hub does not have, so the lesson never gets a
    /// target to hand over.
    /// </summary>
    sealed class Lost() : Lesson<Lost>(Lessons.Bag, FirstStageLines)
    {
        protected override LessonStep[] Steps => [new Press(() => MainMenu.Current.gcom.Find("nothing")) { HandOver = HandOver.ToScreen }];
    }
}
