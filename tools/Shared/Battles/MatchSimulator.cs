using Lampshore.Game;

namespace Lampshore.Tools;

/// <param name="Place">The player's, from 1; in a single fight 1 for a win and 2 for a defeat.</param>
/// <param name="Seconds">How long it would have lasted in the window.</param>
/// <param name="Fingerprint">Made of all generators' next numbers. Two matches that differ in one draw differ here.</param>
/// <param name="Faults">The errors that were logged, and why it was given up if it was.</param>
/// <param name="Course">How each round ended on each field: who was left, with how much health.</param>
public sealed record MatchResult(
    BattleType Type, int Seed, int Place, int Rounds, float Seconds, int Fingerprint,
    IReadOnlyList<string> Faults, IReadOnlyList<string> Course);

/// <summary>
/// Plays whole battles without a window, by seed, with the computer on the player's side too. It is their screen: derive from it to
/// watch them. It needs a started game with a save that is not kept.
/// </summary>
/// <param name="runFrame">Lets the engine run one frame.</param>
public class MatchSimulator(Action runFrame) : BattleScreen
{
    /// <summary>A round or a match that lasts longer than this is stuck.</summary>
    const int LongestRoundSeconds = 600, MostRounds = 60;

    /// <summary>A test battle costs no health, and monsters can be beaten for ever: both are left after so many rounds.</summary>
    const int EndlessRounds = 8;

    /// <summary>Where no timer ends the preparation, the player takes no longer than this.</summary>
    const int ThinkingSeconds = 20;

    readonly List<string> faults = [], course = [];
    int place, roundBegan;

    public MatchSimulator(HeadlessHost host) : this(() => host.Step()) { }

    static BattleManager Match => BattleManager.GetInstance();
    static BattleField Mine => BattleManager.Mine;

    /// <summary>The battle has come to its result.</summary>
    public bool IsOver => place > 0;

    float RoundSeconds => (Time.Frame - roundBegan) * Time.FrameLength;

    /// <summary>A battle in which everything is drawn, from its start to its end.</summary>
    /// <param name="seating">See <see cref="RandomBattle.Start"/>.</param>
    public MatchResult Play(BattleType type, int seed, Func<int, Player>? seating = null) =>
        Play(seed, () => RandomBattle.Start(type, seating));

    /// <param name="start">Calls one of the match's start operations.</param>
    public MatchResult Play(int seed, Action start)
    {
        faults.Clear();
        course.Clear();
        Log.Written += Note;
        try
        {
            Start(seed, start);
            int began = Time.Frame;
            while (!IsOver && faults.Count == 0) Step();
            float seconds = (Time.Frame - began) * Time.FrameLength;
            return new(Match.battletype, seed, place, Match.round, seconds, NextDraws(), [.. faults], [.. course]);
        }
        finally
        {
            Leave();
            Log.Written -= Note;
        }
    }

    /// <summary>For those who want to <see cref="Step"/> and <see cref="Leave"/> themselves.</summary>
    public virtual void Start(int seed, Action start)
    {
        Current = this;
        GameManager.Existing.IsInScene = true;
        AlignSteps();
        place = 0;
        roundBegan = Time.Frame;
        Rng.Seed(seed);
        start();
    }

    /// <summary>One frame.</summary>
    public virtual void Step()
    {
        runFrame();
        Attend();
    }

    /// <summary>Its part of a frame, for a window that runs the frames itself.</summary>
    public void Attend()
    {
        if (Mine is { progress: RoundProgress.PREPARE, hp: > 0 } && Match.preparetimeCountingSwitch) Prepare();
        if (Match.battletype is BattleType.BattleTest or BattleType.MonsterRound && Match.round > EndlessRounds) ShowStandings(0);
        if (RoundSeconds > LongestRoundSeconds || Match.round > MostRounds) faults.Add("It does not end. " + Situation());
    }

    /// <summary>What the result screens do.</summary>
    public void Leave()
    {
        Match.EndBattle();
        TimeScale.ReleaseAll();
        var game = GameManager.Existing;
        var account = GameManager.savedata.account;
        account.midQuitInfo = null;
        account.settleinfo = null;
        game.RollMessageQue.Clear();
        game.notice.Clear();
        runFrame();
    }

    public override void RefreshRound() => roundBegan = Time.Frame;

    public override void OpenCardOffer(List<int> heroIds, bool? locked) => DrawOffer();

    public override void OpenScriptedOffer(int index, bool? locked) => DrawOffer();

    public override void StartLesson(BattleLesson lesson) => DrawOffer();

    /// <summary>Everybody gets any card that ranked matches offer.</summary>
    public override void DraftMagicCards(Action<MagicCard?> over)
    {
        var cards = GameManager.RandomSort(GameManager.localdata.GetMagicCardList(card => card.rankFlag && card.rankRound < Match.round));
        foreach (var (field, card) in Match.fieldlist.Zip(cards)) field.player.TakeMagicCard(card.id);
        over(cards.FirstOrDefault());
    }

    public override void ShowRoundEnd(BattleField field) => course.Add(EndOf(field));

    public override void ShowStandings(int place) => this.place = place > 0 ? place : Match.GetRankByField(Mine);

    public override void ShowTrainingOver(Action leave) => ShowStandings(0);

    public override void OpenRoundOver(int hp, int coin, int income, bool isWin) => Decide(isWin);

    public override void OpenBattleLose() => Decide(won: false);

    public override void OpenTowerOver(BCRoundSave node, TowerResult result) => Decide(result == TowerResult.Won);

    public override void StartAfterFightDialog() => Decide(Mine.myherolist.Exists(hero => hero.HasHp));

    static int NextDraws() => Match.fieldlist.Concat(Match.deadfieldlist).Select(field => field.Dice.Range(0, int.MaxValue))
        .Aggregate(Rng.Range(0, int.MaxValue), (sum, draw) => unchecked(31 * sum + draw));

    static void DrawOffer()
    {
        if (Mine.player.degree == AIDegree.Null) Mine.player.degree = AIDegree.Fourth;
        Mine.list = Mine.AIRandomChooseCardList();
        Mine.SystemRefreshOver = true;
        Match.aiCanHandle = true;
    }

    static string Situation() => $"Round {Match.round}, paused by [{string.Join(", ", TimeScale.Reasons)}]" + string.Concat(
        Match.fieldlist.Select(field => $"\n  field {field.posid}: {field.progress}, {field.hp} health, rival {field.rival?.posid}, "
            + $"{Units(field.GetAllMyHeroes(false))} against {Units(field.GetAllRivalHeroes(false))}"));

    static string EndOf(BattleField field) => $"{Match.round}.{field.posid} {field.hp}/{field.maxhp} {field.coin} "
        + $"{Left(field.GetAllMyHeroes(true))}:{Left(field.GetAllRivalHeroes(true))}";

    static string Left(List<Hero> units) => string.Join(' ', units.Select(unit => $"{unit.heroinfo.id}*{unit.star}={unit.attribute.hp}"));

    static string Units(List<Hero> units) => $"[{string.Join(", ", units.Where(unit => unit.HasHp).Select(Describe))}]";

    static string Describe(Hero unit) =>
        $"{unit.heroinfo.id} at {(unit.HasCell ? unit.currentgrid.logPos() : "no cell")}: {unit.currentanim}, "
        + $"{unit.attribute.GetHpPercent():P0}, dealt {unit.attribute.dps}, healed {unit.attribute.hps}";

    void Decide(bool won)
    {
        course.Add(EndOf(Mine));
        place = won ? 1 : 2;
    }

    void Prepare()
    {
        bool buys = Match.battletype is not (BattleType.BOSSCHALLENGE or BattleType.BattleTeamTrain);
        if (!buys || RoundSeconds > ThinkingSeconds) Mine.Ready();
        else if (Mine.SystemRefreshOver && Match.aiCanHandle) Mine.AIUpdate();
    }

    /// <summary>Frames have one, two and two fixed steps in turn. Every battle begins at the same point of that beat.</summary>
    void AlignSteps()
    {
        for (long before = -1; Time.Step != before + 1 || before < 0; runFrame()) before = Time.Step;
    }

    void Note(LogLine line)
    {
        if (line.Level == LogLevel.Error) faults.Add(line.Text);
    }
}
