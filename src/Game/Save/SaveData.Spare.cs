/*
 * Gives the player's save small operations on coins, orders, daily tasks, missions and progress.
 * Lookups such as GetPageInfo search a list in memory and return null when no row matches. Methods
 * that only call Store, StoreAccount or SaveBossChallenge assign nothing here, so the caller
 * alters the record first and calls them afterwards. SubCoin, UpdatePayStr and SaveDailyTask make
 * the change themselves, inside a lambda handed to ChangeAccount or Change with the table
 * concerned. ResetGuideProgress is the widest of them: it empties several tables and then runs the
 * Init methods to fill them again.
 */
namespace Lampshore.Game;

// Offered, but called by nothing at present.
public sealed partial class SaveData
{
    const int MostOrderChecks = 3;

    public int GetCardNumByQuality(Quality quality) => Owned.Count(card => card.GetInfo().quality == quality);

    /// <summary>
    /// Replaces the whole reward object, so whatever else the old one held goes with its list.
    /// </summary>
    public void UpdateLuckyBoxReward() =>
        ChangeAccount(() => account.luckyboxreward = new() { relist = LuckyBoxReward.GetShowLuckyReward() });

    public EditorInfoSave? GetPageInfo(int page) => editorsave.Find(row => row.Page == page);

    public void UpdateChessPlayerState(ChessPlayerSave save) => Store(SaveTables.ChessPlayer);

    public void UpdateChessPlayerPieceCount(ChessPlayerSave save) => Store(SaveTables.ChessPlayer);

    /// <summary>
    /// Reaching the needed experience exactly is enough: with 80 held and 100 needed, 20 gives true
    /// and 19 gives false.
    /// </summary>
    public bool CanUpLevelAddExperience(int exp) => account._Exp + exp >= Data.UpNeedExp(account.accountlv);

    /// <summary>
    /// If two opponents share a place, the one later in the list wins.
    /// </summary>
    public AISave? GetAISaveByRankNum(int place) => aisave.FindLast(opponent => opponent.ranknum == place);

    /// <summary>False, with nothing changed, when there are not so many.</summary>
    public bool SubCoin(int n)
    {
        // A balance equal to the price passes and ends at 0.
        if (account.coin < n) return false;
        ChangeAccount(() =>
        {
            account.coin -= n;
            // The coins go in any case, but AddCoinCost counts them towards the spending activity
            // only offline or before its period ends.
            AddCoinCost(n);
            Tell(Hooks.AccountChanged);
        });
        return true;
    }

    public void UpdateRuneGiftBags() => StoreAccount();

    public void UpdateMaterialGiftBags() => StoreAccount();

    public void UpdateHighestRankInfo() => StoreAccount();

    public void UpdateRankDailyBox() => StoreAccount();

    public void UpdateNormalBoxRewardList() => StoreAccount();

    public void UpdateVipBoxRewardList() => StoreAccount();

    /// <summary>Stores the run's own bench and board, which the caller has changed.</summary>
    public void UpdateLevelHeroInfo() => Store(SaveTables.CurrentRound);

    public void ClearAllRuneSave() => Change(SaveTables.RunePage, runepagelist.Clear);

    public void UpdateVersion() => StoreAccount();

    /// <summary>Puts tutorials, stages, chests, master tasks, cards, level and money back to the start.</summary>
    public void ResetGuideProgress() => ChangeAccount(() =>
    {
        // The tables are emptied before the Init calls below, because those only add:
        // InitLevelSave returns at once if stage 1 is still there.
        foreach (var table in new[] { SaveTables.Box, SaveTables.Task, SaveTables.Level, SaveTables.Hero, SaveTables.PersonalEquip })
            Change(table, () => table.Fill(this, []));
        account.guide = [.. new int[Account.GuideSlots]];
        account.guidestep = [.. new int[Account.GuideSlots]];
        // InitMasterNoticeStep appends one 0 per master task, so a list not emptied here would
        // grow with each reset.
        account.masternotind = [];
        account.accountlv = 1;
        account._Exp = 0;
        account.coin = account.diamond = account.crystal = account.silvercoin = account.runepiece = 0;
        account.ForgetPreviousValues();

        InitBoxSave();
        InitMasterTask(0);
        InitMasterNoticeStep(0);
        InitLevelSave(1);
        ClearLevelRoundSave();
        InitCardSave(Data.GetBaseHeroInfoList(null));
        InitCardBag();
        InitPower();
    });

    public void UpdateNewMysteryTime() => StoreAccount();

    public void UpdatePayStatus(string order, bool send)
    {
        if (PayOrder(order) is not { } pending) return;
        Log.Info("修改验证订单状态找到");
        pending.hasSendMessage = send;
    }

    /// <summary>Counts attempts to verify an order; with the third it is given up.</summary>
    public void UpdatePayStr(string order, int count)
    {
        if (PayOrder(order) is not { propid.Length: > 0 } pending) return;
        Change(SaveTables.PayOrders, () =>
        {
            // The new attempts are added to the saved ones before the comparison: 1 saved and 1
            // new stores 2, while 2 saved and 1 new makes 3 and stores GivenUp.
            pending.count = pending.count + count < MostOrderChecks ? pending.count + count : paystrInfo.GivenUp;
            pending.hasSendMessage = false;
        });
    }

    /// <summary>The saved task of that id takes this one's state and time; when there is none, this one is added.</summary>
    public void SaveDailyTask(DailyTaskSave task) => Change(SaveTables.DailyTasks, () =>
    {
        if (GetDailyTaskSave(task.id) is { } own)
        {
            // Only these two fields are copied; the saved task keeps its own progress. A task not
            // found is added as the caller's own object, so later changes to that object reach the
            // saved list too.
            own.state = task.state;
            own.begintime = task.begintime;
        }
        else dailytasksaves.Add(task);
    });

    public void UpdateDailyTaskSave(DailyTaskSave task) => Store(SaveTables.DailyTasks);

    public void DeleteDailyTask(int id) => Change(SaveTables.DailyTasks, GetDailyTaskSave(id), own => dailytasksaves.Remove(own));

    public void UpdateBcCurrentHelperCount(int count) => ChangeTower(() => Tower.currentHelperCount = count);

    public void SaveBCTeamHp() => SaveBossChallenge();

    public void SaveBCTeamHelper() => SaveBossChallenge();

    public void SaveBCChallengeCardGroup() => SaveBossChallenge();

    public void SaveBCEquipList() => SaveBossChallenge();

    public void UpdateBcStartTime() => SaveBossChallenge();

    public void UpdateBcShopTime() => SaveBossChallenge();

    public SendMissionSave? GetSendMissionSaveById(int id) => sendmissionsaves.Find(mission => mission.id == id);

    /// <summary>Calls the mission of the first slot off.</summary>
    public void DeleteSendMission() => Change(SaveTables.SendMission, GetSendMissionSaveByIndex(1), mission =>
    {
        // The mission stays in the list and is only put back to its unstarted state.
        mission.SetHeroOff(1);
        mission.state = SendMissionSave.NotStarted;
        mission.beginTime = default;
    });

    /// <summary>
    /// Path.Join keeps the root folder even if the filename begins with a separator, where
    /// Path.Combine would drop it.
    /// </summary>
    public static string BundleDatePath(string filename) => Path.Join(Resources.Folder.Root, filename);

    /// <summary>The account id as the file has it; empty when none is open.</summary>
    public string LoadUID() => file == null ? "" : ((Account)file.Read(SaveTables.Account)[0]).uid;

    /// <summary>
    /// Only the id of the given record is used; the overload that takes an id does the work.
    /// </summary>
    public void UpdateMaterialSaveCount(MaterialSave save, int n) => UpdateMaterialSaveCount(save.id, n);
}
