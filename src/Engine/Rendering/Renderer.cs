namespace Lampshore.Engine;

/// <summary>
/// A component that shows something. It draws around the origin of a canvas that is already moved, turned and scaled to its
/// object: <see cref="UnitsPerSceneUnit"/> canvas units make one unit of the object, and y runs down.
/// </summary>
public abstract class Renderer : Component
{
    public const float UnitsPerSceneUnit = 100;

    /// <summary>How far below <see cref="SortingOrder"/> <see cref="DrawUnder"/> comes.</summary>
    public const int UnderBy = 2;

    static long made;

    internal Smoothed SmoothPlace, SmoothScale;

    /// <summary>Kept by figures and effects while they stand in the UI.</summary>
    internal Extent Extent;

    /// <summary>Higher lies in front. At the same order the nearer one does, then the one made later.</summary>
    public int SortingOrder { get; set; }

    /// <summary>For the game's own use; where an object is drawn follows from where it hangs in the tree.</summary>
    public int Layer { get; set; }

    public virtual Orientation Orientation => Orientation.Upright;

    /// <summary>Does it have a second part that lies below what stands at its place?</summary>
    protected internal virtual bool HasUnder => false;

    /// <summary>Scene units around its origin that it may cover; beyond that distance from the picture it is not drawn.</summary>
    protected internal virtual float Reach => 4;

    internal long Serial { get; } = made++;

    protected internal abstract void Draw(Painter painter);

    protected internal virtual void DrawUnder(Painter painter) { }
}
