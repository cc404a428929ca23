namespace Lampshore.Engine.Figures;

// Playing: tracks, time and events.
public partial class Figure
{
    readonly Track[] tracks;

    /// <summary>Stand-ins for animations that it lacks. They end at once, so that nobody waits for them for ever.</summary>
    List<Track>? standIns;

    /// <summary>Own seconds that have passed for it, and the share of them that the last frame added.</summary>
    double age, lastStride;
    int lastStrideFrame;

    public Figure() => tracks = [new(this), new(this)];

    /// <summary>An event of an animation has come: exactly once in each pass, in order, drawn or not.</summary>
    public event Action<TrackEntry, AnimationEvent>? Event;

    /// <summary>Its own time scale; at 0 it is frozen.</summary>
    public float Speed { get; set; } = 1;

    public FigureClock Clock { get; set; }

    /// <summary>What plays on track 0; one that has ended stays here and holds its last pose.</summary>
    public TrackEntry? Current => tracks[0].Current;

    /// <summary>The name of what plays on track 0; empty when nothing does.</summary>
    public string AnimationName => Current?.Animation.Name ?? "";

    public bool IsMixing => Current?.IsMixing ?? false;

    public bool HasAnimation(string name) => Skeleton.FindAnimation(name) != null;

    /// <summary>Seconds; 0 for an animation that it lacks.</summary>
    public float Duration(string animation) => Skeleton.FindAnimation(animation)?.Length ?? 0;

    public IReadOnlyList<AnimationEvent> EventsOf(string animation) => Skeleton.FindAnimation(animation)?.Events ?? [];

    /// <summary>
    /// Replaces what plays and what is queued; no callback runs inside this call. Another animation than the running one wakes a
    /// figure that is not enabled. One that it lacks is logged once and changes nothing; its entry completes when time next passes.
    /// </summary>
    /// <param name="track">Track 1 lies over track 0: it moves what its animation names and leaves the rest.</param>
    public TrackEntry Play(string animation, bool loop = false, int track = 0)
    {
        if (Skeleton.FindAnimation(animation) is not { } found) return StandIn(animation);
        Enabled |= found != tracks[track].Current?.Animation;
        return tracks[track].Set(found, loop);
    }

    /// <summary>Plays it after all that is on the track, or at once when nothing is.</summary>
    /// <param name="delay">In the own time of the entry before, from that one's start. 0 follows at its end (of its running pass).</param>
    public TrackEntry Queue(string animation, bool loop = false, float delay = 0, int track = 0) =>
        Skeleton.FindAnimation(animation) is { } found ? tracks[track].Queue(found, loop, delay) : StandIn(animation);

    /// <summary>Back to the rest pose: nothing plays, and no entry calls back any more.</summary>
    public void ClearTracks()
    {
        foreach (var track in tracks) track.Clear();
        standIns = null;
    }

    /// <summary>
    /// Lets so many seconds of its own time pass now, whatever its speed and clock; what falls due fires inside this call.
    /// </summary>
    public void Advance(float seconds)
    {
        if (!float.IsFinite(seconds) || seconds < 0) seconds = 0;
        age += seconds;
        lastStride = 0;
        var ending = standIns;
        standIns = null;
        foreach (var track in tracks) track.Advance(seconds);
        ending?.ForEach(track => track.Advance(0));
    }

    protected override void Update()
    {
        bool real = Clock == FigureClock.Real || (Clock == FigureClock.RealInPause && TimeScale.IsPaused);
        float seconds = (real ? Time.RealDelta : Time.Delta) * Speed;
        if (seconds <= 0) return;
        Advance(seconds);
        lastStride = seconds;
        lastStrideFrame = Time.Frame;
    }

    protected override void OnDestroyed() => ClearTracks();

    internal void Report(TrackEntry entry, AnimationEvent happening) => Guard.Run(Event, entry, happening);

    TrackEntry StandIn(string animation)
    {
        ReportMissing("animation", animation);
        (standIns ??= []).Add(new(this));
        return standIns[^1].Set(new(animation), loop: false);
    }
}
