using System.Text.Json.Nodes;

namespace Lampshore.Game;

// The save on the server: one entity a table, sent whole whenever the table has changed.
public static partial class NetManager
{
    /// <summary>More changes than this, each within a game second of the last, mean that something has run wild.</summary>
    const int LongestSeries = 50;

    /// <summary>The first release's tables, in the order in which it made them for a new character.</summary>
    static readonly string[] firstTables =
    [
        "Account", "Achievement", "AISave", "BossChallenge", "BoxSave", "BoxTaskSave", "CardGroupSave", "ChessPlayerInfo", "CurrentRound",
        "DailyTaskProgress", "DailyTasks", "EditorInfo", "GetBox", "GuideLock", "Hero", "Level", "LevelRewardSave", "Mapscene",
        "MaterialSave", "NewComerSave", "PayRewardSave", "PersonalEquipSave", "RankHistory", "RewardCup", "RoundSave", "Rune", "RuneSave",
        "SceneBoxState", "SendMission", "Task", "PracticeSave", "CoinCost", "DiamondCost", "BackReward", "ActivitySign",
    ];

    /// <summary>The tables that have changed since they were last sent.</summary>
    static readonly List<string> requestUpload = [];

    static int seriescount, lastRequestFrame;
    static double lastrequesttime;

    /// <summary>The save in memory is the character's. Until then it is a blank one, which must never replace the server's.</summary>
    static bool isRestored;

    static Action? whenSaveIsComplete;

    /// <summary>All tables that the server keeps.</summary>
    public static IReadOnlyList<string> namelist { get; } = [.. firstTables, .. SaveData.CloudNames.Except(firstTables)];

    static Dictionary<string, GameEntityData> Entities => ClientCommand.gameEntities;

    public static bool checkDataFull() => namelist.All(Entities.ContainsKey);

    /// <summary>
    /// After the character has entered: gives the server the tables that it lacks, and rebuilds the save from the server's. If one of
    /// those cannot be read, the player is told, nothing is changed there, and <paramref name="then"/> does not run.
    /// </summary>
    public static void LoadSave(Action then)
    {
        Log.Info("开始检查服务器数据是否正确...");
        if (SaveData.FindDamagedTable(GetAllSaveData()) is { } damaged)
        {
            Log.Error($"The server's table {damaged} is damaged");
            RefuseSave();
            return;
        }

        foreach (string name in namelist.Where(name => !Entities.ContainsKey(name)))
        {
            Log.Info($"字段{name}不存在，即将重新上传");
            requestUpload.Add(name);
        }
        if (!checkDataFull())
        {
            whenSaveIsComplete = () => LoadSave(then);
            return;
        }

        Log.Info("即将进入游戏");
        isRestored = true; // also if that fails halfway: the next login must not begin with what is in memory then
        try
        {
            Save.RestoreSave(GetAllSaveData());
        }
        catch (Exception fault)
        {
            Log.Error("The server's save cannot be restored", fault);
            RefuseSave();
            return;
        }
        then();
    }

    /// <summary>Each table's JSON as a text; an empty array for one that the server lacks.</summary>
    public static JsonObject GetAllSaveData() => new(namelist.Select(name =>
        KeyValuePair.Create(name, Entities.TryGetValue(name, out var entity) ? (JsonNode?)(entity.Content ?? "") : new JsonArray())));

    public static void autoUploadData(string name)
    {
        if (!isRestored || requestUpload.Contains(name)) return;
        Log.Info("存档需求" + name);
        requestUpload.Add(name);
        if (Time.Frame != lastRequestFrame) CountChange(); // the tables of a frame travel together
    }

    /// <summary>What follows a key or a click is the player's doing, and some are quick: they summon five times a second.</summary>
    static void CountChange()
    {
        bool isPlayersDoing = UIControlG.GetInstance().noPressAnyKeyTime < 1;
        seriescount = isPlayersDoing || Time.Game - lastrequesttime > 1 ? 0 : seriescount + 1;
        lastrequesttime = Time.Game;
        lastRequestFrame = Time.Frame;
        if (seriescount <= LongestSeries) return;
        whenAllIsSent ??= () =>
        {
            Log.Error("消息发送次数过于频繁 强制退出");
            GiveUp("网络发生异常情况,确认后返回登录界面");
        };
    }

    public static void upLoadData(string name) => Server.GameEntityCreated(new() { Name = name, Content = Save.GetJsonByName(name) });

    public static void updateData(string name) => Server.GameEntityUpdated(Refreshed(name));

    public static void updateDataS(IEnumerable<string> names)
    {
        var request = new EntityUpdateRequest();
        request.GameEntities.AddRange(names.Select(Refreshed));
        Server.GameEntityUpdatedS(request);
    }

    /// <summary>
    /// A creation that was sent twice can leave two entities of one name. The later one counts, now and at every login, so it has to
    /// be brought up to date.
    /// </summary>
    internal static void TakeEntity(GameEntityData entity)
    {
        if (entity.Name == null) return;
        var known = Entities.GetValueOrDefault(entity.Name);
        if (known?.Id >= entity.Id) return;
        Entities[entity.Name] = entity;
        if (known != null) autoUploadData(entity.Name);
        if (checkDataFull()) Interlocked.Exchange(ref whenSaveIsComplete, null)?.Invoke();
    }

    /// <summary>Without a link, nothing can be uploaded over it.</summary>
    static void RefuseSave()
    {
        Disconnect();
        GameManager.Ask(new("服务器上的存档无法读取\n存档未被改动，请稍后再试"));
    }

    static void ListenToSave()
    {
        SaveData.Hooks.IsLoggedIn = () => Account != "";
        SaveData.Hooks.UploadDue += autoUploadData;
    }

    /// <summary>
    /// Queues one update with all pending tables that the server has, or else the creation of one that it lacks. While a late reply to
    /// an update of one table may come, a single table travels as a list; and the other way round.
    /// </summary>
    static void CheckUploadList()
    {
        if (requestUpload.Count == 0) return;
        bool listsMayBeAnsweredTwice = repeatedReply == nameof(IGameClientService.GameEntityUpdatedS);
        bool tablesMayBeAnsweredTwice = repeatedReply == nameof(IGameClientService.GameEntityUpdated);
        var known = requestUpload.FindAll(Entities.ContainsKey);
        known.Reverse();
        if (listsMayBeAnsweredTwice) known = [.. known.Take(1)];
        requestUpload.RemoveAll(known.Contains);
        switch (known)
        {
            case []:
                Log.Info("上传存档" + requestUpload[0]);
                upLoadData(requestUpload[0]);
                requestUpload.RemoveAt(0);
                break;
            case [var name] when !tablesMayBeAnsweredTwice:
                Log.Info("更新存档" + name);
                updateData(name);
                break;
            default:
                Log.Info($"多个存档一起更新：{known.Count}");
                updateDataS(known);
                break;
        }
    }

    static GameEntityData Refreshed(string name)
    {
        var entity = Entities[name];
        entity.Content = Save.GetJsonByName(name);
        return entity;
    }
}
