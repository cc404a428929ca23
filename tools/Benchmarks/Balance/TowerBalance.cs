using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>Runs through the tower on its worst road: nothing but fights, without helpers, springs, runes or magic cards.</summary>
sealed class TowerBalance(HeadlessHost host, float times) : BalanceReport(times)
{
    const int FightsPerFloor = 6, AllFights = FightsPerFloor * BossChallengeSave.FloorsPerDifficulty;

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
        Table("difficulty", "rating", "the deck's level", $"won all {AllFights} fights", "fights won, 10 / 50 / 90 %", "heroes left");
        foreach (var (degree, rating) in GameConfig.GetInstance().BCRating.Index())
        {
            var runs = Repeat(15, () => Run(degree, rating));
            Row(degree + 1, rating, $"{runs.Average(run => run.Level):0}", Share(runs.Select(run => run.Won == AllFights)),
                Spread(runs.Select(run => (float)run.Won)), $"{runs.Average(run => run.HeroesLeft):0.0}");
        }
    }

    static int LevelFor(List<HeroInfo> deck, int rating)
    {
        int level = 1, highest = GameConfig.GetInstance().MaxCardLevel;
        while (level < highest && deck.Sum(hero => GameManager.GetRating(hero, level, star: 1, attack1Duration: 0)) < rating) level++;
        return level;
    }

    static void FieldTheFittest(Player player)
    {
        TowerRun.Team.team = [];
        var fittest = player.cardlist.Where(TowerRun.IsAlive).OrderByDescending(card => TowerRun.RatingOf(card) * TowerRun.HealthOf(card));
        foreach (var card in fittest.Take(TowerRun.MostOnTeam)) TowerRun.PutOnTeam(card);
    }

    Outcome Run(int degree, int rating)
    {
        var deck = RandomDeck(decks[degree].Lowest, decks[degree].Highest);
        int level = LevelFor(deck, rating);
        var player = Plain(deck, level);
        TowerRun.Team.teamhp = [];

        int won = 0;
        while (won < AllFights && Wins(player, degree, fight: won)) won++;
        return new(level, won, player.cardlist.Count(TowerRun.IsAlive));
    }

    /// <summary>After a defeat the heroes who are left go on against the wounded enemies.</summary>
    bool Wins(Player player, int degree, int fight)
    {
        bool boss = (fight + 1) % FightsPerFloor == 0;
        var node = new BCRoundSave { type = boss ? BCRoundType.BOSS : BCRoundType.FIGHT, status = BCRoundSave.Entered };
        node.setdata(GameManager.randomBCFight(boss, floor: fight / FightsPerFloor + 1, difficulty: degree + 1));
        TowerRun.Run.map = [node];
        while (node.status != BCRoundSave.Won && player.cardlist.Exists(TowerRun.IsAlive))
        {
            FieldTheFittest(player);
            var result = Checked(simulator.Play(NextSeed(), () =>
            {
                Match.Seating = _ => Plain(player.cardlist.Select(card => card.heroinfo), player.cardlist[0].lv);
                Match.StartBossChallenge(node);
            }));
            if (result.Faults.Count > 0) break;
        }
        return node.status == BCRoundSave.Won;
    }

    sealed record Outcome(int Level, int Won, int HeroesLeft);
}
