/*
 * Follows the way from the title screen through the loading screen to the hub or a battle, with
 * refused saves, updates, notices and faults along it. The constructor shows the title, so a test
 * starts with the start button within reach or closes the title to use LoadingPanel directly.
 * Loading takes game time, so the tests run the host until LoadingPanel.Current is null and then
 * check callbacks, scene and focus.
 */
using Lampshore.Engine.Audio;
using Lampshore.Engine.Figures;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public class TitleTests : GameTest
{
    public TitleTests()
    {
        Lessons.Chain.Set(ChainState.Done);
        Settings.Set(StartPanel.ReleaseNotesSetting, StartPanel.StartsWithReleaseNotes);
        Startup.ShowFirstScreen();
    }

    /// <summary>
    /// The menu can exist while the loading screen still covers it, so both conditions are needed.
    /// </summary>
    void WaitForHub() => Host.RunUntil(() => MainMenu.Current != null && LoadingPanel.Current == null, seconds: 8);

    /// <summary>
    /// Key.None stands for a mouse click on the focused button.
    /// </summary>
    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.Down)]
    [InlineData(Key.Joystick0)]
    [InlineData(Key.None)]
    public void A_key_or_a_click_leads_over_the_loading_screen_to_the_hub(Key key)
    {
        if (key == Key.None) Click(Focused!);
        else Keys(key);
        Assert.NotEmpty(LoadingPanel.Current.gcom.Text("tipText").Text);
        // Keys pressed during loading must not keep the hub from opening.
        Host.Press(Key.Escape, Key.Return);
        WaitForHub();

        Settle();
        Assert.NotNull(Focused);
        Assert.Null(World.Find("title skirmish"));
        Assert.NotEmpty(Save.aisave);
    }

    [Theory]
    [InlineData(Key.Return, true)]
    [InlineData(Key.Escape, false)]
    public void Back_asks_before_it_leaves(Key answer, bool leaves)
    {
        Keys(Key.Escape, answer);
        Settle();
        Assert.Equal((leaves, "StartBtn"), (Runtime.QuitRequested, Focused!.Name));
    }

    /// <summary>
    /// The first version is newer than the game, the second is no number at all; each has its own
    /// message.
    /// </summary>
    [Theory]
    [InlineData("99.0", "此角色的版本与当前游戏版本不一致,请前往商店更新至最新版")]
    [InlineData("one", "版本号解析错误")]
    public void A_save_that_this_release_cannot_read_is_refused_and_left_alone(string version, string said)
    {
        Account.version = version;
        Keys(Key.Return);
        Assert.Equal(said, Assert.Single(Ui.noticelist).Content);
        Keys(Key.Return);
        Settle();
        Assert.Equal(("StartBtn", version), (Focused!.Name, Account.version));
    }

    /// <summary>
    /// Versions compare part by part as numbers: 1.10 comes after 1.9, though as text it would come
    /// before. Of these updates only the one from 1.2 to 1.3 sets the rank back to 1.
    /// </summary>
    [Theory]
    [InlineData("1.2", "1.3", 1)]
    [InlineData("1.3", "1.10", 7)]
    [InlineData("1.9", "1.10", 7)]
    public void An_older_save_is_brought_up_to_date_for_good(string saved, string release, int rank)
    {
        Account.version = saved;
        Config.releaseVer = release;
        Account.rank = 7;
        Account.power = 3;
        Save.UpdateGuideSaveState(Data.GetGuideInfoByName("BattleBtn")!.id);
        Keys(Key.Return);
        // The values are read after a restart, so they hold only if the update was saved.
        Restart();

        Assert.Equal((release, rank, Data.CurrentMaxPower()), (Account.version, Account.rank, Account.power));
        Assert.Equal(rank == 1, Settings.Has("ResetRank0"));
    }

    [Fact]
    public void Behind_the_title_heroes_run_fight_and_fall_bout_after_bout_with_sound()
    {
        var seen = new HashSet<string>();
        var heard = new HashSet<string>();
        var actors = new HashSet<Figure>();
        // Keeps the first part of the path, so "battle/x" is heard as "battle".
        Sound.Played += sound => heard.Add(sound.Split('/')[0]);
        Host.RunUntil(() =>
        {
            var onStage = World.Find("title skirmish")!.GetAllWithin<Figure>().ToList();
            // Figures stay in the set after they leave the stage, so the count grows with
            // newcomers and passes 16 only when fallen heroes are replaced.
            actors.UnionWith(onStage);
            seen.UnionWith(onStage.Select(figure => figure.AnimationName));
            return actors.Count > 16;
        }, seconds: 180);

        // The first set is what must occur; further animations are allowed.
        Assert.Superset(new HashSet<string> { "idle", "run", "attack1", "attack2", "dead", "victory" }, seen);
        Assert.Superset(new HashSet<string> { "battle", "dead" }, heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_battle_is_built_once_behind_the_loading_screen_and_unloaded_again(bool skip)
    {
        Config.skiploading = skip;
        int built = 0, back = 0;
        // Loading has to finish although the game is paused.
        TimeScale.Pause("map");
        LoadingPanel.GetInstance().LoadScene("battle01", () => built++);
        Host.RunUntil(() => LoadingPanel.Current == null, seconds: 12);
        Assert.Equal((1, "battle01", true), (built, LoadingPanel.loadname, Manager.IsInScene));

        // The second call comes while the first is still unloading, and the callback must run once
        // all the same.
        for (int again = 0; again < 2; again++) LoadingPanel.GetInstance().UnloadScene(() => back++);
        Host.RunUntil(() => LoadingPanel.Current == null, seconds: 7);
        Assert.Equal((1, "", false), (back, LoadingPanel.loadname, Manager.IsInScene));
    }

    [Fact]
    public void A_load_may_start_the_next_and_a_pause_does_not_hold_the_screen_up()
    {
        StartPanel.Current.Close();
        // The callback of the first load starts the second, whose callback pauses the game. The
        // screen must still close, and "story" must be the only pause left.
        LoadingPanel.GetInstance().LoadingFake(() => LoadingPanel.GetInstance().LoadScene("battle01", () => TimeScale.Pause("story")));
        Host.RunUntil(() => LoadingPanel.Current == null, seconds: 8);
        Assert.Equal(["story"], TimeScale.Reasons);
    }

    [Fact]
    public void A_notice_raised_while_loading_can_be_answered_over_the_hub()
    {
        bool answered = false;
        Keys(Key.Return);
        var dialog = Ui.AddNoticePanel("!", showno: false, () => answered = true);
        WaitForHub();
        // The hub opened after the dialog but must not take the keys from it.
        Assert.Equal(dialog.control, UIControlG.NowShowControlUITV);
        Keys(Key.Return);
        Settle();
        Assert.True(answered && Focused is { ActiveInScene: true });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fault_behind_the_loading_screen_is_told_and_does_not_strand_the_player(bool inBattle)
    {
        StartPanel.Current.Close();
        if (inBattle) LoadingPanel.GetInstance().LoadScene("battle01", () => throw new InvalidOperationException("坏了"));
        else LoadingPanel.GetInstance().LoadingFake(() => throw new InvalidOperationException("坏了"));
        Host.RunUntil(() => Ui.noticelist.Count > 0);
        // The message of the exception comes first, then a fixed line.
        Assert.Equal("坏了\n程序异常", Ui.noticelist[0].Content);

        Keys(Key.Return);
        Settle();
        Assert.True(Focused is { ActiveInScene: true } && LoadingPanel.loadname == "");
        // Taking the one logged error also keeps Dispose from failing the test over it.
        Assert.Single(TakeLog());
    }

    [Theory]
    [InlineData(LoadingShowKind.Assassin, "dead")]
    [InlineData(LoadingShowKind.Warrior, "dead")]
    [InlineData(LoadingShowKind.UpStar, "lv3")]
    [InlineData(LoadingShowKind.Cure, "victory")]
    [InlineData(LoadingShowKind.Aoe, "dead")]
    public void Every_loading_show_comes_to_its_point(LoadingShowKind kind, string animationOrSkin)
    {
        var stage = UiRoot.Open("loading", "LoadingPanel");
        new LoadingShow(monsterId: null) { Kind = kind }.Start(stage, stage.Add<MonoComponent>());
        // One parameter serves both: a show reaches its point by an animation, or by a skin such
        // as "lv3".
        Host.RunUntil(() => stage.GetAllWithin<Figure>()
            .Any(figure => figure.AnimationName == animationOrSkin || figure.Skin == animationOrSkin), 8);
        // Runs on past that point, so that an error logged in the rest of the show fails the test
        // too.
        Host.Run(8);
    }
}
