using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// The one focus frame. It glides to its target, takes its size, breathes while it rests, and shakes when it cannot move.
/// Towards the screen's edge it stops where its arrows are still whole, on televisions too.
/// </summary>
public sealed class MainChoose
{
    const float GlideSeconds = .25f, Margin = 40, MarginOnArrival = 30, MarginFromAfar = 180, Breath = 10, ToScreenEdge = 36;

    /// <summary>The close frame is drawn so much further inside than the wide one, on each side.</summary>
    const float CloserBy = 10;

    /// <summary>Shares of the difference to the wanted size that go in a second, while gliding and while breathing.</summary>
    const float GrowthRate = 15, BreathRate = 7;

    readonly UiObject pic;
    [AllowNull] UiObject currentChoose;
    Vector2 centre, size;
    float glideLeft;
    bool inhaling, isClose, comesFromAfar;

    public MainChoose(UiComponent frame)
    {
        btn = frame;
        pic = frame.Child("pic");
        btn.Visible = false;
    }

    public UiComponent btn { get; }

    public void SetMainChoose(UiObject? currentBtn, bool ani, bool ShowV)
    {
        isClose = !ShowV;
        btn.Controller("c1").IsOn = isClose;
        if (currentBtn != null) currentChoose = currentBtn;
        glideLeft = GlideSeconds;
        comesFromAfar = false;
        if (!ani || currentBtn == null) btn.Visible = false;
    }

    /// <summary>A press has only shown the focus, so the frame closes in on it in plain view.</summary>
    public void CloseIn() => comesFromAfar = true;

    public void CantMoveUp() => CantMove(enterKey.Up);
    public void CantMoveDown() => CantMove(enterKey.Down);
    public void CantMoveLeft() => CantMove(enterKey.Left);
    public void CantMoveRight() => CantMove(enterKey.Right);

    public void CantMove(enterKey direction)
    {
        if (!btn.Visible) return;
        btn.Transition(direction.ToString().ToLowerInvariant()).Play();
        AudioManager.GetInstance().PlaySound("ui/cant");
    }

    internal void Update(bool mayShow)
    {
        if (!mayShow)
        {
            btn.Visible = false;
            return;
        }
        if (!btn.Visible) Appear();

        // Most of the way goes in the first frames, so that the frame answers a key at once.
        float share = glideLeft <= Time.RealDelta ? 1 : Ease.QuadOut.At(Time.RealDelta / glideLeft);
        glideLeft -= Time.RealDelta;
        centre = Vector2.Lerp(centre, currentChoose.RootCenter, share);

        bool rests = share == 1;
        var goal = SizeWith(rests && inhaling ? Margin + Breath : Margin);
        size = Vector2.Lerp(size, goal, Math.Min((rests ? BreathRate : GrowthRate) * Time.RealDelta, 1));
        if (rests && Math.Abs(size.X - goal.X) <= .5f) inhaling = !inhaling;
        Place();
    }

    void Appear()
    {
        btn.Visible = true;
        glideLeft = 0;
        inhaling = true;
        size = SizeWith(comesFromAfar ? MarginFromAfar : MarginOnArrival);
        comesFromAfar = false;
        btn.Transition("t0").Play();
    }

    void Place()
    {
        var first = new Vector2(isClose ? ToScreenEdge - CloserBy : ToScreenEdge);
        var last = UiRoot.Instance.Size - first;
        var (from, to) = (Vector2.Clamp(centre - size / 2, first, last), Vector2.Clamp(centre + size / 2, first, last));
        btn.Center = (from + to) / 2;
        pic.Size = to - from;
    }

    Vector2 SizeWith(float margin)
    {
        var bounds = currentChoose.RootBounds;
        return new Vector2(bounds.Width, bounds.Height) + margin * Vector2.Abs(currentChoose.ScaleXY);
    }
}
