/*
 * Starts the game as a test build or an ordinary one and checks where it opens and what the test
 * scenes do. Launch restarts with the given kind and shows the first screen; With turns
 * command-line options into such a kind.
 */
namespace Lampshore.Tests.DevTools;

public class TestBuildTests : GameTest
{
    void Launch(TestBuild? kind)
    {
        Restart(() => TestBuild.Current = kind);
        Settings.Set(StartPanel.ReleaseNotesSetting, 5);
        Startup.ShowFirstScreen();
    }

    [Fact]
    public void OnlyTheCommandLineMakesTheTestKind()
    {
        Launch(new());
        Assert.True(TestBuild.IsOn);
        Assert.IsType<StartPanel>(Front);
        Launch(null);
        Assert.False(TestBuild.IsOn);
        Assert.Equal(TestType.NormalPlay, new GameConfig().testType);
        // With answers null to a value it does not accept, so the chained calls below need their
        // null-forgiving marks.
        Assert.Null(new TestBuild().With("--open", "shop"));
        Assert.Null(new TestBuild().With("--guide", "-1"));
    }

    [Fact]
    public void ItCanBeginOnTheHubPastTheFirstLessons()
    {
        Launch(new TestBuild().With("--open", "hub")!.With("--guide", "skip"));
        Assert.Equal(GameManager.GuideChainOver, Lessons.Chain.Value);
        BackTo(MainMenu.Current);
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Test));
        Assert.IsType<MainTestPanel>(Front);

        Launch(new TestBuild { Opens = "hub" }.With("--guide", "5")!.With("--guide-step", "3"));
        // Both stored numbers are one less than those given: 5 becomes 4, and step 3 becomes 2.
        Assert.Equal((4, 2), (Lessons.Chain.Value, Account.guidestep[8]));
    }

    [Fact]
    public void TheEffectsSceneDressesEveryUnit()
    {
        Launch(new() { Opens = "effects" });
        var scene = Assert.IsType<EffectsTestPanel>(Front);
        Assert.Empty(Unreachable(scene));
        foreach (string buff in (string[])["stun", "frozen", "silence", "fire", "god", "immune", "shield"])
        {
            Choose(scene.gcom.Child(buff));
            Host.Run(.5f);
            Picture("effects-" + buff);
            // Immune is the exception: it tints the skeleton and has no effect object, while the
            // others have the object and no tint. Frozen also stops the animation.
            Assert.All(scene.Manager.testlist, unit => Assert.Equal(
                (buff != "immune", buff == "immune", buff == "frozen"),
                (unit.buffObj.Exists(), unit.skeleton!.Tint.FillPhase > 0, unit.skeleton.Speed == 0)));
        }

        Choose(scene.gcom.Child("previous"));
        Choose(scene.gcom.Child("fade"));
        Host.Run(3);
        // Needed because Assert.All passes on an empty list.
        Assert.NotEmpty(scene.Manager.testlist);
        Assert.All(scene.Manager.testlist, unit => Assert.Equal((false, 0), (unit.hero, unit.skeleton!.Tint.Color.Alpha)));
        Keys(Key.Escape);
        Assert.IsType<StartPanel>(Front);
    }

    [Fact]
    public void TheSmallToolsOpenAndClose()
    {
        Launch(new() { Opens = "lines" });
        Keys(Key.Return, Key.Return, Key.Return);
        var editor = Assert.IsType<LineEditorPanel>(Front);
        Picture("lines");
        // Three presses of Return have made three columns with one item each.
        Assert.Equal([1, 1, 1], editor.columlist.Select(column => column.list.ItemCount));
        Assert.True(editor.list.Width >= 3 * editor.list[0].Width);

        Launch(new() { Opens = "empty" });
        Keys(Key.Return);
        Assert.IsType<StartPanel>(Front);

        var camera = new SceneObject("camera");
        camera.Add<EditorCamera>();
        // Adding the component must remove its object in the running game.
        Assert.False(camera.Exists());
    }
}
