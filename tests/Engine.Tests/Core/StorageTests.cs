/*
 * Checks what is kept on disk or parsed from text: settings, database cells, JSON records, content
 * folders and indented data lines. Files live under the host's user folder, and Host.Restart makes
 * the settings load again from there. The log is part of the contract, since the tests count
 * complaints as well as values.
 */
namespace Lampshore.Tests.Core;

public class StorageTests : EngineTest
{
    string SettingsFile => Path.Join(Host.UserFolder, "settings.txt");

    [Fact]
    public void Settings_outlive_a_restart_whatever_their_keys_hold()
    {
        // The key holds the separator and a line break of the settings format, so it survives only
        // if keys are escaped on writing and restored on reading.
        Settings.Set("ResetRank=灯\n7", -3);
        Host.Restart();
        Assert.Equal((-3, 70), (Settings.Get("ResetRank=灯\n7"), Settings.Get("BgNum", 70)));

        Settings.DeleteAll();
        Host.Restart();
        Assert.False(Settings.Has("ResetRank=灯\n7"));
    }

    [Fact]
    public void Damaged_settings_cost_one_log_line_and_only_the_damaged_values()
    {
        File.WriteAllText(SettingsFile, "BgNum=20\nEffectNum=loud\n\0\0\0\nopCount=2\n");
        File.WriteAllText(SettingsFile + ".new", "BgNum=9"); // the process died while it wrote
        Host.Restart();

        // BgNum is 20 and not 9: the half-written .new file is ignored. The unreadable EffectNum
        // falls back to the given default of 70, and opCount behind the damage is still read.
        Assert.Equal((20, 70, 2), (Settings.Get("BgNum"), Settings.Get("EffectNum", 70), Settings.Get("opCount")));
        Assert.Contains("settings.txt:2", Assert.Single(TakeLog(LogLevel.Warning)));
        Host.Restart();
        Assert.Empty(TakeLog(LogLevel.Warning));
    }

    [Fact]
    public void A_write_that_fails_leaves_the_old_settings_whole_and_is_tried_again()
    {
        Settings.Set("BgNum", 20);
        Settings.Flush();
        // A directory at the path of the temporary file makes the write fail before settings.txt
        // is touched.
        var obstacle = Directory.CreateDirectory(SettingsFile + ".new");
        Settings.Set("BgNum", 30);
        for (int attempt = 0; attempt < 2; attempt++) Settings.Flush();
        // Two failed attempts give one log line, so a lasting fault does not flood the log.
        Assert.Single(TakeLog());
        Assert.Equal("BgNum=20\n", File.ReadAllText(SettingsFile));

        obstacle.Delete();
        // No new Set is needed: the failed change is still pending and this flush writes it.
        Settings.Flush();
        Assert.Equal("BgNum=30\n", File.ReadAllText(SettingsFile));
    }

    [Theory]
    [InlineData("Text", "holds TEXT")]
    [InlineData("Real", "holds REAL")]
    [InlineData("Empty", "holds NULL")]
    [InlineData("Missing", "no column Missing")]
    public void A_cell_is_read_only_as_what_it_is(string column, string complaint)
    {
        string file = Path.Join(Host.UserFolder, "test.db");
        using (var written = Database.Open(file, create: true))
        {
            // Columns without a declared type make SQLite keep each value in the type it was bound
            // with.
            written.Execute("CREATE TABLE T (Whole, Text, Real, Empty)");
            written.Execute("INSERT INTO T VALUES (?, ?, ?, ?)", 7, "7'); --", 7.5, null);
        }
        // The writing connection is closed by now, so the file's bytes hold the whole database.
        using var read = Database.FromBytes(File.ReadAllBytes(file));

        Assert.Equal([(7, "7'); --", 7.5)],
            read.Query("SELECT * FROM T").Select(row => (row.Int("Whole"), row.Text("Text"), row.Real("Real"))));
        // Select is lazy, so without ToList no cell would be read and nothing thrown.
        var fault = Assert.Throws<DatabaseException>(() => read.Query("SELECT * FROM T").Select(row => row.Int(column)).ToList());
        Assert.Contains(complaint, fault.Message);
    }

    [Fact]
    public void Records_are_their_fields_in_order()
    {
        const string Text = """{"name":"灯","day":3,"ids":[1,2]}""";
        // The enum is written as its number, and the Count property is left out because only
        // fields are stored.
        Assert.Equal(Text, Json.Write(new Record { name = "灯", day = DayOfWeek.Wednesday, ids = [1, 2] }));
        Assert.Equal(2, Json.Read<Record>(Text)!.Count);
        Assert.Null(Json.Read<Record>("null"));
    }

    [Fact]
    public void A_resource_path_cannot_leave_its_folder()
    {
        File.WriteAllText(SettingsFile, "");
        // The folder is called "settings" on purpose: its full path is also the beginning of the
        // path of settings.txt, so a plain comparison of beginnings would let the file through.
        var folder = new ContentFolder(Directory.CreateDirectory(Path.Join(Host.UserFolder, "settings")).FullName);
        Assert.Null(folder.ReadText("../settings.txt"));
        Assert.Null(folder.ReadText(SettingsFile));
    }

    [Fact]
    public void Indented_lines_nest_join_and_know_their_place()
    {
        var lines = DataLine.Parse(
            "# heading\r\npart a # note\r\n  fill f#5 \\\r\n      1,x\r\n    # note\r\n    deep\r\npart b", "parts.txt");
        var fill = Assert.Single(lines[0].Children);

        Assert.Equal([["a"], ["b"]], lines.Select(line => line.Words));
        Assert.Equal(["f#5", "1,x"], fill.Words);
        Assert.Equal(new Place("parts.txt", 6), Assert.Single(fill.Children).Place);
        Assert.Equal("parts.txt:3: expected a number, found 'x'", Assert.Throws<ContentException>(() => fill.Point(fill.Word(1))).Message);
    }

    sealed class Record
    {
        public string name = "";
        public DayOfWeek day;
        public List<int> ids = [];
        public int Count => ids.Count;
    }
}
