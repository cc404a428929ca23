namespace Lampshore.Game;

/// <summary>The pointing finger that lessons and screens hold over what is to be pressed.</summary>
public sealed class FingerChoose(UiComponent fingerCom)
{
    /// <summary>The element it was last held over.</summary>
    public UiObject previousCom { get; private set; }

    public bool IsShown => fingerCom.Visible;

    public void Hide()
    {
        fingerCom.Visible = false;
        fingerCom.Transition("t1").Stop();
    }

    /// <summary>At the middle of the element's upper edge, or from below where there is no room; for none, where it was before.</summary>
    public void Show(UiObject component)
    {
        if (component != null) MoveTo(component);
        if (fingerCom.Graph("n0") is { Hosted: null } holder) holder.Host(GameManager.InitUISkeleton("finger", "idle2", 100).Owner);
        fingerCom.Visible = true;
        fingerCom.Transition("t1").Play(times: -1);
    }

    void MoveTo(UiObject component)
    {
        const float Length = 100;
        bool fromBelow = component.RootBounds.Top < Length;
        previousCom = component;
        fingerCom.XY = component.ToRoot(new(component.Width / 2, fromBelow ? component.Height : 0));
        fingerCom.Angle = fromBelow ? 180 : 0;
    }
}
