using System.Numerics;

namespace Lampshore.Engine;

/// <summary>The perspective camera through which the scene is drawn. While it is not enabled only the UI shows.</summary>
public sealed class Camera : Component
{
    const float DistanceToScene = 6.8f;

    Shake? shake;
    float shakeTime;
    Smoothed motion;

    /// <summary>On the object "Main Camera", which exists from the engine's start.</summary>
    public static Camera Main { get; private set; } = null!;

    public float FieldOfView { get; set; } = 55;

    /// <summary>Left and right exchanged, in the picture and in <see cref="WorldToScreen"/>.</summary>
    public bool Mirrored { get; set; }

    public bool IsShaking => shake != null;

    /// <summary>Without the shaking, so that what is anchored to the scene does not depend on it.</summary>
    public View View => new(Owner.Position, FieldOfView, Mirrored);

    public Vector2 WorldToScreen(Vector3 world) => View.ToScreen(world);

    /// <summary>Replaces a shake that is still running.</summary>
    public void Shake(Shake how)
    {
        shake = how;
        shakeTime = 0;
    }

    protected override void Update()
    {
        if (shake == null) return;
        shakeTime += shake.RealTime ? Time.RealDelta : Time.Delta;
        if (shakeTime >= shake.Duration) shake = null;
    }

    internal static void CreateMain() =>
        Main = new SceneObject("Main Camera") { LocalPosition = new(0, 0, -DistanceToScene) }.Add<Camera>();

    /// <summary>The view of the picture being drawn, and by how many degrees that picture is turned.</summary>
    internal (View View, float Roll) ForDrawing()
    {
        var smooth = motion.At(new Vector4(Owner.Position, FieldOfView));
        var view = new View(smooth.AsVector3(), smooth.W, Mirrored);
        if (shake == null) return (view, 0);

        var swing = shake.Swing(shakeTime);
        var turn = swing * shake.Rotation;
        // At such small angles, looking aside shows the same as stepping aside.
        var aside = new Vector3(float.DegreesToRadians(turn.Y), -float.DegreesToRadians(turn.X), 0) * DistanceToScene;
        return (view with { Position = view.Position + swing * shake.Amount * shake.Distance + aside }, turn.Z);
    }
}
