using System.Numerics;

namespace Lampshore.Game;

// Offered, but called by nothing at present.
public sealed partial class BaseRole
{
    public void SetSkeletonAnimationFlipX(bool flipX) => FlipX = flipX;

    /// <summary>Plays it so many times in a row; <paramref name="complete"/> runs once, after the last.</summary>
    public void ChangeAnimationCount(string name, int addCount, Action? complete = null)
    {
        if (skeletonAnimation?.Play(name) is not { } last) return;
        for (int i = 1; i < addCount; i++) last = skeletonAnimation.Queue(name);
        last.Completed += complete;
    }

    public void AddPosition(Vector2 way) => gcom.XY += way;
}
