namespace Lampshore.Engine;

/// <summary>
/// The one arbiter of how fast game time runs. Nobody saves and restores the number: who pauses names a reason and gives back
/// that reason, so pauses may overlap and end in any order.
/// </summary>
public static class TimeScale
{
    static readonly HashSet<string> reasons = [];

    /// <summary>0 while any reason holds, else <see cref="Speed"/>.</summary>
    public static int Value => IsPaused ? 0 : Speed;

    public static bool IsPaused => reasons.Count > 0;

    /// <summary>How fast the game runs when nothing pauses it: 1, or the match's speed.</summary>
    public static int Speed { get; set => field = Math.Max(value, 1); } = 1;

    public static IReadOnlyCollection<string> Reasons => reasons;

    /// <summary>Taking a reason twice holds it once.</summary>
    public static void Pause(string reason) => reasons.Add(reason);

    public static void Resume(string reason) => reasons.Remove(reason);

    /// <summary>Back to 1 whatever was: for the places where the game starts afresh, such as a loading screen.</summary>
    public static void ReleaseAll()
    {
        reasons.Clear();
        Speed = 1;
    }
}
