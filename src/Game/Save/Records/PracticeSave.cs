namespace Lampshore.Game;

/// <summary>A practice battle that has been won.</summary>
public sealed class PracticeSave
{
    [Column("ID")] public int id;

    /// <summary>1 once its reward has been taken.</summary>
    [Column("State")] public int state;
}
