using System.Globalization;

namespace Lampshore.Game;

/// <summary>The clock of every rule of time: the server's once it is known, otherwise the device's.</summary>
public static class TimeUtil
{
    const string Form = "yyyy-MM-dd HH:mm:ss";
    const int LastYear = 9000;

    static readonly DateTime lastDay = new(LastYear, 12, 31);

    /// <summary>The Unix epoch on the server's clock, which shows the time of UTC+8.</summary>
    public static readonly DateTime ServerEpoch = new(1970, 1, 1, 8, 0, 0);

    /// <summary>Where game time stands offline, and by how much that is ahead of the device's clock.</summary>
    static DateTime reached;
    static TimeSpan ahead;

    static TimeUtil() => Runtime.Stopped += () =>
    {
        DeviceClock = SystemClock;
        reached = default;
        ahead = default;
        ServerTime = null;
        LoginRealTime = 0;
    };

    /// <summary>The device's local time. Tests put a clock of their own here; it is taken back when the engine stops.</summary>
    public static Func<DateTime> DeviceClock { get; set; } = SystemClock;

    /// <summary>What the server's clock showed at <see cref="LoginRealTime"/>; none offline and before the first answer.</summary>
    public static DateTime? ServerTime { get; private set; }

    /// <summary>Real seconds since the program's start at the last synchronisation.</summary>
    public static double LoginRealTime { get; private set; }

    /// <summary>From now on time is counted from the server's answer; none goes back to the device's clock.</summary>
    public static void Synchronise(DateTime? serverTime)
    {
        ServerTime = serverTime;
        LoginRealTime = serverTime == null ? 0 : Time.Real;
    }

    /// <summary>
    /// Offline, game time never goes back. A device may start with an old date until it has found the right one, and a player may
    /// set the clock: what runs then neither ends nor stands still, because time goes on from where it was until the clock is there, too.
    /// </summary>
    public static DateTime GetNowTime()
    {
        if (ServerTime != null) return ServerTime.Value.AddSeconds(Time.Real - LoginRealTime);
        var device = WithFuture(DeviceClock());
        if (device >= reached) ahead = default;
        else if (device + ahead < reached) ahead = reached - device;
        reached = WithFuture(device + ahead);
        return reached;
    }

    /// <summary>
    /// Offline, time goes on from where the last run left it. The program's being closed is used to give back the odd hours of a lead
    /// on the clock, so that days begin at the same time of day again.
    /// </summary>
    /// <param name="lead">By so much it was ahead of the device's clock.</param>
    public static void GoOnFrom(DateTime lastRun, TimeSpan lead)
    {
        var closed = DeviceClock() + lead - lastRun;
        var oddHours = TimeSpan.FromTicks(lead.Ticks % TimeSpan.TicksPerDay);
        if (closed > TimeSpan.Zero) lead -= closed < oddHours ? closed : oddHours;
        reached = lastRun;
        ahead = lead;
    }

    /// <summary>This moment in true Unix seconds, whichever clock tells it and whatever zone the device is in.</summary>
    public static long UnixNow =>
        (long)(ServerTime == null ? DeviceClock().ToUniversalTime() - DateTime.UnixEpoch : GetNowTime() - ServerEpoch).TotalSeconds;

    public static DateTime GetToday() => GetNowTime().Date;

    /// <summary>The earliest date stands for a moment that has not been set.</summary>
    public static bool IsSet(this DateTime moment) => moment != default;

    /// <summary>False at the end of the calendar, from where no rule could count on.</summary>
    public static bool HasFuture(this DateTime moment) => moment.Year <= LastYear;

    /// <summary>A clock beyond stands still: the days that it began could not be stored, and would begin anew in every frame.</summary>
    static DateTime WithFuture(DateTime moment) => moment.HasFuture() ? moment : lastDay;

    /// <summary>So many days later, but not beyond the calendar's end.</summary>
    public static DateTime AfterDays(this DateTime moment, double days) =>
        days < (lastDay - moment).TotalDays ? moment.AddDays(days) : lastDay;

    /// <summary>The one form in which moments are stored and sent, whatever the device's language.</summary>
    public static string ToText(DateTime moment) => moment.ToString(Form, CultureInfo.InvariantCulture);

    public static bool TryParse(string? text, out DateTime moment) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.None, out moment);

    static DateTime SystemClock() => DateTime.Now;
}
