namespace Lampshore.Game;

public sealed class HolidayGiftState
{
    /// <summary>The start of the holiday activity that it belongs to.</summary>
    public DateTime time;

    /// <summary>1 once bought.</summary>
    public int state;

    public HolidayGiftState() { }

    public HolidayGiftState(DateTime time, int state)
    {
        this.time = time;
        this.state = state;
    }
}
