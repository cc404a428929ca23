/*
 * Runs lines of text across the battle panel and shows the notice for coins. A line of news takes
 * a free lane out of bulletTipUnusedY, and the end of its movement gives back both the lane and
 * the pooled component, so the list holds just the lanes with nothing in them. The coin notice
 * uses neither lanes nor pool: it is opened, plays its transition once and is destroyed.
 */
namespace Lampshore.Game;

// Lines of news that cross the screen in a ranked match, each in a lane of its own; and the notice of coins.
public sealed partial class BattlePanel
{
    const string NewsLine = "ui://c535x404lqwnvpnjlc";
    const int Lanes = 10, NewsOrder = 501, CoinNoticeOrder = 497;
    const float FirstLane = 155, LanePitch = 66.5f, NewsSeconds = 12;

    /// <summary>
    /// Ten heights from 155 down in steps of 66.5, so the last lane lies at 155 + 9 * 66.5 = 753.5.
    /// </summary>
    readonly List<float> bulletTipUnusedY = [.. Enumerable.Range(0, Lanes).Select(lane => FirstLane + lane * LanePitch)];

    public void ShowBulletTip(string message, HeroInfo? heroInfo = null, int heroStar = -1, bool leftToRight = false,
        float duration = NewsSeconds, Action? onComplete = null)
    {
        if (!GameConfig.GetInstance().showBulletTip || !Match.IsRanked || Match.fieldlist.Count < 2) return;
        // With ten lines under way the message is dropped, not queued, and onComplete is not
        // called.
        if (bulletTipUnusedY.Count == 0)
        {
            Log.Info("弹幕没有位置弹出");
            return;
        }
        float lane = bulletTipUnusedY[scatter.Next(bulletTipUnusedY.Count)];
        bulletTipUnusedY.Remove(lane);

        var line = gcom.AddChild(Pool.Take(NewsLine));
        line.SortingOrder = NewsOrder;
        line.Roams = true;
        line.Title = message;
        ShowNewsHero(line.Component("heroHead"), heroInfo, heroStar);
        // The line starts and ends wholly outside the panel: a body 300 wide travels between -300
        // and the panel's width.
        float left = -line.Child("body").Width, right = gcom.Width;
        line.SetXY(leftToRight ? left : right, lane);
        line.TweenX(leftToRight ? right : left, duration).Eased(Ease.Linear).OnComplete(() =>
        {
            bulletTipUnusedY.Add(lane);
            Pool.Return(line);
            onComplete?.Invoke();
        });
    }

    public void ShowCoinGet(string s, Action? act)
    {
        var notice = UiRoot.Open("battle", "SimpleNotice", CoinNoticeOrder);
        notice.Title = s;
        notice.Transition("t0").Play(() =>
        {
            notice.Destroy();
            // The panel may have gone while the transition played; act is then skipped.
            if (gcom.Exists()) act?.Invoke();
        });
    }

    static void ShowNewsHero(UiComponent head, HeroInfo? hero, int star)
    {
        head.Visible = hero != null;
        if (hero == null) return;
        head.Icon = "ui://Lib/" + hero.icon;
        head.Controller("type").Index = (int)hero.quality;
        head.Controller("star").Index = star is >= 0 and <= Hero.MostStars ? star : 0;
    }
}
