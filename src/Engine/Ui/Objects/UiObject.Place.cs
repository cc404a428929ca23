using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

// Where it stands. In the UI y runs down, and an object's own coordinates start at its top left corner.
public abstract partial class UiObject
{
    /// <summary>Where code has put it, in its parent's coordinates; the layout has no more say on such an axis.</summary>
    float? putX, putY;

    /// <summary>Code has moved it.</summary>
    public event Action? Moved;

    /// <summary>It follows the scene or slides off the screen, so where it happens to lie is none of its <see cref="Flaws"/>.</summary>
    public bool Roams { get; set; }

    /// <summary>Its top left corner (or its pivot, see <see cref="PivotIsAnchor"/>) in its <see cref="Container"/>.</summary>
    public Vector2 XY
    {
        get => Anchor + GroupOffset;
        set => Put(value.X - GroupOffset.X, value.Y - GroupOffset.Y);
    }

    public float X
    {
        get => XY.X;
        set => Put(value - GroupOffset.X, putY);
    }

    public float Y
    {
        get => XY.Y;
        set => Put(putX, value - GroupOffset.Y);
    }

    /// <summary>Its middle in its <see cref="Container"/>.</summary>
    public Vector2 Center
    {
        get => XY + ToMiddle;
        set => XY = value - ToMiddle;
    }

    /// <summary>Moves it without touching its place or the layout.</summary>
    public Vector2 Shift { get; set => Restyle(ref field, value); }

    /// <summary>The point about which it is scaled and turned, from 0,0 (top left) to 1,1.</summary>
    public Vector2 Pivot { get; set => Restyle(ref field, value); } = new(.5f);

    /// <summary>X and Y tell where the pivot is, not the top left corner.</summary>
    public bool PivotIsAnchor { get; set => Restyle(ref field, value); }

    public Vector2 ScaleXY { get; set => Restyle(ref field, value); } = Vector2.One;

    /// <summary>Degrees, clockwise.</summary>
    public float Angle { get; set => Restyle(ref field, value); }

    /// <summary>Degrees about its upright axis, as a card is turned over.</summary>
    public float AngleY { get; set => Restyle(ref field, value); }

    /// <summary>The box around it on the screen, in design pixels.</summary>
    public SKRect RootBounds => MatrixToRoot().MapRect(Box);

    public Vector2 RootCenter => ToRoot(Size / 2);

    /// <summary>As a scene object it is at (x, -y), so that scene tweens move it with y running up.</summary>
    public override Vector3 LocalPosition
    {
        get => new(Anchor.X, -Anchor.Y, 0);
        set => Put(value.X, -value.Y);
    }

    public override Vector3 LocalScale
    {
        get => new(ScaleXY, 1);
        set => ScaleXY = value.AsVector2();
    }

    public override Matrix4x4 LocalMatrix
    {
        get
        {
            EnsureLayout();
            var m = Matrix;
            return new(new Matrix3x2(m.ScaleX, -m.SkewY, -m.SkewX, m.ScaleY, m.TransX, -m.TransY));
        }
    }

    /// <summary>From its coordinates to its parent's, as last laid out.</summary>
    internal SKMatrix Matrix => MatrixFor(DrawnCorner, DrawnScale, Angle);

    internal SKRect Box => new(0, 0, size.X, size.Y);

    /// <summary>Its top left corner in its parent, as last laid out.</summary>
    internal Vector2 Corner => new(putX - AnchorOffset.X ?? laidOutAt.X, putY - AnchorOffset.Y ?? laidOutAt.Y);

    /// <summary>How far what it holds is scrolled.</summary>
    private protected virtual Vector2 ScrollOffset => default;

    Vector2 AnchorOffset => PivotIsAnchor ? Pivot * size : default;

    Vector2 ToMiddle => Size / 2 - AnchorOffset;

    Vector2 Anchor
    {
        get
        {
            EnsureLayout();
            return Corner + AnchorOffset;
        }
    }

    Vector2 GroupOffset => UiParent is UiGroup { UiParent: not null } group ? group.XY - group.AnchorOffset : default;

    Vector2 DrawnCorner => Corner + Shift - (UiParent?.ScrollOffset ?? default);

    Vector2 DrawnScale => AngleY == 0 ? ScaleXY : ScaleXY with { X = ScaleXY.X * float.CosPi(AngleY / 180) };

    public void SetXY(float x, float y) => XY = new(x, y);

    public void SetScale(float scale) => ScaleXY = new(scale);

    /// <summary>From its own coordinates to the root's, which are the screen's design pixels.</summary>
    public Vector2 ToRoot(Vector2 local = default) => MatrixToRoot().MapPoint(local);

    /// <summary>From the screen's design pixels to its own coordinates. On an object shrunk to nothing every point is its corner.</summary>
    public Vector2 FromRoot(Vector2 root) => MatrixToRoot().TryInvert(out var inverse) ? inverse.MapPoint(root) : default;

    /// <summary>From its own coordinates to those of any other object.</summary>
    public Vector2 ConvertTo(UiObject other, Vector2 local = default) => other.FromRoot(ToRoot(local));

    /// <summary>Where a point of the scene shows, in its own coordinates.</summary>
    public Vector2 FromWorld(Vector3 world) => FromRoot(Camera.Main.WorldToScreen(world));

    /// <summary>Moves it under another parent so that it stays where it is on the screen. In a row or list it takes no room.</summary>
    public void MoveInto(UiComponent parent, int index = int.MaxValue)
    {
        var pivotOnScreen = ToRoot(Pivot * Size);
        Size = Size;
        SetParent(parent, index);
        IsFloating = true;
        var anchor = parent.FromRoot(pivotOnScreen) + parent.ScrollOffset - Shift - Pivot * Size + AnchorOffset;
        Put(anchor.X, anchor.Y);
    }

    /// <summary>Has it drawn right behind another object, wherever that hangs; it stays where it is on the screen.</summary>
    public void MoveBehind(UiObject other) => MoveBeside(other, 0);

    public void MoveInFrontOf(UiObject other) => MoveBeside(other, 1);

    public void BringToFront() => SetParent(Parent);

    /// <summary>Lets the layout say again where it stands.</summary>
    public void ResetPlace()
    {
        putX = null;
        putY = null;
        IsFloating = false;
        InvalidateShowing();
    }

    /// <summary>A page or a transition has something to say about its place, and that counts more than what code said before.</summary>
    internal void ForgetPut(bool x, bool y) => (putX, putY) = (x ? null : putX, y ? null : putY);

    void MoveBeside(UiObject other, int side)
    {
        if (other == this || other.Parent is not UiComponent parent) return;
        int index = other.ChildIndex + side;
        if (Parent == parent) ChildIndex = ChildIndex < index ? index - 1 : index;
        else MoveInto(parent, index);
    }

    void Put(float? x, float? y)
    {
        if (x == putX && y == putY) return;
        (putX, putY) = (x, y);
        InvalidateMelted();
        if (UiParent is UiComponent { Scrolls: true } pane) pane.InvalidateLayout();
        Guard.Run(Moved);
    }

    SKMatrix MatrixToRoot()
    {
        EnsureLayout();
        var matrix = SKMatrix.Identity;
        for (var at = this; at != null; at = at.UiParent) matrix = matrix.PostConcat(at.Matrix);
        return matrix;
    }

    SKMatrix MatrixFor(Vector2 corner, Vector2 scale, float degrees)
    {
        if (scale == Vector2.One && degrees == 0) return SKMatrix.CreateTranslation(corner.X, corner.Y);
        var pivot = Pivot * size;
        var m = Matrix3x2.CreateScale(scale, pivot) * Matrix3x2.CreateRotation(float.DegreesToRadians(degrees), pivot);
        return new(m.M11, m.M21, m.M31 + corner.X, m.M12, m.M22, m.M32 + corner.Y, 0, 0, 1);
    }
}
