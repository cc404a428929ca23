namespace Lampshore.Engine.Ui;

/// <summary>
/// Timed changes of a component, with labels that code can hook. It runs in real time unless told otherwise. Playing shows its first
/// values at once and moves from the next frame on; even an empty one reaches its labels and its completion, then.
/// </summary>
public sealed partial class Transition
{
    const float Slack = 1e-4f; // a length of whole frames must not take one frame more

    readonly Timeline? timeline;
    Dictionary<string, Action>? hooks;
    Run? run;

    /// <param name="timeline">None for the stand-in of a missing one.</param>
    internal Transition(string name, UiComponent host, Timeline? timeline = null)
    {
        Name = name;
        Host = host;
        this.timeline = timeline;
        Speed = timeline?.Speed ?? 1;
        InGameTime = timeline?.InGameTime ?? false;
    }

    public string Name { get; }

    public bool IsPlaying => run != null;

    /// <summary>Rests where it is, and still counts as playing. Playing anew lifts that.</summary>
    public bool IsPaused { get; set; }

    public float Speed { get; set; }

    public bool InGameTime { get; set; }

    /// <summary>The seconds of one pass at a speed of 1.</summary>
    public float Length => timeline?.Length ?? 0;

    internal UiComponent Host { get; }

    /// <summary>Plays it once. One that is still playing first jumps to its end and runs its completion.</summary>
    public void Play(Action? done = null) => Play(1, done: done);

    /// <param name="times">-1 plays it for ever.</param>
    /// <param name="from">With <paramref name="to"/>: labels between which it plays.</param>
    public void Play(int times, float delay = 0, Action? done = null, string? from = null, string? to = null) =>
        Start(new(TimeOf(from) ?? 0, TimeOf(to) ?? Length, times, done) { Delay = delay });

    public void PlayReverse(Action? done = null) => Start(new(Length, 0, 1, done) { IsReversed = true });

    /// <param name="toEnd">Leave things as they would be at its end, not as they are now. Labels on the way are passed over.</param>
    /// <param name="complete">Run its completion, inside this call.</param>
    public void Stop(bool toEnd = true, bool complete = false)
    {
        if (run is not { } stopped) return;
        run = null;
        if (toEnd) Pass(stopped, stopped.To, withEvents: false);
        if (complete) Guard.Run(stopped.Done);
    }

    /// <summary>Puts things where they are at that time, without playing: 0 keeps a screen from showing before it opens.</summary>
    public void ShowAt(float time)
    {
        var still = new Run(0, Length, 1, null);
        ShowFirstValues(still);
        Pass(still, time, withEvents: false);
    }

    /// <summary>Runs the action whenever the label is reached, in place of an earlier one; none takes it away.</summary>
    public Transition OnLabel(string label, Action? action)
    {
        if (action == null) hooks?.Remove(label);
        else if (TimeOf(label) != null) (hooks ??= [])[label] = action;
        return this;
    }

    /// <summary>One frame has passed.</summary>
    internal void Advance()
    {
        if (run == null && awaitsStart) StartByItself();
        if (run is not { } playing || IsPaused || playing.StartFrame == Time.Frame) return;
        float seconds = (InGameTime ? Time.Delta : Time.RealDelta) * Speed;
        if (seconds <= 0 || (playing.Delay -= seconds) > 0) return;
        seconds = -playing.Delay;
        playing.Delay = 0;

        while (true)
        {
            float left = Math.Abs(playing.To - playing.Now);
            bool ends = seconds + Slack >= left;
            if (!Pass(playing, ends ? playing.To : playing.Now + seconds * playing.Sign, withEvents: true) || !ends) return;
            if (playing.PassesLeft > 0 && --playing.PassesLeft == 0) break;
            seconds -= left;
            playing.Now = playing.From;
            playing.CuesDone = 0;
            ShowFirstValues(playing);
            if (seconds <= 0 || playing.From == playing.To) return;
        }
        run = null;
        Guard.Run(playing.Done);
    }

    /// <summary>Its component was switched off: it ends in silence, and starts again with the component if it starts by itself.</summary>
    internal void Interrupt()
    {
        Stop(toEnd: Host.Exists());
        awaitsStart = timeline?.StartsByItself == true;
    }

    void Start(Run next)
    {
        Stop(complete: true);
        if (timeline == null || !Host.ActiveInHierarchy) return;
        next.Done = run?.Done + next.Done; // that completion may have played it again
        run = next;
        IsPaused = false;
        awaitsStart = false;
        Host.GetOrAdd<TransitionPlayer>().Carry(this);
        ShowFirstValues(next);
    }

    Cue? FindLabel(string label) => Array.Find(timeline?.Cues ?? [], cue => cue.Node.Tag == "label" && cue.Node.Name == label);

    float? TimeOf(string? label)
    {
        if (label == null || timeline == null) return null;
        var found = FindLabel(label);
        if (found == null) timeline.Node.Fault($"the transition '{Name}' has no label '{label}'");
        return found?.At;
    }

    /// <summary>One playing of the transition.</summary>
    sealed class Run(float from, float to, int passes, Action? done)
    {
        public float From { get; } = from;
        public float To { get; } = to;
        public Action? Done { get; set; } = done;
        public int StartFrame { get; } = Time.Frame;
        public bool IsReversed { get; init; } = to < from;
        public float Now { get; set; } = from;
        public float Delay { get; set; }

        /// <summary>Below 0 for ever.</summary>
        public int PassesLeft { get; set; } = passes == 0 ? 1 : passes;

        /// <summary>How many of the cues that take no time lie behind it in this pass.</summary>
        public int CuesDone { get; set; }

        public int Sign => IsReversed ? -1 : 1;
    }
}
