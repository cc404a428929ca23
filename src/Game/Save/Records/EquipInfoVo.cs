namespace Lampshore.Game;

/// <summary>A magic card held in an adventure or tower run.</summary>
public sealed class EquipInfoVo
{
    public int id;

    /// <summary>2 for a card taken from a boss, otherwise 1.</summary>
    public int lv;

    public bool IsBoss() => lv == 2;
}
