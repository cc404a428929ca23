using System.Numerics;

namespace Lampshore.Engine;

/// <summary>
/// Carries a value from one end to the other over time, starting with the next frame. Unless told otherwise it eases with
/// <see cref="Ease.QuadOut"/> and runs in game time. It dies silently when its target is switched off or destroyed.
/// </summary>
public sealed class Tween
{
    const double Slack = 1e-5; // a length of whole frames must not take one frame more

    static readonly List<Tween> all = [];

    readonly Action<Vector4> apply;
    int bornInFrame = Time.Frame, targetLife;
    double elapsed;
    float delay, speed = 1;
    Ease ease;
    bool realTime, killed, listed;
    Func<Vector4>? lateStart;
    Vector4 arc;
    int hops;
    Action? updated, completed;

    Tween(Vector4 from, Vector4 to, float duration, Action<Vector4> apply)
    {
        From = from;
        End = to;
        Value = from;
        Duration = duration;
        this.apply = apply;
        Enlist();
    }

    public Vector4 From { get; private set; }
    public Vector4 End { get; private set; }
    public Vector4 Value { get; private set; }
    public float Duration { get; private set; }
    public SceneObject? Target { get; private set; }

    /// <summary>What of its target it moves, for <see cref="KillAll(SceneObject, string?, bool)"/>.</summary>
    public string? Property { get; private set; }

    public bool IsPaused { get; set; }

    /// <summary>It has reached its end, by itself or by a jump.</summary>
    public bool IsComplete { get; private set; }

    public bool IsRunning => !killed && !IsComplete && TargetLives;

    bool TargetLives => Target == null || Target.ActiveInHierarchy && Target.Life == targetLife;

    public static Tween To(float from, float to, float duration, Action<float> set) => new(new(from), new(to), duration, v => set(v.X));

    public static Tween To(Vector2 from, Vector2 to, float duration, Action<Vector2> set) =>
        new(new(from, 0, 0), new(to, 0, 0), duration, v => set(v.AsVector2()));

    public static Tween To(Vector3 from, Vector3 to, float duration, Action<Vector3> set) =>
        new(new(from, 0), new(to, 0), duration, v => set(v.AsVector3()));

    /// <summary>Ties its life to an object.</summary>
    public Tween On(SceneObject target, string? property = null)
    {
        Target = target;
        Property = property;
        targetLife = target.Life;
        killed |= !target.ActiveInHierarchy;
        return this;
    }

    public Tween Eased(Ease curve) => Set(out ease, curve);
    public Tween Delayed(float seconds) => Set(out delay, seconds);
    public Tween InRealTime(bool real = true) => Set(out realTime, real);
    public Tween AtSpeed(float factor) => Set(out speed, factor);

    /// <summary>Reads where to start when it starts, after its delay, instead of now.</summary>
    public Tween StartingAt(Func<Vector4> read) => Set(out lateStart, read);

    /// <summary>Adds <paramref name="count"/> arcs to the way, each rising by <paramref name="height"/>.</summary>
    public Tween Hopping(Vector3 height, int count = 1)
    {
        arc = new(height, 0);
        return Set(out hops, count);
    }

    public Tween OnUpdate(Action? action) => Set(out updated, action);

    /// <summary>Replaces the completion.</summary>
    public Tween OnComplete(Action? action) => Set(out completed, action);

    /// <summary>Starts again from where it is now towards another end; one that is over comes back to life.</summary>
    public void Aim(Vector4 end, float duration, Vector4? from = null)
    {
        From = from ?? Value;
        End = end;
        Duration = duration;
        elapsed = 0;
        delay = 0;
        lateStart = null;
        IsComplete = false;
        killed = false;
        if (Target != null) On(Target, Property);
        if (!listed) Enlist();
    }

    /// <param name="complete">Jump to the end and run the completion, inside this call.</param>
    public void Kill(bool complete = false)
    {
        if (complete && IsRunning) Show(1);
        else killed = true;
    }

    public static bool IsTweening(SceneObject target, string? property = null) => all.Exists(t => t.IsRunning && t.Moves(target, property));

    public static void KillAll(SceneObject target, string? property = null, bool complete = false) =>
        KillAll(t => t.Moves(target, property), complete);

    public static void KillAll(Predicate<Tween> which, bool complete = false) => all.FindAll(which).ForEach(t => t.Kill(complete));

    internal static void RunAll()
    {
        for (int i = 0, count = all.Count; i < count; i++) all[i].Advance();
        all.RemoveAll(static tween => !(tween.listed = tween.IsRunning));
    }

    internal static void Reset()
    {
        foreach (var tween in all)
        {
            tween.killed = true;
            tween.listed = false;
        }
        all.Clear();
    }

    bool Moves(SceneObject target, string? property) => Target == target && (property == null || Property == property);

    void Enlist()
    {
        listed = true;
        bornInFrame = Time.Frame;
        all.Add(this);
    }

    Tween Set<T>(out T setting, T value)
    {
        setting = value;
        return this;
    }

    void Advance()
    {
        float delta = realTime ? Time.RealDelta : Time.Delta;
        if (!IsRunning || IsPaused || delta == 0 || bornInFrame == Time.Frame) return;
        elapsed += delta * speed;
        double own = elapsed - delay;
        if (own + Slack >= Duration) Show(1);
        else if (own > 0) Show((float)(own / Duration));
    }

    void Show(float time)
    {
        bool ends = IsComplete = time >= 1; // noted here: the setter may kill this tween with a jump, which runs the completion
        try
        {
            if (lateStart != null)
            {
                From = lateStart();
                lateStart = null;
            }
            float hop = time * hops % 1;
            Value = IsComplete ? End : Vector4.Lerp(From, End, ease.At(time)) + arc * (4 * hop * (1 - hop));
            apply(Value);
        }
        catch (Exception fault)
        {
            Log.Error($"tween of '{Target}' {Property}", fault);
            ends |= !IsComplete;
            IsComplete = true; // rules wait for the completion
        }
        Guard.Run(updated);
        if (ends) Guard.Run(completed);
    }
}
