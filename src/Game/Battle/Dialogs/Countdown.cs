namespace Lampshore.Game;

/// <summary>Counts game seconds down on a "Lib/Countdown", and says once that they are over.</summary>
public sealed class Countdown : Component
{
    const float LittleLeft = .3f, MostLeft = .7f;

    UiProgressBar bar;
    float full, left;
    Action? over;

    /// <summary>Shows the time, which stands still until <see cref="Run"/>.</summary>
    /// <param name="full">The seconds of a full bar.</param>
    public static Countdown On(UiProgressBar bar, float seconds, float full)
    {
        var countdown = bar.GetOrAdd<Countdown>();
        countdown.bar = bar;
        countdown.left = seconds;
        countdown.full = full;
        countdown.Draw();
        return countdown;
    }

    public void Run(Action whenOver) => over = whenOver;

    public void Stop() => over = null;

    protected override void Update()
    {
        if (over is not { } whenOver) return;
        left -= Time.Delta;
        Draw();
        if (left > 0) return;
        Stop();
        whenOver();
    }

    void Draw()
    {
        float share = left / full;
        bar.Value = share * bar.Max;
        bar.Text("titleShow").Text = left > 0 ? $"{MathF.Ceiling(left)}" : "0:00";
        bar.Controller("c1").Page = share <= LittleLeft ? "little" : share > MostLeft ? "most" : "half";
    }
}
