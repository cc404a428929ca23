/*
 * Shows a won stage in two steps. PlayWin draws the conditions unlit and starts the left
 * transition; at its label "endLeft", ConditionPlay lights the stars that were reached and starts
 * the rewards. Both buttons leave through CloseHandle, which is told whether to play again.
 */
namespace Lampshore.Game;

/// <summary>A big stage is won on normal difficulty: its stars land one by one.</summary>
public sealed class BattleWinPanel() : StageWinPanel<BattleWinPanel>("ChallengeWinBigPanel")
{
    const int AgainFromStage = 6, AgainFromLessonState = ChainState.Formations;

    protected override bool RevealsHeroes => Clear.IsFirst;

    protected override void BindButtons()
    {
        bool offersAgain = Save.GetLastedClearLevelId() >= AgainFromStage && Lessons.Chain.Value >= AgainFromLessonState;
        GetController("c2").IsOn = !offersAgain;
        var ok = Bind("btnOk", () => CloseHandle(again: false));
        control = ControlUITVG.On(gcom).Fill(2, [Bind("btnAgain", PlayAgain), ok], startX: 1);
        control.backBtn = ok;
    }

    protected override void PlayWin()
    {
        ShowConditions(judged: false);
        gcom.Text("verdict").Text = Clear.Stars == Clear.Results.Count ? "大获全胜" : "有惊无险";
        // Holds the right side at its first frame until PlayRewards plays it.
        gcom.Transition("showright").ShowAt(0);
        gcom.Transition("showleft").OnLabel("endLeft", ConditionPlay);
        gcom.Transition("showleft").Play();
    }

    void ConditionPlay()
    {
        ShowConditions(judged: true);
        // Two stars play "2star"; a count without a transition plays none.
        gcom.FindTransition($"{Clear.Stars}star")?.Play();
        PlayRewards("showright");
    }

    void ShowConditions(bool judged)
    {
        foreach (var (index, result) in Clear.Results.Index())
        {
            var row = gcom.Component($"sst{index + 1}");
            bool isLit = judged && result.IsReached;
            // Before the judging, isLit is false for each row, so even a reached condition shows
            // as "short".
            AdventureLooks.ShowCondition(row, result.Condition, result.Best, isLit);
            row.Controller("new").IsOn = isLit && result.IsNew;
            if (isLit) row.Transition("ShowStar").Play();
        }
    }

    void PlayAgain()
    {
        // AdventureRun.Finish moves the run on after the newest stage: with 6 just won, it stands
        // at 7. This puts 6 and its scene back together.
        Save.Atomically(() =>
        {
            Save.UpdateLevelPlayerInfoSceneID(Data.GetCurrentUnlockScene(Clear.Stage.id));
            Save.UpdateLevelPlayerInfoLevelID(Clear.Stage.id);
        });
        CloseHandle(again: true);
    }
}
