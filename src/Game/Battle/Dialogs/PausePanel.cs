/*
 * Ties the pause to the life of the screen: showing it stops time and music, hiding or disposing
 * of it lets them go on. From here a battle is left in two ways. A ranked match asks first and
 * then goes through GiveUpMatch to the result screen with a place; other battles end at once
 * through LeaveBattle and lead to the main menu.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Stops the game and the music, and lets the player leave the battle.</summary>
public sealed class PausePanel() : ScreenPanel<PausePanel>("battle", "PausePanel")
{
    const string PauseReason = "pause menu";
    const float GuideZoom = 220;

    static BattleManager Match => BattleManager.GetInstance();

    /// <summary>The place that leaving a ranked match gives: the last among the living, or that at which the player fell.</summary>
    static int Position => BattleManager.Mine.hp >= 1 ? Match.fieldlist.Count : Match.GetRankByField(BattleManager.Mine);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        // The focus starts on the second button, so a hasty press goes back to the battle instead
        // of leaving it.
        control = ControlUITVG.On(gcom)
            .Fill(columns: 2, [Bind("pauseScaler.exitBtn", ExitBtnOnClick), Bind("pauseScaler.backBtn", Close)], startX: 1);
        control.backBtn = Bind("closeBtn", Close);

        var sheet = gcom.Component("pauseScaler");
        sheet.Controller("which").Page = Match.battletype switch
        {
            BattleType.BattleRank => "ranked",
            BattleType.BattleTest or BattleType.BattleTrain => "training",
            _ => "other",
        };
        if (Match.IsRanked)
        {
            // The fine is mentioned only when there is one; at 0 the variable is filled with
            // nothing.
            int fine = RankSettlement.LeavingFine;
            sheet.Text("note").SetVar("place", Position).SetVar("fine", fine > 0 ? $"，另扣{fine}分" : "");
        }

        var guide = GameManager.InitNpcSkeletonAnimation();
        // Time stands still while this screen is open, so the guide moves by the real clock.
        guide.Clock = FigureClock.Real;
        sheet.Graph("npcGraph").Host(guide.Owner, GuideZoom);
    }

    public override void Show(bool show)
    {
        if (show) Pause();
        else Resume();
        base.Show(show);
    }

    public override void Dispose()
    {
        // Disposal may come without a Show(false), and the pause must not outlive the screen.
        Resume();
        base.Dispose();
    }

    public void ExitBtnOnClick()
    {
        // The question starts on "no", since leaving a ranked match costs the place.
        if (Match.IsRanked) Ui.AddNoticePanel("确定要退出吗？", showno: true, GiveUpMatch, defaultno: true);
        else LeaveBattle();
    }

    static void Pause()
    {
        TimeScale.Pause(PauseReason);
        Audio.PauseBGM();
    }

    static void Resume()
    {
        // Hiding and disposing may both end here. Only the call that finds the reason still set
        // acts, so the music is not started again by the second.
        if (!TimeScale.Reasons.Contains(PauseReason)) return;
        TimeScale.Resume(PauseReason);
        Audio.ContinueBGM();
    }

    /// <summary>Nothing is recorded of it.</summary>
    void LeaveBattle()
    {
        CloseAtOnce();
        GuideBase.DropBattleLessons();
        Match.EndBattle();
        // The other screens are closed and the menu is shown in the callback, not right after
        // EndBattle.
        LoadingPanel.GetInstance().UnloadScene(() =>
        {
            UIControlG.CloseAllButHub();
            MainMenu.GetInstance().Show(true);
        }, next: MainMenu.GetInstance());
    }

    /// <summary>The record of the unfinished match goes in the same transaction in which the standings store the place.</summary>
    void GiveUpMatch()
    {
        CloseAtOnce();
        GuideBase.DropBattleLessons();
        int position = Position;
        // A place outside the valid range counts as the last, so the standings never receive a 0,
        // for example.
        if (position is < 1 or > BattleManager.RankedPlayers)
        {
            Log.Warning("名次不正确，已重置为最后一名");
            position = BattleManager.RankedPlayers;
        }
        // Only the first place is a win; the same test is passed on as isEnd.
        Match.battleprogress = position == 1 ? BattleProgress.WIN : BattleProgress.LOSE;
        Save.Atomically(() =>
        {
            // The record is cleared both on the account in memory and through the update. Stored
            // apart from the place, it could survive a crash in between and offer a match that is
            // already settled.
            Save.account.midQuitInfo = null;
            Save.UpdateMidQuitInfo(null);
            BattleResultPanel.GetInstance().Refresh(position, isEnd: position == 1);
        });
    }
}
