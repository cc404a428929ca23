using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>The fixed enemies, against a player who neither thinks nor has runes, treasures or magic cards.</summary>
sealed class StageBalance(HeadlessHost host, float times) : BalanceReport(times)
{
    const int StarterDeck = 1, LastStageOfPace = 50;

    /// <summary>The qualities that a player is taken to have from the second scene on. In the first he has the lessons' deck.</summary>
    static readonly (Quality Lowest, Quality Highest)[] decks =
        [(Quality.Green, Quality.Blue), (Quality.Green, Quality.Purple), (Quality.Blue, Quality.Purple), (Quality.Blue, Quality.Orange)];

    /// <summary>The heroes of the starter deck that the lesson on summoning replaces, and by whom.</summary>
    static readonly Dictionary<int, int> lessonSwaps = new() { [801] = 501, [602] = 221, [702] = 622 };

    /// <summary>The deck's level, as a share of the enemies'.</summary>
    static readonly float[] growth = [.7f, 1, 1.3f];

    readonly AutoPlaySimulator simulator = new(host);

    /// <summary>The hard forms of the stages.</summary>
    public bool Hard { get; init; }

    public void Adventure()
    {
        Save.account.guide[0] = GameManager.GuideChainOver;
        Table("stage", "level", "passed 30 % below it", "at it", "30 % above", "three stars at it", "fights won at it");
        foreach (var stage in Stages())
        {
            var fights = FightsOf(stage);
            int level = fights[0].herolvlist[0];
            var runs = Array.ConvertAll(growth, share => Repeat(20, () => Run(stage, DeckFor(stage), (int)MathF.Round(level * share))));
            Row([stage.id, level, .. runs.Select(tries => Share(tries.Select(run => run.Passed))),
                Share(runs[1].Select(run => run.IsFlawless)), ByFight(stage, runs[1])]);
        }
    }

    /// <summary>How far a player comes who never grows: the deck that the first lessons leave, at level 1.</summary>
    public void Pace()
    {
        Save.account.guide[0] = GameManager.GuideChainOver;
        Table("stage", "passed at level 1", "three stars", "fights won");
        foreach (var stage in Stages().Where(stage => Only is not [] || stage.id <= LastStageOfPace))
        {
            var runs = Repeat(20, () => Run(stage, AfterLessons(), level: 1));
            Row(stage.id, Share(runs.Select(run => run.Passed)), Share(runs.Select(run => run.IsFlawless)), ByFight(stage, runs));
        }
    }

    /// <summary>
    /// What thinking is worth in the first scene, where a deck lags a little behind the enemies: who wins every fight of a stage? A
    /// thinker is tried in all formations, and has the right one if any wins.
    /// </summary>
    public void Thinking()
    {
        const int StagesPerLevel = 3;
        Save.account.guide[0] = GameManager.GuideChainOver;
        var hasty = new Shopper(host, thinks: false);
        var thinkers = Data.FormationlistCanUse().ConvertAll(formation => new Shopper(host, thinks: true) { FormationId = formation.id });
        Table("stage", "first cards", "automatic play", "dearest heroes and copies", "in the right formation", "lost by the first cards");
        foreach (var stage in Stages().Where(stage => Only is not [] || Data.GetCurrentUnlockScene(stage.id) == 1))
        {
            Attempt Try(AutoPlaySimulator player, int seed)
            {
                Rng.Seed(seed);
                return Run(stage, AfterLessons(), Math.Max(1, stage.id / StagesPerLevel), player);
            }
            var seeds = Repeat(60, NextSeed);
            var runs = Array.ConvertAll([hasty, simulator, thinkers[0]], player => seeds.ConvertAll(seed => Try(player, seed)));
            var fits = seeds.Zip(runs[^1], (seed, run) => run.IsFlawless || thinkers.Skip(1).Any(player => Try(player, seed).IsFlawless));
            Row([stage.id, .. runs.Select(tries => Share(tries.Select(run => run.IsFlawless))), Share(fits),
                Share(runs[0].Select(run => !run.Passed))]);
        }
    }

    /// <summary>As the team stands at first, and in the best and the worst of the formations.</summary>
    public void Practice()
    {
        Table("battle", "won as it stands", "worst formation", "best formation");
        foreach (var practice in Data.practiceinfos)
        {
            List<bool> Tries(Formation? formation) => Repeat(20, () =>
                Checked(new Rearranger(host, formation).Play(NextSeed(), () => Match.StartTrainBattle(practice.id))).Place == 1);

            var ranked = Data.FormationlistCanUse().Select(formation => (formation.name, Won: Tries(formation)))
                .OrderBy(tried => tried.Won.Count(won => won)).Select(tried => $"{tried.name} {Share(tried.Won)}").ToList();
            Row($"{practice.id} {practice.name}", Share(Tries(null)), ranked[0], ranked[^1]);
        }
    }

    Attempt Run(ChallengeLevelInfo stage, List<HeroInfo> deck, int level, AutoPlaySimulator? player = null)
    {
        var run = RandomBattle.EnterStage(stage);
        run.Coin = stage.GetRoundCoin(1);
        foreach (var card in Save.cardsaves) card.Level = level;

        List<bool> won = [];
        foreach (var fight in FightsOf(stage))
        {
            run.RoundLevel = fight.roundid; // a lost run goes back to 0
            var result = Checked((player ?? simulator).Play(NextSeed(), () =>
            {
                Match.Seating = _ => Plain(deck, level);
                Match.StartChallenge(fight.roundid);
            }));
            won.Add(result.Place == 1);
            if (run.RoundLevel != fight.roundid) return new(Passed: false, won);
        }
        return new(Passed: true, won);
    }

    /// <summary>The first stages, all big ones, and each scene's last small one.</summary>
    static bool IsSample(ChallengeLevelInfo stage) => !stage.IsHard && (stage.id < 10 || stage.id % 5 == 0 || stage.id % 20 == 19);

    IEnumerable<ChallengeLevelInfo> Stages() =>
        Chosen(Data.challengelevellist.Where(IsSample).Select(stage => stage.id)).Select(id => Data.GetLevelInfo(id, Hard)!);

    static List<ChallengeRoundInfo> FightsOf(ChallengeLevelInfo stage) =>
        Data.GetCurrentRoundInfoList(stage.id, stage.IsHard).FindAll(round => round.type == ChallengeType.Monster);

    static string ByFight(ChallengeLevelInfo stage, List<Attempt> runs) =>
        string.Join(", ", FightsOf(stage).Select((_, fight) => Share(runs.Select(run => run.Won.ElementAtOrDefault(fight)))));

    static List<HeroInfo> AfterLessons() =>
        Data.GetBaseBagCard(StarterDeck)!.ConvertAll(card => Data.GetHeroInfo(lessonSwaps.GetValueOrDefault(card.id, card.id))!);

    static List<HeroInfo> DeckFor(ChallengeLevelInfo stage)
    {
        int scene = Data.GetCurrentUnlockScene(stage.id);
        return scene == 1 ? AfterLessons() : RandomDeck(decks.Nth(scene - 1).Lowest, decks.Nth(scene - 1).Highest);
    }

    sealed record Attempt(bool Passed, List<bool> Won)
    {
        public bool IsFlawless => Won.TrueForAll(won => won);
    }

    sealed class Rearranger(HeadlessHost host, Formation? formation) : MatchSimulator(host)
    {
        public override void RefreshRound()
        {
            base.RefreshRound();
            if (formation != null) BattleManager.Mine.AutoSetOnSelf(formation.id, Formation.ByRating, inside: false);
        }
    }
}
