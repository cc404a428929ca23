using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// The places where something moves beneath things that rest, such as an arrow hopping on one card of a list. Drawing all steps
/// within just those places spares drawing every later card, each of which lies a little on the one before.
/// </summary>
sealed class Peepholes
{
    readonly List<SKRect> holes = [];

    /// <summary>The moving steps that nothing in a hole or in the still lies on, by their index, front first.</summary>
    readonly List<int> onTop = [];

    public bool AreNeeded => holes.Count > 0;

    /// <summary>On whole pixels.</summary>
    public ReadOnlySpan<SKRect> Holes => CollectionsMarshal.AsSpan(holes);

    /// <summary>Finds the holes among the steps from <paramref name="first"/> on, and answers how many pixels drawing would fill.</summary>
    public float Plan(DrawList list, int first, bool hasGround)
    {
        holes.Clear();
        onTop.Clear();
        float pixels = 0;
        for (int i = list.Count - 1; i >= first; i--)
        {
            if (list.HasSettled(i)) continue;
            if (IsBuried(list, i))
            {
                Open(SKRectI.Ceiling(list.Steps[i].Bounds, outwards: true), mayOverlap: hasGround);
                continue;
            }
            onTop.Add(i);
            pixels += list.Steps[i].Bounds.Area();
        }
        foreach (var hole in holes)
        {
            foreach (ref readonly var step in list.Steps[first..]) pixels += SKRect.Intersect(step.Bounds, hole).Area();
        }
        return pixels;
    }

    /// <summary>Onto a picture of all the steps that have settled.</summary>
    public void Draw(DrawList list, int first, Painter painter)
    {
        foreach (var hole in holes)
        {
            painter.Canvas.Save();
            painter.Canvas.ClipRect(hole);
            for (int i = first; i < list.Count; i++)
            {
                if (list.Steps[i].Bounds.IntersectsWith(hole) && !onTop.Contains(i)) Compositor.Draw(list.Steps[i], painter);
            }
            painter.Canvas.Restore();
        }
        for (int i = onTop.Count - 1; i >= 0; i--) Compositor.Draw(list.Steps[onTop[i]], painter);
    }

    bool IsBuried(DrawList list, int index)
    {
        var bounds = list.Steps[index].Bounds;
        for (int later = index + 1; later < list.Count; later++)
        {
            if (list.Steps[later].Bounds.IntersectsWith(bounds) && !onTop.Contains(later)) return true;
        }
        return false;
    }

    /// <summary>
    /// Holes that touch become one, so that nothing see-through lies there twice. On a ground each is drawn from the ground up, so there
    /// they stay apart where that is fewer pixels.
    /// </summary>
    void Open(SKRect hole, bool mayOverlap)
    {
        for (int i = holes.Count - 1; i >= 0; i--)
        {
            if (!holes[i].IntersectsWith(hole)) continue;
            if (mayOverlap && SKRect.Union(hole, holes[i]).Area() > hole.Area() + holes[i].Area()) continue;
            hole.Union(holes[i]);
            holes.RemoveAt(i);
            i = holes.Count;
        }
        holes.Add(hole);
    }
}
