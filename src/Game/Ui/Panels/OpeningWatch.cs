using System.Diagnostics;

namespace Lampshore.Game;

/// <summary>
/// Most screens are filled after they are shown, by their own <c>Open</c> or <c>Refresh</c>. This closes one whose code fails there,
/// in the frame in which it was built, and tells the player: half filled, it might never give the keys back.
/// </summary>
sealed class OpeningWatch : Component
{
    ScreenPanel screen;
    int builtInFrame;
    bool hasFailed;

    /// <summary>The result of a fight has buttons but no Back. Closing it would take the only way on away.</summary>
    bool OnlyLeadsOn => screen.control is { backBtn: null, backAction: null, buttons.Count: > 0 };

    public void Watch(ScreenPanel built)
    {
        screen = built;
        builtInFrame = Time.Frame;
        Log.Faulted += Note;
    }

    protected override void Update()
    {
        Destroy();
        if (!hasFailed || OnlyLeadsOn) return;
        screen.CloseAtOnce();
        ScreenPanel.Apologize(then: null);
    }

    protected override void OnDestroyed() => Log.Faulted -= Note;

    void Note(Exception fault)
    {
        if (Time.Frame != builtInFrame) return;
        hasFailed |= new StackTrace(fault).GetFrames().Any(call => call.GetMethod()?.DeclaringType == screen.GetType());
    }
}
