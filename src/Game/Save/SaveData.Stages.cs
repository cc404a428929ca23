namespace Lampshore.Game;

// The adventure around the run: the nodes of its round map, the stages opened and the scenes' star boxes.
public sealed partial class SaveData
{
    const int StarConditions = 3;

    /// <summary>Makes a locked node for each step of a stage, and the closing node.</summary>
    /// <exception cref="InvalidDataException">A step has no row. The player has been told, and the transaction is undone.</exception>
    public void InitCurrentLevelRound(int id, bool ishard) => Change(SaveTables.Round, () =>
    {
        int steps = Data.GetCurrentRoundInfoList(id, ishard).Count;
        for (int step = 1; step <= steps + 1; step++)
        {
            int? node = step > steps ? step * ChallengeRoundInfo.CodesPerRound : GetRoundByID(step, id, ishard).FirstOrDefault()?.roundid;
            if (node == null)
            {
                Hooks.Notify(SaveTexts.BrokenStage);
                throw new InvalidDataException($"Stage {id} has no step {step}");
            }
            roundsave.Add(new() { id = node.Value, iswin = true, ishard = ishard });
        }
    });

    /// <summary>The rows of one step of a stage.</summary>
    public List<ChallengeRoundInfo> GetRoundByID(int step, int levelid, bool ishard) =>
        Data.GetChallengeInfoByIndex(levelid).FindAll(row => row.GetCurrentRound() == step && row.ishard == ishard);

    public void ClearLevelRoundSave() => Change(SaveTables.Round, roundsave.Clear);

    /// <summary>Opens a step, with a snapshot of the run to come back to.</summary>
    public void UnLockRound(int step) => Change(SaveTables.Round, () =>
    {
        SaveCurrentRoundInfo(clear: step == 1);
        UpdateLevelPlayerInfoNeedAin(true);
        foreach (var node in roundsave.Where(node => node.Step == step)) node.Unlock = node.iswin = true;
    });

    /// <summary>Locks the nodes from that one on (counted from 1) again, and opens the first step.</summary>
    public void ResetRoundSave(int index) => Change(SaveTables.Round, () =>
    {
        foreach (var node in roundsave.Skip(index - 1))
        {
            node.MakeUnplayed(unlocked: false);
            node.gainMagicCard = false;
        }
        UnLockRound(1);
    });

    /// <summary>The run has gone one step back: the node played since is open again, the one after it locked.</summary>
    public void ReturnPreviousRound() => Change(SaveTables.Round, () =>
    {
        int next = Run.Round + 1;
        foreach (var node in roundsave.Where(node => node.Unlock))
        {
            if (node.Step == next && node.state) node.MakeUnplayed(unlocked: true);
            else if (node.Step == next + 1 && !node.state) node.MakeUnplayed(unlocked: false);
        }
    });

    /// <summary>A node has been played.</summary>
    public void UpDateRoundSave(int id, bool iswin) => Change(SaveTables.Round, Node(id), node =>
    {
        node.state = true;
        node.iswin = iswin;
    });

    public void SetRoundSaveGainMagicCardState(RoundSave roundSave, bool state) =>
        Change(SaveTables.Round, roundSave, node => node.gainMagicCard = state);

    public void SetRoundSaveRewarded(int id) => Change(SaveTables.Round, Node(id), node => node.rewarded = true);

    public int WinRoundCount() => roundsave.Count(node => node.state && node.iswin);

    public bool CurrentLevelKeepWin() => !roundsave.Exists(node => node.state && !node.iswin);

    /// <summary>The id of the node played at that step; 0 when none has been.</summary>
    public int GetCurrentRoundStateTrue(int step) => roundsave.Find(node => node.state && node.Step == step)?.id ?? 0;

    /// <summary>The last open step; 0 when none is.</summary>
    public int GetUnLockCurrentRound() => roundsave.FindLast(node => node.Unlock)?.Step ?? 0;

    /// <summary>The last open node, else the first node.</summary>
    public RoundSave? GetCurrentUnLockRound() => roundsave.FindLast(node => node.Unlock) ?? roundsave.FirstOrDefault();

    /// <summary>Has the node been played?</summary>
    public bool GetRoundState(int id) => Node(id)?.state == true;

    /// <summary>Opens a stage.</summary>
    public void InitLevelSave(int id)
    {
        if (GetNewLevelSave(id) != null) return;
        Change(SaveTables.Level, () => BigLevelSaves.Add(new() { id = id, finishinfos = [.. new int[StarConditions]] }));
    }

    public BigLevelSave? GetNewLevelSave(int id) => BigLevelSaves.Find(stage => stage.id == id);

    /// <summary>For a stage that the player has reached.</summary>
    public BigLevelSave ReachedStage(int id) => GetNewLevelSave(id) ?? throw new KeyNotFoundException($"Stage {id} has not been reached");

    /// <summary>The highest stage with a star; 0 when none has one.</summary>
    public int GetLastedClearLevelId() => BigLevelSaves.Where(stage => stage.star > 0).Select(stage => stage.id).DefaultIfEmpty().Max();

    /// <summary>Stars only rise.</summary>
    public void UpdateNewLevelSave(int id, int star) => Change(SaveTables.Level, GetNewLevelSave(id), stage =>
    {
        if (stage.star == 0 && star > 0) GameManager.MasterTaskJustFinish(TaskType.ChanllgePoints, id - 1, id);
        stage.star = Math.Max(stage.star, star);
    });

    public void UpdateLevelDifficultyState(int id) => Change(SaveTables.Level, GetNewLevelSave(id), stage => stage.finishdifficulty = true);

    public void UpdateLevelChestFound(int id, bool hard) => Change(SaveTables.Level, GetNewLevelSave(id), stage =>
    {
        if (hard) stage.hardChestFound = true;
        else stage.chestFound = true;
    });

    public void UpdateNewLevelSaveInfos(int id, List<int> infos) =>
        Change(SaveTables.Level, GetNewLevelSave(id), stage => stage.finishinfos = infos);

    public void UpdateNewLevelSavePushTimeGift(int id) => Change(SaveTables.Level, GetNewLevelSave(id), stage => stage.pushTimeGift = true);

    public void InitSceneSave() => Atomically(() =>
    {
        foreach (var scene in Data.mapscenes) InitSceneSave(scene.id);
    });

    /// <summary>Sees to it that the scene has a record with exactly four boxes.</summary>
    public void InitSceneSave(int id)
    {
        var scene = GetSceneRewardState(id);
        if (scene?.boxrewardstate.Count == SceneRewardState.Boxes) return;
        Change(SaveTables.SceneBox, () =>
        {
            if (scene == null) SceneRewardSaves.Add(scene = new() { id = id });
            scene.boxrewardstate = [.. scene.boxrewardstate.Take(SceneRewardState.Boxes)];
            scene.boxrewardstate.PadTo(SceneRewardState.Boxes);
        });
    }

    /// <summary>Every star box can be claimed again.</summary>
    public void ResetSceneSave() => Change(SaveTables.SceneBox, () =>
    {
        SceneRewardSaves.Clear();
        InitSceneSave();
    });

    public SceneRewardState? GetSceneRewardState(int id) => SceneRewardSaves.Find(scene => scene.id == id);

    /// <summary>A star box (0 to 3) has been claimed.</summary>
    public void UpdateSceneRewardState(int id, int index) =>
        Change(SaveTables.SceneBox, GetSceneRewardState(id), scene => scene.boxrewardstate[index] = 1);

    RoundSave? Node(int id) => roundsave.Find(node => node.id == id);
}
