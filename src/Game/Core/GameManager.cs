namespace Lampshore.Game;

public enum GameNetType { LOCAL, INTERNET }

/// <summary>The application object. It holds the stores that every feature reads, and the helpers that they share.</summary>
public partial class GameManager : MonoComponent
{
    /// <summary>The design data; empty until start-up has loaded it.</summary>
    public static LocalData localdata = new();

    public static SaveData savedata = new();

    /// <summary>Settled at start, before the design data is loaded.</summary>
    public static GameNetType gamenettype;

    static GameManager() => Runtime.Stopped += () =>
    {
        savedata.Dispose();
        (localdata, savedata, gamenettype) = (new(), new(), GameNetType.LOCAL);
        ForgetMarks();
    };

    public static bool IsInternetVersion() => gamenettype == GameNetType.INTERNET;
}
