/*
 * Plays ranked matches between five computer players and prints tables of the results. Each report
 * passes Play a function that says who takes which seat, and Play prepares the save and runs the
 * match through one shared recorder. Figures come back in two ways: as the match's result, and in
 * the lists that the recorder fills while a match runs. Those lists grow from match to match, so a
 * report that reads one clears it before it plays.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>Whole ranked matches of five computer players.</summary>
sealed class RankedBalance(HeadlessHost host, float times) : BalanceReport(times)
{
    const int Participants = 5, RanksPerTier = 5, MiddleRank = 20, MiddleLevel = 30, LastRoundShown = 9;

    /// <summary>The plainest magic card, in the qualities that the three drafts bring.</summary>
    static readonly int[] whetstones = [10101, 10201, 10301];

    readonly Recorder recorder = new(host);

    /// <summary>Opponents as the game draws them, and a player who has a deck of that rank and plays like the middle degree.</summary>
    public void Ladder()
    {
        // The division drops ranks that do not fill a tier: 23 ranks would give 4 tiers, of which
        // the third covers ranks 11 to 15.
        int tiers = Data.ranklist.Count / RanksPerTier;
        if (Array.Exists(Only, tier => tier < 1 || tier > tiers)) throw new UsageException($"The ladder's tiers are 1 to {tiers}");

        List<Bout> all = [];
        Table("ranks", "rounds, 10 / 50 / 90 %", "minutes", "the player's place", "from first to last", "monsters beaten in round 1", "5", "9");
        foreach (int tier in Chosen(Enumerable.Range(1, tiers)))
        {
            int highest = tier * RanksPerTier, lowest = highest - RanksPerTier + 1;
            var profiles = Data.GetPKTargetList(rankidL: lowest, rankidH: highest);
            recorder.Bouts.Clear();
            var matches = Repeat(20, () => PlayAs(Rng.Pick(profiles)));
            // The first columns take one value a match, but the round columns take every
            // participant's bout. A round that no match of the tier reached has no bouts, and
            // Share prints a dash for it.
            Row([$"{lowest} to {highest}", Spread(matches.Select(match => (float)match.Rounds)),
                $"{matches.Average(match => match.Seconds) / 60:0.0}", $"{matches.Average(match => match.Place):0.00}",
                string.Join(" ", Enumerable.Range(1, Participants).Select(place => Share(matches.Select(match => match.Place == place)))),
                .. new[] { 1, 5, 9 }.Select(round => Share(recorder.Bouts.Where(bout => bout.Round == round).Select(bout => bout.Won)))]);
            all.AddRange(recorder.Bouts);
        }

        Table("round", "stars on the board", "health lost by the loser");
        foreach (var round in all.Where(bout => bout.Round <= LastRoundShown).GroupBy(bout => bout.Round))
        {
            double lost = round.Where(bout => !bout.Won).Select(bout => bout.Damage).DefaultIfEmpty().Average();
            Row(round.Key, $"{round.Average(bout => bout.Stars):0.0}", $"{lost:0.0}");
        }
    }

    /// <summary>The four ways to play, with the same deck.</summary>
    public void Styles()
    {
        recorder.Places.Clear();
        Repeat(100, () =>
        {
            // The deck is drawn once a match and shared by all seats, while the degree is drawn
            // for each seat, so that no degree gains by better heroes.
            var deck = RandomDeck(Quality.Purple, Quality.Purple);
            return Play(MiddleRank, _ => Plain(deck, MiddleLevel, (AIDegree)Rng.Range((int)AIDegree.Easy, (int)AIDegree.Fourth + 1)));
        });
        Table("degree", "mean place", "first");
        foreach (var places in recorder.Places.GroupBy(seat => seat.Degree, seat => seat.Place).OrderBy(places => places.Key))
        {
            Row(places.Key, $"{places.Average():0.0}", Share(places.Select(place => place == 1)));
        }
    }

    /// <summary>The magic cards that only ranked matches have. Among equals, the player takes one in place of a whetstone.</summary>
    public void Drafts()
    {
        Table("card", "mean place", "first");
        foreach (var card in Data.magicCardList.Where(card => Only is [] ? card.rankFlag && !card.challengeFlag : Only.Contains(card.id)))
        {
            // DraftMagicCards reads this during the matches, so it is set before them. Null, after
            // the loop, brings back the usual drafts.
            recorder.Drafted = card;
            var places = Repeat(30, () =>
            {
                var deck = RandomDeck(Quality.Purple, Quality.Purple);
                return Play(MiddleRank, _ => Plain(deck, MiddleLevel, AIDegree.Medium)).Place;
            });
            Row(card.name, $"{places.Average():0.00}", Share(places.Select(place => place == 1)));
        }
        recorder.Drafted = null;
    }

    MatchResult PlayAs(AIInfo profile) => Play(profile.rank, seat => seat == 1 ? Middling(profile) : Match.RandOnePlayer(null));

    static Player Middling(AIInfo profile)
    {
        var player = Player.OfComputer(profile);
        player.degree = AIDegree.Medium;
        return player;
    }

    /// <summary>
    /// The rank goes into the save before the match starts, because Plain looks up a player's rank
    /// there when the seats are filled.
    /// </summary>
    MatchResult Play(int rank, Func<int, Player> seating) => Checked(recorder.Play(NextSeed(), () =>
    {
        if (Save.aisave.Count == 0) Save.InitAISave();
        Save.account.rank = rank;
        Save.account.formationId = UsualFormation;
        Match.Seating = seating;
        Match.StartRankBattle(BattleType.BattleRank, Participants);
    }));

    /// <summary>One participant's fight.</summary>
    sealed record Bout(int Round, bool Won, int Damage, double Stars);

    sealed class Recorder(HeadlessHost host) : MatchSimulator(host)
    {
        public readonly List<Bout> Bouts = [];
        public readonly List<(AIDegree Degree, int Place)> Places = [];

        /// <summary>The player gets a green one in the first draft, others in the second. In all else everybody gets whetstones.</summary>
        public MagicCard? Drafted;

        public override void DraftMagicCards(Action<MagicCard?> over)
        {
            if (Drafted == null)
            {
                base.DraftMagicCards(over);
                return;
            }
            // Drafts are numbered from 1 by how far the count has dropped below the bag's size:
            // two less means draft 2, in which the second whetstone is given. A card of quality 1
            // is due in draft 1; any higher quality is capped at 2 and due in draft 2.
            int draft = Player.BagSize - Match.magicCardFightCount;
            bool isDue = draft == Math.Min((int)Drafted.quality, 2);
            foreach (var field in Match.fieldlist) field.player.TakeMagicCard(isDue && field.isSelf() ? Drafted.id : whetstones[draft - 1]);
            over(null);
        }

        /// <summary>
        /// Records those still in the match and those who dropped out in this very round: with
        /// deadround 4, a participant has a bout in round 4 but none in round 5. An empty board
        /// counts as 0 stars.
        /// </summary>
        public override void ShowFightsOver() => Bouts.AddRange(Match.GetRankByField()
            .Where(field => field.deadround == 0 || field.deadround == Match.round)
            .Select(field => new Bout(Match.round, field.serialwincount > 0, field.losehp,
                field.myherolist.Select(hero => hero.star).DefaultIfEmpty().Average())));

        /// <summary>
        /// Styles needs the place of every seat along with its degree, so both are taken from the
        /// order of the ranking, where index 0 becomes place 1.
        /// </summary>
        public override void ShowStandings(int place)
        {
            Places.AddRange(Match.GetRankByField().Select((field, index) => (field.player.degree, index + 1)));
            base.ShowStandings(place);
        }
    }
}
