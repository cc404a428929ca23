/*
 * Breaks, locks or removes the save, starts the game again, and checks what it loads, what it puts
 * aside and what it tells the player. Beside the save lie backup.db, which closing a good save
 * renews, numbered damaged files, and previous.db for what a new game replaces. Most tests change
 * the game, call Save.Dispose so that the files are complete and free, do the damage and call
 * Restart; Tamper changes the content by SQL instead. Notices holds the texts for the player and
 * TakeLog gives the logged errors.
 */
namespace Lampshore.Tests.Save;

/// <summary>Files that are broken, busy or gone.</summary>
public sealed class DamageTests : SaveTest
{
    /// <summary>
    /// The blows count whole pages back from the end of the file, so this must be the page size of
    /// the database.
    /// </summary>
    const int PageSize = 4096;

    /// <summary>
    /// Each blow makes new content from the old and needs a file of some size: the cut leaves 9999
    /// bytes, two pages and 1807 bytes of a third. The last blow copies the next to last page over
    /// the last, so the page is well formed in itself and only its place is wrong.
    /// </summary>
    static readonly Dictionary<string, Func<byte[], byte[]>> blows = new()
    {
        ["emptied"] = _ => [],
        ["cut short"] = bytes => bytes[..9999],
        ["header overwritten"] = bytes => [.. new byte[100], .. bytes[100..]],
        ["a page overwritten"] = bytes => [.. bytes[..^PageSize], .. Enumerable.Repeat((byte)0xAB, PageSize)],
        ["a page written in another's place"] = bytes => [.. bytes[..^PageSize], .. bytes[^(2 * PageSize)..^PageSize]],
    };

    /// <summary>
    /// Only the names are handed to the tests; Damage looks up the blow that belongs to each.
    /// </summary>
    public static TheoryData<string> Blows => [.. blows.Keys];

    [Theory]
    [MemberData(nameof(Blows))]
    public void A_damaged_file_is_kept_aside_and_the_backup_takes_its_place(string blow)
    {
        Save.AddCoin(123);
        // Closing writes the backup that has the 123 coins, so it must come before the damage.
        Save.Dispose();
        byte[] damaged = Damage(SavePath, blow);

        Restart();

        Assert.Equal(123, Account.coin);
        Assert.Equal(damaged, File.ReadAllBytes(Beside("damaged-1.db")));
        Assert.Equal([SaveTexts.RestoredFromBackup("savedata.damaged-1.db")], Notices);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void Without_a_good_backup_a_new_game_begins_and_nothing_is_wiped()
    {
        // Takes the first number, so that the next damaged file has to become damaged-2.db and may
        // not overwrite this one.
        File.WriteAllText(Beside("damaged-1.db"), "an earlier case");
        Save.AddCoin(123);
        Save.Dispose();
        byte[] damaged = Damage(SavePath, "cut short");
        byte[] backup = Damage(Beside("backup.db"), "a page overwritten");

        Restart();

        Assert.Equal((0, SaveData.DeckSlots), (Account.coin, Save.GetCardNum()));
        Assert.Equal("an earlier case", File.ReadAllText(Beside("damaged-1.db")));
        Assert.Equal(damaged, File.ReadAllBytes(Beside("damaged-2.db")));
        // The useless backup is moved to previous.db byte for byte, as the new game will need the
        // name backup.db for its own.
        Assert.Equal(backup, File.ReadAllBytes(Beside("previous.db")));
        Assert.Equal([SaveTexts.StartedAnew("savedata.damaged-2.db")], Notices);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void A_crashed_games_log_stays_with_its_damaged_save_and_does_not_get_into_the_backup()
    {
        // Taken before the coins are added, so a start from this backup shows 0 and one that has
        // also read the log shows 123.
        byte[] backup = File.ReadAllBytes(Beside("backup.db"));
        Restart(); // the log of a first start holds all of the save
        Save.AddCoin(123);
        // Read while the save is open, because SQLite moves the log into the database and removes
        // it when the last connection closes.
        byte[] log = ReadOpenFile(SavePath + "-wal");
        Save.Dispose();
        // Dispose has renewed the backup with the 123 coins; the older one is put back, and then
        // the log, as a crash would have left it.
        File.WriteAllBytes(Beside("backup.db"), backup);
        File.WriteAllBytes(SavePath + "-wal", log);
        Damage(SavePath, "header overwritten");

        Restart();

        Assert.Equal(0, Account.coin);
        // The log has gone with its database. Left under the old name, it would lie beside the
        // restored file and could be read into it.
        Assert.Equal(log, File.ReadAllBytes(Beside("damaged-1.db-wal")));
        Assert.Single(TakeLog());
    }

    [Fact]
    public void A_save_that_breaks_while_it_is_open_does_not_take_the_backups_place()
    {
        Save.AddCoin(123);
        Restart();
        // Done through a second connection, behind the back of the open game. The Restart below
        // closes the save, and that must not copy the emptied table over the good backup.
        using (var database = Database.Open(SavePath)) database.Execute("DELETE FROM Account");

        Restart();

        Assert.Equal(123, Account.coin);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void An_unreadable_cell_costs_only_its_own_value_which_the_backup_keeps()
    {
        Save.SetNickName("阿灯");
        Save.AddCoin(123);

        Tamper("""
            UPDATE Account SET Diamond = 'many', RankDetail = '7', MidQuitInfo = '{', SignInTime = 'soon', CarnivalActivity = '1,2',
                NickName = x'00', GameClock = '9999-12-31 23:59:59', LoginDate = '9999-12-31 23:59:59'
            """);

        Assert.Equal((123, 0, 1), (Account.coin, Account.diamond, Account.rank));
        Assert.Contains(SaveDump.OfFile(Beside("damaged-1.db")), row => row.Contains("many"));
        // Eight cells are overwritten and seven entries logged.
        Assert.Equal(7, TakeLog().Length);
        // The year 9999 in GameClock and LoginDate is not believed: the time is the device's, and
        // a day can begin.
        Assert.Equal((Now, true), (TimeUtil.GetNowTime(), Save.Login()));
        Save.Dispose();
        // The partly damaged save has been closed, yet the backup still has the name that the save
        // lost.
        Assert.Contains(SaveDump.OfFile(Beside("backup.db")), row => row.Contains("阿灯"));
        Restart();
        Assert.Equal([SaveTexts.PartlyDamaged("savedata.damaged-1.db")], Notices);
    }

    [Fact]
    public void A_table_that_only_the_backup_has_is_damage()
    {
        Save.SaveCardCount(101, 3, true);
        // Read back and not assumed to be 3, since the check is only that the restored save has
        // the same number.
        int copies = Save.GetCardSave(101)!.Count;

        Tamper("DROP TABLE Hero");

        Assert.Equal(copies, Save.GetCardSave(101)!.Count);
        Assert.Equal([SaveTexts.RestoredFromBackup("savedata.damaged-1.db")], Notices);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void A_hero_that_the_tables_lack_leaves_a_gap_in_the_deck_and_stays_stored()
    {
        int first = Save.CardPageIndex(1)[0].ID;

        Tamper($"UPDATE Hero SET ID = 999 WHERE ID = {first}; UPDATE CardGroupSave SET ID = 999 WHERE ID = {first}");
        // These two calls write to both tables, which is when a row with the unknown id could get
        // lost.
        Save.UpdateCardGroupInfo(0, page: 1, index: 5);
        Save.SaveCardCount(101, 3, true);

        Assert.Equal(0, Save.CardPageIndex(1)[0].ID);
        Assert.All(Save.cardsaves, card => Assert.NotNull(card.GetInfo()));
        Assert.All(["Hero", "CardGroupSave"], table => Assert.Equal("999", $"{Stored(table, "ID", "ID = 999")}"));
    }

    [Fact]
    public void A_mission_a_chest_and_a_fight_that_the_tables_lack_hold_nothing_up()
    {
        SendMissionDeal.RefreshData();
        Lessons.Dispatch.Set(Lessons.Dispatch.End);

        // The three ids are ones that the game's data lacks. The version 99.0 makes the save that
        // of a later game, and the empty LoginDate would otherwise let a day begin.
        Tamper("""
            UPDATE SendMission SET ID = 999 WHERE Inde = 2; UPDATE BoxSave SET Type = 99 WHERE ID = 1;
            UPDATE BossChallenge SET Level = 1, Map = '[{"type":0,"status":1,"data":{"id":9,"roundid":9}}]';
            UPDATE Account SET Version = '99.0', LoginDate = ''
            """);
        Assert.False(Save.Login() || DailyTaskDeal.CheckResetData()); // no day begins for a game that cannot go on
        Assert.Equal((999L, 99L), (Stored("SendMission", "ID", "Inde = 2"), Stored("BoxSave", "Type", "ID = 1"))); // a later one has them
        // With the current version the game goes on: the unknown chest counts as an empty slot,
        // the unknown mission is dropped, and RefreshData deals until missionCount is reached
        // again.
        Tamper($"UPDATE Account SET Version = '{Release.Current}'");

        Assert.All(Save.boxsave, slot => Assert.Equal((true, false), (slot.IsEmpty, slot.IsReady)));
        Assert.Null(Save.GetSendMissionSaveByIndex(2));
        SendMissionDeal.RefreshData();
        Assert.Equal(SendMissionDeal.missionCount, Save.sendmissionsaves.Count);
        Assert.NotNull(TowerRun.Reset());
        Assert.Equal(0, Save.bosschallengesave.level);
    }

    [Fact]
    public void An_unreadable_tower_floor_ends_the_run()
    {
        Tamper("UPDATE BossChallenge SET Level = 4, Map = '[{', ReviveCount = 2");

        // Only the run is given up, with level back at 0; the 2 in ReviveCount stays.
        Assert.Equal((0, 2), (Save.bosschallengesave.level, Save.bosschallengesave.reviveCount));
        Assert.StartsWith("魔王挑战数据错误:", Assert.Single(TakeLog()));
    }

    [Theory]
    [InlineData("another game")]
    [InlineData("another program")]
    public void A_save_in_use_is_refused_and_not_taken_for_damaged(string user)
    {
        Save.AddCoin(123);
        Save.Dispose();

        // Either the folder's claim or an exclusive lock on the database is held while the game
        // tries to start. The using ends after the assertion, so the Restart further down finds
        // the save free.
        using (user == "another game" ? new SaveFolder(SavePath).Claim() : LockDatabase())
            Assert.Throws<SaveUnavailableException>(() => Restart());

        Assert.Single(TakeLog());
        Restart();
        Assert.Equal(123, Account.coin);
        Assert.False(File.Exists(Beside("damaged-1.db")));
        Assert.Empty(Notices);
    }

    /// <summary>
    /// The SaveFolder is made before Throws runs, so only an exception from Claim itself passes the
    /// test.
    /// </summary>
    [Fact]
    public void An_open_save_keeps_other_instances_out() => Assert.Throws<IOException>(new SaveFolder(SavePath).Claim);

    /// <summary>The save needs the space that a copy in vain has taken.</summary>
    [Fact]
    public void A_backup_that_cannot_be_written_leaves_nothing_behind()
    {
        File.Delete(Beside("backup.db"));
        // A directory under the backup's name makes it impossible to put the finished copy there.
        Directory.CreateDirectory(Beside("backup.db"));
        Save.Dispose();
        Assert.False(File.Exists(Beside("backup.db.new")));
    }

    [Fact]
    public void A_missing_file_is_restored_from_its_backup()
    {
        Save.AddCoin(123);
        Save.Dispose();
        File.Delete(SavePath);

        Restart();

        Assert.Equal((123, SaveTexts.RestoredMissing), (Account.coin, Assert.Single(Notices)));
        Save.Dispose();
        File.Delete(SavePath);
        Damage(Beside("backup.db"), "cut short");
        Restart();
        // In the second round the save is missing and the backup broken, so it is the backup that
        // becomes damaged-1.db. The log has one entry for both rounds, as a merely missing file is
        // not logged.
        Assert.Equal([SaveTexts.RestoredMissing, SaveTexts.StartedAnew("savedata.damaged-1.db")], Notices);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void A_new_game_leaves_the_old_one_beside_it()
    {
        Save.AddCoin(123);
        string[] old = SaveDump.OfMemory();
        Save.Dispose();

        Restart(newdata: 1);

        Assert.Equal(0, Account.coin);
        // previous.db has the same rows as the old game had in memory before it was closed.
        Assert.Equal(old, SaveDump.OfFile(Beside("previous.db")));
    }

    [Fact]
    public void What_is_said_before_any_screen_exists_waits_for_one()
    {
        SaveData.Hooks.Notice -= Notices.Add;
        Tamper("DELETE FROM Account");
        Assert.Single(TakeLog());
        Assert.Empty(Notices);

        // Subscribing is enough to deliver the waiting notice; nothing else happens before the
        // check.
        SaveData.Hooks.Notice += Notices.Add;

        Assert.Single(Notices);
    }

    /// <summary>
    /// Replaces only the last extension, so savedata.db with backup.db gives savedata.backup.db in
    /// the same folder.
    /// </summary>
    static string Beside(string extension) => Path.ChangeExtension(SavePath, extension);

    /// <summary>
    /// The file must be closed. The damaged bytes are returned so that a test can check that they
    /// are kept unchanged.
    /// </summary>
    static byte[] Damage(string path, string blow)
    {
        byte[] damaged = blows[blow](File.ReadAllBytes(path));
        File.WriteAllBytes(path, damaged);
        return damaged;
    }

    static byte[] ReadOpenFile(string path)
    {
        // The wide sharing is needed because the game still has the file open for writing, which
        // File.ReadAllBytes does not allow for on Windows.
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        byte[] content = new byte[file.Length];
        file.ReadExactly(content);
        return content;
    }

    static IDisposable LockDatabase()
    {
        var database = Database.Open(SavePath);
        // The lock lasts as long as the connection, so the caller gives it up by disposing what is
        // returned.
        database.Execute("BEGIN EXCLUSIVE");
        return database;
    }
}
