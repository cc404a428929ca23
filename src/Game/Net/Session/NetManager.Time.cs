namespace Lampshore.Game;

// The server's clock, and ages by it. A timestamp is Unix seconds, shown as the time of day at UTC+8 wherever the device is.
public static partial class NetManager
{
    const long SecondsAYear = 365 * 24 * 3600;

    /// <summary>The start of the year 9000: the rules add days and weeks to a date, which must still be one.</summary>
    const long LatestTimestamp = 221_845_392_000;

    /// <summary>The server is told the birth of younger players only.</summary>
    const int OldestReportedAge = 29;

    /// <summary>The server's clock at the last synchronisation. Setting it sets the game's clock.</summary>
    public static long loginTimeStamp
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, LatestTimestamp);
            TimeUtil.Synchronise(field > 0 ? ConvertLongToDateTime(field) : null);
        }
    }

    public static DateTime ConvertLongToDateTime(long timestamp) =>
        TimeUtil.ServerEpoch.AddSeconds(Math.Clamp(timestamp, int.MinValue, LatestTimestamp));

    public static long ConvertDateTimeToLong(DateTime moment) => (long)(moment - TimeUtil.ServerEpoch).TotalSeconds;

    public static int TimeStampConvertToAge(long birth) => (int)((loginTimeStamp - birth) / SecondsAYear);

    /// <summary>The birth of someone whose birthday of that age is today; on 29 February that may be the 28th.</summary>
    public static long AgeToTimeStamp(int age) =>
        age < 0 || loginTimeStamp < age * SecondsAYear ? 0
        : ConvertDateTimeToLong(ConvertLongToDateTime(loginTimeStamp).Date.AddYears(-age));

    public static void UpdateLoginAge(long birth) => currentRequest?.BirthTimestamp = birth;

    public static DateTime GetLoginBirth() => ConvertLongToDateTime(currentRequest?.BirthTimestamp ?? 0);

    public static int GetLoginAge() => TimeStampConvertToAge(currentRequest?.BirthTimestamp ?? 0);

    /// <summary>Sets the game's clock by the server's.</summary>
    /// <param name="overact">Runs once, also when no time comes: the clock that the login brought is good enough to go on with.</param>
    public static void SynTime(Action? overact = null)
    {
        Log.Info(StartPanel.IsDeveloperChannel ? "同步服务器时间申请(测试服)" : "同步服务器时间申请（正式服）");
        if (StartPanel.IsDeveloperChannel) GameHttp.GetInstance().GetTimeTest(Take, failed: overact);
        else GameHttp.GetInstance().GetTime(Take, failed: overact);

        void Take(string reply)
        {
            if (long.TryParse(reply, out long now))
            {
                loginTimeStamp = now;
                Log.Info($"同步时间成功:{now}");
                MainMenu.Current?.RefreshAccount();
            }
            overact?.Invoke();
        }
    }

    static bool IsReported(int age) => age is >= 1 and <= OldestReportedAge;

    static void TakeReportedAge(int age)
    {
        if (IsLogin() && IsReported(age)) UpdateLoginAge(AgeToTimeStamp(age));
    }

    static void SynTimeInSession()
    {
        if (IsLogin()) SynTime();
    }
}
