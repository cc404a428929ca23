/*
 * Checks which tables go to the server, under which member names, and what the game makes of the
 * tables that come back. GoOnline puts the game into online play, with or without a login, and
 * uploads collects the name of each table reported as due. Save.GetJsonByName turns a table into
 * json, AllTables gathers these texts as the server would send them, and Save.RestoreSave reads
 * them in again. StoredOnServer gives the rows themselves, to compare the state before and after.
 */
using System.Text.Json.Nodes;

namespace Lampshore.Tests.Save;

/// <summary>Online play, where the server keeps the tables.</summary>
public sealed class CloudTests : SaveTest
{
    /// <summary>The members of a table's records, by which the server and every other version of the game know them.</summary>
    static readonly Dictionary<string, string> knownMembers = new()
    {
        ["Achievement"] = "ID progress finishcount",
        ["AISave"] = "id name chessplayer",
        ["BackReward"] = "id rewards costNum state",
        ["BossChallenge"] = "starttime level startBcGrade bcMapId map chessplayer runepage currentHelperCount equipList usedEquipList "
            + "reviveCount shoptime teamhelper teamhp team cardgroup shopitem",
        ["BoxSave"] = "ID type iswaiting starttime State",
        ["BoxTaskSave"] = "ID Progress TaskID State list",
        ["CardGroupSave"] = "ID Page Index",
        ["ChessPlayerInfo"] = "id lv state piececount",
        ["CoinCost"] = "id rewards costNum state",
        ["DailyTaskProgress"] = "Activecount changeCount drawboxstat1 drawboxstat2 drawboxstat3 rewardGainState",
        ["DailyTasks"] = "id state begintime progress",
        ["EditorInfo"] = "Page RunePage ChessPalyerID CardGroup",
        ["GetBox"] = "id get currentcount",
        ["GuideLock"] = "id state finish",
        ["Hero"] = "ID Level Count talentLevels heroEquipList awakenLvs",
        ["Level"] = "id star finishinfos pushTimeGift finishdifficulty chestFound hardChestFound",
        ["LevelRewardSave"] = "ID State list",
        ["Mapscene"] = "id levelsavelist crewardstat challengeTimes",
        ["MaterialSave"] = "id count",
        ["PayRewardSave"] = "ID State list rewards starttime target endtime",
        ["PersonalEquipSave"] = "id unlockstate level isuse",
        ["PracticeSave"] = "id state",
        ["RankHistory"] = "id recordInfo addScore",
        ["RewardCup"] = "id state",
        ["RoundSave"] = "id state Unlock iswin ishard gainMagicCard rewarded",
        ["Rune"] = "ID Count firstGain",
        ["RuneSave"] = "ID Page index",
        ["SceneBoxState"] = "id boxrewardstate",
        ["SendMission"] = "id heroIdList beginTime state index",
        ["Task"] = "ID progress state",
    };

    /// <summary>
    /// Holds names of tables in the order in which they were reported, not their contents. xUnit
    /// makes a new instance for each test, so the list begins empty.
    /// </summary>
    readonly List<string> uploads = [];

    public CloudTests() => SaveData.Hooks.UploadDue += uploads.Add;

    [Fact]
    public void Every_table_comes_back_from_its_json_under_the_known_names()
    {
        GoOnline(loggedIn: true);
        // The played days and the calls below fill the tables, because an empty one would prove
        // nothing about its members.
        ScriptedLife.Play(0, 150);
        var period = Period(100, 200);
        Save.ResetNetCoinCost(period);
        Save.ResetNetDiamondCost(period);
        Save.ResetNetBackReward(period);
        Save.SetBackRewardState(Save.backRewardSave, 0);
        Save.ResetActivitySign(period.MouldDatas[0]);
        Save.ResetNetLotto(period.endTime);
        Save.InitPayRewardTask([Data.payrewardinfos[0]], true);
        Save.mapscenesaves.Add(new() { id = 1, levelsavelist = [new() { id = 2, star = 3 }] });
        Account.ForgetPreviousValues();
        var sent = AllTables();
        // An empty table is [] or {}, two characters long. This check comes before the next
        // because MembersOf needs a first record to read.
        Assert.All(sent, table => Assert.True(((string)table.Value!).Length > 2, table.Key));
        // Order does not count, but spelling and case do: a renamed member would no longer be
        // found by the server.
        Assert.All(knownMembers, table => Assert.Equal(table.Value.Split(' ').Order(), MembersOf(table.Key).Order()));
        string[] stored = StoredOnServer();

        GoOnline(loggedIn: true);
        // Cleared after GoOnline, so that only uploads set off by the restore are counted. There
        // must be none, as the server has just sent these tables.
        uploads.Clear();
        Save.RestoreSave(sent);

        Assert.All(sent, table => Assert.Equal((string)table.Value!, Save.GetJsonByName(table.Key)));
        // Compares the rows as well, so that a value which the json leaves out would still show.
        Assert.Equal(stored, StoredOnServer());
        Assert.Equal((10, Data.ailist.Count), (Save.aisavenet.Count, Save.aisave.Count));
        Assert.Empty(uploads);
    }

    /// <summary>
    /// The answer is an empty string and not an error, even for a null name.
    /// </summary>
    [Theory]
    [InlineData("Train")]
    [InlineData("PayStrList")]
    [InlineData(null)]
    public void A_table_that_the_server_does_not_keep_has_no_json(string? table) => Assert.Equal("", Save.GetJsonByName(table));

    [Fact]
    public void What_the_server_lacks_is_kept_or_topped_up()
    {
        GoOnline(loggedIn: true);
        var tables = AllTables();
        // Only three members of the account are sent, with two guide entries. The next two tables
        // are empty and the last is json that breaks off.
        tables["Account"] = """{"coin": 5, "guide": [1, 1], "monPassExpTime": "2027-03-12 08:00:00"}""";
        tables["Task"] = new JsonArray();
        tables["CurrentRound"] = new JsonArray();
        tables["DailyTasks"] = "[{";

        Save.RestoreSave(tables);

        // The two guide entries are filled up to 32, and uselastcoin takes the restored 5 as well.
        Assert.Equal((5, 5, 32, true), (Account.coin, Account.uselastcoin, Account.guide.Count, Save.IsVip()));
        Assert.Equal((1, Data.tasklist.Count), (Save.levelplayerinfo.BigLevel, Save.tasklist.Count));
        // What was topped up goes back to the server. The empty round and the unreadable daily
        // tasks set off no upload.
        Assert.Equal(["Account", "Task"], uploads.Order());
    }

    [Fact]
    public void Changes_go_to_the_file_until_an_account_is_logged_in_and_then_to_the_server()
    {
        GoOnline(loggedIn: false);
        Save.AddCoin(1);
        Assert.Empty(uploads);

        // The login state is asked through this hook, so a login takes effect without a restart.
        SaveData.Hooks.IsLoggedIn = () => true;
        Save.Atomically(() =>
        {
            Save.AddCoin(10);
            Save.AddDiamond(10);
            Save.AddTrainSave(1);
            Save.InsertPayStr(new() { orderid = "a" });
        });

        // Coins and diamonds are both in Account, and the block turns their two changes into one
        // upload. The training entry and the order are not sent.
        Assert.Equal(["Account"], uploads);
        // The file still has the 1 from before the login; the 10 added afterwards did not go
        // there.
        Assert.Equal(1L, Stored("Account", "Coin"));
        Assert.Equal("a", Stored("PayStrList", "OrderIDStr"));
    }

    [Fact]
    public void An_online_start_keeps_only_the_id_and_open_orders_and_never_touches_the_offline_save()
    {
        Save.AddCoin(123);
        GoOnline(loggedIn: true);
        Save.AddCoin(7);
        Save.SetUID("visitor");
        Save.InsertPayStr(new() { orderid = "a" });

        GoOnline(loggedIn: false);
        // The id and the open order are back, but neither the 7 coins earned online nor the 123 of
        // the offline save.
        Assert.Equal(("visitor", 0, 1, 0), (Save.LoadUID(), Account.coin, Save.paystrList.Count, Save.chessplayersave.Single().id));

        // Back in local play the offline save is as it was, with its 123 coins and without the id
        // set online.
        GameManager.gamenettype = GameNetType.LOCAL;
        Restart();
        Assert.Equal((Game.Account.NoUid, 123), (Account.uid, Account.coin));
    }

    [Fact]
    public void Spending_counts_within_its_period_and_open_tiers_follow_the_server()
    {
        GoOnline(loggedIn: true);
        Save.AddCoin(-5);
        // No period has been set yet, so these 5 coins are not counted.
        Assert.Equal(0, Account.coinCost);
        Save.ResetNetCoinCost(Period(100, 200));
        Save.AddCoin(-30);
        // Sets the tier of 100 apart from that of 200, which stays at state 0.
        Save.SetCoinState(Save.coinCostSaves[0], 1);

        Save.CheckNetCoinCost(Period(300));

        Assert.Equal((30, 0), (Account.coinCost, Account.diaCost));
        // The server's new list has only a tier of 300. The tier in state 1 stays although the
        // list lacks it, and the untouched one of 200 gives way.
        Assert.Equal([(100, 1), (300, 0)], Save.coinCostSaves.Select(tier => (tier.costNum, tier.state)));
        // Period asks for a random card, and a definite one has been drawn in its place.
        Assert.Equal(RewardType.Card, Save.coinCostSaves[1].rewards[0].type);
    }

    [Fact]
    public void Stamina_earns_lotto_draws_once_a_day()
    {
        Save.ResetNetLotto(Now.AddDays(3));
        Save.UsePower(240);
        // 240 used and 10 still needed: the draws are earned at 250.
        Assert.Equal((10, 0), (Save.GetNextNeedPower(), Account.lottoRemain));

        Save.UsePower(30);
        Save.UsePower(300);

        // 240 + 30 = 270 passes 250 and brings five draws. The 300 after that are not added, since
        // the day's draws have been earned.
        Assert.Equal((270, 5), (Account.lottoPower, Account.lottoRemain));

        Now = Now.AddDays(1);
        Save.Login();
        Save.UsePower(250);
        // The new day counts stamina from 0 again but keeps the unused draws: 5 + 5 = 10.
        Assert.Equal((250, 10), (Account.lottoPower, Account.lottoRemain));
    }

    [Fact]
    public void A_rate_up_features_two_orange_and_two_purple_heroes()
    {
        Assert.True(Save.UpdateNetRandUp(new() { endTime = Now.AddDays(1) }));
        // Quality 4 is orange and 3 is purple. Distinct makes the check fail if a hero is featured
        // twice.
        Assert.Equal([4, 4, 3, 3], Account.randUpHero.Distinct().Select(id => (int)Data.GetHeroInfo(id)!.quality));

        Assert.False(Save.UpdateNetRandUp(null));
        // With -1 as the fallback, a 0 shows that the setting was really written.
        Assert.Equal((0, 0), (Account.randUpHero.Count, Settings.Get("RandUp", -1)));
    }

    /// <summary>
    /// Each value is a string that contains json, not a nested object, which is why the tests cast
    /// it to string.
    /// </summary>
    static JsonObject AllTables() =>
        new(SaveData.CloudNames.Select(name => KeyValuePair.Create(name, (JsonNode?)Save.GetJsonByName(name))));

    /// <summary>
    /// A table is one object or an array of records. Only the first record is read, so an empty
    /// array would throw.
    /// </summary>
    static IEnumerable<string> MembersOf(string table)
    {
        var json = JsonNode.Parse(Save.GetJsonByName(table))!;
        return (json as JsonObject ?? json[0]!.AsObject()).Select(member => member.Key);
    }

    /// <summary>
    /// Leaves out tables that are not kept everywhere, since a restore from the server does not
    /// bring those back.
    /// </summary>
    static string[] StoredOnServer() => SaveDump.OfMemory(SaveTables.All.Where(table => table.Kept == Kept.Everywhere));

    /// <summary>A period with a tier for each threshold, which gives a random card.</summary>
    static NetMouldData Period(params int[] thresholds) => new()
    {
        startTime = TimeUtil.GetNowTime(),
        endTime = TimeUtil.GetNowTime().AddDays(2),
        MouldDatas = [.. thresholds.Select(cost => new MouldData { costNum = cost, rewards = [new(RewardType.RandomCard, 1, 1, cost)] })],
    };
}
