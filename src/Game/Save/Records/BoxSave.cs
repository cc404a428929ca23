namespace Lampshore.Game;

/// <summary>A slot of the chest row: empty, then locked, (queued,) unlocking, ready, and empty again.</summary>
public sealed class BoxSave
{
    /// <summary>In the row.</summary>
    public const int Slots = 4;

    [Column] public int ID;
    [Column("Type")] public BoxType type;

    /// <summary>The chest's place in the members' queue, from 1; 0 when it is not queued.</summary>
    [Column("Waiting")] public int iswaiting;

    /// <summary>When the unlocking began.</summary>
    [Column("StartTime", None = "0")] public DateTime starttime;

    /// <summary>1 when the chest is ready to be opened.</summary>
    [Column] public int State;

    public bool IsEmpty => type == BoxType.Null;

    public bool IsLocked => !IsEmpty && iswaiting < 1 && !starttime.IsSet();

    public bool IsUnlocking => starttime.IsSet() && State == 0;

    /// <summary>Whole seconds since the unlocking began.</summary>
    public int Elapsed => starttime.IsSet() ? (int)Math.Max(0, (TimeUtil.GetNowTime() - starttime).TotalSeconds) : 0;

    /// <summary>Below 0 it is overdue.</summary>
    public int SecondsLeft => GetInfo().NeedTime - Elapsed;

    public bool IsReady => !IsEmpty && (State == 1 || starttime.IsSet() && SecondsLeft <= 0);

    /// <summary>Diamonds. The kind's own price holds for the first step of the unlocking; then it follows the time left.</summary>
    public int OpenNowPrice =>
        IsReady ? 0
        : Elapsed < GameManager.ChestSecondsPerDiamond ? GameManager.OpenNeedCost(type)
        : GameManager.ConvertBoxTimeToCost(SecondsLeft);

    public BoxInfo GetInfo() => GameManager.localdata.GetBoxInfo((int)type);

    internal void Empty()
    {
        type = BoxType.Null;
        iswaiting = 0;
        starttime = default;
        State = 0;
    }
}
