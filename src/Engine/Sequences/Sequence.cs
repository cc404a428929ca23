using System.Collections;

namespace Lampshore.Engine;

/// <summary>
/// A running iterator: code that waits in between (see <see cref="Wait"/>). Started by <see cref="Component.StartSequence"/>.
/// </summary>
public sealed class Sequence
{
    /// <summary>When in a frame a sequence goes on.</summary>
    internal enum Moment { Step, Frame, EndOfFrame }

    static readonly List<Sequence>[] waiting = [[], [], []];
    static readonly Dictionary<IEnumerator, Sequence> running = new(ReferenceEqualityComparer.Instance);
    static readonly Sequence over = new(null!, null!, "") { IsRunning = false };
    static List<Sequence> spare = [];
    static long endsOfFrame;

    readonly Component owner;
    readonly IEnumerator outermost;
    readonly string? givenName;
    IEnumerator current;
    Stack<IEnumerator>? callers;
    List<Sequence>? followers;
    Wait wait = Wait.NextFrame;
    long due;
    int waitingSinceFrame;
    bool executing;

    Sequence(Component owner, IEnumerator code, string? name)
    {
        this.owner = owner;
        outermost = code;
        current = code;
        givenName = name;
    }

    public bool IsRunning { get; private set; } = true;

    /// <summary>The name it was given, else that of the iterator's method.</summary>
    public string Name => givenName ?? MethodName(outermost.GetType().Name);

    /// <summary>Called from inside the sequence, it lets the code go on to its next wait.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        owner.Forget(this);
        if (!executing) Close();
        // Who waited for it goes on, but not from inside a call that only meant to stop something.
        foreach (var follower in TakeFollowers()) follower.Begin(Wait.NextFrame);
    }

    internal static Sequence Start(Component owner, IEnumerator code, string? name)
    {
        if (running.TryGetValue(code, out var same)) return same;
        if (!owner.IsAlive || !owner.Owner.ActiveInHierarchy) return over;
        var sequence = running[code] = new Sequence(owner, code, name);
        owner.Keep(sequence);
        sequence.Resume();
        return sequence;
    }

    internal static void Run(Moment moment)
    {
        if (moment == Moment.EndOfFrame) endsOfFrame++;
        var batch = waiting[(int)moment];
        if (batch.Count == 0) return;

        // Waits that begin from here on land in the other list, and so in the next round.
        var next = waiting[(int)moment] = spare;
        foreach (var sequence in batch)
        {
            if (!sequence.IsRunning) continue;
            if (sequence.IsDue()) sequence.Resume();
            else next.Add(sequence);
        }
        batch.Clear();
        spare = batch;
    }

    internal static void Reset()
    {
        foreach (var list in waiting) list.Clear();
        running.Clear();
    }

    bool IsDue() => wait.For switch
    {
        Wait.Kind.FixedStep => Time.Step >= due,
        Wait.Kind.EndOfFrame => endsOfFrame >= due,
        _ when waitingSinceFrame == Time.Frame => false,
        Wait.Kind.Game => Time.GameTicks >= due && !TimeScale.IsPaused,
        Wait.Kind.Real => Time.RealTicks >= due,
        Wait.Kind.Condition => Holds(wait.Condition!),
        _ => true,
    };

    bool Holds(Func<bool> condition)
    {
        try
        {
            return condition();
        }
        catch (Exception fault)
        {
            Report(fault);
            Stop();
            return false;
        }
    }

    void Resume()
    {
        executing = true;
        bool finished = Execute();
        executing = false;
        if (!IsRunning)
        {
            Close();
        }
        else if (finished)
        {
            var waiters = TakeFollowers();
            Stop();
            foreach (var follower in waiters.Where(f => f.IsRunning)) follower.Resume();
        }
    }

    /// <summary>Runs the code up to its next wait. True when it has come to its end instead.</summary>
    bool Execute()
    {
        while (IsRunning)
        {
            if (!MoveNext())
            {
                if (callers is not { Count: > 0 }) return true;
                running.Remove(current);
                current = callers.Pop();
                continue;
            }
            if (!IsRunning) break;
            object? yielded = current.Current;
            if (yielded is IEnumerator started && running.TryGetValue(started, out var runsIt)) yielded = runsIt;
            switch (yielded)
            {
                case IEnumerator part:
                    (callers ??= []).Push(current);
                    running[current = part] = this;
                    continue;
                case Sequence { IsRunning: true } other:
                    (other.followers ??= []).Add(this);
                    return false;
                case Sequence:
                case Wait { Condition: { } condition } when Holds(condition):
                    continue;
                default:
                    Begin(yielded as Wait ?? Wait.NextFrame);
                    return false;
            }
        }
        return false;
    }

    bool MoveNext()
    {
        try
        {
            return current.MoveNext();
        }
        catch (Exception fault)
        {
            Report(fault);
            return false;
        }
    }

    void Begin(Wait next)
    {
        wait = next;
        waitingSinceFrame = Time.Frame;
        (var moment, due) = next.For switch
        {
            Wait.Kind.FixedStep => (Moment.Step, Time.Step),
            Wait.Kind.EndOfFrame => (Moment.EndOfFrame, endsOfFrame),
            Wait.Kind.Game => (Moment.Frame, Time.GameTicks),
            _ => (Moment.Frame, Time.RealTicks),
        };
        due += next.Length;
        waiting[(int)moment].Add(this);
    }

    /// <summary>A disposed iterator is at its end, so starting it again does nothing.</summary>
    void Close()
    {
        do
        {
            running.Remove(current);
            try { (current as IDisposable)?.Dispose(); }
            catch (Exception fault) { Report(fault); }
        }
        while (callers is { Count: > 0 } && (current = callers.Pop()) != null);
    }

    IEnumerable<Sequence> TakeFollowers()
    {
        (var taken, followers) = (followers, null);
        return taken ?? Enumerable.Empty<Sequence>();
    }

    void Report(Exception fault) => Log.Error($"{owner}, sequence {Name}", fault);

    /// <summary>The compiler calls an iterator "&lt;Method&gt;d__1", and a local one "&lt;&lt;Outer&gt;g__Method|0_0&gt;d".</summary>
    static string MethodName(string typeName)
    {
        int local = typeName.LastIndexOf("g__", StringComparison.Ordinal);
        return typeName[(local < 0 ? 0 : local + 3)..].TrimStart('<').Split('>', '|')[0];
    }
}
