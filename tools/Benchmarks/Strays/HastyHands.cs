using System.Numerics;
using Lampshore.Engine.Ui;
using Lampshore.Game;
using Lampshore.Tools.Players;

namespace Lampshore.Benchmarks;

/// <summary>
/// They look before they press, and lead the mouse there. But after every other press that was meant they press once or twice more,
/// without looking: the same key, or the same spot.
/// </summary>
sealed class HastyHands(HeadlessHost host, Random random, StrayTable table) : Hands(host)
{
    /// <summary>What he has seen for so long he may well mean.</summary>
    public const float LookSeconds = .6f;

    const float PointSeconds = .3f, LateSeconds = 1, PatienceSeconds = 60;

    static readonly float[] delays = [.15f, .2f, .3f, .5f, .8f, 1.2f, 2, 3], doubles = [.15f, .2f, .3f], seconds = [.6f, 1, 1.2f, 2];

    readonly HeadlessHost host = host;
    GPanelBase? seen;
    double seenSince;
    Vector2 restsAt;

    /// <summary>He has meant to press it, and was not heard. So the next press there is no loss.</summary>
    UiObject? unheard;

    /// <summary>How long the screen in front has invited a press.</summary>
    double Seen => seen == null ? 0 : Time.Real - seenSince;

    static bool HasOpened => UIControlG.CanResponseKeyControlUITV && UIControlG.Listening is { StopReceivingTouch: false };

    /// <summary>What can be clicked by the look of it.</summary>
    public static List<UiObject> Buttons() => Regardless(Onlooker.Buttons);

    /// <summary>To be called in every frame.</summary>
    public void See()
    {
        var now = HasOpened ? Inviting : null;
        if (now != seen) (seen, seenSince) = (now, Time.Real);
    }

    /// <summary>Waits until he has seen what there is.</summary>
    /// <returns>None if nothing invites a press.</returns>
    public GPanelBase? Look()
    {
        float needed = Holds == Device.Mouse ? LookSeconds - PointSeconds : LookSeconds;
        host.Run(needed);
        for (double until = Time.Real + PatienceSeconds; Seen < needed && Time.Real < until && !Runtime.QuitRequested;) host.Step();
        return seen;
    }

    protected override void Tap(Key key)
    {
        if (key is Key.Up or Key.Down or Key.Left or Key.Right) host.Press(key);
        else if (key is Key.Return or Key.Joystick0) Mean("OK", () => host.Press(key), () => Chosen);
        else Mean("Back", () => host.Press(key), () => null);
    }

    protected override void Click(Vector2 at)
    {
        var screen = Onlooker.Front;
        at = AnywhereAround(at);
        bool isThere = at == restsAt;
        PointAt(at);
        if (Onlooker.Front == screen) Mean("click", () => host.Click(at), () => Under(at), isThere); // or else what he has aimed at is gone
    }

    /// <summary>He presses once or twice while something comes by itself.</summary>
    /// <param name="at">Where the mouse has rested since its last click.</param>
    public void PressOn(string before, Vector2 at)
    {
        if (Holds == Device.Mouse) PressTooOften(before, "click", () => host.Click(at), () => Under(at));
        else PressTooOften(before, "OK", () => host.Press(Key.Return), () => Chosen);
    }

    public void PointAt(Vector2 at)
    {
        for (float left = PointSeconds * Time.FramesPerSecond; left > 0; left--)
        {
            if (at != restsAt) Input.Feed.Point(new(PointerAction.Move, at + (left - 1) * new Vector2(8, 3)));
            host.Step();
        }
        restsAt = at;
    }

    /// <summary>What OK presses; none where it does something else.</summary>
    static UiObject? Chosen =>
        UIControlG.Listening is not { OutKeyFunction: null, ClickButtons: null, nowBtn: { IsAnyKey: false, gobj: var button } } ? null
        : button.HasClickHandler ? button
        : button.StandsFor;

    static UiObject? Under(Vector2 at) => Regardless(() => ButtonAround(UiRoot.Instance.Pointer.TargetAt(at)));

    /// <summary>Somewhere on the button at that point, or where the mouse is if that is on it.</summary>
    Vector2 AnywhereAround(Vector2 at)
    {
        if (Under(at) is not { RootBounds: var box } button) return at;
        if (Under(restsAt) == button) return restsAt;
        var place = new Vector2(box.Left + random.NextSingle() * box.Width, box.Top + random.NextSingle() * box.Height);
        return Under(place) == button ? place : at;
    }

    static UiObject? ButtonAround(UiObject? thing) =>
        thing == null || thing.HasClickHandler ? thing
        : thing.StandsFor is { ActiveInScene: true } button ? button
        : ButtonAround(thing.Parent as UiObject);

    /// <summary>Whether or not the pointer may act now.</summary>
    static T Regardless<T>(Func<T> look)
    {
        var pointer = UiRoot.Instance.Pointer;
        var allows = pointer.Allows;
        pointer.Allows = null;
        var seen = look();
        pointer.Allows = allows;
        return seen;
    }

    /// <summary>A question goes by its first words.</summary>
    static string Name(UiObject? button)
    {
        string? screen = Onlooker.Front is NoticePanel { Content: var text } ? text.Split('<', '[', '\n')[0] : Onlooker.Front?.GetType().Name;
        return $"{screen}.{button?.Name}";
    }

    static bool IsHeard(UiObject? button, Action press)
    {
        bool isHeard = false;
        if (button is { HasClickHandler: true }) button.OnClick(() => isHeard = true);
        press();
        return isHeard;
    }

    /// <param name="again">The mouse was there already.</param>
    void Mean(string how, Action press, Func<UiObject?> aim, bool again = false)
    {
        var button = aim();
        string name = Name(button);
        bool isHeard = IsHeard(button, press);
        unheard = isHeard ? null : button;
        if (button != null) table.Mean(name, again ? $"{how} again" : how, isHeard);
        if (random.OneIn(2)) PressTooOften(name, how, press, aim);
    }

    void PressTooOften(string meant, string how, Action press, Func<UiObject?> aim)
    {
        bool isTwice = random.OneIn(2);
        float first = random.AnyOf(random.OneIn(2) ? doubles : delays), second = random.AnyOf(seconds);
        host.Run(first);
        Stray(meant, how, press, aim, first, watched: isTwice ? second : LateSeconds);
        if (isTwice) Stray($"{meant} twice", how, press, aim, second, LateSeconds);
    }

    /// <param name="watched">Seconds for its effects to show, some of which await that a screen has closed.</param>
    void Stray(string meant, string how, Action press, Func<UiObject?> aim, float after, float watched)
    {
        if (Runtime.QuitRequested) return;
        var stake = new Stake();
        var button = aim();
        string met = Name(button);
        double view = Seen;
        bool isHeard = IsHeard(button, press) || how == "Back", isDue = isHeard && button != null && button == unheard;
        if (isDue) unheard = null;
        host.Run(watched);
        table.Stray(meant, met, how, after, view, isHeard && !isDue ? stake.Losses() : []);
    }
}
