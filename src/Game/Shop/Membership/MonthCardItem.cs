namespace Lampshore.Game;

/// <summary>The member's pass and its six benefits, on a "monthcard/MonthCardItem".</summary>
static class MonthCardItem
{
    const int FirstChild = 97;

    static readonly float[] delays = [0, .2f, .5f, 0, .2f, .5f];

    /// <param name="needShow">The benefits come in one after the other; otherwise they are there and only twinkle.</param>
    public static void Render(UiComponent component, bool needShow)
    {
        foreach (var (index, delay) in delays.Index())
        {
            var benefit = component.Component($"n{FirstChild + index}");
            var twinkle = benefit.Transition("t1");
            benefit.Alpha = needShow ? 0 : 1;
            if (needShow) benefit.Transition("t0").Play(1, delay, () => twinkle.Play());
            else twinkle.Play(1, delay);
        }
    }
}
