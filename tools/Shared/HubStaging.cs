using Lampshore.Game;

namespace Lampshore.Tools;

/// <summary>Brings a started game to where its main menu has more to show than a new player's.</summary>
static class HubStaging
{
    /// <param name="buttons">"all", or the names of the entries that are to count as existing, with commas between them.</param>
    public static void Stage(string buttons, int clearedStages, bool presented)
    {
        foreach (var entry in MainMenu.Entries.All.Where(entry => buttons == "all" || buttons.Split(',').Contains(entry.Name)))
            entry.Open ??= () => { };

        var save = GameManager.savedata;
        save.SetGuide(0, GameManager.GuideChainOver);
        for (int stage = 1; stage <= clearedStages; stage++)
        {
            save.UpdateNewLevelSave(stage, star: 3);
            save.InitLevelSave(stage + 1);
        }
        if (presented) LockedButtonController.GetInstance().CurrentUnLockButton().ForEach(save.UpdateGuideSaveState);
    }
}
