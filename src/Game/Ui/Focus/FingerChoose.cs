namespace Lampshore.Game;

/// <summary>The pointing finger that lessons and screens hold over what is to be pressed.</summary>
public sealed class FingerChoose(UiComponent fingerCom)
{
    /// <summary>With its swing. The cuff may leave the screen.</summary>
    const float Length = 140, LeastRoom = 100;

    bool isHeldUp;

    /// <summary>The element it was last held over.</summary>
    public UiObject? previousCom { get; private set; }

    public bool IsShown => fingerCom.Visible;

    public void Hide()
    {
        isHeldUp = fingerCom.Visible = false;
        fingerCom.Transition("t1").Stop();
    }

    /// <summary>At the middle of the element's upper edge, or from below where there is no room; for none, where it was before.</summary>
    /// <param name="room">What it may cover above the element. Where that is little, it shrinks and touches the element itself.</param>
    public void Show(UiObject component, float room = Length)
    {
        if (component != null) MoveTo(component, room);
        if (fingerCom.Graph("n0") is { Hosted: null } holder) holder.Host(GameManager.InitUISkeleton("finger", "idle2", 100).Owner);
        isHeldUp = fingerCom.Visible = true;
        fingerCom.Transition("t1").Play(times: -1);
    }

    /// <summary>It goes when its element does, with its screen or behind another one.</summary>
    internal void Update() => fingerCom.Visible = isHeldUp && previousCom is not { ActiveInScene: false };

    void MoveTo(UiObject component, float room)
    {
        const float Touch = .3f;
        bool fromBelow = component.RootBounds.Top < LeastRoom;
        float touch = room < Length ? component.Height * Touch : 0;
        previousCom = component;
        fingerCom.SetScale((room + touch) / Length);
        fingerCom.XY = component.ToRoot(new(component.Width / 2, fromBelow ? component.Height : touch));
        fingerCom.Angle = fromBelow ? 180 : 0;
    }
}
