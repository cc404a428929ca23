using System.Numerics;

namespace Lampshore.Game;

/// <summary>A ball of light that carries something into a bar: experience, or a hero's copies.</summary>
public static class Orb
{
    public const float RiseSeconds = .2f, SwingSeconds = .6f;

    const float Rise = 33, Scale = 100;

    /// <summary>Rises a little and swings to the target. The points are the parent's.</summary>
    public static void Fly(UiComponent parent, Quality color, Vector2 start, Vector2 target, Action? arrived)
    {
        var holder = parent.AddChild(new UiGraph { XY = start, SortingOrder = UiOrder.Flights });
        holder.Sparkle($"equipplasma0{(int)color}", Scale);
        holder.TweenY(start.Y - Rise, RiseSeconds).OnComplete(() =>
        {
            holder.TweenX(target.X, SwingSeconds).Eased(Ease.SineOut);
            holder.TweenY(target.Y, SwingSeconds).Eased(Ease.SineIn).OnComplete(() =>
            {
                holder.Destroy();
                Guard.Run(arrived);
            });
        });
    }
}
