using SkiaSharp;

namespace Lampshore.Game;

/// <summary>
/// Slides in over any screen, counts an achievement's step forward, and makes way for the next notice. It keeps off the buttons of the
/// screen below, or off a lesson, also when that changes meanwhile.
/// </summary>
public sealed class AchievementNoticePanel()
    : ScreenPanel<AchievementNoticePanel>("Lib", "AchievementNoticePanel", UiOrder.AchievementNotice, Stacking.Overlay)
{
    const float CountSeconds = .6f, LookSeconds = .1f;

    /// <summary>Words are better covered than buttons.</summary>
    const float WordsShare = .1f;

    /// <summary>Between the places along the left edge that it may take.</summary>
    const float Pitch = 40, TopMargin = 8;

    UiObject slip;
    float[] places;
    double nextLook;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        slip = gcom.Child("slip");
        places = [.. Enumerable.Range(0, (int)((slip.Y - TopMargin) / Pitch) + 1).Select(step => slip.Y - step * Pitch)];
        mono.OnUpdate = KeepOffButtons;
    }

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
        slip.Y = places[0];
        nextLook = 0;
        gcom.Transition("down").Play(() => CountUp(notice, info, info.Count[tier]));
    }

    /// <summary>It lies as low as it can, and where there is no room, on as little as it can.</summary>
    void KeepOffButtons()
    {
        if (!IsShow() || Time.Real < nextLook || UIControlG.Front is not { KeepsKeysOff: false } screen) return;
        bool isNew = nextLook == 0;
        nextLook = Time.Real + LookSeconds;
        var buttons = screen.gcom.GetAllWithin<TVBtnG>().Where(button => button.IsAvailable);
        List<SKRect> covered = GuideBase.IsTeaching ? [.. GuideBase.InView] : [.. buttons.Select(button => button.gobj.RootBounds)];
        if (Ui.BarInView() is { } bar && bar.GetController("c1").Page == "full") covered.Add(bar.gcom.RootBounds);

        // Only a new notice minds the words: it would not do to dodge those that move.
        List<SKRect> words = isNew && !GuideBase.IsTeaching ? [.. UiText.WordsWithin(screen.gcom)] : [];

        float best = places.MinBy(Overlap);
        if (Overlap(slip.Y) > Overlap(best)) slip.Y = best;

        float Overlap(float y)
        {
            var place = SKRect.Create(0, y, slip.Width, slip.Height);
            return Covered(covered, place) + WordsShare * Covered(words, place);
        }
    }

    static float Covered(List<SKRect> things, SKRect place) =>
        things.Sum(thing => SKRect.Intersect(thing, place) is var shared ? shared.Width * shared.Height : 0);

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
