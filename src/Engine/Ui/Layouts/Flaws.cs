using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>What is wrong with the look of a screen as it stands, for tests and tools. Nothing is drawn for that.</summary>
public static class Flaws
{
    const float Slack = 6, SmallestText = 20;

    public static IEnumerable<string> Of(UiObject screen)
    {
        List<(UiText Text, SKRect Ink)> earlier = [];
        foreach (var text in screen.Shown.OfType<UiText>().Where(text => text is not UiTextInput && text.FilledText.Trim() != ""))
        {
            var ink = text.Written;
            if (text.UnsetVariables.FirstOrDefault() is { } name) yield return Say(text, $"has nothing for {{{name}}}");
            if (text.FilledText.EnumerateRunes().Any(rune => !text.Style.Face.Has(rune))) yield return Say(text, "needs a system font");
            if (text.Zoom < 1 && text.FontSize * text.Zoom < SmallestText) yield return Say(text, "has shrunk too far");
            if (ScrollPane.Around(text) != null || IsRoaming(text)) continue;
            if (!Holds(Screen.Bounds, ink)) yield return Say(text, "leaves the screen");
            else if (GroundOf(text) is { } ground && !Holds(ground.RootBounds, ink)) yield return Say(text, "runs over its ground");
            foreach (var other in earlier.Where(other => SKRect.Inflate(other.Ink, -Slack, -Slack).IntersectsWith(ink)))
                yield return Say(text, $"lies on '{other.Text.FilledText}'");
            earlier.Add((text, ink));
        }
    }

    /// <summary>What it is written on: the nearest thing around it that has a look, or whose first member fills it with one.</summary>
    static UiObject? GroundOf(UiText text)
    {
        var middle = new SKPoint(text.Written.MidX, text.Written.MidY);
        for (var at = text.UiParent; at != null; at = at.UiParent)
        {
            bool hasLook = at.Looks.Any() || at.Members is [{ Visible: true } first, ..] && first.Looks.Any() && first.Size == at.Size;
            if (hasLook && at.RootBounds.Contains(middle)) return at;
        }
        return null;
    }

    static bool IsRoaming(UiObject? thing) => thing != null && (thing.Roams || IsRoaming(thing.UiParent));

    static bool Holds(SKRect outer, SKRect inner) => SKRect.Inflate(outer, Slack, Slack).Contains(inner);

    static string Say(UiText text, string flaw) => $"{text.Origin?.Place}: '{text.FilledText}' {flaw}";
}
