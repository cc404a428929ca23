using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>
/// A playing particle effect. It keeps no particles: each picture is worked out from its age and its seed, so one that is not
/// drawn costs an addition a frame. It starts when it is made and destroys its object when it has played to its end.
/// </summary>
public sealed class Effect : Renderer
{
    /// <summary>The scale of a figure on the board, which effects for the board are written for.</summary>
    public const float BoardScale = .44f;

    /// <summary>No effect goes further from its origin, in the units it is written in.</summary>
    const float Widest = 1600;

    static uint made;

    readonly uint seed = ++made;
    readonly Vector2 unit;
    readonly Trail? trail;
    float stoppedAt = float.PositiveInfinity, lastStep;
    int steppedInFrame;

    Effect(EffectRecipe recipe, Vector2 naturalScale)
    {
        Recipe = recipe;
        Age = recipe.Ahead;
        unit = !recipe.IsOnBoard || naturalScale != Vector2.One ? new Vector2(UnitsPerSceneUnit) / naturalScale
            : new(recipe.On == EffectPlace.Cell ? 1 : BoardScale);
        if (recipe.LeavesTrail) trail = new();
    }

    public EffectRecipe Recipe { get; }

    /// <summary>Seconds that it has played.</summary>
    public float Age { get; private set; }

    /// <summary>Multiplies all its colours, and may change at any time.</summary>
    public SKColor Color { get; set; } = SKColors.White;

    /// <summary>Plays on while the game is paused, and no faster when the game is.</summary>
    public bool RealTime { get; set; }

    public bool DestroysItself { get; set; } = true;

    public bool HasEnded => Age >= Recipe.EndIfStoppedAt(stoppedAt);

    protected internal override bool HasUnder => Recipe.HasUnder;
    protected internal override float Reach => Widest / UnitsPerSceneUnit * Math.Max(unit.X, unit.Y);

    /// <summary>A projectile points along its object's up axis; it is written pointing right.</summary>
    Matrix3x2 ToCanvas => Recipe.Flight == null ? Matrix3x2.CreateScale(unit) : new(0, -unit.Y, unit.X, 0, 0, 0);

    /// <summary>
    /// A new object with the effect on it, at the scale that gives it its natural size: on the board for those of the board,
    /// in the UI for all others. None, and a line in the log, when nothing answers to the address.
    /// </summary>
    /// <param name="tint">In place of the colour that it was written in. Its white hearts and dark rims keep their tone.</param>
    public static Effect? Create(string address, SceneObject? parent = null, SKColor? tint = null)
    {
        var library = EffectLibrary.Shared;
        if (library.Find(address) is not { } found)
        {
            Log.Once(Log.MissingContent, address + "特效不存在");
            return null;
        }
        var recipe = tint is { } color ? library.Recolor(found.Recipe, color) : found.Recipe;
        return new SceneObject(address, parent) { LocalScale = new(found.Scale, 1) }.Add(new Effect(recipe, found.Scale));
    }

    public static bool Exists(string address) => EffectLibrary.Shared.Find(address) != null;

    /// <summary>Reads all effects and paints those of the board on a worker thread, so that none halts a fight.</summary>
    public static void Preload(Action? done = null) => Resources.InBackground(() => EffectLibrary.Shared.PaintForBoard(), done);

    /// <summary>The rotation that makes a projectile point that way.</summary>
    public static Quaternion Heading(Vector3 way) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-way.X, way.Y));

    /// <summary>Nothing new is born; what lives plays to its end, and what lasts goes quickly. The object stays.</summary>
    public void StopEmission()
    {
        stoppedAt = Math.Min(stoppedAt, Age);
        DestroysItself = false;
    }

    /// <summary>The gentle way to be rid of it: stops the emission and destroys the object when nothing is left.</summary>
    public void Finish()
    {
        StopEmission();
        DestroysItself = true;
    }

    /// <summary>Plays from the very start, also after it was stopped.</summary>
    public void Restart()
    {
        Age = 0;
        lastStep = 0;
        stoppedAt = float.PositiveInfinity;
        trail?.Clear();
    }

    /// <summary>Lets time pass for it, on top of what passes by itself.</summary>
    public void Advance(float seconds)
    {
        lastStep = (steppedInFrame == Time.Frame ? lastStep : 0) + seconds;
        Age += seconds;
        steppedInFrame = Time.Frame;
        if (DestroysItself && HasEnded) Owner.Destroy();
    }

    protected override void OnStarted() => trail?.Note(Age, Owner.Position);

    // Late, because the trail needs the place to which this frame has moved it.
    protected override void LateUpdate()
    {
        Advance(RealTime ? Time.RealDelta : Time.Delta);
        trail?.Note(Age, Owner.Position);
    }

    protected override void OnDeactivated() => trail?.Clear();

    protected internal override void DrawUnder(Painter painter) => Draw(painter, under: true);

    protected internal override void Draw(Painter painter) => Draw(painter, under: false);

    void Draw(Painter painter, bool under)
    {
        Recipe.PaintShapes();
        float time = Age - (steppedInFrame == Time.Frame ? lastStep * (1 - Time.Blend) : 0);
        trail?.LookFrom(time, Owner, ToCanvas);

        var drawing = Recipe.Atlas.Drawing;
        drawing.Batch.Begin(ToCanvas, Color, painter.Alpha);
        drawing.Add(Recipe, new(time, stoppedAt, seed, trail), under);
        if (painter.View == null) Extent.Note(drawing.Batch.Bounds);
        drawing.Batch.Draw(painter);
    }
}
