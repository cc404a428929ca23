namespace Lampshore.Game;

/// <summary>Marks the camera of a scene that is tried out by itself. The running game has its own, so there this one goes.</summary>
public sealed class EditorCamera : Component
{
    protected override void OnCreated()
    {
        if (GameManager.GetInstance() != null) Owner.Destroy();
    }
}
