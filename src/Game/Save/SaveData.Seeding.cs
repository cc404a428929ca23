namespace Lampshore.Game;

// A new save's first contents, and keeping an old one in step with the static tables.
public sealed partial class SaveData
{
    /// <summary>Seeding is one transaction, so a first start that was cut short has left none of it.</summary>
    bool IsSeeded => boxsave.Count > 0 || cardsaves.Count > 0;

    /// <summary>Seeds a new save.</summary>
    public void ResetAction() => Atomically(() =>
    {
        SetAction(StartingAction());
        InitBoxSave();
        if (!IsOnline) InitPayRewardTask(null, deleteFirst: true);
        InitMasterTask(0);
        InitAchievement(0);
        InitLevelRewardTask();
        InitEditorSave();
        InitLevelSave(1);
        InitCardSave(Data.GetBaseHeroInfoList(null));
        InitRewardCupSave(0);
        InitRuneSave();
        InitCardGroupSave();
        InitMasterNoticeStep(0);
        AddChessPlayer(GameManager.GetChessPlayerId(1), 1, 0);
        InitPower();
        InitCardBag();
        UpdateCardGroup1();
        InitSceneSave();
        LevlePlayerInfoHpAndCoin();
        InitGuideState(0);
        ResetBoxTaskData(null);
        ResetBigRankReward();
        TakeReleaseVersion();
    });

    /// <summary>Adds a record for every row that the static tables have gained, wherever it stands in its table.</summary>
    public void CompareUpdateSave() => Atomically(() =>
    {
        InitMasterTask(0);
        if (account.masternotind.Count < Data.tasklist.Count) InitMasterNoticeStep(account.masternotind.Count);
        InitAchievement(0);
        InitLevelRewardTask();
        InitCardSave(Data.GetBaseHeroInfoList(GetHeroSaveBaseIdList()));
        InitRewardCupSave(0);
        InitRuneSave();
        InitGuideState(0);
        InitSceneSave();
        AddNewOpponents();
        CheckRuneSlotUnlockState();
        CheckCardSave();
        if (BigLevelSaves is [.., { star: > 0 } last] && last.id < Data.GetLastLevel()) InitLevelSave(last.id + 1);
    });

    void Prepare()
    {
        if (IsOnline) ForgetAccount();
        if (account.rankDailyBoxType == 0) ResetRankDailyBox();
        CheckNewPersonal();
        if (IsSeeded) CompareUpdateSave();
        else ResetAction();
        if (account.version == "") TakeReleaseVersion();
        if (PlatformConfig.isLocalGiftCode()) LoadCodeToSaveData();

        // Whatever loading has repaired is stored as repaired.
        changed.UnionWith(SaveTables.InFile);
    }

    /// <summary>Online the server has the truth: of the last run's file only the account's id and the device's own tables count.</summary>
    void ForgetAccount()
    {
        string uid = account.uid;
        foreach (var table in SaveTables.All.Where(table => table.Kept != Kept.OnDevice)) table.Fill(this, table.StartingRecords());
        account.uid = uid;
        SettleLoadedRecords();
    }

    void TakeReleaseVersion() => ChangeAccount(() => account.version = Config.releaseVer);

    /// <summary>Appends a record for each of the static rows that has none yet.</summary>
    void AddMissing<TRow, TRecord>(
        SaveTable table, List<TRecord> records, IEnumerable<TRow> rows, Func<TRow, TRecord> make, Func<TRecord, int> id)
    {
        var held = records.Select(id).ToHashSet();
        var missing = rows.Select(make).Where(record => held.Add(id(record))).ToList();
        if (missing.Count > 0) Change(table, () => records.AddRange(missing));
    }
}
