using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tests;

/// <summary>The real game on a new save, started without a window, on a device clock that the test sets.</summary>
public abstract class GameTest : EngineTest
{
    /// <summary>A Wednesday at noon: far from the change of day and of week.</summary>
    protected static readonly DateTime FirstStart = new(2030, 5, 15, 12, 0, 0);

    DateTime clockAtFrameZero = FirstStart;

    protected GameTest() => Start(prepare: null);

    protected static GameManager Manager => GameManager.GetInstance();
    protected static LocalData Data => GameManager.localdata;
    protected static GameConfig Config => GameConfig.GetInstance();
    protected static SaveData Save => GameManager.savedata;
    protected static Account Account => Save.account;

    /// <summary>The device's clock. It goes on with the frames, from wherever it is set.</summary>
    protected DateTime Clock
    {
        get => clockAtFrameZero.AddSeconds(Time.Real);
        set => clockAtFrameZero += value - Clock;
    }

    /// <summary>Ends the program and starts it again on the same save and settings.</summary>
    /// <param name="prepare">Runs while the game is closed: to move the clock, set the platform kit's answers or touch its files.</param>
    protected void Restart(Action? prepare = null, bool newGame = false)
    {
        var closed = Clock;
        Host.Restart();
        Clock = closed;
        Start(prepare, newGame);
    }

    protected static UIManager Ui => UIManager.GetInstance();

    protected static UiObject? Focused => UIControlG.NowShowControlUITV?.nowBtn?.gobj;

    /// <summary>Waits until some screen takes keys.</summary>
    protected void Settle() => Host.RunUntil(() => UIControlG.NowShowControlUITV is { TakesKeys: true });

    /// <summary>Presses the keys as a player does, who waits until the screen listens.</summary>
    protected void Keys(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            Settle();
            Host.Press(key);
        }
    }

    protected void Click(UiObject element)
    {
        Settle();
        Host.Click(element.RootCenter);
    }

    void Start(Action? prepare, bool newGame = false)
    {
        TimeUtil.DeviceClock = () => Clock;
        prepare?.Invoke();
        Startup.Run(newGame);
    }
}
