namespace Lampshore.Engine.Figures;

/// <summary>
/// An entry that plays and those that wait behind it. Only clocks and events: poses are made from it when they are needed.
/// </summary>
sealed class Track(Figure figure)
{
    /// <summary>When animations follow each other faster than they mix, no more than this many are blended.</summary>
    const int DeepestMix = 3;

    readonly List<TrackEntry> queue = [];

    /// <summary>Counts the times that an animation was set, as opposed to following from the queue.</summary>
    int interruptions;

    public TrackEntry? Current { get; private set; }

    public TrackEntry Set(Animation animation, bool loop)
    {
        queue.Clear();
        interruptions++;
        return Begin(new(animation, loop));
    }

    public TrackEntry Queue(Animation animation, bool loop, float delay)
    {
        if ((queue.Count > 0 ? queue[^1] : Current) is not { } before) return Set(animation, loop);
        queue.Add(new(animation, loop) { TakesOverAt = delay > 0 ? delay : before.EndOfPass });
        return queue[^1];
    }

    public void Clear()
    {
        queue.Clear();
        Current = null;
    }

    /// <summary>
    /// Walks from moment to moment, so that a long frame reports the same things in the same order as many short ones. An entry
    /// that a handler sets starts with the next call, like one that is set from outside; a handler that switches the figure
    /// off stops its time there.
    /// </summary>
    public void Advance(double seconds)
    {
        bool wasRunning = figure.IsRunning;
        int interruptionsBefore = interruptions;
        while (Current is { } entry && interruptions == interruptionsBefore && (figure.IsRunning || !wasRunning))
        {
            double moment = entry.NextMoment, handover = queue.Count > 0 ? queue[0].TakesOverAt : double.PositiveInfinity;
            double wait = Math.Max(Math.Min(moment, handover) - entry.Time, 0);
            if (wait > seconds + TrackEntry.Tolerance)
            {
                entry.Time += seconds;
                return;
            }
            entry.Time += wait;
            seconds = Math.Max(seconds - wait, 0);
            if (moment <= handover + (entry.NextOpensPass ? -TrackEntry.Tolerance : TrackEntry.Tolerance))
            {
                entry.ReportDue(figure);
                continue;
            }
            Begin(queue[0]);
            queue.RemoveAt(0);
        }
    }

    /// <summary>Plays what the other track plays, from where that is, without its callbacks and without what it has reported.</summary>
    public void CopyFrom(Track other)
    {
        Current = other.Current?.Copy();
        queue.AddRange(other.queue.Select(entry => entry.Copy()));
    }

    TrackEntry Begin(TrackEntry entry)
    {
        // An entry for which no time has passed was never seen, so the pose goes over from the one before it.
        entry.Before = Current is { Time: 0 } ? Current.Before : Current;
        var oldest = entry.Before;
        for (int depth = 1; depth < DeepestMix && oldest is { IsMixing: true }; depth++) oldest = oldest.Before;
        oldest?.Before = null;
        return Current = entry;
    }
}
