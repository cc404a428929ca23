/*
 * Checks how a finished match is turned into score, rank, chests and rewards. FinishAt records an
 * unsettled place, and then either the lobby settles it and opens RankChangePanel, or a test calls
 * RankSettlement.Settle directly. Everything is booked before the show begins; the panels only
 * present it, so a restart in the middle must neither lose nor repeat anything. Ledger puts the
 * account into one line, which is compared before and after the show.
 */
using Lampshore.Tests.Tasks;
using static Lampshore.Game.BattleAchievementType;

namespace Lampshore.Tests.Ranked;

public sealed class SettlementTests : RankedTest
{
    /// <summary>
    /// In order: rank, score, protection, highest rank, matches of the week, chests, length of the
    /// history and the last change of score. "3 75 1 3 1 2 1 65" is rank 3 with 75 points, two
    /// chests and a gain of 65.
    /// </summary>
    static string Ledger => $"{Account.rank} {Account.score} {Account.protect} {Account.highestRank} {Account.rankCount} "
        + $"{Save.GetBoxCount()} {Save.rankHistory.Count} {Save.rankHistory[^1].addScore}";

    /// <summary>
    /// 10 + 65 gives 75, and 50 - 16 gives 34. From 5 points a loss of 16 uses up the protection
    /// and stops at 0; without protection it leads one tier down to 100 - 11 = 89 and gives the
    /// protection back. The fourth place changes nothing. In tier 40 a gain of 32 stops at 100.
    /// </summary>
    [Theory]
    [InlineData(3, 10, 1, 1, "3 75 1 3 1 2 1 65", "none")]
    [InlineData(12, 50, 1, 5, "12 34 1 12 1 0 1 -16", "none")]
    [InlineData(12, 5, 1, 5, "12 0 0 12 1 0 1 -16", "shielded")]
    [InlineData(11, 5, 0, 5, "10 89 1 11 1 0 1 -16", "down")]
    [InlineData(3, 10, 0, 4, "3 10 0 3 1 0 1 0", "none")]
    [InlineData(40, 90, 1, 1, "40 100 1 40 1 1 1 32", "none")]
    public void A_place_moves_the_ladder(int rank, int score, int protect, int place, string ledger, string news)
    {
        StandAt(rank, score, protect);
        FinishAt(place);
        OpenLobby();
        Assert.IsType<RankChangePanel>(Front);
        Picture($"settled-{rank}-{news}");
        Assert.Equal(ledger, Ledger);
        Assert.Equal(news, Front.GetControllerNowName("news"));
        Assert.Equal($"{Account.score} / 100", TextOf("rankInfo.scoreProgressBar.t"));

        ConfirmUntil<BattleReadyPanel>();
        // The same line again: confirming the show must not book anything further.
        Assert.Equal(ledger, Ledger);
        Assert.Equal(Data.getRankInfoByID(Account.rank).name, TextOf("rankInfo.rankText"));
    }

    [Fact]
    public void A_promotion_over_two_tiers_counts_the_twelve_best_feats_and_presents_both_tiers()
    {
        StandAt(4, 95);
        // Thirteen feats, the lowest grade first. One too many is recorded, and it stands where
        // simply taking the first twelve would keep it and lose the best.
        var feats = Data.battleachievementlist.OrderByDescending(feat => feat.grade).Take(13).Reverse().ToList();
        FinishAt(1, [.. feats.Select(feat => feat.type)]);
        // The first place brings 65 points, and Skip(1) leaves out the weakest feat.
        int total = 65 + feats.Skip(1).Sum(feat => feat.score);
        OpenLobby();
        Until(() => RankChangePanel.Current.gcom.Text("rankInfo.rankText").Text == "倔强青铜V");
        Pass(.5f);
        Picture("promotion");

        // The tier that was only passed through presents its reward too, before the one where the
        // climb ends.
        Assert.Equal("坚韧黑铁I段位奖励", Front.gcom.Title);
        Keys(Key.Return);
        Assert.Equal("倔强青铜V段位奖励", Front.gcom.Title);
        ConfirmUntil<RankChangePanel>();
        Assert.Equal($"{total}", TextOf("n29"));
        // Two tiers up cost 200 points: with a total of 150, 95 + 150 - 200 leaves 45 in tier 6.
        Assert.Equal($"6 {95 + total - 200} 1 6 1 2 1 {total}", Ledger);
    }

    /// <summary>In that tier a second place brings 20 points, which is exactly the mark of the first small reward.</summary>
    [Fact]
    public void A_mark_that_is_just_reached_counts()
    {
        StandAt(25, 10);
        FinishAt(2);
        Assert.Equal([true, true, false, false], RankSettlement.Settle()!.Prizes.Select(prize => prize.IsReached));
    }

    /// <summary>No tier of the tables gives experience, so one is made to.</summary>
    [Fact]
    public void A_level_gained_by_a_promotion_is_celebrated_and_the_lobby_follows()
    {
        const int PlentyOfExperience = 5000;
        StandAt(4, 95);
        Data.getRankInfoByID(5).rewardList.Add(new(RewardType.Exp, 0, PlentyOfExperience));
        FinishAt(1);
        int level = Account.accountlv;
        OpenLobby();
        ConfirmUntil<LvUpPanel>();
        ConfirmUntil<BattleReadyPanel>();
        // Leaves time for a late panel, which must not push itself in front of the lobby.
        Pass(3);
        Assert.IsType<BattleReadyPanel>(Front);
        Assert.True(Account.accountlv > level);
    }

    [Fact]
    public void Tiers_that_were_held_before_give_nothing_again_and_leaving_midway_does_not_count_for_the_week()
    {
        StandAt(4, 95, highest: 9);
        FinishAt(1, Rich, MidClose);
        var settlement = RankSettlement.Settle()!;
        // MidClose was recorded second but is listed first.
        Assert.Equal([MidClose, Rich], settlement.Feats.Select(feat => feat.type));
        // Tier 5 is reached again, but the highest rank was already 9, so it gives nothing.
        Assert.Empty(settlement.FirstReached);
        Assert.Equal((5, 9, 0), (Account.rank, Account.highestRank, Account.rankCount));
        // The place is marked as settled, so a second call finds nothing to do.
        Assert.Null(RankSettlement.Settle());
    }

    [Fact]
    public void Closing_the_program_during_the_show_neither_loses_nor_doubles_anything()
    {
        StandAt(4, 95);
        FinishAt(1);
        // Marks the first weekly reward as taken. It would otherwise be paid on the way and spoil
        // the sum of coins.
        Save.UpdateRankWeeklyRewardGain(1);
        int coins = Account.coin + Data.getRankInfoByID(5).rewardList[0].count + Data.getRankInfoByID(5).rewardInMiddle[0].count;
        OpenLobby();
        Pass(1);
        Host.Press(Key.Escape);
        Assert.NotNull(RankChangePanel.Current);

        Restart();
        OpenLobby();
        Assert.Same(Lobby, Front);
        // 95 + 65 makes 160, which is tier 5 with 60 points, booked once although the show was cut
        // short.
        Assert.Equal("5 60 1 5 1 2 1 65", Ledger);
        Assert.Equal(coins, Account.coin);
    }

    [Fact]
    public void A_chest_without_room_can_be_rescued_once()
    {
        // Three chests leave one place free, and the victory brings two. One is therefore left
        // over and can be rescued for diamonds.
        for (int i = 0; i < 3; i++) Save.GetBox(BoxType.WoodBox);
        Grant.Give([new(RewardType.Diamond, 0, 500)]);
        FinishAt(1);
        OpenLobby();
        var screen = Assert.IsType<RankChangePanel>(Front);
        Picture("rescue");
        Assert.Equal(4, Save.GetBoxCount());
        Keys(Key.Return);
        Assert.Equal("还有宝箱可以拯救,是否确认离开?", FrontName);
        // The focus is on staying, so Return alone keeps the screen open.
        Keys(Key.Return);

        var open = screen.gcom.Button("box3.open");
        int diamonds = Account.diamond - int.Parse(open.Text("price").Text);
        var watch = new GoalWatch([TaskType.OpenBox, TaskType.BoxOpen]);
        Choose(open);
        Agree();
        BackTo(screen);
        Assert.Empty(watch.Unmoved);
        // A second click on the rescued chest must neither ask nor charge again.
        open.Click();
        Assert.Same(screen, Front);
        Assert.Equal(diamonds, Account.diamond);
        // With nothing left to rescue the screen closes without a question.
        Keys(Key.Return);
        Assert.Null(RankChangePanel.Current);
    }

    [Fact]
    public void The_third_bad_place_in_a_row_puts_a_gift_on_offer()
    {
        Save.SetUpdateNewComerGiftCount(add: false);
        // Places 4 and 5 are bad, and the third place breaks the row. The count goes 1, 2, 0, 1,
        // 2, 3, so the offer appears only after the last match.
        foreach (int place in (int[])[4, 5, 3, 4, 5, 4])
        {
            Assert.False(Account.ncgift.IsSet());
            FinishAt(place);
            RankSettlement.Settle();
        }
        Assert.True(Account.ncgift.IsSet());
    }

    [Fact]
    public void A_record_without_the_player_and_a_place_that_does_not_exist_are_dropped()
    {
        // The record lacks the player, and place 0 is marked as unsettled. The lobby has to
        // discard both and set the mark, or they would come up again at the next visit.
        Save.UpdateMidQuitInfo(new BattleRecordInfo());
        Save.UpdateMidQuitPositionInfo([0, 0]);
        OpenLobby();
        Assert.Same(Lobby, Front);
        Assert.Null(Account.midQuitInfo);
        Assert.Equal([0, 1], Account.midQuitPositionInfo);
    }

    [Fact]
    public void A_level_that_a_tier_gives_is_shown_before_the_chests_and_gives_the_keys_back()
    {
        StandAt(4, 95);
        int level = Account.accountlv;
        // Exactly the experience that the present level needs, so the player rises by one level
        // and no more.
        Data.getRankInfoByID(5).rewardList.Add(new(RewardType.Exp, 0, (int)Data.UpNeedExp(level)));
        FinishAt(1);
        OpenLobby();
        Assert.Contains("LvUpPanel", ConfirmUntil<RankChangePanel>());
        ConfirmUntil<BattleReadyPanel>();
        Assert.Equal((level + 1, 2), (Account.accountlv, Save.GetBoxCount()));
    }

    [Fact]
    public void The_dormant_summary_names_tier_and_score()
    {
        StandAt(6, 40);
        RankResultPanel.GetInstance().Refresh(isVictory: true, gainScore: 45);
        // (?s) lets the dots run across line breaks, so only the order matters: the tier, the gain
        // of 45, then the score of 40.
        Assert.Matches("(?s)倔强青铜V.*45.*40", TextOf("rankDetailText"));
    }
}
