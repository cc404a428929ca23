namespace Lampshore.Engine.Figures;

/// <summary>One playing of an animation on a figure, from the call that sets or queues it until another takes its place.</summary>
public sealed class TrackEntry
{
    public const float DefaultMixTime = 0.12f;

    /// <summary>Moments this close together are one: lengths and frame times are floats, and callers queue by the exact length.</summary>
    internal const double Tolerance = 1e-4;

    bool started;
    int passes, nextEvent;

    internal TrackEntry(Animation animation, bool loop)
    {
        Animation = animation;
        Loop = loop;
    }

    /// <summary>When time first passes for it, before any of its events.</summary>
    public event Action? Started;

    /// <summary>At its end, for a loop at the end of every pass. Never when it is replaced before.</summary>
    public event Action? Completed;

    public Animation Animation { get; }

    public bool Loop { get; }

    /// <summary>Seconds of its own time in which the pose goes over from the entry before.</summary>
    public float MixTime { get; set; } = DefaultMixTime;

    /// <summary>Its own time: seconds played since its start, counted on over all passes and beyond its end.</summary>
    public double Time { get; internal set; }

    public bool IsMixing => Before != null && Time < MixTime;

    /// <summary>The entry that it mixes from, which stands still where it was left.</summary>
    internal TrackEntry? Before { get; set; }

    /// <summary>While it is queued: the own time of the entry before at which it takes over.</summary>
    internal double TakesOverAt { get; init; }

    /// <summary>The own time at which the running pass ends.</summary>
    internal double EndOfPass => (Loop ? passes + 1 : 1) * (double)Animation.Length;

    /// <summary>The own time of the next thing it has to report.</summary>
    internal double NextMoment =>
        !started ? 0
        : passes > 0 && !Loop ? double.PositiveInfinity
        : nextEvent < Animation.Events.Count ? passes * (double)Animation.Length + Animation.Events[nextEvent].Time
        : EndOfPass;

    /// <summary>That thing lies at the very start of a further pass, which an entry queued for the same moment prevents.</summary>
    internal bool NextOpensPass => Loop && passes > 0 && nextEvent < Animation.Events.Count && Animation.Events[nextEvent].Time == 0;

    /// <summary>The same entry at the same point, without its callbacks.</summary>
    internal TrackEntry Copy()
    {
        var copy = (TrackEntry)MemberwiseClone();
        copy.Started = null;
        copy.Completed = null;
        copy.Before = Before?.Copy();
        return copy;
    }

    /// <summary>Where in the animation an own time lies.</summary>
    internal float PositionAt(double time) => (float)(Loop ? time % Animation.Length : Math.Min(time, Animation.Length));

    /// <summary>
    /// Reports all that falls on this moment of the running pass. Each thing is ticked off before its handlers run, since they may
    /// advance the figure themselves.
    /// </summary>
    internal void ReportDue(Figure figure)
    {
        if (!started)
        {
            started = true;
            Guard.Run(Started);
            return;
        }
        for (int pass = passes; pass == passes && NextMoment <= Time + Tolerance && figure.Exists();)
        {
            if (nextEvent < Animation.Events.Count)
            {
                figure.Report(this, Animation.Events[nextEvent++]);
                continue;
            }
            passes++;
            nextEvent = 0;
            Guard.Run(Completed);
        }
    }
}
