using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>The fixed enemies, against a player who neither thinks nor has runes, treasures or magic cards.</summary>
sealed class StageBalance(HeadlessHost host, float times) : BalanceReport(times)
{
    const int StarterDeck = 1;

    /// <summary>The qualities that a player is taken to have from the second scene on. In the first he has the starter deck.</summary>
    static readonly (Quality Lowest, Quality Highest)[] decks =
        [(Quality.Green, Quality.Blue), (Quality.Green, Quality.Purple), (Quality.Blue, Quality.Purple), (Quality.Blue, Quality.Orange)];

    /// <summary>The deck's level, as a share of the enemies'.</summary>
    static readonly float[] growth = [.7f, 1, 1.3f];

    readonly AutoPlaySimulator simulator = new(host);

    public void Adventure()
    {
        Save.account.guide[0] = GameManager.GuideChainOver;
        Table("stage", "level", "passed 30 % below it", "at it", "30 % above", "fights won at it");
        foreach (var stage in Data.challengelevellist.Where(IsSample))
        {
            var fights = Data.GetCurrentRoundInfoList(stage.id, false).FindAll(round => round.type == ChallengeType.Monster);
            int level = fights[0].herolvlist[0];
            var runs = Array.ConvertAll(growth, share => Repeat(20, () => Run(stage, fights, (int)MathF.Round(level * share))));
            Row([stage.id, level, .. runs.Select(tries => Share(tries.Select(run => run.Passed))),
                string.Join(", ", fights.Select((_, fight) => Share(runs[1].Select(run => run.Won.ElementAtOrDefault(fight)))))]);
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

    (bool Passed, List<bool> Won) Run(ChallengeLevelInfo stage, List<ChallengeRoundInfo> fights, int level)
    {
        var run = Save.levelplayerinfo;
        (run.BigLevel, run.SceneID, run.RoundLevel) = (stage.id, Data.GetCurrentUnlockScene(stage.id), 0);
        (run.Hp, run.MaxHp, run.Coin) = (stage.initHp, stage.initHp, stage.GetRoundCoin(1));
        (run.handlist, run.teamlist, run.cardlist, run.equipList) = ([], [], [], []);
        foreach (var card in Save.cardsaves) card.Level = level;
        var deck = DeckFor(run.SceneID);

        List<bool> won = [];
        foreach (var fight in fights)
        {
            var result = Checked(simulator.Play(NextSeed(), () =>
            {
                Match.Seating = _ => Plain(deck, level);
                Match.StartChallenge(fight.roundid);
            }));
            won.Add(result.Place == 1);
            if (run.RoundLevel != fight.roundid) return (false, won);
        }
        return (true, won);
    }

    /// <summary>The first stages, all big ones, and each scene's last small one.</summary>
    static bool IsSample(ChallengeLevelInfo stage) => !stage.IsHard && (stage.id < 10 || stage.id % 5 == 0 || stage.id % 20 == 19);

    static List<HeroInfo> DeckFor(int scene) => scene == 1
        ? Data.GetBaseBagCard(StarterDeck)!.ConvertAll(card => Data.GetHeroInfo(card.id)!)
        : RandomDeck(decks.Nth(scene - 1).Lowest, decks.Nth(scene - 1).Highest);

    sealed class Rearranger(HeadlessHost host, Formation? formation) : MatchSimulator(host)
    {
        public override void RefreshRound()
        {
            base.RefreshRound();
            if (formation != null) BattleField.mine.AutoSetOnSelf(formation.id, Formation.ByRating, inside: false);
        }
    }
}
