/*
 * Checks that the save in memory and its SQLite file agree after seeding, loading, upgrading,
 * undone transactions and failed writes. The base class opens a new save; a test then changes it
 * through its operations, alters the file with Tamper or raw SQL, or refuses statements through
 * Database.Executing, and often reopens it with Restart. SaveDump turns both sides into comparable
 * lines, and ScriptedLife supplies a save with content. Outside a frame a finished transaction is
 * expected in the file at once, inside one before the frame is drawn.
 */
namespace Lampshore.Tests.Save;

/// <summary>Seeding, loading, topping up and transactions.</summary>
public sealed class StoreTests : SaveTest
{
    /// <summary>
    /// The posted action runs inside the frame and reads the file right after AddCoin, when nothing
    /// may have been written yet. The draw callback reads it again and must find the changes of
    /// both AddCoin and GetBox.
    /// </summary>
    [Fact]
    public void The_transactions_of_a_frame_reach_the_file_together_and_before_its_picture()
    {
        string[] before = SaveDump.OfMemory(), between = [], drawn = [];
        Runtime.Post(() =>
        {
            Save.AddCoin(5);
            between = SaveDump.OfFile(SavePath);
            Save.GetBox(BoxType.GoldBox);
        });

        Runtime.RunFrame(draw: () => drawn = SaveDump.OfFile(SavePath));

        Assert.Equal(before, between);
        Assert.NotEqual(before, drawn);
        Assert.Equal(SaveDump.OfMemory(), drawn);
    }

    /// <summary>
    /// Restart runs in the same frame as AddCoin, so the coins are still waiting to be written when
    /// the save closes. The reopened save knows them from the file alone; a close that dropped
    /// pending changes would leave 0.
    /// </summary>
    [Fact]
    public void What_the_frame_of_the_end_has_changed_is_stored_too()
    {
        Runtime.Post(() =>
        {
            Save.AddCoin(5);
            Restart();
        });
        Host.Step();
        Assert.Equal(5, Account.coin);
    }

    [Fact]
    public void A_new_save_can_play_at_once()
    {
        Assert.True(Save.Login());

        Assert.Equal(SaveData.DeckSlots, Save.GetCardNum());
        Assert.True(Save.CardGroupIsFull(-1));
        Assert.False(Save.CardGroupIsFull(2));
        // The starting deck has twelve cards at level 1 with no spare copies. Their costs add up
        // to 21: five of 1, five of 2 and two of 3. Changing the starting heroes or their ratings
        // in the tables means changing these numbers.
        var deck = Save.GetCardGroupHeroIdList(1).ConvertAll(id => Save.GetCardSave(id)!);
        Assert.All(deck, card => Assert.Equal((1, 0), (card.Level, card.Count)));
        Assert.Equal([1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 3, 3], deck.Select(card => card.GetInfo().cost));
        Assert.InRange(deck.Sum(card => card.GetRat()), 12_000, 14_500);

        Assert.Equal((1, 1, 45, 1), (Account.accountlv, Account.rank, Account.power, Save.GetChessPlayerCount()));
        Assert.Equal(Data.GetLevelInfo(1, false)!.initHp, Save.levelplayerinfo.Hp);
        Assert.Equal([1, 2, 3, 4, 5, 6], Save.sendmissionsaves.Select(mission => mission.index));
        Assert.Equal(1, Save.sendmissionsaves[0].id);
        Assert.False(DailyTaskDeal.CheckResetData());
        Assert.NotEmpty(Save.coinCostSaves);
        Assert.NotEmpty(Save.payrewardsaves);
        Assert.Equal(SaveData.TopRewardCount, Account.boxlist.Count);
        Assert.Empty(Notices);
    }

    /// <summary>
    /// Comparing after each step names the first one whose change did not reach the file; a single
    /// comparison at the end would hide which it was.
    /// </summary>
    [Fact]
    public void The_file_follows_every_step_and_a_restart_brings_all_of_it_back()
    {
        for (int step = 0; step < 150; step++)
        {
            ScriptedLife.Play(step, step + 1);
            Assert.Equal(SaveDump.OfMemory(), SaveDump.OfFile(SavePath));
        }
        string[] before = SaveDump.OfMemory();
        // Guards against an empty comparison: 150 steps must leave a row in each table but Code,
        // as no deed redeems a gift code. A new table therefore needs seeding or a deed in
        // ScriptedLife that fills it.
        Assert.All(SaveTables.InFile.Except([SaveTables.Code]), table => Assert.NotEmpty(table.TakeImage(Save)));

        // The clock still stands at step 149, so loading happens at the very moment of the last
        // change and no new day comes between.
        Restart();

        Assert.Equal(before, SaveDump.OfMemory());
        Assert.Equal((Account.coin, Account.accountlv), (Account.uselastcoin, Account.uselastaccountlv));
    }

    [Fact]
    public void The_template_has_every_table_and_the_whole_account()
    {
        using var template = Database.FromBytes(SaveData.DatabaseData(SaveData.FileName)!);

        var names = template.Query("SELECT name FROM sqlite_master WHERE type = 'table'").Select(row => row.Text("name"));
        Assert.Equal(SaveTables.InFile.Select(table => table.Name).Order(), names.Order());
        // Comparing with a list of one element also checks that the table has exactly one row.
        Assert.Equal([SaveTables.Account.Columns.Length], template.Query("SELECT * FROM Account").Select(row => row.Columns.Count));
        Assert.Equal([-1], template.Query("SELECT * FROM BossChallenge").Select(row => row.Int("Level")));
    }

    /// <summary>
    /// The bare template stands for a start that ended after the file was created but before its
    /// rows were added. It must be filled like a new save, without a notice to the player.
    /// </summary>
    [Fact]
    public void A_first_start_that_was_cut_short_is_seeded_again()
    {
        Save.Dispose();
        File.WriteAllBytes(SavePath, SaveSchema.Template());

        Restart();

        Assert.Equal((4, SaveData.DeckSlots), (Save.boxsave.Count, Save.GetCardNum()));
        Assert.Empty(Notices);
    }

    /// <summary>Also one that has been put back beside the backup of a later release.</summary>
    [Fact]
    public void An_older_save_gains_the_columns_tables_and_rows_that_it_lacks()
    {
        // Coins and task progress give the save values that differ from a new one, so filling the
        // gaps by starting over would show in the comparison.
        Save.AddCoin(70);
        Save.AddTaskProgress(Data.tasklist[1].type, 1);
        string[] before = SaveDump.OfMemory();

        // The user_version equals the number of tables less the three dropped here, so dropping
        // another one means changing the 3. Some rows are missing entirely, while the last updates
        // shorten lists inside cells that are still there.
        Tamper($"""
            ALTER TABLE Account DROP COLUMN BigReward; ALTER TABLE Account DROP COLUMN Version; ALTER TABLE Hero DROP COLUMN HeroAwaken;
            DROP TABLE PersonalEquipSave; DROP TABLE GetBox; DROP TABLE PracticeSave; PRAGMA user_version = {SaveTables.InFile.Count() - 3};
            DELETE FROM Task WHERE rowid = 1; DELETE FROM Rune WHERE rowid > 3; DELETE FROM LevelRewardSave;
            DELETE FROM Achievement WHERE rowid = 9;
            DELETE FROM GuideLock WHERE rowid > 2; DELETE FROM RewardCup; DELETE FROM Hero WHERE ID = {UnownedCard.ID};
            UPDATE SceneBoxState SET BoxReward = '0,0,0'; UPDATE Account SET MasterNoticeIndex = '0', Guide = '0,0'
            """);

        // Both sides are sorted because a row that is added again may get a later rowid than it
        // had, which changes its place but not its content. Reading the file shows that the
        // additions were stored, not just made in memory.
        Assert.Equal(before.Order(), SaveDump.OfFile(SavePath).Order());
    }

    /// <summary>
    /// With stage 1 at three stars and no row for stage 2, loading has to add stage 2 with no
    /// stars; otherwise there would be no open stage to play.
    /// </summary>
    [Fact]
    public void Who_has_cleared_the_road_finds_the_stages_that_a_newer_version_adds()
    {
        Tamper("UPDATE Level SET Star = 3"); // a new save has only the first
        Assert.Equal([(1, 3), (2, 0)], Save.BigLevelSaves.Select(stage => (stage.id, stage.star)));
    }

    [Fact]
    public void A_save_of_the_first_version_opens_and_plays_on()
    {
        // The script is embedded in the test assembly. If it is missing there, the stream is null
        // and the reader's constructor throws.
        using var script = new StreamReader(typeof(StoreTests).Assembly.GetManifestResourceStream("first-version.sql")!);
        Save.Dispose();
        // The file has to go first, so that the script builds its tables in an empty database.
        File.Delete(SavePath);
        using (var old = Database.Open(SavePath, create: true)) old.ExecuteScript(script.ReadToEnd());

        Restart();

        // The nickname has an apostrophe and non-Latin letters, so this also covers quoting and
        // encoding.
        Assert.Equal(("阿灯's", 2560, 4, 2, 29), (Account.nickname, Account.coin, Account.accountlv, Account.rank, Account.score));
        Assert.Equal((new DateTime(2027, 4, 7, 3, 16, 0), 66), (Account.monPassExpTime, Account.GetPayCount()));
        Assert.Equal((12, 9, 10), (Save.GetLastedClearLevelId(), Save.GetRuneNumber(), Save.rankHistory.Count));
        Assert.Equal((18, 3, 2), (Save.bosschallengesave.map.Count, Save.trainHeroSave.Count, Save.paystrList.Count));
        Assert.Equal("3.00,2.00", Save.levelplayerinfo.teamlist[0]._pos);
        ScriptedLife.Play(150, 200);
        Assert.Empty(Notices);
    }

    /// <summary>
    /// The unknown column defaults to 0 and is set to 3. If AddCoin replaced the whole row with the
    /// known columns, the 3 would fall back to 0.
    /// </summary>
    [Fact]
    public void What_a_newer_version_has_added_is_left_alone()
    {
        Tamper("ALTER TABLE Account ADD Pets INTEGER DEFAULT 0; UPDATE Account SET Pets = 3");

        Save.AddCoin(1);

        Assert.Equal(3L, Stored("Account", "Pets"));
    }

    /// <summary>
    /// Lists that are too short are filled up: '0,0' becomes 0,0,1,1,1,1 and the task rewards '1,1'
    /// become 1,1,0,0,0. A lone '0' is read as an empty list. In TeamHero the fourth and fifth
    /// numbers give the position, and the closing '*' adds no second hero.
    /// </summary>
    [Fact]
    public void Short_and_older_forms_of_cells_are_read()
    {
        Tamper("""
            UPDATE Account SET NewMysFix = '0,0', RuneGiftBags = '5,7,5', PushState = '2,1', RankDailyBox = '3', RankDanTime = '',
                SignInTime = '2027/03/09', OrangeActivityID = '0', CarnivalActivity = '1,0,50|2,0,5';
            UPDATE DailyTaskProgress SET RewardGainState = '1,1'; UPDATE CurrentRound SET HandHero = '0', TeamHero = '101,1,2,3,4*'
            """);

        Assert.Equal([0, 0, 1, 1, 1, 1], Account.newMysFix);
        // The older form names a bag once per piece, so '5,7,5' is two of 5 and one of 7. The file
        // already holds the newer form here, although nothing but opening the save has happened
        // since.
        Assert.Equal("5|2,7|1", Stored("Account", "RuneGiftBags"));
        Assert.Equal((2, true), (Account.pushType, Account.pushLoseTwice));
        Assert.Equal((4, Now.Date), (Account.rankDailyBoxRStar, Account.rankDailyBoxReTime));
        Assert.Equal(new DateTime(2027, 3, 9), Account.signInTime);
        Assert.Empty(Account.OrangeActIDList);
        Assert.Equal([50, 5], Account.CarnivalActRewardList.Select(reward => reward.count));
        Assert.Equal([1, 1, 0, 0, 0], Save.dailytaskprogress.rewardGainState);
        Assert.Empty(Save.levelplayerinfo.handlist);
        Assert.Equal("3.00,4.00", Assert.Single(Save.levelplayerinfo.teamlist)._pos);
    }

    [Fact]
    public void A_transaction_reaches_the_file_and_its_listeners_only_at_its_end()
    {
        List<object?> seen = [];
        // The listener reads the file rather than memory, so it records whether the change was
        // stored by the time it was told.
        SaveData.Hooks.AccountChanged += () => seen.Add(Stored("Account", "Diamond"));
        Save.AddCoin(100);

        Save.Atomically(() =>
        {
            Save.SubCoin(60);
            Save.Atomically(() => Save.AddDiamond(5));
            // The inner transaction has ended, but the file still shows the 100 from before:
            // nested ones join the outer one, whose end writes 100 - 60 = 40.
            Assert.Equal(100L, Stored("Account", "Coin"));
        });

        Assert.Equal(40L, Stored("Account", "Coin"));
        Assert.Equal([5L], seen);
    }

    /// <summary>
    /// In both cases the outer call must throw. With swallowedInside the outer action catches the
    /// inner fault and returns normally, yet the inner transaction has failed and so the whole must
    /// be undone. Otherwise half of a nested change could be kept.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_transaction_that_throws_leaves_nothing_behind(bool swallowedInside)
    {
        ScriptedLife.Play(0, 30);
        string[] before = SaveDump.OfMemory();
        var account = Account;
        var card = Save.cardsaves[0];
        SaveData.Hooks.AccountChanged += () => Notices.Add("told");

        Assert.Throws<InvalidOperationException>(() => Save.Atomically(() =>
        {
            // Play opens transactions of its own, so sixty steps of nested changes have to be
            // undone together.
            ScriptedLife.Play(30, 90);
            var fault = Record.Exception(() => Save.Atomically(() => throw new InvalidOperationException()));
            if (!swallowedInside) throw fault;
        }));

        Assert.Equal(before, SaveDump.OfMemory());
        Assert.Equal(before, SaveDump.OfFile(SavePath));
        // Undoing must restore values inside the existing objects. If it put new ones in their
        // place, whoever holds the account or a card would go on working with a stale object.
        Assert.Same(account, Account);
        Assert.Same(card, Save.cardsaves[0]);
        Save.AddStar(2);
        Assert.Equal(2L, Stored("Account", "Star"));
        Assert.Empty(Notices); // what was undone is not told with a later change either
    }

    /// <summary>
    /// The position cannot be turned into numbers, so storing fails with a FormatException. The 5
    /// coins of the same transaction go too, and the final 2 come from the later AddCoin alone. The
    /// list was changed directly, not through an operation, and is emptied all the same.
    /// </summary>
    [Fact]
    public void A_value_that_cannot_be_stored_is_undone_and_saving_goes_on()
    {
        Assert.Throws<FormatException>(() => Save.Atomically(() =>
        {
            Save.AddCoin(5);
            Save.levelplayerinfo.teamlist.Add(new() { _pos = "left,top" });
            Save.UpdateLevelHeroInfo();
        }));

        Save.AddCoin(2);

        Assert.Empty(Save.levelplayerinfo.teamlist);
        Assert.Equal(2L, Stored("Account", "Coin"));
    }

    /// <summary>
    /// Unlike a failing action, a failing write does not undo memory: the 5 diamonds stay and play
    /// goes on. AddCoin fails as well, because the Train row is still waiting and is refused again,
    /// but log and notice come once.
    /// </summary>
    [Fact]
    public void A_failed_write_is_told_once_and_caught_up_with_the_next_change()
    {
        Tamper("CREATE TRIGGER Full BEFORE INSERT ON Train BEGIN SELECT RAISE(FAIL, 'the disk is full'); END");
        Save.Atomically(() =>
        {
            Save.AddDiamond(5);
            Save.AddTrainSave(2);
        });
        Save.AddCoin(7);

        Assert.Single(TakeLog());
        Assert.Equal([SaveTexts.WriteFailed], Notices);
        // The sum is 0 in the file, so neither the diamonds nor the coins were written without the
        // Train row that belongs to the same write.
        Assert.Equal((5, 0L), (Account.diamond, Stored("Account", "Diamond + Coin")));

        using (var database = Database.Open(SavePath)) database.Execute("DROP TRIGGER Full");
        Save.AddPracticeSave(1);

        Assert.Equal(SaveDump.OfMemory(), SaveDump.OfFile(SavePath));
    }

    /// <summary>
    /// Rows that change again and again fill the log, not the file. Folded, it begins anew in its own room. Only where that does not
    /// suffice does the reserve give way.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_log_that_has_taken_the_disks_last_room_begins_anew(bool mustGrow)
    {
        const int RoomOnDisk = 150_000;
        string reserve = Path.ChangeExtension(SavePath, "reserve");
        int folded = 0;
        bool isFull = true;
        Database.Executing += RefuseWhenFull;
        ScriptedLife.Play(0, 60);
        // Closing happens while the disk still counts as full, so the last write is put to the
        // test too.
        Save.Dispose();
        Database.Executing -= RefuseWhenFull;

        Assert.NotEqual(0, folded);
        Assert.Empty(Notices);
        Assert.Equal(SaveDump.OfMemory(), SaveDump.OfFile(SavePath));
        Assert.True(File.Exists(reserve));

        void RefuseWhenFull(string sql)
        {
            if (sql.StartsWith("PRAGMA wal_checkpoint"))
            {
                // With mustGrow the fold is refused as long as the reserve file exists, so the
                // save has to delete it and try again. Without mustGrow the next check demands
                // that the reserve has not been touched.
                if (mustGrow && File.Exists(reserve)) throw new DatabaseException("the disk is full");
                Assert.NotEqual(mustGrow, File.Exists(reserve));
                folded++;
                isFull = false;
            }
            else if (sql == "COMMIT")
            {
                // A fold makes room for one commit, after which the disk counts as full again. The
                // flag is needed because a log that starts over can keep its length, so its size
                // alone would refuse commits that fit.
                if (isFull && new FileInfo(SavePath + "-wal").Length > RoomOnDisk) throw new DatabaseException("the disk is full");
                isFull = true;
            }
        }
    }

    [Fact]
    public void A_new_game_that_the_disk_cannot_take_does_not_begin()
    {
        Save.Dispose();
        File.Delete(SavePath);
        // With the backup gone as well, there is nothing to restore and Restart has to seed a new
        // game, whose first Hero row is then refused.
        File.Delete(Path.ChangeExtension(SavePath, "backup.db"));
        Database.Executing += RefuseRows;
        Assert.Throws<SaveUnavailableException>(() => Restart());
        Database.Executing -= RefuseRows;
        Assert.Single(TakeLog());

        Restart();
        Assert.Equal(SaveDump.OfMemory(), SaveDump.OfFile(SavePath));

        static void RefuseRows(string sql)
        {
            if (sql.StartsWith("INSERT INTO [Hero]")) throw new DatabaseException("the disk is full");
        }
    }

    [Fact]
    public void Gift_codes_work_once_and_orders_wait_until_they_are_given_up()
    {
        Tavik.Instance.TavikChannelName = PlatformConfig.GetInstance().localgiftcodeList[0];
        string[] codes = Resources.Folder.ReadText(SaveData.GiftCodeFile)!.Split('\n');
        PlatformConfig.GetInstance().extraGiftCode = "EXTRA";
        // The codes were loaded when the save opened, before the extra code was set, so they are
        // cleared and loaded again.
        Save.giftCodes.Clear();
        Save.LoadCodeToSaveData();
        Assert.Equal(2, Save.UseLocalCode("EXTRA"));
        // The result depends on the line of the code: index 99 gives 1 and index 100 already 2. A
        // code used before and an empty one give 0.
        Assert.Equal([1, 2, 3, 6, 0, 0], new[] { codes[99], codes[100], codes[200], codes[319], codes[99], "" }.Select(Save.UseLocalCode));
        foreach (string order in new[] { "a", "b", "a" }) Save.InsertPayStr(new() { orderid = order, propid = "pack" });
        Save.UpdatePayStr("a", 2);
        Save.UpdatePayStr("b", 3);

        Restart();

        Assert.Equal(0, Save.UseLocalCode(codes[100]));
        // Inserting 'a' twice leaves one order. A count of 2 is kept over the restart, while 'b'
        // with a count of 3 is gone.
        Assert.Equal([("a", 2)], Save.paystrList.Select(order => (order.orderid, order.count)));
    }
}
