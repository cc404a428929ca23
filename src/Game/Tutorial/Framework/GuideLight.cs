using System.Numerics;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>Dusk over the screen with one pool of light, and the hand that points at it.</summary>
public sealed class GuideLight : GPanelBase
{
    const float ClosingSeconds = 1, NarrowBelow = 150, NarrowStart = 8, WideStart = 4;

    /// <summary>The room that the hand takes beside the pool, with its caption.</summary>
    const float HandReach = 200, HandWidth = 200;

    readonly Spot spot;
    readonly UiObject pool;
    readonly UiComponent drag;
    Press? asked;

    /// <param name="settled">Runs when the pool has closed in on its place.</param>
    public GuideLight(UiComponent lesson, Spot spot, SKRect area, Action settled)
    {
        Init(lesson.AddChild(UiPackages.Create("guide", "HolePage"), index: 0));
        gcom.Touchable = false;
        this.spot = spot;
        pool = gcom.Child("mask.graph");
        drag = gcom.Component("drag");
        gcom.Component("mask").Controller("square").IsOn = !spot.Round;
        asked = spot as Press;
        MoveTo(area);
        mono.OnLateUpdate = Follow;

        pool.ScaleXY = new(spot.AtOnce ? 1 : area.Width < NarrowBelow ? NarrowStart : WideStart);
        pool.TweenScale(1, spot.AtOnce ? 0 : ClosingSeconds).Eased(Ease.ExpoOut).OnComplete(() =>
        {
            drag.Visible = true;
            settled();
        });
    }

    public SKRect Area { get; private set; }

    /// <summary>The pool with the hand: what nothing may cover.</summary>
    public SKRect Taken => SKRect.Union(Area, PointsUp
        ? SKRect.Create(Area.MidX - HandWidth / 2, Area.Bottom, HandWidth, HandReach)
        : SKRect.Create(Area.MidX - HandWidth / 2, Area.Top - HandReach, HandWidth, HandReach));

    public UiObject? Control => spot.Control?.Invoke();

    /// <summary>Where the pointer has just been let go in it.</summary>
    public Vector2? ClickedAt => Input.LetGoAt is { } at && Area.Contains(at.X, at.Y) ? at : null;

    bool PointsUp => Area.Top < HandReach && Area.Top < Screen.Height - Area.Bottom;

    /// <summary>OK on the line that is shown with it presses what is lit.</summary>
    public void AskForPress() => asked = new(spot.Area);

    /// <summary>The press that it asked for has been made.</summary>
    public void DropCaption() => asked = null;

    /// <summary>In size too: its control may still have been growing with its screen's opening.</summary>
    void Follow()
    {
        drag.Title = asked?.Caption ?? "";
        if (spot.Area() is { } area && SKRectI.Round(area) != SKRectI.Round(Area)) MoveTo(area);
    }

    void MoveTo(SKRect area)
    {
        Area = area;
        pool.Size = new(area.Width, area.Height);
        pool.XY = new(area.MidX, area.MidY);
        drag.Controller("c2").Page = PointsUp ? "below" : "above";
        drag.XY = new(area.MidX, PointsUp ? Math.Min(area.Bottom, Screen.Height - HandReach) : Math.Max(area.Top, HandReach));
    }
}
