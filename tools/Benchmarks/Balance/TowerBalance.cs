/*
 * Plays simulated runs through a tower and prints how many heroes are left after each floor. For
 * each difficulty, Run draws a deck, gives it the level that LevelFor finds for the wanted rating,
 * and goes along the road with Passes, which leaves the fights to Wins. A run's state lives in the
 * save and in TowerRun and carries over from floor to floor, so Run resets it before the first
 * one.
 */
using System.Text.Json.Nodes;
using Lampshore.Game;
using static Lampshore.Game.BCRoundType;

namespace Lampshore.Benchmarks;

/// <summary>
/// Runs through the tower without runes, on two roads: the worst has nothing but fights, the usual one takes in each floor's two camps
/// and two springs, and the magic cards.
/// </summary>
sealed class TowerBalance(HeadlessHost host, float times) : BalanceReport(times)
{
    static readonly BCRoundType[]
        worst = [FIGHT, FIGHT, FIGHT, FIGHT, FIGHT, BOSS],
        usual = [FIGHT, HELPER, FIGHT, SPRING, FIGHT, HELPER, SPRING, BOSS];

    /// <summary>The qualities that a player is taken to have, by difficulty.</summary>
    static readonly (Quality Lowest, Quality Highest)[] decks =
    [
        (Quality.Green, Quality.Blue), (Quality.Green, Quality.Purple), (Quality.Blue, Quality.Purple),
        (Quality.Blue, Quality.Orange), (Quality.Purple, Quality.Orange), (Quality.Orange, Quality.Orange),
    ];

    readonly MatchSimulator simulator = new(host);

    public void Runs()
    {
        Save.account.guide[0] = GameManager.GuideChainOver;
        Save.account.formationId = UsualFormation;
        Table("difficulty", "rating", "the deck's level",
            "worst road: heroes left after each floor", "comes through", "usual road: heroes left", "comes through");
        var ratings = GameConfig.GetInstance().BCRating;
        foreach (int degree in Chosen(Enumerable.Range(1, ratings.Count)))
        {
            int rating = ratings[degree - 1];
            var runs = Repeat(15, () => (Worst: Run(degree, rating, worst), Usual: Run(degree, rating, usual)));
            Row([degree, rating, $"{runs.Average(run => run.Worst.Level):0}",
                .. Cells(runs.Select(run => run.Worst)), .. Cells(runs.Select(run => run.Usual))]);
        }
    }

    static string[] Cells(IEnumerable<Outcome> runs)
    {
        var floors = Enumerable.Range(0, BossChallengeSave.FloorsPerDifficulty);
        // A run that ended early has no entry for the later floors and counts as 0 there: 4 heroes
        // left in one run and a defeat in another average 2.
        return
        [
            string.Join(" / ", floors.Select(floor => $"{runs.Average(run => run.HeroesLeft.ElementAtOrDefault(floor)):0}")),
            Share(runs.Select(run => run.HeroesLeft.Count == floors.Count())),
        ];
    }

    static int LevelFor(List<HeroInfo> deck, int rating)
    {
        // Climbs to the first level at which the deck's ratings add up to the wanted one, or stops
        // at the highest. With sums of 950 at level 7 and 1010 at level 8, a rating of 1000 gives
        // level 8.
        int level = 1, highest = GameConfig.GetInstance().MaxCardLevel;
        while (level < highest && deck.Sum(hero => GameManager.GetRating(hero, level, star: 1, attack1Duration: 0)) < rating) level++;
        return level;
    }

    static void FieldTheFittest()
    {
        TowerRun.Team.team = [];
        // The product lets a healthy hero go before a stronger, wounded one: 50 times .8 makes 40,
        // but 100 times .3 only 30. The query runs when the loop starts, after the team has been
        // emptied.
        var fittest = TowerRun.Units.Where(TowerRun.IsAlive).OrderByDescending(card => TowerRun.RatingOf(card) * TowerRun.HealthOf(card));
        foreach (var card in fittest.Take(TowerRun.MostOnTeam)) TowerRun.PutOnTeam(card);
    }

    Outcome Run(int degree, int rating, BCRoundType[] road)
    {
        var deck = RandomDeck(decks[degree - 1].Lowest, decks[degree - 1].Highest);
        int level = LevelFor(deck, rating);
        foreach (var card in Save.cardsaves) card.Level = deck.Contains(card.GetInfo()) ? level : 0;
        Save.ResetBCChallengeTeam([.. deck.Select(hero => (JsonNode)hero.id)], GameManager.GetChessPlayerId(1), runepage: 0);
        TowerRun.Run.equipList.Clear();
        TowerRun.Run.usedEquipList.Clear();
        List<int> left = [];
        // All stops at the first node that is lost, and that floor adds no entry, so the list's
        // length is the number of floors passed. The roads are compared by reference: a copy of
        // the usual one would take no cards.
        while (left.Count < BossChallengeSave.FloorsPerDifficulty
            && road.All(kind => Passes(kind, degree, left.Count + 1, takesCards: road == usual)))
            left.Add(TowerRun.Deck.Count(TowerRun.IsAlive));
        return new(level, left);
    }

    /// <summary>
    /// Only a fight that is not won makes this false. A camp is passed without effect once the team
    /// has as many living helpers as it may have.
    /// </summary>
    bool Passes(BCRoundType kind, int degree, int floor, bool takesCards)
    {
        var node = new BCRoundSave { type = kind, status = BCRoundSave.Entered };
        TowerRun.Run.map = [node];
        if (kind is FIGHT or BOSS)
        {
            node.setdata(GameManager.randomBCFight(kind == BOSS, floor, degree));
            if (!Wins(node)) return false;
            if (takesCards && kind == FIGHT && TowerRun.Run.equipList.Count < TowerRun.MostMagicCards)
                Save.AddBCEquip(MagicCardDraw.ForTower().MaxBy(card => card.quality)!.id);
        }
        else if (kind == SPRING)
        {
            TowerRun.DrinkFromSpring(node);
        }
        else if (TowerRun.Team.TeamHelperCountAlive() < TowerRun.MostHelpers)
        {
            node.setdata(GameManager.randomBCHelper([], floor, degree));
            var best = TowerRun.OffersOf(node).Index().MaxBy(offer => TowerRun.RatingOf(TowerRun.CardOf(offer.Item)));
            TowerRun.TakeHelper(node, best.Index);
        }
        return true;
    }

    /// <summary>After a defeat those who are left go on against the wounded enemies.</summary>
    bool Wins(BCRoundSave node)
    {
        // The team is chosen anew for each try, because the last fight has changed who is fit. A
        // match with faults ends the tries, and the node then counts as lost unless its status is
        // already Won.
        while (node.status != BCRoundSave.Won && TowerRun.Units.Exists(TowerRun.IsAlive))
        {
            FieldTheFittest();
            if (Checked(simulator.Play(NextSeed(), () => Match.StartBossChallenge(node))).Faults.Count > 0) break;
        }
        return node.status == BCRoundSave.Won;
    }

    sealed record Outcome(int Level, List<int> HeroesLeft);
}
