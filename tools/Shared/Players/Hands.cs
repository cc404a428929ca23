using System.Numerics;
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

public enum Device { Remote, Mouse, Pad }

/// <summary>A player cannot go on.</summary>
sealed class StuckException(string message) : Exception(message);

/// <summary>All that a simulated player can do to the game: wait for a screen, and press one key or click once.</summary>
class Hands(HeadlessHost host)
{
    /// <summary>Of the game's time. No fight and no story takes longer, so a player who waits for more has dead keys.</summary>
    public const float Patience = 150;

    readonly Dictionary<UiObject, int> visits = [];

    public Device Holds { get; set; }

    public long Presses { get; private set; }

    public static UiObject? Focused => UIControlG.NowShowControlUITV?.nowBtn?.gobj;

    /// <summary>The screen that waits for a key; none while there is only something to watch.</summary>
    public static GPanelBase? Waiting => UIControlG.Listening is { TakesKeys: true } ? Inviting : null;

    /// <summary>The same to the eye alone: a press may still come too soon for it.</summary>
    public static GPanelBase? Inviting => Onlooker.Front switch
    {
        GuideCom { canDo: false } or Guide00 or LoadingPanel => null,
        BattlePanel hud when !BattlePanel.CanArrange && !hud.recordbtng.gobj.ActiveInScene => null,
        MagicCardFightPanel draft when draft.round < draft.myturn || Focused == null => null,
        var screen => screen,
    };

    /// <summary>Prefers the arrow that points at the button, and tries the others where that has led nowhere.</summary>
    /// <param name="visits">How often the way has led over each button so far.</param>
    public static Key ArrowTowards(UiObject button, Dictionary<UiObject, int> visits)
    {
        var way = button.RootCenter - Focused!.RootCenter;
        (Key Key, float Gain)[] arrows = [(Key.Right, way.X), (Key.Left, -way.X), (Key.Down, way.Y), (Key.Up, -way.Y)];
        int visit = visits.GetValueOrDefault(Focused);
        visits[Focused] = visit + 1;
        return arrows.OrderByDescending(arrow => arrow.Gain).ElementAt(visit % arrows.Length).Key;
    }

    /// <param name="meanwhile">Runs in every frame of the wait.</param>
    /// <returns>None if the keys are dead.</returns>
    public GPanelBase? AwaitTurn(Action? meanwhile = null)
    {
        for (double until = Time.Real + Patience; Waiting == null && Time.Real <= until; host.Step()) meanwhile?.Invoke();
        return Waiting;
    }

    /// <summary>Presses nothing for a second.</summary>
    public void Watch() => host.Run(1);

    /// <summary>One key: OK on the button, or else an arrow towards it. Anything may come in between, so no plan is kept.</summary>
    public void Aim(UiObject? button, Key otherwise = Key.Escape)
    {
        if (button == null || Focused == button) visits.Clear();
        if (button == null) Press(otherwise);
        else if (Holds == Device.Mouse) Click(button.RootCenter);
        else if (Focused == button) Press(Key.Return);
        else Press(ArrowIntoAreaOf(button) ?? ArrowTowards(button, visits));
    }

    /// <summary>Does what that key of a remote means, with the device at hand.</summary>
    public void Press(Key key)
    {
        Presses++;
        switch (Holds, key)
        {
            case (Device.Pad, Key.Return): Tap(Key.Joystick0); break;
            case (Device.Pad, Key.Escape): Tap(Key.Joystick1); break;
            case (Device.Pad, Key.Left or Key.Right): host.Push(Axis.Axis5, key == Key.Left ? -1 : 1); break;
            case (Device.Pad, _): host.Push(Axis.Axis6, key == Key.Up ? -1 : 1); break;
            case (Device.Mouse, Key.Return): Click(UIControlG.Listening!.nowBtn!.gobj.RootCenter); break;
            case (Device.Mouse, _): Click(WayOut(UIControlG.Listening!).RootCenter); break;
            default: Tap(key); break;
        }
    }

    protected virtual void Tap(Key key) => host.Press(key);

    protected virtual void Click(Vector2 at) => host.Click(at);

    /// <summary>The button for Back, or else the one with the focus. A screen that shows neither is clicked anywhere.</summary>
    static UiObject WayOut(ControlUITVG table) => new[] { table.backBtn, table.fromUI?.backBtn, table.nowBtn?.gobj }
        .FirstOrDefault(button => button is { ActiveInScene: true, Width: > 0 }) ?? Onlooker.Front!.gcom;

    /// <summary>Leaves a column of tabs sideways for its page: the arrow that points at the button might turn the page.</summary>
    Key? ArrowIntoAreaOf(UiObject button)
    {
        var here = UIControlG.NowShowControlUITV!;
        if (button.Get<TVBtnG>()?.myControlUITV is not { } area || area == here || visits.ContainsKey(Focused!)) return null;
        Key? arrow = here.leftControl == area || here.leftControl?.upControl == area ? Key.Left
            : here.rightControl == area ? Key.Right
            : null;
        if (arrow != null) visits[Focused!] = 0;
        return arrow;
    }
}
