/*
 * Examines the screen or lesson page being shown and logs what is wrong with it as errors. Look
 * covers ordinary screens: general flaws, focus and Back, overlapping buttons and empty fields;
 * LookAtLesson covers the pages of a lesson. Both end in Draw, which saves one picture a name if a
 * gallery is set. The static sets remember for the whole process what has been done.
 */
using System.Numerics;
using Lampshore.Engine.Ui;
using SkiaSharp;

namespace Lampshore.Tests;

/// <summary>Looks over every screen that any test gets to. With GALLERY set to a folder, each is also drawn there.</summary>
static class ScreenReview
{
    static readonly string? gallery = Environment.GetEnvironmentVariable("GALLERY");
    static readonly HashSet<string> drawn = [], examined = [];

    /// <summary>The frame stays clear of what televisions cut off. What lies further out must draw its own focus.</summary>
    static SKRect RoomForFrame => SKRect.Inflate(SKRect.Create(Screen.Width, Screen.Height), -12, -12);

    public static void Look(HeadlessHost host)
    {
        var table = UIControlG.NowShowControlUITV;
        // Panels whose type comes from another assembly than the game's, such as one defined by a
        // test, are passed over.
        if ((table.fromUI ?? table).Gpanel is not { } panel || panel.GetType().Assembly != typeof(GameManager).Assembly) return;
        string name = panel.GetType().Name;
        foreach (string flaw in Flaws.Of(panel.gcom).Concat(FocusFlaws(panel.gcom, table))) Log.Once(LogLevel.Error, $"{name}: {flaw}");
        string page = $"{name}{panel.gcom.FindController("c1")?.Index}";
        // The search for empty fields runs once for a page, and in a battle once for each progress
        // of it. The checks above run at every call, with Log.Once holding back repeats.
        if (examined.Add($"{page}{BattleField.mine?.progress}"))
        {
            foreach (string field in EmptyFields.Find()) Log.Once(LogLevel.Error, $"{name}: there is nothing in {field}");
        }
        Draw(host, page);
    }

    public static void LookAtLesson(HeadlessHost host, GuideCom page)
    {
        // Single throws unless exactly one running lesson shows this page.
        var lesson = GuideBase.Running.Single(lesson => lesson.current == page);
        string name = $"{lesson.GetType().Name}-{lesson.pageindex:00}";
        foreach (string flaw in Flaws.Of(page.gcom)) Log.Once(LogLevel.Error, $"{name}: {flaw}");
        // What counts is the centre of the lit area; a speaker that overlaps just its edge is
        // accepted.
        if (lesson.Light is { Area: var lit } && Array.Exists(page.Covered, part => part.Contains(lit.MidX, lit.MidY)))
            Log.Once(LogLevel.Error, $"{name}: the speaker covers the light");
        Draw(host, name);
    }

    public static void Draw(HeadlessHost host, string name)
    {
        if (gallery == null || !drawn.Add(name)) return;
        string picture = Path.Join(gallery, name + ".png");
        // Several test processes may draw the same screen. Each writes a draft under its own
        // process id and then moves it into place, so they do not write into one another's
        // picture.
        string draft = $"{picture}.{Environment.ProcessId}";
        host.SavePicture(draft);
        File.Move(draft, picture, overwrite: true);
    }

    static IEnumerable<string> FocusFlaws(UiComponent screen, ControlUITVG table)
    {
        // A screen without any available button may go without focus.
        if (table.nowBtn is not { IsAvailable: true } && table.buttons.Exists(button => button is { IsAvailable: true }))
            yield return "nothing has the focus";
        bool frameShows = UIManager.GetInstance().mainchoose.btn.Visible;
        // A focused control in a scrolling pane is exempt, since it can be scrolled into view.
        if (frameShows && table.nowBtn is { IsAvailable: true, gobj: var focused } && !CanScroll(focused)
            && !RoomForFrame.Contains(focused.RootBounds))
        {
            yield return $"the focus frame stands across '{focused.Name}'";
        }
        if (table is { backBtn: null, backAction: null, OutKeyFunction: null, ClickButtons: null }) yield return "Back does nothing";

        var buttons = screen.Shown.Where(thing => thing is { HasClickHandler: true, Touchable: true })
            .Where(thing => !IsOutOfReach(thing, thing.RootCenter)).ToList();
        foreach (var (index, button) in buttons.Index())
        {
            var middle = button.RootCenter;
            // A later entry in the list is taken to lie above an earlier one. It is a flaw if it
            // covers the earlier button's centre, unless it is a part of that button.
            if (buttons.Skip(index + 1).FirstOrDefault(other => !other.IsWithin(button) && Covers(other, middle)) is { } over)
                yield return $"'{over.Name}' lies on '{button.Name}'";
        }
    }

    static bool CanScroll(UiObject? thing) =>
        thing is UiComponent { Scrolls: true } || thing != null && CanScroll(thing.Parent as UiObject);

    static bool Covers(UiObject thing, Vector2 point) => thing.RootBounds.Contains(point.X, point.Y) && !IsOutOfReach(thing, point);

    static bool IsOutOfReach(UiObject thing, Vector2 point)
    {
        for (var holder = thing.Parent; holder != null; holder = holder.Parent)
        {
            if (holder is UiList { Touchable: false }) return true;
            // A pane cuts off what lies outside its bounds, so a point there can neither be
            // pressed nor cover anything. All holders up to the root are checked, as panes can be
            // nested.
            if (holder is UiComponent { Scrolls: true } pane && !pane.RootBounds.Contains(point.X, point.Y)) return true;
        }
        return false;
    }
}
