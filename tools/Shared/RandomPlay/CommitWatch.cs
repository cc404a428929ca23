using System.Diagnostics;
using System.Reflection;
using Lampshore.Game;

namespace Lampshore.Tools;

/// <summary>
/// Looks at every transaction of the open save for half an action, and knows which states a kill may leave. An action is all that one
/// call from the engine into the game does, be it a click, a tween's end or a step of a sequence.
/// </summary>
sealed class CommitWatch
{
    /// <summary>Progress that follows from the rest of the save is measured into these columns whenever it is asked for.</summary>
    static readonly string[] measured = ["Task.Progress", "Achievement.Count"];

    /// <summary>Columns that hold goods or count what is done with them. They are neither what a payment buys nor a gift's mark.</summary>
    static readonly string[] bookkeeping =
    [
        "Account.Coin", "Account.Diamond", "Account.Crystal", "Account.RunePiece", "Account.SilverCoin", "Account.Power", "Account.Sticket",
        "Account.ChallengeTicket", "Account.MagicDrugCount", "Account.RageDrugCount", "Account.CoinCall1", "Account.CoinCall10",
        "Account.DiaCall1", "Account.DiaCall10", "Account.RuneGiftBags", "Account.MatGiftBags", "Account.CoinCost", "Account.DiaCost",
        "Account.Experience", "Account.MaxHistoryFightPower", "Hero.Count", "MaterialSave.rows", "MaterialSave.Count", "Rune.Count",
        "Rune.FirstGain", "ChessPlayerInfo.PieceCount", "Task.Progress", "DailyTasks.Progress", "BoxTaskSave.Progress",
        "Achievement.Count",
    ];

    readonly Action<string> report;
    Dictionary<string, long> held = Holdings.Now();
    Commit? last;

    public CommitWatch(Action<string> report)
    {
        this.report = report;
        SaveData.Hooks.Committed = Note;
    }

    /// <summary>The save before the last frame that has changed it, and after each action of that frame.</summary>
    List<SaveState> WholeStates { get; set; } = [SaveState.Committed()];

    public SaveState State => WholeStates[^1];

    /// <summary>Gets a line for each transaction.</summary>
    public Action<string>? Trace { get; init; }

    /// <summary>What a kill in this frame may leave. A frame's later actions are added to the list.</summary>
    public List<SaveState> StatesOfThisFrame => last?.Frame == Time.Frame ? WholeStates : [State];

    public int Commits { get; private set; }

    /// <summary>Between two frames, when no transaction is open.</summary>
    public void CheckAllIsStored()
    {
        if (SaveState.InMemory().Differences(State).Except(measured).ToList() is [_, ..] columns)
            report($"changed but not stored: {string.Join(", ", columns)}");
    }

    void Note()
    {
        var state = SaveState.Committed();
        string[] columns = [.. state.Differences(State)];
        if (columns.Length == 0) return;

        if (last?.Frame != Time.Frame) WholeStates = [State];
        Commits++;
        var now = Holdings.Now();
        var commit = new Commit(Time.Frame, Callers(), columns, Holdings.Changes(held, now));
        held = now;
        if (commit.Continues(last)) WholeStates[^1] = state;
        else WholeStates.Add(state);
        last = commit;
        Trace?.Invoke($"    [Save] {commit}");
        Judge(commit);
    }

    void Judge(Commit commit)
    {
        if (commit.Goods.Keys.FirstOrDefault(name => held.GetValueOrDefault(name) < 0) is { } owed)
            report($"a negative purse: {owed}\n    {commit}");
        if (commit.Goods.Count == 0 || commit.Columns.Except(bookkeeping).Any()) return;
        if (commit.Goods.Values.All(change => change < 0)) report($"a payment without its goods\n    {commit}");
        if (commit.Goods.Values.All(change => change > 0)) report($"goods without a payment or a mark\n    {commit}");
    }

    /// <summary>The game's methods on the stack, outermost first.</summary>
    static MethodBase[] Callers() =>
    [
        .. new StackTrace().GetFrames().Select(frame => frame.GetMethod()).OfType<MethodBase>()
            .Where(method => method.Module.Assembly == typeof(SaveData).Assembly).Reverse(),
    ];

    sealed record Commit(int Frame, MethodBase[] Callers, string[] Columns, Dictionary<string, long> Goods)
    {
        const int MostNamed = 6;

        public bool Continues(Commit? earlier) => Frame == earlier?.Frame && Callers.FirstOrDefault() == earlier.Callers.FirstOrDefault();

        public override string ToString()
        {
            var way = Callers.Where(method => method.DeclaringType != typeof(SaveData))
                .Select(method => $"{(method.DeclaringType?.DeclaringType ?? method.DeclaringType)?.Name}.{method.Name}");
            var goods = Goods.Take(MostNamed).Select(one => $"{one.Key} {one.Value:+0;-0}");
            return $"{string.Join(" > ", way)}: {string.Join(", ", Columns.Concat(goods))}";
        }
    }
}
