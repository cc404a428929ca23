using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class HandsSoak : Command
{
    /// <summary>Keys may be off for a fight's cut-in or a draft, but not for so long.</summary>
    const int LongestDeafSeconds = 40, LongestRoundSeconds = 400, MostRounds = 8;

    static readonly Key[] keys =
        [Key.Up, Key.Down, Key.Left, Key.Left, Key.Right, Key.Right, Key.Return, Key.Return, Key.Return, Key.Escape];

    static readonly BattleType[] types =
    [
        BattleType.BattleRank, BattleType.BattleChallenge, BattleType.BattleTrain, BattleType.BOSSCHALLENGE, BattleType.BattleRank,
        BattleType.BattleChallenge, BattleType.BattleTeamTrain, BattleType.BattleTest, BattleType.MonsterRound,
    ];

    public override string Usage => "hands [--count N] [--seed N] [--pictures FOLDER]";
    public override string Summary => "Battles on the real screen under random keys and clicks: none may log an error, stall or go deaf.";

    static BattleManager Match => BattleManager.GetInstance();

    public override void Run(Arguments arguments)
    {
        int first = (int)arguments.Number("seed", 1), count = (int)arguments.Number("count", 1000), failed = 0, decided = 0;
        double seconds = 0;
        for (int seed = first; seed < first + count; seed++)
        {
            using var host = new HeadlessHost(seed: seed);
            string? fault = Play(host, seed);
            seconds += Time.Real;
            decided += IsDecided() ? 1 : 0;
            if (fault == null) continue;
            failed++;
            Console.WriteLine($"--seed {seed}, {Match.battletype}, round {Match.round}, {BattleField.mine?.progress}: {fault}");
            if (arguments.Text("pictures") is { } folder) host.SavePicture(Path.Join(folder, $"hands{seed}.png"));
        }
        Console.WriteLine($"{failed} of {count} battles failed; {decided} came to a result, in {seconds / 60:0} minutes of play");
    }

    /// <summary>Until its result, or until the hands have left it.</summary>
    /// <returns>What went wrong; none if nothing did.</returns>
    static string? Play(HeadlessHost host, int seed)
    {
        string? fault = null;
        Log.Written += Note;
        Start(types[seed % types.Length]);
        var (hands, match) = (new Random(seed), Match);
        double heardAt = 0, roundBegan = 0;
        int round = 0;
        while (fault == null && match == Match && !IsDecided())
        {
            if (BattleScreen.Current.IsLoading) host.Step();
            else Act(host, hands);
            if (UIControlG.Listening is { TakesKeys: true }) heardAt = Time.Real;
            if (round != Match.round) roundBegan = Time.Real;
            round = Match.round;

            // Where no timer runs, random hands may take for ever to get ready.
            if (Time.Real - roundBegan > LongestRoundSeconds / 4 && !Match.IsOnTheClock) GetReady();
            if (Time.Real - heardAt > LongestDeafSeconds) fault ??= "the keys are dead. " + Situation();
            if (Time.Real - roundBegan > LongestRoundSeconds) fault ??= "it does not end. " + Situation();
        }
        Log.Written -= Note;
        return fault;

        void Note(LogLine line)
        {
            if (line.Level == LogLevel.Error && !line.Text.Contains("is not built yet")) fault ??= line.Text;
        }
    }

    static void Start(BattleType type)
    {
        Startup.Run();
        Staging.Veteran();
        GameConfig.GetInstance().skiploading = true;
        RandomBattle.Start(type);
    }

    static bool IsDecided() =>
        Match.battleprogress is BattleProgress.WIN or BattleProgress.LOSE
        || Match.IsSingleFight && BattleField.mine?.progress == RoundProgress.FIGHTEND3
        || !Match.IsOnTheClock && !Match.IsSingleFight && Match.round > MostRounds;

    static void Act(HeadlessHost host, Random hands)
    {
        // Most hands that open the pause menu close it again, or few battles would come to their end.
        if (PausePanel.Current != null && hands.Next(40) > 0) host.Press(Key.Escape);
        else if (hands.Next(4) == 0) host.Click(new(hands.Next(Screen.Width), hands.Next(Screen.Height)));
        else host.Press(keys[hands.Next(keys.Length)]);
        host.Step(hands.Next(8));
    }

    static void GetReady()
    {
        if (BattlePanel.Current?.gcom.Touchable != true || TimeScale.IsPaused) return;
        foreach (var field in Match.fieldlist.FindAll(field => field.progress == RoundProgress.PREPARE)) field.Ready();
    }

    static string Situation() =>
        $"Stack [{string.Join(", ", UIControlG.controlList.Select(table => table.Owner.Name))}], keys at "
        + $"'{UIControlG.Listening?.Owner.Name}' (on: {UIControlG.CanResponseKeyControlUITV}), "
        + $"paused by [{string.Join(", ", TimeScale.Reasons)}], "
        + $"fields [{string.Join(", ", Match.fieldlist.Select(field => field.progress))}]";
}
