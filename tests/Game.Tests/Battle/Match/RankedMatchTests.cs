/*
 * Checks a ranked match from its start through preparation, fights and eliminations to the saved
 * result. The tests work on the BattleManager singleton and on static save and config data, and
 * time passes when the host is stepped or run. Start brings the match into its fighting state,
 * after which a test sets coins, hit points or progress by hand. Witness stands in for the battle
 * screen: it records what the match reports and can hold the match back. Eliminate and EndRound
 * produce a round's outcome without a real fight, so that places and rewards can be worked out in
 * advance.
 */
using static Lampshore.Game.BattleAchievementType;

namespace Lampshore.Tests.Battle;

public sealed class RankedMatchTests : GameTest
{
    readonly Witness screen = new();

    /// <summary>
    /// The match reports to the static Current, so the witness has to be in place before Start.
    /// xUnit builds a new instance for each test case, which gives it empty records.
    /// </summary>
    public RankedMatchTests() => BattleScreen.Current = screen;

    static BattleManager Match => BattleManager.GetInstance();
    static BattleField Mine => BattleField.mine;
    /// <summary>
    /// The manager's own list, not a copy. The player's field is at index 0 and the four opponents
    /// follow it.
    /// </summary>
    static List<BattleField> Fields => Match.fieldlist;

    /// <summary>How often the tasks have heard of a first or second place.</summary>
    static int TopPlaces => Save.boxtasksave.Find(task => task.GetInfo().type == TaskType.MatchTopTwo)!.Progress;

    [Theory]
    [InlineData(3, true)]
    [InlineData(4, false)]
    public void Matched_opponents_come_first_and_the_others_are_drawn_once(int rank, bool allPlayAlike)
    {
        // These two are picked for not having the degree Difficulty, which gives the last
        // assertion its meaning: at rank 3 they too must play at that degree, so it cannot come
        // from their own data.
        List<AIInfo> matched = [.. Data.ailist.Where(ai => ai.degree != (int)AIDegree.Difficulty).Take(2)];
        Start(rank, matched);
        Assert.Equal([0, matched[0].id, matched[1].id], Fields.Take(3).Select(field => field.player.aiID));
        // Five different ids mean that the two opponents drawn in addition repeat neither each
        // other nor the matched ones.
        Assert.Equal(5, Fields.DistinctBy(field => field.player.aiID).Count());
        Assert.Equal(allPlayAlike, Fields.Skip(1).All(field => field.player.degree == AIDegree.Difficulty));
    }

    [Fact]
    public void The_battles_texts_take_no_tag_from_the_players_name()
    {
        Account.nickname = "[size=90]灯";
        Start();
        Assert.DoesNotContain("[size", Mine.player.GetUbbName(60));
    }

    /// <summary>
    /// Cards dealt and drafts left add up to three in both cases: 1 + 2 at rank 10 and 0 + 3 at
    /// rank 11. The card at the beginning thus takes the place of one draft.
    /// </summary>
    [Theory]
    [InlineData(10, 1, 2)]
    [InlineData(11, 0, 3)]
    public void Everybody_in_the_lower_ranks_begins_with_a_magic_card(int rank, int cards, int draftsLeft)
    {
        Start(rank);
        Assert.All(Fields, field => Assert.Equal(cards, field.player.equipBagList.Count));
        Assert.Equal(draftsLeft, Match.magicCardFightCount);
    }

    [Fact]
    public void Pairs_share_a_board_and_in_the_lower_ranks_the_one_left_over_fights_the_player()
    {
        Start(rank: 10);
        // The pairing is made anew twenty times, so that one lucky arrangement is not enough to
        // pass.
        for (int again = 0; again < 20; again++)
        {
            Match.round = 2;
            Match.RoundStart();
            // Five fields make two pairs and one left over. In a pair the rival's rival is the
            // field itself; for the one left over it is somebody else.
            var leftOver = Assert.Single(Fields, field => field.rival.rival != field);
            Assert.Equal((Mine, true, true), (leftOver.rival, leftOver.usingSelfField, Mine.usingSelfField));
            // In a proper pair exactly one side uses its own field. The one left over is taken out
            // because both he and the player use their own.
            Assert.All(Fields.Except([leftOver]), field => Assert.NotEqual(field.usingSelfField, field.rival.usingSelfField));
            // The player meets his paired rival and the one left over, hence two.
            Assert.Equal(2, Match.GetRivalWillFightWithMe(Mine).Count);
        }
    }

    [Fact]
    public void The_preparation_lasts_its_real_time_at_any_speed_and_waits_for_the_server()
    {
        Start();
        Match.ChangeSpeed();
        screen.ServerIsBusy = true;
        // Ten seconds with a busy server must not count. The preparation then still has its full
        // length, and one second before its end the player is still in PREPARE.
        Host.Run(10);
        screen.ServerIsBusy = false;
        Host.Run(Config.RankHandleTime - 1);
        Assert.Equal(RoundProgress.PREPARE, Mine.progress);

        Host.Run(1.1f);
        Assert.All(Fields, field => Assert.True(field.progress > RoundProgress.READY));
        // The speed chosen during the preparation takes effect with the fights and is back at 1
        // when round 2 begins.
        Assert.Equal(5, TimeScale.Speed);
        Host.RunUntil(() => Match.round == 2, 120);
        Assert.Equal(1, TimeScale.Speed);
    }

    [Fact]
    public void The_timer_and_the_computer_players_wait_for_the_draft_that_follows_a_monster_round()
    {
        Start();
        Host.RunUntil(() => screen.EndDraft != null, 180);
        // This is longer than a whole preparation, yet the counter must still stand at its full
        // value, since the draft has not been closed.
        Host.Run(Config.RankHandleTime + 1);
        Assert.Equal((2, false, Config.RankHandleTime), (Match.round, Match.aiCanHandle, Match.timeCounting));

        // Null closes the draft without a card; from here the timer runs.
        screen.EndDraft!(null);
        Host.Run(Config.RankHandleTime + 1);
        Assert.True(Mine.progress > RoundProgress.READY);
    }

    [Fact]
    public void A_drafted_card_pays_from_the_next_round_on_and_the_income_shows_what_was_paid()
    {
        const int NewYearsCoins = 10501;
        Start();
        Host.RunUntil(() => screen.EndDraft != null, 180);
        // The card is taken while the draft of round 2 is still open. The income shown after the
        // draft must nevertheless be 0; the first payment comes with the following round.
        Mine.player.TakeMagicCard(NewYearsCoins);
        screen.EndDraft!(null);
        Host.RunUntil(() => screen.ExtraIncome.Count == 2);
        Match.RoundOver();
        Host.RunUntil(() => screen.ExtraIncome.Count == 3);
        Assert.Equal([0, 0, Mine.player.morecoinAdd], screen.ExtraIncome);
        // Without this, a card that adds nothing would pass the comparison above as 0 = 0.
        Assert.True(Mine.player.morecoinAdd > 0);
    }

    [Fact]
    public void No_time_to_prepare_starts_the_fights_at_once()
    {
        // Has to be set before Start, which already runs the match into its first round.
        Config.RankHandleTime = 0;
        Start();
        Host.Step(3);
        Assert.True(Mine.progress > RoundProgress.READY);
    }

    [Fact]
    public void Nobody_keeps_a_player_waiting_who_is_done_and_watches_no_other()
    {
        Start();
        Host.RunUntil(() => Fields[1].progress == RoundProgress.FIGHTING2, 60);
        Assert.False(IsHurried(RoundProgress.FIGHTING2));
        Assert.True(IsHurried(RoundProgress.FIGHTEND3));
        screen.ChoosesField = true;
        Assert.False(IsHurried(RoundProgress.FIGHTEND3));
        screen.ChoosesField = false;
        Fields[1].ChangeTo(false);
        Assert.False(IsHurried(RoundProgress.FIGHTEND3));

        // Sets the player's progress and reads the speed one frame later, when the match has
        // reacted to it. The other conditions, such as the board being watched, have to be set
        // before the call.
        bool IsHurried(RoundProgress own)
        {
            Mine.progress = own;
            Host.Step();
            return TimeScale.Speed > 1;
        }
    }

    [Fact]
    public void The_end_of_a_round_counts_once_however_often_it_is_reported()
    {
        const int Bonus = 3;
        Start();
        int coins = Mine.coin;
        Mine.player.morecoinAdd = Bonus;
        EndRound();
        // The second report of the same end: EndRound has already made the first. Counted twice,
        // it would show in the round or in the coins.
        Match.CheckAllField(RoundProgress.FIGHTEND3);
        Host.Step(5);
        // The income is that of the round now beginning, so the rank coins are looked up for round
        // 2 and the bonus of 3 is added once.
        Assert.Equal((2, coins + Config.GetRoundCoinRank(2) + Bonus), (Match.round, Mine.coin));
    }

    [Fact]
    public void The_saved_standings_put_a_living_player_behind_the_living_and_before_the_eliminated()
    {
        Start();
        var b = Fields[1];
        var c = Fields[2];
        var d = Fields[3];
        var e = Fields[4];
        Mine.hp = 15;
        b.hp = 4;
        c.hp = 9;
        Eliminate(d, inRound: 7);
        Eliminate(e, inRound: 5);
        // The living are ordered by hit points (15, 9, 4), the eliminated by how long they lasted
        // (round 7 before round 5).
        Assert.Equal([Mine, c, b, d, e], Match.GetRankByField());
        // With 15 hit points the player leads the live ranking, but the save has him third, behind
        // c and b, and with 0 hit points, as if he had left at this moment. His id is 0.
        List<int> expected = [c.player.aiID, b.player.aiID, 0, d.player.aiID, e.player.aiID];
        EndRound();

        Restart();
        Assert.Equal(expected, Account.midQuitInfo!.ids);
        Assert.Equal([9, 4, 0, 0, 0], Account.midQuitInfo!.hps);
        Assert.Equal([MidClose], Account.settleinfo!.Achievement);
    }

    [Fact]
    public void When_the_last_two_fall_together_the_match_ends_at_the_players_place()
    {
        Start();
        foreach (var field in Fields[2..]) Eliminate(field, inRound: 1);
        Match.round = 2;
        // The player has won no round, so this single win puts the opponent first and the player
        // second when both fall in round 2.
        Fields[1].winroundcount = 1;
        // Goes over a copy, so that the loop does not depend on what FieldDead does to the live
        // list.
        foreach (var field in Fields.ToList()) Eliminate(field, inRound: 2);
        EndRound();
        Host.Run(2);
        Assert.Equal((BattleProgress.LOSE, 2), (Match.battleprogress, Assert.Single(screen.Standings)));
        Assert.Equal(1, TopPlaces);
        // The index counts from zero, so 1 is the second place.
        Assert.Equal((true, 1), (Account.midQuitInfo!.isEnd, Account.midQuitInfo!.ids.IndexOf(0)));
    }

    [Theory]
    [InlineData(9, 1)]
    [InlineData(0, 0)]
    public void When_two_of_the_last_three_fall_together_the_rounds_won_decide_who_was_second(int won, int topPlaces)
    {
        Start();
        foreach (var field in Fields[3..]) Eliminate(field, inRound: 1);
        Match.round = 2;
        Mine.winroundcount = won;
        Fields[1].winroundcount = 1;
        // The player and Fields[1] fall while Fields[2] survives as the winner. With 9 wins
        // against 1 the player is second and the task counts; with 0 against 1 he is third and it
        // does not.
        foreach (var field in Fields[..2]) Eliminate(field, inRound: 2);
        EndRound();
        Assert.Equal(topPlaces, TopPlaces);
    }

    /// <summary>
    /// From the first case to the second, round, coins and hit points each move by one and only the
    /// minutes stay the same. Four feats go and FastBreak remains.
    /// </summary>
    [Theory]
    [InlineData(6, 30, 15, 5, new[] { Rich, FasterMaster, FullHpVictory, FastBreak, TheChosenOne })]
    [InlineData(7, 29, 14, 5, new[] { FastBreak })]
    [InlineData(8, 0, 1, 9, new[] { PerseverancePrevails, Comeback })]
    public void The_winners_feats_are_saved(int round, int coins, int hp, int minutes, BattleAchievementType[] feats)
    {
        Start();
        foreach (var field in Fields[1..]) Eliminate(field, round);
        Match.round = round;
        Match.battleDuration = minutes;
        // Left as Start sets it, the flag would add MonsterHunter to the lists, as it does for the
        // player who leaves midway.
        Match.monsterHunter = false;
        Mine.coin = coins;
        Mine.hp = hp;
        Mine.maxhp = 15;
        Match.BattleEndHandle();
        Restart();
        Assert.Equal(feats, Account.settleinfo!.Achievement);
        Assert.Equal((true, round), (Account.settleinfo!.isend, Account.settleinfo!.round));
    }

    [Fact]
    public void Who_leaves_midway_keeps_only_the_feats_of_the_board()
    {
        Start();
        int orange = Data.herolist.First(hero => hero.quality == Quality.Orange).id;
        // Six copies of an orange hero at three stars are handed over as the board. The opponents
        // are all still alive, so the match counts as left and MidClose comes first.
        Match.BattleEndHandle(new() { heroIds = [.. Enumerable.Repeat(orange, 6)], heroStars = [.. Enumerable.Repeat(3, 6)] });
        Assert.Equal([MidClose, Shoseiroku, MonsterHunter, FairStars], Account.settleinfo!.Achievement);
    }

    [Fact]
    public void A_magic_card_pays_for_each_elimination_of_the_last_round()
    {
        Start();
        var card = Data.magicCardList.First(card => card.addType == (int)AttributeAddValueType.PLAYERDEADADDCOIN);
        Mine.player.TakeMagicCard(card.id);
        foreach (var field in Fields[3..]) Eliminate(field, inRound: 1);
        // Read after the eliminations, so that the difference holds nothing but the card's
        // payment: two eliminated fields at rankValue each.
        int coins = Mine.coin;
        Match.CheckPlayerDeadAddCoin(null);
        Assert.Equal(2 * (int)card.rankValue, Mine.coin - coins);
    }

    [Fact]
    public void A_battle_leaves_nothing_behind_when_it_is_ended_in_the_middle_of_a_fight()
    {
        Host.Run(10); // the interface fills its pools in the first frames
        int objects = World.Roots.Count;
        Start();
        // Proves that the hook is set during the battle; otherwise finding it null at the end
        // would say nothing.
        Assert.NotNull(AttributeAdd.StrongestRankedHero?.Invoke());
        Match.ChangeSpeed();
        Host.RunUntil(() => Fields[1].progress == RoundProgress.FIGHTING2, 60);
        Match.EndBattle();
        // Gives delayed actions of the broken-off fight time to run, so that anything they leave
        // in the world is counted too.
        Host.Run(10);

        Assert.Equal((objects, 1), (World.Roots.Count, TimeScale.Value));
        Assert.Equal((null, null), (SaveData.Hooks.RankedMatch, AttributeAdd.StrongestRankedHero));
        Assert.Equal((0, 0), (Match.speedup, Match.magicCardFightCount));
    }

    /// <summary>
    /// Writes hit points and round after FieldDead, so that these values stand whatever that call
    /// has set. The standings depend on deadround.
    /// </summary>
    static void Eliminate(BattleField field, int inRound)
    {
        Match.FieldDead(field);
        field.hp = 0;
        field.deadround = inRound;
    }

    /// <summary>
    /// Moves all fields to the end of their fight before reporting once, because the round is over
    /// only when none is still fighting.
    /// </summary>
    static void EndRound()
    {
        Fields.ForEach(field => field.progress = RoundProgress.FIGHTEND3);
        Match.CheckAllField(RoundProgress.FIGHTEND3);
    }

    /// <summary>
    /// The rank has to be set first, since the start reads it to deal cards and choose the
    /// opponents' degree. With null for opponents the match draws all four itself.
    /// </summary>
    void Start(int rank = 1, List<AIInfo>? opponents = null)
    {
        Account.rank = rank;
        Match.StartRankBattle(BattleType.BattleRank, 5, 0, opponents);
        Host.RunUntil(() => Match.battleprogress == BattleProgress.FIGHTING);
    }

    sealed class Witness : BattleScreen
    {
        public readonly List<int> Standings = [], ExtraIncome = [];
        public bool ServerIsBusy, ChoosesField;
        /// <summary>
        /// Null until the first draft is asked for and not cleared afterwards, so waiting for a
        /// value finds the first draft but not a later one.
        /// </summary>
        public Action<MagicCard?>? EndDraft;

        public override bool IsWaitingForServer => ServerIsBusy;

        public override bool IsChoosingField => ChoosesField;

        public override void ShowStandings(int place) => Standings.Add(place);

        /// <summary>
        /// Notes the field's extra coins at the moment of the call; the round's regular coins are
        /// left out.
        /// </summary>
        public override void ShowCoinIncome(int roundCoin, BattleField field) => ExtraIncome.Add(field.extracoin);

        /// <summary>
        /// Keeps the callback instead of calling it, which leaves the draft open until a test ends
        /// it.
        /// </summary>
        public override void DraftMagicCards(Action<MagicCard?> over) => EndDraft = over;
    }
}
