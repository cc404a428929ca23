using System.Numerics;

namespace Lampshore.Game;

/// <summary>One flying icon: it bursts away from its target, turns, homes in, and goes out in a sparkle.</summary>
public sealed class RewardObj
{
    public const float HomingSeconds = .8f;

    const int MostIcons = 8, MostCountedOut = 5;
    const float QuickestScatter = .5f, SlowestScatter = .8f, SparkleScale = 28, ScatteredScale = 1.35f;
    const int WidestDegrees = 60, NearestScatter = 90, FarthestScatter = 200;

    readonly UiComponent parent, obj;
    readonly Vector2 pos;
    readonly Action? landed;
    UiGraph? holder;

    RewardObj(UiComponent parent, UiComponent obj, Vector2 pos, Action? landed)
    {
        this.parent = parent;
        this.obj = obj;
        this.pos = pos;
        this.landed = landed;
    }

    /// <summary>The seconds of the burst.</summary>
    public float time { get; } = float.Lerp(QuickestScatter, SlowestScatter, Random.Shared.NextSingle());

    /// <summary>Starts as many icons as stand for this amount. The points are the parent's.</summary>
    /// <param name="s">The icon's name in "Lib".</param>
    /// <param name="landed">Runs for each one that arrives.</param>
    public static List<RewardObj> Launch(UiComponent parent, string s, int count, Vector2 start, Vector2 target, Action? landed = null)
    {
        List<RewardObj> icons = [];
        while (icons.Count < (count > MostCountedOut ? MostIcons : count))
        {
            var icon = parent.AddChild(UiPackages.Create("Lib", s));
            icon.Center = start;
            icon.Alpha = .3f;
            icon.SortingOrder = UiOrder.Flights;
            icon.Touchable = false;
            icons.Add(new(parent, icon, target, landed));
            icons[^1].Move();
        }
        return icons;
    }

    /// <summary>Seconds until the first of them arrives.</summary>
    public static float FirstLanding(List<RewardObj> icons) => icons.Select(icon => icon.time).Append(1).Min() + HomingSeconds;

    public void Dispose()
    {
        obj.Destroy();
        holder?.Destroy();
    }

    void Move()
    {
        var away = obj.Center - pos;
        float angle = MathF.Atan2(away.Y, away.X) + float.DegreesToRadians(Random.Shared.Next(-WidestDegrees, WidestDegrees));
        var scattered = obj.Center + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Random.Shared.Next(NearestScatter, FarthestScatter);
        obj.TweenAlpha(1, time / 3);
        obj.TweenScale(ScatteredScale, time);
        Glide(scattered, time).Eased(Ease.CubicOut).OnComplete(() =>
        {
            obj.TweenScale(1, HomingSeconds);
            Glide(pos, HomingSeconds).Eased(Ease.QuadIn).OnComplete(Land);
        });
    }

    Tween Glide(Vector2 to, float seconds) => obj.TweenXY(to - obj.Size / 2, seconds);

    void Land()
    {
        holder = parent.AddChild(new UiGraph { XY = pos, SortingOrder = UiOrder.Flights });
        holder.Sparkle("2D_PickItem_01", SparkleScale);
        obj.Destroy();
        Guard.Run(landed);
    }
}
