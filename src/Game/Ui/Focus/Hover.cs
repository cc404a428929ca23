namespace Lampshore.Game;

/// <summary>Tells its screen what the mouse comes onto, for buttons whose focus shows something that pointing should show too.</summary>
public sealed class Hover(Action<UiObject> entered) : Component
{
    UiPointer pointer;

    protected override void OnCreated()
    {
        pointer = UiRoot.Instance.Pointer;
        pointer.Entered += entered;
    }

    protected override void OnDestroyed() => pointer.Entered -= entered;
}
