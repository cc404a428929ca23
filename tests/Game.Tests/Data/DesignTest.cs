using System.Text.RegularExpressions;

namespace Lampshore.Tests.Data;

/// <summary>A design database with the real one's tables and columns, but only the rows that the test writes.</summary>
public abstract class DesignTest : EngineTest
{
    protected const string FileName = "telmdata.db";

    /// <summary>For the text cells that a test does not care about: it reads as a list, a point, a range or a reward.</summary>
    const string AnyText = "1,1,1,1,1";

    static readonly Dictionary<string, string> otherTexts = new()
    {
        ["BuffList"] = "0", ["Rate"] = "1", ["Compose"] = "1", ["Pos"] = "1", ["HeroID"] = "1-0", ["CostMat"] = "1-1",
        ["ItemProbability"] = "1", ["FinishCount"] = "1*2*3", ["Rewards"] = "",
    };

    readonly ContentFolder shipped = Resources.Folder;
    readonly Database db;

    protected DesignTest()
    {
        using var real = Database.FromBytes(shipped.ReadBytes(FileName)!);
        var tables = real.Query("SELECT sql FROM sqlite_master WHERE type = 'table'").Select(table => table.Text("sql"));
        db = Database.Open(PathOf(FileName), create: true);
        db.ExecuteScript($"PRAGMA synchronous = OFF; BEGIN; {string.Join(';', tables)}; COMMIT");
        Resources.Folder = new(Host.UserFolder);
        Table("Hero", "ID; CanUse; Quality", "101; 1; 1");
    }

    protected static LocalData Data => GameManager.localdata;
    protected static SaveData Save => GameManager.savedata;
    protected static Game.Account Account => Save.account;

    /// <summary>Replaces a table's rows. Cells are separated by ";".</summary>
    protected void Table(string table, string header, params string[] rows)
    {
        var columns = db.Query($"PRAGMA table_info({table})")
            .Select(column => (Name: column.Text("name"), Type: column.Text("type"))).ToList();
        string[] given = Cells(header);
        Assert.Empty(given.Except(columns.Select(column => column.Name)));

        db.Execute($"DELETE FROM {table}");
        foreach (string row in rows)
        {
            var cells = given.Zip(Cells(row)).ToDictionary();
            object?[] values = [.. columns.Select(column => cells.GetValueOrDefault(column.Name) ?? Filler(column.Name, column.Type))];
            db.Execute($"INSERT INTO {table} VALUES ({string.Join(',', columns.Select(_ => '?'))})", values);
        }
    }

    protected void Execute(string sql) => db.ExecuteScript(sql);

    protected static LocalData Load()
    {
        GameManager.localdata = new();
        Data.Init(FileName);
        return Data;
    }

    protected string PathOf(string file) => Path.Join(Host.UserFolder, file);

    /// <summary>The stages that the player has opened, from stage 1, with the stars of each.</summary>
    protected static void OpenStages(params int[] stars)
    {
        Save.BigLevelSaves.Clear();
        Save.BigLevelSaves.AddRange(stars.Select((star, i) => new BigLevelSave { id = i + 1, star = star }));
    }

    /// <summary>All the different results of a draw, in order.</summary>
    protected static T[] Outcomes<T>(Func<T> draw) => [.. Enumerable.Range(0, 200).Select(_ => draw()).Distinct().Order()];

    /// <summary>Rich text with its digit pictures as the characters that they show.</summary>
    protected static string Readable(string text) => Regex.Replace(text, "<img src='ui://Numbers/[a-z]+_(.)'[^>]*>", "$1");

    protected static string Texts(IEnumerable<Reward> rewards) => string.Join('/', rewards.Select(reward => reward.ToSaveStr()));

    static string[] Cells(string line) => line.Split(';', StringSplitOptions.TrimEntries);

    static string Filler(string column, string type) => type == "TEXT" ? otherTexts.GetValueOrDefault(column, AnyText) : "0";

    public override void Dispose()
    {
        db.Dispose();
        Resources.Folder = shipped;
        base.Dispose();
    }
}
