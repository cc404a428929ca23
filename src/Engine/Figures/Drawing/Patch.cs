namespace Lampshore.Engine.Figures;

/// <summary>A cell of a look's picture, and the way it follows the bones.</summary>
abstract class Patch(Piece piece)
{
    public Piece Piece { get; } = piece;

    public abstract void AddTo(Mesh mesh, Pose pose, float opacity);
}
