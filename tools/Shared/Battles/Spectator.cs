using Lampshore.Game;

namespace Lampshore.Tools;

/// <summary>A battle on the real screen, in which the computer plays the player's side too.</summary>
sealed class Spectator(Action runFrame)
{
    public const string Kinds = "ranked|adventure|tower|practice|story|monsters|training|test|crowd";

    const int CrowdLevel = 20;
    const float OfferSeconds = 2, ThinkingSeconds = 20;

    static readonly Dictionary<string, BattleType> types = new()
    {
        ["ranked"] = BattleType.BattleRank,
        ["adventure"] = BattleType.BattleChallenge,
        ["tower"] = BattleType.BOSSCHALLENGE,
        ["practice"] = BattleType.BattleTeamTrain,
        ["story"] = BattleType.GUIDE00,
        ["monsters"] = BattleType.MonsterRound,
        ["training"] = BattleType.BattleTrain,
        ["test"] = BattleType.BattleTest,
    };

    float preparing;
    BattleManager? started;

    /// <summary>The battle has come to its result. The standings and the story take it down at once.</summary>
    public bool IsOver => started != null && started != Match
        || Match.battleprogress is BattleProgress.WIN or BattleProgress.LOSE
        || Match.playercount == 1 && Mine?.progress == RoundProgress.FIGHTEND3;

    static BattleManager Match => BattleManager.GetInstance();
    static BattleField? Mine => BattleField.mine;

    /// <summary>Starts a random battle of one of the <see cref="Kinds"/>. A crowd is one fight of any heroes, "--units" of them.</summary>
    public void Start(string kind, Arguments arguments)
    {
        Staging.Veteran();
        GameConfig.GetInstance().skiploading = true;
        Rng.Seed((int)arguments.Number("seed", 1));
        started = Match;
        if (kind == "crowd") StartCrowd((int)arguments.Number("units", 30));
        else if (types.TryGetValue(kind, out var type)) RandomBattle.Start(type);
        else throw new UsageException($"There is no battle '{kind}'");
    }

    public void Step()
    {
        runFrame();
        Attend();
    }

    /// <summary>Its part of a frame, for a window that runs the frames itself.</summary>
    public void Attend()
    {
        DialogPanel.Current?.Continue();
        if (Mine is not { progress: RoundProgress.PREPARE, hp: > 0 } || BattleScreen.Current.IsLoading) preparing = 0;
        else if (Match.preparetimeCountingSwitch && (Match.aiCanHandle || Match.HasFixedTeam)) Prepare();
    }

    void StartCrowd(int units)
    {
        Match.StartRankBattle(BattleType.BattleTest, 2);
        while (!Match.aiCanHandle) Step();

        // As in any match, the cards of the player's deck are among them.
        var deck = Mine!.player.cardlist.ConvertAll(card => card.heroinfo);
        var heroes = deck.Concat(GameManager.RandomSort(GameManager.localdata.GetHeroInfoCanUse())).DistinctBy(hero => hero.skeletonID);
        foreach (var (field, team) in Match.fieldlist.Zip(heroes.Chunk(units / 2)))
        {
            var cells = field.UpHeroGrids.Where(cell => !cell.hidden && cell.xindex < BoardLayout.FirstRivalColumn);
            foreach (var (hero, cell) in team.OrderBy(hero => hero.attrange).Zip(cells.OrderByDescending(cell => cell.Position.X)))
                field.InitHero(hero.id, deck.Contains(hero) ? 1 : Rng.Range(1, 4), CrowdLevel, [], 0, 0, cell, TeamType.SELF);
            field.progress = RoundProgress.READY;
        }
        Match.CheckAllField(RoundProgress.READY);
    }

    /// <summary>The offer stays up for a moment, to be seen. Then the computer shops from one of its own.</summary>
    void Prepare()
    {
        preparing += Time.RealDelta;
        if (preparing < OfferSeconds) return;
        if (BattleScreen.Current.IsOfferOpen)
        {
            LiveBattleScreen.ClosePreparation();
            if (Mine!.player.degree == AIDegree.Null) Mine.player.degree = AIDegree.Fourth;
            Mine.list = Mine.AIRandomChooseCardList();
            Mine.SystemRefreshOver = true;
        }
        if (Match.HasFixedTeam || preparing > ThinkingSeconds) Mine!.Ready();
        else if (Mine!.SystemRefreshOver) Mine.AIUpdate();
    }
}
