using System.Numerics;
using Lampshore.Engine.Ui;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>Keeps what lies over all screens off the buttons and the words of the one below, also when that changes meanwhile.</summary>
/// <param name="places">In the order of preference, for the upper left corner.</param>
public sealed class OverlayPlace(UiObject slip, IReadOnlyList<Vector2> places)
{
    const float LookSeconds = .1f;

    /// <summary>Words are better covered than buttons.</summary>
    const float WordsShare = .1f;

    GPanelBase? below;
    double nextLook;

    /// <summary>Has it look for its place anew, and from the first one on.</summary>
    public void Reset()
    {
        slip.XY = places[0];
        below = null;
        nextLook = 0;
    }

    /// <summary>For every frame. It stays where it is as long as no other place is better.</summary>
    public void Keep()
    {
        if (Time.Real < nextLook || UIControlG.Front is not { KeepsKeysOff: false } screen) return;
        nextLook = Time.Real + LookSeconds;
        var buttons = screen.gcom.GetAllWithin<TVBtnG>().Where(button => button.IsAvailable);
        List<SKRect> covered = GuideBase.IsTeaching ? [.. GuideBase.InView] : [.. buttons.Select(button => button.gobj.RootBounds)];
        if (UIManager.GetInstance().BarInView() is { } bar && bar.GetController("c1").Page == "full") covered.Add(bar.gcom.RootBounds);

        // Only a new screen's words count: it would not do to dodge those that move.
        bool isNew = screen != below;
        below = screen;
        List<SKRect> words = isNew && !GuideBase.IsTeaching ? [.. UiText.WordsWithin(screen.gcom)] : [];

        var best = places.MinBy(Overlap);
        if (Overlap(slip.XY) > Overlap(best)) slip.XY = best;

        float Overlap(Vector2 corner)
        {
            var place = SKRect.Create(corner.X, corner.Y, slip.Width, slip.Height);
            return Covered(covered, place) + WordsShare * Covered(words, place);
        }
    }

    static float Covered(List<SKRect> things, SKRect place) =>
        things.Sum(thing => SKRect.Intersect(thing, place) is var shared ? shared.Width * shared.Height : 0);
}
