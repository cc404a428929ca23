namespace Lampshore.Game;

/// <summary>The copies held of one rune.</summary>
public sealed class RuneSave
{
    [Column] public int ID, Count;

    /// <summary>The player has never had this rune.</summary>
    public bool firstGain = true;

    [Column("FirstGain")]
    bool WasGained
    {
        get => !firstGain;
        set => firstGain = !value;
    }
}
