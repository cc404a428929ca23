namespace Lampshore.Game;

/// <summary>Short names for what every feature uses. The project imports them into all of its files.</summary>
static class Shared
{
    public static SaveData Save => GameManager.savedata;
    public static LocalData Data => GameManager.localdata;
    public static GameManager App => GameManager.GetInstance()!;
    public static UIManager Ui => UIManager.GetInstance()!;
    public static AudioManager Audio => AudioManager.GetInstance();

    /// <summary>The game's clock: the server's when online.</summary>
    public static DateTime Now => TimeUtil.GetNowTime();
}
