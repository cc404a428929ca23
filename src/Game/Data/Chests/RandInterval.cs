namespace Lampshore.Game;

/// <summary>A band of odds: it holds the rolls, out of 1 to 1000, above <see cref="start"/> and up to <see cref="end"/>.</summary>
public partial struct RandInterval(int start, int end)
{
    public int start = start, end = end;

    public readonly bool IsHaveInterval() => end > start;

    public readonly bool IsInside(int v) => start < v && v <= end;
}
