/*
 * Plays whole battles with simulated players and checks that they end without faults, repeat
 * exactly for a seed and are recorded in the save. MatchSimulator drives a battle through Start
 * and Step; the nested classes override these to look at the match or disturb it once the base
 * step has moved it on. Auditor checks teams and previews, Onlooker switches boards during a
 * fight, and Watcher draws pictures. All of them work on the one BattleManager, so matches are
 * played one after the other.
 */
namespace Lampshore.Tests.Battle;

/// <summary>A sample of what <c>tools/bench matches soak</c> plays by the thousand.</summary>
public sealed class WholeMatchTests : GameTest
{
    const int SilencesTheRival = 10504, SilencesAll = 10505;

    protected override bool ShowsBattles => false;

    [Theory]
    [InlineData(BattleType.BattleRank, 3)]
    [InlineData(BattleType.BattleTrain, 1)]
    [InlineData(BattleType.BattleTest, 1)]
    [InlineData(BattleType.MonsterRound, 1)]
    [InlineData(BattleType.BattleChallenge, 10)]
    [InlineData(BattleType.BOSSCHALLENGE, 10)]
    [InlineData(BattleType.BattleTeamTrain, 4)]
    [InlineData(BattleType.GUIDE00, 1)]
    public void Random_battles_come_to_their_end_without_a_fault(BattleType type, int count)
    {
        // The seed picks the player: odd seeds go to the plain simulator at index 1, even ones to
        // the restless one at index 0. A type with a count of 1 is thus played by the plain one
        // alone.
        MatchSimulator[] players = [new RestlessSimulator(Host), new MatchSimulator(Host)];
        Assert.All(Enumerable.Range(1, count), seed => Assert.Empty(players[seed % 2].Play(type, seed).Faults));
    }

    [Fact]
    public void The_same_seed_gives_the_same_match_whatever_came_before_and_whether_or_not_it_is_drawn()
    {
        static (int, int, float, int) Course(MatchResult match) => (match.Place, match.Rounds, match.Seconds, match.Fingerprint);
        var first = Course(new MatchSimulator(Host).Play(BattleType.BattleRank, 7));
        // The match with seed 8 does two things: it shows that the seed matters, and it comes
        // between the two matches with seed 7, so that anything it left behind would change the
        // second.
        Assert.NotEqual(first, Course(new MatchSimulator(Host).Play(BattleType.BattleRank, 8)));
        Assert.Equal(first, Course(new Watcher(Host).Play(BattleType.BattleRank, 7)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(5)]
    [InlineData(9)]
    [InlineData(10)]
    [InlineData(24)]
    [InlineData(34)]
    [InlineData(3, SilencesTheRival)]
    [InlineData(3, SilencesAll)]
    [InlineData(10, SilencesTheRival, true)]
    [InlineData(14, SilencesAll, true)]
    public void The_players_own_fight_goes_the_same_way_whether_or_not_he_looks(int seed, int card = 0, bool isRivals = false)
    {
        // Without a card the seed spreads the observed fight over rounds 1 to 4: seed 5 gives 1 +
        // 1 = 2, seed 34 gives 1 + 2 = 3. With a card it is round 3.
        int round = card > 0 ? 3 : 1 + seed % 4;
        // Plays the match from the beginning with the same seed, so that looking around is the one
        // difference between the two results.
        string Fight(bool looksAround)
        {
            var onlooker = new Onlooker(Host, round, looksAround, card, isRivals);
            Assert.Empty(onlooker.Play(BattleType.BattleRank, seed).Faults);
            return onlooker.End;
        }
        Assert.Equal(Fight(looksAround: false), Fight(looksAround: true));
    }

    [Fact]
    public void A_ranked_match_from_the_save_is_on_record_when_it_ends()
    {
        var simulator = new MatchSimulator(Host);
        simulator.Start(3, () => BattleManager.GetInstance().StartRankBattle(BattleType.BattleRank, 5));
        // The limit on frames ends the loop for a match that gets stuck; the assertions below then
        // fail instead of the test hanging.
        for (int frame = 0; frame < 100_000 && !simulator.IsOver; frame++) simulator.Step();
        // Has to be read before Restart, since it comes from the running match and is then
        // compared with what was saved.
        int place = BattleManager.GetInstance().GetRankByField(BattleField.mine);

        Restart();
        Assert.Equal((true, true), (Account.midQuitInfo!.isEnd, Account.settleinfo!.isend));
        Assert.Equal(place, Account.midQuitInfo!.ConvertToHistoryRecordInfo()!.rankPosition);
        Assert.DoesNotContain(BattleAchievementType.MidClose, Account.settleinfo!.Achievement);
    }

    [Fact]
    public void Each_match_counts_once_for_the_tasks_and_by_its_place_in_the_standings()
    {
        var places = new HashSet<int>();
        // Goes on until the player has come first, second and third at least once, so that each
        // counter is seen both to move and to stay.
        for (int seed = 1; !places.IsSupersetOf([1, 2, 3]); seed++)
        {
            // Makes the test fail, rather than run forever, if one of the places does not turn up.
            Assert.True(seed < 50);
            var before = Counted();
            int place = new MatchSimulator(Host).Play(BattleType.BattleRank, seed).Place;
            // Compares the increases, not the totals: third place gives 1, 0, 0, second 1, 1, 0
            // and first 1, 1, 1.
            Assert.Equal([1, place <= 2 ? 1 : 0, place == 1 ? 1 : 0], Counted().Zip(before, (now, then) => now - then));
            places.Add(place);
        }

        // Returns the numbers in the order in which the expected list has them. ToList fixes them
        // at once; a lazy query would be read after the match and show no increase.
        static List<int> Counted() => ((TaskType[])[TaskType.MatchFight, TaskType.MatchTopTwo, TaskType.MatchVictory])
            .Select(deed => Save.boxtasksave.Find(task => task.GetInfo().type == deed)!.Progress).ToList();
    }

    [Fact]
    public void The_preview_is_always_the_rivals_team_and_nobody_fights_with_bonds_that_have_ended()
    {
        var auditor = new Auditor(Host);
        for (int seed = 1; seed <= 4; seed++) Assert.Empty(auditor.Play(BattleType.BattleRank, seed).Faults);
        // The lower bound makes sure that teams were really examined; without it, a check that was
        // always skipped would pass.
        Assert.InRange(auditor.Teams, 50, 1000);
    }

    /// <summary>Looks at the preview in every frame, and at each computer player's team once it is ready.</summary>
    sealed class Auditor(HeadlessHost host) : MatchSimulator(host)
    {
        /// <summary>
        /// Positions and rounds repeat from match to match, so the set is emptied at each Start.
        /// Teams is not, as it counts over all four matches.
        /// </summary>
        readonly HashSet<(int Field, int Round)> seen = [];

        public int Teams { get; private set; }

        public override void Start(int seed, Action start)
        {
            seen.Clear();
            base.Start(seed, start);
        }

        public override void Step()
        {
            base.Step();
            if (IsOver) return;
            var mine = BattleField.mine;
            // The preview can be compared only while a living player prepares against a rival; in
            // a monster round there is no rival's team to show.
            if (mine is { hp: > 0, progress: RoundProgress.PREPARE, monsterround: null, rival: { } rival })
                Assert.Equal(Described(rival.myherolist), Described(mine.monsterGhostList));

            var match = BattleManager.GetInstance();
            foreach (var field in match.fieldlist.Where(field => field != mine && field.progress == RoundProgress.READY))
            {
                // A field can be READY for several frames. Add returns false from the second one
                // on, so a team is checked once a round.
                if (seen.Add((field.posid, match.round))) CheckBonds(field);
            }
        }

        /// <summary>
        /// Sorted, because the same heroes may stand in a different order in the two lists.
        /// </summary>
        static IEnumerable<(int, int)> Described(List<Hero> heroes) => heroes.Select(hero => (hero.heroinfo.id, hero.star)).Order();

        void CheckBonds(BattleField field)
        {
            // Computing a bonus with a random target again may hit another hero and change the
            // ratings without any fault. Such teams are not counted either.
            if (field.player.equipaddlist.Values.Any(bonus => bonus.targettype == AttributeAddTargetType.RANDOM)) return;
            Teams++;
            var ratings = field.myherolist.ConvertAll(hero => hero.rating);
            // Computes the bonuses anew from the present team. A bonus that had ended but was
            // still in force would drop out here and change a rating.
            field.RefreshAllHeroAttributeAdd();
            Assert.Equal(ratings, field.myherolist.ConvertAll(hero => hero.rating));
        }
    }

    /// <summary>Looks at one board after the other, if at all, while his own fight of that round is on, and notes how it ends.</summary>
    /// <param name="card">Given before that fight to him or to his rival; 0 for none.</param>
    sealed class Onlooker(HeadlessHost host, int round, bool looksAround, int card, bool isRivals) : MatchSimulator(host)
    {
        const int FramesPerLook = 17;
        const float CardSeconds = 2.1f; // frames and steps stand differently afterwards

        int framesOfFight;

        /// <summary>
        /// Empty means that the fight is not over yet; Step relies on this to note the first frame
        /// after the fight and no later one.
        /// </summary>
        public string End { get; private set; } = "";

        public override void Step()
        {
            base.Step();
            var match = BattleManager.GetInstance();
            if (IsOver || match.round != round || BattleField.mine is not { hp: > 0 } mine) return;
            // Comes in every READY frame, so Give has to bear being called again.
            if (mine.progress == RoundProgress.READY && card > 0) Give(isRivals ? mine.rival.player : mine.player);
            if (mine.progress > RoundProgress.FIGHTING2 && End == "") End = Situation(mine);
            bool fights = mine.progress is RoundProgress.FIGHTING1 or RoundProgress.FIGHTING2;
            // The counter moves only while he fights and looks around. Frame 17 shows field 1,
            // frame 34 field 2, and with five fields frame 85 comes back to field 0.
            if (fights && looksAround && ++framesOfFight % FramesPerLook == 0)
                match.fieldlist[framesOfFight / FramesPerLook % match.fieldlist.Count].ChangeTo(false);
        }

        /// <summary>
        /// The fight is held up until done is called, so it must be called here even though no card
        /// is shown.
        /// </summary>
        public override void ShowBlockingCard(MagicCard card, ChessPlayer holder, Action done) =>
            BattleManager.GetInstance().mono.RunDelayedReal(CardSeconds, done);

        void Give(Player holder)
        {
            if (holder.GetEquipList().Contains(card)) return;
            // Removes the other cards first, so that the given one acts alone.
            holder.SetEquipList([]);
            holder.TakeMagicCard(card);
        }

        /// <summary>
        /// Puts the fight's clock and every unit's remaining hit points into one text, so that a
        /// small deviation on either side makes the two runs unequal.
        /// </summary>
        static string Situation(BattleField field) => $"{field.timeCountingDps}: " + string.Join(
            ' ',
            field.GetAllMyHeroes(false).Concat(field.GetAllRivalHeroes(false)).Select(unit => $"{unit.heroinfo.id}={unit.attribute.hp}"));
    }

    /// <summary>Draws a picture now and then.</summary>
    sealed class Watcher(HeadlessHost host) : MatchSimulator(host)
    {
        readonly HeadlessHost window = host;

        public override void RefreshTime(float seconds)
        {
            // Draws once in 1500 frames. The picture itself is not needed and is disposed of at
            // once; what counts is that drawing does not change the match.
            if (Time.Frame % 1500 == 0) Runtime.Post(() => window.Draw(.1f).Dispose());
        }
    }
}
