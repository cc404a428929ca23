/*
 * Drives the ranked lobby through its screens by keys and clicks, on the helpers of RankedTest. A
 * test first shapes the account (StandAt, FinishAt, the weekly counters, the clock), because
 * opening the lobby is what settles, pays and announces. OpenLobby then leaves either the lobby or
 * the first pending panel in front, and ConfirmUntil names what came before the lobby had the
 * keys. Time moves only as the test passes it or sets Clock, so changes of day and week can be
 * forced.
 */
namespace Lampshore.Tests.Ranked;

public sealed class LobbyTests : RankedTest
{
    [Fact]
    public void Every_page_opens_from_the_lobby_and_leads_back()
    {
        StandAt(18, 64);
        // Played from oldest to newest. The history page lists the newest first, so the scores
        // come back as +45, +0, -8.
        foreach (var (place, score) in ((int, int)[])[(5, -8), (4, 0), (1, 45)])
        {
            FinishAt(place);
            Save.SetRankHistoryAddScore(score);
        }
        // The second number marks the last place as settled. FinishAt leaves it at 0, and with
        // that the lobby would open on the settlement of the match instead of on itself.
        Save.UpdateMidQuitPositionInfo(1, 1);
        OpenLobby();
        Keys(Key.Down);
        Assert.Equal("historyRecordBtn", Focused!.Name);
        Keys(Key.Up);
        Assert.Equal("startMatchBtn", Focused.Name);
        Assert.Empty(Unreachable(Lobby));

        foreach (string door in (string[])["RankNoteBtn", "topRankBtn", "SeasonRewardBtn"])
        {
            Press(door);
            Assert.NotSame(Lobby, Front);
            Keys(Key.Down, Key.Down);
            Pass(.4f);
            Picture(door);
            Click(Front.control.backBtn);
            Assert.Same(Lobby, Front);
        }
        Press("historyRecordBtn");
        Assert.Equal(["+45", "+0", "-8"], Enumerable.Range(0, 3).Select(i => TextOf($"historyRecordList#{i}.addScoreText")));
        // Three matches are on record, yet the list has six rows.
        Assert.Equal(6, Front.gcom.List("historyRecordList").ItemCount);
        BackTo(MainMenu.Current);
        Assert.Equal("BattleBtn", Focused!.Name);
    }

    [Fact]
    public void The_week_pays_its_first_unpaid_tier_once_and_then_begins_anew()
    {
        for (int i = 0; i < 3; i++) Save.IncRankWeeklyRewardCount();
        // Read before the lobby opens, since opening it already pays the reward.
        int coins = Account.coin + Data.GetRankRewardList(1)[0].rewards[0].count;
        OpenLobby();
        Assert.Equal(["RewardPubPanel"], ConfirmUntil<BattleReadyPanel>());
        Assert.Equal((coins, 3), (Account.coin, Account.rankGain));
        Assert.True(Lobby.gcom.Component("rankReward1").Controller("state").IsOn);
        Pass(3);
        Picture("week-paid");

        StandAt(25, 0);
        // The week is over at the very moment of rankTime, not only after it. The new week takes
        // its tier from the rank held now (25), sets the count to 0 and ends seven days later at
        // four o'clock.
        Clock = Account.rankTime;
        Pass(.2f);
        Assert.Equal((25, 0, Clock.Date.AddDays(7).AddHours(4)), (Account.rankDan, Account.rankCount, Account.rankTime));
        Assert.False(Lobby.gcom.Component("rankReward1").Controller("state").IsOn);

        Clock -= TimeSpan.FromDays(300); // it had run ahead, and must not hold the next week up
        Pass(.2f);
        Clock += TimeSpan.FromDays(7);
        Pass(.2f);
        Assert.Equal(TimeUtil.GetToday().AddDays(7).AddHours(4), Account.rankTime);
    }

    /// <summary>
    /// The highest rank ever reached is 40, but the player stands at 11. The reward at index 3 is
    /// refused all the same, so the present rank decides and not the highest.
    /// </summary>
    [Fact]
    public void A_big_rank_pays_once_and_only_when_it_is_held()
    {
        StandAt(11, 0, highest: 40);
        OpenLobby();
        Assert.False(Lobby.gcom.Child("n371").Visible);
        Press("SeasonRewardBtn");
        var screen = Front;
        var list = screen.gcom.List("bigRankRewardList");
        Assert.Same(list[2].Child("gainButton"), Focused);

        int coins = Account.coin + Data.bigRankRewardList[2].rewardList[0].count;
        Keys(Key.Return);
        // A second claim of the same reward and a claim of one that is out of reach. Both must
        // leave the coins and the flags as the first claim left them.
        list[2].Child("gainButton").Click();
        list[3].Child("gainButton").Click();
        BackTo(screen);
        Assert.Equal(coins, Account.coin);
        Assert.Equal([false, false, true, false], Account.bigReward.Take(4));
        Assert.Empty(Unreachable(screen));
    }

    [Fact]
    public void The_first_visit_is_explained_and_leaves_the_focus_on_the_start()
    {
        OpenHub();
        // Sets the lesson back to its beginning. It has to happen before the lobby is chosen,
        // because entering the lobby starts it.
        Lessons.Ranked.Set(0);
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Ranked));
        Assert.Equal(3, FollowLesson().Count);
        AssertNow(Lessons.Ranked.IsOver);
        Assert.Equal("startMatchBtn", Focused!.Name);
    }

    [Fact]
    public void A_reset_of_the_rank_is_told_once()
    {
        Settings.Set("ResetRank0", 1);
        OpenLobby();
        Assert.Equal("您的段位已重置，可以再次领取段位奖励", FrontName);
        BackTo(MainMenu.Current);
        // The focus is still on the ranked entry, so one key enters again, this time without the
        // message.
        Keys(Key.Return);
        Assert.Same(Lobby, Front);
    }

    /// <summary>
    /// The seven rows begin at place 4 at the earliest, so a player at the top sees 4 to 10. In the
    /// middle the player has the fourth row: 58 to 64 surround place 61. At the bottom the window
    /// stops at 115 to 121.
    /// </summary>
    [Theory]
    [InlineData(40, 100, 4)]
    [InlineData(20, 99, 58)]
    [InlineData(1, -1, 115)]
    public void The_leaderboard_opens_around_the_player(int rank, int score, int firstPlace)
    {
        StandAt(rank, score);
        OpenLobby();
        Press("topRankBtn");
        var board = Front;
        Assert.Equal(Enumerable.Range(firstPlace, 7), Places());
        Picture($"leaderboard-{rank}");
        Keys(Key.Left);
        Assert.Equal(Enumerable.Range(4, 7), Places());
        Assert.Empty(Unreachable(board));

        Press("topRank1");
        // The names of the top places count from zero, so topRank1 is the second place.
        Assert.Equal("2", TextOf("rankText"));
        Assert.Equal("6/6", TextOf("chessPlayerCollectionText"));
        Assert.Equal(board.gcom.Text("topRank1.name").Text, TextOf("nicknameText"));
        Press("showCardGroupBtn");
        Assert.False(Assert.IsType<CardGroupPanel>(Front).isPlayer);
        Keys(Key.Escape);
        Press("showRuneGroupBtn");
        Assert.IsType<RuneGroupPanel>(Front);
        BackTo(Lobby);

        IEnumerable<int> Places() => Enumerable.Range(0, 7).Select(i => int.Parse(TextOf($"n14.otherRank{i}.position")));
    }

    [Theory]
    [InlineData(20, 3, 12)]
    [InlineData(20, 30, 31)]
    [InlineData(40, 1, 7)]
    public void A_climb_passes_the_overtaken_and_comes_before_the_weekly_reward(int rank, int places, int rows)
    {
        StandAt(rank, 100);
        Save.IncRankWeeklyRewardCount();
        int place = Data.GetMyRank();
        // A larger number is a worse place, so this pretends that the player stood that many
        // places lower before the match.
        Manager.beforeBattleRank = place + places;
        OpenLobby();
        var list = Assert.IsType<TopChangePanel>(Front).gcom.List("list");
        Pass(.4f);
        Picture($"climb-{places}");
        Assert.Equal((rows, $"{place}"), (list.ItemCount, TextOf("self.position")));
        // The row below the player is at the index of the player's own place, up to 7. At place 2
        // it is row 2 and shows 3; at place 50 it is row 7 and shows 51.
        Assert.Equal($"{place + 1}", list[Math.Min(place, 7)].Text("position").Text);
        Assert.Equal(["TopChangePanel", "RewardPubPanel"], ConfirmUntil<BattleReadyPanel>());
    }

    [Fact]
    public void The_ladder_of_a_new_day_is_no_climb()
    {
        StandAt(20, 100);
        OpenHub();
        Manager.beforeBattleRank = Data.GetMyRank() + 30; // of a match that brought no climb
        // A list of its own, so a reordering of the ladder cannot change what is compared later.
        var ladder = Save.aisave.ConvertAll(opponent => opponent.id);
        Clock = Clock.AddDays(1);
        Pass(.2f);
        // Makes sure that the ladder really changed overnight; otherwise the missing climb would
        // prove nothing.
        Assert.NotEqual(ladder, Save.aisave.ConvertAll(opponent => opponent.id));
        BackTo(MainMenu.Current);
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Ranked));
        Assert.Same(Lobby, Front);
    }
}
