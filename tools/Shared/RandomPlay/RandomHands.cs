using Lampshore.Game;

namespace Lampshore.Tools;

/// <summary>Plays one battle on the real screen with random keys and clicks, through its results and back into the menus.</summary>
sealed class RandomHands(HeadlessHost host, int seed)
{
    const int PatienceSeconds = 40, MostRounds = 8, SecondsInMenus = 2;

    static readonly BattleType[] types =
    [
        BattleType.BattleRank, BattleType.BattleChallenge, BattleType.BattleTrain, BattleType.BOSSCHALLENGE, BattleType.GUIDE00,
        BattleType.BattleChallenge, BattleType.BattleTeamTrain, BattleType.BattleTest, BattleType.MonsterRound, BattleType.BOSSCHALLENGE,
    ];

    readonly Random random = new(seed);
    BattleManager match = null!;
    string? fault;
    double heardAt, roundBegan;
    double? backSince;
    int round;

    public BattleType Type => types[seed % types.Length];

    /// <summary>It came to a result; else the hands have left it midway.</summary>
    public bool WasDecided { get; private set; }

    bool HasLeft => match != BattleManager.GetInstance();

    /// <summary>The game must have been started, on a new save.</summary>
    /// <returns>What went wrong; none if nothing did.</returns>
    public string? Play()
    {
        Log.Written += Note;
        Start();
        while (fault == null && !(Time.Real - backSince > SecondsInMenus))
        {
            Act();
            Watch();
        }
        Log.Written -= Note;
        return fault == null ? null : $"{Type}, round {round}: {fault}\n    {Onlooker.Situation()}";
    }

    void Note(LogLine line)
    {
        if (line.Level == LogLevel.Error) fault ??= line.Text;
    }

    void Start()
    {
        GameConfig.GetInstance().skiploading = true;
        match = BattleManager.GetInstance();
        if (Type == BattleType.GUIDE00)
        {
            match.StartGuide00();
            return;
        }
        Staging.Veteran();
        RandomBattle.Start(Type);
        match.isAI = random.Next(2) == 0; // in a test battle: whether the computer or the hands play the other fields
    }

    void Act()
    {
        // Most hands that open the pause menu close it again, or few battles would come to their end.
        bool isEndless = Type is BattleType.BattleTest or BattleType.MonsterRound && round > MostRounds;
        if (PausePanel.Current != null && !isEndless && random.Next(40) > 0) host.Press(Key.Escape);
        else if (random.Next(4) == 0) host.Click(random.AnyPlace());
        else host.Press(random.AnyKey());
        host.Step(random.Next(8));

        // Where no timer runs, random hands may take for ever to get ready.
        if (Time.Real - roundBegan > PatienceSeconds && !HasLeft && !match.IsOnTheClock && !isEndless) GetReady();
    }

    void GetReady()
    {
        if (BattlePanel.Current?.gcom.Touchable != true || TimeScale.IsPaused || Type == BattleType.GUIDE00) return;
        foreach (var field in match.fieldlist.FindAll(field => field.progress == RoundProgress.PREPARE)) field.Ready();
    }

    void Watch()
    {
        bool listens = Onlooker.Listening != null;
        if (listens) heardAt = Time.Real;
        if (round != match.round) roundBegan = Time.Real;
        round = match.round;
        WasDecided |= match.battleprogress is BattleProgress.WIN or BattleProgress.LOSE
            || match.IsSingleFight && BattleField.mine?.progress >= RoundProgress.FIGHTEND2;
        if (HasLeft && listens && LoadingPanel.Current == null && backSince == null) CheckReturn();

        if (Time.Real - heardAt > Onlooker.LongestDeafSeconds) fault ??= "the keys are dead";
        if (Time.Real - roundBegan > Onlooker.LongestRoundSeconds) fault ??= "it does not end";
    }

    void CheckReturn()
    {
        backSince = Time.Real;
        if (BattlePanel.Current != null && BattleField.mine == null) fault ??= "its screen is still there";
    }
}
