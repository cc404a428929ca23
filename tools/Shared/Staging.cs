using Lampshore.Game;
using static Lampshore.Game.Shared;

namespace Lampshore.Tools;

/// <summary>Brings the save to where a test or a picture needs the player.</summary>
public static class Staging
{
    public static void ClearStages(int last, int stars = 1) => Save.Atomically(() =>
    {
        for (int stage = 1; stage <= last; stage++)
        {
            Save.UpdateNewLevelSave(stage, stars);
            if (stage < Data.GetLastLevel()) Save.InitLevelSave(stage + 1);
        }
    });

    /// <summary>A player past all lessons, who has seen all that is open, and whom the hub has nothing to tell.</summary>
    /// <param name="presented">Off, the hub still has to present what the stages have unlocked.</param>
    public static void Veteran(int stages = 20, int stars = 1, bool presented = true)
    {
        Save.Atomically(() =>
        {
            ClearStages(stages, stars);
            GameManager.SkipAllGuides();
            Save.guidesave.Clear();
            Save.InitGuideState(0);
            if (Save.aisave.Count == 0) Save.InitAISave();
            if (presented) LockedButtonController.GetInstance().CurrentUnLockButton().ForEach(Present);
            foreach (var scene in Data.mapscenes) RewadBoxItem.Claimable(scene).ForEach(box => Save.UpdateSceneRewardState(scene.id, box));
            Save.SetUpdateNewComerGiftCount(add: true);
            CloseReachedMasterTasks();
            MainMenu.TodayLogin = false;
        });
        GameManager.Existing.notice.Clear();
        AchievementNoticePanel.Current?.Dispose();
    }

    /// <summary>A run at the start of that stage's road, whether or not the stage is open.</summary>
    public static void BeginRunOf(int stage)
    {
        Save.InitLevelSave(stage);
        Save.UpdateLevelPlayerInfoLevelID(stage);
        Save.ClearLevelRoundSave();
        Save.InitCurrentLevelRound(stage, ishard: false);
        Save.LevlePlayerInfoHpAndCoin();
        Save.UpdateChallengeStartState(true);
    }

    /// <summary>Without their rewards.</summary>
    static void CloseReachedMasterTasks()
    {
        foreach (var task in TaskLine.Master(Save.CurrentLockStage()).Where(task => task.State == ClaimState.Claimable))
            Save.SetMasterTaskGetState(task.Id, 1);
    }

    static void Present(int feature)
    {
        Save.UpdateGuideSaveState(feature);
        Save.UpdateGuideSaveFinish(feature);
    }
}
