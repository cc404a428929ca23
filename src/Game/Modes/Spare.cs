namespace Lampshore.Game;

// Offered, but called by nothing at present.

public sealed partial class ChallengeLevelDetailPanel
{
    /// <summary>Asks before the action when the deck is weaker than the stage's first enemy. The start button does without it.</summary>
    public void CheckStart(Action action)
    {
        if (WarningOfFirstEnemy() is { } warning) Ui.AddNoticePanel(warning, showno: true, action);
        else action();
    }
}

public sealed partial class MapScenePanel
{
    public void NeedChallengeDifficultyGuide()
    {
        if (CheckChallengeDifficultyGuide() && ChallengeDifficultyGuide.Example != null) ChallengeDifficultyGuide.Start();
    }
}

public sealed partial class SendPanel
{
    /// <summary>Collects the first mission that is finished, if any. The board itself leaves that to the player.</summary>
    public void CheckReward() => iconlist.Find(icon => icon.save.state == SendMissionSave.Finished)?.onClick();
}

public static partial class Trainings
{
    /// <summary>The slots that are unlocked and idle.</summary>
    public static int UnlockNum() => Save.trainHeroSave.Count(slot => slot.heroid == 0);
}
