using System.Numerics;

namespace Lampshore.Game;

/// <summary>A way to stand on the board.</summary>
public sealed partial class Formation(DesignRow row)
{
    /// <summary>The most heroes that a board holds, but for the places that magic cards of the road add.</summary>
    public const int FullTeam = 6;

    public readonly int id = row.Int("ID");
    public readonly string name = row.Text("Name"), des = row.Text("Des"), tendency = row.Text("Tendency");

    /// <summary>The cells in the order in which they are filled, each as row and column.</summary>
    public readonly List<Vector2> grids = row["Grids"].Tuples('/', ',', 2, cell => new Vector2(cell[0], cell[1]));

    /// <summary>The vocations in the order in which they are placed.</summary>
    public readonly List<int> VocationRuler = row["VocationRuler"].Ints();

    /// <summary>1 when the player may choose it.</summary>
    public readonly int canuse = row.Int("Using");
}
