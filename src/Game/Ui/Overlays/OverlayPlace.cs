using System.Numerics;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>Keeps what lies over all screens off toasts and off the buttons and words below, also when those change meanwhile.</summary>
/// <param name="places">In the order of preference, for the upper left corner.</param>
public sealed class OverlayPlace(UiObject slip, IReadOnlyList<Vector2> places)
{
    const float LookSeconds = .1f, SettleSeconds = .5f;

    /// <summary>Words are better covered than buttons.</summary>
    const float WordsWeight = .3f;

    GPanelBase? below;
    double nextLook, mindsWordsUntil;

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
        if (!slip.ActiveInScene || Time.Real < nextLook || UIControlG.Front is not { KeepsKeysOff: false } screen) return;
        nextLook = Time.Real + LookSeconds;
        var buttons = screen.gcom.Shown.Where(thing => thing.HasClickHandler || thing.Get<TVBtnG>() != null);
        List<SKRect> covered = GuideBase.IsTeaching ? [.. GuideBase.InView] : [.. buttons.Select(button => button.RootBounds)];
        if (Ui.BarInView() is { } bar) covered.AddRange(UiText.WordsWithin(bar.gcom));
        covered.AddRange(Ui.simplenoticeList.Where(toast => toast.Exists()).Select(toast => toast.Child("band").RootBounds));

        // Words alone drive it away only while a page comes in: later it would not do to dodge those that move.
        bool hasChanged = screen != below || Hidden(covered, slip.XY) > 0;
        below = screen;
        if (hasChanged) mindsWordsUntil = Time.Real + SettleSeconds;
        if (Time.Real > mindsWordsUntil) return;

        List<SKRect> words = GuideBase.IsTeaching ? [] : [.. UiText.WordsWithin(screen.gcom)];
        var best = places.MinBy(Cost);
        if (Cost(slip.XY) > Cost(best)) slip.XY = best;

        float Cost(Vector2 corner) => Hidden(covered, corner) + WordsWeight * Hidden(words, corner);
    }

    /// <summary>How much it would hide there: 1 for a thing that it covers wholly.</summary>
    float Hidden(List<SKRect> things, Vector2 corner)
    {
        var place = SKRect.Create(corner.X, corner.Y, slip.Width, slip.Height);
        return things.FindAll(thing => Area(thing) > 0 && place.IntersectsWith(thing))
            .Sum(thing => Area(SKRect.Intersect(thing, place)) / Area(thing));
    }

    static float Area(SKRect part) => part.Width * part.Height;
}
