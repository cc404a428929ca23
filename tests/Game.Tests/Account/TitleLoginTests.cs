/*
 * Takes players from the title screen into the game by every kind of login tested here: visitor,
 * phone and WeChat, with new, bound and refused characters. Tests set up the server's state, open
 * the title, press its buttons and wait for the hub or a dialog. RestartOnline stands between the
 * sessions, so what is found after it must come from the kept settings and saves or from the
 * server. Server.Mischief replaces single web replies to play a failing service.
 */
namespace Lampshore.Tests.Account;

public class TitleLoginTests : AccountTest
{
    const string GameInfo = "/gateway/api/getgameinfo", Announcements = "/gateway/api/getannounce";

    /// <summary>
    /// The JSON of each save that goes to the cloud, in a fixed order, so that two devices can be
    /// compared in one go.
    /// </summary>
    static string[] WholeSave => [.. SaveData.CloudNames.Select(Save.GetJsonByName)];

    void AwaitHub()
    {
        // The hub exists before the loading screen is gone, and keys pressed in between would not
        // reach it.
        Await(() => Hub != null && LoadingPanel.Current == null);
        BackTo(Hub);
    }

    [Fact]
    public void A_visitor_plays_buys_and_binds_and_another_device_has_the_same_save()
    {
        OpenTitle();
        Picture("title-online");
        Assert.Empty(Unreachable(Title));
        Choose("visitorlogin");
        Await(() => Guide00.Current != null && LoadingPanel.Current == null);
        // Escape is held down until the name panel comes, so it is pressed and released by hand
        // around the wait.
        Input.Feed.Press(Key.Escape);
        Await(() => NamePanel.Current != null);
        Input.Feed.Release(Key.Escape);
        Choose("SureBtn");
        Await(() => Guide01.IsRunning);
        string name = Account.nickname;
        Assert.Equal(name, Server.State.Characters.Single().Name);

        PlayUntil(() => Save.GetLastedClearLevelId() == 2 && Waiting is MainMenu);
        Assert.Contains("SummonGuide", Learnt);
        RestartOnline();
        OpenTitle();
        // The focus starts on the way in that was used last.
        Assert.Equal("visitorlogin", Focused!.Name);
        Keys(Key.Return);
        Await(() => VistorChoosePanel.Current != null);
        Assert.Empty(Unreachable(Front));
        Choose("enterbtn");
        AwaitHub();

        int diamonds = Account.diamond;
        OpenFromHub(MainMenu.Entries.TopUp);
        Keys(Key.Return);
        Choose("notice.YesBtn");
        Choose("notice.YesBtn");
        Await(() => Manager.notReadMailCount == 1);
        // The purchase comes by mail, so the balance must not move before that mail is taken; then
        // it grows by 550.
        Assert.Equal(diamonds, Account.diamond);
        BackTo(Hub);
        OpenFromHub(MainMenu.Entries.Mail);
        Keys(Key.Return, Key.Return);
        BackTo(Hub);
        Assert.Equal(diamonds + 550, Account.diamond);

        OpenFromHub(MainMenu.Entries.Binding);
        Assert.Empty(Unreachable(Front));
        Choose("accountlogin");
        AwaitDialog("绑定成功\n请重新登录游戏");
        Keys(Key.Return);
        Await(() => Title != null);
        Settle();
        // Binding ends the visitor's session: the title is back with the new way in focused, and
        // no player id is left behind.
        Assert.Equal(("accountlogin", Game.Account.NoUid), (Focused!.Name, Account.uid));
        EnterByPhone();
        // Read after the phone login, so it is the state that the other device has to receive in
        // full.
        string[] left = WholeSave;

        RestartOnline(otherDevice: true);
        OpenTitle();
        EnterByPhone();
        Assert.Equal((name, diamonds + 550, 2), (Account.nickname, Account.diamond, Save.GetLastedClearLevelId()));
        Assert.Equal(left, WholeSave);
        // An account that is bound has nothing left to bind.
        Assert.False(Hub.ButtonOf(MainMenu.Entries.Binding).Visible);

        void EnterByPhone()
        {
            Choose("accountlogin");
            Await(() => CharacterListPanel.Current != null);
            Settle();
            Assert.Equal(name, TextOf(Front, "n2#0.nickname"));
            Keys(Key.Return);
            AwaitHub();
        }
    }

    [Fact]
    public void A_new_player_whose_link_breaks_again_and_again_is_always_told_and_gets_on()
    {
        // The fixed seed gives the same breaks in each run, so a failure can be repeated.
        var chance = new Random(1);
        // With room for one character only, the login goes straight into the game and shows no
        // list to choose from.
        Server.State.MaxCharacterCount = 1;
        OpenTitle();
        LogIn();
        for (int breaks = 0; breaks < 10; breaks++)
        {
            int moves = chance.Next(1, 80);
            // The condition counts itself down: with 3 moves it says no three times and yes at the
            // fourth asking. The link thus breaks after 1 to 79 moves, anywhere in lessons,
            // battles or menus.
            PlayUntil(() => moves-- == 0);
            Session.Peer.Close();
            Await(() => NetManager.IsDisconnected(act: false));
            // From wherever the break struck, the player must find the way back to the title
            // within 100 moves.
            PlayUntil(() => Waiting is StartPanel, mostMoves: 100);
            // Failed sends are the only lines allowed in the log. Taking them out keeps them from
            // counting against the next round.
            Assert.All(TakeLog(), line => Assert.StartsWith("消息发送异常", line));
            LogIn();
        }
        PlayUntil(() => Save.GetLastedClearLevelId() >= 4);

        void LogIn()
        {
            Choose("accountlogin");
            Await(NetManager.IsEnterMain);
        }
    }

    [Fact]
    public void A_payment_that_the_way_back_to_the_title_cuts_short_does_not_block_the_next()
    {
        EnterHub();
        OpenFromHub(MainMenu.Entries.TopUp);
        Keys(Key.Return);
        Choose("notice.YesBtn");
        Assert.StartsWith("模拟支付", FrontName);
        NetManager.BacktoStart();
        Host.Step();
        // The flag must be given back although the payment never finished, or the next one could
        // not begin.
        Assert.True(Rivizide.GetInstance().cancontrol);
    }

    [Fact]
    public void From_the_login_button_it_is_less_than_three_seconds_of_frames_into_the_game()
    {
        // The limit is in frames, not in seconds on the clock, so a slow machine does not fail the
        // test.
        const int MostFrames = 3 * Time.FramesPerSecond;
        Server.State.MaxCharacterCount = 1;
        // First a new player, who arrives in the opening guide, then the same one as a veteran,
        // who arrives in the hub with a full save to load.
        Assert.InRange(FramesUntil(() => Guide00.Current != null), 1, MostFrames);
        Staging.Veteran();
        RestartOnline();
        Assert.InRange(FramesUntil(() => Hub != null), 1, MostFrames);

        int FramesUntil(Func<bool> isThere)
        {
            NetPace.Frame = NetPace.TimeOut; // a frame for each round trip, however busy the machine is
            OpenTitle();
            // The focus is moved before the count starts, so only the wait after the press is
            // measured.
            MoveTo(Title.gcom.Child("accountlogin"));
            int pressed = Time.Frame;
            Keys(Key.Return);
            Await(() => isThere() && LoadingPanel.Current == null);
            return Time.Frame - pressed;
        }
    }

    /// <summary>
    /// In turn: no answer, no JSON, a refusal, an empty list of servers, and a server whose port is
    /// above the highest possible, 65535. Each must end in the same question.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("<html>")]
    [InlineData("""{"status":false}""")]
    [InlineData("""{"status":true,"data":{"vistortype":0,"version":1,"forceupdate":0,"serverlist":[]}}""")]
    [InlineData("""
        {"status":true,"data":{"vistortype":0,"version":1,"forceupdate":0,"statistic":0,"time":1,"showprivate":0,
         "serverlist":[{"loginip":"127.0.0.1","gameport":70000}]}}
        """)]
    public void Without_a_configuration_the_player_may_try_again_or_quit(string? reply)
    {
        Server.Mischief.WebReplies[GameInfo] = reply;
        OpenTitle();
        Assert.Equal("服务器连接失败\n是否再次尝试?", FrontName);
        Keys(Key.Return);
        Await(() => HttpLoadingPanel.Current.IsShow());
        // The waiting panel is up but still transparent, so a quick answer brings no flicker.
        Assert.Equal(0, HttpLoadingPanel.Current.gcom.Alpha);
        Assert.Equal("服务器连接失败\n是否再次尝试?", FrontName);

        // Without the entry the server answers as usual, and the next attempt leads to the title.
        Server.Mischief.WebReplies.Clear();
        Keys(Key.Return);
        Settle();
        Assert.Equal("wxlogin", Focused!.Name);
        Assert.False(Runtime.QuitRequested);
    }

    [Fact]
    public void A_release_that_is_too_old_can_only_quit()
    {
        Server.State.OldestRelease = new(99);
        OpenTitle();
        Assert.Equal("游戏版本过低\n请前往商店更新至最新版", FrontName);
        // Escape leaves no way past this dialog: it quits as well.
        Keys(Key.Escape);
        Await(() => Runtime.QuitRequested);
    }

    [Fact]
    public void Where_no_visitors_are_let_in_the_focus_begins_on_WeChat_and_a_single_character_enters_at_once()
    {
        EnterHub(LoginType.Phone);
        RestartOnline();
        Server.State.VisitorType = -1;
        Server.State.MaxCharacterCount = 1;
        // A newer release exists, but the oldest one allowed is unchanged, so this player still
        // gets in.
        Server.State.NewestRelease = new(99);
        // The remembered way in is the one whose button is hidden, so the focus has to go
        // elsewhere.
        Settings.Set(StartPanel.LastLoginSetting, (int)LoginType.Vistor);
        OpenTitle();
        Picture("title-no-visitors");
        Assert.Equal(("wxlogin", false), (Focused!.Name, Title.gcom.Child("visitorlogin").Visible));
        Choose("accountlogin");
        AwaitHub();
        Assert.Equal((int)LoginType.Phone, Settings.Get(StartPanel.LastLoginSetting));
        Await(() => Save.payrewardsaves.Count > 0);
        // The pattern fits a list of exactly one report, so a login that is reported twice never
        // meets it.
        Await(() => Server.Reports is [{ Kind: "user_login" }]);
    }

    [Fact]
    public void A_save_from_a_later_release_is_refused_and_a_new_character_does_not_inherit_it()
    {
        EnterHub();
        // The save is stored as if a game of release 99.0 had written it; after the restart the
        // client has to recognise it as too new.
        Config.releaseVer = "99.0";
        Save.ResetSaveDataVersion(new(1, 3));
        RestartOnline();
        OpenTitle();
        Choose("accountlogin");
        Await(() => CharacterListPanel.Current != null);
        Keys(Key.Return);
        AwaitDialog("此角色的版本与当前游戏版本不一致,请前往商店更新至最新版");
        // A refusal must also drop the link, so that the next login starts afresh.
        Assert.True(NetManager.IsDisconnected(act: false));

        Keys(Key.Return);
        Choose("accountlogin");
        Await(() => CharacterListPanel.Current != null);
        Keys(Key.Down, Key.Return);
        Await(NetManager.IsEnterMain);
        // The second character starts with no cleared level, although the veteran's save was
        // loaded just before it.
        Assert.Equal((2, 0), (Server.State.Characters.Count, Save.GetLastedClearLevelId()));
    }

    [Fact]
    public void Binding_before_entering_moves_the_character_and_leaves_its_save_alone()
    {
        Save.SetUID("a-visitor");
        Enter("a-visitor", LoginType.Vistor);
        Staging.Veteran();
        RestartOnline(user: null);
        var character = Server.State.Characters.Single();
        // Copied before the binding, as the character's own entries could change under the
        // comparison.
        string[] stored = [.. character.Entities.Select(entity => entity.Content)];
        OpenTitle();
        Choose("visitorlogin");
        Await(() => VistorChoosePanel.Current != null);
        Choose("wxlogin");
        // The platform has no account to offer yet, so the first attempt fails, and the player
        // must get back to a working title without a link.
        AwaitDialog("登录失败NoAccount");
        Keys(Key.Return, Key.Escape);
        Assert.Same(Title, Front);
        Assert.True(NetManager.IsDisconnected(act: false));

        Tavik.Instance.Account = new("Success", "7", 20);
        Choose("visitorlogin");
        Await(() => VistorChoosePanel.Current != null);
        Choose("wxlogin");
        AwaitDialog("绑定成功\n请重新登录游戏");
        RestartOnline();
        // Account 7 becomes wx_7 on the same character, while the client forgets the visitor's id.
        Assert.Equal(("wx_7", Game.Account.NoUid), (character.Account, Account.uid));
        Assert.Equal(stored, character.Entities.Select(entity => entity.Content));
    }

    [Fact]
    public void The_policy_must_be_read_once_and_announcements_and_release_notes_follow()
    {
        // The title is too long and the text full of unfinished tags; neither may keep the panel
        // from showing.
        Server.State.Announcements.Add(new("很长的标题会缩小很长的标题", "[color=#坏[b][size=x]没有收尾的标记<img src="));
        Startup.ShowFirstScreen();
        var policy = Assert.IsType<AnnoucePanel>(Front);
        Picture("policy");
        Keys(Key.Escape);
        Assert.Equal("请先继续往下完成阅读", FrontName);
        Keys(Key.Return, Key.Right);
        // Scrolls on until the focus reaches the button; the limit of 20 ends the loop if it never
        // does.
        for (int left = 20; left > 0 && Focused!.Name != "ok"; left--) Keys(Key.Down);
        Keys(Key.Escape);

        // The policy and the announcements share one panel type, so only a different object shows
        // that the next one has come.
        Await(() => AnnoucePanel.Current is { } next && next != policy);
        Assert.Equal("客栈开张", TextOf(Front, "list.title"));
        Keys(Key.Down);
        Assert.Equal("见面礼", TextOf(Front, "list.title"));
        Picture("announcements");
        Keys(Key.Down, Key.Down, Key.Return);
        Assert.IsType<NoticeHeroLevelPanel>(Front);
        Keys(Key.Escape);
        Settle();
        Picture("title-with-policy");
        Assert.Empty(Unreachable(Title));

        Server.State.Announcements.Clear();
        Choose("annoucebtn");
        Assert.Equal("目前没有公告", FrontName);
        Keys(Key.Return);
        // A broken reply must leave the title usable, without any panel in front.
        Server.Mischief.WebReplies[Announcements] = "{";
        Choose("annoucebtn");
        Assert.Same(Title, Front);

        RestartOnline();
        Startup.ShowFirstScreen();
        // The policy was read before the restart and there are no announcements, so nothing comes
        // before the title.
        Assert.IsType<StartPanel>(Front);
    }

    [Fact]
    public void Offline_the_release_notes_greet_the_first_five_starts_and_OK_leads_through_them()
    {
        var greeted = new List<bool>();
        for (int start = 0; start < 6; start++)
        {
            // The settings outlast a restart, and with them the count of greetings: five starts
            // show the notes, the sixth does not.
            Restart();
            Startup.ShowFirstScreen();
            greeted.Add(Front is NoticeHeroLevelPanel);
            Assert.True(Time.Real < 1.5f, "it must not await calm where nobody has pressed anything");
            if (start == 0) Picture("welcome");
            // Return alone must lead to the title, with at most 8 presses, however many pages the
            // notes have.
            for (int left = 8; left > 0 && Front != Title; left--) Keys(Key.Return);
            Assert.Same(Title, Front);
        }
        Assert.Equal([true, true, true, true, true, false], greeted);
    }

    [Fact]
    public void The_developers_keys_switch_the_channel_and_a_dead_clock_does_not_hold_the_start_up()
    {
        EnterHub();
        RestartOnline();
        Server.State.MaxCharacterCount = 1;
        // The clock's service gives no answer, and the start must go on without it.
        Server.Mischief.WebReplies["/time.php"] = null;
        OpenTitle();
        // Eight times Left and four times Enter on the keypad make up the sequence that changes
        // the channel to dev.
        Host.Press([.. Enumerable.Repeat(Key.Left, 8), .. Enumerable.Repeat(Key.KeypadEnter, 4)]);
        Assert.Equal("dev", Tavik.Instance.TavikChannelName);
        // The switch may bring the title up anew, so the login waits until it is there and nothing
        // is loading.
        Await(() => Title != null && LoadingPanel.Current == null);
        Choose("accountlogin");
        AwaitHub();
        Assert.StartsWith("账号:P_tester\n", TextOf(Hub, "diagnosis.loginaccount"));
    }
}
