/*
 * Sets the channel name or the exit dialog on Tavik and checks what Home and Escape then do, at
 * the title, in the hub and during a lesson.
 */
namespace Lampshore.Tests.Account;

/// <summary>What a channel's platform changes on the way in and out.</summary>
public class PlatformTests : GameTest
{
    /// <summary>
    /// Release notes greet the first few starts; with the count already used up, they do not cover
    /// the title.
    /// </summary>
    public PlatformTests() => Settings.Set(StartPanel.ReleaseNotesSetting, StartPanel.StartsWithReleaseNotes);

    [Theory]
    [InlineData("desktop", 0)]
    [InlineData("wirloTV", 1)]
    public void Home_makes_way_for_the_launcher_on_one_channel(string channel, int times)
    {
        int steps = 0;
        Action count = () => steps++;
        Tavik.Instance.TavikChannelName = channel;
        Runtime.SteppedAside += count;
        Host.Press(Key.Home);
        // The event is static, so a handler left on it would outlive this test.
        Runtime.SteppedAside -= count;
        Assert.Equal(times, steps);
    }

    [Fact]
    public void A_platforms_exit_dialog_takes_the_place_of_the_games_own()
    {
        Tavik.Instance.HasExitDialog = true;
        Startup.ShowFirstScreen();
        Keys(Key.Escape);
        string question = FrontName;
        Assert.Contains("平台", question);
        Keys(Key.Escape);

        Staging.Veteran();
        Click(StartPanel.Current!.gcom.Child("startBtn2"));
        Host.RunUntil(() => MainMenu.Current?.IsShow() == true);
        BackTo(MainMenu.Current!);
        // The question must come up in the middle of a lesson too, and a second Escape must return
        // to the lesson in a state in which it can be finished.
        ChallengeTipGuide.Start();
        NextPage();
        Host.Press(Key.Escape);
        Assert.Equal(question, FrontName);
        Keys(Key.Escape);
        FollowLesson();
        BackTo(MainMenu.Current);

        Keys(Key.Escape);
        // Asking is not quitting: only the Return that follows may end the game.
        Assert.Equal((question, false), (FrontName, Runtime.QuitRequested));
        Keys(Key.Return);
        Host.RunUntil(() => Runtime.QuitRequested);
    }
}
