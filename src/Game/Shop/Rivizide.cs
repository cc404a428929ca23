namespace Lampshore.Game;

/// <summary>The bridge to the platform's payments.</summary>
public sealed partial class Rivizide
{
    /// <summary>The days that one purchase of the membership adds.</summary>
    public static int GetMonthCardDayCount() => Tavik.Instance.TavikChannelName == "GrivenGameTV" ? 15 : 30;
}
