/*
 * Plays ranked matches from the lobby through the search and the fight to the standings and the
 * settlement, including the ways to leave early. EnterMatch brings a test into the fight, PlayOn
 * takes one step of a simple player, and AwaitKeys waits until a screen takes keys again. The
 * search goes through the states searching, found, ready and final, and the tests compare these
 * names. A match leaves its place in Account.midQuitPositionInfo with a mark for settled, which is
 * why Restart can come at different moments and the result still has to be booked once. Fixed
 * seeds make the fights repeatable.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ranked;

public sealed class MatchTests : RankedTest
{
    [Fact]
    public void A_whole_match_is_played_by_keys_from_the_lobby_to_its_settlement()
    {
        Rng.Seed(5);
        EnterMatch();
        Assert.Equal(5, Match.fieldlist.Count);
        AwaitKeys();
        int rounds = 0;
        while (BattleResultPanel.Current == null)
        {
            // Noted before the step, so that the last round played is still known when the
            // standings have come.
            rounds = Match.round;
            // Bounds the loop, so a match that gets stuck fails with a message instead of hanging
            // the run.
            Assert.True(Time.Real < 3600, "The match does not end");
            PlayOn();
            AwaitKeys();
        }

        Assert.True(rounds > 4);
        int place = Account.midQuitPositionInfo[0];
        Assert.NotEmpty(Save.rankHistory[^1].recordInfo.battleRecordHeroInfo.heroIds);
        Picture("standings-live");
        Assert.Empty(Unreachable(Front));
        Press("confirmBtn");
        Until(() => Lobby != null, seconds: 1);
        Assert.Contains("RankChangePanel", ConfirmUntil<BattleReadyPanel>());
        // The place is kept and the second number goes from 0 to 1, which marks it as settled.
        Assert.Equal([place, 1], Account.midQuitPositionInfo);
        Assert.Equal(1, Account.rankCount);
        // A tier is 100 points wide and the player began at the bottom of the first. A gain of 65
        // makes (1 - 1) * 100 + 65, while a loss cannot take the total below 0.
        Assert.Equal(Math.Max(0, Assert.Single(Save.rankHistory).addScore), (Account.rank - 1) * 100 + Account.score);
        Press("historyRecordBtn");
        Assert.Equal(place - 1, Front.gcom.List("historyRecordList")[0].Controller("RankPosition").Index);
        BackTo(Lobby);
        Press("topRankBtn");
        // The last window of the board begins at place Count - 5, so the player's row is the place
        // minus that. With 120 opponents, place 121 is row 6 and place 118 is row 3. Higher up the
        // window moves along and the player stays in row 3, the middle one.
        Assert.Equal(Account.nickname, TextOf($"n14.otherRank{Math.Max(3, Data.GetMyRank() - Save.aisave.Count + 5)}.name"));
        BackTo(MainMenu.Current);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_eliminated_player_is_last_whether_leaving_at_once_or_watching_to_the_end(bool watches)
    {
        Rng.Seed(2);
        StandAt(12, 5);
        EnterMatch();
        // With one point against eight the player is the first to fall, and so comes fifth.
        foreach (var field in Match.fieldlist) field.hp = field == Mine ? 1 : 8;
        Until(() => Panel.gcom.Child("record").ActiveInScene, seconds: 600);
        // Whoever is already eliminated leaves without a fine.
        Assert.Equal(0, RankSettlement.LeavingFine);
        if (!watches) Press("record");
        Until(() => BattleResultPanel.Current != null, seconds: 1200);
        Pass(.5f);
        Picture($"standings-lost-{watches}");

        ConfirmUntil<RankChangePanel>();
        Assert.Equal(5, Assert.Single(Save.rankHistory).recordInfo.rankPosition);
        // The last place costs 16 points, more than the 5 there are. The protection is used up
        // instead of the tier, so rank 12 stays with score 0. The match counts for the week in
        // both cases.
        Assert.Equal((12, 0, 0, 1), (Account.rank, Account.score, Account.protect, Account.rankCount));
    }

    [Fact]
    public void Giving_up_leaves_the_places_above_open_and_is_settled_once_after_a_restart_on_the_standings()
    {
        StandAt(12, 50);
        EnterMatch();
        AwaitOffer();
        PausePanel.GetInstance().Show(true);
        Assert.Contains("第5名[/color]结算，另扣20分。", PausePanel.Current!.gcom.Text("pauseScaler.note").FilledText);
        Press("pauseScaler.exitBtn");
        // The question has its refusal under the focus; Left moves to the consent.
        Keys(Key.Left, Key.Return);
        var rows = Assert.IsType<BattleResultPanel>(Front).gcom.List("battleResultScaler.positionList");
        // Only the last row, the player's own, is filled in. The four above are still being fought
        // for and show their other page.
        Assert.Equal([1, 1, 1, 1, 0], Enumerable.Range(0, 5).Select(i => rows[i].Controller("showInfo").Index));
        AssertHears("defeat");
        Choose(rows[4]);
        Assert.Equal(Account.nickname, TextOf("nicknameText"));

        // The standings were already on the screen when the program ended, so the lobby goes on
        // with the change of rank and does not show them again.
        Restart();
        OpenLobby();
        Assert.Equal(["RankChangePanel"], ConfirmUntil<BattleReadyPanel>());
        AssertLeftInLastPlace();
    }

    [Fact]
    public void A_match_in_which_the_program_was_closed_is_settled_once_from_its_record()
    {
        StandAt(12, 50);
        EnterMatch();
        Restart();
        OpenLobby();
        // Here the standings were never seen, so they are built from the saved record and come
        // first. After the second restart nothing is left to show.
        Assert.Equal(["BattleResultPanel", "RankChangePanel"], ConfirmUntil<BattleReadyPanel>());
        Restart();
        OpenLobby();
        Assert.Same(Lobby, Front);
        AssertLeftInLastPlace();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_victory_is_celebrated_before_the_standings(bool isClosedOnIt)
    {
        Rng.Seed(1);
        EnterMatch();
        AwaitOffer();
        Mine.hp = 99;
        foreach (var rival in Match.fieldlist.Where(field => field != Mine)) rival.hp = 1;
        // Nine more copies of each of the first two cards make the player strong enough to win
        // with the simple moves of PlayOn.
        foreach (var card in Mine.player.cardlist.Take(2).SelectMany(card => Enumerable.Repeat(card, 9)))
            Mine.AddCard(new HandCard(card), true);
        while (VictoryPanel.Current == null)
        {
            // Standings without a victory before them mean that the player lost, and waiting any
            // longer would be useless.
            Assert.True(Time.Real < 3600 && BattleResultPanel.Current == null, "The match is not won");
            PlayOn();
            AwaitKeys();
        }
        Pass(1);
        Picture("victory");
        // Closed on the celebration, the program must show it again from the lobby, before the
        // standings.
        if (isClosedOnIt)
        {
            Restart();
            OpenLobby();
        }

        Assert.Equal(["VictoryPanel"], ConfirmUntil<BattleResultPanel>());
        AssertHears("victory");
        ConfirmUntil<RankChangePanel>();
        AssertHears(BattleReadyPanel.Music);
        Assert.Equal(1, Assert.Single(Save.rankHistory).recordInfo.rankPosition);
        // The match counts once, and its first place brings two chests, with or without the
        // restart.
        Assert.Equal((1, 2), (Account.rankCount, Save.GetBoxCount()));
    }

    /// <summary>
    /// Three presses: the first makes ready, the second comes .2 seconds later and is ignored, the
    /// third follows after another .5 seconds and is taken as a wish to withdraw.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_press_too_many_does_not_take_the_readiness_back_and_one_half_a_second_later_does(bool byMouse)
    {
        OpenLobby();
        Keys(Key.Return);
        Pass(1);
        Press();
        Host.Run(.2f);
        Press();
        Assert.Equal("ready", Search.GetControllerNowName("state"));
        Host.Run(.5f);
        Press();
        Assert.NotEqual("ready", Search.GetControllerNowName("state"));

        void Press()
        {
            if (byMouse) Host.Click(Search.gcom.Child("ready").RootCenter);
            else Host.Press(Key.Return);
        }
    }

    [Fact]
    public void Back_withdraws_the_readiness_before_it_gives_up_the_search()
    {
        // Four chests take up all the room there is, so the search is also tried without space for
        // a prize.
        for (int i = 0; i < 4; i++) Save.GetBox(BoxType.WoodBox);
        OpenLobby();
        Keys(Key.Return);
        Pass(1.4f);
        Picture("searching");
        Keys(Key.Return);
        Assert.Equal("ready", Search.GetControllerNowName("state"));
        Host.Press(Key.Escape);
        Assert.Equal("searching", Search.GetControllerNowName("state"));
        Pass(1);
        Keys(Key.Right);
        Pass(.4f);
        Picture("decks");
        Keys(Key.Left, Key.Return, Key.Escape);
        // Opponents have been found in the meantime, so withdrawing leads back to found and no
        // longer to searching.
        Assert.Equal("found", Search.GetControllerNowName("state"));
        Keys(Key.Escape, Key.Left, Key.Return);
        Assert.Same(Lobby, Front);
        Assert.Null(NormalCountdownPanel.Current);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_last_seconds_before_a_match_can_still_be_left_but_do_not_wait_for_the_answer(bool leaves)
    {
        OpenLobby();
        Keys(Key.Return);
        Until(() => Search.GetControllerNowName("state") == "found");
        Keys(Key.Return);
        Until(() => Search.GetControllerNowName("state") == "final");
        Keys(Key.Escape);
        Assert.Equal("是否退出匹配", FrontName);
        Picture("leave-at-last");
        if (leaves)
        {
            Keys(Key.Left, Key.Return);
            // Longer than the countdown still had to run, so a match that was not really cancelled
            // would have begun by now.
            Pass(8);
            Assert.Same(Lobby, Front);
        }
        // After leaving there is nothing to wait for. Otherwise the question stays unanswered, and
        // the match must begin regardless.
        Until(() => leaves || Match.battleprogress == BattleProgress.FIGHTING);
        // A saved match exists only if the fight began, and the open question has been removed in
        // both cases.
        Assert.Equal((!leaves, 0), (Account.midQuitInfo != null, Ui.noticelist.Count));
    }

    [Fact]
    public void An_opponent_has_one_name_rank_and_place_wherever_it_is_met()
    {
        StandAt(12, 50);
        var opponents = Data.ailist.Where(ai => ai.rank is 12 or 13).Take(4).ToList();
        // The player takes the name of an opponent, so what the screens show has to be the name in
        // the saved ladder, not the one in the table.
        Save.SetNickName(opponents[0].name);
        Rng.Seed(3);
        Save.UpdateAISaves();
        // At least one opponent must have moved away from its rank in the table; otherwise a
        // screen that reads the table would pass as well.
        Assert.Contains(opponents, ai => Save.GetAISaveByRankID(ai.id)!.rank != ai.rank);

        OpenLobby();
        BattleMatchPanel.GetInstance().Refresh(5, [.. opponents]);
        Until(() => Search.GetControllerNowName("state") == "found");
        var standings = opponents.Select(ai => Save.GetAISaveByRankID(ai.id)!);
        int mine = Data.GetMyRank();
        // The saved places leave the player out, so from the player's place on they shift by one.
        // With the player at 61, a saved 60 is shown as 60 and a saved 61 as 62. Both sides are
        // sorted because the seats are in no promised order.
        Assert.Equal(
            standings.Select(ai => (ai.name, Data.getRankInfoByID(ai.rank).name, ai.ranknum < mine ? ai.ranknum : ai.ranknum + 1)).Order(),
            Enumerable.Range(0, 4).Select(i => Search.gcom.Component($"ai{i}")).Select(Shown).Order());

        string namesake = Save.GetAISaveByRankID(opponents[0].id)!.name;
        PlayerDetailPanel.GetInstance().Refresh(isPlayer: false, opponents[0].id);
        Assert.Equal(namesake, TextOf("nicknameText"));
        Press("showCardGroupBtn");
        Assert.Contains(namesake, TextOf("WhoseCardGroupText"));
        Keys(Key.Escape);
        Press("showRuneGroupBtn");
        Assert.Contains(namesake, TextOf("ainame"));

        static (string, string, int) Shown(UiComponent banner) => (banner.Title, banner.Text("rankInfoText").Text,
            int.Parse(string.Concat(banner.Text("rankPositionText").FilledText.Where(char.IsDigit))));
    }

    [Fact]
    public void An_OK_too_many_does_not_take_back_that_he_is_ready()
    {
        OpenLobby();
        Keys(Key.Return);
        Until(() => Search?.GetControllerNowName("state") == "found");
        MoveTo(Search.gcom.Child("ready"));
        Host.Press(Key.Return);
        PressOnceTooOften();
        Assert.Equal("ready", Search.GetControllerNowName("state"));
    }

    [Fact]
    public void When_time_is_up_a_deck_with_a_gap_is_put_back_and_nothing_delays_the_start()
    {
        int page = Account.DeckId;
        var deck = Save.GetCardGroupHeroIdList(page);
        OpenLobby();
        Keys(Key.Return);
        Pass(3);
        Press("team");
        Assert.IsType<TeamChoosePanel>(Front);
        // Hero 0 in the first slot is the gap.
        Save.UpdateCardGroupInfo(0, page, Save.CardPageIndex(page)[0].Index);
        // Goes on to the next of three pages, from 1 to 2 and from 3 to 1. That page gets a gap
        // too, so both the page and its cards have to be restored.
        Account.DeckId = page % 3 + 1;
        Save.UpdateCardGroupInfo(0, Account.DeckId, Save.CardPageIndex(page)[0].Index);
        // A lesson, a hero's card and an unlocking panel are piled up over the search. All of it
        // has to be gone when the last seconds begin.
        QuickGroupGuide.Start();
        CardMenuPanel.OpenOnHero(0);
        CardUnLockPanel.GetInstance().Open(CardFeature.Treasure); // its closing begins a lesson

        // Jumps to ten seconds before the end of the waiting time instead of playing through it.
        Clock += TimeSpan.FromSeconds(Config.matchWaitTime - 10);
        Until(() => Search.GetControllerNowName("state") == "final");
        Assert.Same(Search, Front);
        Assert.Empty(GuideBase.Running);
        Assert.Equal(page, Account.DeckId);
        Assert.Equal(deck, Save.GetCardGroupHeroIdList(page));
        Assert.Contains("当前卡组未填满，已替换为调整前的卡组", Toasts);
        Pass(.5f);
        Picture("final");
        // Neither presses on ready nor Escape may stop or prolong the last countdown, which has to
        // end within 4.6 seconds.
        Search.ReadyClickEvent();
        Search.ReadyClickEvent();
        Keys(Key.Escape);
        Until(() => Search == null, seconds: 4.6f);
        Until(() => Match.battleprogress == BattleProgress.FIGHTING);
    }

    static void AssertLeftInLastPlace()
    {
        // The last place costs 16 points and leaving adds the score of MidClose. With the 20
        // points that the pause panel announces the loss is -36, and 50 becomes 14. A match that
        // was left does not count for the week.
        int loss = -16 + Data.GetBattleAchievementInfo(BattleAchievementType.MidClose)!.score;
        Assert.Equal((50 + loss, 0), (Account.score, Account.rankCount));
        Assert.Equal(loss, Assert.Single(Save.rankHistory).addScore);
    }
}
