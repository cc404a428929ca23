using System.Numerics;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>One line of a lesson's table. The properties stand in the order in which they take effect.</summary>
public abstract record LessonStep
{
    /// <summary>
    /// The number by which saves and other code know this step, wherever it stands in the table. Once released it never changes. Marks
    /// rise along the table; 0 is none.
    /// </summary>
    public int Mark { get; init; }

    /// <summary>A lesson that is cut short resumes here. It needs a <see cref="Mark"/>.</summary>
    public bool Checkpoint { get; init; }

    /// <summary>Runs as the step begins.</summary>
    public Action? Before { get; init; }

    /// <summary>Real seconds before its page shows.</summary>
    public float Delay { get; init; }

    /// <summary>Its page waits for this, too.</summary>
    public Func<bool>? Until { get; init; }

    /// <summary>Back continues like OK, and does not ask about quitting.</summary>
    public bool BackContinues { get; init; }

    /// <summary>The light stays where it is for the next line.</summary>
    public bool KeepsLight { get; init; }

    /// <summary>The lesson hides after this page, until a screen shows it again.</summary>
    public HandOver HandOver { get; init; }

    /// <summary>Runs when its page has been left: mostly what the control that it points at would do.</summary>
    public Action? Then { get; init; }
}

public enum HandOver
{
    None,

    /// <summary>The next screen comes by itself, so keys and pointer stay off meanwhile.</summary>
    ToScreen,

    /// <summary>The player has a move to make.</summary>
    ToPlayer,
}

/// <summary>Types a line of the lesson's text, counted from 0, and waits for OK.</summary>
public sealed record Say(int Line) : LessonStep
{
    /// <summary>Is lit meanwhile, if it is there.</summary>
    public Spot? About { get; init; }

    /// <summary>It asks for a press on the lit button, which the player makes himself. A click there is that press already.</summary>
    public bool InvitesPress { get; init; }

    /// <summary>So is OK, and the hand says so. Only for a button that costs nothing, as it comes under an OK for the next line, too.</summary>
    public bool OkPresses { get; init; }
}

/// <summary>Shows nothing: only its actions run.</summary>
public sealed record Do : LessonStep;

/// <summary>Lights a place and goes on by itself; the light stays for the next line.</summary>
public record Spot : LessonStep
{
    const float UsualGrowth = 1.3f;

    /// <summary>Around a control, which it follows. A small control gets more room by <paramref name="grow"/>.</summary>
    public Spot(Func<UiObject?> control, float grow = UsualGrowth)
    {
        Control = control;
        Area = () => control() is { ActiveInScene: true } found ? Grown(found.RootBounds, grow) : null;
    }

    /// <param name="area">In the screen's pixels; none while it is not there.</param>
    public Spot(Func<SKRect?> area) => Area = area;

    public Func<SKRect?> Area { get; }

    public Func<UiObject?>? Control { get; }

    public bool Round { get; init; }

    /// <summary>The light is there at once, and does not close in on its place.</summary>
    public bool AtOnce { get; init; }

    /// <summary>An area around a point of the board.</summary>
    public static SKRect Around(Vector3 world, float width, float height)
    {
        var middle = Camera.Main.WorldToScreen(world);
        return SKRect.Create(middle.X - width / 2, middle.Y - height / 2, width, height);
    }

    /// <summary>One area for those of the controls that are shown; none while none is.</summary>
    public static SKRect? Over(IEnumerable<UiObject>? controls)
    {
        const float Growth = 1.1f;
        var shown = controls?.Where(control => control.ActiveInScene).Select(control => control.RootBounds).ToList();
        return shown is [_, ..] ? Grown(shown.Aggregate(SKRect.Union), Growth) : null;
    }

    /// <inheritdoc cref="Over(IEnumerable{UiObject})"/>
    public static SKRect? Over(GPanelBase? screen, params string[] children) =>
        screen == null ? null : Over(children.Select(name => screen.gcom.Child(name)));

    /// <summary>A wide control would light half the screen if its margin grew with it; a thin one would lie in the blur.</summary>
    static SKRect Grown(SKRect bounds, float grow)
    {
        const float NarrowestMargin = 16, WidestMargin = 36;
        float Margin(float side) => Math.Clamp(side * (grow - 1) / 2, NarrowestMargin, grow > UsualGrowth ? float.MaxValue : WidestMargin);
        return SKRect.Inflate(bounds, Margin(bounds.Width), Margin(bounds.Height));
    }
}

/// <summary>Lights a place and waits for OK, or for a click on it.</summary>
public sealed record Press : Spot
{
    public Press(Func<UiObject?> control, float grow = 1.1f) : base(control, grow) { }

    public Press(Func<SKRect?> area) : base(area) { }

    /// <summary>For a control that an arrow key runs: that key continues too.</summary>
    public enterKey? Arrow { get; init; }

    /// <summary>What the press does, where the control does not say so itself.</summary>
    public string? Purpose { get; init; }

    /// <summary>What stands beside the hand, for the device that the player holds.</summary>
    public string Caption => Purpose == null ? Move : $"{Move}，{Purpose}";

    string Move => Input.UsesPointer ? "点一下" : Arrow switch
    {
        enterKey.Up => "按上键",
        enterKey.Down => "按下键",
        enterKey.Left => "按左键",
        enterKey.Right => "按右键",
        _ => "按确定键",
    };
}
