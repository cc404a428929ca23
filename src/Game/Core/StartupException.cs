namespace Lampshore.Game;

/// <summary>The game cannot start. The message is meant for the player.</summary>
public sealed class StartupException(string message, Exception? cause) : Exception(message, cause)
{
    /// <summary>Where the player finds what to send us.</summary>
    public const string SeeLog = "详情见日志文件 log.txt\n再次启动后请看 log.previous.txt";
}
