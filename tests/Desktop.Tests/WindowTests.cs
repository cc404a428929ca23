/*
 * Plays the game as a user would, on a VirtualScreen, with keys and mouse worked by xdotool
 * commands. Await holds a test back until a condition on the log, the picture, a file or the exit
 * code is met, so that the next input meets the screen it is meant for. The screen is declared
 * before the game, so using disposes the game first, while its X server still runs.
 */
using SkiaSharp;

namespace Lampshore.Tests;

public class WindowTests
{
    [OnLinux]
    public void The_game_is_played_by_keys_from_its_title_through_the_first_fight_to_its_end()
    {
        using var screen = new VirtualScreen(800, 450); // without a graphics card, every pixel is the processor's work
        using var game = new RunningGame(screen, ["--size", "800x450"], new() { ["SDL_AUDIO_DRIVER"] = "dummy" });
        game.Await("the start button", () => game.ShowsTitle);
        game.Await("the loading screen", () => game.Log.Contains("Screen: LoadingPanel"), meanwhile: "mousemove 5 5 key Return");
        game.Await("the story", () => game.Log.Contains("Screen: Guide00"));
        game.Await("the guest book", () => game.Log.Contains("Screen: NamePanel"), meanwhile: "keydown Escape sleep 2 keyup Escape");
        game.Await("the first lesson", () => game.Log.Contains("Lesson: Guide01"), meanwhile: "key --delay 100 Down Return");
        // Only the log between the first and the second mention of the lesson counts, so a screen
        // shown earlier cannot satisfy a wait. The colon in the search matches "Screen: " and
        // "Lesson: " lines alike.
        string[] road = ["MapScenePanel", "RoundDetailPanel", "BattlePanel", "BattleChooseCardPanel", "SkillGuide", "RoundOverPanel"];
        foreach (string next in road)
            game.Await(next, () => game.Log.Split("Lesson: Guide01")[1].Contains($": {next}"), meanwhile: "key Return");
        game.Await("the question whether to leave", () => game.Log.Contains("Screen: NoticePanel"), meanwhile: "key Escape sleep 1");
        game.Await("the end", () => game.ExitCode != null, meanwhile: "key --delay 100 Left Return");

        Assert.Equal(0, game.ExitCode);
        Assert.Contains("drawn by OpenGL", game.Log);
        Assert.DoesNotContain("[Error]", game.Log);
        Assert.DoesNotContain("[Warning]", game.Log);
        Assert.True(File.Exists(Path.Join(game.UserFolder, "kobr", "savedata.db")));
    }

    [OnLinux]
    public void A_start_of_the_test_kind_leaves_the_players_folder_alone()
    {
        using var screen = new VirtualScreen(800, 450);
        using var game = new RunningGame(screen, ["--open", "effects", "--size", "800x450", "--test", "--cpu"], []);
        string log = Path.Join(game.UserFolder + "-test", "log.txt");
        // The log may not exist yet when the waiting begins, so its existence is tested before it
        // is read.
        game.Await("the tool", () => File.Exists(log) && File.ReadAllText(log).Contains("Screen: EffectsTestPanel"));
        Assert.True(File.Exists(Path.Join(game.UserFolder + "-test", "kobr", "savedata.db")));
        // Comparing the whole listing makes a save or a log in the ordinary folder fail the test,
        // not just a changed setting.
        Assert.Equal(["settings.txt"], Directory.GetFileSystemEntries(game.UserFolder).Select(Path.GetFileName));
    }

    [OnLinux]
    public void It_draws_with_OpenGL_through_EGL_too_as_it_must_under_Wayland()
    {
        using var screen = new VirtualScreen(800, 450);
        using var game = new RunningGame(screen, ["--size", "800x450"], new() { ["SDL_VIDEO_FORCE_EGL"] = "1" });
        game.Await("the start button", () => game.ShowsTitle);
        Assert.Contains("drawn by OpenGL", game.Log);
    }

    [OnLinux]
    public void It_runs_on_a_poor_machine_and_takes_the_mouse_in_a_window_of_another_shape()
    {
        using var screen = new VirtualScreen(800, 600);
        using var game = new RunningGame(screen, ["--size", "1600x1200"],
            new() { ["SDL_AUDIO_DRIVER"] = "none", ["SDL_OPENGL_LIBRARY"] = "none" },
            folder => File.WriteAllText(Path.Join(folder, "settings.txt"), "BgNum=\0\0"));
        // A 16:9 picture 800 wide is 450 high, which leaves 75 of the window's 600 pixels above
        // and below: 75 / 600 = .125. Heights within the picture therefore shrink to three
        // quarters and move down by one bar.
        const float Bar = .125f, ShownButtonY = Bar + RunningGame.StartButtonY * (1 - 2 * Bar);
        game.Await("the start button", () => RunningGame.IsGold(game.ColorAt(RunningGame.StartButtonX, ShownButtonY)));
        Assert.Equal(SKColors.Black, game.ColorAt(.5f, Bar - .01f));
        game.Await("the loading screen", () => game.Log.Contains("Screen: LoadingPanel"),
            meanwhile: $"mousemove 400 {(int)(600 * ShownButtonY)} click 1");
        game.Await("the story", () => game.Log.Contains("Screen: Guide00"));

        string[] warnings = [.. game.Log.Split('\n').Where(line => line.Contains("[Warning]"))];
        // Each trouble must be named by exactly one warning, in any order; a repeated one fails as
        // surely as a missing one.
        Assert.All((string[])["display has only 800 x 600", "No OpenGL", "settings.txt:1", "No sound device"],
            trouble => Assert.Single(warnings, line => line.Contains(trouble)));
        Assert.DoesNotContain("[Error]", game.Log);
    }

    /// <summary>Nobody would see its box, nor wait for an hour.</summary>
    [OnLinux]
    public void A_wrong_option_ends_a_script_s_start_at_once()
    {
        using var screen = new VirtualScreen(800, 450);
        using var game = new RunningGame(screen, [.. Enumerable.Repeat("--cpu", 80), "--cpuu"], []);
        game.Await("the end", () => game.ExitCode != null);
        // The exit codes stay distinct for scripts: 0 after a normal end, 1 for a refused start, 2
        // for a wrong option.
        Assert.Equal(2, game.ExitCode);
    }

    [OnLinux]
    public void A_start_that_is_refused_says_so_in_the_window_and_ends_at_a_key()
    {
        using var screen = new VirtualScreen(800, 450);
        // A plain file takes the name of the directory that holds savedata.db, so the save cannot
        // be created there.
        using var game = new RunningGame(screen, ["--size", "800x450"], [],
            folder => File.WriteAllText(Path.Join(folder, "kobr"), "a file where the save's folder belongs"));
        // Letters leave gaps between them, so 40 points from .30 to .69 of the width are probed,
        // and one bright enough is taken as text.
        game.Await("the reason", () => Enumerable.Range(30, 40).Any(x => game.ColorAt(x / 100f, .43f).Red > 100));
        game.Await("the end", () => game.ExitCode != null, meanwhile: "mousemove 5 5 key Return");
        Assert.Equal(1, game.ExitCode);
    }
}
