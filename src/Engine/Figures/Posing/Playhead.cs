namespace Lampshore.Engine.Figures;

/// <summary>A moment of a track: all that a pose depends on. The default is a track on which nothing plays.</summary>
readonly record struct Playhead(TrackEntry? Entry, double Time)
{
    /// <summary>The entry as it was <paramref name="lag"/> seconds of its own time ago, but not before its start.</summary>
    public static Playhead Of(TrackEntry? entry, double lag = 0) => entry == null ? default : new(entry, Math.Max(entry.Time - lag, 0));
}
