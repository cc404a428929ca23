namespace Lampshore.Game;

/// <summary>Slides in over any screen, counts an achievement's step forward, and makes way for the next notice.</summary>
public sealed class AchievementNoticePanel()
    : ScreenPanel<AchievementNoticePanel>("Lib", "AchievementNoticePanel", UiOrder.AchievementNotice, Stacking.Overlay)
{
    const float CountSeconds = .6f;

    public void Open(CardNotice notice)
    {
        var game = GameManager.GetInstance();
        game.isnotice = true;
        Show(true);
        mono.OnDestroyAct = () => game.isnotice = false; // also when it is swept away with all screens

        var info = Data.GetAchievenmentInfo(notice.id);
        int tier = info.Count.SkipLast(1).Count(target => notice.count >= target);
        gcom.Text("slip.title").Text = info.GetTitle(notice.progress);
        SetControllerState("c1", tier);
        GetController("c2").IsOn = false;
        ShowCount(notice.count, info.Count[tier]);
        gcom.Transition("down").Play(() => CountUp(notice, info, info.Count[tier]));
    }

    void ShowCount(float count, int target)
    {
        gcom.Progress("slip.n70").Value = TaskGoal.Percent(count, target);
        gcom.Text("slip.n70.titleShow").Text = $"{(int)count}/{target}";
    }

    void CountUp(CardNotice notice, AchievementInfo info, int target)
    {
        int after = Math.Min(info.type == TaskType.HaveChessPlayer ? Save.GetChessPlayerCount() : notice.finishcount, info.Count[^1]);
        gcom.TweenNumber(notice.count, after, CountSeconds, count => ShowCount(count, target)).Eased(Ease.Linear).OnComplete(() =>
        {
            GetController("c2").IsOn = info.Count.Exists(reached => notice.count < reached && reached <= after);
            gcom.Transition("up").Play(MakeWay);
        });
    }

    void MakeWay()
    {
        Close();
        var game = GameManager.GetInstance();
        game.isnotice = false;
        game.ShowAchievementNotice();
    }
}
