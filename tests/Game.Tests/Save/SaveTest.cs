namespace Lampshore.Tests.Save;

/// <summary>A new save over the game's own tables, with a clock that stands still until the test moves it.</summary>
public abstract class SaveTest : EngineTest
{
    protected SaveTest()
    {
        TimeUtil.DeviceClock = () => Now;
        SaveData.Hooks.Notice += Notices.Add;
        ScriptedLife.LoadTables();
        Restart();
    }

    /// <summary>Starts on a Wednesday.</summary>
    protected DateTime Now { get; set; } = new(2027, 3, 10, 12, 0, 0);

    /// <summary>What the player has been told.</summary>
    protected List<string> Notices { get; } = [];

    protected static LocalData Data => GameManager.localdata;
    protected static SaveData Save => GameManager.savedata;
    protected static Game.Account Account => Save.account;
    protected static string SavePath => SaveData.LiveDatabasePath(SaveData.FileName);

    /// <summary>A hero that a new player does not have.</summary>
    protected static HeroSave UnownedCard => Save.GetCardSave(Save.GetHeroInfoDontHave()[0].id)!;

    /// <summary>Closes the save and opens it again.</summary>
    protected static void Restart(int newdata = 0) => (GameManager.savedata = new()).Init(newdata);

    protected static void GoOnline(bool loggedIn)
    {
        GameManager.gamenettype = GameNetType.INTERNET;
        SaveData.Hooks.IsLoggedIn = () => false;
        Restart();
        SaveData.Hooks.IsLoggedIn = () => loggedIn;
    }

    /// <summary>Closes the save, changes its file and opens it again.</summary>
    protected static void Tamper(string sql)
    {
        Save.Dispose();
        using (var database = Database.Open(SavePath)) database.ExecuteScript(sql);
        Restart();
    }

    /// <summary>What the file holds right now, as a second reader sees it.</summary>
    protected static object? Stored(string table, string column, string where = "1")
    {
        using var database = Database.Open(Save.saveData);
        return database.Query($"SELECT {column} AS cell FROM {table} WHERE {where}").Select(row => row.Value("cell")).FirstOrDefault();
    }
}
