namespace Lampshore.Game;

/// <summary>
/// The player's whole persistent state. The records below are the truth; the file, or online the server, mirrors them. Features
/// read them directly and change them through the operations in this class's other files, each of which is one transaction: all
/// of it is in the file before the next picture. Some operations only store what the caller has changed in a record. Given an id that
/// no record has, a look-up answers none and an operation does nothing.
/// </summary>
public sealed partial class SaveData : IDisposable
{
    public const string FileName = "savedata.db";

    /// <summary>An online start resets its file, so it has one of its own.</summary>
    const string OnlineFileName = "savedata-online.db";

    const string SubFolder = "kobr";

    /// <summary>Where the save lies; empty for the engine's user folder.</summary>
    public static string persistendatapath = "";

    static SaveData? opened;

    public Account account = new();

    // Collection
    public readonly List<HeroSave> cardsaves = [];
    public readonly List<PersonalEquipSave> personalEquipSaveList = [];
    public readonly List<MaterialSave> materialSaveList = [];
    public readonly List<CardGroupSave> cardgroupsave = [];
    public readonly List<EditorInfoSave> editorsave = [];
    public readonly List<ChessPlayerSave> chessplayersave = [];
    public readonly List<RuneSave> runesaves = [];
    public readonly List<RunePageInfo> runepagelist = [];
    public readonly List<BoxSave> boxsave = [];
    public readonly List<RewardBox> getbox = [];

    // Adventure
    public CurrentLevelPlayerInfo levelplayerinfo = new();
    public readonly List<RoundSave> roundsave = [];
    public readonly List<BigLevelSave> BigLevelSaves = [];
    public readonly List<SceneRewardState> SceneRewardSaves = [];
    public readonly List<MapSceneSave> mapscenesaves = [];

    /// <summary>The run as JSON when its newest step was unlocked, and when the one before was; empty for none. Not stored.</summary>
    public string currentRoundInfo = "", previousRoundInfo = "";

    // Other modes
    public readonly List<AISave> aisave = [];
    public readonly List<NetAISave> aisavenet = [];
    public readonly List<RankRecordInfo> rankHistory = [];
    public BossChallengeSave bosschallengesave = new();
    public readonly List<TrainSave> trainHeroSave = [];
    public readonly List<PracticeSave> practicesaves = [];
    public readonly List<SendMissionSave> sendmissionsaves = [];

    // Tasks and tutorials
    public readonly List<TaskSave> tasklist = [];
    public readonly List<DailyTaskSave> dailytasksaves = [];
    public DailyTaskProgress dailytaskprogress = new();
    public readonly List<BoxTaskSave> boxtasksave = [];
    public readonly List<AchievementSave> achievementsaves = [];
    public readonly List<RewardCupSave> rewardcupsaves = [];
    public readonly List<LevelRewardSave> levelrewardsaves = [];
    public readonly List<GuideSave> guidesave = [];

    /// <summary>The loading tips still to be shown. Not stored.</summary>
    public readonly List<string> canShowTipContents = [];

    /// <summary>What the latest rise of the account level brought, and what came of granting it. Not stored.</summary>
    public List<Reward> rewardlist = [];
    public List<RewardProcess> pro = [];

    // Purchases and activities
    public readonly List<paystrInfo> paystrList = [];
    public readonly List<int> newcomersave = [];
    public readonly List<PayRewardSave> payrewardsaves = [];
    public readonly List<MouldDataSave> coinCostSaves = [], diamondCostSaves = [];
    public MouldDataSave backRewardSave = new(), activitySignSave = new();
    internal readonly List<LocalGiftCode> giftCodes = [];

    /// <summary>By quality, the hero that the cards of the top-up tiers stand for; -1 until one is drawn. Not stored.</summary>
    public readonly int[] cardIdList = [-1, -1, -1, -1, -1];

    /// <summary>The full path of the open file.</summary>
    public string saveData = "";

    /// <summary>Records that name something which the static tables lack. The game never sees them, but they stay stored.</summary>
    internal readonly Dictionary<SaveTable, List<object>> setAside = [];

    SaveFile? file;

    static SaveData() => Runtime.Stopped += () =>
    {
        opened?.Dispose();
        Hooks = new();
        persistendatapath = "";
    };

    /// <summary>They outlast a change of account, and are forgotten when the engine stops.</summary>
    public static SaveHooks Hooks { get; private set; } = new();

    public BCJsonDataGrp bosschallengeJson => bosschallengesave.Documents;

    static GameConfig Config => GameConfig.GetInstance();

    static bool IsOnline => GameManager.IsInternetVersion();

    static DateTime Today => TimeUtil.GetToday();

    public static byte[]? DatabaseData(string filename) => Resources.Folder.ReadBytes(filename);

    public static string LiveDatabasePath(string filename) =>
        Path.Join(persistendatapath.Length > 0 ? persistendatapath : Runtime.UserFolder, SubFolder, filename);

    /// <summary>
    /// Opens and loads the save, then seeds a new one or tops up an old one. The static tables must be loaded and this store must be
    /// <see cref="GameManager.savedata"/>. The store that was open before is closed.
    /// </summary>
    /// <param name="newdata">1 starts a new game.</param>
    /// <exception cref="SaveUnavailableException"/>
    public void Init(int newdata)
    {
        opened?.Dispose();
        saveData = LiveDatabasePath(IsOnline ? OnlineFileName : FileName);
        Log.Info(saveData);
        var source = new SaveFile(saveData, DatabaseData(FileName) ?? SaveSchema.Template(), startOver: newdata == 1);
        LoadSaveData(source);
        if (!IsOnline) GoOnWithTime();
        file = source;
        opened = this;

        if (file.DamageNotice != null) Hooks.Notify(file.DamageNotice);
        bool isNew = !IsOnline && !IsSeeded;
        Atomically(Prepare);
        if (isNew && writesFail) throw new SaveUnavailableException(SaveTexts.Unavailable); // all that is played would be lost
        file.KeepBackup();
    }

    public void Dispose()
    {
        if (file == null) return;
        WriteOut();
        file.KeepBackup();
        file.Dispose();
        file = null;
        opened = null;
    }

    void LoadSaveData(SaveFile source)
    {
        foreach (var table in SaveTables.InFile) table.Fill(this, source.Read(table));
        SortOpponents();
        foreach (var opponent in aisave) opponent.chessplayer = Data.getAiInfoByID(opponent.id)?.chessplayer ?? 0;
        sendmissionsaves.ReplaceWith(sendmissionsaves.OrderBy(mission => mission.index));
        SettleLoadedRecords();
        TakeAllAsCommitted();
    }

    void SetUnknownHeroesAside()
    {
        setAside[SaveTables.Hero] = [.. cardsaves.Where(card => Data.GetHeroInfo(card.ID) == null)];
        cardsaves.RemoveAll(card => Data.GetHeroInfo(card.ID) == null);
        cardgroupsave.FindAll(slot => slot.ID != 0 && Data.GetHeroInfo(slot.ID) == null).ForEach(slot => slot.SetAside());
    }

    /// <summary>A mission, a training or a chest that the tables lack would hold its screen up. It gives its place to others.</summary>
    void DropUnknown()
    {
        trainHeroSave.FindAll(slot => slot.heroid != 0 && Data.GetHeroInfo(slot.heroid) == null).ForEach(slot => slot.Free());
        sendmissionsaves.RemoveAll(mission => Data.GetSendMissionInfo(mission.id) == null);
        boxsave.FindAll(slot => !Enum.IsDefined(slot.type)).ForEach(slot => slot.Empty());
    }

    /// <summary>What holds after every load, from the file or from the server.</summary>
    void SettleLoadedRecords()
    {
        account.guide.PadTo(Account.GuideSlots);
        account.guidestep.PadTo(Account.GuideSlots);
        SetUnknownHeroesAside();
        if (!IsOfLaterRelease) DropUnknown(); // that release still knows them
        account.bigReward.PadTo(Data.bigRankRewardList.Count);
        account.SetChessPlayerId(account.ChessPlayerId);
        account.ForgetPreviousValues();
        levelplayerinfo.chessplayer = GameManager.GetChessPlayerId(levelplayerinfo.chessplayer);
        bosschallengesave.chessplayer = GameManager.GetChessPlayerId(bosschallengesave.chessplayer);
        SaveCurrentRoundInfo(clear: true);
        if (GetCurrentUnLockRound() is { state: true }) currentRoundInfo = ""; // played already: nothing to step back to
        GameManager.pushTrigger = false;
    }
}
