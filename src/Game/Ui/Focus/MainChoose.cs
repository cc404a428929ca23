using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// The one focus frame. It glides to its target, takes its size, breathes while it rests, and shakes when it cannot move.
/// </summary>
public sealed class MainChoose
{
    const float GlideSeconds = .25f, Margin = 40, MarginOnArrival = 30, Breath = 10;

    /// <summary>Shares of the difference to the wanted size that go in a second, while gliding and while breathing.</summary>
    const float GrowthRate = 15, BreathRate = 7;

    readonly UiObject pic;
    UiObject currentChoose;
    float glideLeft;
    bool inhaling;

    public MainChoose(UiComponent frame)
    {
        btn = frame;
        pic = frame.Child("pic");
        btn.Visible = false;
    }

    public UiComponent btn { get; }

    public void SetMainChoose(UiObject currentBtn, bool ani, bool ShowV)
    {
        btn.Controller("c1").Index = ShowV ? 0 : 1;
        currentChoose = currentBtn;
        glideLeft = GlideSeconds;
        if (!ani || currentBtn == null) btn.Visible = false;
    }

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
        btn.Center = Vector2.Lerp(btn.Center, currentChoose.RootCenter, share);

        bool rests = share == 1;
        var goal = SizeWith(rests && inhaling ? Margin + Breath : Margin);
        pic.Size = Vector2.Lerp(pic.Size, goal, Math.Min((rests ? BreathRate : GrowthRate) * Time.RealDelta, 1));
        if (rests && Math.Abs(pic.Width - goal.X) <= .5f) inhaling = !inhaling;
    }

    void Appear()
    {
        btn.Visible = true;
        glideLeft = 0;
        inhaling = true;
        pic.Size = SizeWith(MarginOnArrival);
        btn.Transition("t0").Play();
    }

    Vector2 SizeWith(float margin)
    {
        var bounds = currentChoose.RootBounds;
        return new Vector2(bounds.Width, bounds.Height) + margin * Vector2.Abs(currentChoose.ScaleXY);
    }
}
