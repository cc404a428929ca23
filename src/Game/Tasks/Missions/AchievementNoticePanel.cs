using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// Slides in over any screen, counts an achievement's step forward, and makes way for the next notice. It lies as low as it can at the
/// left edge, or beside the title, or below the account bar.
/// </summary>
public sealed class AchievementNoticePanel()
    : ScreenPanel<AchievementNoticePanel>("Lib", "AchievementNoticePanel", UiOrder.AchievementNotice, Stacking.Overlay)
{
    const float CountSeconds = .6f;

    /// <summary>Between the places along the left edge that it may take.</summary>
    const float Pitch = 40, TopMargin = 8;

    static readonly Vector2 besideTitle = new(556, TopMargin), belowBar = new(556, 112);

    OverlayPlace place;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var slip = gcom.Child("slip");
        int steps = (int)((slip.Y - TopMargin) / Pitch);
        var edge = Enumerable.Range(0, steps + 1).Select(step => new Vector2(slip.X, slip.Y - step * Pitch));
        place = new(slip, [.. edge, besideTitle, belowBar]);
        mono.OnUpdate = place.Keep;
    }

    public void Open(CardNotice notice)
    {
        var game = App;
        game.isnotice = true;
        Show(true);
        mono.OnDestroyAct = () => game.isnotice = false; // also when it is swept away with all screens

        var info = Data.achievementlist.Known(notice.id);
        int tier = info.Count.SkipLast(1).Count(target => notice.count >= target);
        gcom.Text("slip.title").Text = info.GetTitle(notice.progress);
        SetControllerState("c1", tier);
        GetController("c2").IsOn = false;
        ShowCount(notice.count, info.Count[tier]);
        place.Reset();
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
        App.isnotice = false;
        App.ShowAchievementNotice();
    }
}
