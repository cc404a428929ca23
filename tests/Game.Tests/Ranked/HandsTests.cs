/*
 * Plays the ranked arena through its screens: by mouse from the lobby to a match and back, by
 * mouse through the rewards of a promotion, by random input, and with a payment open when a match
 * begins. Each test prepares rank and save first and then opens the lobby, by ClickIntoLobby where
 * the mouse must do everything. Tap takes the names of elements and clicks them in order, so each
 * name must be reachable once the one before has been clicked.
 */
namespace Lampshore.Tests.Ranked;

/// <summary>The arena for a player with a mouse, and for one who presses anything.</summary>
public sealed class HandsTests : RankedTest
{
    [Fact]
    public void The_mouse_alone_finds_a_match_and_leaves_its_standings()
    {
        StandAt(12, 50);
        ClickIntoLobby();
        Tap("startMatchBtn");
        // Short enough that the search is still on and its drums are beating; the search is then
        // cancelled and started anew.
        Pass(.65f);
        Assert.True(Front.gcom.Transition("beat").IsPlaying);
        Picture("drums");
        Tap("CloseBtn", "notice.YesBtn", "startMatchBtn");
        Pass(2.5f);
        Tap("team");
        Click(Assert.IsType<TeamChoosePanel>(Front).control.backBtn);
        Tap("ready");
        Until(() => Match.battleprogress == BattleProgress.FIGHTING, seconds: 30);
        AwaitOffer();
        PausePanel.GetInstance().Show(true);
        Tap("pauseScaler.exitBtn", "notice.YesBtn", "battleResultScaler.positionList#4");
        Assert.IsType<PlayerDetailPanel>(Front);
        Assert.Equal("1/6", TextOf("chessPlayerCollectionText"));
        Tap("closeBtn", "confirmBtn");
        Assert.IsType<RankChangePanel>(Front);
        Tap("confirmBtn");
        // The very same lobby must be in front again, with no result panel left above it.
        Assert.Same(Lobby, Front);
    }

    [Fact]
    public void The_mouse_alone_takes_all_that_a_promotion_brings()
    {
        StandAt(5, 95);
        for (int i = 0; i < 4; i++) Save.GetBox(BoxType.WoodBox);
        Save.AddDiamond(500);
        FinishAt(1);
        Manager.beforeBattleRank = Data.GetMyRank();
        ClickIntoLobby();
        Assert.IsType<RankRewardPanel>(Front);
        Tap("CloseBtn");
        // Read before the box is opened, since opening it early has to cost diamonds.
        int diamonds = Account.diamond;
        Tap("box0.open", "notice.YesBtn");
        ClickBackTo(RankChangePanel.Current);
        Assert.True(Account.diamond < diamonds);
        Tap("confirmBtn", "notice.YesBtn");
        Assert.IsType<TopChangePanel>(Front);
        Tap("ok");
        ClickBackTo(Lobby);

        Tap("SeasonRewardBtn", "bigRankRewardList#1.gainButton");
        Assert.True(Account.bigReward[1]);
        ClickBackTo(Lobby);
        Tap("topRankBtn", "n14.topRankShow", "n14.otherRank0");
        Assert.Equal("4", TextOf("rankText"));
        Tap("showRuneGroupBtn");
        Assert.IsType<RuneGroupPanel>(Front);
        ClickBackTo(Lobby);

        Tap("RankNoteBtn");
        var rules = Front.gcom.Component("rankDescriptionLabel");
        // Dragging the text upwards must scroll it down, which shows that the rules are longer
        // than their window.
        Host.Drag(rules.RootCenter, rules.RootCenter with { Y = 200 }, frames: 20);
        Assert.True(rules.Scroll.Y > 0);
        ClickBackTo(MainMenu.Current);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Random_keys_and_clicks_settle_once_and_never_strand_the_player(int seed)
    {
        StandAt(5, 95);
        FinishAt(1);
        OpenLobby();
        var random = new Random(seed);
        // Return stands twice, so two presses in seven confirm something and the play gets deeper
        // into the dialogs.
        Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Return, Key.Return, Key.Escape];
        for (int move = 0; move < 900; move++)
        {
            var top = UIControlG.OpenPanels()[0];
            // Leaving the arena is allowed, but the next move opens it again, so the moves are not
            // spent in the main menu.
            if (top == MainMenu.Current) BattleReadyPanel.GetInstance().Show(true);
            else if (random.Next(4) == 0) Host.Click(new(random.Next(1920), random.Next(1080)));
            else Host.Press(keys[random.Next(keys.Length)]);
            // Stops once a match is about to begin, because playing it could change the standings
            // checked below.
            if (BattleMatchPanel.Current?.GetControllerNowName("state") is "ready" or "final") break;
        }
        BattleMatchPanel.Current?.CloseEvent();
        BackTo(MainMenu.Current);
        // A count of 1 shows that the one finished match was settled once, however often its
        // panels were opened or left.
        Assert.Equal((6, 60, 1), (Account.rank, Account.score, Account.rankCount));
    }

    [Fact]
    public void A_payment_that_the_start_of_the_match_cuts_off_does_not_block_the_next()
    {
        OpenLobby();
        Keys(Key.Return);
        Pass(3);
        MonthCardPanel.GetInstance().Open(showTip: false);
        Tap("body.SureBtn", "notice.YesBtn");
        Assert.Contains("荷包里还有", FrontName);
        // Moves the clock past the wait for a match while the payment's question is still
        // unanswered.
        Clock += TimeSpan.FromSeconds(Config.matchWaitTime);
        Until(() => Match.battleprogress == BattleProgress.FIGHTING);
        // Control must be free again for another payment, and the interrupted one must not have
        // granted the card.
        Assert.Equal((true, false), (Rivizide.GetInstance().cancontrol, Save.IsVip()));
    }

    /// <summary>
    /// Does by mouse what OpenLobby does for the other tests. Standings and save must be ready
    /// before, as rewards may already be in front on arrival.
    /// </summary>
    void ClickIntoLobby()
    {
        OpenHub();
        Click(MainMenu.Current.ButtonOf(MainMenu.Entries.Ranked));
    }
}
